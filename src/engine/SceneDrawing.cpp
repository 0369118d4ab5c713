#include "engine/SceneDrawing.h"

#include <cmath>

#include "engine/MeshView.h"
#include "engine/ParticleEffect.h"
#include "engine/Picking.h"
#include "engine/Renderer.h"
#include "engine/Sprite.h"
#include "engine/Trail.h"
#include "engine/WorldText.h"

namespace {

// Returns the key by which visuals are sorted: smaller keys are drawn first. Depths are rounded to a thousandth,
// because sums of floats are not exact.
uint64_t OrderOf(const Visual& visual, float z, size_t index) {
  constexpr double deepest = 1e5;
  const auto nearness = uint64_t(std::lround((deepest - std::clamp(double(z), -deepest, deepest)) * 1000));
  return uint64_t(visual.sortingLayer) << 60 | nearness << 28 | index;
}

// Prepares pictures instead of drawing them. Visuals beside the view are drawn with this renderer, because they
// may soon be seen.
class Preparation final : public IRenderer {
 public:
  explicit Preparation(IRenderer& prepared) : renderer(prepared) {}

  Vector2 TargetSize() const override { return renderer.TargetSize(); }
  void DrawPicture(std::string_view path, Rectangle target, const PictureOptions& options) override {
    if (path.empty()) return;
    const bool repeats = options.repeat.x > 0 && options.repeat.y > 0;
    renderer.PreparePicture(path, repeats ? options.repeat : Vector2{target.width, target.height}, options.mirrored);
  }
  void DrawSliced(std::string_view, Rectangle, Rectangle, float, Color) override {}
  void DrawText(std::string_view, Rectangle, const TextStyle&) override {}
  void DrawTriangles(std::span<const Vertex>) override {}
  void FillRectangle(Rectangle, Color) override {}
  void PushClip(Rectangle) override {}
  void PopClip() override {}

 private:
  IRenderer& renderer;
};

// After so many frames with a resting camera, all pictures beside the view are ready.
constexpr int framesToPrepare = 100;

}  // namespace

void SceneDrawing::Draw(IRenderer& renderer) {
  cameras.clear();
  for (const Component* component : scene.Listed<Camera>())
    if (!component->IsGone() && component->Object().IsActive())
      cameras.push_back(static_cast<const Camera*>(component));
  std::stable_sort(cameras.begin(), cameras.end(),
                   [](const Camera* a, const Camera* b) { return a->depth < b->depth; });
  for (const Camera* camera : cameras) DrawThrough(*camera, renderer);
}

void SceneDrawing::DrawThrough(const Camera& camera, IRenderer& renderer) {
  if (camera.orthographicSize <= 0) return;
  const Rectangle area = camera.VisibleArea();
  const Vector2 target = renderer.TargetSize();
  const float scale = target.y / area.height;
  // The origin is a whole pixel, so that the distances between pictures stay the same while the camera moves.
  const SceneView view{
      renderer, {std::round(target.x / 2 - area.Center().x * scale), std::round(-area.y * scale)}, scale};

  Preparation preparation(renderer);
  const SceneView ahead{preparation, view.origin, view.scale};
  // At 3840 x 2160, the ground of an airport takes some tenths of a second to draw. That begins when it is a screen's
  // width away.
  const Rectangle aheadArea{area.x - area.width, area.y, 3 * area.width, area.height};
  stillFrames = std::exchange(lastArea, area) == area ? stillFrames + 1 : 0;

  seen.clear();
  turns.clear();
  const auto& visuals = scene.Listed<Visual>();
  for (size_t i = 0; i < visuals.size(); ++i) {
    const auto& visual = static_cast<const Visual&>(*visuals[i]);
    if (!visual.visible || visual.IsGone() || !visual.Object().IsActive()) continue;
    if (!(MaskOf(visual.Object().layer) & camera.cullingMask)) continue;
    const WorldPlace place(visual.Object());
    const Rectangle bounds = visual.BoundsAt(place);
    if (!bounds.Overlaps(area)) {
      if (stillFrames < framesToPrepare && bounds.Overlaps(aheadArea)) visual.Draw(ahead, place);
      continue;
    }
    turns.push_back({OrderOf(visual, place.z, i), seen.size()});
    seen.push_back({&visual, place});
  }
  std::sort(turns.begin(), turns.end(), [](const Turn& a, const Turn& b) { return a.order < b.order; });
  for (const Turn& turn : turns) seen[turn.seen].visual->Draw(view, seen[turn.seen].place);
}

void SceneDrawing::LookAround() {
  for (const Component* component : scene.Listed<Camera>()) {
    const auto& camera = static_cast<const Camera&>(*component);
    if (camera.IsActive() && (camera.cullingMask & MaskOf(Layer::Default))) scene.SetSight(camera.VisibleArea());
  }
}

void RegisterDrawingComponents() {
  RegisterComponents<Sprite, WorldText, MeshView, Trail, ParticleEffect, Camera, Box>();
}
