#pragma once
#include <set>

#include "configuration/IOfferConfigurations.h"
#include "gui/hud/HudElementHandler.h"
#include "playfield/ILocationProxy.h"
#include "playfield/ISpecialEventProxy.h"
#include "runtime/IInAppStoreAdapter.h"
#include "runtime/IUpdateController.h"
#include "shop/offers/OneTimeOfferProxy.h"

struct HudSpecialOffersContext final : BindingContext {
  List<std::shared_ptr<OfferDefinitionMenuContext>> OneTimeOffers{this, "OneTimeOffers"};
};

// Payment identifiers of the bundles that the player has opened from the HUD in this run. The HUD hides their icons,
// except at an event's location.
struct TappedOffers {
  std::set<std::string> ids;
};

// Shows icons of the bundles that the player can buy now. An event's location shows the event's bundles instead.
class HudSpecialOffersHandler final : public HudElementHandler<HudSpecialOffersContext, &HudContext::SpecialOffers> {
  void Begin() override;
  void Refresh();
  bool Qualifies(const SpecialOfferDefinition& offer) const;

  Inject<OneTimeOfferProxy> bundles;
  Inject<ISpecialEventProxy> events;
  Inject<ISpecialOfferConfiguration> configuration;
  Inject<IInAppStoreAdapter> store;
  Inject<ILocationProxy> location;
  Inject<IUpdateController> updates;
  Inject<OpenOneTimeOfferSignal> openOffer;
  Inject<TappedOffers> tapped;

  std::vector<SpecialOfferDefinition*> observed;  // by priority
  bool hidesTapped = true;
  size_t most = 0;
};
