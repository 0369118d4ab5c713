#pragma once
#include "engine/BindingContext.h"
#include "engine/Component.h"

// The view model of a canvas, a component of its template. Names in the template refer to its members when no other
// context knows them. The canvas's facade calls its functions.
class CanvasMV : public Component, public BindingContext {
 public:
  // Called once a frame while the canvas is enabled.
  virtual void ModelUpdate(float deltaTime) = 0;
  // Called once, when the canvas was built.
  virtual void OnWrapped() {}
};
