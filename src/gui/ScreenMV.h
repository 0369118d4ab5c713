#pragma once
#include "architecture/CanvasMV.h"
#include "runtime/sound/ISound.h"

// The base class of view models of management screens. A signal opens such a screen, and a button closes it. See
// Screens.h.
class ScreenMV : public CanvasMV {
 public:
  Signal<> WindowClosed;  // closes all screens

  void ModelUpdate(float) override {}
  // Called each time the screen opens. Overrides call this function, too, unless the screen opens without a sound.
  void Enabled() override { sounds->PlayOpenMenu(); }

 protected:
  // Called by close buttons.
  void CloseWindow() {
    sounds->PlayCloseMenu();
    WindowClosed.Dispatch();
  }
  Inject<IUISoundPlayer> sounds;
};
