/*
 * Feeds the challenge's HUD element: a poll every half second copies the phase and the time left,
 * while signals deliver gained points. ShowGain only stores the amounts; a separate signal sets
 * the toggle that presents them, and the element's FinishToggle clears it.
 */
#include "goals/challenge/HudContractChallengeHandler.h"

#include "engine/Clock.h"

void HudContractChallengeHandler::Begin() {
  element->ExecuteOnContractChallengeButtonClicked = [this] { Select(); };
  connections += pointsGained->Add([this](int64_t points, int64_t boosted) { ShowGain(points, boosted); });
  connections += showPoints->Add([this] {
    if (!hud->ContractChallenge.Get()) return;
    if (challenge->IsBoosted())
      element->ToggleBoostedPoint = true;
    else
      element->TogglePoint = true;
  });
  connections += updates->Register([this](float) { Refresh(); }, 0.5f);
  Refresh();
}

void HudContractChallengeHandler::Refresh() {
  const bool isRunning = challenge->IsChallengeRunning();
  const bool isCountingDown = challenge->IsCountdownRunning();
  if (isRunning || isCountingDown) {
    // The countdown takes precedence if both phases are reported.
    const int64_t timeLeft =
        isCountingDown ? challenge->GetTotalCountdownTimeLeft() : challenge->GetTotalRunningTimeLeft();
    element->IsEventActive = isRunning;
    element->IsEventCountdownActive = isCountingDown;
    element->TotalTimeLeftInSeconds = double(timeLeft) / IClock::ticksPerSecond;
    element->IsFirstTimeOpen = isRunning && challenge->IsFirstTimeOpen();
  }
  Show(isRunning || isCountingDown);
}

void HudContractChallengeHandler::ShowGain(int64_t points, int64_t boostedPoints) {
  element->BoostMultiplier = challenge->GetContractChallengeBoostMultiplier();
  element->NormalPoints = points;
  // BoostedPoints holds only the extra: 100 points that boosters raise to 150 give NormalPoints
  // 100 and BoostedPoints 50.
  if (points < boostedPoints) element->BoostedPoints = boostedPoints - points;
}

void HudContractChallengeHandler::Select() {
  if (challenge->IsChallengeRunning()) {
    // The element's own IsFirstTimeOpen follows with the next Refresh.
    challenge->SetFirstTimeOpen(false);
    openMenu->Dispatch(ContractChallengeMenuType::LeaderBoard);
  } else if (challenge->IsCountdownRunning()) {
    openTeaser->Dispatch();
  }
}
