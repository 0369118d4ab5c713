#include "app/Facades.h"

#include <stdexcept>

void InitializationFacade::PostConstruct() {
  connection = sequenceCompleted->Add([this] {
    if (completed) completed();
  });
}

void InitializationFacade::ProcessLoadingSequence(std::function<void()> onCompleted, std::function<void()> onFailed) {
  completed = std::move(onCompleted);
  context->commandFailed = [failed = std::move(onFailed)](std::string_view, const std::exception&) { failed(); };
  startSequence->Dispatch();
}

void InitializationFacade::Tell(const LoadingNotice& text) {
  if (!notice->HasListeners()) throw std::runtime_error("There is no loading screen.");
  notice->Dispatch(text);
}

bool PlayFieldFacade::Start() {
  bool failed = false;
  context->commandFailed = [&failed](std::string_view, const std::exception&) { failed = true; };
  startSession->Dispatch();
  context->commandFailed = nullptr;
  if (!failed) context->SetState(ContextState::Live);
  return !failed;
}
