/*
 * Keeps named metrics in the profile, each with the tick of its first save, and compares their
 * names without regard to case.
 */
#include "economy/MetricProxy.h"

#include <algorithm>

#include "engine/Strings.h"

bool MetricProxy::ContainsMetricState(std::string_view name) const {
  const auto& metrics = profile->Profile()->metricStates;
  return std::any_of(metrics.begin(), metrics.end(),
                     [name](const MetricState& metric) { return EqualsIgnoringCase(metric.Name, name); });
}

void MetricProxy::SaveMetricState(std::string_view name) {
  // A repeated save keeps the first entry and its time.
  if (ContainsMetricState(name)) return;
  MetricState metric;
  metric.CreatedTicks = clock->Ticks();
  metric.Name = name;
  profile->Profile()->metricStates.push_back(std::move(metric));
}
