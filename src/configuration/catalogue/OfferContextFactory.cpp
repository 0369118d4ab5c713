/*
 * Wraps an offer in a context, then swaps the general definition contexts inside it for ones made
 * for idle time extensions or boosters. Definitions of other kinds keep the context they had.
 */
#include "configuration/catalogue/OfferContextFactory.h"

#include "configuration/catalogue/CatalogueContexts.h"

namespace OfferContextFactory {

std::shared_ptr<OfferDefinitionContext> CreateOfferContext(OfferDefinition& offer) {
  auto context = std::make_shared<OfferDefinitionContext>(offer);
  CreateSpecificContexts(*context);
  return context;
}

void CreateSpecificContexts(OfferDefinitionContext& offer) {
  offer.OfferedDefinition = GetSpecificDefinitionContext(offer.OfferedDefinition);
  // The list has all rewards, including the grouped ones.
  for (const auto& reward : offer.Rewards)
    reward->GainDefinition = GetSpecificDefinitionContext(reward->GainDefinition);
}

std::shared_ptr<DefinitionBaseContext> GetSpecificDefinitionContext(
    const std::shared_ptr<DefinitionBaseContext>& general) {
  // A null context gives a null definition, both casts then give null, and the null context is
  // returned as it came.
  DefinitionBase* definition = general ? general->model : nullptr;
  if (auto* extension = dynamic_cast<IdleTimeExtendDefinition*>(definition))
    return std::make_shared<IdleTimeExtendDefinitionContext>(*extension);
  // Boosters are recognised by their component, not by a class of their own.
  auto* entity = dynamic_cast<EntityDefinition*>(definition);
  if (entity && entity->GetEntityComponent<BoosterComponentDefinition>())
    return std::make_shared<BoosterDefinitionContext>(*entity);
  return general;
}

}  // namespace OfferContextFactory
