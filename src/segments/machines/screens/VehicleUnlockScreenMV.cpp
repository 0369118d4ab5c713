/*
 * Sells from a list of offers and closes the screen once a purchase succeeds. Created() must run
 * before AttachTo(), because it makes the `sale` context that AttachTo() fills; a selected offer
 * then goes through Buy() to the attached fleet.
 */
#include "segments/machines/screens/VehicleUnlockScreenMV.h"

#include "engine/ContextHolder.h"

void VehicleUnlockScreenMV::Created() {
  sale = std::make_shared<VehicleUnlockScreenContext>();
  sale->VehicleColor = vehicleColors.Of(0);
  sale->Close = [this] { CloseWindow(); };
  ContextHolder::Of(Object()).SetContext(sale);
  Keep(sale->OfferSelected.Add([this](const OfferItemContext& selected) { Buy(*selected.model->Definition()); }));
  Keep(stockChanged->Add([this](auto&&...) {
    if (IsActive()) sale->UpdateOffers(*offerController);
  }));
}

void VehicleUnlockScreenMV::AttachTo(VehicleFleet& shown, const OfferItems& offers, std::string_view thumbnail) {
  fleet = shown;
  sale->Thumbnail = std::string(thumbnail);
  sale->SetOffers(offers);
  sale->UpdateOffers(*offerController);
}

void VehicleUnlockScreenMV::Buy(OfferDefinition& offer) {
  if (!fleet) return;
  // The answer comes late when the player is asked first.
  fleet->TryPurchaseItem(offer, [screen = Handle<VehicleUnlockScreenMV>(*this)](bool isBought) {
    // The screen may be gone when the answer arrives, hence the handle. A failed purchase leaves
    // it open.
    if (isBought && screen) screen->WindowClosed.Dispatch();
  });
}
