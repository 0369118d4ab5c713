#pragma once
#include "architecture/items/IItemManager.h"
#include "base/Random.h"
#include "configuration/catalogue/GoalDefinitions.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"
#include "profile/IProfileModel.h"

// Rolls what contracts ask for: cargo that the player's hub handles now, at the location that he looks at if there is
// any. Amounts follow a chain of sizes, and no kind of cargo comes again before all others have had their turn; the
// profile remembers both.
class ShortTermContractDemands {
 public:
  // Whether there is any cargo that could be asked for.
  bool CanGenerate() const { return !Candidates().empty(); }
  // Without cargo the demand stays empty.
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
