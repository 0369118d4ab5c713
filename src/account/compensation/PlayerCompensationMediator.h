#pragma once
#include "account/compensation/PlayerCompensationProxy.h"
#include "configuration/catalogue/CatalogueContexts.h"
#include "economy/EconomySignals.h"
#include "profile/IProfileController.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/SessionSignals.h"

// Offers the move to players with a save of the old world. Shows players who have just moved their reward.
struct CheckForPlayerCompensationSignal : Signal<> {};

// Shown by both popups: the offer to move, and the reward.
struct PlayerCompensationMenuContext final : BindingContext {
  explicit PlayerCompensationMenuContext(const PlayerCompensationDefinition& definition);

  Property<std::shared_ptr<ExtendedRewardDefinitionContext>> MainRewardDefinition{this, "MainRewardDefinition"};
  List<std::shared_ptr<ExtendedRewardDefinitionContext>> SideRewardDefinitions{this, "SideRewardDefinitions"};
  Property<int32_t> OverviewValueSum{this, "OverviewValueSum"};
  Property<int32_t> ThresholdValue{this, "ThresholdValue"};
  Property<bool> IsConfirmButtonVisible{this, "IsConfirmButtonVisible"};
  Action ExecuteOnConfirmClicked{this, "ExecuteOnConfirmClicked"};
};

// Lets the player give up the old hub for a reward. Closing the menu postpones the question to the next start.
class PlayerCompensationMediator {
 public:
  static constexpr auto PlayerCompensationMenuPath = "PlayerCompensationMenuMV";
  static constexpr auto PlayerCompensationRewardPopupName = "PopupPlayerCompensationRewardMV";
  static constexpr int32_t PopupSortIndex = 225;
  void PostConstruct();

 private:
  void Check();
  void OfferToMove();
  void ShowReward();
  void Confirm(const PlayerCompensationDefinition& definition);
  void Move(int32_t score);

  Inject<PlayerCompensationProxy> compensation;
  Inject<IProfileModel> profileModel;
  Inject<IProfileController> profile;
  Inject<IUpdateController> updates;
  Inject<CheckForPlayerCompensationSignal> check;
  Inject<EconomyExecuteOfferDefinitionSignal> execute;
  Inject<CreatePopupSignal> createPopup;
  Inject<CloseAllUiScreensSignal> closeAllScreens;
  Inject<ReloadGameSignal> reload;

  std::shared_ptr<PlayerCompensationMenuContext> menu;  // null unless the player is being asked
  Connection confirmDelay;
  Connection connection;
};

// The last step of the session's start.
class CheckNeedsConvertWorldmapCommand {
 public:
  void Execute() {
    if (compensation->IsMigrationForced()) check->Dispatch();
  }

 private:
  Inject<PlayerCompensationProxy> compensation;
  Inject<CheckForPlayerCompensationSignal> check;
};
