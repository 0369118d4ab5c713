#pragma once
#include <functional>

#include "app/loading/LoadingSignals.h"
#include "architecture/MVCSSConfigurableContext.h"
#include "runtime/SessionSignals.h"

// How the application-control context drives the loading phase.
class InitializationFacade {
 public:
  void PostConstruct();
  // Answered by one of the two, or by neither when this version is too old.
  void ProcessLoadingSequence(std::function<void()> onCompleted, std::function<void()> onFailed);
  void Start() { context->SetState(ContextState::Live); }
  void Suspend() { context->SetState(ContextState::Suspended); }
  // Throws when nothing stands yet that could show it.
  void Tell(const LoadingNotice& text);

 private:
  Inject<MVCSSConfigurableContext> context;
  Inject<StartLoadingSequenceSignal> startSequence;
  Inject<LoadingSequenceCompletedSignal> sequenceCompleted;
  Inject<ShowLoadingNoticeSignal> notice;
  Connection connection;
  std::function<void()> completed;
};

// How it drives the session.
class PlayFieldFacade {
 public:
  // Runs the whole start of the session. False when a step of it failed: the session is then unusable.
  bool Start();

 private:
  Inject<MVCSSConfigurableContext> context;
  Inject<StartSessionSignal> startSession;
};
