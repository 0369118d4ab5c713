#include "engine/MainThread.h"

#include <utility>

#include "base/Log.h"

void MainThread::Resolve(std::function<void()> action) {
  const std::lock_guard lock(guard);
  pending.push_back(std::move(action));
}

void MainThread::RunPending() {
  {
    const std::lock_guard lock(guard);
    if (pending.empty()) return;
    std::swap(pending, batch);
  }
  // The lock is released: an action may wait for a worker that calls Resolve().
  for (auto& action : batch) Guarded("MainThread", std::exchange(action, nullptr));
  batch.clear();
}

void MainThread::Clear() {
  std::vector<std::function<void()>> dropped;
  const std::lock_guard lock(guard);
  std::swap(pending, dropped);
}
