#pragma once
#include <string_view>

// Remembers that an event has happened, and when it first did. Names are compared without regard to letter case.
class IMetricProxy {
 public:
  virtual ~IMetricProxy() = default;
  virtual bool ContainsMetricState(std::string_view name) const = 0;
  // Doesn't save the profile: the metric is written with the next save.
  virtual void SaveMetricState(std::string_view name) = 0;
};
