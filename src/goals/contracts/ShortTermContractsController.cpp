/*
 * Runs the cycle of contracts: wait, offer, decision, reward, wait again. A timer creates a quest,
 * whose creation signal hands it to the proxy; the player's signals then accept, decline or
 * collect it. Declining restarts the wait directly, whereas collecting completes the quest and the
 * resulting state change restarts it. Both also delete surplus old contracts.
 */
#include "goals/contracts/ShortTermContractsController.h"

#include <algorithm>

#include "configuration/catalogue/WorldDefinitions.h"

using enum QuestItem::QuestState;

namespace {

bool IsUndone(const QuestItem* contract) {
  return contract && (contract->state == Unaccepted || contract->state == Running);
}
bool IsOpen(const QuestItem* contract) { return IsUndone(contract) || (contract && contract->state == Yield); }

}  // namespace

void ShortTermContractsController::Initialize() {
  connections += accept->Add([this] { Accept(); });
  connections += decline->Add([this] { Decline(); });
  connections += collect->Add([this](const std::vector<OfferDefinition*>& chosen) { Collect(chosen); });
  // Uses the same guard as the player's decline, so a contract in Yield survives the clearing.
  connections += segmentsCleared->Add([this] { Decline(); });
  connections += questCreated->Add([this](QuestItem& quest) {
    if (quest.definition == &contracts->GetContractDefinition()) contracts->AddContract(quest);
  });
  connections +=
      questStateChanged->Add([this](QuestItem& quest, QuestItem::QuestState) { OnQuestStateChanged(quest); });

  secondsToNewContract =
      float(configuration->GetValue(0, ShortTermContractConfigType::ShortTermContractTimeToNewContractSeconds, 99));
  // A saved contract that is still open needs no timer: its end starts the next wait.
  const QuestItem* contract = contracts->GetCurrentContractItem();
  if (!contract)
    registerUnlock->Dispatch(UnlockCriteriaType::ShortTermContracts, this, [this](const auto&) { StartWaiting(); });
  else if (!IsOpen(contract))
    StartWaiting();
}

// ---- The next one

void ShortTermContractsController::StartWaiting() {
  // Leaves a wait in progress alone, so that a repeated call does not postpone the offer.
  if (!waiting) WaitAnew();
}

void ShortTermContractsController::WaitAnew() {
  waiting = updates->Register([this](float) { OfferContract(); }, secondsToNewContract, secondsToNewContract, 1);
}

// Tries again later when the hub handles no suitable cargo, or when the quest could not be created.
void ShortTermContractsController::OfferContract() {
  if (demands->CanGenerate()) createQuest->Dispatch(contracts->GetContractDefinition(), {});
  // Success shows in the current contract, which the creation handler must have added during the
  // dispatch.
  if (!IsOpen(contracts->GetCurrentContractItem())) WaitAnew();
}

// ---- Decisions of the player, which may come before the popup asks for them

void ShortTermContractsController::Accept() {
  QuestItem* contract = contracts->GetCurrentContractItem();
  if (!IsUndone(contract)) return;
  acceptQuest->Dispatch(*contract);
  contracts->AcceptContract();
}

// Declines an offered or running contract. A finished contract stays until its reward is collected.
void ShortTermContractsController::Decline() {
  QuestItem* contract = contracts->GetCurrentContractItem();
  if (!IsUndone(contract)) return;
  contracts->DeclineContract();
  declineQuest->Dispatch(*contract);
  // May delete the declined item itself, so the contract pointer must not be used from here on.
  ForgetOldContracts();
  StartWaiting();
}

// The reward is paid before the contract is completed: completing it adds points to the challenge and saves at once.
void ShortTermContractsController::Collect(const std::vector<OfferDefinition*>& chosen) {
  QuestItem* contract = contracts->GetCurrentContractItem();
  // Pay has to come last: it has effects, and the tests before it keep a contract outside Yield
  // from paying.
  if (!contract || contract->state != Yield || !Pay(chosen)) return;
  completeQuest->Dispatch(*contract);
  ForgetOldContracts();
}

bool ShortTermContractsController::Pay(const std::vector<OfferDefinition*>& chosen) {
  // An empty choice counts as paid, so a contract without rewards can end. Otherwise one
  // successful offer is enough: if the first fails and the second pays, the result is true.
  bool isPaid = chosen.empty();
  for (OfferDefinition* offer : chosen) {
    const auto paid = rewards->Pay(*offer, PurchaseType::Quest, GoalRewards::Time::Seconds);
    if (!paid) continue;
    isPaid = true;
    std::function<void()> closed;
    if (challenge->IsChallengeRunning()) closed = [this] { showPoints->Dispatch(); };
    rewards->ShowCollected(paid, std::move(closed));
  }
  return isPaid;
}

void ShortTermContractsController::OnQuestStateChanged(const QuestItem& quest) {
  if (quest.definition != &contracts->GetContractDefinition() || quest.state != Completed) return;
  contracts->CompleteContract();
  StartWaiting();
}

void ShortTermContractsController::ForgetOldContracts() {
  // Works on a copy, as deleting changes the items being listed. Sorted newest first, seven
  // finished contracts lose those at indexes 5 and 6.
  std::vector<QuestItem*> done = items->GetItems<QuestItem>(&contracts->GetContractDefinition()).Copy();
  std::erase_if(done, [](const QuestItem* contract) { return !contract->IsFinished(); });
  std::stable_sort(done.begin(), done.end(),
                   [](const QuestItem* a, const QuestItem* b) { return a->completedTime > b->completedTime; });
  for (size_t i = MaxSavedCompletedQuestCount; i < done.size(); ++i) deleteQuest->Dispatch(*done[i]);
}
