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

// Starts the challenge on its days, counts the player's contracts, and lets the rivals keep up with him. Their points
// are worked out at once, but reach the table a few rivals at a time.
class ContractChallengeController {
 public:
  // Once, when the contracts go on.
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
  // While the player sees his final rank, it stays what it is.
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
  int32_t checkedDay = noDay;  // the one that may have brought a challenge
  Connection botUpdate;        // while points wait for it
  Connections connections;
};

class InitializeContractChallengeCommand {
 public:
  void Execute() { controller->Initialize(); }

 private:
  Inject<ContractChallengeController> controller;
};
