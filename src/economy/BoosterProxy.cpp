/*
 * Tells which boosters work on a resource, by what factor and until when. Definitions are sorted
 * into groups once, while the end times in the groups are read again from the player's items after
 * TimersChanged() has cleared a flag. Questions about factors and times go through Groups(), which
 * brings both up to date first. Boosters of one group follow one another, so a group counts with
 * one factor, and the factors of different groups add up. The methods that return the player's
 * items read the timers directly, without this cache.
 */
#include "economy/BoosterProxy.h"

#include <algorithm>
#include <limits>

#include "base/Numbers.h"

namespace {

// The end time of a booster without a timer. Code that calculates with end times has to treat it
// apart from real ticks.
constexpr int64_t never = std::numeric_limits<int64_t>::max();
constexpr int32_t endless = std::numeric_limits<int32_t>::max();  // seconds
constexpr std::string_view profitCategory = "Category.Booster.ProfitDoublers";

// Only the first category decides the group, so the order of a definition's categories matters.
const CategoryDefinition* MainCategory(const EntityDefinition& booster) {
  const auto* categories = booster.GetEntityComponent<CategoryComponentDefinition>();
  return categories && !categories->CategoryDefinitions().empty() ? categories->CategoryDefinitions().front() : nullptr;
}

// Returns true for boosters of a category at the hub, and of the same category at the tropical island.
bool IsOfKind(const EntityDefinition& booster, const std::string& category) {
  return booster.IsOfCategory(category) || booster.IsOfCategory(category + ".TropicalIsland");
}

// Compares addresses, so the resource must be the very object that the booster's definition refers
// to.
bool Boosts(const BoosterComponentDefinition& booster, const ResourceDefinition& resource) {
  const auto& boosted = booster.boostedResources;
  return std::find(boosted.begin(), boosted.end(), &resource) != boosted.end();
}

// Half a second or less gives 0, and an end in the past gives 0 or a negative number.
int32_t SecondsUntil(int64_t end, int64_t now) {
  return RoundHalfEven<int32_t>(double(SubtractSaturating(end, now)) / IClock::ticksPerSecond);
}

}  // namespace

void BoosterProxy::PostConstruct() {
  // Gaining or losing a booster moves end times just as a timer does. The groups themselves can
  // stay, because they depend on definitions only.
  stock = stockChanged->Add([this](const std::vector<std::type_index>& changed) {
    if (std::find(changed.begin(), changed.end(), typeid(EntityItem)) != changed.end()) TimersChanged();
  });
}

// ---- Groups

const std::vector<BoosterProxy::Group>& BoosterProxy::Groups() const {
  if (groups.empty()) BuildGroups();
  // The exchange sets the flag and returns its old value, so the times are read once after each
  // change. Newly built groups hold 0 as end times; the flag starts as false, so the first call
  // fills them in.
  if (!std::exchange(areTimesKnown, true))
    for (Group& group : groups)
      for (Booster& booster : group.boosters) booster.elapseTime = ElapseTimeOf(*booster.definition);
  return groups;
}

void BoosterProxy::BuildGroups() const {
  for (const auto* component : items->Definitions().GetDefinitions<BoosterComponentDefinition>()) {
    EntityDefinition* definition = component->GetEntityDefinition();
    const CategoryDefinition* category = definition ? MainCategory(*definition) : nullptr;
    // A booster without a category gets into no group, so its factor and its group's end are
    // reported as 0.
    if (!category) continue;
    // Within one category, factors 2 and 2.4 both round to 2 and share a group, while 3 gets
    // another.
    const int64_t factor = RoundHalfEven(component->boostFactor);
    auto group = std::find_if(groups.begin(), groups.end(),
                              [&](const Group& other) { return other.category == category && other.factor == factor; });
    if (group == groups.end()) group = groups.insert(groups.end(), {category, factor, {}});
    const auto* timer = definition->GetEntityComponent<TimerComponentDefinition>();
    group->boosters.push_back(
        {definition, component, timer && timer->duration > 0, category->name == profitCategory, 0});
  }
  // The stable sort keeps groups with equal sort indexes in the order in which they were found.
  std::stable_sort(groups.begin(), groups.end(),
                   [](const Group& a, const Group& b) { return a.category->sortIndex < b.category->sortIndex; });
}

