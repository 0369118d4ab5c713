/*
 * Keeps one handle per TutorialPointType in an array indexed by the enum's value. Points add and
 * remove themselves as they are enabled and disabled, and hints look them up by type.
 */
#include "gui/widgets/TutorialPoint.h"

#include <array>

#include "base/CountOf.h"

namespace {

class TutorialPointManager final : public ITutorialPointRegistry, public ITutorialPointProvider {
 public:
  void Register(TutorialPoint& point, TutorialPointType type) override {
    Handle<TutorialPoint>& known = points.at(size_t(type));
    if (!known) known = point;
  }
  void DeRegister(TutorialPointType type) override { points.at(size_t(type)) = nullptr; }

  bool IsPointAvailable(TutorialPointType type) const override {
    const Handle<TutorialPoint>& point = points.at(size_t(type));
    // The handle is empty if no point of this type is registered, so it must be tested before the
    // point is asked.
    return point && point->IsAvailable();
  }
  SceneObject* GetTransform(TutorialPointType type) const override {
    const Handle<TutorialPoint>& point = points.at(size_t(type));
    return point ? &point->Object() : nullptr;
  }

 private:
  std::array<Handle<TutorialPoint>, countOf<TutorialPointType>> points;
};

}  // namespace

void TutorialPointsConfig::Configure(Context& context) {
  RegisterComponents<TutorialPoint, TutorialMark>();
  // Both interfaces must lead to the same object, otherwise points registered through one could
  // not be found through the other.
  context.Bind<ITutorialPointRegistry, ITutorialPointProvider>()
      .To<TutorialPointManager>()
      .AsSingleton()
      .CrossContext();
}
