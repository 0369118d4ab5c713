#include <algorithm>
#include <cstdio>
#include <vector>

#include "Report.h"
#include "base/Context.h"
#include "engine/Assets.h"
#include "engine/GameTime.h"
#include "engine/Json.h"
#include "engine/Measures.h"
#include "engine/SceneDrawing.h"
#include "engine/SoftwareRenderer.h"
#include "engine/Sprite.h"
#include "engine/WorldText.h"

// Measures ten hours of unattended play at the last location, with everything that can be bought there.
bool MeasureHub();
// Measures how long the screens and popups of that location take to open and to draw.
bool MeasureScreens();
// Measures the frames while the player scrolls over the location, and the memory after the window was resized.
bool MeasureScrolling();

// Measures the game against its budgets; run it from the project's folder, built for release.

namespace {

// Returns the median of several runs, in milliseconds.
template <class Work>
double Measure(int runs, Work work) {
  std::vector<double> times;
  for (int i = 0; i < runs; ++i) times.push_back(Milliseconds(work));
  std::sort(times.begin(), times.end());
  return times[times.size() / 2];
}

// ---- What is measured

class Mover final : public Component {
 public:
  void Update(float delta) override {
    Vector3 place = Object().LocalPosition();
    place.x = place.x > 20 ? 0 : place.x + delta;
    Object().SetLocalPosition(place);
  }
};

struct World {
  World() : assets("assets"), measures(assets), scene(assets) {
    context.Bind<IMeasures>().ToValue(measures);
    context.Bind<GameTime>().ToValue(time);
    context.Bind<Input>().ToValue(input);
    scene.SetDefaultContext(&context);
  }
  Assets assets;
  Measures measures;
  GameTime time;
  Input input;
  Context context;
  Scene scene;
};

double StepObjects() {
  World world;
  for (int i = 0; i < 2000; ++i) world.scene.Root().CreateChild("Truck").Add<Mover>();
  return Measure(200, [&] { world.scene.Step(0.01f); });
}

double DrawPlayfield() {
  World world;
  SceneObject& root = world.scene.Root();
  root.CreateChild("Camera").Add<Camera>();
  for (int i = -3; i <= 3; ++i) {
    SceneObject& ground = root.CreateChild("Ground");
    ground.SetLocalPosition({float(i) * 4, -0.4f});
    ground.Add<Sprite>().SetPicture("Playfield/Environment/Ground");
  }
  for (int i = 0; i < 300; ++i) {
    SceneObject& crate = root.CreateChild("Crate");
    crate.SetLocalPosition({float(i % 25) * 0.7f - 8.5f, float(i / 25) * 0.8f - 4.5f, -1});
    auto& sprite = crate.Add<Sprite>();
    sprite.SetPicture(i % 2 ? "Playfield/Cargo/Crate" : "Playfield/Cargo/CrateLoaded");
    sprite.tint = {1, float(i % 10) / 10, 0.3f, 1};
  }
  for (int i = 0; i < 100; ++i) {
    SceneObject& label = root.CreateChild("Label");
    label.SetLocalPosition({float(i % 10) * 1.6f - 7.5f, float(i / 10) - 4.8f, -2});
    label.Add<WorldText>().text = "+$" + std::to_string(1500 + i);
  }
  world.scene.Step(0.01f);
  SceneDrawing drawing(world.scene);
  SoftwareRenderer renderer(world.measures);
  float shade = 0;
  return Measure(100, [&] {
    renderer.Begin(1280, 720, {shade = 1 - shade, 0, 0, 1});  // a new colour makes the renderer paint everything
    drawing.Draw(renderer);
    renderer.End();
  });
}

// Reads a web service's answer with more names than any sensible one has.
double ReadAnswer() {
  struct Answer {
    int32_t amount = 0;
    void Describe(Members& m) { m("amount", amount); }
  } answer;
  std::string text = "{";
  for (int name = 0; name < 160'000; ++name) text += "\"name" + std::to_string(name) + "\": 0, ";
  text += "\"amount\": 7}";
  return Measure(5, [&] { FromJson(text, answer); });
}

enum class Place {};

template <int Number>
struct Service {
  Inject<Service<Number - 1>, Place{0}> before;
};
template <>
struct Service<0> {};

// Thirty classes, each bound under ten names.
template <int... Number>
void BuildContext(std::integer_sequence<int, Number...>) {
  Context context;
  for (int place = 0; place < 10; ++place)
    (context.Bind<Service<Number>>(Place(place)).template To<Service<Number>>().AsSingleton(), ...);
  for (int place = 0; place < 10; ++place) (context.Get<Service<Number>>(Place(place)), ...);
}

}  // namespace

int main() {
  bool kept = true;
  kept &= Report("stepping 2,000 moving objects", StepObjects(), 0.5);
  kept &= Report("drawing 300 tinted sprites and 100 texts at 1280 x 720", DrawPlayfield(), 8);
  kept &= Report("building a context with 300 bindings",
                 Measure(10, [] { BuildContext(std::make_integer_sequence<int, 30>()); }), 20);
  kept &= Report("reading an answer with 160,000 names", ReadAnswer(), 500);
  kept &= MeasureScrolling();
  kept &= MeasureScreens();
  kept &= MeasureHub();
  return kept ? 0 : 1;
}
