#pragma once
#include <functional>
#include <memory>
#include <mutex>
#include <tuple>
#include <utility>

#include "engine/Error.h"
#include "engine/IAsyncOperationsResolver.h"

// Where a result and its continuation wait for each other.
class PromiseCore : public std::enable_shared_from_this<PromiseCore> {
 public:
  explicit PromiseCore(IAsyncOperationsResolver& mainThread) : resolver(mainThread) {}
  // The first settlement counts.
  void Settle(const std::function<void()>& keepResult);
  // Throws when there is a continuation already: the result goes to one.
  void Listen(std::function<void()> continuation);

 private:
  void DeliverWhenComplete();

  IAsyncOperationsResolver& resolver;
  std::mutex guard;
  bool settled = false;
  bool hasListener = false;
  std::function<void()> deliver;
};

// The continuation for failures of promises whose caller has none.
void LogUnhandled(const Error& error);

// Lets continuations run only as long as the object whose member this is. For what the outside world settles: its
// answer may come when the game has long been loaded anew.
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

// A result that comes later: Promise<> of having finished, Promise<bool> of a flag. Copies share one result. It may be
// settled from any thread, once; the continuation runs on the main thread, in a later frame, and there is only one.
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
