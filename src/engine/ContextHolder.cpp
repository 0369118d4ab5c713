#include "engine/ContextHolder.h"

#include "engine/LayoutRect.h"
#include "engine/Scene.h"

ContextHolder& ContextHolder::Of(SceneObject& object) {
  auto* found = object.Get<ContextHolder>();
  return found ? *found : object.Add<ContextHolder>();
}

void ContextHolder::SetContext(ContextPointer newContext) {
  if (context == newContext) return;
  const ContextPointer former = std::exchange(context, std::move(newContext));
  LayoutRect* rect = LayoutRect::Find(Object());
  if (!rect || !rect->GetCanvas() || rect->AwaitsBinding()) return;
  if (context)
    rect->BindTree();
  else
    rect->UnbindTree();
}
