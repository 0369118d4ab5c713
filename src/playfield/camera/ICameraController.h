#pragma once
#include "playfield/camera/ICameraTransformationProvider.h"
#include "states/Enumerations.h"

class Camera;
class ISegmentViewMediator;

// Shows the player a place of the location on screen.
class ICameraController : public ICameraTransformationProvider {
 public:
  // The last unlocked segment of a kind, else the first locked one.
  virtual void ShowSegment(SegmentType segmentType, int locationIndex) = 0;
  virtual void ShowSegment(const ISegmentViewMediator& view) = 0;
  virtual void ShowCrane(Vector3 viewPosition) = 0;

  // The camera that the conversions are for. Without one all places are zero.
  virtual void SetCoordinatesProvider(Camera& camera) = 0;
};
