#pragma once
#include <any>

#include "architecture/CanvasMV.h"

// The base of the view models of popups. A popup closes by its view model saying that it is completed.
class PopupMV : public CanvasMV {
 public:
  Signal<> Completed;

  // With what its requester gave. Popups ignore what isn't for them.
  virtual void Initialize(const std::any& /*parameters*/) {}
  void ModelUpdate(float) override {}

 protected:
  void InvokeCompleted() { Completed.Dispatch(); }
};

// For popups that only show a context.
class PopupDefaultMV final : public PopupMV {
 public:
  Action OnCloseSelected{this, "OnCloseSelected", [this] { InvokeCompleted(); }};
};
