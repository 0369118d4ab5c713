#pragma once
#include "engine/LayoutGroups.h"

// Shows a part of its one child, which the player moves by dragging or with the wheel. Moves on after a throw, and
// springs back when pulled beyond its ends.
class ScrollView final : public LayoutGroup {
 public:
  bool horizontal = false;
  bool vertical = true;
  float maxHeight = 0;  // without a height of its own it is as high as its content, or as this

  void Describe(Members& m) override;
  void Created() override;
  Vector2 Measure(float width) override;
  void Arrange(Vector2 size) override;
  void Update(float delta) override;
  // The room between entries is part of the list.
  bool IsHit(Vector2 point, const Placement& placement) override { return placement.area.Contains(point); }
  // A bar beside the list while there is more than fits.
  void DrawOver(IRenderer& renderer, const Placement& placement) override;

  LayoutRect* Content() const;
  // Moves there in a straight line, as far as the ends allow. `offset` is a share of the view that stays before it.
  void ScrollTo(const LayoutRect& element, float duration, float offset = 0);

  // At rest, and at its beginning.
  void Reset();

  // By the canvas: a finger holds the list, moves it, and lets it go.
  void Catch();
  void Move(Vector2 way);
  void LetGo();
  void Turn(float notches);

 private:
  // The content's place lies between (0, 0) and this one, x to the left and y up.
  Vector2 Farthest() const;
  Vector2 Between(Vector2 place) const;
  Vector2 PlaceOf(const LayoutRect& element) const;

  bool held = false;
  Vector2 pulled;  // since the last frame
  Vector2 speed;   // units a second
  struct Journey {
    Handle<LayoutRect> element;
    Vector2 start;
    float offset = 0;
    float duration = 0;
    float time = 0;
  } journey;
};

// Lets its object's list begin at its start whenever that is shown again.
class ResetScrollViewOnActivate final : public Component {
 public:
  void Enabled() override;
};

// Scrolls to the entry whose context has this value, as soon as the list shows it:
//   <ScrollView ...> <ScrollToEntry entry="{CurrentQuestID}" by="DefinitionID"/> ...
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
