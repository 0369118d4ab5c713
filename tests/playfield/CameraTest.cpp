/*
 * Runs a camera over a location frame by frame and checks where it comes to rest. The tests steer
 * it through simulated touches and keys, move signals and the camera controller, then read its
 * position or visible area back. The expected numbers follow from a view 11 units high: at 1280 by
 * 720 its half width is 5.5 * 1280 / 720 = 9.7778, and about 65 pixels make one unit. The camera
 * corrects itself while frames run, so a test changes the input or position first, then runs a
 * frame, then reads.
 */
#include "PlayfieldFixture.h"

namespace {

// Counts taps, which tells a touch that reached an object from one that merely stopped or dragged
// the camera.
struct Tapped final : Component, IInteractable {
  int taps = 0;
  void Interact() override { ++taps; }
};

class CameraTest : public PlayfieldFixture {
 protected:
  CameraTest() { OpenCamera(); }
  float X() const { return camera->Object().Position().x; }
  // The second argument animates the move. With lock the camera ignores the player until the move
  // ends.
  void Glide(Vector2 target, bool lock) { context.Get<CameraMoveSignal>()->Dispatch(target, true, lock); }
  // Runs frames until the camera rests, and returns their number.
  int Settle(int most = 2000) {
    float before = X();
    for (int i = 1; i <= most; ++i) {
      Frame();
      if (std::exchange(before, X()) == before) return i;
    }
    // A camera still moving after the last frame yields the limit, so a check such as
    // EXPECT_LT(Settle(), 120) fails instead of hanging.
    return most;
  }
};

TEST_F(CameraTest, StaysWithinTheLocationWhateverTheWindowsShape) {
  struct Case {
    Vector2 screen;
    float width, left, right;  // width of the location, and the range of the camera's centre
  };
  // The visible edges may run from 0 to the width plus 3.4. For 40 at 1280 by 720 the centre ends
  // at 43.4 - 9.7778 = 33.6222. For 12.5 the right end would be 15.9 - 9.7778 = 6.1222, which is
  // left of the left end, and the left end wins.
  const Case cases[] = {
      {{1280, 720}, 40, 9.7778f, 33.6222f},
      {{1024, 768}, 40, 7.3333f, 36.0667f},
      {{720, 1280}, 40, 3.09375f, 40.30625f},
      {{1280, 720}, 12.5f, 9.7778f, 9.7778f},  // narrower than the view
  };
  for (const Case& c : cases) {
    location.line.Dimensions.x = c.width;
    ShowLocation();
    input.screen = c.screen;  // the window changes its shape without a word to the camera view
    Frame();
    EXPECT_NEAR(X(), c.left, 1e-3f) << c.screen.x;
    // Far outside in x and y. The next frame brings y back to -0.4, which puts the lower edge at
    // -0.4 - 5.5 = -5.9, and leaves z alone.
    camera->Object().SetPosition({1000, 7, -50});
    Frame();
    EXPECT_NEAR(X(), c.right, 1e-3f) << c.screen.x;
    EXPECT_NEAR(camera->VisibleArea().y, -5.9f, 1e-4f);
    EXPECT_EQ(camera->Object().Position().z, -50);
  }
}

TEST_F(CameraTest, TheLeftEdgeStaysWhenTheWindowChangesItsShape) {
  ShowLocation();
  Frame();
  // The first round stands at the location's left end, the second 9 units further in. There the
  // upright window moves the centre from 18.7778 to 12.09 to keep the edge at 9.
  for (const float scrolled : {0.f, 9.f}) {
    camera->Object().SetPosition(camera->Object().Position() + Vector3(scrolled, 0));
    Frame();
    const float left = camera->VisibleArea().x;
    for (const Vector2 screen : {Vector2{720, 1280}, Vector2{1600, 720}, Vector2{1280, 720}}) {
      input.screen = screen;
      Frame();
      EXPECT_NEAR(camera->VisibleArea().x, left, 1e-3f) << screen.x;
    }
  }
}

TEST_F(CameraTest, GroundFollowsTheFingerAndGlidesOn) {
  Frame();
  const float start = X();
  const float grabbed = camera->ScreenToWorld({1000, 300}).x;
  Press({1000, 300});
  // These 300 pixels are worth about 4.6 units. Asking for just 2 leaves room for the camera's lag
  // behind the finger.
  for (int i = 1; i <= 30; ++i) Move({1000.f - float(i) * 10, 300});
  const float moving = X();
  EXPECT_GT(moving, start + 2);
  // A finger held still lets the camera catch up and lose its speed, so the release below starts
  // no glide. The next drag is released in motion and does.
  for (int i = 0; i < 300; ++i) Move({700, 300});
  // The grabbed point is below the finger again, except for the last fraction, which the soft response swallows, and
  // the push by the sensitivity.
  EXPECT_NEAR(camera->ScreenToWorld({700, 300}).x, grabbed, 0.35f);
  Release();
  EXPECT_LT(Settle(), 5);

  Press({1000, 300});
  for (int i = 1; i <= 10; ++i) Move({1000.f - float(i) * 20, 300});
  const float released = X();
  Release();
  EXPECT_GT(Settle(), 5);
  EXPECT_GT(X(), released + 0.1f);

  // The location's end stops the glide at once.
  camera->Object().SetPosition({33.4f, -0.4f, -50});
  Press({1200, 300});
  for (int i = 1; i <= 10; ++i) Move({1200.f - float(i) * 60, 300});
  Release();
  EXPECT_NEAR(X(), 33.6222f, 1e-3f);
  EXPECT_LT(Settle(), 3);
}

TEST_F(CameraTest, GlidesToSegmentsUntilTheFingerWins) {
  StandInSegment open, locked;
  open.position = {12, 0, 0};
  // The camera aims at the middle of a segment: 12 + 6 / 2 = 15.
  open.width = 6;
  locked.type = SegmentType::TrainStation;
  locked.isLocked = true;
  locked.position = {20, 0, 0};
  locked.width = 8;
  query.Show({&open, &locked});
  const auto controller = context.Get<ICameraController>();
  Frame();
  controller->ShowSegment(SegmentType::TruckLoadingArea, 1);
  Frame();
  EXPECT_LT(X(), 11);  // the camera is still on its way
  Settle();
  EXPECT_NEAR(X(), 15, 0.002f);
  // A locked segment is a valid target, too: the errors compared at the end name just the airport.
  controller->ShowSegment(SegmentType::TrainStation, 1);
  Frames(5);
  Press({600, 300});
  const float stopped = X();
  Release();
  Settle();
  EXPECT_EQ(X(), stopped);
  controller->ShowSegment(SegmentType::Airport, 1);
  EXPECT_EQ(errors,
            std::vector<std::string>{"MoveCameraToTargetSegmentCommand: Unable to locate segment of type Airport"});
}

TEST_F(CameraTest, TheLongestWayIsShortAndATapOnItOnlyStopsIt) {
  // The centre can now reach 403.4 - 9.7778 = 393.6, so 380 is a place where the camera can stay.
  location.line.Dimensions.x = 400;
  ShowLocation();
  SceneObject& truck = scene.Root().CreateChild("Truck");
  truck.layer = Layer::Dropable;
  // Wide enough to lie below the middle of the screen wherever the glide is stopped.
  truck.Add<Box>().size = {1000, 10, 0};
  auto& tapped = truck.Add<Tapped>();
  Frame();
  Glide({380, 0}, false);
  EXPECT_LT(Settle(), 120);
  EXPECT_NEAR(X(), 380, 0.01f);

  Glide({20, 0}, false);
  Frames(20);
  Press({640, 300});
  const float stopped = X();
  Release();
  Settle();
  EXPECT_EQ(X(), stopped);
  EXPECT_EQ(tapped.taps, 0);
  Press({640, 300});
  Release();
  EXPECT_EQ(tapped.taps, 1);

  // A touch on the GUI doesn't stop it.
  Glide({380, 0}, false);
  Frames(20);
  // The GUI consumes the touch, so the glide must reach its target as if nobody had pressed.
  agent->gui = [](IInputStateTrucks& state) { state.SetAsConsumed(); };
  Press({640, 300});
  Release();
  agent->gui = nullptr;
  Settle();
  EXPECT_NEAR(X(), 380, 0.01f);
}

TEST_F(CameraTest, LockedGlideIgnoresThePlayerUntilItEnds) {
  Frame();
  const auto drag = [this] {
    Press({1000, 300});
    for (int i = 1; i <= 5; ++i) Move({1000.f - float(i) * 40, 300});
    Release();
    Settle();
  };
  // A locked glide may leave the location: it gets to 35 first, and the camera returns to the
  // limit of 33.6222 once the lock has ended.
  Glide({35, 0}, true);  // beyond the location
  float farthest = 0;
  Press({900, 300});
  for (int i = 0; i < 400; ++i) {
    if (i < 30) Move({900.f + float(i) * 5, 300});  // would drag an unlocked camera back
    if (i == 30) Release();
    Frame();
    farthest = std::max(farthest, X());
  }
  EXPECT_NEAR(farthest, 35, 0.02f);
  EXPECT_NEAR(X(), 33.6222f, 1e-3f);

  // Another move ends a locked one, and with it the lock.
  for (bool animate : {true, false}) {
    Glide({20, 0}, true);
    Frames(3);
    context.Get<CameraMoveSignal>()->Dispatch({15, 0}, animate, false);
    Settle();
    ASSERT_NEAR(X(), 15, 0.002f);
    drag();
    EXPECT_GT(X(), 15.5f);
  }
}

TEST_F(CameraTest, KeysMoveItSidewaysOnly) {
  camera->Object().SetPosition({15, -0.4f, -50});
  input.keysHeld = {Key::R, Key::Right};
  Frame(0.1f);
  EXPECT_NEAR(X(), 15.1f, 1e-4f);
  // A long frame is cut short: 0.1 seconds moved the camera by 0.1, but 3 seconds move it by just
  // 0.2.
  Frame(3);
  EXPECT_NEAR(X(), 15.3f, 1e-4f);
  EXPECT_EQ(camera->Object().Position().z, -50);
  input.typing = true;
  Frame(0.1f);
  EXPECT_NEAR(X(), 15.3f, 1e-4f);
}

TEST_F(CameraTest, OnlyAPressThatStaysOnThePlayfieldIsATap) {
  Frame();
  SceneObject& truck = scene.Root().CreateChild("Truck");
  truck.layer = Layer::Dropable;
  truck.SetPosition({10, 0, 0});
  truck.Add<Box>().size = {4, 4, 0};
  auto& tapped = truck.Add<Tapped>();
  const Vector2 place = OnScreen({10, 0});
  struct Case {
    const char* what;
    Vector2 moved;  // pixels, there and back
    bool overGui;
    int taps;
  };
  // The limit for a tap lies between 30 and 60 pixels of movement. Even 60 pixels, about 0.9
  // units, stay over the truck, which reaches 2 units to either side, so the distance decides and
  // not the place of release.
  const Case cases[] = {{"tap", {}, false, 1},
                        {"a trembling finger", {30, 0}, false, 1},
                        {"a drag that ends over the truck", {60, 0}, false, 0},
                        {"a press that began on a button", {}, true, 0}};
  for (const Case& c : cases) {
    tapped.taps = 0;
    if (c.overGui) agent->gui = [](IInputStateTrucks& state) { state.SetAsConsumed(); };
    Press(place);
    // The GUI takes the press alone. The rest of the touch passes it and still must not count as a
    // tap.
    agent->gui = nullptr;
    Move(place + c.moved);
    Move(place);
    Release();
    EXPECT_EQ(tapped.taps, c.taps) << c.what;
    // A press during a glide would stop the camera instead of tapping, so the next case waits for
    // rest.
    Settle();
  }
}

TEST_F(CameraTest, ReadsMouseAndKeysAsTouchAndGestures) {
  IInputModel& model = *context.Get<IInputModel>();
  using Type = InterpretedAction::Type;
  const auto read = [&](bool pressed, Vector2 pointer) {
    // The phase comes from comparing two frames, so the old state has to move into wasPressed
    // before the new one replaces it.
    input.wasPressed = std::exchange(input.pressed, pressed);
    input.pointer = pointer;
    return model.ReadInput(0.01f).touch.phase;
  };
  EXPECT_EQ(read(false, {1, 1}), TouchPhase::Canceled);
  EXPECT_EQ(read(true, {1, 1}), TouchPhase::Began);
  EXPECT_EQ(read(true, {1, 1}), TouchPhase::Stationary);
  EXPECT_EQ(read(true, {2, 1}), TouchPhase::Moved);
  input.keysHeld = {Key::E, Key::Q, Key::F};
  input.wheel = -2;
  EXPECT_EQ(read(false, {2, 1}), TouchPhase::Ended);
  // The keys and the wheel were already set during the read before this one. Four actions, not
  // eight, show that the list starts afresh with each read.
  const auto& actions = model.ReadInput(0.01f).interpretedActions;
  ASSERT_EQ(actions.size(), 4u);
  const std::pair<Type, float> expected[] = {
      {Type::Rotation, 170}, {Type::Pan, -100}, {Type::Click, 1}, {Type::Zoom, 0.3f}};
  for (size_t i = 0; i < actions.size(); ++i) EXPECT_EQ(std::pair(actions[i].type, actions[i].value), expected[i]);
}

}  // namespace
