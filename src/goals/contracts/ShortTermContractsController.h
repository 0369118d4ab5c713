/*
 * Drives one contract from its offer to its end by listening to signals and dispatching quest
 * commands in return. Initialize connects the handlers and picks up the saved state; from then on
 * the private methods run as callbacks or as steps of them. The current contract is fetched from
 * the proxy each time, and no pointer to it is kept between calls.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/IContractConfigurations.h"
#include "economy/UnlockCriteriaSignals.h"
#include "goals/GoalRewards.h"
#include "goals/challenge/ContractChallengeSignals.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/contracts/ShortTermContractDemands.h"
#include "goals/contracts/ShortTermContractSignals.h"
#include "goals/quests/QuestSignals.h"
#include "playfield/PlayfieldSignals.h"
#include "runtime/IUpdateController.h"

// Offers one contract at a time. The next one comes a while after the last was declined or paid.
class ShortTermContractsController {
 public:
  // Must be called once, after the saved quests are initialized.
  void Initialize();

 private:
  // Counts the finished contracts that are kept, the newest ones.
  static constexpr size_t MaxSavedCompletedQuestCount = 5;

  void StartWaiting();
  void WaitAnew();
  void OfferContract();
  void Accept();
  void Decline();
  void Collect(const std::vector<OfferDefinition*>& chosen);
  bool Pay(const std::vector<OfferDefinition*>& chosen);
  void OnQuestStateChanged(const QuestItem& quest);
  void ForgetOldContracts();

  Inject<IItemManager> items;
  Inject<IShortTermContractsProxy> contracts;
  Inject<ShortTermContractDemands> demands;
  Inject<IContractChallengeProxy> challenge;
  Inject<GoalRewards> rewards;
  Inject<IUpdateController> updates;
  Inject<IShortTermContractConfiguration> configuration;
  Inject<RegisterUnlockCriteriaSignal> registerUnlock;
  Inject<AcceptShortTermContractSignal> accept;
  Inject<DeclineShortTermContractSignal> decline;
  Inject<CollectShortTermContractRewardSignal> collect;
  Inject<ClearSegmentsSignal> segmentsCleared;
  Inject<QuestCreatedSignal> questCreated;
  Inject<QuestStateChangedSignal> questStateChanged;
  Inject<CreateQuestSignal> createQuest;
  Inject<AcceptQuestSignal> acceptQuest;
  Inject<DeclineQuestSignal> declineQuest;
  Inject<CompleteQuestSignal> completeQuest;
  Inject<DeleteQuestAndTasksSignal> deleteQuest;
  Inject<ContractChallengeShowPointsGainedSignal> showPoints;

  // Read from the configuration once, in Initialize, before a wait can start.
  float secondsToNewContract = 0;
  // Holds the timer of the next offer; assigning a new one replaces it.
  Connection waiting;
  Connections connections;
};

// Must execute once per controller, because each Initialize would add all handlers again and a
// single signal would then be handled twice.
class InitializeShortTermContractsCommand {
 public:
  void Execute() { controller->Initialize(); }

 private:
  Inject<ShortTermContractsController> controller;
};
