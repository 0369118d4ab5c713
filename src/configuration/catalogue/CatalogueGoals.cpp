/*
 * Builds two kinds of goals from their sheets: short-term contracts and the contract challenge.
 * For the contracts, it makes a single quest with a single task, which holds the lists of amounts,
 * sizes, cargo types, places and rewards that a contract can have. For the challenge, it makes the
 * general data, the delivery dates, the bots, the rewards by rank and the boosters; the bots
 * depend on the running duration from the delivery. Rewards follow one pattern: rows are grouped
 * by number, each group becomes an offer, and the offers are handed over together.
 */
#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/IContractConfigurations.h"
#include "configuration/catalogue/CatalogueBuilder.h"
#include "configuration/catalogue/DateCells.h"
#include "configuration/catalogue/Groups.h"

// Short-term contracts

namespace {

// Falls back to 1, whereas ChallengeValue below falls back to 0. The two are not interchangeable:
// for a contract, a reward amount that falls back still gives one piece.
int32_t ContractValue(const IShortTermContractConfiguration& sheet, int row, ShortTermContractConfigType column) {
  return RoundHalfEven<int32_t>(sheet.GetValue(row, column, 1));
}

// Each column is read to its own length, so the four sizes of cargo may offer different numbers of
// amounts.
std::vector<int32_t> CargoAmounts(const IShortTermContractConfiguration& sheet, ShortTermContractConfigType column) {
  std::vector<int32_t> amounts;
  for (int row = 0; row < sheet.GetValueMax(column); ++row) amounts.push_back(ContractValue(sheet, row, column));
  return amounts;
}

// Returns the sizes of contracts in the order of the rows. After the last one the first one follows again.
std::vector<ShortTermContractNode> ContractNodes(const IShortTermContractConfiguration& sheet) {
  using enum ShortTermContractConfigType;
  std::vector<ShortTermContractNode> nodes;
  const int count = sheet.GetValueMax(ShortTermContractAmountPoolId);
  // The remainder closes the ring: the ids 1, 2, 3 give the links 1 to 2, 2 to 3 and 3 to 1, and a
  // single row follows itself. With no rows the loop doesn't run, so there is no division by zero.
  // Sizes count from 1 in the sheet and from 0 in the enum; the value is widened to 64 bits so
  // that the subtraction can't overflow.
  for (int row = 0; row < count; ++row)
    nodes.push_back({ContractValue(sheet, row, ShortTermContractAmountPoolId),
                     ContractValue(sheet, (row + 1) % count, ShortTermContractAmountPoolId),
                     CargoAmountSize(int64_t{ContractValue(sheet, row, ShortTermContractAmountPoolSize)} - 1)});
  return nodes;
}

}  // namespace

void CatalogueBuilder::ResolveShortTermContracts() {
  using enum ShortTermContractConfigType;
  const IShortTermContractConfiguration& sheet = Read<IShortTermContractConfiguration>();
  auto& task = CreateDefinition<TaskDefinition>("ShortTermContracts.Quest01.Task01");
  task.possibleRewardOffers = CreateShortTermContractOffers();

  auto& contract = CreateComponent<TaskShortTermContractComponentDefinition>(task);
  contract.cargoAmounts = {{CargoAmountSize::Small, CargoAmounts(sheet, ShortTermContractTaskCargoSmallAmount)},
                           {CargoAmountSize::Medium, CargoAmounts(sheet, ShortTermContractTaskCargoMediumAmount)},
                           {CargoAmountSize::Big, CargoAmounts(sheet, ShortTermContractTaskCargoBigAmount)},
                           {CargoAmountSize::Massive, CargoAmounts(sheet, ShortTermContractTaskCargoMassiveAmount)}};
  contract.shortTermContractNodes = ContractNodes(sheet);
  // Takes each value between None and TypeCount, so a cargo type added between them becomes
  // possible in contracts without a change here.
  for (int cargo = int(CargoType::None) + 1; cargo < int(CargoType::TypeCount); ++cargo)
    contract.possibleCargoTypes.push_back(CargoType(cargo));
  contract.possibleSegmentTypes = {SegmentType::TruckLoadingArea, SegmentType::TrainStation, SegmentType::SeaPort,
                                   SegmentType::Airport};

  auto& quest = CreateDefinition<QuestDefinition>("ShortTermContracts.Quest01");
  // The quest refers to its task by id, so the task must exist first.
  quest.taskDefinitionIds = {task.id};
  SetCategory(quest, CreateCategory("Category.Quests.ShortTermContracts"));
}

