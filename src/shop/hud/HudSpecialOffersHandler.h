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

// What the player has looked at in this run, by payment identifier: the HUD leaves it out.
struct TappedOffers {
  std::set<std::string> ids;
};

// The icons of the bundles that the player can have now. On an event's location those of the event.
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
