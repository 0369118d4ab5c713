#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "engine/Binding.h"
#include "engine/Component.h"
#include "engine/Geometry.h"

class Canvas;
class IRenderer;
class LayoutRect;

// Where and how an element is drawn.
struct Placement {
  Rectangle area;   // pixels of the target
  float scale = 1;  // pixels for each unit of the canvas
  float rotation = 0;
  float alpha = 1;
  bool mirrored = false;
};

// A component on a canvas whose members templates can bind:
//
//   void Bar::Describe(Members& m) { Bind(m, "value", value); }     // <Bar value="{Progress}"/> or value="0.5"
//
// Layout, drawing and touches reach it through the LayoutRect of its object.
class Element : public Component, protected Binding::Owner {
 public:
  LayoutRect& Rect() const;
  Canvas* GetCanvas() const;

  // The size that its content wants at a width; 0 is any width.
  virtual Vector2 ContentSize(float /*width*/) { return {}; }
  virtual void Draw(IRenderer&, const Placement&) {}
  virtual void DrawOver(IRenderer&, const Placement&) {}  // after everything below it; only where that is clipped
  // Whether a touch there is meant for it. It then hears of the press and always of its end: a click, unless the finger
  // left it, moved a list, or something else took the touch.
  virtual bool IsHit(Vector2 /*point*/, const Placement&) { return false; }
  virtual void Pressed(Vector2 /*point*/) {}
  virtual void Released(bool /*clicked*/) {}
  // Makes the objects below it, and binds them.
  virtual bool OwnsChildren() const { return false; }

  // Called by the LayoutRect when contexts are attached or replaced.
  void Attach(const Scopes& scopes);
  void Detach();
  void RefreshTexts();

 protected:
  // Describes a member that takes a value or an expression in braces. An empty attribute counts as none.
  template <class T>
  void Bind(Members& m, const char* name, T& member) {
    Attribute attribute{*this, &member, [](void* bound, const Value& value) {
                          T& current = *static_cast<T*>(bound);
                          T changed = current;
                          if (!FromValue(value, changed)) return Binding::Applied::Unfit;
                          if (changed == current) return Binding::Applied::Same;
                          current = std::move(changed);
                          return Binding::Applied::Changed;
                        }};
    m(name, attribute);
  }
  void Bind(Members& m, const char* name, Commands& commands);
  bool IsBound(const void* member) const;

  // Bound members have new values.
  virtual void Changed() {}
  // Names were looked up, for the first time or in other contexts.
  virtual void Attached() { Changed(); }
  // Hands what the player entered to the context's member.
  void Write(const void* member, const Value& entered);

  void AttachOnly(const void* member, const Scopes& scopes);
  void AttachExcept(const void* member, const Scopes& scopes);

 private:
  // Take part in Members by their text form.
  struct Attribute {
    Element& element;
    void* member;
    Binding::Apply apply;
    bool Fill(std::string_view text) { return element.Fill(text, member, apply); }
    friend std::string ToText(const Attribute&) { return {}; }
    friend bool FromText(std::string_view text, Attribute& attribute) { return attribute.Fill(text); }
  };
  struct CommandAttribute {
    Commands& commands;
    friend std::string ToText(const CommandAttribute&) { return {}; }
    friend bool FromText(std::string_view text, CommandAttribute& attribute) { return attribute.commands.Parse(text); }
  };
  bool Fill(std::string_view text, void* member, Binding::Apply apply);
  void MemberChanged(const void* member) override;
  void UnknownName(std::string_view path) override;

  std::vector<std::unique_ptr<Binding>> bindings;
  std::vector<Commands*> commandMembers;
  bool attaching = false;
};
