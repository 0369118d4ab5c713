#pragma once
#include <string>

#include "engine/Scene.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"

// Buys one upgrade after the other at the location on screen, until it is switched off.
class AutoUpgrader final : public Component {
 public:
  static constexpr int defaultIntervalInMilliseconds = 500;
  static inline std::string intervalText;  // as typed in the developer menu; if it is no number, the default is used

  static void Toggle(Scene& scene);
  void Enabled() override { Run(UpgradeAll()); }

 private:
  Routine UpgradeAll();
  static int IntervalInMilliseconds();
  void UpgradeOne(int locationIndex);

  Inject<ILocationMediator> locations;
};
