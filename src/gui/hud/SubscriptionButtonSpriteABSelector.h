#pragma once
#include <string>
#include <vector>

#include "configuration/IControlConfiguration.h"
#include "engine/Controls.h"
#include "runtime/IAnalytics.h"

// Gives the membership's button one of several pictures: the sheets choose, to find out which one people like best.
class SubscriptionButtonSpriteABSelector final : public Component {
 public:
  void Describe(Members& m) override;
  void Start() override;

 private:
  Inject<IControlConfiguration> configuration;
  Inject<IAnalyticsErrorConsumer> errors;
  std::vector<std::string> sprites;
  Image* image = nullptr;
};
