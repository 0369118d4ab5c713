#pragma once
#include "services/ITimeZone.h"

// Uses the time zone of this machine.
class LocalTimeZone final : public ITimeZone {
 public:
  int64_t OffsetAt(int64_t utcTicks) const override;
};
