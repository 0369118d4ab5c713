/*
 * Runs the steps that fill the catalogue, and contains those for the currencies, the shop and its
 * packages. Build goes through the table of steps once. Early steps leave pointers such as
 * softCurrency, hardCurrency and shop, which later ones dereference without a check. The package
 * steps share CreatePackage, which returns the offer so that they can add a payment identifier or
 * another picture.
 */
#include "configuration/catalogue/CatalogueBuilder.h"

#include <fmt/format.h>

#include "base/Numbers.h"
#include "configuration/IControlConfiguration.h"
#include "configuration/IOfferConfigurations.h"

// ResolveCurrencies and ResolveShop stand first because the package steps need their pointers.
// Moving, adding or removing an entry can shift the ids of the definitions made after it.
// ResolveTrucks has two overloads, and the type Step picks the one without a parameter.
const CatalogueBuilder::Step CatalogueBuilder::steps[] = {&CatalogueBuilder::ResolveCurrencies,
                                                          &CatalogueBuilder::ResolveShop,
                                                          &CatalogueBuilder::ResolveSpecialEvent,
                                                          &CatalogueBuilder::ResolveHardCurrencyOffers,
                                                          &CatalogueBuilder::ResolveInstantCashOffers,
                                                          &CatalogueBuilder::ResolveBreakthroughsOffers,
                                                          &CatalogueBuilder::ResolveTrucks,
                                                          &CatalogueBuilder::ResolveTrainStation,
                                                          &CatalogueBuilder::ResolveSeaPort,
                                                          &CatalogueBuilder::ResolveAirport,
                                                          &CatalogueBuilder::ResolveTropicalIslandEventBasics,
                                                          &CatalogueBuilder::ResolveProfitBooster,
                                                          &CatalogueBuilder::ResolveRainbowBoosters,
                                                          &CatalogueBuilder::ResolveSkipAds,
                                                          &CatalogueBuilder::ResolveMegaDoublers,
                                                          &CatalogueBuilder::ResolveProfitDoublers,
                                                          &CatalogueBuilder::ResolveSubscriptionDoublers,
                                                          &CatalogueBuilder::ResolveSuperBuildingBooster,
                                                          &CatalogueBuilder::ResolveTropicalIslandEvent,
                                                          &CatalogueBuilder::ResolveSpecialOffers,
                                                          &CatalogueBuilder::ResolveDailyRewards,
                                                          &CatalogueBuilder::ResolveWatchAds,
                                                          &CatalogueBuilder::ResolveSoftCurrencyDiscount,
                                                          &CatalogueBuilder::ResolveShortTermContracts,
                                                          &CatalogueBuilder::ResolvePlayerCompensation,
                                                          &CatalogueBuilder::ResolveContractChallenge,
                                                          &CatalogueBuilder::ResolveUnlockCriteria};

// The counter is the caller's and is passed on by reference, so that ids can continue from an
// earlier build.
CatalogueBuilder::CatalogueBuilder(Context& sheets, const CatalogueInput& gameInput, int64_t now, int64_t& lastId)
    : DefinitionFactory(lastId), context(sheets), input(gameInput), buildTicks(now) {}

// Works once per builder, as the list is moved out at the end. The move must be written out: a
// member isn't moved by itself, and a vector of unique_ptr can't be copied. The definitions keep
// their addresses, so pointers between them stay valid.
std::vector<std::unique_ptr<DefinitionBase>> CatalogueBuilder::Build() {
  for (const Step step : steps) (this->*step)();
  return std::move(definitions);
}

void CatalogueBuilder::ResolveCurrencies() {
  softCurrency = &CreateResource("Currency.Soft", "Currency_Soft", "Currency_Soft", 0);
  hardCurrency = &CreateResource("Currency.Hard", "Currency_Hard", "Currency_Hard", 1);
  breakthroughs =
      &CreateResource("Currency.Breakthroughs", "Currency_Breakthroughs", "Research_Breakthrough_Plural", 2);
}

void CatalogueBuilder::ResolveShop() {
  shop = &CreateDefinition<ShopDefinition>("Shop.Main");
  shop->asset = "shop";
  shop->localizationTag = "shop";
}

