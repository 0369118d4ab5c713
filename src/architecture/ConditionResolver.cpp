/*
 * Keeps the status of each step in a map and the errors in a list, ordered by first failure.
 * ResolveFor and FailFor change both, so a source has an error only while it counts as failed.
 */
#include "architecture/ConditionResolver.h"

#include <algorithm>
#include <stdexcept>

void ConditionResolver<>::AddWaiting(const void* source) {
  // A known source keeps its status when this throws.
  if (!statuses.try_emplace(source, ConditionStatus::Waiting).second)
    throw std::invalid_argument("Source object already added.");
}

void ConditionResolver<>::ResolveFor(const void* source) {
  statuses[source] = ConditionStatus::Resolved;
  std::erase_if(exceptions, [source](const auto& entry) { return entry.first == source; });
}

void ConditionResolver<>::FailFor(const void* source, Error exception) {
  statuses[source] = ConditionStatus::Failed;
  const auto known =
      std::find_if(exceptions.begin(), exceptions.end(), [source](const auto& entry) { return entry.first == source; });
  // If A, B and A again fail, A stays first, with its newer error.
  if (known == exceptions.end())
    exceptions.emplace_back(source, std::move(exception));
  else
    known->second = std::move(exception);
}

bool ConditionResolver<>::Has(ConditionStatus status) const {
  return std::any_of(statuses.begin(), statuses.end(), [status](const auto& entry) { return entry.second == status; });
}
