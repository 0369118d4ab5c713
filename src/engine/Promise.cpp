/*
 * Brings a result and its continuation together in either order, guarded by a lock, and passes the
 * continuation to the resolver once.
 */
#include "engine/Promise.h"

#include <stdexcept>

#include "base/Log.h"

void LogUnhandled(const Error& error) { LogError(error.ToString()); }

void PromiseCore::Settle(const std::function<void()>& keepResult) {
  const std::lock_guard lock(guard);
  if (std::exchange(settled, true)) return;
  keepResult();
  DeliverWhenComplete();
}

void PromiseCore::Listen(std::function<void()> continuation) {
  const std::lock_guard lock(guard);
  if (std::exchange(hasListener, true)) throw std::logic_error("This promise has a listener already");
  deliver = std::move(continuation);
  DeliverWhenComplete();
}

void PromiseCore::DeliverWhenComplete() {
  if (!settled || !deliver) return;
  // `self` keeps the state alive for the continuation, which has just a plain pointer to it.
  resolver.Resolve([self = shared_from_this(), run = std::exchange(deliver, nullptr)] { run(); });
}
