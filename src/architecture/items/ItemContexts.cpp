/*
 * Copies definitions, items, invoices and offers into the bindable properties of their contexts.
 * The context of an offer builds one for its definition, which in turn builds those of the charges
 * and rewards and merges the rewards into groups. Values that can change, such as stock, fees and
 * state, are copied by Update, which several constructors also call for the first copy. The
 * contexts keep plain pointers to definitions and items, so these must outlive them; only the
 * offer item is held by a shared pointer.
 */
#include "architecture/items/ItemContexts.h"

#include <algorithm>

#include "architecture/items/OfferHelper.h"

namespace {

using RewardContexts = std::vector<std::shared_ptr<RewardDefinitionContext>>;

// The cast needs no check, because a RewardDefinitionContext can only be built from a
// RewardDefinition and passes it on as its model.
DefinitionBase* GainOf(const RewardDefinitionContext& reward) {
  return static_cast<RewardDefinition*>(reward.model)->gainDefinition;
}

// A null definition fails the cast just as one that is not an entity does, so both give nullptr.
const CategoryComponentDefinition* CategoriesOf(DefinitionBase* definition) {
  const auto* entity = dynamic_cast<EntityDefinition*>(definition);
  return entity ? entity->GetEntityComponent<CategoryComponentDefinition>() : nullptr;
}

// One common id is enough: {3, 7} and {7, 9} match. Definitions without categories match nothing
// here, so Group can only merge them when they are the same definition.
bool ShareCategory(DefinitionBase* one, DefinitionBase* other) {
  const auto* categories = CategoriesOf(one);
  const auto* others = CategoriesOf(other);
  if (!categories || !others) return false;
  const auto& ids = others->categoryDefinitionIds;
  return std::any_of(categories->categoryDefinitionIds.begin(), categories->categoryDefinitionIds.end(),
                     [&ids](int64_t id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); });
}

// Boosters of the same category are one group, whatever their durations.
RewardContexts Group(const RewardContexts& rewards) {
  RewardContexts groups;
  for (const auto& reward : rewards) {
    DefinitionBase* gain = GainOf(*reward);
    // A group with exactly this gain is preferred. Only if there is none may the reward join an
    // earlier group that merely shares a category.
    auto group = std::find_if(groups.begin(), groups.end(), [gain](const auto& g) { return GainOf(*g) == gain; });
    if (group == groups.end())
      group =
          std::find_if(groups.begin(), groups.end(), [gain](const auto& g) { return ShareCategory(GainOf(*g), gain); });
    // A group is represented by its first reward, and later ones are compared with that one alone.
    // Gains with the categories {1}, {1, 2} and {2}, in this order, therefore make two groups: the
    // second joins the first, but the third shares nothing with {1}.
    if (group == groups.end())
      groups.push_back(reward);
    else
      (*group)->GainAmount = (*group)->GainAmount + reward->GainAmount;
  }
  return groups;
}

}  // namespace

DefinitionBaseContext::DefinitionBaseContext(DefinitionBase& definition) : model(&definition) {
  Type = definition.ClassName();
  Asset = definition.asset;
  LocalizationTag = definition.localizationTag;
}

std::shared_ptr<DefinitionBaseContext> DefinitionBaseContext::Of(DefinitionBase* definition) {
  // Makes the plain base context whatever the class of the definition, so the charges or rewards
  // of a nested definition are not copied along.
  return definition ? std::make_shared<DefinitionBaseContext>(*definition) : nullptr;
}

ChargeDefinitionContext::ChargeDefinitionContext(ChargeDefinition& charge) : DefinitionBaseContext(charge) {
  FeeDefinition = Of(charge.feeDefinition);
  FeeAmount = charge.feeAmount;
}

RewardDefinitionContext::RewardDefinitionContext(RewardDefinition& reward) : DefinitionBaseContext(reward) {
  GainDefinition = Of(reward.gainDefinition);
  GainAmount = reward.gainAmount;
}

