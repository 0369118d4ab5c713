#pragma once
#include <chrono>

#include "architecture/CanvasMV.h"
#include "architecture/IPriceFormatter.h"
#include "configuration/ILocalizationController.h"
#include "economy/IEconomyController.h"
#include "economy/IResourceProxy.h"
#include "gui/overlays/Signs.h"
#include "playfield/IBuilding.h"
#include "playfield/ILocationMediator.h"
#include "playfield/PlayfieldSignals.h"
#include "runtime/IAdsController.h"

// A small sign that floats over a building. It takes no taps: they go to the building.
class BuildingOverlayMV : public CanvasMV {
 public:
  void AttachToBuilding(IBuilding& shown) { building = shown; }
  const IBuilding* Building() const { return building.Get(); }
  void ModelUpdate(float) override {}
  void MoveTo(Vector3 place) { PlaceSign(*uOverlayGroup, *camera, place); }

  void Describe(Members& m) override { m("uOverlayGroup", uOverlayGroup); }

 protected:
  Handle<IBuilding> building;

 private:
  Inject<ICameraTransformationProvider> camera;
  LayoutRect* uOverlayGroup = nullptr;
};

class BuildingOverlayLockedMV final : public BuildingOverlayMV {};

// Shows the price of the construction.
class BuildingOverlayUnlockedMV final : public BuildingOverlayMV {
 public:
  Property<std::string> unlockPriceString{this, "unlockPriceString"};
  Property<bool> UseHC{this, "UseHC"};
  Property<bool> CanAfford{this, "CanAfford"};  // also true for prices in gems: the player can buy the missing ones

  void ModelUpdate(float deltaTime) override;

 private:
  Inject<IPriceFormatter> priceFormatter;
  Inject<IEconomyController> economy;
  Inject<IResourceProxy> resources;
  std::optional<int64_t> unlockPrice;
};

// Shows how long a construction or an upgrade still takes.
class BuildingOverlayConstructionInProgressMV final : public BuildingOverlayMV {
 public:
  Property<std::string> timeLeftString{this, "timeLeftString"};
  Property<bool> speedUpAvailable{this, "speedUpAvailable"};

  void ModelUpdate(float deltaTime) override;

 private:
  Inject<IAdsController> ads;
  std::optional<std::chrono::seconds> timeLeft;
};

// Gives each building on screen the overlay for its state.
class BuildingOverlayManagerMV final : public CanvasMV {
 public:
  void Created() override;
  void ModelUpdate(float deltaTime) override;
  void LateUpdate(float) override { Follow(); }

  void Describe(Members& m) override;

 private:
  void UpdateOverlayTargets();
  SceneObject* TemplateFor(BuildingState state) const;
  void Follow();

  Inject<ILocationMediator> locations;
  Inject<BuildingStateChangedSignal> buildingStateChanged;
  Inject<SegmentsPositionsChangedSignal> positionsChanged;
  Inject<ILocalizationSignals> localization;

  // Null for states without an overlay.
  SceneObject* uLockedOverlayTemplate = nullptr;
  SceneObject* uUnlockedOverlayTemplate = nullptr;
  SceneObject* uConstructionInProgressOverlayTemplate = nullptr;
  SceneObject* uActiveOverlayTemplate = nullptr;
  SceneObject* uComingSoonOverlayTemplate = nullptr;

  std::vector<BuildingOverlayMV*> overlays;
  bool isOutdated = true;
};
