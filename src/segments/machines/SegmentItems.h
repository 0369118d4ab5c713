#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "states/Enumerations.h"

class SegmentItem;

// The player's item of the segment that stands there, booked when it is asked for the first time. None for one that the
// catalogue does not know. Stations, ports and airports find theirs so.
SegmentItem* GetSegmentItem(IItemManager& items, BookItemSignal& book, SegmentType segmentType, int segmentIndex,
                            int locationIndex, LocationType locationType);
