#pragma once
#include "engine/Canvas.h"
#include "engine/LayoutGroups.h"
#include "engine/Scene.h"

// Knows the part of the screen that no notch or rounded corner covers, and announces when it changes. The components
// below share one in each scene, but no template has such a component yet.
class SafeAreaManager final : public Component {
 public:
  using Listed = SafeAreaManager;
  static SafeAreaManager& Of(Scene& scene);  // created by the first call

  const Rectangle& SafeArea();
  Vector2 Screen() const { return input->screen; }
  Signal<> OnSafeAreaChange;

  void Update(float delta) override;

 private:
  void Compute();

  Inject<Input> input;
  Rectangle cachedSafeArea;
  Vector2 lastScreen;
  Rectangle lastArea;
};

// Keeps objects at the edge of the screen inside the safe area.
class SafeAreaBase : public Component {
 public:
  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override;
  void Disabled() override { changes = {}; }

 protected:
  struct Insets {
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;
  };
  // Returns the insets in units of the canvas; 0 for edges that aren't adjusted.
  Insets GetInsets() const;
  virtual void TakeBase() = 0;
  virtual void ForceAdjust() = 0;

  bool modifyTop = false;
  bool modifyBottom = false;
  bool modifyLeft = false;
  bool modifyRight = false;

 private:
  void Adjust();
  Routine CheckScale();

  bool isUsingCanvasScaler = false;
  bool autoRefresh = false;
  Connection changes;
  Rectangle safeArea;  // the safe area that was last applied
  float scaleFactor = 1;
  float lastScaleFactor = 0;
};

// Widens the padding of the layout group on its object.
class SafeAreaLayoutGroup final : public SafeAreaBase {
 private:
  void TakeBase() override;
  void ForceAdjust() override;
  LayoutGroup* layout = nullptr;
  Padding baseOffsetValue;
};

// Shrinks and shifts the rectangle of its object.
class SafeAreaScaleLayoutRect final : public SafeAreaBase {
 private:
  void TakeBase() override;
  void ForceAdjust() override;
  Vector2 baseSizeDelta;
  Vector2 baseAnchoredPosition;
};
