/*
 * Declares the signal that requests a camera movement and the controller that sends it. The
 * controller also answers coordinate questions with the camera that it was given, and uses the
 * playfield query to find the segment to show.
 */
#pragma once
#include "base/Context.h"
#include "base/Signal.h"
#include "configuration/IControlConfiguration.h"
#include "engine/Camera.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/camera/ICameraController.h"

// Sends the camera to a place: the target, whether to glide there, and whether to ignore the player's input until it
// arrives.
struct CameraMoveSignal : Signal<Vector2, bool, bool> {};

class CameraController final : public ICameraController {
 public:
  Vector3 CameraPosition() const override;
  Vector3 ScreenToWorldSpace(Vector3 screenPoint) const override;
  Vector2 WorldToScreenSpace(Vector3 worldPoint) const override;
  Vector3 ViewportToWorldSpace(Vector3 viewportPoint) const override;
  Vector3 WorldSpaceToViewportSpace(Vector3 worldPoint) const override;
  Vector3 ViewportToScreenSpace(Vector3 viewportPoint) const override;

  void ShowSegment(SegmentType segmentType, int locationIndex) override;
  void ShowSegment(const ISegmentViewMediator& view) override;
  void ShowCrane(Vector3 viewPosition) override;
  // Call this before relying on a conversion. A later call replaces the camera.
  void SetCoordinatesProvider(Camera& provider) override { camera = provider; }

 private:
  Inject<IControlConfiguration> ControlConfiguration;
  Inject<ILocationMediator> LocationsMediator;
  Inject<IPlayfieldQuery> PlayFieldQuery;
  Inject<CameraMoveSignal> Move;

  // Empty until SetCoordinatesProvider is called. Each conversion tests it first, so a zero vector
  // can mean that there is no camera.
  Handle<Camera> camera;
};
