#pragma once
#include <memory>
#include <stdexcept>
#include <vector>

#include "configuration/catalogue/GoalDefinitions.h"
#include "goals/quests/QuestSignals.h"

// The kinds of tasks. Each kind has its own observer class, named after it:
//
//   context.Bind<TaskObserverBase>(TaskKind::FinishCargos).To<FinishCargosTaskObserver>();
enum class TaskKind { FinishCargos, FinishAnyUpgrade, FinishShortTermContract, OwnPlayfieldObject };
// Returns the kind that belongs to the task's component. Throws when the task has no known component.
TaskKind KindOf(const TaskItem& task);

// Counts the progress of one task, from `StartObserving` to `StopObserving`, and stores it in the task's component.
class TaskObserverBase {
 public:
  virtual ~TaskObserverBase() = default;

  // Sent when the required amount is reached, possibly from within `StartObserving`. Listeners may destroy the
  // observer.
  Signal<TaskObserverBase&> TaskObserverFinished;

  // Must be called once, before all other functions. Throws when the task lacks the component for this observer.
  virtual void Initialize(TaskItem& observed) = 0;
  TaskItem& ObservedTask() const { return *task; }
  virtual int64_t RequiredAmount() const = 0;
  int64_t CurrentAmount() const { return counter->currentAmount; }
  bool IsFinished() const { return CurrentAmount() >= RequiredAmount(); }
  virtual void StartObserving() = 0;
  virtual void StopObserving() = 0;

 protected:
  void Observe(TaskItem& observed, TaskComponentItemBase* component, std::string_view componentName);
  // Announces the amount even if it is unchanged. The observer may be destroyed when this returns.
  void SetCurrentAmount(int64_t amount);
  void CountOne() { SetCurrentAmount(CurrentAmount() + 1); }

 private:
  Inject<TaskProgressChangedSignal> progressChanged;
  TaskItem* task = nullptr;
  TaskComponentItemBase* counter = nullptr;
};

// An observer that stores its progress in a `Component`.
template <class Component>
class TaskObserverOf : public TaskObserverBase {
 public:
  void Initialize(TaskItem& observed) override {
    component = observed.GetEntityComponent<Component>();
    Observe(observed, component, NameOf<Component>());
  }

 protected:
  Component* component = nullptr;
};

class ITaskObserverFactory {
 public:
  virtual ~ITaskObserverFactory() = default;
  // Creates and initializes one observer for each task.
  virtual std::vector<std::shared_ptr<TaskObserverBase>> CreateTaskObservers(const std::vector<TaskItem*>& tasks) = 0;
};
