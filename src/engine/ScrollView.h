#pragma once
#include "engine/LayoutGroups.h"

// Shows a part of its child. The player moves the child by dragging or with the wheel. It moves on after a throw, and
// springs back when it was pulled beyond its ends.
class ScrollView final : public LayoutGroup {
 public:
  bool horizontal = false;
  bool vertical = true;
  float maxHeight = 0;  // limits a list that is as high as its content; 0: no limit

  void Describe(Members& m) override;
  void Created() override;
  Vector2 Measure(float width) override;
  void Arrange(Vector2 size) override;
  void Update(float delta) override;
  // The space between entries is part of the list, so the player can drag there, too.
  bool IsHit(Vector2 point, const Placement& placement) override { return placement.area.Contains(point); }
  // Draws a scroll bar beside the list if the content is higher than the view.
  void DrawOver(IRenderer& renderer, const Placement& placement) override;

  LayoutRect* Content() const;
  // Scrolls to an element in `duration` seconds, which must be more than 0, as far as the ends allow. The element's
  // beginning comes to the beginning of the view; with an `offset`, its middle comes to that share of the view.
  void ScrollTo(const LayoutRect& element, float duration, float offset = 0);

  // Stops all movement, and returns to the beginning.
  void Reset();

  // Called by the canvas when the player touches, drags and releases the list, or turns the wheel.
  void Catch();
  void Move(Vector2 way);
  void LetGo();
  void Turn(float notches);

 private:
  // Returns the content's position when the list is scrolled to its end. At the beginning it is (0, 0); x becomes
  // negative, y positive.
  Vector2 Farthest() const;
  Vector2 Between(Vector2 place) const;
  Vector2 PlaceOf(const LayoutRect& element) const;

  bool held = false;
  Vector2 pulled;  // by dragging, since the last frame
  Vector2 speed;   // units a second
  struct Journey {
    Handle<LayoutRect> element;
    Vector2 start;
    float offset = 0;
    float duration = 0;
    float time = 0;
  } journey;
};

// Returns its object's ScrollView to the beginning whenever the object is shown.
class ResetScrollViewOnActivate final : public Component {
 public:
  void Enabled() override;
};

// Scrolls to the entry whose context has this value in its member `by`, as soon as the list has been laid out:
//   <ScrollView ...> <ScrollToEntry entry="{SelectedDefinitionID}" by="DefinitionID"/> ...
class ScrollToEntry final : public Element {
 public:
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  void Changed() override { waits = IsTrue(entry); }

  bool waits = false;

  Value entry;
  std::string by;
  float duration = 0.3f;
  float offset = 0.3f;
};
