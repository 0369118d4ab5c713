#pragma once
#include <string>

#include "architecture/ContextSignals.h"
#include "base/Context.h"
#include "engine/Scene.h"

enum class ContextElement { Context, ContextView };
enum class ContextState { None, Live, Suspended };

// One of the application's three contexts: its bindings, and a scene object that contains all its views.
//
//   Inject<SceneObject, ContextElement::ContextView> contextView;
class MVCSSConfigurableContext : public Context {
 public:
  MVCSSConfigurableContext(Scene& scene, std::string name, Context& shared);
  ~MVCSSConfigurableContext() override;

  // Maps the bindings, then dispatches ContextStartSignal. Throws when a command of that signal fails. Must be called
  // after construction.
  void Start();

  SceneObject& View() const { return view; }
  ContextState State() const { return state; }
  // Changes to Live and Suspended are announced by the context's ContextEnableSignal and ContextDisableSignal.
  void SetState(ContextState newState);

 protected:
  // Adds the modules' configurations first, then the context's own bindings.
  virtual void MapBindings() = 0;

 private:
  SceneObject& view;
  ContextState state = ContextState::None;
};

// Creates a view on a new object below the context's. Start sequences use it for cameras and managers of canvases.
template <class View>
class CreateViewCommand {
 public:
  void Execute() { contextView->CreateChild(std::string(NameOf<View>())).template Add<View>(); }

 private:
  Inject<SceneObject, ContextElement::ContextView> contextView;
};
