#pragma once
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "architecture/CanvasFactory.h"
#include "base/Context.h"
#include "gui/ScreenMV.h"
#include "states/Enumerations.h"

// Options of a screen. The defaults fit most screens.
struct ScreenTraits {
  TutorialState from = TutorialState::None;  // the screen can't be opened before this step of the tutorial
  std::string_view name = {};                // name of the template, if it differs from the view model's
  bool isWindow = true;                      // counts as an open window in IGuiWindowQuery
  bool enabledFirst = false;                 // enables the screen before its view model gets the arguments
};

// The table of the game's management screens. Modules add theirs in their Configure:
//
//   AddScreen<OpenCraneUpgradeScreenSignal>(context, &CraneUpgradeScreenMV::AttachToCrane,
//                                           {.from = TutorialState::CranePurchase});
//
// The signal closes all other screens, hands its arguments to the view model, and shows it.
class Screens {
 public:
  struct Row {
    std::string_view name;
    ScreenTraits traits;
    std::unique_ptr<CanvasFacadeBase> (*build)(SceneObject& root, std::string_view name, ScreenMV*& viewModel);
  };
  // Opens the screen of a row, if the tutorial allows it. `attach` is called with the screen's view model.
  using Opener = std::function<void(size_t row, const std::function<void(ScreenMV&)>& attach)>;

  static Screens& Of(Context& context) {
    if (!context.IsBound<Screens>()) context.Bind<Screens>().To<Screens>().AsSingleton();
    return *context.Get<Screens>();
  }

  template <class MV>
  size_t Add(const ScreenTraits& traits) {
    RegisterComponents<MV>();
    rows.push_back({traits.name.empty() ? NameOf<MV>() : traits.name, traits,
                    [](SceneObject& root, std::string_view name, ScreenMV*& viewModel) {
                      auto facade = CanvasFactory::Build<MV>(root, name);
                      viewModel = facade ? facade->canvasMV.Get() : nullptr;
                      return std::unique_ptr<CanvasFacadeBase>(std::move(facade));
                    }});
    return rows.size() - 1;
  }
  void Keep(Connection opening) { openings += std::move(opening); }

  const std::vector<Row>& Rows() const { return rows; }
  Opener open;  // empty while there is no user interface; then signals open no screens

 private:
  std::vector<Row> rows;
  Connections openings;
};

// The default for `when`, which decides by the signal's arguments whether to open this screen. So one signal can open
// one of several screens.
struct Always {
  bool operator()(const auto&...) const { return true; }
};

template <class MV, class When, class Attach, class... Arguments>
void ConnectScreen(Context& context, Signal<Arguments...>& signal, Attach attach, const ScreenTraits& traits,
                   When when) {
  Screens& screens = Screens::Of(context);
  const size_t row = screens.Add<MV>(traits);
  screens.Keep(signal.Add([&screens, row, attach, when](Arguments... arguments) {
    if (!screens.open || !when(arguments...)) return;
    screens.open(row, [&](ScreenMV& screen) { std::invoke(attach, static_cast<MV&>(screen), arguments...); });
  }));
}

template <class OpenSignal, class MV, class... Arguments, class When = Always>
void AddScreen(Context& context, void (MV::*attach)(Arguments...), const ScreenTraits& traits = {}, When when = {}) {
  ConnectScreen<MV>(context, *context.Get<OpenSignal>(), attach, traits, when);
}
// The same for a function instead of a member function. It is called with the view model and the signal's arguments.
template <class OpenSignal, class MV, class Attach, class When = Always>
requires(!std::is_member_pointer_v<Attach>) void AddScreen(Context& context, Attach attach,
                                                           const ScreenTraits& traits = {}, When when = {}) {
  ConnectScreen<MV>(context, *context.Get<OpenSignal>(), attach, traits, when);
}
