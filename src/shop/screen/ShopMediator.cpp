/*
 * Runs the shop's screen: it builds the tiles, keeps them current, starts purchases and thanks the
 * player. Open creates the context, Fill populates it, and a timer calls Refresh until Leave drops
 * both. The signal handlers outlive the screen, so they check `context`, which is null while the
 * shop is closed. Offers paid in game currency go through BuyForGems and come back to Thank, while
 * paid products go out by the `buy` signal and come back by `granted`.
 */
#include "shop/screen/ShopMediator.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

#include "architecture/items/OfferHelper.h"
#include "base/Numbers.h"
#include "configuration/catalogue/OfferContextFactory.h"
#include "economy/PurchaseResult.h"
#include "playfield/IBuilding.h"

namespace {

constexpr std::string_view shopScreen = "ShopScreenMV";
constexpr const char* boughtPopup = "PopupShopPurchasedMV";
constexpr const char* breakthroughPopup = "PopupShopBreakthroughPurchasedMV";
constexpr const char* challengePopup = "PopupShopContractChallengeBoosterPurchasedMV";
constexpr const char* gemsPopup = "PopupShopPurchasedCashMV";
constexpr const char* ticketsPopup = "PopupShopSkipAdsPurchasedMV";
constexpr int32_t shopPopupOrder = 15;

constexpr std::string_view megaDoublers = "Category.Shop.Booster.MegaDoublers";
constexpr std::string_view breakthroughs = "Category.Shop.BreakthroughsOffer";
// These two are prefixes of payment ids: "tollbrook.currency.hc04" counts as a gem pack.
constexpr std::string_view gemPacks = "tollbrook.currency.hc";
constexpr std::string_view ticketPacks = "tollbrook.resource.skipads";

// Returns how much the pack brings for each unit of money, or 0 while the price is unknown.
double ValueOf(const OfferDefinition& pack, const StoreProduct& product) {
  const double price = product.localizedPrice.ToDouble();
  return price > 0 ? double(pack.offeredAmount) / price : 0;
}

// The largest int64_t stands for no end and becomes 0, which the screen's contexts use for an
// offer that never ends.
double SecondsLeft(int64_t ticks) {
  return ticks == std::numeric_limits<int64_t>::max() ? 0 : double(ticks / IClock::ticksPerSecond);
}

}  // namespace

void ShopMediator::PostConstruct() {
  connections += open->Add([this](ShopSection section) { Open(section); });
  connections += allClosed->Add([this] { Leave(); });
  connections += stockChanged->Add([this](const std::vector<std::type_index>&) {
    if (context) FillBalances();
  });
  // Prices can be known from now on, so the tiles are built anew. The returned section is ignored,
  // and the player stays where they are.
  connections += storeInitialized->Add([this] {
    if (context) Fill({});
  });
  // A failure brings no new listings, so updating the store's state and the bundles' availability
  // is enough.
  connections += storeFailed->Add([this](StoreInitializationFailure) {
    if (context) Refresh();
  });
  connections += economySignals->OfferExecuted.Add([this](const EconomyOfferExecutedSignalParams& executed) {
    // BuyForGems passes this object as the owner, which keeps purchases begun elsewhere from being
    // thanked here.
    if (executed.Owner == this) Thank(executed.offerItem);
  });
  // This can arrive while the shop is closed. The popup is shown even then, and only the tiles
  // need the context.
  connections += granted->Add([this](const std::shared_ptr<OfferItem>& offer) {
    const std::string& product = offer->Definition()->paymentIdentifier;
    if (product.starts_with(gemPacks)) {
      if (context) FillMegaDoublers();  // the player may now have enough gems for more of them
      ShowThanks(std::make_shared<OfferItemContext>(offer), gemsPopup);
    }
    if (product.starts_with(ticketPacks)) ShowThanks(std::make_shared<OfferItemContext>(offer), ticketsPopup);
  });
}

// ---- The screen

