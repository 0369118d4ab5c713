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
  Rectangle area;   // pixels, from the lower left corner of the picture
  float scale = 1;  // size of a canvas unit in pixels
  float rotation = 0;
  float alpha = 1;
  bool mirrored = false;
};

// A component on a canvas. Templates can bind its members to expressions:
//
//   void Bar::Describe(Members& m) { Bind(m, "value", value); }     // <Bar value="{Progress}"/> or value="0.5"
//
// The LayoutRect of its object calls it for layout, drawing and touches.
class Element : public Component, protected Binding::Owner {
 public:
  LayoutRect& Rect() const;
  Canvas* GetCanvas() const;

  // Returns the size that the content needs when it is `width` units wide. 0 stands for any width.
  virtual Vector2 ContentSize(float /*width*/) { return {}; }
  virtual void Draw(IRenderer&, const Placement&) {}
  virtual void DrawOver(IRenderer&, const Placement&) {}  // drawn over the children, if the LayoutRect clips them
  // Returns true when a touch at `point`, in pixels, is for this element. Then Pressed() is called, and always
  // Released(). `clicked` is false when the finger left the element or moved a list, or when something else took the
  // touch.
  virtual bool IsHit(Vector2 /*point*/, const Placement&) { return false; }
  virtual void Pressed(Vector2 /*point*/) {}
  virtual void Released(bool /*clicked*/) {}
  // Returns true for elements that make and bind their children themselves.
  virtual bool OwnsChildren() const { return false; }

  // Called by the LayoutRect when contexts are attached, replaced or removed.
  void Attach(const Scopes& scopes);
  void Detach();
  void RefreshTexts();

 protected:
  // Describes a member that takes a value or an expression in braces. An empty attribute leaves the member as it is.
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

  // Called when bound members have changed.
  virtual void Changed() {}
  // Called when all names were looked up: at first, and whenever a context was replaced.
  virtual void Attached() { Changed(); }
  // Writes a value that the player entered to the context's member to which `member` is bound.
  void Write(const void* member, const Value& entered);

  void AttachOnly(const void* member, const Scopes& scopes);
  void AttachExcept(const void* member, const Scopes& scopes);

 private:
  // Attributes with expressions. Members hands them the attribute's text through FromText.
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
