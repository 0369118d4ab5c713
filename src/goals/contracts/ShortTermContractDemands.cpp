/*
 * Picks a random demand from what the hub's segments handle at this moment. Generate gathers and
 * shuffles candidates, lets Choose take the first cargo type that is not marked as used, and asks
 * NextNode for the next step in the configured chain, from whose size AmountOf draws the amount.
 * The used types and the last node live in the profile, so each contract depends on the ones
 * before.
 */
#include "goals/contracts/ShortTermContractDemands.h"

#include <algorithm>

namespace {

constexpr int airplanesForContracts = 4;  // with fewer airplanes, a contract at the airport would take too long

template <class T>
bool Has(const std::vector<T>& list, T wanted) {
  return std::find(list.begin(), list.end(), wanted) != list.end();
}

}  // namespace

void ShortTermContractDemands::Generate(TaskShortTermContractComponentItem& contract) {
  std::vector<Candidate> candidates = Candidates();
  if (candidates.empty()) return;
  random->Shuffle(candidates);
  const Candidate& chosen = Choose(candidates);
  PlayerProfile& player = *profile->Profile();
  // Comes after Choose, which may have emptied the list: after such a reset it holds just this
  // type.
  player.usedCargoTypes.push_back(chosen.cargoType);
  contract.cargoType = chosen.cargoType;
  contract.segmentType = chosen.segmentType;

  const TaskShortTermContractComponentDefinition& definition = *contract.Definition();
  const ShortTermContractNode* node = NextNode(definition.shortTermContractNodes);
  if (node) player.currentShortTermContractNodeID = node->id;
  contract.requiredAmount = node ? AmountOf(definition, node->cargoAmountSize) : 1;
  contract.currentAmount = 0;
}

std::vector<ShortTermContractDemands::Candidate> ShortTermContractDemands::Candidates() const {
  using enum SegmentType;
  const auto* definition = items->Definitions().GetDefinitions<TaskShortTermContractComponentDefinition>().First();
  if (!definition) return {};
  int airplanes = 0;
  for (const ISegment* segment : query->Segments())
    if (segment->GetSegmentType() == Airport) airplanes += segment->VehiclesCount();
  std::vector<Candidate> candidates;
  // A second pass, because whether airports count depends on the airplanes of all of them
  // together.
  for (const ISegment* segment : query->Segments()) {
    const SegmentType type = segment->GetSegmentType();
    const bool isAsked = type == TruckLoadingArea || type == TrainStation || type == SeaPort ||
                         (type == Airport && airplanes >= airplanesForContracts);
    if (!isAsked || segment->IsLocked()) continue;
    for (CargoType cargo : segment->GetUnlockedCargoTypes())
      if (Has(definition->possibleCargoTypes, cargo)) candidates.push_back({type, cargo, segment->LocationIndex()});
  }
  const auto isElsewhere = [here = location->CurrentLocationIndex()](const Candidate& candidate) {
    return candidate.locationIndex != here;
  };
  // Drops other locations only if a candidate is here: for locations 0, 0 and 2, being at 0 keeps
  // two candidates, being at 1 keeps all three.
  if (!std::all_of(candidates.begin(), candidates.end(), isElsewhere)) std::erase_if(candidates, isElsewhere);
  return candidates;
}

// With Red and Rose on offer and Red used, Rose is returned. Once both are used, the memory is
// cleared and the first candidate wins, even if types not on offer were never used.
const ShortTermContractDemands::Candidate& ShortTermContractDemands::Choose(
    const std::vector<Candidate>& shuffled) const {
  auto& used = profile->Profile()->usedCargoTypes;
  for (const Candidate& candidate : shuffled)
    if (!Has(used, candidate.cargoType)) return candidate;
  used.clear();
  return shuffled.front();
}

const ShortTermContractNode* ShortTermContractDemands::NextNode(const std::vector<ShortTermContractNode>& nodes) const {
  if (nodes.empty()) return nullptr;
  const auto find = [&nodes](int32_t id) -> const ShortTermContractNode* {
    const auto found = std::find_if(nodes.begin(), nodes.end(), [id](const auto& node) { return node.id == id; });
    return found == nodes.end() ? nullptr : &*found;
  };
  // An ID of 0 means that no node was used yet. For a chain 1, 2 whose last nextId matches no
  // node, 1 leads to 2, and 2 leads back to the first node.
  if (const int32_t last = profile->Profile()->currentShortTermContractNodeID; last != 0) {
    const ShortTermContractNode* node = find(last);
    if (node) node = find(node->nextId);
    return node ? node : &nodes.front();
  }
  std::vector<const ShortTermContractNode*> small;
  for (const auto& node : nodes)
    if (node.cargoAmountSize == CargoAmountSize::Small) small.push_back(&node);
  return small.empty() ? &nodes.front() : small[size_t(random->Int(0, int64_t(small.size())))];
}

int32_t ShortTermContractDemands::AmountOf(const TaskShortTermContractComponentDefinition& definition,
                                           CargoAmountSize size) const {
  const auto amounts = definition.cargoAmounts.find(size);
  if (amounts == definition.cargoAmounts.end() || amounts->second.empty()) return 1;
  // An amount below 1 would count as a missing demand, and the observer would generate the
  // contract again.
  return std::max(1, amounts->second[size_t(random->Int(0, int64_t(amounts->second.size())))]);
}
