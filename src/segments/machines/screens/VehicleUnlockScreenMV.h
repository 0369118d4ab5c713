#pragma once
#include "architecture/items/IOfferController.h"
#include "architecture/items/OfferItemsCollectionContext.h"
#include "configuration/catalogue/BookingSignals.h"
#include "gui/ScreenMV.h"
#include "segments/machines/VehicleColors.h"
#include "segments/machines/VehicleFleet.h"

struct VehicleUnlockScreenContext final : OfferItemsCollectionContext {
  Property<std::string> Thumbnail{this, "Thumbnail"};
  Property<Color> VehicleColor{this, "VehicleColor"};
  Action Close{this, "Close"};
};

// The screen that sells the first vehicle of a locked station, port or airport, and thereby unlocks it. Each kind of
// segment has its own template.
class VehicleUnlockScreenMV final : public ScreenMV {
 public:
  void AttachTo(VehicleFleet& shown, const OfferItems& offers, std::string_view thumbnail = {});

  void Describe(Members& m) override { m("vehicleColors", vehicleColors); }
  void Created() override;

 private:
  void Buy(OfferDefinition& offer);

  Inject<IOfferController> offerController;
  Inject<ItemsStockChangedSignal> stockChanged;

  VehicleColors vehicleColors;
  std::shared_ptr<VehicleUnlockScreenContext> sale;
  Handle<VehicleFleet> fleet;  // segments can be made anew at any time
};
