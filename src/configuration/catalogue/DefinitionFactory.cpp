/*
 * Creates the definitions of the catalogue and links them by id or pointer. CreateDefinition
 * appends each one under the next id, so an id minus the first id is its position in
 * `definitions`; lookups by id rely on this, and nothing may be removed or reordered. Charges,
 * boosters and the mega doubler category are remembered after their first use, so that later steps
 * share them. Rewards are first attached to offers, and SetOfferDefinitions picks their pictures
 * afterwards, when all the amounts to compare are known.
 */
#include "configuration/catalogue/DefinitionFactory.h"

#include <algorithm>
#include <limits>

#include "base/Numbers.h"

// Doesn't look for an existing category: a repeated name makes a second one, while FindDefinition
// keeps returning the first.
CategoryDefinition& DefinitionFactory::CreateCategory(std::string name, std::string localizationTag,
                                                      std::string asset) {
  auto& category = CreateDefinition<CategoryDefinition>(std::move(name));
  category.localizationTag = std::move(localizationTag);
  category.asset = std::move(asset);
  return category;
}

// Adds a new component on each call, so call it once per entity. After a second call GetComponent
// would still find the first category.
void DefinitionFactory::SetCategory(const EntityDefinition& entity, const CategoryDefinition& category) {
  CreateComponent<CategoryComponentDefinition>(entity).categoryDefinitionIds = {category.id};
}

ResourceDefinition& DefinitionFactory::CreateResource(std::string name, std::string asset, std::string localizationTag,
                                                      int32_t sortIndex) {
  auto& resource = CreateDefinition<ResourceDefinition>(std::move(name));
  resource.asset = std::move(asset);
  resource.localizationTag = std::move(localizationTag);
  resource.sortIndex = sortIndex;
  resource.stockMaxLimit = std::numeric_limits<int64_t>::max();
  return resource;
}

// Offers

ChargeDefinition& DefinitionFactory::GetOrCreate(ResourceDefinition& currency, int64_t amount) {
  // A new key gets a null pointer, which marks a charge still to be made. Holding a reference to
  // the map's slot lets the assignment below store it without a second lookup.
  ChargeDefinition*& charge = charges[{currency.id, amount}];
  if (!charge) {
    charge = &CreateDefinition<ChargeDefinition>();
    charge->feeDefinition = &currency;
    charge->feeAmount = amount;
  }
  return *charge;
}

template <class Offer>
Offer& DefinitionFactory::CreateOfferOf(ResourceDefinition* currency, double cost, std::string name,
                                        DefinitionBase& offered, const DefinitionBase& owner,
                                        const CategoryDefinition& category, int32_t sortIndex) {
  // Rounding comes before the lookup, so prices of 99.6 and 100 share the charge of 100. Halves go
  // to the even number: 2.5 becomes 2 and 3.5 becomes 4. Without a currency the cost is ignored
  // and the offer's list of charges stays empty.
  const ChargeDefinition* charge = currency ? &GetOrCreate(*currency, RoundHalfEven(cost)) : nullptr;
  auto& offer = CreateDefinition<Offer>(std::move(name));
  offer.sortIndex = sortIndex;
  offer.offeredDefinition = &offered;
  offer.offeredAmount = 1;
  offer.offerOwnerDefinitionIds = {owner.id};
  offer.categoryDefinitionIds = {category.id};
  if (charge) offer.chargeDefinitionIds = {charge->id};
  return offer;
}

OfferDefinition& DefinitionFactory::CreateOffer(ResourceDefinition* currency, double cost, std::string name,
                                                DefinitionBase& offered, const DefinitionBase& owner,
                                                const CategoryDefinition& category, int32_t sortIndex) {
  return CreateOfferOf<OfferDefinition>(currency, cost, std::move(name), offered, owner, category, sortIndex);
}

SpecialOfferDefinition& DefinitionFactory::CreateSpecialOffer(std::string name, DefinitionBase& offered,
                                                              const DefinitionBase& owner,
                                                              const CategoryDefinition& category, int32_t sortIndex) {
  return CreateOfferOf<SpecialOfferDefinition>(nullptr, 0, std::move(name), offered, owner, category, sortIndex);
}

