/*
 * Drives a booster menu that is divided into pages. PostConstruct is the one public entry, so all
 * other work has to start from the injected signals, the timer or callbacks held by rows and
 * popups. Opening, page changes and refreshes work on the same state: one shared context, the
 * currency of the page and a map of rows that are kept between refreshes.
 */
#pragma once
#include <map>

#include "configuration/ISubscriptionConfiguration.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IBoosterProxy.h"
#include "economy/IChargeModificationProxy.h"
#include "economy/IOneTimeOfferProxy.h"
#include "economy/IResourceProxy.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "engine/Clock.h"
#include "gui/boosts/BoosterContexts.h"
#include "gui/hud/HudSignals.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"

// Shows the boosters of a currency: those that are running, with their remaining time, and those in stock. Starts
// boosters, or leads the player to a place to get them.
class BoosterMenuMediator {
 public:
  void PostConstruct();

 private:
  using Row = std::shared_ptr<BoosterMenuItemContext>;
  using Rows = BoosterMenuContext::Rows;

  void Open(BoosterMenuPage page);
  std::shared_ptr<BoosterMenuContext> MakeContext();
  void ShowPage(BoosterMenuPage page);
  void Refresh();
  void Leave();

  void ShowKinds();
  Rows Kinds();
  // Returns a reference to the shared pointer itself, so assigning to the result replaces the
  // stored row. A std::map leaves its nodes in place, so a reference into it survives the
  // insertion of other rows.
  Row& RowOf(EntityDefinition& booster);
  std::function<void()> WayTo(const BoosterMenuItemContext& row);
  bool IsStored(const EntityDefinition& booster) const;
  // Both pointers start null, which stands for "no bundle found". They are plain pointers to
  // definitions and own nothing, so check them before use.
  struct Bundled {
    const SpecialOfferDefinition* offer = nullptr;
    EntityDefinition* booster = nullptr;
  };
  Bundled FindBundled(const EntityDefinition& booster) const;

  void ShowStock();
  Row StockRow(EntityDefinition& booster);
  void AskForAmount(const BoosterMenuItemContext& row);
  void SendToShop(const BoosterMenuItemContext& row);

  void ShowDiscount();

  void ShowSuperBuildingBooster();
  void AskForSuperBuildingBoosters();
  void UseSuperBuildingBoosters(SuperBuildingConfirmUsagePopupContext& popup);
  // Being const, it can write the chosen amount to the popup but can't reassign the mediator's own
  // fields.
  void Select(SuperBuildingConfirmUsagePopupContext& popup, int32_t amount) const;

  void OpenPopup(ContextPointer popup, const char* name);
  void OpenShop();

  Inject<IClock> clock;
  Inject<IItemManager> items;
  Inject<IBoosterProxy> boosters;
  Inject<ISuperBuildingBoosterProxy> superBuildingBoosters;
  Inject<IResourceProxy> resources;
  Inject<ISubscriptionsController> subscriptions;
  Inject<ISubscriptionConfiguration> subscriptionConfiguration;
  Inject<IUpdateController> updates;
  Inject<IUISoundPlayer> sounds;
  Inject<OpenBoosterMenuSignal> open;
  Inject<AllUiScreensClosedSignal> allClosed;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<CreatePopupSignal> createPopup;
  Inject<OpenShopSignal> openShop;
  Inject<OpenIdleGainsOverviewSignal> openOverview;
  Inject<OpenProfitBoosterMenuSignal> openProfitBoosters;
  Inject<OpenSubscriptionMenuSignal> openSubscription;
  Inject<IChargeModificationProxy> discounts;
  Inject<OpenDiscountPopupSignal> openDiscount;
  Inject<IOneTimeOfferProxy> bundles;
  Inject<OpenOneTimeOfferSignal> openBundle;
  Inject<ActivateBoostersSignal> activate;
  Inject<SuperBuildingBoostActivatedSignal> activateSuperBuildingBooster;

  std::shared_ptr<BoosterMenuContext> context;   // null until the menu is first opened
  // Null at first, so code that dereferences it has to run after a page has been chosen.
  ResourceDefinition* currency = nullptr;        // the currency of the page
  // The key is the address of the definition, so a definition must outlive its entry, and two
  // definitions with equal contents would get separate rows.
  std::map<const EntityDefinition*, Row> kinds;  // rows are reused, so that a button isn't replaced while it is pressed
  Connection timer;                              // while the menu is open
  Connections connections;
};
