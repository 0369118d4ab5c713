#pragma once
#include "engine/LayoutRect.h"

// Small behaviours on objects of canvases.

// Lets a window grow into its place when it opens.
class PopIn final : public Element {
 public:
  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Update(float delta) override;

 private:
  float time = 0;
};

// Jumps once when something happens: <Pulse on="{IdleCashCollectedTrigger}"/>. With a plain value, when it becomes
// true.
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

// Sets one dimension of its object to a value, or to that of another rectangle whenever that one changes.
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

// Copies another rectangle's anchors, position and size after a number of frames.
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
