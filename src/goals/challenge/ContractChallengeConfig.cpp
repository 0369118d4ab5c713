#include "goals/challenge/ContractChallengeConfig.h"

#include "goals/challenge/ContractChallengeController.h"
#include "goals/challenge/ContractChallengeMediator.h"
#include "goals/challenge/ContractChallengeProxy.h"
#include "goals/challenge/HudContractChallengeHandler.h"
#include "gui/hud/HudElements.h"

namespace {

// Nothing else greets the player so far: both come at once.
class GreetWithTeaserCommand {
 public:
  void Execute() { openTeaser->Dispatch(); }

 private:
  Inject<OpenContractChallengeTeaserSignal> openTeaser;
};

class GreetWithChallengeRewardCommand {
 public:
  void Execute() { openMenu->Dispatch(ContractChallengeMenuType::CollectReward); }

 private:
  Inject<OpenContractChallengeMenuSignal> openMenu;
};

}  // namespace

void ContractChallengeConfig::Configure(Context& context) {
  context.Bind<IContractChallengeProxy>().To<ContractChallengeProxy>().AsSingleton();
  context.Bind<ContractChallengeController>().To<ContractChallengeController>().AsSingleton();
  context.Bind<ContractChallengeMediator>().To<ContractChallengeMediator>().AsSingleton();
  context.OnSignal<AddContractChallengeTeaserPopupChainSignal>().Run<GreetWithTeaserCommand>();
  context.OnSignal<AddContractChallengeRewardPopupChainSignal>().Run<GreetWithChallengeRewardCommand>();
  AddHudElement<HudContractChallengeHandler>(context, {.onEvent = false});
}
