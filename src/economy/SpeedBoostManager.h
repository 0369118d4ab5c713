#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/IBoostConfiguration.h"
#include "configuration/catalogue/BookingSignals.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/BoosterSignals.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISkillProvider.h"
#include "engine/Clock.h"
#include "playfield/ILocationProxy.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "runtime/IAdsController.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/ITutorialManager.h"
#include "runtime/IUpdateController.h"

// The differences between the bird's boost and the boost of the HUD's rainbow.
template <class Manager>
struct SpeedBoostTraits;
template <>
struct SpeedBoostTraits<ISpeedBoostManager> {
  using StartSignal = StartSpeedBoosterSignal;
  static constexpr auto type = RainbowBoosterType::Bird;
  static constexpr bool isOfEvents = true;          // at an event's location, the event's record keeps the boost
  static constexpr bool isExtendedForFree = false;  // members can start it again only after it has ended
};
template <>
struct SpeedBoostTraits<IRainbowBoostManager> {
  using StartSignal = StartRainbowBoosterSignal;
  static constexpr auto type = RainbowBoosterType::HUD;
  static constexpr bool isOfEvents = false;
  static constexpr bool isExtendedForFree = true;
};

// Starts and extends a boost. Each location has its own, and it runs on in real time while the game is closed.
template <class Manager>
class SpeedBoostManager final : public Manager {
 public:
  void PostConstruct();

  bool IsSpeedBoosted() const override { return EndTime() > clock->Ticks(); }
  float SpeedBoostSecondsLeft() const override;
  float BoostInactivitySecondsLeft() const override { return inactivity; }
  void SetDurationTimerSuspended(bool isSuspended) override { suspended = isSuspended; }

  float Multiplier() const override { return Value(&RainbowBoosterDefinition::multiplier); }
  float SpeedBoostDurationInSeconds() const override {
    return Value(&RainbowBoosterDefinition::speedBoostDurationInSeconds);
  }
  bool IsRainbowBirdEnabled() const override;

  float TruckBoost() const override { return Value(&RainbowBoosterDefinition::truckBoost); }
  float TruckDeliveryTime() const override { return Value(&RainbowBoosterDefinition::truckDeliveryTime); }
  float TrainDeliveryFactor() const override { return Value(&RainbowBoosterDefinition::trainDeliveryFactor); }
  float ShipDurationFactor() const override { return Value(&RainbowBoosterDefinition::shipDurationFactor); }
  float CargoFactor() const override { return Value(&RainbowBoosterDefinition::cargoFactor); }
  float DroneSpeed() const override { return Value(&RainbowBoosterDefinition::droneSpeed); }

 private:
  using Traits = SpeedBoostTraits<Manager>;
  void Start();
  void Update(float delta);
  void WatchForTheEnd();
  bool IsFree() const;
  bool IsKeptByEvent() const;
  SpecialEventItem* RunningEvent() const;
  int64_t EndTime() const;
  float Value(float RainbowBoosterDefinition::*field) const;
  void FindDefinition() const;

  Inject<IItemManager> items;
  Inject<ILocationProxy> location;
  Inject<IClock> clock;
  Inject<IBoostConfiguration> configuration;
  Inject<ISkillProvider> skills;
  Inject<ISubscriptionsController> subscriptions;
  Inject<IAdsController> ads;
  Inject<ITutorialManager> tutorial;
  Inject<IUpdateController> updates;
  Inject<IProfileModel> profile;
  Inject<IProfileController> profileController;
  Inject<typename Traits::StartSignal> start;
  Inject<BookItemSignal> book;

  // Cached for the location on screen, since vehicles ask for the values many times a frame.
  mutable int knownLocation = -1;
  mutable RainbowBoosterDefinition* definition = nullptr;
  mutable RainbowBoosterItem* item = nullptr;  // null before the location's first boost

  float inactivity = 0;
  bool suspended = false;
  bool wasBoosted = false;  // whether `watchedLocation` was boosted in the last frame
  std::pair<LocationType, int> watchedLocation{LocationType::Generic, -1};
  Connections connections;
};