void ShopMediator::Open(ShopSection section) {
  // Must come before the new context is made: when closing raises allClosed, Leave clears
  // `context`.
  closeScreens->Dispatch();
  context = std::make_shared<ShopScreenContext>();
  context->SelectClose = [this] {
    sounds->PlayCloseMenu();
    closeScreens->Dispatch();
  };
  context->ExecuteOnGoToSubscriptionSelected = [this] {
    closeScreens->Dispatch();
    openSubscription->Dispatch(SubscriptionMenuSender::Shop);
  };
  context->IsTestStore = listings->IsTestStore();
  // The context is filled before the screen opens, so the template finds its parts ready and the
  // final section chosen.
  context->ShopSectionState = int32_t(Fill(section));
  // Refresh uses `context` without a check, so the timer must not outlast it. Leave drops the
  // timer first for that reason.
  timer = updates->Register([this](float) { Refresh(); }, 1);
  openScreen->Dispatch(shopScreen, context);
  sounds->PlayOpenMenu();
}

void ShopMediator::Leave() {
  timer = {};
  context = nullptr;
}

// The section passes through three steps, each of which may replace it, and their order matters. A
// request for Subscription can become StarterPack in the first step, and the second can then turn
// that into SuperCash. Refresh comes last because it updates the tiles made by the steps before
// it.
ShopSection ShopMediator::Fill(ShopSection section) {
  section = FillMembership(section);
  section = FillSpecialOffers(section);
  section = FillResearch(section);
  FillMegaDoublers();
  FillHardCurrency();
  FillSkipAds();
  FillChallengeBooster();
  Refresh();
  return section;
}

void ShopMediator::FillBalances() {
  context->SoftCurrencyStockAmount = resources->GetStockAmount(resources->SoftCurrency());
  context->HardCurrencyStockAmount = resources->GetStockAmount(resources->HardCurrency());
  context->ResearchCurrencyStockAmount = research->AvailableBreakthrough();  // skills are not paid from the stock
}

// Needs a context. It updates existing tiles in place and builds none, so it is cheap enough to
// repeat.
void ShopMediator::Refresh() {
  FillBalances();
  context->InAppStoreState = int32_t(store->State());
  for (const auto& [product, tile] : context->BundleTiles)
    if (const auto& bundle = tile.Get()) {
      // An obstacle can appear or vanish while the screen is open, so it is asked for again each
      // time. The next line reads the value just stored here.
      bundle->Obstacle = bundles->GetObstacle(product);
      bundle->IsAvailable =
          bundle->Obstacle == OfferObstacle::None && store->State() == InAppStoreAdapterState::Initialized;
      bundle->RemainingDuration = SecondsLeft(bundles->GetRemainingDuration(product));
    }
  const auto& booster = context->ContractChallengeBooster.Get();
  if (booster && booster->IsAvailable && challenge->IsChallengeRunning())
    booster->RemainingDuration = SecondsLeft(challenge->GetTotalRunningTimeLeft());
}

// ---- Its parts

ShopSection ShopMediator::FillMembership(ShopSection section) {
  context->IsSubscriptionAvailable =
      !subscriptions->HasActiveSubscription() && subscriptions->IsSubscriptionAvailableForPurchase();
  // The offer is filled in even when the subscription can't be bought. If the definition is
  // missing, the part stays null and the duration keeps its default.
  if (auto* offer = items->Definitions().GetDefinition<OfferDefinition>("Offer.Booster.SubscriptionDoubler")) {
    context->SubscriptionOffer = OfferContextFactory::CreateOfferContext(*offer);
    // If several rewards extend the idle time, the last one gives the duration.
    for (const RewardDefinition* reward : offer->ExecutedRewards())
      if (const auto* extension = dynamic_cast<const IdleTimeExtendDefinition*>(reward->gainDefinition))
        context->SubscriptionIdleTimeExtendDuration = int32_t(extension->extendDuration / IClock::ticksPerSecond);
  }
  const bool isMissing = section == ShopSection::Subscription && !context->IsSubscriptionAvailable;
  return isMissing ? ShopSection::StarterPack : section;
}

ShopSection ShopMediator::FillSpecialOffers(ShopSection section) {
  for (auto& [product, tile] : context->BundleTiles) {
    SpecialOfferDefinition* bundle = bundles->GetOneTimeOffer(product);
    // A bundle without a definition leaves its tile null, and Refresh skips it.
    if (!bundle) continue;
    tile = MakeBundle(*bundle);
    const bool isOnOffer = bundles->GetObstacle(product) == OfferObstacle::None;
    if (!isOnOffer && section == ShopSection::StarterPack) section = ShopSection::SuperCash;
  }
  return section;
}

