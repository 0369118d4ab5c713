/*
 * Binds the mediator as a singleton and runs its start command for the first StartSessionSignal
 * only.
 */
#include "goals/daily/DailyRewardsConfig.h"

#include "architecture/StartCommand.h"
#include "goals/daily/DailyRewardsMediator.h"
#include "runtime/SessionSignals.h"

void DailyRewardsConfig::Configure(Context& context) {
  context.Bind<DailyRewardsMediator>().To<DailyRewardsMediator>().AsSingleton();
  context.OnSignal<StartSessionSignal>().Run<StartCommand<DailyRewardsMediator>>().Once();
}
