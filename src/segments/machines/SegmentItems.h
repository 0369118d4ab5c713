#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "states/Enumerations.h"

class SegmentItem;

// Returns the player's item of the segment at a place, and books the item first if the player has none. Returns nullptr
// if the catalogue does not know the segment.
SegmentItem* GetSegmentItem(IItemManager& items, BookItemSignal& book, SegmentType segmentType, int segmentIndex,
                            int locationIndex, LocationType locationType);
