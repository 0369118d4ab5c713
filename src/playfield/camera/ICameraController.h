#pragma once
#include "playfield/camera/ICameraTransformationProvider.h"
#include "states/Enumerations.h"

class Camera;
class ISegmentViewMediator;

// Moves the camera to places of the location on screen.
class ICameraController : public ICameraTransformationProvider {
 public:
  // Shows the last unlocked segment of a kind, or the first locked one if none is unlocked.
  virtual void ShowSegment(SegmentType segmentType, int locationIndex) = 0;
  virtual void ShowSegment(const ISegmentViewMediator& view) = 0;
  virtual void ShowCrane(Vector3 viewPosition) = 0;

  // Sets the camera for the conversions between screen and world. Without a camera they all return zero.
  virtual void SetCoordinatesProvider(Camera& camera) = 0;
};
