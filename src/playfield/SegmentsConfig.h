#pragma once
#include "base/Context.h"

// For the playfield's context: segments, locations and their views. The modules of the segment kinds bind ISegment and
// ISegmentViewMediator by kind.
class SegmentsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
