/*
 * Converts coordinates through the current camera and sends the camera to segments and cranes. The
 * conversions need a camera from SetCoordinatesProvider and return zero vectors without one.
 * Movement goes out as a CameraMoveSignal, so it doesn't touch the camera here.
 */
#include "playfield/camera/CameraController.h"

#include "base/Log.h"

Vector3 CameraController::CameraPosition() const { return camera ? camera->Object().Position() : Vector3(); }
Vector3 CameraController::ScreenToWorldSpace(Vector3 screenPoint) const {
  return camera ? camera->ScreenToWorld(screenPoint) : Vector3();
}
Vector2 CameraController::WorldToScreenSpace(Vector3 worldPoint) const {
  return camera ? camera->WorldToScreen(worldPoint).Flat() : Vector2();
}
Vector3 CameraController::ViewportToWorldSpace(Vector3 viewportPoint) const {
  return camera ? camera->ViewportToWorld(viewportPoint) : Vector3();
}
Vector3 CameraController::WorldSpaceToViewportSpace(Vector3 worldPoint) const {
  return camera ? camera->WorldToViewport(worldPoint) : Vector3();
}
Vector3 CameraController::ViewportToScreenSpace(Vector3 viewportPoint) const {
  return camera ? camera->ViewportToScreen(viewportPoint) : Vector3();
}

// Prefers the last unlocked segment and falls back to the first locked one. If there is neither,
// it logs an error and the camera stays where it is.
void CameraController::ShowSegment(SegmentType segmentType, int locationIndex) {
  const ISegmentViewMediator* view = PlayFieldQuery->GetLastUnlocked(segmentType, locationIndex);
  if (!view) view = PlayFieldQuery->GetFirstLocked(segmentType, locationIndex);
  if (!view)
    return LogError("MoveCameraToTargetSegmentCommand: Unable to locate segment of type " +
                    std::string(ToName(segmentType)));
  ShowSegment(*view);
}

void CameraController::ShowSegment(const ISegmentViewMediator& view) {
  const bool parallelLines = ControlConfiguration->GetControlValue(ControlTypes::PlaceSegmentsInParallelLines, false);
  const float y = parallelLines ? LocationsMediator->CurrentLine().StartPoint.y : view.Position().y;
  // Aims half a width to the right of the view's position: x 10 and width 4 give 12. The camera
  // glides, and the player's input stays enabled.
  Move->Dispatch({view.Position().x + view.WidthX() * 0.5f, y}, true, false);
}

// Takes the height from the current line whatever the configuration says, unlike ShowSegment.
void CameraController::ShowCrane(Vector3 viewPosition) {
  Move->Dispatch({viewPosition.x, LocationsMediator->CurrentLine().StartPoint.y}, true, false);
}
