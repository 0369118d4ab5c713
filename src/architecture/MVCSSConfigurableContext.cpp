#include "architecture/MVCSSConfigurableContext.h"

#include <stdexcept>

MVCSSConfigurableContext::MVCSSConfigurableContext(Scene& scene, std::string name, Context& shared)
    : Context(&shared), view(scene.Root().CreateChild(std::move(name))) {
  view.SetContext(this);
  Bind<MVCSSConfigurableContext>().ToValue(*this);
  Bind<SceneObject>(ContextElement::ContextView).ToValue(view);
}

MVCSSConfigurableContext::~MVCSSConfigurableContext() { RemoveAllConfigs(); }

void MVCSSConfigurableContext::Start() {
  MapBindings();
  commandFailed = [](std::string_view, const std::exception& failure) { throw std::runtime_error(failure.what()); };
  Get<ContextStartSignal>()->Dispatch();
  commandFailed = nullptr;
}

void MVCSSConfigurableContext::SetState(ContextState newState) {
  if (state == newState) return;
  state = newState;
  if (state == ContextState::Live) Get<ContextEnableSignal>()->Dispatch();
  if (state == ContextState::Suspended) Get<ContextDisableSignal>()->Dispatch();
}
