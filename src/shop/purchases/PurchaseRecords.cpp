/*
 * Reacts to the steps of a purchase with statistics, popups, analytics and a profile record. The
 * product's price is first converted to dollars, which may finish in a later frame, and a second
 * signal then carries the dollar price on to the commands that need it. The commands hold no state
 * of their own: what lasts goes to the profile, and exchange rates stay with the conversion
 * service.
 */
#include "shop/purchases/PurchaseRecords.h"

#include <limits>

#include "architecture/items/OfferHelper.h"
#include "base/Log.h"
#include "configuration/catalogue/OfferContextFactory.h"
#include "engine/Error.h"

namespace {

constexpr int32_t purchaseFailedOrder = 210;

Error NoConversion() {
  return Error(
      "ConvertPurchaseCurrencyCommand: Error during currency conversion. Successful purchase haven't been converted "
      "properly.");
}

}  // namespace

// Counts completed purchases alone, and stops at the largest int32_t, where one more step would
// overflow.
void RecordInAppPurchaseStatisticsCommand::Execute(const StoreProduct&, InAppPurchaseState state) {
  int32_t& made = profile->Profile()->analyticsState.InAppPurchasesMade;
  if (state == InAppPurchaseState::PurchaseCompleted && made < std::numeric_limits<int32_t>::max()) ++made;
}

void TryNotifyPurchaseErrorCommand::Execute(const StoreProduct& product, InAppPurchaseState state) {
  if (state != InAppPurchaseState::PurchaseFailed) return;
  OfferDefinition* offer = OfferHelper::FindPaymentOffer(*definitions, product.id);
  // A product without a payment offer has nothing to show in the popup, so the failure passes
  // silently.
  if (!offer) return;
  Guarded("TryNotifyPurchaseErrorCommand: Error while trying to NotifyPurchaseError", [&] {
    createPopup->Dispatch(PopupContextParameters(OfferContextFactory::CreateOfferContext(*offer),
                                                 "PopupShopPurchaseFailedMV", purchaseFailedOrder));
  });
}

// Needs no offer, so the popup also appears for a product that the definitions don't know.
void NotifyPurchaseDelayedCommand::Execute(const StoreProduct&) {
  createPopup->Dispatch(PopupContextParameters(nullptr, "PopupShopPurchaseDelayedMV", purchaseFailedOrder, true));
}

// The callback owns the token until the rate arrives. A price of 5.00 at a rate of 1.2 is passed
// on as 6.00 dollars; without a rate only the error is reported, and no converted signal follows.
void ConvertInAppStateProductCurrencyCommand::Execute(const StoreProduct& product, InAppPurchaseState state,
                                                      CommandToken token) {
  // `product` is copied, since the store may change its records before the exchange rate arrives.
  conversion->TryGetConversion(
      product.isoCurrencyCode, [this, product, state, keepAlive = std::move(token)](const PriceConversionData* rate) {
        if (rate)
          converted->Dispatch(product, state, product.localizedPrice * Decimal::FromDouble(rate->value));
        else
          errors->ConsumeError(NoConversion());
      });
}

void InAppPurchaseNotifyAnalyticsCommand::Execute(const StoreProduct& product, InAppPurchaseState state,
                                                  Decimal priceInUsd) {
  analytics->ReceiveInAppEvent(product.id, state, ToText(priceInUsd));
  if (state == InAppPurchaseState::PurchaseCompleted && product.kind == ProductKind::Subscription)
    analytics->ReceiveEvent("InApp_Subscription", product.storeId, 1);
  if (profile->Profile()->analyticsState.InAppPurchasesMade == 1)
    analytics->ReceiveEvent("InApp_FirstInAppMade", product.storeId, 1);
}

void StoreConsumedProductInProfileCommand::Execute(const StoreProduct& product, InAppPurchaseState state,
                                                   Decimal priceInUsd) {
  if (state != InAppPurchaseState::PurchaseCompleted) return;
  profile->Profile()->consumedProductStates.push_back({product.id, priceInUsd, clock->Ticks()});
  progress->Save(false);
}

// Asks for the first product's currency only. Success needs no action here, because the service
// keeps the rate itself.
void ConvertOwnedProductsCurrencyCommand::Execute(std::span<const StoreProduct> products) {
  if (products.empty()) return;
  conversion->TryGetConversion(products.front().isoCurrencyCode, [this](const PriceConversionData* rate) {
    if (!rate) errors->ConsumeError(NoConversion());
  });
}

// Calls back before it returns. A price of 10 with a factor of 0.5 is formatted as 5.
void ModifyLocalizedPriceStringCommand::Execute(std::string_view isoCurrencyCode, Decimal price, float factor,
                                                const std::function<void(const std::string&)>& callback) {
  callback(formats->Format(isoCurrencyCode, float(price.ToDouble()) * factor));
}