OfferDefinition& DefinitionFactory::CreateRewardOffer(std::string name, DefinitionBase& offered,
                                                      const CategoryDefinition& category, int32_t sortIndex,
                                                      const std::vector<ConfiguredReward>& rewards) {
  // The shop owns these offers, so `shop` must be set before the first call.
  OfferDefinition& offer = CreateOffer(nullptr, 0, std::move(name), offered, *shop, category, sortIndex);
  for (const ConfiguredReward& reward : rewards) AddReward(offer, reward);
  return offer;
}

// `configured.gain` must not be null. GetRewardedDefinition returns nullptr for kinds it doesn't
// know, so callers have to sort those out first.
RewardDefinition& DefinitionFactory::AddReward(OfferDefinition& offer, const ConfiguredReward& configured) {
  auto& reward = CreateDefinition<RewardDefinition>();
  reward.gainDefinition = configured.gain;
  // A float holds whole numbers exactly only up to 16,777,216; larger amounts may be rounded.
  reward.gainAmount = float(configured.amount);
  reward.localizationTag = configured.gain->localizationTag;
  offer.executedRewardsIds.push_back(reward.id);
  return reward;
}

// Boosters

EntityDefinition& DefinitionFactory::GetOrCreateBooster(int32_t boostFactor, int32_t boostDuration,
                                                        const CategoryDefinition& category,
                                                        const ResourceList& boostedResources) {
  // Sorting a copy makes the comparison ignore the order of the resources, so {a, b} finds the
  // booster made for {b, a}. The component below keeps the caller's order.
  ResourceList sorted = boostedResources;
  std::sort(sorted.begin(), sorted.end());
  for (const Booster& booster : boosters)
    if (booster.boostFactor == boostFactor && booster.boostDuration == boostDuration &&
        booster.categoryId == category.id && booster.boostedResources == sorted)
      return *booster.entity;

  auto& entity = CreateDefinition<EntityDefinition>("Booster.MegaDoubler");
  entity.asset = "Booster_Income";
  entity.localizationTag = "Booster_Income";
  CreateComponent<TimerComponentDefinition>(entity).duration = float(boostDuration);
  SetCategory(entity, category);
  auto& component = CreateComponent<BoosterComponentDefinition>(entity);
  component.boostFactor = float(boostFactor);
  component.boostedResources = boostedResources;
  if (std::find(sorted.begin(), sorted.end(), tropicalIslandCurrency) != sorted.end()) {
    entity.name += "." + tropicalIslandCurrency->name;
    entity.localizationTag = "Tropical_Island_Event_Booster";
  }
  // Must come after the search above, because it moves `sorted` away.
  boosters.push_back({&entity, boostFactor, boostDuration, category.id, std::move(sorted)});
  return entity;
}

SuperBuildingBoosterDefinition& DefinitionFactory::CreateBuildingBooster(float constructionTimeBonus,
                                                                         int32_t softCurrencyProductionBonus,
                                                                         float duration) {
  // The first reward of kind 5 therefore fixes the bonuses and the duration for the whole
  // catalogue, so the order of the steps matters.
  if (buildingBooster) return *buildingBooster;
  buildingBooster = &CreateDefinition<SuperBuildingBoosterDefinition>("Booster.SuperBuilding");
  buildingBooster->asset = "Icon_Building_Booster";
  buildingBooster->localizationTag = "Super_Building_Booster_Name";
  buildingBooster->softCurrencyProductionBonus = float(softCurrencyProductionBonus);
  buildingBooster->constructionTimeBonus = constructionTimeBonus;
  CreateComponent<TimerComponentDefinition>(*buildingBooster).duration = duration;
  return *buildingBooster;
}

