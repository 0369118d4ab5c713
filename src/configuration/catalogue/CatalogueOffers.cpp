/*
 * Turns the sheets for store bundles, daily rewards, rewards for watching ads, player compensation
 * and unlock criteria into definitions. In most of them several rows describe one thing, so rows
 * are first gathered by number and then made into one offer or definition for each number. They
 * treat unknown kinds of rewards differently: daily rewards replace them with soft currency, while
 * the others leave them out. The bundles also depend on the player's profile, since a bundle that
 * the player has met before stays in the catalogue after it is switched off.
 */
#include <fmt/format.h>

#include <map>

#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/IOfferConfigurations.h"
#include "configuration/catalogue/CatalogueBuilder.h"
#include "configuration/catalogue/Groups.h"

// Bundles of the store

bool CatalogueBuilder::WasOffered(std::string_view bundle) const {
  // Without a profile no bundle counts as offered, so only the sheet decides which ones exist.
  if (!input.profile) return false;
  // A bundle tied to an event uses the suffix .tropical in its payment identifier, so a saved
  // state may carry either form. The suffix must match the one in CreateSpecialOfferDefinition.
  for (const SpecialOfferState& state : input.profile->specialOfferStates)
    if (state.DefinitionName == bundle || state.DefinitionName == std::string(bundle) + ".tropical") return true;
  return false;
}

void CatalogueBuilder::ResolveSpecialOffers() {
  using enum SpecialOfferConfigTypes;
  constexpr int64_t maxSupportedOfferId = 8;
  const auto& category = CreateCategory("Category.OneTimeOffer", "One_Time_Offer");
  const ISpecialOfferConfiguration& sheet = Read<ISpecialOfferConfiguration>();
  // Holds the offer made for each number, so that further rows with that number add rewards to it.
  // The first accepted row alone decides the price identifier, durations, priority and style.
  std::map<int64_t, SpecialOfferDefinition*> offers;
  for (int row = 0; row < sheet.GetValueMax(SpecialOfferId); ++row) {
    const int64_t id = sheet.GetValue(row, SpecialOfferId, 0);
    const std::string bundle = fmt::format("tollbrook.special.bundle{:02}", id);
    // An offer that the player has already seen stays, even when the sheet switches it off.
    if (!sheet.GetValue(row, SpecialOfferEnabled, false) && !WasOffered(bundle)) continue;
    // Switched-off rows that were never offered have been skipped by now, so they may have higher
    // numbers. The first remaining row above 8 ends the reading: offers made so far stay, but
    // later rows are ignored even if their numbers are lower.
    if (id > maxSupportedOfferId) {
      LogError(fmt::format("CatalogueBuilder: Bundle row {} has the number {}. Above {}, it ends the table.", row + 1,
                           id, maxSupportedOfferId));
      return;
    }
    // A reference to the slot in the map, which is null for a new number. Assigning through it
    // stores the offer for later rows.
    SpecialOfferDefinition*& offer = offers[id];
    if (!offer) offer = &CreateSpecialOfferDefinition(row, bundle, category);
    CreateSpecialOfferReward(*offer, row);
  }
}