// Gives the latest end among the player's items of this definition: 0 when there are none or all
// are stored, and `never` as soon as one has no timer.
int64_t BoosterProxy::ElapseTimeOf(const EntityDefinition& booster) const {
  int64_t last = 0;
  for (const EntityItem* item : items->GetItems<EntityItem>(&booster)) {
    const auto* timer = item->GetEntityComponent<TimerComponentItem>();
    // A stored booster has an end time, too. It must not count: it could lie in the future if the clock was set back.
    if (!timer || timer->IsTimeSet()) last = std::max(last, timer ? timer->elapseTime : never);
  }
  return last;
}

// Boosters that don't act on the resource are left out. If one ends at 500 and another at 800, but
// only the first boosts the resource, the result is 500.
int64_t BoosterProxy::ElapseTimeOf(const Group& group, const ResourceDefinition& resource) {
  int64_t last = 0;
  for (const Booster& booster : group.boosters)
    if (Boosts(*booster.component, resource)) last = std::max(last, booster.elapseTime);
  return last;
}

const BoosterProxy::Booster* BoosterProxy::FirstOf(const Group& group, const ResourceDefinition& resource) {
  for (const Booster& booster : group.boosters)
    if (Boosts(*booster.component, resource)) return &booster;
  return nullptr;
}

// Groups that aren't running are listed too, with an end of 0 or in the past.
std::vector<BoosterGroup> BoosterProxy::GetBoosterGroupsElapseTime(const ResourceDefinition& resource) const {
  std::vector<BoosterGroup> found;
  for (const Group& group : Groups()) {
    BoosterGroup boosting{{}, ElapseTimeOf(group, resource)};
    for (const Booster& booster : group.boosters)
      if (Boosts(*booster.component, resource)) boosting.definitions.push_back(booster.definition);
    if (!boosting.definitions.empty()) found.push_back(std::move(boosting));
  }
  return found;
}

int64_t BoosterProxy::GetBoostersGroupElapseTime(const EntityDefinition& booster,
                                                 const ResourceDefinition& resource) const {
  // The end belongs to the whole group, even if the given booster isn't running. BoosterController
  // starts the next booster of the group at this time.
  for (const Group& group : Groups())
    for (const Booster& member : group.boosters)
      if (member.definition == &booster) return ElapseTimeOf(group, resource);
  return 0;
}

// ---- Factors

float BoosterProxy::FactorOf(const Booster& booster) const {
  const float factor = booster.component->boostFactor;
  return booster.growsWithSkill ? factor * float(skills->GetBoost(SkillEffect::AdsWatchAmount)) : factor;
}

float BoosterProxy::GetBoostFactor(const EntityDefinition& booster) const {
  for (const Group& group : Groups())
    for (const Booster& member : group.boosters)
      if (member.definition == &booster) return FactorOf(member);
  return 0;
}

float BoosterProxy::GetTotalBoostFactor(const ResourceDefinition& resource) const {
  const int64_t now = clock->Ticks();
  float total = 0;
  // Factors are added, not multiplied: running groups with 2 and 3 give 5. FirstOf() finds a
  // booster here, because a group with none for the resource has the end 0, which is not after a
  // positive clock time.
  for (const Group& group : Groups())
    if (ElapseTimeOf(group, resource) > now) total += FactorOf(*FirstOf(group, resource));
  return total;
}

int64_t BoosterProxy::GetBoostedGainAmount(int64_t gain, const ResourceDefinition& resource) const {
  const float factor = GetTotalBoostFactor(resource);
  // A total of 0 means that nothing runs, and the gain must then stay as it is instead of becoming
  // 0. Otherwise fractions are cut off: a gain of 5 with factor 2.5 gives 12.
  return factor == 0 ? gain : Truncate(double(factor * float(gain)));
}

// ---- Times

