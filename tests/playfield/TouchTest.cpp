/*
 * Moves fingers frame by frame and checks the resulting touch, the interpreted actions and their
 * effect on the playfield. A test changes the fingers, lets Next() run frames and then looks at
 * what the gui callback has collected: the touch of the latest frame and the actions of all frames
 * since the list was last emptied. The last test passes ready-made touches straight to an
 * InputInterpreter and records which events it raises.
 */
#include "PlayfieldFixture.h"
#include "playfield/input/InputInterpreter.h"
#include "playfield/input/TouchInputModule.h"

namespace {

using Type = InterpretedAction::Type;

// Tests the playfield on a phone with 40 pixels for each centimeter. A frame takes 10 ms.
class TouchTest : public PlayfieldFixture {
 protected:
  TouchTest() {
    context.Bind<IInputModel>().To<TouchInputModule>().AsSingleton();
    input.pixelsPerCentimeter = 40;
    OpenCamera();
    agent->gui = [this](IInputStateTrucks& state) {
      touch = state.touch;
      actions.insert(actions.end(), state.interpretedActions.begin(), state.interpretedActions.end());
    };
    // One frame runs before the test begins, so that touch already holds what the module reports
    // without fingers.
    Next();
  }
  // Runs frames. The first one handles all that the fingers did since the last call.
  void Next(int frames = 1) {
    while (frames-- > 0) {
      time.realSeconds += 0.01;
      Frame();
      // This comes after Frame(), since the frame must see the finger changes before they are
      // closed. Further frames of the same call then have no new changes.
      input.fingers.BeginFrame();
    }
  }
  // The finger is down for 50 ms by default. The move and the lift fall into the same last frame.
  void Tap(Vector2 from, Vector2 to, int frames = 5) {
    input.fingers.Down(1, from);
    Next(frames);
    input.fingers.Move(1, to);
    input.fingers.Up(1);
    Next();
  }
  // Empties the list, so the next call tells only what came later. An action that isn't a click is
  // written as D, whatever its type.
  std::string Clicks() {
    std::string text;
    for (const InterpretedAction& action : std::exchange(actions, {})) text += action.type == Type::Click ? "C" : "D";
    return text;
  }
  // Leaves the list as it is, unlike Clicks(), so several types can be summed one after the other.
  float Sum(Type type) const {
    float sum = 0;
    for (const InterpretedAction& action : actions) sum += action.type == type ? action.value : 0;
    return sum;
  }

