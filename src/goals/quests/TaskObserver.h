#pragma once
#include <memory>
#include <vector>

#include "base/Signal.h"
#include "configuration/catalogue/GoalDefinitions.h"

// Counts what advances one task, from `StartObserving` to `StopObserving`, into the task's component.
class TaskObserverBase {
 public:
  virtual ~TaskObserverBase() = default;

  // The requirement is reached. Comes inside the dispatch that counted last, which may be `StartObserving` itself.
  Signal<TaskObserverBase&> TaskObserverFinished;

  TaskItem* ObservedTask() const { return task; }
  virtual int64_t RequiredAmount() const = 0;
  virtual int64_t CurrentAmount() const = 0;
  virtual bool IsFinished() const = 0;
  // Throws when the task lacks the component that this observer counts into.
  virtual void Initialize(TaskItem& observed) { task = &observed; }
  virtual void StartObserving() = 0;
  virtual void StopObserving() = 0;

 private:
  TaskItem* task = nullptr;
};

class ITaskObserverFactory {
 public:
  virtual ~ITaskObserverFactory() = default;
  // One for each task, initialized with it.
  virtual std::vector<std::unique_ptr<TaskObserverBase>> CreateTaskObservers(const std::vector<TaskItem*>& tasks) = 0;
};
