/*
 * Builds the tropical island event from its sheet: the currency, the event definition, its dates,
 * shop doublers, landmarks and a chain of quests with rewards. The basics must run first, because
 * they set tropicalIslandCurrency and tropicalEvent, which the later steps dereference. Sheet rows
 * with the same event id are gathered into one quest; each row can add a task and a reward to it.
 * The quest whose number equals mainRewardQuestLevel is special: it gets one offer for each row of
 * the main reward table, and the event keeps these offers in mainRewards.
 */
#include <fmt/format.h>

#include <algorithm>

#include "base/Numbers.h"
#include "configuration/ITropicalIslandEventConfiguration.h"
#include "configuration/catalogue/CatalogueBuilder.h"
#include "configuration/catalogue/DateCells.h"
#include "configuration/catalogue/Groups.h"

// The tropical island event, with a currency, a location and quests of its own.

namespace {

using enum TropicalIslandEventConfigType;
using Sheet = ITropicalIslandEventConfiguration;

// Marks the place of the main reward in a quest row. For such a row ReadEventReward takes the
// actual reward from the main reward columns. Used there as a type, the same number stands for a
// landmark.
constexpr int32_t mainRewardType = 6;
// Only a prefix. The landmark's number is appended both where landmarks are created and where a
// reward looks them up, so the two places must build the name in the same way.
constexpr std::string_view landmarkName = "Category.Special.Event.Landmark.TropicalIsland";

// The fallback is 1 for each column read through here, so a value that falls back gives type 1,
// amount 1 or goal number 1 rather than zero.
int32_t ValueByLevel(const Sheet& sheet, int row, TropicalIslandEventConfigType column) {
  return RoundHalfEven<int32_t>(sheet.GetValue(row, column, 1));
}

// Returns the number of the quest that has the main reward, or of the last quest when no quest has it.
int32_t GetMainRewardQuestLevel(const Sheet& sheet) {
  const int count = sheet.GetValueMax(TropicalIslandEventId);
  // The scan stops at the first row with the main reward. With the types 1, 3, 6 it stops at row
  // 2. With 1, 3, 3 it runs to row 3, and the minimum below brings it back to row 2, the last one.
  int row = 0;
  while (row < count && sheet.GetValue(row, TropicalIslandEventRewardType, 1) != mainRewardType) ++row;
  return Truncate<int32_t>(sheet.GetValue(std::min(row, count - 1), TropicalIslandEventId, 1));
}

// Number 1 has no case of its own: it gets Strawberry from the default, as does any number outside
// 2 to 5. A new cargo type needs a case here, or its tasks will ask for strawberries.
CargoType GetConvertedTropicalIslandEventCargoType(int32_t number) {
  switch (number) {
    case 2:
      return CargoType::Pineapple;
    case 3:
      return CargoType::Plum;
    case 4:
      return CargoType::Lemon;
    case 5:
      return CargoType::Melon;
    default:
      return CargoType::Strawberry;
  }
}

}  // namespace

void CatalogueBuilder::ResolveSpecialEvent() { CreateCategory("Category.Special.Event"); }

