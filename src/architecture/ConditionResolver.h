#pragma once
#include <map>
#include <utility>
#include <vector>

#include "engine/Error.h"

enum class ConditionStatus { Waiting, Resolved, Failed };

// Tracks several independent steps, and tells whether all, any or none of them have ended, and how. A step is
// identified by the address of the object that performs it. ConditionResolver<bool> also keeps a result for each step.
// Use a new object for each batch of steps. The game has no such batch yet; the class stays for the first one.
template <class... Result>
class ConditionResolver;

template <>
class ConditionResolver<> {
 public:
  // AddWaiting throws when the source is already known. The other two also accept new sources; the last call for a
  // source counts.
  void AddWaiting(const void* source);
  void ResolveFor(const void* source);
  void FailFor(const void* source, Error exception);

  // Without any source, IsEmpty returns true and the others false.
  bool IsEmpty() const { return statuses.empty(); }
  bool IsWaiting() const { return Has(ConditionStatus::Waiting); }
  bool IsComplete() const { return !IsEmpty() && !IsWaiting(); }
  bool IsResolved() const { return IsComplete() && !Has(ConditionStatus::Failed); }
  // Both return false until all steps have ended.
  bool IsFailed() const { return IsComplete() && Has(ConditionStatus::Failed); }
  bool IsAnyResolved() const { return IsComplete() && Has(ConditionStatus::Resolved); }

  // Returns the error of the source that failed first, or nullptr when no source has failed.
  const Error* GetFirstException() const { return exceptions.empty() ? nullptr : &exceptions.front().second; }

 private:
  bool Has(ConditionStatus status) const;

  std::map<const void*, ConditionStatus> statuses;
  std::vector<std::pair<const void*, Error>> exceptions;
};

template <class Result>
class ConditionResolver<Result> : public ConditionResolver<> {
 public:
  using ConditionResolver<>::ResolveFor;
  void ResolveFor(const void* source, Result value) {
    ResolveFor(source);
    data.insert_or_assign(source, std::move(value));
  }
  // Throws when the source has no result.
  const Result& GetResultFor(const void* source) const { return data.at(source); }

 private:
  std::map<const void*, Result> data;
};