SpecialOfferDefinition& CatalogueBuilder::CreateSpecialOfferDefinition(int row, const std::string& bundle,
                                                                       const CategoryDefinition& category) {
  using enum SpecialOfferConfigTypes;
  const ISpecialOfferConfiguration& sheet = Read<ISpecialOfferConfiguration>();
  const auto id = int32_t(sheet.GetValue(row, SpecialOfferId, 0));
  auto& entity = CreateDefinition<EntityDefinition>(bundle);
  entity.localizationTag = bundle;
  entity.asset = fmt::format("SpecialBundle{:02}", id);

  auto& offer = CreateSpecialOffer(bundle, entity, *shop, category, id);
  offer.localizationTag = bundle;
  // The event changes two things: the payment identifier gets a suffix, and the offer can be
  // bought more than once. Without an event the identifier is the plain bundle name and the offer
  // sells once.
  offer.requiredSpecialEvent = GetSpecialEventByRequirementId(sheet.GetValue(row, SpecialOfferRequiredEventId, 0));
  offer.paymentIdentifier = offer.requiredSpecialEvent ? bundle + ".tropical" : bundle;
  offer.canOnlyBeBoughtOnce = !offer.requiredSpecialEvent;
  // The sheet gives minutes, and the definition needs ticks. The fallback of 2880 minutes makes
  // two days, with an interval of one hour.
  offer.autoOpenOverallDuration = sheet.GetValue(row, SpecialOfferAutoOpenOverallTimeInMins, 2880) * ticksPerMinute;
  offer.autoOpenInterval = sheet.GetValue(row, SpecialOfferAutoOpenIntervalInMins, 60) * ticksPerMinute;
  offer.availabilityDuration = sheet.GetValue(row, SpecialOfferAvailabilityDurationInMins, 0) * ticksPerMinute;
  offer.requirementType = RequirementType(sheet.GetValue(row, SpecialOfferRequirementType, 3));
  offer.priority = int32_t(sheet.GetValue(row, SpecialOfferPriority, 10));
  offer.valueFactor = int32_t(sheet.GetValue(row, SpecialOfferValueFactor, 3));
  // Must be set before the rewards are added, because an idle time extension builds its asset name
  // from it, such as Trucker_IdleExtend. Any style other than 1 gives Boss.
  offer.asset = sheet.GetValue(row, SpecialOfferStyle, 1) == 1 ? "Trucker" : "Boss";
  return offer;
}

// This sheet has its own numbers for the kinds of rewards. A row with an unknown kind adds no reward.
void CatalogueBuilder::CreateSpecialOfferReward(SpecialOfferDefinition& offer, int row) {
  using enum SpecialOfferConfigTypes;
  const ISpecialOfferConfiguration& sheet = Read<ISpecialOfferConfiguration>();
  DefinitionBase* gain = nullptr;
  std::string asset;
  switch (sheet.GetValue(row, SpecialOfferRewardType, 0)) {
    case 1:
      gain = softCurrency;
      asset = "One_Time_Offer_Icon_Cash";
      break;
    case 2:
      gain = hardCurrency;
      asset = "One_Time_Offer_Icon_Gold_Bar";
      break;
    case 3: {
      // The event is read from this row, not taken from the offer, whose event came from its first
      // row. With an event the booster raises that event's currency, otherwise soft currency.
      const auto* event = GetSpecialEventByRequirementId(sheet.GetValue(row, SpecialOfferRequiredEventId, 0));
      gain = &GetOrCreateBooster(int32_t(sheet.GetValue(row, SpecialOfferRewardParam1, 2)),
                                 int32_t(sheet.GetValue(row, SpecialOfferRewardParam2, 60)), DoublerCategory(),
                                 {event ? event->mainResource : softCurrency});
      asset = fmt::format("One_Time_Offer_Icon_Booster{:02}", offer.sortIndex);
      break;
    }
    case 4: {
      // The extension is named after its offer and takes its length in minutes from the first
      // parameter. The fallback of 60 gives one hour.
      auto& idleExtend = CreateDefinition<IdleTimeExtendDefinition>(offer.name + ".IdleExtend");
      idleExtend.extendDuration = sheet.GetValue(row, SpecialOfferRewardParam1, 60) * ticksPerMinute;
      idleExtend.asset = offer.asset + "_IdleExtend";
      idleExtend.localizationTag = offer.localizationTag + "_IdleExtend";
      gain = &idleExtend;
      asset = "One_Time_Offer_Icon_Offline_Manager";
      break;
    }
    case 5:
      gain = skipAds;
      asset = "Resource_SkipAds";
      break;
    case 6:
      gain = &CreateDefaultSuperBuildingBooster();
      asset = "Icon_Building_Booster";
      break;
    default:
      return;
  }
  RewardDefinition& reward = AddReward(offer, {gain, double(sheet.GetValue(row, SpecialOfferRewardAmount, 1))});
  reward.asset = asset;
  // Remembers the first hard and the first soft currency reward among all bundles. An id of 0
  // means that none has been found, so later rewards don't replace it.
  if (gain == hardCurrency && paymentRewards.hardCurrency == 0) paymentRewards.hardCurrency = reward.id;
  if (gain == softCurrency && paymentRewards.softCurrency == 0) paymentRewards.softCurrency = reward.id;
}

// Rewards for coming back, and for watching

