#pragma once
#include "architecture/items/ItemContexts.h"

// Makes contexts of offers in which screens can show the details of boosters and idle time extensions.
namespace OfferContextFactory {

std::shared_ptr<OfferDefinitionContext> CreateOfferContext(OfferDefinition& offer);
// Replaces the general contexts of the offered definition and of the rewards by specific ones.
void CreateSpecificContexts(OfferDefinitionContext& offer);
// Returns the specific context of a definition, or `general` when there is no specific one.
std::shared_ptr<DefinitionBaseContext> GetSpecificDefinitionContext(
    const std::shared_ptr<DefinitionBaseContext>& general);

}  // namespace OfferContextFactory
