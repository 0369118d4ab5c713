#pragma once
#include "architecture/items/IItemManager.h"
#include "base/Random.h"
#include "configuration/catalogue/GoalDefinitions.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"
#include "profile/IProfileModel.h"

// Chooses at random what a contract demands: cargo that the player's hub handles now, preferably at the current
// location. Amounts follow a configured chain of sizes, and a type of cargo is only repeated when all others have been
// used. Both are remembered in the profile.
class ShortTermContractDemands {
 public:
  // Returns false when the hub handles no cargo that a contract could demand.
  bool CanGenerate() const { return !Candidates().empty(); }
  // Fills in the demand. Leaves it empty when CanGenerate() is false.
  void Generate(TaskShortTermContractComponentItem& contract);

 private:
  struct Candidate {
    SegmentType segmentType;
    CargoType cargoType;
    int locationIndex;
  };
  std::vector<Candidate> Candidates() const;
  const Candidate& Choose(const std::vector<Candidate>& shuffled) const;
  const ShortTermContractNode* NextNode(const std::vector<ShortTermContractNode>& nodes) const;
  int32_t AmountOf(const TaskShortTermContractComponentDefinition& definition, CargoAmountSize size) const;

  Inject<IPlayfieldQuery> query;
  Inject<ILocationProxy> location;
  Inject<IItemManager> items;
  Inject<IProfileModel> profile;
  Inject<Random> random;
};
