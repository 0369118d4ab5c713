#pragma once
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "architecture/CanvasFactory.h"
#include "base/Context.h"
#include "gui/ScreenMV.h"
#include "states/Enumerations.h"

// How a screen behaves, where it differs from the others.
struct ScreenTraits {
  TutorialState from = TutorialState::None;  // opens from this step of the tutorial on
  std::string_view name = {};                // of its template, when that isn't the view model's
  bool isWindow = true;                      // counts for IGuiWindowQuery
  bool enabledFirst = false;                 // it is shown before it hears what it shows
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
  // Opens the screen of a row, if it may: `attach` gets its view model.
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
  Opener open;  // none while there is no user interface: nothing opens then

 private:
  std::vector<Row> rows;
  Connections openings;
};

// A signal can lead to one of several screens: `when` tells by its arguments whether it is this one.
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
// The view model named, and a function that gets it with the signal's arguments.
template <class OpenSignal, class MV, class Attach, class When = Always>
requires(!std::is_member_pointer_v<Attach>) void AddScreen(Context& context, Attach attach,
                                                           const ScreenTraits& traits = {}, When when = {}) {
  ConnectScreen<MV>(context, *context.Get<OpenSignal>(), attach, traits, when);
}
