#pragma once
#include <functional>
#include <memory>
#include <mutex>
#include <tuple>
#include <utility>

#include "engine/Error.h"
#include "engine/IAsyncOperationsResolver.h"

// The part of a Promise that doesn't depend on the result's type. Runs the continuation when both it and the result are
// there.
class PromiseCore : public std::enable_shared_from_this<PromiseCore> {
 public:
  explicit PromiseCore(IAsyncOperationsResolver& mainThread) : resolver(mainThread) {}
  // Calls `keepResult`, which stores the result or error. Only the first call counts, later ones do nothing.
  void Settle(const std::function<void()>& keepResult);
  // Sets the continuation. Throws std::logic_error when there is one already.
  void Listen(std::function<void()> continuation);

 private:
  void DeliverWhenComplete();

  IAsyncOperationsResolver& resolver;
  std::mutex guard;
  bool settled = false;
  bool hasListener = false;
  std::function<void()> deliver;
};

// Logs an error. Promises call it when their caller handles no failures.
void LogUnhandled(const Error& error);

// Wraps a continuation: it runs only while the object with this member exists. Needed for answers from outside, which
// may come after the game was loaded again.
class WhileHere {
 public:
  template <class Function>
  auto operator()(Function function) const {
    return [owner = std::weak_ptr<void>(here), function = std::move(function)](const auto&... result) {
      if (!owner.expired()) function(result...);
    };
  }

 private:
  std::shared_ptr<void> here = std::make_shared<char>();
};

// A result that comes later: Promise<bool> for a flag, Promise<> when only the end matters. Copies share one result. It
// can be set from any thread, once. The continuation runs on the main thread, in a later frame. There can be only one.
template <class... Result>
class Promise {
 public:
  explicit Promise(IAsyncOperationsResolver& mainThread) : state(std::make_shared<State>(mainThread)) {}

  void Resolve(Result... result) const {
    state->Settle([&] { state->result = std::make_unique<std::tuple<Result...>>(std::move(result)...); });
  }
  void Reject(Error error) const {
    state->Settle([&] { state->error = std::make_unique<Error>(std::move(error)); });
  }
  void Then(std::function<void(Result...)> success, std::function<void(const Error&)> failure = LogUnhandled) const {
    state->Listen([waiting = state.get(), success = std::move(success), failure = std::move(failure)] {
      if (waiting->error)
        failure(*waiting->error);
      else
        std::apply(success, std::move(*waiting->result));
    });
  }

 private:
  struct State final : PromiseCore {
    using PromiseCore::PromiseCore;
    std::unique_ptr<std::tuple<Result...>> result;
    std::unique_ptr<Error> error;
  };
  std::shared_ptr<State> state;
};
