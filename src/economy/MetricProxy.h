/*
 * Declares a store of named, time-stamped metrics that holds its data in the profile, not in
 * itself.
 */
#pragma once
#include "economy/IMetricProxy.h"
#include "engine/Clock.h"
#include "profile/IProfileModel.h"

class MetricProxy final : public IMetricProxy {
 public:
  bool ContainsMetricState(std::string_view name) const override;
  void SaveMetricState(std::string_view name) override;

 private:
  Inject<IClock> clock;
  Inject<IProfileModel> profile;
};
