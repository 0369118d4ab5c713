/*
 * Credits income to the player and takes payment for plain prices, truck upgrades and offers.
 * Traffic income passes through the cargo bonuses, the skill multiplier and the boosters before it
 * is booked. Plain prices pass through the charge modifications both when they are checked and,
 * except for debug spending, when they are debited, so callers hand in unmodified prices. Booking
 * and debiting money goes out as signals, and the stock is read back through the resource proxy. A
 * purchase that needs the player's consent is sent out with a callback and resumes only when the
 * answer arrives.
 */
#include "economy/EconomyController.h"

#include <fmt/format.h>

#include <algorithm>

#include "architecture/items/OfferHelper.h"
#include "base/Announce.h"
#include "base/Numbers.h"
#include "configuration/ITruckSegmentConfiguration.h"

void EconomyController::PostConstruct() {
  // The handler runs long after this loop has ended, so it keeps its own copy of segmentType. Its
  // connection goes into `incomes`.
  for (const auto& [segmentType, kind] : traffic->All())
    for (const Income& income : kind->incomes)
      incomes += income([this, segmentType = segmentType](const CargoPayment& due) {
        Credit(GetCargoValueModified(due.cargo, segmentType, due.bonus), *due.cargo.CargoResource,
               due.cargo.DeliveryWorldPosition, due.gainType);
      });
}

int64_t IEconomyController::GetUpgradePrice(TruckUpgradeType type, int level,
                                            const ITruckSegmentConfiguration& configuration) {
  // Every type other than Speed is priced from the cargo column. The row is the level before the
  // upgrade: row 3 holds the price that TryUpgradeTruck reports as the purchase of level 4.
  const auto column = type == TruckUpgradeType::Speed ? TruckSegmentConfigType::TruckSpeedUpgradeCost
                                                      : TruckSegmentConfigType::TruckCargoUpgradeCost;
  return Truncate(configuration.GetValue(level, column, 10000));
}

// ---- Earning

void EconomyController::OnMoneyGainedInPosition(int64_t value, Vector2 viewPosition, ResourceDefinition& currency,
                                                bool silent) {
  // Silent gains are boosted just like the others, but MoneyGained is not dispatched for them.
  if (silent)
    AddMoney(boosters->GetBoostedGainAmount(value, currency), currency);
  else
    Credit(value, currency, viewPosition, MoneyGainType::Building);
}

// Expects a gain without boosters, because the boost is applied here. Passing an amount that is
// boosted already would multiply it twice.
void EconomyController::Credit(int64_t gain, ResourceDefinition& currency, Vector2 viewPosition,
                               MoneyGainType gainType) {
  const int64_t credited = boosters->GetBoostedGainAmount(gain, currency);
  // Must come before the dispatch below, which reads the stock amount after the gain.
  AddMoney(credited, currency);
  signals->MoneyGained.Dispatch({credited, &currency, resources->GetStockAmount(currency), viewPosition, gainType});
}

void EconomyController::AddMoney(int64_t amount, ResourceDefinition& currency) {
  book->Dispatch(&currency, amount, nullptr);
}

int64_t EconomyController::GetCargoValueModified(const CargoDeliverySignalParameters& cargo, SegmentType segmentType,
                                                 CargoBonus bonus) const {
  // Delivery adds only the delivery bonus, Drop only the drop bonus, and any other value adds
  // both. With a cargo value of 100, a delivery bonus of 20, a drop bonus of 30, a multiplier of
  // 1.5 and 4 pieces, Delivery gives 120 * 1.5 * 4 = 720, Drop gives 780, and both together give
  // 900.
  int64_t unit = cargo.CargoValue;
  if (bonus != CargoBonus::Drop)
    unit = AddSaturating(unit, cargoManager->GetCargoDeliveryBonus(segmentType, cargo.cargoType, cargo.LocationIndex,
                                                                   cargo.locationType));
  if (bonus != CargoBonus::Delivery)
    unit = AddSaturating(
        unit, cargoManager->GetCargoDropBonus(segmentType, cargo.cargoType, cargo.LocationIndex, cargo.locationType));
  // The skill is applied to one piece and made a whole number before the count multiplies it. A
  // piece worth 5 with a multiplier of 1.5 becomes 7, so 4 pieces give 28 and not 30.
  return MultiplySaturating(ApplySkill(unit, cargo.cargoType), cargo.CargoCount);
}

int64_t EconomyController::ApplySkill(int64_t value, CargoType cargoType) const {
  const double multiplier = skills->GetCargoBoost(cargoType);
  // A skill can only raise the value. A multiplier below 1, or NaN, fails this test; it is logged
  // and the value stays as it was.
  if (multiplier >= 1) return Truncate(double(value) * multiplier);
  LogError(fmt::format("Economy: Cargo Skill Multiplier is {}, this is unexpected value!", multiplier));
  return value;
}