void CatalogueBuilder::ResolveTropicalIslandEventBasics() {
  const Sheet& sheet = Read<Sheet>();
  tropicalIslandCurrency =
      &CreateResource("Currency.TropicalIsland", "Currency_TropicalIsland", "Currency_TropicalIsland", 0);

  auto& event = CreateDefinition<SpecialEventDefinition>("Special.Event.Tropical.Island");
  // The start lies one day before buildTicks, so the event counts as started from the moment the
  // catalogue is built. The actual periods come from the date definitions.
  event.startDateTime = buildTicks - ticksPerDay;
  event.mainResource = tropicalIslandCurrency;
  // CreateEventRewards and CreateEventQuest compare quest numbers with this value, so it must be
  // set before the quests are made.
  event.mainRewardQuestLevel = GetMainRewardQuestLevel(sheet);
  event.enabled = sheet.GetValue(0, TropicalIslandEventFeatureEnabled, 0) == 1;
  event.mainResourceStartAmount = Truncate(sheet.GetValue(0, TropicalIslandEventCurrencyStartAmount, 100));
  event.autoStartEnabled = sheet.GetValue(0, TropicalIslandEventAutoStartEnabled, 0) > 0;
  event.oneTimeActivationDay =
      TicksOf(sheet.GetValue(0, TropicalIslandEventAutoStartOneTimeActivationDay, 1), ticksPerDay);
  event.autoStartTriggerDay = TicksOf(sheet.GetValue(0, TropicalIslandEventAutoStartTriggerDay, 7), ticksPerDay);
  event.startNotificationTitleTag = "Notification_TropicalIslandEvent_Started_Title";
  event.startNotificationBodyTag = "Notification_TropicalIslandEvent_Started_Body";
  // CreateEventDates links each date to this member, so it must be assigned before the call.
  tropicalEvent = &event;
  CreateEventDates();
}

void CatalogueBuilder::CreateEventDates() {
  const Sheet& sheet = Read<Sheet>();
  // The fraction is dropped before the multiplication, so 2.9 hours count as 2. The product
  // saturates instead of overflowing when a cell holds a huge number.
  const auto wholeHours = [&sheet](int row, TropicalIslandEventConfigType column, double fallback) {
    return MultiplySaturating(Truncate(sheet.GetValue(row, column, fallback)), ticksPerHour);
  };
  for (int row = 0; row < sheet.GetValueMax(TropicalIslandEventDateId); ++row) {
    const auto start = DateOfCell(sheet.GetValue(row, TropicalIslandEventFeatureStartsDate, 0));
    const auto end = DateOfCell(sheet.GetValue(row, TropicalIslandEventFeatureEndsDate, 0));
    // Both dates are needed, since they are dereferenced below. A row that lacks one creates no
    // definition at all.
    if (!start || !end) continue;
    auto& date = CreateDefinition<SpecialEventDateDefinition>();
    date.specialEvent = tropicalEvent;
    date.specialEventDateId = Truncate<int32_t>(sheet.GetValue(row, TropicalIslandEventDateId, 0));
    date.deliveryStartDate = *start;
    date.deliveryEndDate = *end;
    date.eventCountdownDuration = wholeHours(row, TropicalIslandEventCountdownDurationInHours, 2);
    date.eventRunningDuration = wholeHours(row, TropicalIslandEventRunningDurationInHours, 72);
    date.eventEndsSoonDuration = wholeHours(row, TropicalIslandEventEndsSoonDurationInHours, 1);
  }

  const auto hours = [&sheet](TropicalIslandEventConfigType column) {
    return TicksOf(sheet.GetValue(0, column, 0), ticksPerHour);
  };
  // This definition is made even when the sheet has no dated rows. It gets no delivery dates here;
  // isAutoStartDefinition tells it apart from the dated ones. Its durations come from row 0 and
  // fall back to 0, not to the 2, 72 and 1 hours used above.
  auto& autoStart = CreateDefinition<SpecialEventDateDefinition>();
  autoStart.specialEvent = tropicalEvent;
  autoStart.specialEventDateId = RoundHalfEven<int32_t>(sheet.GetValue(0, TropicalIslandEventAutoStartId, 0));
  autoStart.eventCountdownDuration = hours(TropicalIslandEventAutoStartCountdownDurationInHours);
  autoStart.eventRunningDuration = hours(TropicalIslandEventAutoStartRunningDurationInHours);
  autoStart.eventEndsSoonDuration = hours(TropicalIslandEventAutoStartEndsSoonDurationInHours);
  autoStart.isAutoStartDefinition = true;
}

