#pragma once
#include "engine/BindingContext.h"
#include "engine/Component.h"

// The view model of a canvas, a component of its template. Its members are what names in the template stand for when no
// context knows them. Its facade updates it.
class CanvasMV : public Component, public BindingContext {
 public:
  // Once a frame while the canvas is enabled.
  virtual void ModelUpdate(float deltaTime) = 0;
  // Once, when the canvas was built.
  virtual void OnWrapped() {}
};