std::shared_ptr<ShopSpecialOfferContext> ShopMediator::MakeBundle(SpecialOfferDefinition& bundle) {
  const std::string& id = bundle.paymentIdentifier;
  const std::shared_ptr<OfferItem> offer = offers->CreateSingle(&bundle);
  // The store's price text goes into the offer before the tile is built from it. An unlisted
  // product leaves the offer's price text as CreateSingle made it.
  if (const StoreProduct* product = listings->Find(id)) offer->localizedPrice = product->localizedPriceText;
  const auto tile = std::make_shared<ShopSpecialOfferContext>(offer);
  tile->RequiredLanes = bundles->GetRequiredLanes(id);
  tile->ValueFactor = bundles->GetValueFactor(id);
  // Selecting the tile buys nothing yet: it closes the shop and opens the bundle by its id. The
  // capture copies the string, although `id` is a reference.
  tile->SelectOffer = [this, id] {
    closeScreens->Dispatch();
    openBundle->Dispatch(id);
  };
  return tile;
}

bool ShopMediator::HasLab() const {
  // One lab that is active or being upgraded is enough. A lab in another state doesn't count.
  for (const IBuilding& lab : SegmentList<IBuilding>(query->Segments(), KindsOf(SegmentType::ResearchLab)))
    if (lab.GetBuildingState() == BuildingState::UpgradeInProgress || lab.GetBuildingState() == BuildingState::Active)
      return true;
  return false;
}

ShopSection ShopMediator::FillResearch(ShopSection section) {
  context->IsResearchAvailable = HasLab();
  // The offers are filled in without a lab too; the flag above tells the template whether research
  // is available.
  context->ResearchCurrencyOffers->SetOffers(MakeOffers(breakthroughs));
  return section == ShopSection::Research && !context->IsResearchAvailable ? ShopSection::SuperCash : section;
}

void ShopMediator::FillMegaDoublers() { context->MegaDoublerOffers->SetOffers(MakeOffers(megaDoublers)); }

// Makes new offers and tiles at each call, so callers replace a whole list. Each tile's action
// shares ownership of its offer, which therefore lives as long as the action.
ShopMediator::OfferList ShopMediator::MakeOffers(std::string_view category) {
  std::vector<OfferDefinition*> definitions;
  for (OfferDefinition* offer : items->Definitions().GetDefinitions<OfferDefinition>())
    if (offer->IsOfCategory(category)) definitions.push_back(offer);
  OfferList made;
  for (const std::shared_ptr<OfferItem>& offer : offers->Create(definitions)) {
    made.push_back(std::make_shared<ShopOfferContext>(offer));
    made.back()->SelectOffer = [this, offer] { BuyForGems(offer); };
  }
  return made;
}

std::shared_ptr<ShopOfferContext> ShopMediator::MakePaidOffer(const StoreProduct& product,
                                                              OfferDefinition& definition) {
  const std::shared_ptr<OfferItem> offer = offers->CreateSingle(&definition);
  offer->localizedPrice = product.localizedPriceText;
  const auto tile = std::make_shared<ShopOfferContext>(offer);
  // Only the definition is captured, by reference, so it must outlive the tile. The product isn't
  // kept, since its price text is already in the offer.
  tile->SelectOffer = [this, &definition] { buy->Dispatch(definition); };
  return tile;
}

