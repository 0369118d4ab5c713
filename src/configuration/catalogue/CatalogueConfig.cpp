/*
 * Binds the catalogue's singletons and supplies its definitions: the provider runs a
 * CatalogueBuilder, keeps the list until Definitions hands it out, and copies the payment rewards
 * into the shared PaymentRewards.
 */
#include "configuration/catalogue/CatalogueConfig.h"

#include "configuration/catalogue/CatalogueBuilder.h"
#include "configuration/catalogue/ItemManagerDataProvider.h"
#include "engine/Clock.h"

namespace {

class DefinitionManagerDataProvider final : public IDefinitionManagerDataProvider {
 public:
  void Initialize() override {
    CatalogueBuilder builder(*context, *input, clock->Ticks(), lastId);
    definitions = builder.Build();
    *paymentRewards = builder.GetPaymentRewards();
  }
  std::vector<std::unique_ptr<DefinitionBase>> Definitions() override {
    // Handing out the list leaves the member empty, so another call without Initialize builds the
    // catalogue again.
    if (definitions.empty()) Initialize();
    return std::move(definitions);
  }

 private:
  Inject<Context> context;
  Inject<CatalogueInput> input;
  Inject<PaymentRewards> paymentRewards;
  Inject<IClock> clock;
  std::vector<std::unique_ptr<DefinitionBase>> definitions;
  // Lives longer than a single builder, so a rebuild can go on counting instead of starting over.
  int64_t lastId = 1;
};

}  // namespace

void CatalogueConfig::Configure(Context& context) {
  context.Bind<CatalogueInput>().To<CatalogueInput>().AsSingleton();
  context.Bind<CarriedRecords>().To<CarriedRecords>().AsSingleton();
  context.Bind<PaymentRewards>().To<PaymentRewards>().AsSingleton();
  context.Bind<IDefinitionManagerDataProvider>().To<DefinitionManagerDataProvider>().AsSingleton();
  context.Bind<IItemManagerDataProvider>().To<ItemManagerDataProvider>().AsSingleton();
}
