#pragma once
#include "architecture/items/IDefinitionManager.h"
#include "engine/Clock.h"
#include "goals/GoalRewards.h"
#include "goals/daily/DailyRewardsContexts.h"
#include "gui/hud/HudSignals.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "runtime/IUpdateController.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"
#include "services/ITimeZone.h"

// Shows the calendar of fourteen rewards. The player can collect one on each local day, and loses none by missing a
// day. After the last reward the calendar begins again.
class DailyRewardsMediator final {
 public:
  void PostConstruct();

 private:
  void Open();
  void MakeContext();
  void RefreshTimer();
  void RefreshStates();
  void Collect();
  void MarkCollected(const OfferDefinition& day);
  bool IsCollected(const OfferDefinition& day) const;
  int64_t NextDay() const;

  Inject<IClock> clock;
  Inject<ITimeZone> timeZone;
  Inject<IDefinitionManager> catalogue;
  Inject<IProfileModel> profile;
  Inject<IProfileController> profileController;
  Inject<GoalRewards> rewards;
  Inject<IUpdateController> updates;
  Inject<IUISoundPlayer> sounds;
  Inject<OpenDailyRewardsMenuSignal> open;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<AllUiScreensClosedSignal> allClosed;

  std::shared_ptr<DailyRewardsContext> context;  // null until the calendar is first opened
  std::vector<DailyRewardsContext::Cell> days;
  Connection timer;  // while the calendar is open
  Connections connections;
};
