#pragma once
#include <memory>
#include <vector>

#include "base/Signal.h"

class ISegment;
class OfferItem;

// The player tapped offers on a locked port: its screen sells them.
struct OpenSeaPortSegmentUnlockScreenSignal : Signal<ISegment&, const std::vector<std::shared_ptr<OfferItem>>&> {};