// Needs the currency and the event from ResolveTropicalIslandEventBasics. The landmarks must come
// before the quests, because quest rewards find them by name.
void CatalogueBuilder::ResolveTropicalIslandEvent() {
  const Sheet& sheet = Read<Sheet>();
  ResolveTropicalIslandMegaDoublers();
  ResolveTropicalIslandLandmarkRewards();
  ResolveTropicalIslandEventQuests();
  ResolveTrucks(tropicalEvent);
  CreateDiscount("DiscountForAds.ChargeModifier.Event", *tropicalIslandCurrency, 0,
                 sheet.GetValue(0, AdsTropicalCurrencyDiscountPercent, 9),
                 sheet.GetValue(0, AdsTropicalCurrencyDiscountTimeInSeconds, 9));
}

void CatalogueBuilder::ResolveTropicalIslandMegaDoublers() {
  struct Doubler {
    int32_t boostFactor, boostDuration;
  };
  const auto& category = CreateCategory("Category.Booster.MegaDoublers.TropicalIsland", "Tropical_Island_Event_Booster",
                                        "category_doubler");
  const auto& shopCategory = CreateCategory("Category.Shop.Booster.MegaDoublers.TropicalIsland",
                                            "category_shop_doubler", "category_shop_doubler");
  // The index is also the position in the shop, while the name counts from one: index 0 gives
  // MegaDoubler01 and index 2 gives MegaDoubler03.
  int32_t index = 0;
  for (const Doubler& doubler : {Doubler{2, 120}, Doubler{5, 10}, Doubler{10, 300}}) {
    auto& booster = GetOrCreateBooster(doubler.boostFactor, doubler.boostDuration, category, {tropicalIslandCurrency});
    CreateOffer(hardCurrency, 0, fmt::format("Offer.Shop.Booster.MegaDoubler{:02}.TropicalIsland", index + 1), booster,
                *shop, shopCategory, index);
    ++index;
  }
}

void CatalogueBuilder::ResolveTropicalIslandLandmarkRewards() {
  const auto create = [this](int number, std::string asset, std::string localizationTag, Vector2 place) {
    auto& landmark = CreateDefinition<LandmarkWorldMapDefinition>(std::string(landmarkName) + std::to_string(number));
    landmark.asset = std::move(asset);
    landmark.localizationTag = std::move(localizationTag);
    landmark.worldMapDisplace = place;
  };
  // The numbers are what the sheet puts into the first parameter of a landmark reward, so changing
  // them here would break the lookup in GetTropicalIslandEventRewardDefinition.
  create(0, "Landmark_Tropical_Island", "Tropical_Island_Event_Main_Reward", {-615.7f, -66.7f});
  create(1, "Landmark_Tropical_Island02", "Tropical_Island_Event_Main_Reward02", {-660.7f, -66.7f});
}

// The meaning of the parameters depends on the type. For the boosters, 3 and 5, they are the
// factor and the duration; for a landmark, param1 is its number. The currencies and skipAds ignore
// both. An unknown type gives nullptr, and CreateEventRewards then leaves the reward out.
DefinitionBase* CatalogueBuilder::GetTropicalIslandEventRewardDefinition(int32_t rewardType, int32_t param1,
                                                                         int32_t param2) {
  const auto booster = [&](ResourceDefinition* boosted) {
    return &GetOrCreateBooster(param1, param2, DoublerCategory(), {boosted});
  };
  switch (rewardType) {
    case 1:
      return softCurrency;
    case 2:
      return hardCurrency;
    case 3:
      return booster(softCurrency);
    case 4:
      return skipAds;
    case 5:
      return booster(tropicalIslandCurrency);
    case mainRewardType:
      return FindDefinition<LandmarkWorldMapDefinition>(std::string(landmarkName) + std::to_string(param1));
    default:
      return nullptr;
  }
}

