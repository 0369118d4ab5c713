/*
 * Creates boosters, the offers that hand them out, and discounts from the sheets. The Resolve
 * functions run as steps of CatalogueBuilder::Build and pass what they read to helpers such as
 * CreateRainbowBooster, CreateProfitBooster and CreateDiscount. They dereference softCurrency,
 * hardCurrency and shop without a check, so the steps that set these must have run.
 * ResolveProfitBooster must also precede the profit and subscription doublers, whose offers are
 * attached to profitBooster. Mega doublers come from the saved profile as well as from the sheet.
 */
#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/IBoostConfiguration.h"
#include "configuration/ISubscriptionConfiguration.h"
#include "configuration/ITropicalIslandEventConfiguration.h"
#include "configuration/catalogue/CatalogueBuilder.h"

void CatalogueBuilder::ResolveProfitBooster() {
  profitBooster = &CreateDefinition<ProfitBoosterDefinition>("Booster.Profit.Main");
}

// The sheet has two rows for each location: first the bird's boost, then that of the HUD's rainbow.
void CatalogueBuilder::ResolveRainbowBoosters() {
  // With three locations this loop reads rows 0, 2 and 4, and the next one rows 1, 3 and 5.
  for (int32_t location = 0; location < input.maxSupportedLocations; ++location)
    CreateRainbowBooster(RainbowBoosterType::Bird, location, 2 * location);
  // A loop of its own, so that the Bird boosters are all created before the first HUD booster.
  // Merging the loops would change the ids.
  for (int32_t location = 0; location < input.maxSupportedLocations; ++location)
    CreateRainbowBooster(RainbowBoosterType::HUD, location, 2 * location + 1);
}

void CatalogueBuilder::CreateRainbowBooster(RainbowBoosterType type, int32_t locationIndex, int row) {
  using enum RainbowBoosterConfigType;
  const IRainbowBoosterConfiguration& sheet = Read<IRainbowBoosterConfiguration>();
  const auto value = [&](RainbowBoosterConfigType column) { return float(sheet.GetValue(row, column, 0)); };
  auto& booster = CreateDefinition<RainbowBoosterDefinition>();
  booster.rainbowBoosterType = type;
  booster.locationIndex = locationIndex;
  booster.speedBoostDurationInSeconds = value(RainbowBoosterDuration);
  booster.multiplier = value(RainbowBoosterMultiplier);
  booster.droneSpeed = value(RainbowBoosterDroneSpeed);
  booster.shipDurationFactor = value(RainbowBoosterSeaPortShipDurationFactor);
  booster.trainDeliveryFactor = value(RainbowBoosterTrainDeliveryFactor);
  booster.truckBoost = value(RainbowBoosterTruckBoost);
  booster.truckDeliveryTime = value(RainbowBoosterTruckDeliveryTime);
  booster.cargoFactor = value(RainbowBoosterCargoFactor);
}

void CatalogueBuilder::ResolveMegaDoublers() {
  using enum MegaDoublerConfigType;
  auto& category = CreateCategory("Category.Booster.MegaDoublers", "Booster_Income", "category_doubler");
  category.sortIndex = 10;
  const auto& shopCategory =
      CreateCategory("Category.Shop.Booster.MegaDoublers", "category_shop_doubler", "category_shop_doubler");
  const IMegaDoublerConfiguration& doublers = Read<IMegaDoublerConfiguration>();
  for (int row = 0; row < doublers.GetValueMax(MegaDoublerId); ++row) {
    // A disabled row is skipped but still counts: of three rows with the second disabled, the
    // offers are MegaDoubler01 and MegaDoubler03. The names of the others don't shift.
    if (RoundHalfEven(doublers.GetValue(row, MegaDoublerEnabled, 0)) == 0) continue;
    // The factor loses its fraction while the duration is rounded: 2.9 gives a factor of 2, and
    // 3600.5 gives a duration of 3600.
    const auto factor = Truncate<int32_t>(doublers.GetValue(row, MegaDoublerMultiplier, 0));
    const auto duration = RoundHalfEven<int32_t>(doublers.GetValue(row, MegaDoublerDuration, 0));
    auto& booster = GetOrCreateBooster(factor, duration, category, {softCurrency});
    CreateOffer(hardCurrency, doublers.GetValue(row, MegaDoublerHCCost, 0),
                fmt::format("Offer.Shop.Booster.MegaDoubler{:02}", row + 1), booster, *shop, shopCategory, row);
  }
  // Comes after the sheet's rows, so that a saved doubler that matches one of them gets that
  // booster and not a second definition.
  KeepSavedMegaDoublers();
}

