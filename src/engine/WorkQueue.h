#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

// One background worker for everything that must happen in order, saves above all.
class WorkQueue {
 public:
  WorkQueue();
  // Finishes everything first.
  ~WorkQueue();

  // From any thread. An action that throws is logged, and the next one runs.
  void Add(std::function<void()> action);
  // Returns when nothing is left to do, including what actions added meanwhile. Not for the worker itself.
  void Wait();

 private:
  void Work();

  std::mutex guard;
  std::condition_variable changed;
  std::deque<std::function<void()>> actions;
  bool busy = false;
  bool ending = false;
  std::thread worker;
};
