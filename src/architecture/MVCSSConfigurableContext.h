#pragma once
#include <string>

#include "architecture/ContextSignals.h"
#include "base/Context.h"
#include "engine/Scene.h"

enum class ContextElement { Context, ContextView };
enum class ContextState { None, Live, Suspended };

// One of the application's three contexts: bindings with an object of the scene below which its views live.
//
//   Inject<SceneObject, ContextElement::ContextView> contextView;
class MVCSSConfigurableContext : public Context {
 public:
  MVCSSConfigurableContext(Scene& scene, std::string name, Context& shared);
  ~MVCSSConfigurableContext() override;

  // Maps the bindings, then dispatches ContextStartSignal; throws when a command of that fails. The constructor does
  // neither.
  void Start();

  SceneObject& View() const { return view; }
  ContextState State() const { return state; }
  // Live and Suspended are announced inside the context, each change once.
  void SetState(ContextState newState);

 protected:
  // The modules' configurations first, then the context's own bindings.
  virtual void MapBindings() = 0;

 private:
  SceneObject& view;
  ContextState state = ContextState::None;
};

// Puts a view of its own under the context's: the way start sequences build cameras and managers of canvases.
template <class View>
class CreateViewCommand {
 public:
  void Execute() { contextView->CreateChild(std::string(NameOf<View>())).template Add<View>(); }

 private:
  Inject<SceneObject, ContextElement::ContextView> contextView;
};
