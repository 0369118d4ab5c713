#pragma once
#include "architecture/MVCSSConfigurableContext.h"

// The game itself.
class PlayFieldContext final : public MVCSSConfigurableContext {
 public:
  PlayFieldContext(Scene& scene, Context& shared);

 private:
  void MapBindings() override;
};

// The loading phase.
class InitializationContext final : public MVCSSConfigurableContext {
 public:
  InitializationContext(Scene& scene, Context& shared);

 private:
  void MapBindings() override;
};

// Services of the whole application. Its start begins the loading.
class AppControlContext final : public MVCSSConfigurableContext {
 public:
  AppControlContext(Scene& scene, Context& shared);

 private:
  void MapBindings() override;
};
