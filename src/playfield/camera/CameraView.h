#pragma once
#include <memory>
#include <optional>

#include "architecture/ContextSignals.h"
#include "engine/GameTime.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/camera/CameraController.h"
#include "playfield/camera/CameraMovementProcessor.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/IDragManager.h"
#include "playfield/input/IInputModel.h"
#include "playfield/input/IInteractable.h"

// Owns the playfield's camera. It passes each frame's touch to the objects under the finger, then to the cargo that the
// player drags, and at last to the movement of the camera.
class CameraView final : public Component {
 public:
  static constexpr float CameraEnvironmentLoverPointY = -5.9f;  // the lowest visible point, for a line at height 0
  static constexpr const char* CameraPrefabLocation = "Playfield/Camera/Main Camera";

  void Created() override;
  void Update(float delta) override;

 private:
  // A touch that began on the playfield. It is a tap as long as the finger stays in place. A touch close beside cargo
  // has just missed it: the finger picks the cargo up as soon as it moves, and never moves the view. Nor does a touch
  // on an empty place of a belt. A touch on an arrow in front of cargo can become a tap on the arrow, or pick up the
  // cargo. So can a touch on cargo that a crane carries past: a tap goes to what is below.
  struct Press {
    Vector2 start;
    bool isTap = false;
    Handle<IInteractable> belowArrow;  // the owner of the touched arrow, even if it has driven on since
    bool isBesideCargo = false;
    Handle<IPickUpable> cargo;  // null if a machine has taken the cargo already
    bool isCarried = false;     // a machine held the cargo at the start; once that changes, it is too late
  };

  void UpdateInput(IInputStateTrucks& input);
  void FollowPress(const Touch& touch);
  IInteractable* FindBelowArrow(Vector2 screenPoint) const;
  void Tap(Vector2 screenPoint);
  void Hover(Vector2 screenPoint);
  void PickUp(Vector2 screenPoint);
  void ReachForCargo(Vector2 screenPoint);
  void Drop(Vector2 screenPoint);

  void OnCameraMove(Vector2 target, bool animate, bool lockInteractions);
  void FollowWindow();
  void UpdateMovementLimits(const Rectangle& dimensions);

  Inject<ICameraController> cameraController;
  Inject<IControlConfiguration> controlConfiguration;
  Inject<IDragManager> dragManager;
  Inject<ILocationMediator> locationMediator;
  Inject<Input> devices;
  Inject<GameTime> time;
  Inject<CameraMoveSignal> move;
  Inject<SetViewsActiveSignal> setViewsActive;
  Inject<ActiveLocationChangedSignal> activeLocationChanged;
  Inject<SegmentsPositionsChangedSignal> segmentsPositionsChanged;
  Inject<NewInputSignal, ViewChannel::Camera> newInput;

  Handle<Camera> camera;
  std::unique_ptr<CameraMovementProcessor> movement;
  float speedModifier = 0;
  std::optional<Rectangle> location;  // dimensions of the location on screen
  float aspect = 0;                   // aspect ratio of the window for which the limits were set
  Press press;
};
