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
  mutable ResourceDefinition* definition = nullptr;  // from the first question on
};

class SkipAdsController final : public ISkipAdsController {
 public:
  void ShowRV(RVContext context, std::function<void(RVResult)> callback) override;

 private:
  Inject<SkipAdsProxy> skipAds;
  Inject<IAdsController> ads;
  Inject<IProfileController> profile;
  Inject<DebitItemSignal> debit;
  Inject<SkipAdSpentSignal> spent;
  Inject<GameTime> time;
  double pauseEnd = 0;
};

// Tells that a ticket was used, for a moment, in front of whatever it was used for.
class SkipAdSpentNotice {
 public:
  void PostConstruct();

 private:
  Inject<Scene> scene;
  Inject<IUpdateController> updates;
  Inject<SkipAdSpentSignal> spent;
  std::unique_ptr<CanvasFacade<DefaultMV>> notice;
  Connection listener;
  Connection end;
};