// ---- Prices

int64_t EconomyController::GetFinalPrice(int64_t price, const ResourceDefinition* currency) const {
  return chargeModifications->ModifyAmount(price, currency ? *currency : resources->SoftCurrency());
}

bool EconomyController::CanAfford(int64_t price, const ResourceDefinition* currency) const {
  // Null stands for the soft currency. The resolved currency is passed on, so that stock and price
  // refer to the same one.
  const ResourceDefinition& charged = currency ? *currency : resources->SoftCurrency();
  return resources->GetStockAmount(charged) >= GetFinalPrice(price, &charged);
}

bool EconomyController::CanAfford(const OfferDefinition& offer) const {
  const auto& charges = offer.ChargeDefinitions();
  // Charges with the same fee are added up before the comparison. With 100 in stock, charges of 60
  // and 50 would each pass alone, but their total of 110 fails. An offer without charges is always
  // affordable.
  return std::all_of(charges.begin(), charges.end(), [&](const ChargeDefinition* charge) {
    int64_t total = 0;
    for (const ChargeDefinition* other : charges)
      if (other->feeDefinition == charge->feeDefinition) total = AddSaturating(total, other->feeAmount);
    return items->GetDefinitionTotalStockAmount(charge->feeDefinition) >= total;
  });
}

// ---- Buying

bool EconomyController::TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType,
                                    std::string_view context) {
  // On failure nothing is debited, announced or saved.
  if (!CanAfford(price, currency)) return false;
  Spend(price, currency ? *currency : resources->SoftCurrency(), purchaseType, context);
  FinishPurchase();
  return true;
}

void EconomyController::TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType,
                                    std::string_view context, std::function<void(bool bought)> completed) {
  // Only a price in hard currency that the player can pay now leads to a question. Free,
  // unaffordable and other purchases are settled at once, and `completed` runs before this method
  // returns. `completed` must not be empty, since it is called without a check.
  const bool asksFirst = price > 0 && currency == &resources->HardCurrency() && CanAfford(price, currency);
  if (!asksFirst) return completed(TryPurchase(price, currency, purchaseType, context));
  // TryPurchase checks the price again: the player may have spent the money before the answer.
  confirmSpending->Dispatch(
      price, currency,
      [this, price, currency, purchaseType, context = std::string(context), completed = std::move(completed)](
          bool confirmed) { completed(confirmed && TryPurchase(price, currency, purchaseType, context)); });
}

bool EconomyController::TryUpgradeTruck(TruckUpgradeType type, int level,
                                        const ITruckSegmentConfiguration& configuration, ResourceDefinition* currency) {
  const int64_t price = GetUpgradePrice(type, level, configuration);
  if (!CanAfford(price, currency)) return false;
  // The text carries the level being bought, so an upgrade from level 4 ends in "level_5". This
  // method takes the money but doesn't raise the level itself.
  Spend(price, currency ? *currency : resources->SoftCurrency(),
        type == TruckUpgradeType::Speed ? PurchaseType::UpgradeTruckSpeed : PurchaseType::UpgradeTruckCargo,
        fmt::format("truck_{}_{}_level_{}", configuration.SegmentIndex(), ToName(type), level + 1));
  Announce(signals->Purchase);
  return true;
}

void EconomyController::Spend(int64_t amount, ResourceDefinition& currency, PurchaseType purchaseType,
                              std::string_view context) {
  // Doesn't check the stock: callers test CanAfford first or pass an amount they know is there.
  // Debug spending skips the charge modifications, so exactly the given amount is removed.
  // MoneySpent below reports the amount after this step, not the list price.
  if (purchaseType != PurchaseType::Debug) amount = GetFinalPrice(amount, &currency);
  debit->Dispatch(&items->GetOrCreate<ResourceItem>(&currency), amount, nullptr);
  Announce(signals->MoneySpent, amount, currency, purchaseType, context);
}

// Saves in the next frame, since the caller adds the bought thing only after this call.
void EconomyController::FinishPurchase() {
  Announce(signals->Purchase);
  profileController->Save(false);
}

// ---- Offers

void EconomyController::TryPurchase(OfferDefinition& offer, PurchaseType purchaseType, PurchaseCallback completed,
                                    const void* owner, bool enableHardCurrencyCheck) {
  TryPurchase(offers->CreateSingle(&offer), purchaseType, std::move(completed), owner, enableHardCurrencyCheck);
}

