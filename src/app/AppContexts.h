#pragma once
#include "architecture/MVCSSConfigurableContext.h"

// Binds the running game: the playfield, its screens, and the start of a session.
class PlayFieldContext final : public MVCSSConfigurableContext {
 public:
  PlayFieldContext(Scene& scene, Context& shared);

 private:
  void MapBindings() override;
};

// Binds the loading phase.
class InitializationContext final : public MVCSSConfigurableContext {
 public:
  InitializationContext(Scene& scene, Context& shared);

 private:
  void MapBindings() override;
};

// Binds the services of the whole application. Its start begins the loading.
class AppControlContext final : public MVCSSConfigurableContext {
 public:
  AppControlContext(Scene& scene, Context& shared);

 private:
  void MapBindings() override;
};
