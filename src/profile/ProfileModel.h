#pragma once
#include "architecture/items/IItemManager.h"
#include "base/Context.h"
#include "configuration/IControlConfiguration.h"
#include "configuration/IEconomyConfiguration.h"
#include "configuration/ILocalizationController.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/GameTime.h"
#include "profile/IProfileModel.h"
#include "profile/ProfileSignals.h"
#include "profile/ProfileValidation.h"
#include "states/CarriedRecords.h"

// Holds the installed profile. Also creates profiles, repairs them, and brings them up to date before a save.
class ProfileModel final : public IProfileModel {
 public:
  void PostConstruct() { lastSavedSessionLength = time->realSeconds; }

  PlayerProfile* Profile() const override { return profile.get(); }
  void PrepareForSave(PlayerProfile& record) override;

  std::shared_ptr<PlayerProfile> CreateProfile() const;
  void ValidateProfile(PlayerProfile& record) const { ::ValidateProfile(record, Defaults()); }
  void SetProfile(std::shared_ptr<PlayerProfile> record);

 private:
  float CalculateTotalPlayTimeMinutes(const PlayerProfile& record);
  ProfileDefaults Defaults() const;

  Inject<IItemManager> items;
  Inject<CarriedRecords> carried;
  Inject<ILocalizationController> localization;
  Inject<IEconomyConfiguration> economy;
  Inject<IControlConfiguration> controls;
  Inject<IProfileSignals> signals;
  Inject<PrepareProfileSignal> prepare;
  Inject<IClock> clock;
  Inject<GameTime> time;
  Inject<Device> device;

  std::shared_ptr<PlayerProfile> profile;
  double lastSavedSessionLength = 0;  // real time of the last save, or of the start of this session
};