void CatalogueBuilder::ResolveDailyRewards() {
  using enum DailyRewardConfigType;
  // The amount of soft currency given for a row whose kind of reward is unknown. Thanks to it,
  // each row adds something to its day, and no day ends up without a reward.
  constexpr int64_t amountOfUnknownKind = 120;
  const auto& category = CreateCategory("Category.DailyRewards", "Daily_Rewards_Title");
  auto& entity = CreateDefinition<EntityDefinition>("DailyRewards");
  entity.localizationTag = "Daily_Rewards_Title";

  const IDailyRewardConfiguration& sheet = Read<IDailyRewardConfiguration>();
  Groups<int64_t, std::vector<ConfiguredReward>> days;
  for (int row = 0; row < sheet.GetValueMax(DailyRewardId); ++row) {
    // The factor comes from the first parameter and falls back to 2. A request for any other
    // parameter type reads the second, which falls back to 60.
    const RewardParameters parameters = [&](RewardParamType type) {
      return double(type == RewardParamType::BoostFactor ? sheet.GetValue(row, DailyRewardRewardParam1, 2)
                                                         : sheet.GetValue(row, DailyRewardRewardParam2, 60));
    };
    DefinitionBase* gain = GetRewardedDefinition(sheet.GetValue(row, DailyRewardRewardType, 0), parameters, false);
    // The amount in the sheet belongs to the reward it names. When that reward is replaced by soft
    // currency, its amount is replaced too.
    const int64_t amount = gain ? sheet.GetValue(row, DailyRewardRewardAmount, 1) : amountOfUnknownKind;
    days[sheet.GetValue(row, DailyRewardId, 0)].push_back({gain ? gain : softCurrency, double(amount)});
  }

  std::vector<OfferDefinition*> offers;
  for (const auto& [day, rewards] : days) {
    auto& offer =
        CreateRewardOffer("offer.daily.rewards" + std::to_string(day), entity, category, int32_t(day), rewards);
    // Both texts are derived from the day: day 7 uses the asset Daily_Rewards_Icon_Big_Day7, and
    // its localization tag is just the number 7.
    offer.asset = "Daily_Rewards_Icon_Big_Day" + std::to_string(day);
    offer.localizationTag = std::to_string(day);
    offers.push_back(&offer);
  }
  SetOfferDefinitions(offers);
}

void CatalogueBuilder::ResolveWatchAds() {
  using enum WatchAdsConfigTypes;
  const auto& category = CreateCategory("Category.WatchAds");
  auto& entity = CreateDefinition<EntityDefinition>("DailyRewards");
  entity.localizationTag = "Daily_Rewards_Title";

  const IWatchAdsConfiguration& sheet = Read<IWatchAdsConfiguration>();
  std::vector<OfferDefinition*> offers;
  for (int row = 0; row < sheet.GetValueMax(WatchAdsId); ++row) {
    if (sheet.GetValue(row, WatchAdsEnabled, 0) == 0) continue;
    const int64_t kind = sheet.GetValue(row, WatchAdsRewardType, 0);
    // Only soft currency, 1, and hard currency, 2, are possible here. The check keeps the choice
    // below correct, which would take any other number for hard currency.
    if (kind != 1 && kind != 2) {
      LogError(fmt::format("CatalogueBuilder: Watch ads row {} has the unknown reward type {}.", row + 1, kind));
      continue;
    }
    const ConfiguredReward reward{kind == 1 ? softCurrency : hardCurrency,
                                  double(sheet.GetValue(row, WatchAdsRewardAmount, 0))};
    // The name and the number follow the row in the sheet, not the count of offers. If the second
    // of three rows is switched off, the names end in 01 and 03.
    offers.push_back(&CreateRewardOffer(fmt::format("Offer.WatchAds{:02}", row + 1), entity, category, row, {reward}));
  }
  SetOfferDefinitions(offers);
}

