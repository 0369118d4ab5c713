#pragma once
#include "engine/BindingContext.h"
#include "engine/Component.h"

// Holds a binding context for its object and everything below. Names are looked up there first. View models set the
// context of their canvas: ContextHolder::Of(Object()).SetContext(context).
class ContextHolder final : public Component {
 public:
  static ContextHolder& Of(SceneObject& object);  // adds a holder when the object has none

  const ContextPointer& GetContext() const { return context; }
  // Binds the object and everything below to the new context. Null ends the bindings.
  void SetContext(ContextPointer newContext);

 private:
  friend class LayoutRect;
  ContextPointer context;
};
