#pragma once
#include "architecture/items/IItemManager.h"
#include "architecture/items/IOfferController.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "economy/research/IResearchModel.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "runtime/IInAppListingProvider.h"
#include "runtime/IInAppStoreAdapter.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/IUpdateController.h"
#include "runtime/InAppSignals.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"
#include "shop/offers/OneTimeOfferProxy.h"
#include "shop/screen/ShopContexts.h"

// The shop: gems, bundles and tickets for real money, boosters and breakthroughs for gems.
class ShopMediator {
 public:
  void PostConstruct();

 private:
  void Open(ShopSection section);
  void Leave();
  // Each function fills the screen or a part of it. Those with a `section` return where the screen begins: there, or at
  // another section when the wanted one has nothing to offer.
  ShopSection Fill(ShopSection section);
  ShopSection FillMembership(ShopSection section);
  ShopSection FillSpecialOffers(ShopSection section);
  ShopSection FillResearch(ShopSection section);
  void FillHardCurrency();
  void FillMegaDoublers();
  void FillSkipAds();
  void FillChallengeBooster();
  void FillBalances();
  void Refresh();

  std::shared_ptr<ShopSpecialOfferContext> MakeBundle(SpecialOfferDefinition& bundle);
  using OfferList = std::vector<std::shared_ptr<ShopOfferContext>>;
  OfferList MakeOffers(std::string_view category);
  std::shared_ptr<ShopOfferContext> MakePaidOffer(const StoreProduct& product, OfferDefinition& definition);
  bool HasLab() const;
  void BuyForGems(const std::shared_ptr<OfferItem>& offer);
  void Thank(const std::shared_ptr<OfferItem>& offer);
  void ShowThanks(const std::shared_ptr<OfferItemContext>& offer, const char* popup);

  Inject<IItemManager> items;
  Inject<IOfferController> offers;
  Inject<OneTimeOfferProxy> bundles;
  Inject<ISubscriptionsController> subscriptions;
  Inject<IInAppStoreAdapter> store;
  Inject<IInAppListingProvider> listings;
  Inject<IResourceProxy> resources;
  Inject<IResearchModel> research;
  Inject<IPlayfieldQuery, LocationType::Generic> query;
  Inject<IContractChallengeProxy> challenge;
  Inject<IUISoundPlayer> sounds;
  Inject<IUpdateController> updates;
  Inject<IEconomySignals> economySignals;
  Inject<OpenShopSignal> open;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<InAppStoreInitializeSuccessSignal> storeInitialized;
  Inject<InAppStoreInitializeFailSignal> storeFailed;
  Inject<InAppPurchaseOfferExecutedSignal> granted;
  Inject<ShopExecutePaymentOfferSignal> buy;
  Inject<EconomyExecuteOfferItemSignal> execute;
  Inject<ResolveOfferDeficiencySignal> resolveDeficiency;
  Inject<OpenOneTimeOfferSignal> openBundle;
  Inject<OpenSubscriptionMenuSignal> openSubscription;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<AllUiScreensClosedSignal> allClosed;
  Inject<CreatePopupSignal> createPopup;

  std::shared_ptr<ShopScreenContext> context;  // while the shop is open
  Connection timer;
  Connections connections;
};
