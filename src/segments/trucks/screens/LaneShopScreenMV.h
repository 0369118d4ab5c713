#pragma once
#include "architecture/items/IOfferController.h"
#include "architecture/items/OfferItemsCollectionContext.h"
#include "configuration/catalogue/BookingSignals.h"
#include "gui/ScreenMV.h"
#include "playfield/ILocationMediator.h"
#include "segments/trucks/ITruckLoadingAreaManager.h"

struct LaneShopScreenContext final : OfferItemsCollectionContext {
  Property<bool> IsEventLocation{this, "IsEventLocation"};
  Property<bool> IsYard{this, "IsYard"};  // the first lane, which unlocks a whole area
  Property<int32_t> YardNumber{this, "YardNumber"};
  Action Close{this, "Close"};
};

// Sells the next lane of a truck area; the first one unlocks the area.
class LaneShopScreenMV final : public ScreenMV {
 public:
  Property<std::string> laneNumberString{this, "laneNumberString"};

  void AttachTo(int laneNumber, ITruckLoadingAreaManager& seller, const OfferItems& shown);

  void Created() override;

 private:
  void Buy(const std::shared_ptr<OfferItem>& offer);

  Inject<ILocationMediator> locations;
  Inject<IOfferController> offerController;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<LanePurchasedSignal> lanePurchased;

  std::shared_ptr<LaneShopScreenContext> shop;
  Handle<ITruckLoadingAreaManager> area;  // segments can be made anew at any time
  int LaneNumber = 0;
};
