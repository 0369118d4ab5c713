/*
 * Leads a player with an obsolete save through the move in two halves, with a reload between them.
 * Each check signal looks at the profile: an obsolete save gets the offer, any other one the
 * reward window, if a reward is waiting. Confirming executes the offer, and only a booked reward
 * lets Move empty the playfield, save and reload. The score in compensationRewardState is what
 * links the halves, while menu stands for the open offer.
 */
#include "account/compensation/PlayerCompensationMediator.h"

#include "base/Log.h"
#include "configuration/catalogue/OfferContextFactory.h"
#include "economy/PurchaseResult.h"
#include "profile/PlayerProfileProgress.h"
#include "states/PlayerProfile.h"

PlayerCompensationMenuContext::PlayerCompensationMenuContext(const PlayerCompensationDefinition& definition) {
  ThresholdValue = definition.thresholdValue;
  std::vector<std::shared_ptr<ExtendedRewardDefinitionContext>> rewards;
  for (RewardDefinition* reward : definition.offerDefinition->ExecutedRewards()) {
    const auto& shown = rewards.emplace_back(std::make_shared<ExtendedRewardDefinitionContext>(*reward));
    shown->GainDefinition = OfferContextFactory::GetSpecificDefinitionContext(shown->GainDefinition);
  }
  // The first reward is the main one and the rest are side rewards: A, B and C become A with B and
  // C beside it. An empty list has no front, so it must be left out here.
  if (rewards.empty()) return;
  MainRewardDefinition = rewards.front();
  rewards.erase(rewards.begin());
  SideRewardDefinitions = std::move(rewards);
}

void PlayerCompensationMediator::PostConstruct() {
  connection = check->Add([this] { Check(); });
}

void PlayerCompensationMediator::Check() {
  if (IsObsoleteSaveGame(profileModel->Profile()))
    OfferToMove();
  else
    ShowReward();
}

void PlayerCompensationMediator::OfferToMove() {
  const int32_t score = compensation->GetStatusOverviewValueSum();
  const auto* definition = compensation->GetCurrentPlayerCompensationDefinition(score);
  // While menu is set the offer is open, and another check signal must not open a second one.
  if (!definition || menu) return;
  menu = std::make_shared<PlayerCompensationMenuContext>(*definition);
  menu->OverviewValueSum = score;
  menu->ExecuteOnConfirmClicked = [this, definition] { Confirm(*definition); };
  PopupContextParameters popup(menu, PlayerCompensationMenuPath, PopupSortIndex, true);
  // The delayed showButton uses menu, so the delay has to end together with it.
  popup.ClosedCallback = [this](const std::any&) {
    menu = nullptr;
    confirmDelay = {};
  };
  createPopup->Dispatch(popup);

  // The button appears late, so that nobody gives up a hub by a tap that was meant for something else.
  const auto showButton = [this](float = 0) { menu->IsConfirmButtonVisible = true; };
  const auto delay = float(PlayerCompensationDefinition::confirmButtonVisibleDelay);
  if (delay > 0)
    confirmDelay = updates->Register(showButton, 1, delay, 1);
  else
    showButton();
}

// Shows the reward once, after the reload.
void PlayerCompensationMediator::ShowReward() {
  CompensationRewardState& granted = profileModel->Profile()->compensationRewardState;
  if (granted.OverviewValueSum <= 0) return;
  const auto* definition = compensation->GetCurrentPlayerCompensationDefinition(granted.OverviewValueSum);
  // The mark in the profile stays, so a later check can still show the reward.
  if (!definition) return;
  const auto shown = std::make_shared<PlayerCompensationMenuContext>(*definition);
  shown->OverviewValueSum = granted.OverviewValueSum;
  // granted refers to the profile itself, so the score is copied to the window first. Clearing it
  // keeps the next check from showing the reward again.
  granted = {};
  closeAllScreens->Dispatch();
  createPopup->Dispatch(PopupContextParameters(shown, PlayerCompensationRewardPopupName, PopupSortIndex, true));
}

void PlayerCompensationMediator::Confirm(const PlayerCompensationDefinition& definition) {
  if (!menu) return;  // a second tap
  // Takes the score and clears menu in one step, before the offer is executed, so that a second
  // tap finds no menu.
  const int32_t score = std::exchange(menu, nullptr)->OverviewValueSum;
  confirmDelay = {};
  execute->Dispatch(definition.offerDefinition, this, PurchaseType::PlayerCompensation,
                    [this, score](const EconomyOfferExecutedSignalParams& executed) {
                      // After a failure the save is still obsolete and menu is empty, so the next
                      // check can make the offer again.
                      if (executed.offerItem && executed.offerItem->state == OfferState::Booked)
                        Move(score);
                      else
                        LogError("PlayerCompensationMediator: The reward could not be granted. All stays as it is.");
                    });
}

// The reward, the mark that it was granted, and the empty playfield are written in one save. If the game ends before
// that, the player finds everything as it was.
void PlayerCompensationMediator::Move(int32_t score) {
  // ShowReward looks for this score after the reload and shows nothing if it is 0 or less. It has
  // to be set before the save, and the save has to come before the reload.
  profileModel->Profile()->compensationRewardState.OverviewValueSum = score;
  compensation->ExecuteSaveMigration();
  profile->Save(true);
  reload->Dispatch();
}
