#pragma once
#include "base/Signal.h"
#include "gui/hud/HudContexts.h"
#include "gui/hud/IHudHandler.h"

// The frame of the handlers that have one element for one slot. They say what it shows and follow the game; when they
// leave, they listen to nothing any more, and the slot is empty.
//
//   class HudRainbowBoostHandler final : public HudElementHandler<HudRainbowBoostContext, &HudContext::RainbowBoost> {
//     void Begin() override {
//       element->SelectRainbowBoost = [this] { openPopup->Dispatch(); };
//       connections += updates->Register([this](float) { Show(IsOffered()); });
//     }
template <class Element, auto slot>
class HudElementHandler : public IHudHandler {
 public:
  void Register(HudContext& built) final {
    hud = &built;
    Begin();
  }
  void Unregister() override {
    connections.Clear();
    if (HudContext* left = std::exchange(hud, nullptr)) left->*slot = nullptr;
  }

 protected:
  // Called once. The HUD has no element until the first call of `Show`.
  virtual void Begin() = 0;
  void Show(bool isShown = true) { hud->*slot = isShown ? element : nullptr; }

  const std::shared_ptr<Element> element = std::make_shared<Element>();
  HudContext* hud = nullptr;
  Connections connections;
};
