#pragma once
#include <string>
#include <vector>

#include "engine/LayoutRect.h"
#include "engine/Renderer.h"

struct TemplateNode;

// What templates build canvases from. Each makes an object of its own, whose attributes are also those of LayoutRect.

enum class PictureFit { Contain, Stretch, Cover };

// A picture, such as "Glyphs/Truck". Those with a border (see PictureNames.h) are stretched and as large as what stands
// on them; others keep their shape and have a size of their own.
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
  // A name with what is known of its picture, looked up when it changes.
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

// A background, plain or with a picture, that keeps touches from what is below.
class Panel : public Image {
 public:
  void Describe(Members& m) override;
  void Draw(IRenderer& renderer, const Placement& placement) override;
  bool IsHit(Vector2 point, const Placement& placement) override;

 private:
  Color color{0, 0, 0, 0};
  bool catches = true;
};

// Invisible, and keeps touches from what is below. With a command it is a button of any shape.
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

// How texts look: sizes and colours of the game's kinds of texts.
enum class TextKind { Body, Title, Strong, Small, Button, Value };

// A text, made smaller when its room is too narrow.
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
  // Whether all of it has room where it stands now.
  bool Fits();

 private:
  void Changed() override;
  void FitInto(Vector2 room);
  Rectangle AreaIn(const Placement& placement);
  TextStyle StyleAt(const Placement& placement) const;

  TextKind kind = TextKind::Body;
  float textSize = 0;  // 0: that of its kind
  Anchor align = Anchor::Left;
  bool wrap = false;
  float outline = 0;
  bool hasLinks = false;
  std::string selectedLink;
  Vector2 lastContent{-1, -1};
  // How it was made to fit: this holds while text and room stay the same.
  Vector2 fittedRoom{-1, -1};
  float fittedSize = 0;
  float fittedHeight = 0;
};

// Calls its commands when it is tapped.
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
  bool sound = false;  // for buttons whose command plays none
};

// A switch. Without a command it changes the value that it shows.
class Toggle final : public Button {
 public:
  void Describe(Members& m) override;
  void Draw(IRenderer& renderer, const Placement& placement) override;
  bool on = false;

 private:
  void Click() override;
  Shown onLook;
};

// Shows a share from 0 to 1, or of `most`.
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

// Text that the player types. What is entered goes to the bound member at once.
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
  bool suggested = false;  // what it shows first only fills the field until the player touches it
  Commands command;        // Enter
  int32_t maxLength = 20;
  bool focused = false;
  bool leaving = false;
  float blinking = 0;
};

// Shows or hides everything below it gradually, and says whether touches reach it.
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

// Makes one child for each entry of a list, with the entry as its context; or one for a single context. The children
// are made from the template beside it, and used again when entries change.
//
//   <VerticalGroup spacing="12"> <Repeater items="{Offers}"/> <ShopTile/> </VerticalGroup>
//
// An entry that is no context is called Item.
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
