#pragma once
#include <functional>

#include "app/loading/LoadingSignals.h"
#include "architecture/MVCSSConfigurableContext.h"
#include "runtime/SessionSignals.h"

// Lets the application-control context drive the loading phase.
class InitializationFacade {
 public:
  void PostConstruct();
  // Calls one of the two functions, or neither when the game must not start, for example when this version is too old.
  void ProcessLoadingSequence(std::function<void()> onCompleted, std::function<void()> onFailed);
  void Start() { context->SetState(ContextState::Live); }
  void Suspend() { context->SetState(ContextState::Suspended); }
  // Shows a notice. Throws when the view that shows notices doesn't exist yet.
  void Tell(const LoadingNotice& text);

 private:
  Inject<MVCSSConfigurableContext> context;
  Inject<StartLoadingSequenceSignal> startSequence;
  Inject<LoadingSequenceCompletedSignal> sequenceCompleted;
  Inject<ShowLoadingNoticeSignal> notice;
  Connection connection;
  std::function<void()> completed;
};

// Lets the application-control context drive the session.
class PlayFieldFacade {
 public:
  // Runs the whole start of the session. Returns false when a step failed: the session is then unusable.
  bool Start();

 private:
  Inject<MVCSSConfigurableContext> context;
  Inject<StartSessionSignal> startSession;
};