std::vector<OfferDefinition*> CatalogueBuilder::CreateShortTermContractOffers() {
  using enum ShortTermContractConfigType;
  const auto& category = CreateCategory("Category.ShortTermContractRewards", "Short_Term_Contract_Rewards_Title");
  auto& entity = CreateDefinition<EntityDefinition>("ShortTermContractRewards");
  entity.localizationTag = "Short_Term_Contract_Rewards_Title";

  const IShortTermContractConfiguration& sheet = Read<IShortTermContractConfiguration>();
  Groups<int32_t, std::vector<ConfiguredReward>> groups;
  for (int row = 0; row < sheet.GetValueMax(ShortTermContractId); ++row) {
    // Only the boost factor comes from the first parameter; a request for any other parameter type
    // gets the second. The function reads the sheet when it is called and refers to the current
    // row, so it must not outlive this pass of the loop.
    const RewardParameters parameters = [&](RewardParamType type) {
      return ContractValue(
          sheet, row,
          type == RewardParamType::BoostFactor ? ShortTermContractRewardParam1 : ShortTermContractRewardParam2);
    };
    const int32_t kind = ContractValue(sheet, row, ShortTermContractRewardType);
    // The group is touched only after the reward is known. An id whose rows all have unknown kinds
    // therefore gets no offer, rather than an empty one.
    if (DefinitionBase* gain = GetRewardedDefinition(kind, parameters, false))
      groups[ContractValue(sheet, row, ShortTermContractId)].push_back(
          {gain, double(ContractValue(sheet, row, ShortTermContractRewardAmount))});
  }
  std::vector<OfferDefinition*> offers;
  for (const auto& [id, rewards] : groups)
    offers.push_back(
        &CreateRewardOffer("offer.shortTerm.contract.rewards" + std::to_string(id), entity, category, id, rewards));
  // The offers go two ways: they are handed over here as a set and returned to the caller, which
  // stores them in the task as its possible rewards.
  SetOfferDefinitions(offers);
  return offers;
}

// Contract challenge

namespace {

int32_t ChallengeValue(const IContractChallengeConfiguration& sheet, int row, ContractChallengeConfigType column) {
  return RoundHalfEven<int32_t>(sheet.GetValue(row, column, 0));
}

}  // namespace

// The delivery must come before the bots, because their phases are laid out over its running
// duration. Ranks and boosters share the category.
void CatalogueBuilder::ResolveContractChallenge() {
  const auto& category = CreateCategory("Category.ContractChallenge", "ContractChallenge_Threshold_Title");
  ResolveContractChallengeData();
  const int64_t runningDuration = ResolveContractChallengeDelivery().runningDuration;
  ResolveContractChallengeBots(runningDuration);
  ResolveContractChallengeThreshold(category);
  ResolveContractChallengeBoosters(category);
}

void CatalogueBuilder::ResolveContractChallengeData() {
  using enum ContractChallengeConfigType;
  const IContractChallengeConfiguration& sheet = Read<IContractChallengeConfiguration>();
  // The columns hold seconds, and the result is in ticks. The fallbacks give a bot a delay between
  // 60 and 120 seconds.
  const auto delay = [&sheet](ContractChallengeConfigType column, double fallback) {
    return TicksOf(sheet.GetValue(0, column, fallback));
  };
  auto& data = CreateDefinition<ContractChallengeDataDefinition>();
  data.nameListEntryCount = ChallengeValue(sheet, 0, ContractChallengeNameListEntryCount);
  for (int row = 0; row < sheet.GetValueMax(ContractChallengeStartBotPoints); ++row)
    data.possibleStartBotPoints.push_back(RoundHalfEven(sheet.GetValue(row, ContractChallengeStartBotPoints, 0)));
  data.autoSessionPoints = RoundHalfEven(sheet.GetValue(0, ContractChallengeAutoSessionPoints, 0));
  data.botGainPointsLowerBoundDelay = delay(ContractChallengeBotGainPointsDelayLowerBoundInSeconds, 60);
  data.botGainPointsUpperBoundDelay = delay(ContractChallengeBotGainPointsDelayUpperBoundInSeconds, 120);
  data.botGainPointsAfterDelayBotCount = ChallengeValue(sheet, 0, ContractChallengeBotGainPointsAfterDelayBotCount);
}

