#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "base/Context.h"
#include "gui/hud/HudContexts.h"
#include "gui/hud/IHudHandler.h"

// Where and when an element is part of the HUD.
struct HudTraits {
  bool onGeneric = true;   // shown at the normal locations
  bool onEvent = true;     // shown at the special event's location
  bool fromStart = false;  // false: shown when the tutorial has unlocked the HUD
};

// The table of the HUD's elements. Modules add theirs in their Configure, and place a control in the template HudMV
// whose context is the element's slot. Most handlers derive from HudElementHandler:
//
//   AddHudElement<HudShortTermContractHandler>(context, {.onEvent = false});
//
// What is only a button needs no handler of its own:
//
//   AddHudButton<HudShopContext>(context, &HudContext::Shop, [](Context& context, HudShopContext& shop) {
//     shop.SelectShop = [open = context.Get<OpenShopSignal>()] { open->Dispatch(ShopSection::Subscription); };
//   });
class HudElements {
 public:
  struct Row {
    HudTraits traits;
    std::function<std::shared_ptr<IHudHandler>(Context& context)> make;
  };
  static HudElements& Of(Context& context) {
    if (!context.IsBound<HudElements>()) context.Bind<HudElements>().To<HudElements>().AsSingleton();
    return *context.Get<HudElements>();
  }
  void Add(Row row) { rows.push_back(std::move(row)); }
  const std::vector<Row>& Rows() const { return rows; }

 private:
  std::vector<Row> rows;
};

template <class Handler>
void AddHudElement(Context& context, const HudTraits& traits = {}) {
  HudElements::Of(context).Add({traits, [](Context& playfield) { return playfield.Make<Handler>(); }});
}

// The handler for elements that never change.
class HudSimpleHandler final : public IHudHandler {
 public:
  using Step = std::function<void(HudContext& hud)>;
  HudSimpleHandler(Step filling, Step emptying) : fill(std::move(filling)), empty(std::move(emptying)) {}
  void Register(HudContext& hud) override {
    fill(hud);
    filled = &hud;
  }
  void Unregister() override {
    if (HudContext* left = std::exchange(filled, nullptr)) empty(*left);
  }

 private:
  Step fill;
  Step empty;
  HudContext* filled = nullptr;
};

template <class Element, class Slot, class Prepare>
void AddHudButton(Context& context, Slot HudContext::*slot, Prepare prepare, const HudTraits& traits = {}) {
  HudElements::Of(context).Add({traits, [slot, prepare](Context& playfield) {
                                  const auto fill = [slot, prepare, &playfield](HudContext& hud) {
                                    const auto element = std::make_shared<Element>();
                                    prepare(playfield, *element);
                                    hud.*slot = element;
                                  };
                                  const auto empty = [slot](HudContext& hud) { hud.*slot = nullptr; };
                                  return std::make_shared<HudSimpleHandler>(fill, empty);
                                }});
}
