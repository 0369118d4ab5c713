/*
 * A single thread runs the actions in the order of Add. It holds the lock only to touch the queue
 * and flags, so Add never waits for a running action.
 */
#include "engine/WorkQueue.h"

#include <utility>

#include "base/Log.h"

WorkQueue::WorkQueue() : worker([this] { Work(); }) {}

WorkQueue::~WorkQueue() {
  {
    const std::lock_guard lock(guard);
    ending = true;
  }
  changed.notify_all();
  worker.join();
}

void WorkQueue::Add(std::function<void()> action) {
  {
    const std::lock_guard lock(guard);
    actions.push_back(std::move(action));
  }
  changed.notify_all();
}

void WorkQueue::Wait() {
  std::unique_lock lock(guard);
  changed.wait(lock, [this] { return actions.empty() && !busy; });
}

void WorkQueue::Work() {
  std::unique_lock lock(guard);
  for (;;) {
    changed.wait(lock, [this] { return !actions.empty() || ending; });
    if (actions.empty()) return;
    std::function<void()> action = std::move(actions.front());
    actions.pop_front();
    busy = true;
    lock.unlock();
    // The exchange lets the action's captures be destroyed before busy is cleared and Wait can
    // return.
    Guarded("WorkQueue", std::exchange(action, nullptr));
    lock.lock();
    busy = false;
    changed.notify_all();
  }
}
