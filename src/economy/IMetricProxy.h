#pragma once
#include <string_view>

// Remembers for good that something has happened, and when it first did. Letter case makes no difference.
class IMetricProxy {
 public:
  virtual ~IMetricProxy() = default;
  virtual bool ContainsMetricState(std::string_view name) const = 0;
  // Written with the next save; whoever can't wait asks for one.
  virtual void SaveMetricState(std::string_view name) = 0;
};
