#pragma once
#include <any>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "base/Names.h"
#include "engine/BindingContext.h"

// A request for a popup, in one of the two forms below:
//
//   createPopup->Dispatch(PopupParameters<PopupQuitApplicationMV>({}, 110));
//
//   PopupContextParameters popup(context, "PopupIdleCashMV", 220, true);
//   popup.ClosedCallback = [this](const std::any&) { ShowNext(); };
//   createPopup->Dispatch(popup);
struct IPopupParameters {
  std::any Parameters;       // for the popup's view model, and for the callback
  std::string PrefabName;    // its template in "GUI/Canvas Prefabs/"
  int32_t SortingOrder = 0;  // the higher one is in front
  bool ForceSingle = false;  // true: ignored while the same popup is shown or waits
  // Called once, when the popup has closed, and also when it can't be shown at all. Not called for requests that
  // ForceSingle ignores.
  std::function<void(const std::any& parameters)> ClosedCallback;
};

// For popups with a view model of their own. Its class need only be declared where the popup is requested.
template <class T>
struct PopupParameters : IPopupParameters {
  PopupParameters(std::any parameters, int32_t sortingOrder, bool forceSingle = false)
      : IPopupParameters{std::move(parameters), std::string(NameOf<T>()), sortingOrder, forceSingle, {}} {}
};

// For popups that show a context. A button first calls its command in the context, then OnCloseSelected, which closes
// the popup.
struct PopupContextParameters : IPopupParameters {
  PopupContextParameters(ContextPointer context, std::string prefabName, int32_t sortingOrder, bool forceSingle = false)
      : IPopupParameters{std::move(context), std::move(prefabName), sortingOrder, forceSingle, {}} {}
};

// Shows a popup as soon as all popups that were requested before are closed. May be dispatched from any context at any
// time: requests that come before the playfield exists wait for it.
struct CreatePopupSignal : Signal<const IPopupParameters&> {
  static constexpr bool shared = true;
};

// Removes all popups of a template, shown or waiting. They are gone when Dispatch returns, and their closed callbacks
// have run.
struct ClosePopupSignal : Signal<std::string_view> {
  static constexpr bool shared = true;
};