OfferDefinitionContext::OfferDefinitionContext(OfferDefinition& offer) : DefinitionBaseContext(offer) {
  OfferedDefinition = Of(offer.offeredDefinition);
  OfferedAmount = offer.offeredAmount;
  PaymentIdentifier = offer.paymentIdentifier;
  std::vector<std::shared_ptr<ChargeDefinitionContext>> charges;
  for (ChargeDefinition* charge : offer.ChargeDefinitions())
    charges.push_back(std::make_shared<ChargeDefinitionContext>(*charge));
  ChargeDefinitions = std::move(charges);
  RewardContexts rewards;
  // Internal rewards are granted but not shown. ItemsController::Reward leaves them out of its
  // result too.
  for (RewardDefinition* reward : offer.ExecutedRewards())
    if (!reward->isInternal) rewards.push_back(std::make_shared<RewardDefinitionContext>(*reward));
  // Has to come before the move below, which takes the contents of `rewards`.
  RewardsGrouped = Group(rewards);
  Rewards = std::move(rewards);
}

// The other constructor leaves `model` null, so this Update adopts the item and copies its stock.
ResourceItemContext::ResourceItemContext(ResourceItem& item) : ResourceItemContext(*item.Definition()) { Update(item); }

ResourceItemContext::ResourceItemContext(ResourceDefinition& definition) : resourceDefinition(&definition) {
  Definition = DefinitionBaseContext::Of(&definition);
}

void ResourceItemContext::Update(ItemBase& item) {
  // The first ResourceItem to arrive is adopted. From then on its stock is shown, whichever item
  // is passed. Until then, items of other classes are ignored.
  if (!model) {
    model = dynamic_cast<ResourceItem*>(&item);
    if (!model) return;
    resourceDefinition = model->Definition();
  }
  StockAmount = model->stockAmount;
}

ChargeItemContext::ChargeItemContext(ChargeItem& item) : model(&item) {
  Definition = std::make_shared<ChargeDefinitionContext>(*item.Definition());
}

RewardItemContext::RewardItemContext(RewardItem& item) : model(&item) { GainedAmount = float(item.gainedAmount); }

ChargeItemInvoiceContext::ChargeItemInvoiceContext(const ChargeInvoice& invoice) {
  // Set once and left alone by Update, because OfferItemContext::Update finds the matching invoice
  // by this definition.
  FeeDefinition = DefinitionBaseContext::Of(invoice.FeeDefinition());
  Update(invoice);
}

void ChargeItemInvoiceContext::Update(const ChargeInvoice& invoice) {
  TotalFeeAmount = invoice.totalFeeAmount;
  TotalStockAmount = invoice.totalStockAmount;
  DeficiencyAmount = invoice.DeficiencyAmount();
}

OfferItemContext::OfferItemContext(std::shared_ptr<OfferItem> offer) : model(std::move(offer)) {
  LocalizedPrice = model->localizedPrice;
  Definition = std::make_shared<OfferDefinitionContext>(*model->Definition());
  // The set of shown invoices is fixed here. Update changes their amounts, but adds and removes
  // none, and it leaves the price and the definition as they are.
  std::vector<std::shared_ptr<ChargeItemInvoiceContext>> invoices;
  for (const ChargeInvoice* invoice : model->Invoices())
    invoices.push_back(std::make_shared<ChargeItemInvoiceContext>(*invoice));
  // Shares its context with the first entry of the list, so one update changes both. It stays
  // empty for an offer without invoices.
  if (!invoices.empty()) FirstChargeInvoice = invoices.front();
  Invoices = std::move(invoices);
  OfferItemContext::Update(*model);
}

void OfferItemContext::Update(ItemBase& item) {
  auto* offer = dynamic_cast<OfferItem*>(&item);
  if (!offer) return;
  State = offer->state;
  // Narrower than what Execute accepts: a Purchased offer can still be executed, but is not
  // bookable.
  Bookable = offer->state == OfferState::OK;
  TotalAmount = OfferHelper::GetTotalAmount(*offer);
  // Invoices that a discount has lowered to 0 are updated too, so allInvoices is searched.
  for (const auto& shown : Invoices)
    for (const ChargeInvoice& invoice : offer->allInvoices)
      if (shown->FeeDefinition->model == invoice.FeeDefinition()) shown->Update(invoice);
}
