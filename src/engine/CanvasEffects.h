#pragma once
#include "engine/LayoutRect.h"

// Small effects for objects on canvases.

// Makes a window grow and fade in when it opens. From then on, the window's upper edge stays in its place when the
// content changes: buttons must not move away from under the finger. The edge only moves up when the window would
// otherwise leave the screen at the bottom.
class PopIn final : public Element {
 public:
  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Update(float delta) override;

 private:
  void HoldUpperEdge();
  float time = 0;
  float height = 0;  // at the last layout
  Vector2 place;     // from the template
};

// Makes its object swell for a moment when something happens: <Pulse on="{IdleCashCollectedTrigger}"/>. Also works with
// a plain value, when that becomes true.
class Pulse final : public Element {
 public:
  void Describe(Members& m) override;
  void Disabled() override;
  void Update(float delta) override;

 private:
  void Changed() override;
  void Attached() override {}
  bool on = false;
  float time = -1;
};

// Sets one dimension of its object to a value, or keeps it equal to a dimension of another rectangle.
class LayoutRectDimensionSetter final : public Element {
 public:
  void Describe(Members& m) override;
  void Created() override;

 private:
  void Changed() override;
  LayoutRectDimension dimension = LayoutRectDimension::Width;
  float value = 0;
  LayoutRect* source = nullptr;
  LayoutRectDimension sourceDimension = LayoutRectDimension::Width;
};

// Copies the anchors, position and size of another rectangle, a number of frames after its object is shown.
class LayoutRectAfterFrameCountSetter final : public Element {
 public:
  void Describe(Members& m) override;
  void Enabled() override;

 private:
  Routine Copy();
  LayoutRect* source = nullptr;
  int32_t frameCount = 0;
  bool invertY = false;
};
