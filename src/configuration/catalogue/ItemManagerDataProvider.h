#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/CatalogueInput.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "states/CarriedRecords.h"

// Makes the player's items from the records of the profile. Records that the catalogue has no definition for are kept
// in CarriedRecords.
class ItemManagerDataProvider final : public IItemManagerDataProvider {
 public:
  std::vector<std::unique_ptr<ItemBase>> Items() override;

 private:
  void RestoreCurrencies(const PlayerProfile* stored);
  void AddCurrency(std::string_view name, int64_t amount);
  void RestoreBoosters(const PlayerProfile& profile);
  EntityDefinition* FindBooster(const PlayerProfile& profile, const BoosterState& state) const;
  void Carry(const PlayerProfile& profile, BoosterState state);
  void RestoreSubscription(const SubscriptionState& state);
  void ConvertBoostTime(const PlayerProfile& profile);
  void RestoreRainbowBoosters(const std::vector<RainbowBoosterState>& states);
  void RestoreIdleTimeExtends(const std::vector<IdleTimeExtendState>& states);
  void RestoreChargeModifications(const std::vector<ChargeModificationState>& states);
  void RestoreSuperBuildingBoosters(const std::vector<SuperBuildingBoosterState>& states);
  void RestoreQuests(const PlayerProfile& profile);
  struct TaskRecords;
  void RestoreTask(TaskRecords& records, const TaskState& state, const QuestItem& quest);
  template <class Part, class State>
  Part* RestoreProgress(const TaskItem& task, const State& state, std::vector<State>& unknown) const;
  void Carry(TaskRecords& records, TaskState state, int64_t questId);
  void RestoreSpecialEvents(const std::vector<SpecialEventState>& states);
  void RestoreLandmarks(const std::vector<LandmarkState>& states);
  void RestoreContractChallenge(const ContractChallengeState& state);
  // Records that the catalogue has no definition for are added to `unknown`.
  void RestoreChallengeBoosters(const std::vector<ContractChallengeBoosterState>& states,
                                std::vector<ContractChallengeBoosterState>& unknown);
  void RestoreChallengeBots(const std::vector<ContractChallengeBotState>& states,
                            std::vector<ContractChallengeBotState>& unknown);

  // Returns the first definition that fits, or nullptr.
  template <class Definition, class Test>
  Definition* Find(Test fits) const {
    for (Definition* candidate : catalogue->GetDefinitions<Definition>())
      if (fits(*candidate)) return candidate;
    return nullptr;
  }
  // Adds an item of the definition. An entity also gets its components.
  template <class Item>
  Item& Add(DefinitionBase& definition) {
    return dynamic_cast<Item&>(AddItem(definition));
  }
  ItemBase& AddItem(DefinitionBase& definition);
  void RemoveAll(const EntityDefinition& definition);
  template <class Part>
  Part* GetPart(const ItemBase& entity) const;
  void SetTimer(const ItemBase& entity, int64_t startedTime, int64_t elapseTime) const;

  Inject<IDefinitionManager> catalogue;
  Inject<CatalogueInput> input;
  Inject<CarriedRecords> carried;
  std::vector<std::unique_ptr<ItemBase>> items;
  int64_t lastId = 0;
  int64_t lastCarriedId = 0;  // counts down: ids of carried records are negative
};
