#pragma once
#include <string>
#include <vector>

#include "engine/LayoutRect.h"
#include "engine/Renderer.h"

struct TemplateNode;

// The controls from which templates build canvases. The element of a control makes an object, and also takes the
// attributes of LayoutRect.

enum class PictureFit { Contain, Stretch, Cover };

// Shows a picture, such as "Glyphs/Truck". Pictures with a border (see PictureNames.h) stretch around their content.
// Others keep their proportions, and the control gets its size from them.
class Image : public Element {
 public:
  static constexpr bool ownObject = true;
  using Companion = LayoutRect;

  std::string picture;
  Color tint;

  void Describe(Members& m) override;
  Vector2 ContentSize(float width) override;
  void Draw(IRenderer& renderer, const Placement& placement) override;

 protected:
  // What is known about a picture. Look() updates it when the name changes.
  struct Shown {
    std::string name;
    std::string path;
    float border = 0;
    Vector2 size;
  };
  const Shown& Look(Shown& shown, const std::string& name);
  float PictureHeight() { return Look(main, picture).size.y; }
  void Changed() override;
  void DrawPicture(IRenderer& renderer, const Placement& placement, const Shown& shown, Color color);

 private:
  PictureFit fit = PictureFit::Contain;
  bool mirrored = false;
  Shown main;
};

// A background with a colour, a picture or both. Keeps touches from the controls behind it.
class Panel : public Image {
 public:
  void Describe(Members& m) override;
  void Draw(IRenderer& renderer, const Placement& placement) override;
  bool IsHit(Vector2 point, const Placement& placement) override;

 private:
  Color color{0, 0, 0, 0};
  bool catches = true;
};

// An invisible area that keeps touches from the controls behind it. With a command it works as a button.
class HitArea final : public Element {
 public:
  static constexpr bool ownObject = true;
  using Companion = LayoutRect;
  void Describe(Members& m) override;
  bool IsHit(Vector2 point, const Placement& placement) override { return placement.area.Contains(point); }
  void Released(bool clicked) override;

 private:
  Commands command;
};

// The kinds of texts in the game. Each has its own size and colour.
enum class TextKind { Body, Title, Strong, Small, Button, Value };

// A text. It becomes smaller when it doesn't fit, down to half of its size.
class Text final : public Element {
 public:
  static constexpr bool ownObject = true;
  using Companion = LayoutRect;

  std::string text;
  Color color;

  Text();
  void Describe(Members& m) override;
  Vector2 ContentSize(float width) override;
  void Draw(IRenderer& renderer, const Placement& placement) override;
  bool IsHit(Vector2 point, const Placement& placement) override;
  void Released(bool clicked) override;
  // Returns true when the whole text fits into its rectangle, if need be in smaller letters.
  bool Fits();

 private:
  void Changed() override;
  Vector2 SizeIn(float width, float letters) const;
  void FitInto(Vector2 room);
  Rectangle AreaIn(const Placement& placement);
  TextStyle StyleAt(const Placement& placement) const;

  TextKind kind = TextKind::Body;
  float textSize = 0;  // units; 0 for the size of its kind
  Anchor align = Anchor::Left;
  bool wrap = false;
  bool plain = false;  // marks such as <b> are shown, for names that the player has typed
  float outline = 0;
  bool hasLinks = false;
  std::string selectedLink;
  Vector2 lastContent{-1, -1};
  // The result of FitInto(), valid while the text and its room stay the same.
  Vector2 fittedRoom{-1, -1};
  float fittedSize = 0;
  float fittedHeight = 0;
};

class Button : public Image {
 public:
  void Describe(Members& m) override;
  void Draw(IRenderer& renderer, const Placement& placement) override;
  bool IsHit(Vector2 point, const Placement& placement) override { return placement.area.Contains(point); }
  void Pressed(Vector2 point) override;
  void Released(bool clicked) override;
  void Disabled() override;

  bool enabled = true;
  Signal<> Clicked;

 protected:
  virtual void Click();
  void Changed() override;
  Commands command;

 private:
  std::string disabledPicture;
  Shown disabledLook;
  bool sound = false;  // plays a click, for commands that play no sound themselves
};

// A switch. Without a command, a tap changes the bound member itself.
class Toggle final : public Button {
 public:
  void Describe(Members& m) override;
  void Draw(IRenderer& renderer, const Placement& placement) override;
  bool on = false;

 private:
  void Click() override;
  Shown onLook;
};

// A bar that is filled to the share `value` / `most`.
class Bar final : public Image {
 public:
  void Describe(Members& m) override;
  Vector2 ContentSize(float width) override;
  void Draw(IRenderer& renderer, const Placement& placement) override;
  float value = 0;
  float most = 1;

 private:
  std::string fill = "Bars/ProgressFill";
  Color fillTint;
  Shown fillLook;
};

// A field in which the player types a text. Each change is written to the bound member at once.
class TextField final : public Image {
 public:
  void Describe(Members& m) override;
  Vector2 ContentSize(float width) override;
  void Draw(IRenderer& renderer, const Placement& placement) override;
  bool IsHit(Vector2 point, const Placement& placement) override { return placement.area.Contains(point); }
  void Released(bool clicked) override;
  void Update(float delta) override;
  void Disabled() override;
  void SetFocus(bool wanted);
  std::string text;

 private:
  void Leave();
  std::string placeholder;
  bool suggested = false;  // the first text is only a suggestion: it is cleared when the player taps the field
  Commands command;        // called when the player presses Enter
  int32_t maxLength = 20;
  bool focused = false;
  bool leaving = false;
  float blinking = 0;
};

// Sets the transparency of everything below it, and whether touches reach it.
class CanvasGroup final : public Element {
 public:
  static constexpr bool ownObject = true;
  using Companion = LayoutRect;
  void Describe(Members& m) override;
  void SetAlpha(float value) { Rect().alpha = value; }
  float Alpha() const { return Rect().alpha; }
  void SetBlocksHits(bool value) { Rect().blocksHits = value; }

 private:
  void Changed() override;
  float alpha = 1;
  bool blocksHits = true;
};

// Makes one child for each entry of a list, with the entry as the child's context. A single context makes one child.
// The children are copies of the element beside the Repeater, and are used again when the entries change.
//
//   <VerticalGroup spacing="12"> <Repeater items="{Offers}"/> <ShopTile/> </VerticalGroup>
//
// An entry that is a plain value can be bound as {Item}.
class Repeater final : public Element {
 public:
  void Describe(Members& m) override;
  void Created() override;
  bool OwnsChildren() const override { return true; }

 private:
  void Changed() override { Show(false); }
  void Attached() override { Show(true); }
  void Show(bool rebind);

  Value items;
  const TemplateNode* pattern = nullptr;
};