// Makes the rewards for players who lose an obsolete save. More progress brings a larger reward.
void CatalogueBuilder::ResolvePlayerCompensation() {
  using enum PlayerCompensationConfigType;
  const auto& category = CreateCategory("Category.PlayerCompensationThreshold", "PlayerCompensation_Threshold_Title");
  auto& entity = CreateDefinition<EntityDefinition>("PlayerCompensationThresholdRewards");
  entity.localizationTag = "PlayerCompensation_Threshold_Title";

  const IPlayerCompensationConfiguration& sheet = Read<IPlayerCompensationConfiguration>();
  const auto value = [&sheet](int row, PlayerCompensationConfigType column) {
    return RoundHalfEven<int32_t>(sheet.GetValue(row, column, 0));
  };
  // A static member, so the delay applies to all compensations. It is read from row 0 only.
  PlayerCompensationDefinition::confirmButtonVisibleDelay = value(0, PlayerCompensationConfirmButtonDelay);

  // Rewards and thresholds are separate tables in one sheet, joined by the threshold's id. The
  // rewards are gathered first because an offer needs all of its rewards when it is made.
  Groups<int32_t, std::vector<ConfiguredReward>> rewards;
  for (int row = 0; row < sheet.GetValueMax(PlayerCompensationRewardThresholdID); ++row) {
    const RewardParameters parameters = ParametersOf(sheet, row, PlayerCompensationRewardParam1,
                                                     PlayerCompensationRewardParam2, PlayerCompensationRewardParam3);
    const int32_t kind = value(row, PlayerCompensationRewardType);
    if (DefinitionBase* gain = GetRewardedDefinition(kind, parameters))
      rewards[value(row, PlayerCompensationRewardThresholdID)].push_back(
          {gain, double(value(row, PlayerCompensationRewardAmount))});
    else
      LogError(
          fmt::format("CatalogueBuilder: Player compensation row {} has the unknown reward type {}.", row + 1, kind));
  }

  // Marks the thresholds already handled. The exchange returns the old mark, false at first, and
  // sets it to true, so a repeated id is skipped and its first row counts.
  std::map<int32_t, bool> known;
  std::vector<OfferDefinition*> offers;
  for (int row = 0; row < sheet.GetValueMax(PlayerCompensationThresholdID); ++row) {
    const int32_t threshold = value(row, PlayerCompensationThresholdID);
    if (std::exchange(known[threshold], true)) continue;
    const auto* ofThreshold = rewards.Find(threshold);
    auto& offer = CreateRewardOffer("offer.player.compensation" + std::to_string(threshold), entity, category,
                                    threshold, ofThreshold ? ofThreshold->entry : std::vector<ConfiguredReward>());
    const int32_t thresholdValue = value(row, PlayerCompensationThresholdValue);
    if (!ofThreshold) {
      LogError(fmt::format("Player Compensation with ID {} and threshold value {} contains no rewards!", threshold,
                           thresholdValue));
      return;
    }
    auto& compensation = CreateDefinition<PlayerCompensationDefinition>();
    compensation.offerDefinition = &offer;
    compensation.thresholdId = threshold;
    compensation.thresholdValue = thresholdValue;
    offers.push_back(&offer);
  }
  SetOfferDefinitions(offers);
}

void CatalogueBuilder::ResolveUnlockCriteria() {
  using enum UnlockCriteriaConfigType;
  const IUnlockCriteriaConfiguration& sheet = Read<IUnlockCriteriaConfiguration>();
  const auto value = [&sheet](int row, UnlockCriteriaConfigType column) {
    return RoundHalfEven<int32_t>(sheet.GetValue(row, column, 0));
  };
  using Conditions = std::vector<UnlockCriteriaDefinition::Condition>;
  // Two levels: the feature to unlock, then the groups of its conditions. Rows with the feature
  // and group numbers 1/1, 1/1 and 1/2 give one definition with two lists, of two conditions and
  // one.
  Groups<int32_t, Groups<int32_t, Conditions>> features;
  for (int row = 0; row < sheet.GetValueMax(UnlockCriteriaTypeID); ++row)
    features[value(row, UnlockCriteriaTypeID)][value(row, UnlockCriteriaGroupID)].push_back(
        {value(row, UnlockCriteriaLocationIndex), SegmentType(value(row, UnlockCriteriaSegmentType)),
         value(row, UnlockCriteriaSegmentCount), value(row, UnlockCriteriaVehicleCount)});
  for (const auto& [feature, groups] : features) {
    auto& criteria = CreateDefinition<UnlockCriteriaDefinition>();
    criteria.unlockCriteriaType = UnlockCriteriaType(feature);
    // The group's number serves only to gather its rows. The definition keeps the lists of
    // conditions without it.
    for (const auto& [id, conditions] : groups) criteria.unlockConditions.push_back(conditions);
  }
}
