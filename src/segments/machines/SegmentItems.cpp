/*
 * Searches the catalogue for the definition that matches all four parts of a place, and turns it
 * into the player's item.
 */
#include "segments/machines/SegmentItems.h"

#include "configuration/catalogue/WorldDefinitions.h"

SegmentItem* GetSegmentItem(IItemManager& items, BookItemSignal& book, SegmentType segmentType, int segmentIndex,
                            int locationIndex, LocationType locationType) {
  for (SegmentDefinition* definition : items.Definitions().GetDefinitions<SegmentDefinition>()) {
    if (definition->segmentType != segmentType || definition->segmentIndex != segmentIndex ||
        definition->locationIndex != locationIndex || definition->locationType != locationType)
      continue;
    if (auto* item = items.GetItem<SegmentItem>(definition)) return item;
    // Booking is expected to create the item, so it is looked up again afterwards. If there is
    // still none, the caller gets nullptr.
    book.Dispatch(definition, 1, nullptr);
    return items.GetItem<SegmentItem>(definition);
  }
  return nullptr;
}