void EconomyController::TryPurchase(const std::shared_ptr<OfferItem>& offer, PurchaseType purchaseType,
                                    PurchaseCallback completed, const void* owner, bool enableHardCurrencyCheck) {
  // Holds the offer by shared pointer, which keeps the item alive until the player answers. A
  // refusal yields a default PurchaseResult without trying the offer.
  const auto purchase = [this, offer, purchaseType, completed = std::move(completed), owner](bool confirmed) {
    const PurchaseResult result = confirmed ? Execute(offer, purchaseType, owner) : PurchaseResult();
    if (completed) completed(result);
  };
  // The state tested below has to be current. An offer that the player can't pay for skips the
  // question and goes straight to Execute.
  offers->Refresh(*offer);
  if (enableHardCurrencyCheck && OfferHelper::IsHardCurrencyChargeOffer(*offer) &&
      offer->state != OfferState::NoChargeBalance)
    confirmOffer->Dispatch(offer, purchase);
  else
    purchase(true);
}

PurchaseResult EconomyController::Execute(const std::shared_ptr<OfferItem>& offer, PurchaseType purchaseType,
                                          const void* owner) {
  OfferExecution done = offers->Execute(*offer);
  // The failed result still carries the offer, so the caller can look at its state. No signal is
  // announced and nothing is saved here.
  if (!done.succeeded) return {false, offer, {}, {}, {}};

  const auto invoices = offer->Invoices();
  // MoneySpent carries a single currency, that of the first invoice. Invoices of 30 and 20 in that
  // currency and 5 in another are reported as 50. Without invoices, or when the first fee is no
  // resource, nothing is reported.
  if (auto* currency = invoices.empty() ? nullptr : dynamic_cast<ResourceDefinition*>(invoices[0]->FeeDefinition())) {
    int64_t spent = 0;
    for (const ChargeInvoice* invoice : invoices)
      if (invoice->FeeDefinition() == currency) spent = AddSaturating(spent, invoice->totalFeeAmount);
    Announce(signals->MoneySpent, spent, *currency, purchaseType, offer->definition->name);
  }

  ItemList changed = done.bookedItems;
  changed.insert(changed.end(), done.debitedItems.begin(), done.debitedItems.end());
  // Executed rewards may touch items that are in neither list, so their items are added too; a
  // reward without an item in stock is skipped. Listeners such as EconomyUpgradesController rely
  // on these classes to drop cached values.
  for (const RewardDefinition* reward : offer->Definition()->ExecutedRewards())
    if (ItemBase* item = items->GetItem(reward->gainDefinition)) changed.push_back(item);
  Announce(*stockChanged, ClassesOf(changed));
  Announce(signals->OfferExecuted,
           EconomyOfferExecutedSignalParams{offer, owner, done.bookedItems, done.rewards, purchaseType});
  FinishPurchase();
  // The lists are moved out only here, because the signal above still needs them.
  return {true, offer, std::move(done.bookedItems), std::move(done.debitedItems), std::move(done.rewards)};
}

// ---- Lacking money

bool EconomyController::IsDeficiencyAvailable(const ResourceDefinition* currency) const {
  return currency == &resources->HardCurrency();
}

void EconomyController::ResolvePriceDeficiency(int64_t totalFee, ResourceDefinition* currency,
                                               std::function<void(bool resolved)> completed) {
  const bool isAffordable = CanAfford(totalFee, currency);
  // Reports true at once if the price is affordable, and false at once if the currency can't be
  // topped up. Otherwise the listener calls back later. No money is taken here. The dereference
  // below relies on IsDeficiencyAvailable, which rejects null.
  if (isAffordable || !IsDeficiencyAvailable(currency))
    completed(isAffordable);
  else
    resolveDeficiency->Dispatch(totalFee, *currency, completed);
}

// ---- Others

bool EconomyController::HasSpentAmount(Decimal minimum, Decimal maximum, int64_t period) const {
  const PlayerProfile& player = *profile->Profile();
  const int64_t now = clock->Ticks();
  // For an account no older than the period, the recent sum would cover its whole history, so the
  // answer is no.
  if (now - player.creationTimestamp.UtcTicks() <= period || player.consumedProductStates.empty()) return false;
  Decimal total, recent;
  for (const ConsumedProductState& product : player.consumedProductStates) {
    total = total + product.PriceInUsd;
    if (now - product.PurchaseTick <= period) recent = recent + product.PriceInUsd;
  }
  // The minimum applies to all purchases, the maximum only to those within the period. With a
  // minimum of 20 and a maximum of 5, spending 25 long ago and 3 recently gives 28 and 3, hence
  // true; 10 recently instead of 3 gives false.
  return total >= minimum && recent <= maximum;
}

void EconomyController::RemoveAllMoney(LocationType locationType) {
  ResourceDefinition& currency = resources->GetLocationResourceDefinition(locationType);
  // The Debug type keeps Spend from modifying the amount, so the whole stock is debited even while
  // a discount runs.
  Spend(resources->GetStockAmount(currency), currency, PurchaseType::Debug,
        locationType == LocationType::Event ? "debug_remove_all_tropical_island_currency"
                                            : "debug_remove_all_soft_currency");
}
