#pragma once
#include "architecture/CanvasMV.h"
#include "runtime/sound/ISound.h"

// The base of the view models of management screens, which a signal opens and their button closes. See Screens.h.
class ScreenMV : public CanvasMV {
 public:
  Signal<> WindowClosed;  // all screens are closed on it

  void ModelUpdate(float) override {}
  // Each time it opens. Whoever overrides it calls this one first.
  void Enabled() override { sounds->PlayOpenMenu(); }

 protected:
  // What close buttons do.
  void CloseWindow() {
    sounds->PlayCloseMenu();
    WindowClosed.Dispatch();
  }
  Inject<IUISoundPlayer> sounds;
};
