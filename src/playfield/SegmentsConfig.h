#pragma once
#include "base/Context.h"

// For the playfield's context: segments, locations and their views. The modules of the segment kinds bind ISegment and
// ISegmentViewMediator by kind, and those of traffic a TrafficKind.
class SegmentsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
