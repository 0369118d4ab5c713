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

// The player's eye and hand on the playfield: owns its camera, and passes each frame's touch to what lies under the
// finger, to the cargo in the hand, and at last to the camera's own movement.
class CameraView final : public Component {
 public:
  static constexpr float CameraEnvironmentLoverPointY = -5.9f;  // the lowest place in sight, for a line at height 0
  static constexpr const char* CameraPrefabLocation = "Playfield/Camera/Main Camera";

  void Created() override;
  void Update(float delta) override;

 private:
  // A press that began on the playfield is a tap while it stays where it was. Beside cargo it is a hand that missed: it
  // takes the cargo as soon as it moves, and never the view. On an arrow in front of cargo it can become either.
  struct Press {
    Vector2 start;
    bool isTap = false;
    Handle<IInteractable> belowArrow;  // what the touched arrow stands over, also when that has driven on since
    bool isBesideCargo = false;
    Handle<IPickUpable> cargo;  // null where a machine was faster
    bool isCarried = false;     // by a machine, when the press began; once that changes, the hand is late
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
  std::optional<Rectangle> location;  // its dimensions
  float aspect = 0;                   // of the window, when the limits were set
  Press press;
};
