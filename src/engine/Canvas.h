#pragma once
#include <string>
#include <vector>

#include "engine/Element.h"
#include "engine/ITexts.h"
#include "engine/Input.h"
#include "engine/PictureNames.h"
#include "engine/Renderer.h"
#include "engine/Touch.h"

class LayoutGroup;
class ScrollView;

// Camera canvases lie below all overlays. In both, an object's world position is its place on the screen in pixels.
enum class ScreenSpaceType { Overlay, Camera };

// The player touched a control that has its own click sound.
struct ControlClickedSignal : Signal<> {
  static constexpr bool shared = true;
};
// The player touched a link in a text: "<link=https://...>".
struct LinkSelectedSignal : Signal<const std::string&> {
  static constexpr bool shared = true;
};

// A screen, popup or overlay: the root of a tree of LayoutRects. It is 1080 units high (more if the screen is narrower
// than 4:3, or has notches or bars), and as wide as the screen allows, so templates are made for 1920 x 1080.
class Canvas final : public Element {
 public:
  static constexpr bool ownObject = true;
  using Companion = LayoutRect;
  using Listed = Canvas;
  static constexpr float referenceHeight = 1080;
  static constexpr float leastWidth = 1440;  // the width of a 4:3 screen

  ScreenSpaceType space = ScreenSpaceType::Overlay;
  int32_t sortingOrder = 0;  // the higher one is in front; see BringToFront for equal ones
  bool enabled = true;

  void Describe(Members& m) override;
  void Created() override;

  // Puts this canvas in front of the others with the same sortingOrder. A new canvas is there already.
  void BringToFront();

  // Returns the size of a unit in pixels.
  float ScaleFactor() const { return scaleFactor; }

  // Binds new elements, and lays out the canvas if something has changed.
  void Refresh();
  void Draw(IRenderer& renderer);
  using Element::Draw;
  // Refresh and draw all enabled canvases, at the end of a frame.
  static void RefreshAll(Scene& scene);
  static void DrawAll(Scene& scene, IRenderer& renderer);

  // Passes one frame's touch to the control below it. `taken` says that the touch already belongs to something else.
  // Returns true when it belongs to this canvas: it is over a control, or the control that was pressed still waits for
  // its release. When nothing touches the screen, the phase is `Canceled`; the mouse wheel then moves the list below
  // the pointer.
  bool HandleTouch(const Touch& touch, bool taken);
  // Returns the control that was pressed and not released yet, or nullptr.
  Element* PressedElement() const { return pressed.Get(); }
  // Returns the control at a point of the screen, or nullptr.
  Element* HitAt(Vector2 pixels);

  // For elements
  BindingServices Services() const;
  IMeasures& Measures() const { return *measures; }
  const PictureBorders& Borders() const { return *borders; }
  Input& GetInput() const { return *input; }
  void BindLater(LayoutRect& rect);
  void SelectLink(const std::string& target) { links->Dispatch(target); }
  void PlayClick() { clicks->Dispatch(); }

 private:
  friend class LayoutGroup;
  friend class LayoutRect;
  bool IsShown() const;
  void FitToScreen();
  bool Press(Vector2 position);
  void Drag(Vector2 position);
  void Release(Vector2 position, bool taken);
  bool Turn(Vector2 position, float wheel);

  Inject<IMeasures> measures;
  Inject<ITexts> texts;
  Inject<StringToSpriteConfigurationCollection> sprites;
  Inject<PictureBorders> borders;
  Inject<Input> input;
  Inject<ControlClickedSignal> clicks;
  Inject<LinkSelectedSignal> links;

  uint32_t turn = 0;  // the canvas with the highest number was brought to the front last
  std::vector<LayoutGroup*> groups;
  std::vector<Handle<LayoutRect>> unbound;
  bool dirty = true;
  bool languageChanged = false;
  Vector2 screen;
  Rectangle safeArea;
  float scaleFactor = 1;

  // The touch that began on this canvas
  Handle<Element> pressed;
  Handle<ScrollView> scrolled;
  bool holds = false;    // true until the touch ends, even when the control is gone
  bool dragged = false;  // the touch moves a list, and will be no click
  Vector2 pressedAt;
  Vector2 lastPosition;
};
