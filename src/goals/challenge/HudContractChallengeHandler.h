#pragma once
#include "goals/challenge/ContractChallengeSignals.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "gui/hud/HudElementHandler.h"
#include "runtime/IUpdateController.h"

struct HudContractChallengeContext final : BindingContext {
  Property<int64_t> BoostedPoints{this, "BoostedPoints"};    // points that boosters added to the last gain
  Property<float> BoostMultiplier{this, "BoostMultiplier"};  // at the time of the last gain
  Property<bool> IsEventActive{this, "IsEventActive"};
  Property<bool> IsEventCountdownActive{this, "IsEventCountdownActive"};
  Property<bool> IsFirstTimeOpen{this, "IsFirstTimeOpen"};
  Property<int64_t> NormalPoints{this, "NormalPoints"};  // points of the last gain, without boosters
  Property<bool> ToggleBoostedPoint{this, "ToggleBoostedPoint"};
  Property<bool> TogglePoint{this, "TogglePoint"};
  Property<double> TotalTimeLeftInSeconds{this, "TotalTimeLeftInSeconds"};  // until the challenge starts or ends
  Action ExecuteOnContractChallengeButtonClicked{this, "ExecuteOnContractChallengeButtonClicked"};
  // Called when the animation of the points is over.
  Action FinishToggle{this, "FinishToggle", [this] { TogglePoint = ToggleBoostedPoint = false; }};
};

// Shows the challenge's remaining time, and the points that the player has just gained.
class HudContractChallengeHandler final
    : public HudElementHandler<HudContractChallengeContext, &HudContext::ContractChallenge> {
  void Begin() override;
  void Refresh();
  void ShowGain(int64_t points, int64_t boostedPoints);
  void Select();

  Inject<IUpdateController> updates;
  Inject<IContractChallengeProxy> challenge;
  Inject<OpenContractChallengeMenuSignal> openMenu;
  Inject<OpenContractChallengeTeaserSignal> openTeaser;
  Inject<ContractChallengePointsGainedSignal> pointsGained;
  Inject<ContractChallengeShowPointsGainedSignal> showPoints;
};
