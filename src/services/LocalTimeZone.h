#pragma once
#include "services/ITimeZone.h"

// As the machine is set.
class LocalTimeZone final : public ITimeZone {
 public:
  int64_t OffsetAt(int64_t utcTicks) const override;
};
