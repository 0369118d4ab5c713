/*
 * Binds one shared object each for the catalogue, the items, their controller and plain offers.
 */
#include "architecture/items/ItemsConfig.h"

#include "architecture/items/DefinitionManager.h"
#include "architecture/items/ItemManager.h"
#include "architecture/items/ItemsController.h"
#include "architecture/items/OfferController.h"

void ItemsConfig::Configure(Context& context) {
  context.Bind<IDefinitionManager>().To<DefinitionManager>().AsSingleton().CrossContext();
  context.Bind<IItemManager>().To<ItemManager>().AsSingleton().CrossContext();
  context.Bind<IItemsController>().To<ItemsController>().AsSingleton().CrossContext();
  // Bound under its own class, so a request for IOfferController is not answered by this binding.
  context.Bind<OfferController>().To<OfferController>().AsSingleton().CrossContext();
}