// Returns the reward that a row adds to its quest.
ConfiguredReward CatalogueBuilder::ReadEventReward(int row, int mainRewardRow) {
  const Sheet& sheet = Read<Sheet>();
  const int32_t rewardType = ValueByLevel(sheet, row, TropicalIslandEventRewardType);
  // The quest row only says that the main reward belongs here. Type, parameters and amount come
  // from mainRewardRow, so the same quest row yields a different reward for each choice.
  if (rewardType == mainRewardType)
    return {GetTropicalIslandEventRewardDefinition(
                ValueByLevel(sheet, mainRewardRow, TropicalIslandEventMainRewardRewardType),
                ValueByLevel(sheet, mainRewardRow, TropicalIslandEventMainRewardRewardParam1),
                ValueByLevel(sheet, mainRewardRow, TropicalIslandEventMainRewardRewardParam2)),
            double(ValueByLevel(sheet, mainRewardRow, TropicalIslandEventMainRewardRewardAmount))};
  return {GetTropicalIslandEventRewardDefinition(rewardType, ValueByLevel(sheet, row, TropicalIslandEventRewardParam1),
                                                 ValueByLevel(sheet, row, TropicalIslandEventRewardParam2)),
          double(ValueByLevel(sheet, row, TropicalIslandEventRewardAmount))};
}

// Returns nullptr for a row without a goal.
TaskDefinition* CatalogueBuilder::CreateEventTask(int32_t quest, int row) {
  const Sheet& sheet = Read<Sheet>();
  const int32_t goalType = ValueByLevel(sheet, row, TropicalIslandEventGoalType);
  // The check comes before the definition is created, so that a row without a goal leaves no empty
  // task in the catalogue.
  if (goalType < 1 || goalType > 3) return nullptr;
  const int32_t amount = ValueByLevel(sheet, row, TropicalIslandEventGoalParam1);
  auto& task = CreateDefinition<TaskDefinition>(fmt::format("Tropical.Island.Event.Quest{}.Task{}", quest,
                                                            ValueByLevel(sheet, row, TropicalIslandEventGoalNumber)));
  // Each goal takes its amount from the first parameter. Only a delivery also uses the second one,
  // for the cargo type. Upgrades and owned trucks count in event locations only.
  if (goalType == 1) {
    auto& deliver = CreateComponent<TaskFinishCargosComponentDefinition>(task);
    deliver.requiredAmount = amount;
    deliver.cargoType =
        GetConvertedTropicalIslandEventCargoType(ValueByLevel(sheet, row, TropicalIslandEventGoalParam2));
    deliver.segmentType = SegmentType::TruckLoadingArea;
  } else if (goalType == 2) {
    auto& upgrade = CreateComponent<TaskUpgradeAnyComponentDefinition>(task);
    upgrade.requiredAmount = amount;
    upgrade.observedSegmentTypes = {SegmentType::TruckLoadingArea};
    upgrade.observedLocationTypes = {LocationType::Event};
  } else {
    auto& own = CreateComponent<TaskOwnPlayfieldObjectComponentDefinition>(task);
    own.requiredAmount = amount;
    own.observedPlayfieldObjects = {TaskOwnPlayfieldObjectComponentDefinition::PlayfieldObject::Truck};
    own.observedLocationTypes = {LocationType::Event};
  }
  return &task;
}

// Carries the results of the first pass in ResolveTropicalIslandEventQuests to the second, which
// makes the quest definitions. The offers are never empty, since CreateEventRewards makes at least
// one.
struct CatalogueBuilder::EventQuest {
  int32_t number;
  std::vector<int64_t> taskIds;
  std::vector<OfferDefinition*> offers;  // one for each main reward
};

