/*
 * Holds the data that the shop's template binds to, as one screen context with a part for each
 * section. ShopMediator makes a new screen context at each opening, fills its parts and refreshes
 * the values that change with time. Properties are bound by the names given in their initializers,
 * so a renamed string breaks its binding in the template. Parts that depend on definitions or on
 * store listings can stay null.
 */
#pragma once
#include "configuration/catalogue/CatalogueContexts.h"
#include "gui/hud/HudSignals.h"
#include "shop/offers/OneTimeOfferProxy.h"

// What the shop's screen shows. The template finds the part to begin with by `Section`.

struct ShopOfferContext final : OfferItemContext {
  explicit ShopOfferContext(std::shared_ptr<OfferItem> offer);
  Property<int32_t> Discount{this, "Discount"};  // percent more gems for the money than in the cheapest pack
  Property<bool> IsMostPopular{this, "IsMostPopular"};
  Property<bool> IsBestPrice{this, "IsBestPrice"};
};

struct ShopSpecialOfferContext final : OfferItemContext {
  explicit ShopSpecialOfferContext(std::shared_ptr<OfferItem> offer);
  // True when there is no obstacle and the store is initialized, so it can be false while Obstacle
  // is None.
  Property<bool> IsAvailable{this, "IsAvailable"};
  Property<OfferObstacle> Obstacle{this, "Obstacle"};
  // This and ValueFactor are set when the tile is made, and the periodic refresh leaves them
  // alone.
  Property<int32_t> RequiredLanes{this, "RequiredLanes"};
  Property<int32_t> ValueFactor{this, "ValueFactor"};
  Property<double> RemainingDuration{this, "RemainingDuration"};  // seconds; 0 when it never ends
};

struct ShopContractChallengeBoosterOfferContext final : OfferItemContext {
  explicit ShopContractChallengeBoosterOfferContext(std::shared_ptr<OfferItem> offer);
  // True if the challenge was running and the player had no booster when the tile was made.
  Property<bool> IsAvailable{this, "IsAvailable"};
  Property<float> BoostMultiplier{this, "BoostMultiplier"};
  // Seconds, updated only while IsAvailable is set and the challenge runs.
  Property<double> RemainingDuration{this, "RemainingDuration"};
};

struct ShopSectionContext : BindingContext {
  explicit ShopSectionContext(ShopSection section) : Section(this, "Section", int32_t(section)) {}
  Property<int32_t> Section;
};

struct ShopOffersCollectionContext final : ShopSectionContext {
  using ShopSectionContext::ShopSectionContext;
  // Replace the list through this method, since the two properties below are derived from its
  // first element.
  void SetOffers(std::vector<std::shared_ptr<ShopOfferContext>> offers);

  List<std::shared_ptr<ShopOfferContext>> OfferItems{this, "OfferItems"};
  Property<std::shared_ptr<ShopOfferContext>> FirstOfferItem{this, "FirstOfferItem"};
  Property<std::shared_ptr<ChargeItemInvoiceContext>> FirstChargeInvoice{this, "FirstChargeInvoice"};
};

struct ShopScreenContext final : BindingContext {
  template <class T>
  using Part = Property<std::shared_ptr<T>>;
  static std::shared_ptr<ShopOffersCollectionContext> Collection(ShopSection section) {
    return std::make_shared<ShopOffersCollectionContext>(section);
  }

  // The section to open at, which can differ from the one asked for. It is set once per opening,
  // so a later refill doesn't move the player.
  Property<int32_t> ShopSectionState{this, "ShopSectionState"};
  Property<int32_t> InAppStoreState{this, "InAppStoreState"};
  Property<bool> IsTestStore{this, "IsTestStore"};
  Property<int64_t> SoftCurrencyStockAmount{this, "SoftCurrencyStockAmount"};
  Property<int64_t> HardCurrencyStockAmount{this, "HardCurrencyStockAmount"};
  Property<int64_t> ResearchCurrencyStockAmount{this, "ResearchCurrencyStockAmount"};

  Part<ShopOffersCollectionContext> HardCurrencyOffers{this, "HardCurrencyOffers", Collection(ShopSection::SuperCash)};
  Part<ShopOffersCollectionContext> MegaDoublerOffers{this, "MegaDoublerOffers", Collection(ShopSection::Booster)};
  Part<ShopOffersCollectionContext> ResearchCurrencyOffers{this, "ResearchCurrencyOffers",
                                                           Collection(ShopSection::Research)};
  // Null unless the store lists the product as available and a definition offers a positive amount
  // of it.
  Part<ShopOfferContext> SkipAdsOffer{this, "SkipAdsOffer"};

  Part<ShopSectionContext> SpecialOffers{this, "SpecialOffers",
                                         std::make_shared<ShopSectionContext>(ShopSection::StarterPack)};
  // Ties a payment id to the tile that shows it.
  struct BundleTile {
    std::string_view product;
    Part<ShopSpecialOfferContext> offer;  // null when the sheets lack the bundle
  };
  // `this` is the screen context here, so the tiles are bound as its own properties,
  // SpecialOffer01 to SpecialOffer06. Pairing an id with another name moves that bundle to another
  // place on the screen.
  BundleTile BundleTiles[6] = {
      {"tollbrook.special.bundle01", {this, "SpecialOffer01"}},
      {"tollbrook.special.bundle02", {this, "SpecialOffer02"}},
      {"tollbrook.special.bundle03", {this, "SpecialOffer03"}},
      {"tollbrook.special.bundle04", {this, "SpecialOffer04"}},
      {"tollbrook.special.bundle05", {this, "SpecialOffer05"}},
      {"tollbrook.special.bundle06", {this, "SpecialOffer06"}},
  };

  Part<ShopSectionContext> Challenge{this, "Challenge",
                                     std::make_shared<ShopSectionContext>(ShopSection::ContractChallenge)};
  // Null when no booster is defined or no offer sells it.
  Part<ShopContractChallengeBoosterOfferContext> ContractChallengeBooster{this, "ContractChallengeBooster"};

  Part<ShopSectionContext> Membership{this, "Membership",
                                      std::make_shared<ShopSectionContext>(ShopSection::Subscription)};
  // False as well when the player already has an active subscription.
  Property<bool> IsSubscriptionAvailable{this, "IsSubscriptionAvailable"};
  Part<OfferDefinitionContext> SubscriptionOffer{this, "SubscriptionOffer"};
  Property<int32_t> SubscriptionIdleTimeExtendDuration{this, "SubscriptionIdleTimeExtendDuration"};  // seconds
  // True while a research lab is active or being upgraded.
  Property<bool> IsResearchAvailable{this, "IsResearchAvailable"};

  Action SelectClose{this, "SelectClose"};
  Action ExecuteOnGoToSubscriptionSelected{this, "ExecuteOnGoToSubscriptionSelected"};
};
