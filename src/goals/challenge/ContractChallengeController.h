#pragma once
#include "architecture/items/IItemManager.h"
#include "base/Random.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/UnlockCriteriaSignals.h"
#include "engine/Clock.h"
#include "goals/challenge/ContractChallengeSignals.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "goals/contracts/ShortTermContractSignals.h"
#include "goals/quests/IQuestsProxy.h"
#include "profile/IProfileController.h"
#include "runtime/IAppController.h"
#include "runtime/IUpdateController.h"
#include "runtime/UpdateSignals.h"

// Starts the challenge on its days, counts the points for the player's contracts, and gives points to the rivals, too.
// Their points are calculated at once, but appear in the table a few rivals at a time.
class ContractChallengeController {
 public:
  // Must be called once, after the contracts are initialized.
  void Initialize();

 private:
  void Update();

  bool TryStartNextContractChallenge();
  bool IsDue() const;
  bool StartNextContractChallenge();
  void ResetContractChallengeBots();
  void SetNewContractChallengeBotValues();

  void OnContractCompleted(const QuestItem& contract);
  void AddScorePoints(int64_t points, int64_t finishedTicks);
  void AddBotScorePoints(int64_t points, int64_t finishedTicks, bool isImmediate);
  void UpdateBotScoresAfterGeneratedDelay();
  void UpdateRandomlySelectedBotScores();
  void PrepareQuitting();
  // True while the player is shown the final rank, which must not change then.
  bool IsCollecting() const;

  const ContractChallengeDataDefinition& Data() const;
  ListOf<ContractChallengeBotItem> Bots() const { return items->GetItems<ContractChallengeBotItem>(); }

  Inject<IContractChallengeProxy> challenge;
  Inject<IItemManager> items;
  Inject<IClock> clock;
  Inject<Random> random;
  Inject<IQuestsProxy> quests;
  Inject<IProfileController> profile;
  Inject<IUpdateController> updates;
  Inject<IAppSignals> application;
  Inject<ApplicationUnPausedSignal> playerIsBack;
  Inject<BookItemSignal> book;
  Inject<DebitItemSignal> debit;
  Inject<RegisterUnlockCriteriaSignal> registerUnlock;
  Inject<ShortTermContractCompletedSignal> contractCompleted;
  Inject<AddContractChallengeTeaserPopupChainSignal> greetWithTeaser;
  Inject<AddContractChallengeRewardPopupChainSignal> greetWithReward;
  Inject<ContractChallengePointsGainedSignal> pointsGained;

  static constexpr int32_t noDay = -1;
  int32_t checkedDay = noDay;  // the day for which a new challenge was last checked
  Connection botUpdate;        // set while rivals have points that the table doesn't show yet
  Connections connections;
};

class InitializeContractChallengeCommand {
 public:
  void Execute() { controller->Initialize(); }

 private:
  Inject<ContractChallengeController> controller;
};
