#pragma once
#include "architecture/items/IItemManager.h"
#include "architecture/items/IItemsController.h"
#include "architecture/items/IOfferController.h"
#include "engine/Clock.h"

// Offers at their normal price. The shop's IOfferController wraps this one and adds the current discounts.
class OfferController final : public IOfferController {
 public:
  std::vector<std::shared_ptr<OfferItem>> Create(const std::vector<OfferDefinition*>& definitions,
                                                 int16_t limitOffset) override;
  std::shared_ptr<OfferItem> CreateSingle(OfferDefinition* definition, int64_t count, double share,
                                          int16_t limitOffset) override;
  void UpdateOffer(OfferItem& offer, std::optional<int64_t> count, std::optional<double> share) override;
  void UpdateOfferState(OfferItem& offer) override;
  OfferExecution Execute(OfferItem& offer) override;

 private:
  Inject<IItemManager> items;
  Inject<IItemsController> controller;
  Inject<IClock> clock;
};
