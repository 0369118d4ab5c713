#pragma once
#include <memory>
#include <stdexcept>
#include <vector>

#include "configuration/catalogue/GoalDefinitions.h"
#include "goals/quests/QuestSignals.h"

// The kinds of tasks. Each is counted by an observer of its own, which has its name:
//
//   context.Bind<TaskObserverBase>(TaskKind::FinishCargos).To<FinishCargosTaskObserver>();
enum class TaskKind { FinishCargos, FinishAnyUpgrade, FinishShortTermContract, OwnPlayfieldObject };
// By its first component that fits; throws when it has none.
TaskKind KindOf(const TaskItem& task);

// Counts what advances one task, from `StartObserving` to `StopObserving`, into the task's component.
class TaskObserverBase {
 public:
  virtual ~TaskObserverBase() = default;

  // The requirement is reached. Comes inside the dispatch that counted last, which may be `StartObserving` itself, and
  // may end the observer.
  Signal<TaskObserverBase&> TaskObserverFinished;

  // Once. Throws when the task lacks the component that this observer counts into.
  virtual void Initialize(TaskItem& observed) = 0;
  TaskItem& ObservedTask() const { return *task; }
  virtual int64_t RequiredAmount() const = 0;
  int64_t CurrentAmount() const { return counter->currentAmount; }
  bool IsFinished() const { return CurrentAmount() >= RequiredAmount(); }
  virtual void StartObserving() = 0;
  virtual void StopObserving() = 0;

 protected:
  void Observe(TaskItem& observed, TaskComponentItemBase* component, std::string_view componentName);
  // Announced even when nothing changed. The observer may be gone when it returns.
  void SetCurrentAmount(int64_t amount);
  void CountOne() { SetCurrentAmount(CurrentAmount() + 1); }

 private:
  Inject<TaskProgressChangedSignal> progressChanged;
  TaskItem* task = nullptr;
  TaskComponentItemBase* counter = nullptr;
};

// Counts into a component of one class.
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
  // One for each task, initialized with it.
  virtual std::vector<std::shared_ptr<TaskObserverBase>> CreateTaskObservers(const std::vector<TaskItem*>& tasks) = 0;
};
