/*
 * Turns signals into the challenge's screen and its teaser popup, and fills their contexts from
 * the proxy. The menu's context is made once and reused, while its rows are replaced at each
 * opening. Clocks refresh the time left in the teaser and in the table of a running challenge. The
 * buttons that close the menu and the signal that all screens are closed both lead to Leave(),
 * which ends the visit.
 */
#include "goals/challenge/ContractChallengeMediator.h"

#include "engine/Clock.h"

namespace {

constexpr const char* challengeMenuName = "ContractChallengeMenuMV";
constexpr int32_t teaserOrder = 225;
constexpr float challengeClockInterval = 0.5f;

double ChallengeSeconds(int64_t ticks) { return double(ticks) / IClock::ticksPerSecond; }

}  // namespace

void ContractChallengeMediator::PostConstruct() {
  connections += openMenu->Add([this](ContractChallengeMenuType menuType) { OpenMenu(menuType); });
  connections += openTeaser->Add([this] { OpenTeaser(); });
  connections += allClosed->Add([this] { Leave(); });
  connections += nameChanged->Add([this] { ShowName(); });
}

void ContractChallengeMediator::OpenTeaser() {
  if (teaser) return;
  teaser = std::make_shared<ContractChallengeTeaserContext>();
  const auto refresh = [this](float = 0) {
    teaser->TotalTimeLeftInSeconds = ChallengeSeconds(challenge->GetTotalCountdownTimeLeft());
  };
  // Sets the time right away, so that the popup doesn't wait for the clock's first tick.
  refresh();
  teaserClock = updates->Register(refresh, challengeClockInterval);
  PopupContextParameters popup(teaser, "PopupContractChallengeTeaserMV", teaserOrder, true);
  popup.ClosedCallback = [this](const std::any&) {
    teaser = nullptr;
    // The clock must stop together with the teaser, because `refresh` dereferences `teaser`.
    teaserClock = {};
  };
  createPopup->Dispatch(popup);
}

void ContractChallengeMediator::OpenMenu(ContractChallengeMenuType menuType) {
  if (!menu) menu = MakeContext();
  menu->IsBoosterAvailable = !challenge->IsBoosted();
  menu->MenuTypeID = int32_t(menuType);
  menu->ContractChallengeScoreEntries = challenge->GetContractChallengeScoreEntryContexts();
  menu->PlayerRank = 0;  // the list scrolls to the player's row whenever this value changes
  for (const auto& entry : menu->ContractChallengeScoreEntries) {
    // The row holds this callback, so a reference to the row is enough. A captured shared_ptr
    // would make the row keep itself alive.
    entry->ExecuteOnShowRewardsButtonClicked = [this, &clicked = *entry] { ToggleRewards(clicked); };
    if (!entry->IsPlayer) continue;
    entry->ExecuteOnChangeNameButtonClicked = [this] { openChangeName->Dispatch(); };
    menu->PlayerRank = entry->Rank;
  }

  // A clock left from the table of the running challenge would close the table with the final
  // ranks, because its refresh calls Close() once the challenge is over.
  menuClock = {};
  if (menuType == ContractChallengeMenuType::LeaderBoard) {
    const auto refresh = [this](float = 0) {
      menu->TotalTimeLeftInSeconds = ChallengeSeconds(challenge->GetTotalRunningTimeLeft());
      if (!challenge->IsChallengeRunning()) Close();  // the table with the final ranks opens next
    };
    refresh();
    menuClock = updates->Register(refresh, challengeClockInterval);
  }
  openScreen->Dispatch(challengeMenuName, menu);
  isMenuOpen = true;
}

std::shared_ptr<ContractChallengeMenuContext> ContractChallengeMediator::MakeContext() {
  auto made = std::make_shared<ContractChallengeMenuContext>();
  made->ExecuteOnExitButtonClicked = [this] { Close(); };
  made->ExecuteOnCollectRewardButtonClicked = [this] { Close(); };
  made->ExecuteOnSpecialBoosterButtonClicked = [this] {
    Close();
    openShop->Dispatch(ShopSection::ContractChallenge);
  };
  return made;
}

void ContractChallengeMediator::ShowName() {
  // Without a menu there are no rows to correct: OpenMenu() fetches them with the current name.
  if (!menu) return;
  for (const auto& entry : menu->ContractChallengeScoreEntries) {
    if (!entry->IsPlayer) continue;
    entry->PlayerName = profile->PlayerName();
    entry->IsDefaultPlayerName = profile->IsDefaultPlayerName();
  }
}

// Shows or hides the rewards of the clicked row, and hides those of all other rows.
void ContractChallengeMediator::ToggleRewards(ContractChallengeScoreEntryContext& clicked) {
  // Read before the loop, which overwrites the flag of the clicked row. A second click on the same
  // row thus hides its rewards.
  const bool isShown = clicked.ShowRewards;
  for (const auto& entry : menu->ContractChallengeScoreEntries)
    entry->ShowRewards = !isShown && entry.get() == &clicked;
}

void ContractChallengeMediator::Close() {
  closeScreen->Dispatch(challengeMenuName);
  Leave();
}

// The player gets the prize no matter how the final table is closed.
void ContractChallengeMediator::Leave() {
  // One closing can arrive here twice, from Close() and from the signal. The exchange lets only
  // the first call pass, and ignores the signal when this menu wasn't open.
  if (!std::exchange(isMenuOpen, false)) return;
  menuClock = {};
  if (menu->MenuTypeID == int32_t(ContractChallengeMenuType::CollectReward)) challenge->CollectRankRewards();
}
