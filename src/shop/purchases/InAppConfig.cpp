#include "shop/purchases/InAppConfig.h"

#include "architecture/items/Offers.h"
#include "engine/Error.h"
#include "shop/purchases/PurchaseRecords.h"

namespace {

class ShopExecutePaymentOfferCommand {
 public:
  void Execute(OfferDefinition& offer) {
    if (const StoreProduct* product = listings->Find(offer.paymentIdentifier)) return adapter->Purchase(*product);
    errors->ConsumeError(Error::FromMessage(
        "InAppStoreAdapter.Purchase: Received null purchaseble. Purchase can't be processed.", true));
  }

 private:
  Inject<IAnalyticsErrorConsumer> errors;
  Inject<IInAppListingProvider> listings;
  Inject<IInAppStoreAdapter> adapter;
};

}  // namespace

void InAppConfig::Configure(Context& context) {
  context.Bind<IInAppListingProvider, InAppListingListingProvider>().To<InAppListingListingProvider>().AsSingleton();
  context.Bind<IInAppStoreAdapter, InAppStoreAdapter>().To<InAppStoreAdapter>().AsSingleton();
  context.Bind<IPriceConversionService>().To<PriceConversionService>().AsSingleton();
  context.Bind<CurrencyFormats>().To<CurrencyFormats>().AsSingleton();
  context.OnSignal<ShopExecutePaymentOfferSignal>().Run<ShopExecutePaymentOfferCommand>();
  context.OnSignal<InAppOwnedProductsLoadedSignal>().Run<ConvertOwnedProductsCurrencyCommand>();
  context.OnSignal<InAppPurchaseStateSignal>()
      .Run<RecordInAppPurchaseStatisticsCommand, TryNotifyPurchaseErrorCommand,
           ConvertInAppStateProductCurrencyCommand>();
  context.OnSignal<InAppPurchaseDelayedSignal>().Run<NotifyPurchaseDelayedCommand>();
  context.OnSignal<InAppPurchaseStateCurrencyConvertedSignal>()
      .Run<InAppPurchaseNotifyAnalyticsCommand, StoreConsumedProductInProfileCommand>();
  context.OnSignal<InAppAppleRestoreInitiatedSignal>().Run<NotifyAnalyticsAppleRestoreCommand>();
  context.OnSignal<InAppAppleRestoreResultSignal>().Run<NotifyAnalyticsAppleRestoreResultCommand>();
  context.OnSignal<RequestModifiedLocalizedPriceStringSignal>().Run<ModifyLocalizedPriceStringCommand>();
}
