#pragma once
#include "architecture/items/ItemContexts.h"

// Lets screens show of an offer's boosters and idle time extensions what they do.
namespace OfferContextFactory {

std::shared_ptr<OfferDefinitionContext> CreateOfferContext(OfferDefinition& offer);
// Replaces the contexts of what is offered and rewarded.
void CreateSpecificContexts(OfferDefinitionContext& offer);
// The given one when its definition has no context of its own.
std::shared_ptr<DefinitionBaseContext> GetSpecificDefinitionContext(
    const std::shared_ptr<DefinitionBaseContext>& general);

}  // namespace OfferContextFactory