// Makes definitions for doublers that the player owns but the sheets no longer have. They can be used but not bought.
void CatalogueBuilder::KeepSavedMegaDoublers() {
  if (!input.profile) return;
  const PlayerProfile& profile = *input.profile;
  // Saved ids need not match the ids of this build, which depend on the order of creation. So the
  // id is looked up among the saved states, and the category is recognized by its name.
  const auto isDoublerCategory = [&](int64_t savedId) {
    return std::any_of(profile.categoryStates.begin(), profile.categoryStates.end(), [&](const CategoryState& saved) {
      return saved.Id == savedId && saved.Name == DoublerCategory().name;
    });
  };
  // Goes from the saved id to the saved name, and from there to this build's definition. The
  // result is null when the profile has no state with that id or the catalogue has no such
  // resource.
  const auto resourceOf = [&](int64_t savedId) -> ResourceDefinition* {
    for (const ResourceState& saved : profile.resourceStates)
      if (saved.Id == savedId) return FindDefinition<ResourceDefinition>(saved.Name);
    return nullptr;
  };
  for (const BoosterState& saved : profile.boosterStates) {
    // One doubler category among the saved ones is enough. A booster without categories is passed
    // over, since none_of is true for an empty list.
    if (std::none_of(saved.CategoryIds.begin(), saved.CategoryIds.end(), isDoublerCategory)) continue;
    ResourceList resources;
    for (const int64_t id : saved.BoostedResourceIDs) resources.push_back(resourceOf(id));
    if (resources.empty()) resources = {softCurrency};
    // A single unknown resource holds back the whole booster, as the list would otherwise contain
    // a null pointer. The profile isn't changed, so a later build can try again.
    if (std::find(resources.begin(), resources.end(), nullptr) != resources.end())
      LogWarning("CatalogueBuilder: A saved booster boosts an unknown resource, and waits until it is known.");
    else
      GetOrCreateBooster(saved.BoostFactor, RoundHalfEven<int32_t>(saved.TotalDuration), DoublerCategory(), resources);
  }
}

// Makes a booster and an offer for it that has neither currency nor cost. Both names end in
// nameEnd: an empty one gives Booster.ProfitDoubler, while ".TropicalIslandCurrency" gives
// Booster.ProfitDoubler.TropicalIslandCurrency.
void CatalogueBuilder::CreateProfitBooster(double boostFactor, double boostDuration, int32_t boostDurationLimit,
                                           const std::string& nameEnd, ResourceDefinition& boostedResource,
                                           const CategoryDefinition& boosterCategory,
                                           const CategoryDefinition& offerCategory, int32_t sortIndex) {
  auto& booster = GetOrCreateBooster(Truncate<int32_t>(boostFactor), Truncate<int32_t>(boostDuration), boosterCategory,
                                     {&boostedResource});
  // GetOrCreateBooster takes no name, so name, tag and limit are filled in afterwards. The limit
  // goes into the timer component, which the booster must already have.
  booster.name = "Booster.ProfitDoubler" + nameEnd;
  booster.localizationTag = "Booster_Ads_Income";
  GetComponent<TimerComponentDefinition>(booster).limit = boostDurationLimit;
  CreateOffer(nullptr, 0, "Offer.Booster.ProfitDoubler" + nameEnd, booster, *profitBooster, offerCategory, sortIndex);
}

// Makes the doublers that the player gets for watching videos, one for each currency.
void CatalogueBuilder::ResolveProfitDoublers() {
  using enum TropicalIslandEventConfigType;
  // Makes two categories of the same name, the first with pictures and a sort index for the
  // boosters, the second for the offers. The pair's type is spelled out so that it holds
  // references and not copies.
  const auto createCategories = [this](const std::string& name) {
    auto& ofBooster = CreateCategory(name, "category_doubler", "category_doubler");
    ofBooster.sortIndex = 20;
    return std::pair<const CategoryDefinition&, const CategoryDefinition&>(ofBooster, CreateCategory(name));
  };
  const auto [boosters, offers] = createCategories("Category.Booster.ProfitDoublers");
  const auto [eventBoosters, eventOffers] = createCategories("Category.Booster.ProfitDoublers.TropicalIsland");

  const IBoostConfiguration& boost = Read<IBoostConfiguration>();
  CreateProfitBooster(boost.BoostMultiplier(), boost.BoostTimePerRvWatchSeconds(), boost.BoostTimeMaxDurationSeconds(),
                      "", *softCurrency, boosters, offers, 0);
  const ITropicalIslandEventConfiguration& event = Read<ITropicalIslandEventConfiguration>();
  // Needs tropicalIslandCurrency, which an earlier step must have set. The values come from row 0,
  // with 9 as the fallback for each.
  CreateProfitBooster(event.GetValue(0, TropicalProfitDoublerAdMultiplier, 9),
                      event.GetValue(0, TropicalProfitDoublerAdDuration, 9),
                      Truncate<int32_t>(event.GetValue(0, TropicalProfitDoublerAdMaxDuration, 9)),
                      ".TropicalIslandCurrency", *tropicalIslandCurrency, eventBoosters, eventOffers, 1);
}

