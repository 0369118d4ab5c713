#pragma once
#include "base/Context.h"

// Binds segments, locations and their views in the playfield's context. The modules of the segment kinds bind ISegment
// and ISegmentViewMediator by kind, and those of traffic also a TrafficKind.
class SegmentsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
