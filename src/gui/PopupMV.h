#pragma once
#include <any>

#include "architecture/CanvasMV.h"

// The base class of popups' view models. A popup closes itself by sending `Completed`.
class PopupMV : public CanvasMV {
 public:
  Signal<> Completed;

  // Called once with the parameters of the request. Popups ignore parameters of an unexpected type.
  virtual void Initialize(const std::any& /*parameters*/) {}
  void ModelUpdate(float) override {}

 protected:
  void InvokeCompleted() { Completed.Dispatch(); }
};

// The view model of popups that only show a context.
class PopupDefaultMV final : public PopupMV {
 public:
  Action OnCloseSelected{this, "OnCloseSelected", [this] { InvokeCompleted(); }};
};
