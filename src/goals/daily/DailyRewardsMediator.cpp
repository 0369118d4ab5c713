/*
 * Builds a calendar from the catalogue's offers and pays out the active day. Which day is active
 * depends on markers in the profile, while the time at which it may be collected comes from a
 * separate timestamp there. Opening creates the context once and starts a timer that refreshes the
 * countdown. Collecting pays, sets the marker and the timestamp, saves, and then updates the cells
 * and the countdown.
 */
#include "goals/daily/DailyRewardsMediator.h"

#include <algorithm>

#include "configuration/catalogue/OfferContextFactory.h"
#include "engine/Strings.h"

namespace {

constexpr const char* DailyRewardsMenuName = "DailyRewardsMenuMV";
constexpr std::string_view dailyRewardsCategory = "Category.DailyRewards";
constexpr std::string_view dailyRewardsPrefix = "offer.daily.rewards";
constexpr float dailyRewardsInterval = 0.5f;
constexpr size_t daysOfCalendar = 14;

using enum DailyRewardsItemContext::DailyRewardsState;

}  // namespace

DailyRewardsItemContext::DailyRewardsItemContext(OfferDefinition& day) : offer(day) {
  OfferContext = OfferContextFactory::CreateOfferContext(day);
  const auto& gained = day.ExecutedRewards();
  // A day without rewards keeps its offer context, but has neither a reward nor a booster context.
  if (gained.empty()) return;
  RewardContext = std::make_shared<RewardDefinitionContext>(*gained.front());
  auto* entity = dynamic_cast<EntityDefinition*>(gained.front()->gainDefinition);
  if (gained.size() == 1 && entity && entity->GetEntityComponent<BoosterComponentDefinition>())
    RewardedBooster = std::make_shared<BoosterDefinitionContext>(*entity);
}

// ---- The calendar

void DailyRewardsMediator::PostConstruct() {
  connections += open->Add([this] { Open(); });
  // The close button only asks for the screens to close. The timer is dropped here, once they are
  // reported closed.
  connections += allClosed->Add([this] { timer = {}; });
}

void DailyRewardsMediator::Open() {
  // The context and its cells are reused on later openings. Their states needn't be refreshed
  // then, because the passing of time changes only the countdown, not which day is active.
  if (!context) MakeContext();
  // Needs the context, and runs before the screen opens so that it starts with current values.
  RefreshTimer();
  openScreen->Dispatch(DailyRewardsMenuName, context);
  timer = updates->Register([this](float) { RefreshTimer(); }, dailyRewardsInterval);
  sounds->PlayOpenMenu();
}

void DailyRewardsMediator::MakeContext() {
  context = std::make_shared<DailyRewardsContext>();
  context->ExecuteOnCollectButtonClicked = [this] { Collect(); };
  context->ExecuteOnClosedButtonClicked = [this] {
    sounds->PlayCloseMenu();
    closeScreens->Dispatch();
  };

  for (OfferDefinition* offer : catalogue->GetDefinitions<OfferDefinition>())
    if (offer->IsOfCategory(dailyRewardsCategory)) days.push_back(std::make_shared<DailyRewardsItemContext>(*offer));
  // The sort is stable, so days with equal sortIndex stay in catalogue order.
  std::stable_sort(days.begin(), days.end(),
                   [](const auto& a, const auto& b) { return a->offer.sortIndex < b->offer.sortIndex; });
  // The limit also keeps day / 7 below 2 in the loop further down, which indexes two arrays of two
  // entries. A catalogue with fewer days gives a shorter calendar.
  days.resize(std::min(days.size(), daysOfCalendar));

  std::vector<DailyRewardsContext::Cell> weeks[2];
  Property<DailyRewardsContext::Cell>* const lastDays[] = {&context->DailyRewardsSpecialItemDay7Context,
                                                           &context->DailyRewardsSpecialItemDay14Context};
  // Days count from 0 here: 6 and 13 leave remainder 6 and go to the special cells, while day 8
  // gives 8 / 7 = 1 and lands in the second list.
  for (size_t day = 0; day < days.size(); ++day)
    if (day % 7 != 6)
      weeks[day / 7].push_back(days[day]);
    else
      *lastDays[day / 7] = days[day];
  context->DailyRewardsItemDay1To6Contexts = std::move(weeks[0]);
  context->DailyRewardsItemDay8To13Contexts = std::move(weeks[1]);
  RefreshStates();
}

void DailyRewardsMediator::RefreshTimer() {
  const int64_t left = NextDay() - clock->Ticks();
  context->IsCollectAvailable = left <= 0;
  // The cast keeps fractions: half a second left gives 0.5, where integer division would give 0.
  // Once a reward is available, the old value simply stays.
  if (left > 0) context->RemainingSeconds = double(left) / IClock::ticksPerSecond;
}

// The first day that wasn't collected is the active one. When all were collected, the first day is active again.
void DailyRewardsMediator::RefreshStates() {
  const bool isComplete =
      std::all_of(days.begin(), days.end(), [this](const auto& day) { return IsCollected(day->offer); });
  // The exchange yields false for the first day that gets there and true afterwards. With only
  // days 1 and 2 collected, day 3 becomes Active and the rest Upcoming.
  bool isNextFound = false;
  for (const auto& day : days)
    if (!isComplete && IsCollected(day->offer))
      day->State = int32_t(Collected);
    else
      day->State = int32_t(std::exchange(isNextFound, true) ? Upcoming : Active);
}

// ---- Collecting

// The payment and the day's marker are written in the same save.
void DailyRewardsMediator::Collect() {
  const auto next =
      std::find_if(days.begin(), days.end(), [](const auto& day) { return day->State == int32_t(Active); });
  // The time is checked again because IsCollectAvailable is only as fresh as the last timer tick.
  // There is no active day if the calendar is empty.
  if (next == days.end() || clock->Ticks() < NextDay()) return;
  const auto paid = rewards->Pay((*next)->offer, PurchaseType::DailyRewards);
  // A failed payment leaves marker and timestamp untouched, so the same day can be tried again.
  if (!paid) return;
  MarkCollected((*next)->offer);
  // Counts from the time of collecting, not from the previous timestamp, so missed days don't add
  // up to several rewards.
  profile->Profile()->nextDailyRewardsTimestamp =
      DateTimeOffset::FromUtcTicks(NextLocalMidnight(*timeZone, clock->Ticks()));
  profileController->Save(true);
  RefreshStates();
  RefreshTimer();
  rewards->ShowCollected(paid);
}

// A day that is collected for the second time begins a new round: all other markers are removed.
void DailyRewardsMediator::MarkCollected(const OfferDefinition& day) {
  auto& markers = profile->Profile()->metricStates;
  // The active day has a marker already only when all days were collected. Entries without the
  // prefix survive. The day's new marker is added after the removal, or it would be erased too.
  if (IsCollected(day))
    std::erase_if(markers, [](const MetricState& marker) {
      return EqualsIgnoringCase(std::string_view(marker.Name).substr(0, dailyRewardsPrefix.size()), dailyRewardsPrefix);
    });
  MetricState marker;
  marker.CreatedTicks = clock->Ticks();
  marker.Name = day.name;
  markers.push_back(std::move(marker));
}

bool DailyRewardsMediator::IsCollected(const OfferDefinition& day) const {
  const auto& markers = profile->Profile()->metricStates;
  return std::any_of(markers.begin(), markers.end(),
                     [&day](const MetricState& marker) { return EqualsIgnoringCase(marker.Name, day.name); });
}

int64_t DailyRewardsMediator::NextDay() const { return profile->Profile()->nextDailyRewardsTimestamp.UtcTicks(); }
