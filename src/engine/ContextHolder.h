#pragma once
#include "engine/BindingContext.h"
#include "engine/Component.h"

// Holds the context in which names at its object and below are looked up first. View models put theirs into the one of
// their canvas: ContextHolder::Of(Object()).SetContext(context).
class ContextHolder final : public Component {
 public:
  static ContextHolder& Of(SceneObject& object);  // added when missing

  const ContextPointer& GetContext() const { return context; }
  // Everything below follows the new context, and lets go of the old one.
  void SetContext(ContextPointer newContext);

 private:
  friend class LayoutRect;
  ContextPointer context;
};