int64_t BoosterProxy::GetRemainingBoosterTime(const EntityDefinition& booster, const ResourceDefinition& resource,
                                              int64_t ticks) const {
  const int64_t end = GetBoostersGroupElapseTime(booster, resource);
  // An endless booster gives 0, just like one that has ended, so callers can't tell them apart by
  // this value.
  return end == never ? 0 : std::max<int64_t>(SubtractSaturating(end, ticks), 0);
}

int32_t BoosterProxy::GetMinRemainingDuration(int64_t ticks, const ResourceDefinition& resource) const {
  int64_t first = never;
  for (const Group& group : Groups()) {
    const Booster* booster = FirstOf(group, resource);
    const int64_t end = ElapseTimeOf(group, resource);
    // Compares whole seconds, so a group that ends within half a second is passed over. With
    // groups ending in 40 and 90 seconds the result is 40.
    if (booster && booster->hasDuration && SecondsUntil(end, ticks) > 0) first = std::min(first, end);
  }
  if (first != never) return SecondsUntil(first, ticks);
  // No booster of this resource has an end. Take the first end among the boosters of all resources.
  for (const Group& group : Groups())
    for (const Booster& booster : group.boosters)
      if (booster.hasDuration && booster.elapseTime > ticks) first = std::min(first, booster.elapseTime);
  // Here ends were compared in ticks, so the result can be 0 for a booster in its last half
  // second.
  return first == never ? endless : SecondsUntil(first, ticks);
}

// ---- Kinds

const std::vector<ResourceDefinition*>& BoosterProxy::GetBoostedResources(const EntityDefinition& booster) const {
  // Static, because the method returns a reference that must stay valid after the call.
  static const std::vector<ResourceDefinition*> none;
  const auto* component = booster.GetEntityComponent<BoosterComponentDefinition>();
  return component ? component->boostedResources : none;
}

bool BoosterProxy::IsBoosterOf(const EntityDefinition& booster, const ResourceDefinition& resource) const {
  const auto* component = booster.GetEntityComponent<BoosterComponentDefinition>();
  return component && Boosts(*component, resource);
}

bool BoosterProxy::IsMegaBooster(const EntityDefinition& booster) const {
  return IsOfKind(booster, "Category.Booster.MegaDoublers");
}
bool BoosterProxy::IsProfitBooster(const EntityDefinition& booster) const {
  return IsOfKind(booster, std::string(profitCategory));
}

// ---- The player's boosters

template <class Condition>
std::vector<EntityItem*> BoosterProxy::Boosters(Condition fits) const {
  // The condition gets a null timer for boosters without one and has to handle it.
  std::vector<EntityItem*> found;
  for (const BoosterComponentItem* booster : items->GetItems<BoosterComponentItem>())
    if (EntityItem* entity = booster->Entity(); entity && fits(entity->GetEntityComponent<TimerComponentItem>()))
      found.push_back(entity);
  return found;
}

std::vector<EntityItem*> BoosterProxy::GetRunningBoosters(int64_t startTicks, int64_t endTicks) const {
  return Boosters([=](const TimerComponentItem* timer) {
    // Finds boosters whose run overlaps the period; touching ends don't count. A run from 100 to
    // 200 fits the period 150 to 160, but not 200 to 300. Boosters without a timer fit any period.
    return !timer || (timer->IsTimeSet() && timer->startedTime < endTicks && startTicks < timer->elapseTime);
  });
}

std::vector<EntityItem*> BoosterProxy::GetNotRunningAndNotScheduledBoosters() const {
  return Boosters([](const TimerComponentItem* timer) { return timer && !timer->IsTimeSet(); });
}

std::vector<EntityItem*> BoosterProxy::GetFinishedBoosters(int64_t ticks) const {
  // The end alone isn't enough, since stored boosters have an end time too. BoosterController
  // removes the boosters found here once the idle cash of their resource is reset.
  return Boosters(
      [ticks](const TimerComponentItem* timer) { return timer && timer->IsStarted(ticks) && timer->IsElapsed(ticks); });
}

void BoosterProxy::RemoveBooster(EntityItem& booster) { debit->Dispatch(&booster, 1, {}); }
