#include "shop/purchases/InAppConfig.h"

#include "architecture/items/Offers.h"
#include "shop/purchases/PurchaseRecords.h"

namespace {

class ShopExecutePaymentOfferCommand {
 public:
  void Execute(OfferDefinition& offer) {
    if (const StoreProduct* product = listings->Find(offer.paymentIdentifier)) adapter->Purchase(*product);
  }

 private:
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
  context.OnSignal<InAppPurchaseStateCurrencyConvertedSignal>()
      .Run<InAppPurchaseNotifyAnalyticsCommand, StoreConsumedProductInProfileCommand>();
  context.OnSignal<RequestModifiedLocalizedPriceStringSignal>().Run<ModifyLocalizedPriceStringCommand>();
}
