#pragma once
#include "configuration/catalogue/CatalogueInput.h"
#include "engine/WorkQueue.h"
#include "profile/IProfileController.h"
#include "profile/IProfileIOController.h"
#include "profile/ProfileModel.h"
#include "runtime/IAdsController.h"
#include "runtime/IAnalytics.h"
#include "runtime/IAppController.h"
#include "runtime/IUpdateController.h"

// Saves when the player may leave, when other code asks for it, and a minute after the last save, so that a crash costs
// no more than that.
class ProfileController final : public IProfileController {
 public:
  static constexpr double LongestLoss = 60;  // seconds

  void PostConstruct();

  std::string PlayerName() const override;
  void SetPlayerName(std::string_view name) override;
  bool IsDefaultPlayerName() const override;

  void Load() override;
  void Save(bool immediately, std::function<void(bool isOnDisk)> completed = {}) override;
  void AllowSaving(bool allowed) override { savingAllowed = allowed; }
  bool IsSavingAllowed() const override { return savingAllowed; }
  void Reset() override;

  int32_t GetDay() const override;
  std::optional<std::string> ReadProfileDataRaw() override { return storage->LoadRaw(); }

 private:
  void Install(std::shared_ptr<PlayerProfile> profile, bool isNewPlayer);
  void SaveNow(const std::function<void(bool isOnDisk)>& completed = {});
  void SaveAndWait();
  void SaveChanges();
  void Write(PlayerProfile& profile, const std::function<void(bool isOnDisk)>& completed);
  void OnSavingFailed(const Error& error);
  void BookStartingMoney();
  void RecordRewardVideo();

  Inject<ProfileModel> model;
  Inject<IProfileIOController> storage;
  Inject<IProfileSignals> signals;
  Inject<IItemManager> items;
  Inject<CatalogueInput> catalogueInput;
  Inject<CarriedRecords> carried;
  Inject<IAppSignals> application;
  Inject<IAdsSignals> ads;
  Inject<SignificantChangesOnWorldMapSignal> worldMapChanged;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IAnalyticsErrorConsumer> errors;
  Inject<IAsyncOperationsResolver> mainThread;
  Inject<WorkQueue> writer;
  Inject<IUpdateController> updates;
  Inject<IClock> clock;
  Inject<GameTime> time;
  Connections connections;
  bool savingAllowed = false;
  double lastSave = 0;              // in real seconds
  size_t knownContent = 0;          // hash of the profile at the last SaveChanges
  Signal<>* toldFailure = nullptr;  // the last failure that was announced; null after a successful save
};
