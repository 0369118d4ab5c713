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

// A screen, popup or overlay: the root of what LayoutRects lay out. It is 1080 units high whatever the screen, and as
// wide as the screen's shape gives, so that templates are made for 1920 x 1080.
class Canvas final : public Element {
 public:
  static constexpr bool ownObject = true;
  using Companion = LayoutRect;
  using Listed = Canvas;
  static constexpr float referenceHeight = 1080;
  static constexpr float leastWidth = 1440;  // of 4:3

  ScreenSpaceType space = ScreenSpaceType::Overlay;
  int32_t sortingOrder = 0;  // the higher one is in front; among equals the one that was brought there last
  bool enabled = true;

  void Describe(Members& m) override;
  void Created() override;

  // Where a new canvas stands anyway.
  void BringToFront();

  // Pixels for each unit.
  float ScaleFactor() const { return scaleFactor; }

  // Looks up the names of what is new, and lays out what has changed. A canvas that is at rest does nothing.
  void Refresh();
  void Draw(IRenderer& renderer);
  using Element::Draw;
  // All that are enabled, at the end of a frame.
  static void RefreshAll(Scene& scene);
  static void DrawAll(Scene& scene, IRenderer& renderer);

  // Passes one frame's touch to the control below it; `taken` says that somebody before has taken it. True when it
  // belongs to this canvas: it is over a control, or the control that was pressed still waits for its release. Without
  // a touch the phase is `Canceled`; the wheel then moves the list below the pointer.
  bool HandleTouch(const Touch& touch, bool taken);
  // The control on which the finger lies.
  Element* PressedElement() const { return pressed.Get(); }
  // The control there, for tests and hints.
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

  uint32_t turn = 0;  // grows each time that one is brought to the front
  std::vector<LayoutGroup*> groups;
  std::vector<Handle<LayoutRect>> unbound;
  bool dirty = true;
  bool languageChanged = false;
  Vector2 screen;
  Rectangle safeArea;
  float scaleFactor = 1;

  // The touch that began here
  Handle<Element> pressed;
  Handle<ScrollView> scrolled;
  bool holds = false;    // until its release, even when the control is gone
  bool dragged = false;  // it moves a list and is no click any more
  Vector2 pressedAt;
  Vector2 lastPosition;
};
