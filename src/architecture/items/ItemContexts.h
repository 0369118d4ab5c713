#pragma once
#include "architecture/items/Entities.h"
#include "architecture/items/Offers.h"
#include "engine/BindingContext.h"

// Definitions, items and offers in the form that canvases show. A context copies the shown values when it is created.
// Its owner must call Update when they may have changed.

struct DefinitionBaseContext : BindingContext {
  explicit DefinitionBaseContext(DefinitionBase& definition);
  // Returns an empty context when `definition` is null; an element that shows it is hidden.
  static std::shared_ptr<DefinitionBaseContext> Of(DefinitionBase* definition);

  Property<std::string> Type{this, "Type"};  // name of the definition's class
  Property<std::string> Asset{this, "Asset"};
  Property<std::string> LocalizationTag{this, "LocalizationTag"};
  DefinitionBase* const model;
};

struct ChargeDefinitionContext : DefinitionBaseContext {
  explicit ChargeDefinitionContext(ChargeDefinition& charge);
  Property<std::shared_ptr<DefinitionBaseContext>> FeeDefinition{this, "FeeDefinition"};
  Property<int64_t> FeeAmount{this, "FeeAmount"};
};

struct RewardDefinitionContext : DefinitionBaseContext {
  explicit RewardDefinitionContext(RewardDefinition& reward);
  Property<std::shared_ptr<DefinitionBaseContext>> GainDefinition{this, "GainDefinition"};
  Property<float> GainAmount{this, "GainAmount"};
};

struct OfferDefinitionContext : DefinitionBaseContext {
  explicit OfferDefinitionContext(OfferDefinition& offer);
  Property<std::shared_ptr<DefinitionBaseContext>> OfferedDefinition{this, "OfferedDefinition"};
  List<std::shared_ptr<ChargeDefinitionContext>> ChargeDefinitions{this, "ChargeDefinitions"};
  Property<int64_t> OfferedAmount{this, "OfferedAmount"};
  Property<std::string> PaymentIdentifier{this, "PaymentIdentifier"};
  // The rewards that are shown to the player.
  List<std::shared_ptr<RewardDefinitionContext>> Rewards{this, "Rewards"};
  // The same rewards, with one context for each thing that is gained. It shows the sum.
  List<std::shared_ptr<RewardDefinitionContext>> RewardsGrouped{this, "RewardsGrouped"};
};

struct ItemBaseContext : BindingContext {
  virtual void Update(ItemBase& item) = 0;
};

struct ResourceItemContext final : ItemBaseContext {
  explicit ResourceItemContext(ResourceItem& item);
  // Shows 0 until the first Update, which sets the item to show.
  explicit ResourceItemContext(ResourceDefinition& definition);
  void Update(ItemBase& item) override;

  Property<std::shared_ptr<DefinitionBaseContext>> Definition{this, "Definition"};
  Property<int64_t> StockAmount{this, "StockAmount"};
  ResourceItem* model = nullptr;
  ResourceDefinition* resourceDefinition;
};

struct ChargeItemContext final : ItemBaseContext {
  explicit ChargeItemContext(ChargeItem& item);
  void Update(ItemBase&) override {}

  Property<std::shared_ptr<ChargeDefinitionContext>> Definition{this, "Definition"};
  ChargeItem* const model;
};

struct RewardItemContext final : ItemBaseContext {
  explicit RewardItemContext(RewardItem& item);
  void Update(ItemBase&) override {}

  Property<float> GainedAmount{this, "GainedAmount"};
  RewardItem* const model;
};

struct ChargeItemInvoiceContext final : BindingContext {
  explicit ChargeItemInvoiceContext(const ChargeInvoice& invoice);
  void Update(const ChargeInvoice& invoice);

  Property<std::shared_ptr<DefinitionBaseContext>> FeeDefinition{this, "FeeDefinition"};
  Property<int64_t> TotalFeeAmount{this, "TotalFeeAmount"};
  Property<int64_t> TotalStockAmount{this, "TotalStockAmount"};
  Property<int64_t> DeficiencyAmount{this, "DeficiencyAmount"};  // positive when the player lacks that much
};

struct OfferItemContext : ItemBaseContext {
  explicit OfferItemContext(std::shared_ptr<OfferItem> offer);
  void Update(ItemBase& item) override;

  Property<std::string> LocalizedPrice{this, "LocalizedPrice"};
  Property<std::shared_ptr<OfferDefinitionContext>> Definition{this, "Definition"};
  List<std::shared_ptr<ChargeItemInvoiceContext>> Invoices{this, "Invoices"};
  Property<std::shared_ptr<ChargeItemInvoiceContext>> FirstChargeInvoice{this, "FirstChargeInvoice"};
  Property<OfferState> State{this, "State"};
  Property<bool> Bookable{this, "Bookable"};
  Property<int64_t> TotalAmount{this, "TotalAmount"};
  Action SelectOffer{this, "SelectOffer", [this] { OfferSelected.Dispatch(*this); }};
  Signal<OfferItemContext&> OfferSelected;
  const std::shared_ptr<OfferItem> model;
};

struct OfferDefinitionMenuContext final : OfferDefinitionContext {
  using OfferDefinitionContext::OfferDefinitionContext;
  Action SelectClose{this, "SelectClose", [this] { CloseSelected.Dispatch(*this); }};
  Signal<OfferDefinitionMenuContext&> CloseSelected;
};

struct OfferItemMenuContext final : OfferItemContext {
  using OfferItemContext::OfferItemContext;
  Action SelectClose{this, "SelectClose", [this] { CloseSelected.Dispatch(*this); }};
  Signal<OfferItemMenuContext&> CloseSelected;
};
