#pragma once
#include "architecture/items/IItemManager.h"
#include "architecture/items/IOfferController.h"
#include "architecture/items/ItemContexts.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "engine/GameTime.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/ProfileSignals.h"
#include "runtime/IInAppListingProvider.h"
#include "runtime/InAppSignals.h"
#include "runtime/PopupSignals.h"

// The popup's content: the offer that the player can't pay, and the pack of gems that covers the gap, if there is one.
struct DeficiencyPopupContext final : BindingContext {
  Property<std::shared_ptr<OfferItemContext>> Offer{this, "Offer"};
  Property<std::shared_ptr<OfferItemContext>> ResolveOffer{this, "ResolveOffer"};
  Property<bool> IsTestStore{this, "IsTestStore"};
  Action SelectClose{this, "SelectClose"};
};

// Helps a player who lacks gems: offers the smallest pack of the shop that has enough, and continues the first purchase
// once the pack is paid. Other currencies can't be bought here.
class DeficiencyMediator {
 public:
  void PostConstruct();

 private:
  enum class Outcome { Bought, NotBought, Rejected };
  struct Deficiency {
    const DefinitionBase* wanted = nullptr;  // the offer that the player can't pay; null for a plain price
    OfferDefinition* pack = nullptr;
    std::function<void(Outcome)> ended;  // called at most once
    bool isBeingBought = false;
    double boughtAt = 0;
  };
  using Pending = std::shared_ptr<Deficiency>;

  void ResolveOffer(const std::shared_ptr<OfferItem>& offer, const void* owner, const DeficiencyCallback& callback);
  void ResolvePrice(int64_t totalFee, ResourceDefinition& currency, const std::function<void(bool)>& callback);
  int64_t MissingGems(OfferItem& offer) const;
  std::shared_ptr<OfferItem> FindPack(int64_t missing) const;
  void Propose(std::shared_ptr<OfferItemContext> unpaid, const std::shared_ptr<OfferItem>& pack, Deficiency deficiency);
  // Returns true when the store has not answered for so long that the player may try again.
  bool IsForgotten(const Deficiency& deficiency) const;
  // Removes the first matching deficiency from `pending` and returns it, or nullptr when there is none.
  Pending Take(const std::function<bool(const Deficiency&)>& isMeant);
  // Ends the deficiency that waits for this pack: its payment failed, was cancelled, or is delayed.
  void GiveUp(const StoreProduct& product);
  void EndAll();

  Inject<GameTime> time;
  Inject<IItemManager> items;
  Inject<IOfferController> offers;
  Inject<IResourceProxy> resources;
  Inject<IInAppListingProvider> listings;
  Inject<IProfileSignals> profileSignals;
  Inject<ClearSegmentsSignal> segmentsCleared;
  Inject<ResolveOfferDeficiencySignal> offerDeficiency;
  Inject<ResolvePriceDeficiencySignal> priceDeficiency;
  Inject<EconomyExecuteOfferItemSignal> execute;
  Inject<ShopExecutePaymentOfferSignal> buy;
  Inject<InAppPurchaseStateSignal> purchaseState;
  Inject<InAppPurchaseOfferExecutedSignal> granted;
  Inject<InAppPurchaseDelayedSignal> delayed;
  Inject<CreatePopupSignal> createPopup;
  Inject<ClosePopupSignal> closePopup;

  std::vector<Pending> pending;
  Connections connections;
};