// The key goes into the name, the picture and the text tag: SkipAds gives
// Offer.Shop.Package.SkipAds and, for the other two, Package.SkipAds. Callers that pass no
// currency set a payment identifier on the returned offer.
OfferDefinition& CatalogueBuilder::CreatePackage(const std::string& key, int32_t sortIndex, ResourceDefinition& offered,
                                                 int64_t amount, const CategoryDefinition& category,
                                                 ResourceDefinition* currency, double cost) {
  OfferDefinition& package =
      CreateOffer(currency, cost, "Offer.Shop.Package." + key, offered, *shop, category, sortIndex);
  package.asset = "Package." + key;
  package.localizationTag = "Package." + key;
  package.offeredAmount = amount;
  return package;
}

void CatalogueBuilder::ResolveHardCurrencyOffers() {
  const auto& category = CreateCategory("Category.Shop.HardCurrency", "Currency_Hard", "category_shop_super_cash");
  const IIapPackagesConfiguration& packages = Read<IIapPackagesConfiguration>();
  constexpr auto amounts = IapPackagesConfigTypes::PackagesHardCurrency;
  // Rows count from 0 but packages from 1: row 0 becomes HardCurrency01 with sort index 1 and an
  // identifier ending in hc01. Reordering the rows therefore changes the amount that belongs to an
  // identifier.
  for (int row = 0; row < packages.GetValueMax(amounts); ++row) {
    const auto amount = RoundHalfEven<int32_t>(packages.GetValue(row, amounts, 0));
    CreatePackage(fmt::format("HardCurrency{:02}", row + 1), row + 1, *hardCurrency, amount, category)
        .paymentIdentifier = fmt::format("tollbrook.currency.hc{:02}", row + 1);
  }
}

void CatalogueBuilder::ResolveInstantCashOffers() {
  struct Package {
    int64_t amount;
    double cost;
  };
  // Each larger package gives more for one unit of hard currency: the first 1800 / 10 = 180, the
  // last 86400 / 100 = 864.
  constexpr Package packages[] = {{1800, 10}, {3600, 15}, {7200, 25}, {21600, 50}, {43200, 80}, {86400, 100}};
  const auto& category =
      CreateCategory("Category.Shop.InstantCash", "Instant_Cash_Title", "category_shop_instant_cash");
  int32_t number = 0;
  for (const Package& package : packages) {
    ++number;
    CreatePackage(fmt::format("InstantCash{:02}", number), number, *softCurrency, package.amount, category,
                  hardCurrency, package.cost);
  }
}

void CatalogueBuilder::ResolveBreakthroughsOffers() {
  using enum BreakthroughsOfferConfigType;
  const auto& category =
      CreateCategory("Category.Shop.BreakthroughsOffer", "Breakthroughs_Offer", "category_shop_breakthroughs_offer");
  const IBreakthroughsOfferConfiguration& packages = Read<IBreakthroughsOfferConfiguration>();
  for (int row = 0; row < packages.GetValueMax(BreakthroughsOfferId); ++row) {
    const int number = row + 1;
    // The fallbacks grow with the number: row 2 is package 3, with an amount of 300 for 30 hard
    // currency.
    const int64_t amount = RoundHalfEven(packages.GetValue(row, BreakthroughsOfferOfferAmount, 100. * number));
    const double cost = packages.GetValue(row, BreakthroughsOfferHardCurrencyCost, 10. * number);
    // The picture replaces the one CreatePackage derived from the key: package 3 shows
    // Package.Breakthrough03, while its text tag stays Package.BreakthroughsOffer03.
    CreatePackage(fmt::format("BreakthroughsOffer{:02}", number), number, *breakthroughs, amount, category,
                  hardCurrency, cost)
        .asset = fmt::format("Package.Breakthrough{:02}", number);
  }
}

void CatalogueBuilder::ResolveSkipAds() {
  // This resource isn't made in ResolveCurrencies, so steps that stand before this one can't use
  // skipAds.
  skipAds = &CreateResource("Resource.SkipAds", "Resource_SkipAds", "Skip_Ads_Title", 1);
  const auto& category = CreateCategory("Category.Shop.SkipAds", "Skip_Ads_Title", "Resource_SkipAds");
  const auto amount =
      Truncate<int32_t>(Read<IControlConfiguration>().GetControlValue(ControlTypes::IAPPackagesSkipAdsAmount, 10.f));
  CreatePackage("SkipAds", 0, *skipAds, amount, category).paymentIdentifier = "tollbrook.resource.skipads01";
}
