#pragma once
#include "architecture/items/OfferController.h"
#include "economy/IChargeModificationProxy.h"

// Makes and executes offers in the playfield's context. Their prices, shown and paid, include the running discounts.
class OfferControllerAdapter final : public IOfferController {
 public:
  std::vector<std::shared_ptr<OfferItem>> Create(const std::vector<OfferDefinition*>& definitions,
                                                 int16_t limitOffset) override;
  std::shared_ptr<OfferItem> CreateSingle(OfferDefinition* definition, int64_t count, double share,
                                          int16_t limitOffset) override;
  void UpdateOffer(OfferItem& offer, std::optional<int64_t> count, std::optional<double> share) override;
  void UpdateOfferState(OfferItem& offer) override { plainOffers->UpdateOfferState(offer); }
  // The player pays the present price, which may differ from the one that was shown.
  OfferExecution Execute(OfferItem& offer) override;

 private:
  void ModifyOffer(OfferItem& offer);

  Inject<OfferController> plainOffers;
  Inject<IChargeModificationProxy> chargeModifications;
};

// For the playfield's context.
class OffersConfig final : public Config {
 public:
  void Configure(Context& context) override {
    context.Bind<IOfferController>().To<OfferControllerAdapter>().AsSingleton();
  }
};