void ShopMediator::FillHardCurrency() {
  std::vector<const StoreProduct*> packs;
  for (const StoreProduct& product : listings->GetAll())
    if (product.kind == ProductKind::Consumable && product.id.find("currency") != product.id.npos)
      packs.push_back(&product);
  // Ordered by price, so the first usable pack is the cheapest and becomes the base for the
  // discounts. Packs of equal price keep the store's order.
  std::stable_sort(packs.begin(), packs.end(),
                   [](const auto* a, const auto* b) { return a->localizedPrice < b->localizedPrice; });
  OfferList tiles;
  double smallestValue = 0;
  for (const StoreProduct* product : packs) {
    OfferDefinition* definition = OfferHelper::FindPaymentOffer(items->Definitions(), product->id);
    // Unusable packs are skipped before one of them could become that base.
    if (!definition || definition->offeredAmount <= 0) continue;
    const auto tile = MakePaidOffer(*product, *definition);
    const double value = ValueOf(*definition, *product);
    if (tiles.empty()) smallestValue = value;
    // If the cheapest pack brings 100 gems for 1.00 and another 600 for 5.00, their values are 100
    // and 120, and the discount is 20. A pack of poorer value gets 0. If the first price is
    // unknown, the base is 0 and the division is skipped.
    if (smallestValue > 0) tile->Discount = std::max(0, RoundHalfEven<int32_t>((value / smallestValue - 1) * 100));
    tile->IsMostPopular = product->id == "tollbrook.currency.hc04";
    tile->IsBestPrice = product->id == "tollbrook.currency.hc06";
    tiles.push_back(tile);
  }
  context->HardCurrencyOffers->SetOffers(std::move(tiles));
}

void ShopMediator::FillSkipAds() {
  const StoreProduct* product = listings->Find("tollbrook.resource.skipads01");
  OfferDefinition* definition = product ? OfferHelper::FindPaymentOffer(items->Definitions(), product->id) : nullptr;
  if (definition && product->isAvailable && definition->offeredAmount > 0)
    context->SkipAdsOffer = MakePaidOffer(*product, *definition);
}

// Uses the first booster definition and the first offer that sells it, then stops. Without either,
// the part isn't set.
void ShopMediator::FillChallengeBooster() {
  auto* booster = items->Definitions().GetDefinitions<ContractChallengeBoosterDefinition>().First();
  if (!booster) return;
  for (OfferDefinition* definition : items->Definitions().GetDefinitions<OfferDefinition>()) {
    if (definition->offeredDefinition != booster) continue;
    const std::shared_ptr<OfferItem> offer = offers->CreateSingle(definition);
    const auto tile = std::make_shared<ShopContractChallengeBoosterOfferContext>(offer);
    tile->IsAvailable = challenge->IsChallengeRunning() && !items->GetItem(booster);
    tile->BoostMultiplier = booster->boostMultiplier;
    tile->SelectOffer = [this, offer] { BuyForGems(offer); };
    context->ContractChallengeBooster = tile;
    return;
  }
}

// ---- Buying

void ShopMediator::BuyForGems(const std::shared_ptr<OfferItem>& offer) {
  offers->UpdateOffer(*offer);
  if (offer->state == OfferState::OK)
    execute->Dispatch(offer, this, PurchaseType::InAppShopMain, {});
  else if (offer->state == OfferState::NoChargeBalance)
    resolveDeficiency->Dispatch(offer, this, [](bool, const EconomyOfferExecutedSignalParams&) {});
}

void ShopMediator::Thank(const std::shared_ptr<OfferItem>& offer) {
  // The executed signal can also carry an offer that wasn't booked, and nothing is thanked for
  // then.
  if (offer->state != OfferState::Booked) return;
  const auto bought = std::make_shared<ShopOfferContext>(offer);
  const OfferDefinition& definition = *offer->Definition();
  const char* popup = boughtPopup;
  if (definition.offeredDefinition == &resources->Breakthroughs()) popup = breakthroughPopup;
  if (const auto* booster = dynamic_cast<const ContractChallengeBoosterDefinition*>(definition.offeredDefinition)) {
    // The popup's price text is reused for the multiplier: 1.5 is shown as "x1.5".
    bought->LocalizedPrice = fmt::format("x{}", booster->boostMultiplier);
    // Closing can lead to Leave, which clears `context`, so the check below has to come after
    // this.
    closeScreens->Dispatch();
    popup = challengePopup;
  }
  if (context) {
    // The old tiles hold offers made before this payment, so both lists are built again for the
    // new balance.
    FillMegaDoublers();
    context->ResearchCurrencyOffers->SetOffers(MakeOffers(breakthroughs));
  }
  ShowThanks(bought, popup);
}

// The popup gets the offer's own context and nothing from the screen's, so it works with the shop
// closed.
void ShopMediator::ShowThanks(const std::shared_ptr<OfferItemContext>& offer, const char* popup) {
  sounds->PlayPurchaseSound();
  createPopup->Dispatch(PopupContextParameters(offer, popup, shopPopupOrder));
}