const ContractChallengeDeliveryDefinition& CatalogueBuilder::ResolveContractChallengeDelivery() {
  using enum ContractChallengeConfigType;
  const IContractChallengeConfiguration& sheet = Read<IContractChallengeConfiguration>();
  // The value is rounded to a whole number of units first, with halves going to the even
  // neighbour: 1.5 hours become 2, but 2.5 hours also become 2. The product saturates instead of
  // overflowing.
  const auto duration = [&sheet](ContractChallengeConfigType column, int64_t unit) {
    return MultiplySaturating(ChallengeValue(sheet, 0, column), unit);
  };
  auto& delivery = CreateDefinition<ContractChallengeDeliveryDefinition>();
  delivery.countdownDuration = duration(ContractChallengeCountdownDurationInHours, ticksPerHour);
  delivery.runningDuration = duration(ContractChallengeRunningDurationInHours, ticksPerHour);
  delivery.autoStartEnabled = ChallengeValue(sheet, 0, ContractChallengeAutoStartEnabled) != 0;
  delivery.autoStartOneTimeActivationDay = duration(ContractChallengeAutoStartOneTimeActivationDay, ticksPerDay);
  delivery.autoStartTriggerDay = duration(ContractChallengeAutoStartTriggerDay, ticksPerDay);
  for (int row = 0; row < sheet.GetValueMax(ContractChallengeDeliveryID); ++row) {
    const auto start = DateOfCell(sheet.GetValue(row, ContractChallengeDeliveryStartDate, 0));
    const auto end = DateOfCell(sheet.GetValue(row, ContractChallengeDeliveryEndDate, 0));
    // The entry is added before the dates are checked, so the position in deliverySets stays equal
    // to the row in the sheet. A row with a missing date keeps a default entry.
    auto& set = delivery.deliverySets.emplace_back();  // a challenge without both dates never takes place
    if (start && end) set = {ChallengeValue(sheet, row, ContractChallengeDeliveryID), *start, *end};
  }
  return delivery;
}

void CatalogueBuilder::ResolveContractChallengeBots(int64_t runningDuration) {
  using enum ContractChallengeConfigType;
  // A stretch of the challenge in which a bot scores with one multiplier. The weight is its share
  // of the running time relative to the bot's other phases, not a duration.
  struct Phase {
    float multiplier;
    double weight;
  };
  const IContractChallengeConfiguration& sheet = Read<IContractChallengeConfiguration>();
  Groups<int64_t, std::vector<Phase>> bots;
  // Rows with the same bot id become the phases of that bot, in the order of the rows. A weight
  // below 1 is raised to 1, so the total can't be zero when it divides below.
  for (int row = 0; row < sheet.GetValueMax(ContractChallengeBotID); ++row)
    bots[RoundHalfEven(sheet.GetValue(row, ContractChallengeBotID, 1))].push_back(
        {float(sheet.GetValue(row, ContractChallengeBotScoreMultiplier, 1)),
         std::max(sheet.GetValue(row, ContractChallengeBotScoreMultiplierTimeWeight, 1), 1.)});

  for (const auto& [id, phases] : bots) {
    auto& bot = CreateDefinition<ContractChallengeBotDefinition>();
    bot.botId = id;
    bot.localizationTag = "Contract_Challenge_Bot" + std::to_string(id);
    double total = 0;
    for (const Phase& phase : phases) total += phase.weight;
    double passed = 0;
    int64_t start = 0;
    // Rounds the running sum instead of each length, so the ranges join without gaps and the last
    // one ends at the running duration. Three equal weights over 100 ticks give the ends 33, 67
    // and 100; rounding each length separately would stop at 99.
    for (const Phase& phase : phases) {
      passed += phase.weight;
      const int64_t end = RoundHalfEven(passed / total * double(runningDuration));
      bot.scoreMultiplierTickRangePairs.push_back({start, end, phase.multiplier});
      start = end;
    }
  }
}