// Works in two passes. The first creates tasks and reward offers for all quests and hands the
// offers over together; the second creates the quests, which refer to those tasks and offers.
void CatalogueBuilder::ResolveTropicalIslandEventQuests() {
  const Sheet& sheet = Read<Sheet>();
  const auto& category = CreateCategory("Category.ShortTermContractRewards", "Short_Term_Contract_Rewards_Title");
  auto& entity = CreateDefinition<EntityDefinition>("ShortTermContractRewards");
  entity.localizationTag = "Short_Term_Contract_Rewards_Title";

  Groups<int32_t, std::vector<int>> quests;
  for (int row = 0; row < sheet.GetValueMax(TropicalIslandEventId); ++row)
    quests[ValueByLevel(sheet, row, TropicalIslandEventId)].push_back(row);

  std::vector<EventQuest> prepared;
  std::vector<OfferDefinition*> offers;
  for (const auto& [number, rows] : quests) {
    EventQuest& quest = prepared.emplace_back(EventQuest{number, {}, {}});
    // A row without a goal adds no task, but its reward still counts, because CreateEventRewards
    // gets all the rows.
    for (const int row : rows)
      if (const TaskDefinition* task = CreateEventTask(number, row)) quest.taskIds.push_back(task->id);
    quest.offers = CreateEventRewards(number, rows, entity, category);
    offers.insert(offers.end(), quest.offers.begin(), quest.offers.end());
  }
  SetOfferDefinitions(offers);

  // Each quest stores the id of the one before it as its sortIndex, not a position. If the first
  // two quests get the ids 500 and 501, the sort indices run -1, 500, 501.
  int64_t previousQuest = -1;
  for (const EventQuest& quest : prepared) previousQuest = CreateEventQuest(quest, previousQuest).id;
}

std::vector<OfferDefinition*> CatalogueBuilder::CreateEventRewards(int32_t quest, const std::vector<int>& rows,
                                                                   EntityDefinition& entity,
                                                                   const CategoryDefinition& category) {
  const bool isMain = quest == tropicalEvent->mainRewardQuestLevel;
  // Even when the main reward table has no rows, the main quest gets one offer, because
  // CreateEventQuest takes the first one without a check.
  const int choices = isMain ? std::max(1, Read<Sheet>().GetValueMax(TropicalIslandEventMainRewardRewardType)) : 1;
  std::vector<OfferDefinition*> offers;
  for (int choice = 0; choice < choices; ++choice) {
    std::vector<ConfiguredReward> rewards;
    // The rows are read again for every choice. Ordinary rewards therefore repeat in each offer,
    // and only the main reward changes.
    for (const int row : rows)
      if (const ConfiguredReward reward = ReadEventReward(row, choice); reward.gain) rewards.push_back(reward);
    // The first choice has no suffix, and the second starts at 2. Quest 12 gives names ending in
    // rewards12, rewards12.2 and rewards12.3.
    const std::string name =
        fmt::format("offer.tropical.island.event.rewards{}{}", quest, choice > 0 ? fmt::format(".{}", choice + 1) : "");
    offers.push_back(&CreateRewardOffer(name, entity, category, quest, rewards));
  }
  return offers;
}

QuestDefinition& CatalogueBuilder::CreateEventQuest(const EventQuest& prepared, int64_t previousQuest) {
  auto& quest = CreateDefinition<QuestDefinition>("Tropical.Island.Event.Quest" + std::to_string(prepared.number));
  quest.taskDefinitionIds = prepared.taskIds;
  quest.sortIndex = int32_t(previousQuest);  // quests are given in this order
  CreateComponent<OwnerComponentDefinition>(quest).ownerDefinitionIds = {tropicalEvent->id};
  auto& rewards = CreateComponent<QuestRewardsComponentDefinition>(quest);
  // The quest starts with the first choice. For the main quest the event also keeps a pointer to
  // this component, next to the list of all choices.
  rewards.offerDefinitions = {prepared.offers.front()};
  if (prepared.number != tropicalEvent->mainRewardQuestLevel) return quest;
  tropicalEvent->mainQuestRewards = &rewards;
  for (OfferDefinition* offer : prepared.offers) {
    // The size before the insertion is the row of this offer in the main reward table: the second
    // offer finds size 1 and reads row 1. This holds only while mainRewards is empty at the start
    // and the offers stay in table order.
    const auto row = int(tropicalEvent->mainRewards.size());
    tropicalEvent->mainRewards.push_back(
        {offer, Truncate(Read<Sheet>().GetValue(row, TropicalIslandEventMainRewardMaxRunsForReward, 1))});
  }
  return quest;
}
