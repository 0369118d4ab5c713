#pragma once
#include <string>
#include <vector>

#include "configuration/IControlConfiguration.h"
#include "engine/Controls.h"
#include "runtime/IAnalytics.h"

// Chooses one of several pictures for the membership's button. The index is configured, to test which picture players
// like best.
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
