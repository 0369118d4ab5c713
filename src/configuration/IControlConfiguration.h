#pragma once

enum class ControlTypes {
  CameraSize,
  MovementSensitivity,
  MovementInertiaDumping,
  CameraMoveToTargetSpeed,
  TutorialVideoAdsSequenceAvailable,
  PlaceSegmentsInParallelLines,
  DroneEnabled,
  LockTrucksToLanes,
  AuthenticationGoogleEnabled,
  AuthenticationICloudEnabled,
  AdsForceRequireInternetConnection,
  SubscriptionButtonIconIndex,
  MinimumVersionNumberMajor,
  MinimumVersionNumberMid,
  MinimumVersionNumberMinor,
  TruckNonMatchedTypesCargoAllowed,
  TutorialOldVariantEnabled,
  ClockTimeServerEnabled,
  SegmentsSpawnAllWithoutPreRequisites,
  BankIsDisabled,
  IAPPackagesSkipAdsAmount,
  DropZoneIndicatorDelay,
  WorldmapForceMigration,
  WorldmapEnabled
};

// Global switches and tuning numbers. The functions return the fallback when the sheets lack the value.
class IControlConfiguration {
 public:
  virtual ~IControlConfiguration() = default;
  virtual float GetControlValue(ControlTypes type, float fallback) const = 0;
  // Returns true for values of 1 and more.
  virtual bool GetControlValue(ControlTypes type, bool fallback) const = 0;
};
