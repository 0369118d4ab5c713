#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

// Runs actions one after the other on a background thread. Mostly used to write files.
class WorkQueue {
 public:
  WorkQueue();
  // Runs all remaining actions first.
  ~WorkQueue();

  // Adds an action. Can be called from any thread. An exception is logged, and the next action runs.
  void Add(std::function<void()> action);
  // Waits until all actions have run, including those added meanwhile. Must not be called by an action.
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