// Makes one booster and two subscription offers for it: a weekly one, and a quarterly or monthly
// one as the sheet decides. Both offers refer to the same reward, which extends the idle time.
void CatalogueBuilder::ResolveSubscriptionDoublers() {
  using enum SubscriptionConfigTypes;
  struct Subscription {
    std::string name, localizationTag, paymentIdentifier;
  };
  const ISubscriptionConfiguration& sheet = Read<ISubscriptionConfiguration>();
  auto& boosterCategory = CreateCategory("Category.Booster.SubscriptionDoublers", "Booster_Subscription_Income");
  boosterCategory.sortIndex = 30;
  const auto& offerCategory = CreateCategory("Category.Booster.SubscriptionDoublers");
  const Subscription weekly{"Offer.Booster.SubscriptionDoubler", "Subscription_VIP_Weekly",
                            "subscription_investor_0.99"};
  const Subscription longer = sheet.GetValue(SubscriptionUseQuarterly, false)
                                  ? Subscription{"Offer.Booster.SubscriptionDoublerQuarterly",
                                                 "Subscription_VIP_Quarterly", "tollbrook.subscription.investor03"}
                                  : Subscription{"Offer.Booster.SubscriptionDoublerMonthly", "Subscription_VIP_Monthly",
                                                 "tollbrook.subscription.investor02"};

  auto& idleExtend = CreateDefinition<IdleTimeExtendDefinition>("Subscription.VIP.IdleExtend");
  // The sheet has minutes, the definition ticks. The fallback of 60 is one hour, which
  // IdleTimeExtendDefinitionContext turns into 3600 seconds.
  idleExtend.extendDuration = sheet.GetValue(SubscriptionIdleTimeExtendDurationInMinutes, 60) * ticksPerMinute;
  idleExtend.limit = 1;
  idleExtend.asset = "Subscription_VIP_IdleExtend";
  idleExtend.localizationTag = "Subscription_VIP_IdleExtend";
  auto& reward = CreateDefinition<RewardDefinition>();
  reward.gainDefinition = &idleExtend;
  reward.gainAmount = 1;

  const IBoostConfiguration& boost = Read<IBoostConfiguration>();
  // The duration of 0 stands for a booster without a running time: BoosterDefinitionContext sets
  // HasTimer only for durations above 0. The factor is the same as that of the soft currency's
  // video doubler.
  auto& booster = GetOrCreateBooster(Truncate<int32_t>(boost.BoostMultiplier()), 0, boosterCategory, {softCurrency});
  booster.name = "Booster.SubscriptionDoubler";
  booster.limit = 1;
  booster.localizationTag = "Booster_Subscription_Income";
  for (const Subscription& subscription : {weekly, longer}) {
    auto& offer = CreateSpecialOffer(subscription.name, booster, *profitBooster, offerCategory, 0);
    offer.localizationTag = subscription.localizationTag;
    offer.paymentIdentifier = subscription.paymentIdentifier;
    offer.priority = sheet.GetValue(SubscriptionOfferPriority, 10);
    offer.executedRewardsIds = {reward.id};
    offer.asset = sheet.GetValue(SubscriptionGraphicStyle, 1) == 1 ? "Offer_Subscription_Doubler01_Style01"
                                                                   : "Offer_Subscription_Doubler01_Style02";
  }
}

// Takes its values from row 0, with 1 as the fallback for each. It returns the booster for callers
// that go on to use it.
SuperBuildingBoosterDefinition& CatalogueBuilder::CreateDefaultSuperBuildingBooster() {
  using enum SuperBuildingBoosterConfigTypes;
  const ISuperBuildingBoosterConfiguration& sheet = Read<ISuperBuildingBoosterConfiguration>();
  return CreateBuildingBooster(float(sheet.GetValue(0, BuildingBoosterConstructionTimeBonusMultiplier, 1)),
                               Truncate<int32_t>(sheet.GetValue(0, BuildingBoosterSoftCurrencyBonusMultiplier, 1)),
                               float(sheet.GetValue(0, BuildingBoosterDuration, 1)));
}

void CatalogueBuilder::ResolveSoftCurrencyDiscount() {
  using enum DiscountForAdConfigType;
  const IDiscountForAdConfiguration& sheet = Read<IDiscountForAdConfiguration>();
  // Each location gets its own discount, though all of them read row 0 and share one name. Apart
  // from the id, only locationIndex tells them apart.
  for (int32_t location = 0; location < input.maxSupportedLocations; ++location)
    CreateDiscount("DiscountForAds.ChargeModifier.Soft", *softCurrency, location,
                   sheet.GetValue(0, AdsSoftCurrencyDiscountPercent, 9),
                   sheet.GetValue(0, AdsSoftCurrencyDiscountTimeInSeconds, 9));
}

void CatalogueBuilder::CreateDiscount(std::string name, const ResourceDefinition& currency, int32_t locationIndex,
                                      double percent, double seconds) {
  auto& discount = CreateDefinition<ChargeModificationDefinition>(std::move(name));
  // The value is the part of the price that remains: 30 percent off gives 0.7, and the fallback of
  // 9 gives 0.91. A percentage above 100 would make it negative.
  discount.modificationValue = (100 - percent) * 0.01;
  discount.affectedResourceDefinitionIds = {currency.id};
  discount.locationIndex = locationIndex;
  // The timer is required, as ChargeModificationDefinitionContext throws for a discount without
  // one.
  CreateComponent<TimerComponentDefinition>(discount).duration = float(seconds);
}
