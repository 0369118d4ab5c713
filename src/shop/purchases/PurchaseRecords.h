#pragma once
#include "engine/Clock.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "runtime/IAnalytics.h"
#include "runtime/InAppSignals.h"
#include "runtime/PopupSignals.h"
#include "services/IStore.h"
#include "shop/purchases/CurrencyFormats.h"
#include "shop/purchases/PriceConversionService.h"

class IDefinitionManager;

// These commands record and report each step of a purchase. InAppStoreAdapter grants the goods.

class RecordInAppPurchaseStatisticsCommand {
 public:
  void Execute(const StoreProduct& product, InAppPurchaseState state);

 private:
  Inject<IProfileModel> profile;
};

class TryNotifyPurchaseErrorCommand {
 public:
  void Execute(const StoreProduct& product, InAppPurchaseState state);

 private:
  Inject<IDefinitionManager> definitions;
  Inject<CreatePopupSignal> createPopup;
};

// Tells the player that a paid product will arrive later. The failure popup would say that nothing was paid.
class NotifyPurchaseDelayedCommand {
 public:
  void Execute(const StoreProduct& product);

 private:
  Inject<CreatePopupSignal> createPopup;
};

class ConvertInAppStateProductCurrencyCommand {
 public:
  void Execute(const StoreProduct& product, InAppPurchaseState state, CommandToken token);

 private:
  Inject<IPriceConversionService> conversion;
  Inject<IAnalyticsErrorConsumer> errors;
  Inject<InAppPurchaseStateCurrencyConvertedSignal> converted;
};

// The next two commands run when the price in dollars is known.

class InAppPurchaseNotifyAnalyticsCommand {
 public:
  void Execute(const StoreProduct& product, InAppPurchaseState state, Decimal priceInUsd);

 private:
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<IProfileModel> profile;
};

class StoreConsumedProductInProfileCommand {
 public:
  void Execute(const StoreProduct& product, InAppPurchaseState state, Decimal priceInUsd);

 private:
  Inject<IProfileModel> profile;
  Inject<IProfileController> progress;
  Inject<IClock> clock;
};

// Fetches the exchange rate of the store's currency before the first purchase needs it.
class ConvertOwnedProductsCurrencyCommand {
 public:
  void Execute(std::span<const StoreProduct> products);

 private:
  Inject<IPriceConversionService> conversion;
  Inject<IAnalyticsErrorConsumer> errors;
};

class NotifyAnalyticsAppleRestoreCommand {
 public:
  void Execute() { analytics->ReceiveEvent("InApp_Apple_Restore_Initiated"); }

 private:
  Inject<IAnalyticsEventReceiver> analytics;
};

class NotifyAnalyticsAppleRestoreResultCommand {
 public:
  void Execute(bool succeeded) {
    analytics->ReceiveEvent(succeeded ? "InApp_Apple_Restore_Success" : "InApp_Apple_Restore_Failed");
  }

 private:
  Inject<IAnalyticsEventReceiver> analytics;
};

class ModifyLocalizedPriceStringCommand {
 public:
  void Execute(std::string_view isoCurrencyCode, Decimal price, float factor,
               const std::function<void(const std::string&)>& callback);

 private:
  Inject<CurrencyFormats> formats;
};
