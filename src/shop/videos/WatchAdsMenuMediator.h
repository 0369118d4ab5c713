/*
 * Declares the data of the gift's menu and the mediator behind it. A signal opens the menu, the
 * context's actions lead to Watch or Leave, and a successful video leads to Give.
 */
#pragma once
#include "architecture/items/IDefinitionManager.h"
#include "architecture/items/IOfferController.h"
#include "economy/EconomySignals.h"
#include "engine/ITexts.h"
#include "goals/GoalRewards.h"
#include "goals/daily/DailyRewardsContexts.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"
#include "shop/videos/WatchAds.h"

// Also serves the popup for a failed video, which gets a new context with only the reward filled
// in.
struct WatchAdsContext final : BindingContext {
  explicit WatchAdsContext(OfferDefinition& gift);
  // Watch reads the offer back from here when the video ends, so the context alone decides which
  // gift is given.
  Property<std::shared_ptr<DailyRewardsItemContext>> WatchAdsRewardsItemContext{this, "WatchAdsRewardsItemContext"};
  Property<bool> SkipAdsBannerActive{this, "SkipAdsBannerActive"};
  Property<int32_t> SkipAdsAmount{this, "SkipAdsAmount"};
  Property<std::string> WatchForRVString{this, "WatchForRVString"};
  Action ExecuteOnWatchAdsClicked{this, "ExecuteOnWatchAdsClicked"};
  Action ExecuteOnClosedButtonClicked{this, "ExecuteOnClosedButtonClicked"};
};

// Shows the gift, and gives it to the player for a video.
class WatchAdsMenuMediator {
 public:
  void PostConstruct();

 private:
  void Open();
  // Needs an open menu, as it writes to the context without a test.
  void ShowTickets();
  // Can be called more than once for the same menu: only the first call sends the reset.
  void Leave();
  void Watch();
  // Books the offer first, and shows the reward only if that worked.
  void Give(OfferDefinition& gift);

  Inject<IDefinitionManager> definitions;
  Inject<IOfferController> offers;
  Inject<GoalRewards> rewards;
  Inject<ISkipAdsController> videos;
  Inject<ISkipAdsProxy> skipAds;
  Inject<ITexts> texts;
  Inject<IUISoundPlayer> sounds;
  Inject<OpenWatchAdsMenuSignal> open;
  Inject<ResetWatchAdsSignal> reset;
  Inject<EconomyExecuteOfferItemSignal> execute;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseUIScreenSignal> closeScreen;
  Inject<AllUiScreensClosedSignal> allClosed;
  Inject<CreatePopupSignal> createPopup;

  std::shared_ptr<WatchAdsContext> context;  // while the menu is open
  Connections connections;
};