  Touch touch;
  std::vector<InterpretedAction> actions;
};

TEST_F(TouchTest, FirstFingerIsTheTouch) {
  EXPECT_EQ(touch.phase, TouchPhase::Ended);
  EXPECT_EQ(touch.position, Vector2());
  // A touch that is shorter than a frame still has a beginning and an end.
  input.fingers.Down(7, {5, 6});
  input.fingers.Up(7);
  Next();
  EXPECT_EQ(touch.phase, TouchPhase::Began);
  // The finger is down again before the end of the first touch was reported. That end still comes
  // first and at the old place, and the new touch follows a frame later.
  input.fingers.Down(7, {50, 60});
  Next();
  EXPECT_EQ(touch.phase, TouchPhase::Ended);
  EXPECT_EQ(touch.position, (Vector2{5, 6}));
  Next();
  EXPECT_EQ(touch.phase, TouchPhase::Stationary);
  input.fingers.Move(7, {51, 60});
  Next();
  EXPECT_EQ(touch.phase, TouchPhase::Moved);
  // Canceled is reported for one frame. Then the touch is back to what it was before the first
  // finger: Ended at the origin.
  input.fingers.Cancel();
  Next();
  EXPECT_EQ(touch.phase, TouchPhase::Canceled);
  Next();
  EXPECT_EQ(touch.phase, TouchPhase::Ended);
  EXPECT_EQ(touch.position, Vector2());
}

TEST_F(TouchTest, TapsAreShortAndStayInPlace) {
  // 30 pixels are 0.75 cm, which still counts as staying in place. The 40 pixels further down are
  // 1 cm and too far.
  Tap({100, 100}, {130, 100});
  EXPECT_EQ(Clicks(), "C");
  Tap({100, 100}, {100, 100});
  EXPECT_EQ(Clicks(), "CD");
  // The double tap used up the earlier taps, so a third tap in a row is a single click again.
  Tap({100, 100}, {100, 100});
  EXPECT_EQ(Clicks(), "C");
  // 60 frames are 600 ms, longer than the pause allowed between the taps of a double tap.
  Next(60);
  Tap({100, 100}, {100, 100});
  EXPECT_EQ(Clicks(), "C") << "too late for a double tap";
  Tap({150, 100}, {150, 100});
  EXPECT_EQ(Clicks(), "C") << "too far away for a double tap";
  Next(60);
  Tap({100, 100}, {140, 100});
  Tap({100, 100}, {100, 100}, 60);
  EXPECT_EQ(Clicks(), "") << "a touch that moved or was held is no click";
  // The second finger is down before the tap begins and is lifted after it ends.
  input.fingers.Down(2, {300, 100});
  Next();
  Tap({100, 100}, {100, 100});
  input.fingers.Up(2);
  Next();
  EXPECT_EQ(Clicks(), "") << "two fingers make no click";
}

TEST_F(TouchTest, TwoFingersTurnZoomAndPan) {
  struct Case {
    const char* what;
    float degrees, scale;  // from the first frame to the last
    Vector2 way;
    float rotation, zoom, pan;  // sums, without movements below the threshold
  };
  // The first 10 degrees and the first 20 pixels, half a centimeter, don't count. Turning by 40
  // degrees gives -70 * (40 - 10), and panning by 100 pixels gives -10 * (100 - 20). The trembling
  // stays below these limits, with 8 degrees and about 16 pixels. When turn and pan come together
  // in the last case, only the turn is reported.
  const Case cases[] = {{"trembling", 8, 1.05f, {5, 15}, 0, 0, 0},
                        {"turn", 40, 1, {}, -70 * 30, 0, 0},
                        {"turn back", -40, 1, {}, 70 * 30, 0, 0},
                        {"spread", 0, 1.5f, {}, 0, -0.75f * 0.33f, 0},
                        {"pinch", 0, 0.6f, {}, 0, 0.75f * 0.43f, 0},
                        {"pan", 0, 1, {0, 100}, 0, 0, -10 * 80},
                        {"fast turn while panning", 90, 1, {0, 100}, -70 * 80, 0, 0}};
  constexpr int frames = 50;
  for (const Case& c : cases) {
    for (int i = 0; i <= frames; ++i) {
      const float share = float(i) / frames;
      const Vector2 center = Vector2{600, 300} + c.way * share;
      // The fingers turn across the direction where angles jump from 180 to -180 degrees.
      const Vector2 half = Rotated({-100 * Lerp(1.f, c.scale, share), 0}, c.degrees * (share - 0.5f));
      for (int finger : {0, 1}) {
        const Vector2 place = finger == 0 ? center - half : center + half;
        i == 0 ? input.fingers.Down(finger, place) : input.fingers.Move(finger, place);
      }
      Next();
    }
    const std::pair<float, float> sums[] = {
        {c.rotation, Sum(Type::Rotation)}, {c.zoom, Sum(Type::Zoom)}, {c.pan, Sum(Type::Pan)}};
    // The tolerance is 5 percent of the expected sum, so a sum expected to be 0 must be exactly 0.
    for (const auto& [expected, sum] : sums) EXPECT_NEAR(sum, expected, std::abs(expected) * 0.05f) << c.what;
    input.fingers.Up(0);
    input.fingers.Up(1);
    Next();
    // Drops what the frame of the lift reported. The five frames after it must bring nothing more.
    actions.clear();
    Next(5);
    EXPECT_TRUE(actions.empty()) << c.what;
  }
}

TEST_F(TouchTest, FingerDragsTheMapAndTapsWhatLiesOnIt) {
  struct Tapped final : Component, IInteractable {
    int taps = 0;
    void Interact() override { ++taps; }
  };
  SceneObject& truck = scene.Root().CreateChild("Truck");
  truck.layer = Layer::Dropable;
  truck.SetPosition({10, 0, 0});
  truck.Add<Box>().size = {2, 2, 0};
  auto& tapped = truck.Add<Tapped>();
  Tap(OnScreen({10, 0}), OnScreen({10, 0}));
  EXPECT_EQ(tapped.taps, 1);

  const float before = camera->Object().Position().x;
  input.fingers.Down(1, {1000, 300});
  Next();
  // The finger moves 200 pixels to the left, and the camera moves to the right, so that the map
  // follows the finger.
  for (int i = 1; i <= 20; ++i) {
    input.fingers.Move(1, {1000.f - float(i) * 10, 300});
    Next();
  }
  const float dragged = camera->Object().Position().x;
  EXPECT_GT(dragged, before + 1);
  // When the first finger is lifted, the second one drags on without a jump.
  input.fingers.Down(2, {200, 300});
  Next();
  input.fingers.Up(1);
  Next();
  // The second finger is 600 pixels away from the first. Measuring from the first finger's place
  // would throw the camera far off, but only this one pixel may count.
  input.fingers.Move(2, {201, 300});
  Next();
  EXPECT_NEAR(camera->Object().Position().x, dragged, 0.2f);
  EXPECT_EQ(tapped.taps, 1);
}

TEST_F(TouchTest, InterpreterTellsClicksFromDrags) {
  InputInterpreter interpreter(*camera, time);
  std::string events;
  Connections listeners;
  // Each listener adds its letter and consumes the state. Hover is raised for every touch passed
  // in, after the other events, so its space closes the part of the text that belongs to that
  // touch.
  const auto listen = [&](InputInterpreter::Event& event, const char* letter) {
    listeners += event.Add([&events, letter](Vector3, IInputState& state) {
      events += letter;
      state.SetAsConsumed();
    });
  };
  listen(interpreter.InputBegan, "b");
  listen(interpreter.InputClick, "c");
  listen(interpreter.InputDoubleClick, "2");
  listen(interpreter.InputEnded, "e");
  listen(interpreter.InputDrag, "d");
  listen(interpreter.InputHover, " ");
  using enum TouchPhase;
  struct Case {
    double seconds;
    std::vector<Touch> touches;
    const char* events;
  };
  // All touches of a case happen at the same time. The click at 10.5 follows the one at 10 by half
  // a second and is a double click, and the one at 10.6 starts over. Moving by 90 pixels gives a
  // drag and no click, and a canceled touch has neither click nor end.
  const Case cases[] = {
      {0.4, {{{}, Ended}, {{9, 9}, Began}, {{9, 9}, Stationary}, {{9, 9}, Ended}, {{}, Ended}}, " b  c2e  "},
      {10, {{{9, 9}, Began}, {{9, 9}, Ended}}, "b ce "},
      {10.5, {{{9, 9}, Began}, {{9, 9}, Ended}}, "b c2e "},
      {10.6, {{{9, 9}, Began}, {{9, 9}, Ended}}, "b ce "},
      {20, {{{9, 9}, Began}, {{99, 9}, Moved}, {{99, 9}, Ended}}, "b d e "},
      {30, {{{9, 9}, Began}, {{9, 9}, Canceled}, {{9, 9}, Ended}}, "b   "},
  };
  for (const Case& c : cases) {
    time.realSeconds = c.seconds;
    events.clear();
    for (const Touch& part : c.touches) {
      IInputState state;
      state.touch = part;
      interpreter.ProcessInput(state);
      EXPECT_TRUE(state.isConsumed);
    }
    EXPECT_EQ(events, c.events) << c.seconds;
  }
}

}  // namespace
