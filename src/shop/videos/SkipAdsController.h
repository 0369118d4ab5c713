/*
 * Declares the ticket stock, the choice between ticket and video, and the notice for a used
 * ticket. The controller and the notice don't know each other: SkipAdSpentSignal links them.
 */
#pragma once
#include "architecture/CanvasFacade.h"
#include "architecture/items/IItemManager.h"
#include "architecture/items/Resources.h"
#include "configuration/catalogue/BookingSignals.h"
#include "engine/GameTime.h"
#include "engine/Scene.h"
#include "gui/OverlayCanvases.h"
#include "profile/IProfileController.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/IUpdateController.h"

class SkipAdsProxy final : public ISkipAdsProxy {
 public:
  ResourceDefinition& SkipAdsDefinition() const;
  ResourceItem* SkipAdsItem() const;
  int64_t GetSkipAdsStockAmount() const override;

 private:
  Inject<IItemManager> items;
  // Mutable, so that the const getters can fill it when first asked.
  mutable ResourceDefinition* definition = nullptr;  // null until the first call
};

class SkipAdsController final : public ISkipAdsController {
 public:
  void ShowRV(RVContext context, std::function<void(RVResult)> callback) override;

 private:
  // The class and not its interface, because ShowRV also needs SkipAdsItem, which is not an
  // override.
  Inject<SkipAdsProxy> skipAds;
  Inject<IAdsController> ads;
  Inject<IProfileController> profile;
  Inject<DebitItemSignal> debit;
  Inject<SkipAdSpentSignal> spent;
  Inject<GameTime> time;
  // In the same real seconds as GameTime. At 0 the first call is not held back.
  double pauseEnd = 0;
};

// Shows for a moment that a ticket was used, in front of everything else.
class SkipAdSpentNotice {
 public:
  void PostConstruct();

 private:
  Inject<Scene> scene;
  Inject<IUpdateController> updates;
  Inject<SkipAdSpentSignal> spent;
  // Owns the notice on the screen. Setting it to null destroys it.
  std::unique_ptr<CanvasFacade<DefaultMV>> notice;
  Connection listener;
  Connection end;
};