void CatalogueBuilder::ResolveContractChallengeThreshold(const CategoryDefinition& category) {
  using enum ContractChallengeConfigType;
  // The rewards of one rank, gathered from several rows. An iconType of -1 means that no row has
  // set it yet.
  struct Rank {
    std::vector<ConfiguredReward> rewards;
    int32_t iconType = -1;
  };
  auto& entity = CreateDefinition<EntityDefinition>("ContractChallengeThreshold");
  entity.localizationTag = "ContractChallenge_Threshold_Title";

  const IContractChallengeConfiguration& sheet = Read<IContractChallengeConfiguration>();
  Groups<int32_t, Rank> ranks;
  for (int row = 0; row < sheet.GetValueMax(ContractChallengeRewardRank); ++row) {
    const RewardParameters parameters = ParametersOf(sheet, row, ContractChallengeRewardParam1,
                                                     ContractChallengeRewardParam2, ContractChallengeRewardParam3);
    DefinitionBase* gain = GetRewardedDefinition(ChallengeValue(sheet, row, ContractChallengeRewardType), parameters);
    // Skipping before the lookup in ranks matters: the lookup would create a rank without rewards,
    // and an offer would be made for it.
    if (!gain) continue;
    Rank& rank = ranks[ChallengeValue(sheet, row, ContractChallengeRewardRank)];
    rank.rewards.push_back({gain, double(ChallengeValue(sheet, row, ContractChallengeRewardAmount))});
    // The first row of the rank that yields a reward decides the icon, and later rows can't
    // replace it. A fallback of 0 counts as set; only a negative number in the sheet leaves the
    // choice to the next row.
    if (rank.iconType < 0) rank.iconType = ChallengeValue(sheet, row, ContractChallengeRewardIconType);
  }

  std::vector<OfferDefinition*> offers;
  for (const auto& [number, rank] : ranks) {
    auto& offer =
        CreateRewardOffer("offer.contract.challenge" + std::to_string(number), entity, category, number, rank.rewards);
    // Ties the offer to its rank and icon, which the offer itself doesn't carry.
    auto& reward = CreateDefinition<ContractChallengeRewardDefinition>();
    reward.offerDefinition = &offer;
    reward.rank = number;
    reward.rewardIconType = rank.iconType;
    offers.push_back(&offer);
  }
  SetOfferDefinitions(offers);
}

void CatalogueBuilder::ResolveContractChallengeBoosters(const CategoryDefinition& category) {
  using enum ContractChallengeConfigType;
  const IContractChallengeConfiguration& sheet = Read<IContractChallengeConfiguration>();
  for (int row = 0; row < sheet.GetValueMax(ContractChallengeBoosterID); ++row) {
    auto& booster = CreateDefinition<ContractChallengeBoosterDefinition>();
    booster.boosterId = RoundHalfEven(sheet.GetValue(row, ContractChallengeBoosterID, 0));
    booster.boostMultiplier = float(sheet.GetValue(row, ContractChallengeBoostMultiplier, 1));
    // The id serves as part of the offer's name and as its position. It has 64 bits and the
    // position 32, so a larger id is limited to the range instead of wrapping around. The price
    // falls back to 50.
    CreateOffer(hardCurrency, sheet.GetValue(row, ContractChallengeBoosterHardCurrencyCost, 50),
                "contract.challenge.booster" + std::to_string(booster.boosterId), booster, *shop, category,
                Saturate<int32_t>(double(booster.boosterId)));
  }
}
