/*
 * Registers the challenge's proxy, controller and mediator as one shared instance each, the proxy
 * behind its interface, and adds the challenge's HUD element with `onEvent` turned off.
 */
#include "goals/challenge/ContractChallengeConfig.h"

#include "goals/challenge/ContractChallengeController.h"
#include "goals/challenge/ContractChallengeMediator.h"
#include "goals/challenge/ContractChallengeProxy.h"
#include "goals/challenge/HudContractChallengeHandler.h"
#include "gui/hud/HudElements.h"

void ContractChallengeConfig::Configure(Context& context) {
  context.Bind<IContractChallengeProxy>().To<ContractChallengeProxy>().AsSingleton();
  context.Bind<ContractChallengeController>().To<ContractChallengeController>().AsSingleton();
  context.Bind<ContractChallengeMediator>().To<ContractChallengeMediator>().AsSingleton();
  AddHudElement<HudContractChallengeHandler>(context, {.onEvent = false});
}
