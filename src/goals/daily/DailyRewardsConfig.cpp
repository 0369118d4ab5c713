#include "goals/daily/DailyRewardsConfig.h"

#include "goals/daily/DailyRewardsMediator.h"
#include "runtime/SessionSignals.h"

namespace {

// Being built makes it: it waits for the player's wishes.
class StartDailyRewardsCommand {
 public:
  void Execute() {}

 private:
  Inject<DailyRewardsMediator> dailyRewards;
};

}  // namespace

void DailyRewardsConfig::Configure(Context& context) {
  context.Bind<DailyRewardsMediator>().To<DailyRewardsMediator>().AsSingleton();
  context.OnSignal<StartSessionSignal>().Run<StartDailyRewardsCommand>().Once();
}