const CategoryDefinition& DefinitionFactory::DoublerCategory() const {
  // The category must exist before the first booster reward is read. A failed search isn't
  // remembered, so a later call looks again.
  if (!doublerCategory) doublerCategory = FindDefinition<CategoryDefinition>("Category.Booster.MegaDoublers");
  if (!doublerCategory) throw std::logic_error("The catalogue has no category of mega doublers yet");
  return *doublerCategory;
}

// Rewards

DefinitionBase* DefinitionFactory::GetRewardedDefinition(int64_t rewardType, const RewardParameters& parameters,
                                                         bool enableBuildingBoost) {
  using enum RewardParamType;
  switch (rewardType) {
    case 1:
      return softCurrency;
    case 2:
      return hardCurrency;
    case 3: {
      // Parameters are read only for the kinds that use them. Fractions are dropped: a factor of
      // 2.5 becomes 2.
      const auto factor = Truncate<int32_t>(parameters(BoostFactor));
      const auto duration = Truncate<int32_t>(parameters(BoostDuration));
      return &GetOrCreateBooster(factor, duration, DoublerCategory(), {softCurrency});
    }
    case 4:
      return skipAds;
    case 5: {
      // Gives the same result as an unknown kind, and no booster is made.
      if (!enableBuildingBoost) return nullptr;
      const auto timeBonus = float(parameters(ConstructionTimeBonus));
      const auto productionBonus = Truncate<int32_t>(parameters(SoftCurrencyProductionBonus));
      return &CreateBuildingBooster(timeBonus, productionBonus, float(parameters(ConstructionDuration)));
    }
    default:
      return nullptr;
  }
}

RewardDefinition& DefinitionFactory::GetReward(int64_t id) const {
  // With a first id of 101, id 105 is at position 4. An id out of range throws std::out_of_range,
  // and one of another class throws std::bad_cast.
  return dynamic_cast<RewardDefinition&>(*definitions.at(size_t(id - definitions.front()->id)));
}

void DefinitionFactory::SetOfferDefinitions(const std::vector<OfferDefinition*>& offers) {
  struct Pair {
    RewardDefinition* reward;
    OfferDefinition* offer;
  };
  std::vector<Pair> pairs;
  for (OfferDefinition* offer : offers)
    for (const int64_t id : offer->executedRewardsIds) pairs.push_back({&GetReward(id), offer});
  // A single sort over all kinds is enough, since `sizes` keeps a separate grade for each gained
  // definition.
  std::stable_sort(pairs.begin(), pairs.end(),
                   [](const Pair& a, const Pair& b) { return a.reward->gainAmount < b.reward->gainAmount; });

  struct Size {
    int grade = 0;
    // Lies below any real amount, so that even a reward of 0 reaches grade 1.
    double threshold = -1;
  };
  constexpr int mostGrade = 4;
  std::map<const DefinitionBase*, Size> sizes;
  for (const auto& [reward, offer] : pairs) {
    Size& size = sizes[reward->gainDefinition];
    // The grade rises with each larger amount and stops at 4. Soft currency rewards of 100, 100,
    // 250, 500, 1000 and 2000 get the grades 1, 1, 2, 3, 4 and 4.
    if (reward->gainAmount > size.threshold)
      size = {std::min(size.grade + 1, mostGrade), double(Truncate(reward->gainAmount))};
    if (reward->gainDefinition == softCurrency)
      reward->asset = "Daily_Rewards_Icon_Big_Cash0" + std::to_string(size.grade);
    else if (reward->gainDefinition == hardCurrency)
      reward->asset = "Daily_Rewards_Icon_Big_SuperCash0" + std::to_string(size.grade);
    else if (reward->gainDefinition == skipAds)
      reward->asset = "Daily_Rewards_Icon_SkipAds";
    else {
      // Landmarks have pictures of their own.
      if (dynamic_cast<LandmarkWorldMapDefinition*>(reward->gainDefinition))
        reward->asset = reward->gainDefinition->asset;
      continue;
    }
    // Reached only for soft currency, hard currency and skipped adverts. For other rewards the
    // `continue` above leaves the offer's picture as it was.
    if (offer->executedRewardsIds.size() == 1) offer->asset = reward->asset;
  }
}
