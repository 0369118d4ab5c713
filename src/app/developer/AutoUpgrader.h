#pragma once
#include <string>

#include "engine/Scene.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"

// Buys one level after the other at the location on screen, whatever is there to upgrade, until it is switched off.
class AutoUpgrader final : public Component {
 public:
  static constexpr int defaultIntervalInMilliseconds = 500;
  static inline std::string intervalText;  // as typed in the developer menu; the default when it is no number

  static void Toggle(Scene& scene);
  void Enabled() override { Run(UpgradeAll()); }

 private:
  Routine UpgradeAll();
  static int IntervalInMilliseconds();
  void UpgradeOne(int locationIndex);

  Inject<ILocationMediator> locations;
};
