#pragma once
#include <coroutine>
#include <exception>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/Context.h"
#include "base/Handle.h"
#include "base/Members.h"

class Scene;
class SceneObject;
struct ComponentKind;

// When in a frame a component's steps come. Within one phase the order is that of creation.
enum class StepPhase { Queue, Agents, Others };

// What a routine waits for: the next frame, or real seconds.
struct Wait {
  double realSeconds = 0;
  bool await_ready() const { return false; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> routine) const {
    routine.promise().wait = realSeconds;
  }
  void await_resume() const {}
};

// Work spread over frames: `co_await Wait{};` goes on in the next frame, when all routines have their turn. Ends with
// the component that runs it.
class Routine {
 public:
  struct promise_type {
    double wait = 0;
    int64_t frame = -1;  // in which it went on last
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { throw; }
  };
  explicit Routine(std::coroutine_handle<promise_type> made) : handle(made) {}
  Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle, other.handle);
    return *this;
  }
  ~Routine() {
    if (handle) handle.destroy();
  }
  // Goes on when its wait is over; false when there is nothing left to do.
  bool Resume(double realDelta, int64_t frame);

 private:
  std::coroutine_handle<promise_type> handle;
};

// A part of a scene object. Life: made and injected, members filled, Created; then the caller's own Initialize; in the
// next frame, if still active, Start and Enabled; then the steps; at last Disabled and Destroyed.
class Component : public Held {
 public:
  ~Component() override = default;

  SceneObject& Object() const { return *object; }
  Scene& GetScene() const;
  bool IsActive() const;
  bool IsSeen() const;  // or nearly, or just now: see Scene::Sees

  virtual void Describe(Members&) {}  // what a template can fill
  virtual void Created() {}
  virtual void Start() {}
  virtual void Enabled() {}
  virtual void Update(float /*delta*/) {}
  virtual void LateUpdate(float /*delta*/) {}
  virtual void Disabled() {}
  virtual void Destroyed() {}

  // No steps of `Update` until it is woken: most of what could move stands still.
  void SetResting(bool wanted);
  // Runs Start now, if it has not run yet.
  void StartNow();
  // Ends the connection with this component.
  void Keep(Connection connection) { connections += std::move(connection); }
  // Begins now and goes on once a frame while the component is active; disabling ends it.
  void Run(Routine routine);

  static constexpr StepPhase phase = StepPhase::Others;

 private:
  friend class Scene;
  friend class SceneObject;
  bool awaitsResuming = false;  // the scene knows that there are routines
  bool started = false;
  bool resting = false;
  bool enabled = false;  // only while its object is active
  mutable bool seen = true;
  mutable int64_t lookedAt = 0;  // the frame in which that was found out
  SceneObject* object = nullptr;
  const ComponentKind* kind = nullptr;
  int64_t number = 0;  // in order of creation
  Connections connections;
  std::vector<Routine> routines;
};

// What the scene needs to know of a component class.
struct ComponentKind {
  std::string_view name;
  const Maker* maker;
  Component* (*cast)(void*);
  StepPhase phase;
  bool updates;
  bool updatesLate;
  const std::string_view* listed;  // the list it joins, see Scene::Listed
  bool ownObject;                  // in templates, its element makes a child object of its own ...
  const ComponentKind* companion;  // ... which also carries this component, made first
};

template <class T>
concept OwnsObject = requires {
  requires T::ownObject;
};

// A class that says `static constexpr bool ownObject = true;` is a control: <Button .../> makes an object. With
// `using Companion = LayoutRect;` that object carries a LayoutRect too.
template <class T>
struct ComponentKindOf {
  static constexpr const std::string_view* List() {
    if constexpr (requires { typename T::Listed; })
      return &typeTag<typename T::Listed>;
    else
      return nullptr;
  }
  static constexpr const ComponentKind* Companion() {
    if constexpr (requires { typename T::Companion; })
      return &ComponentKindOf<typename T::Companion>::kind;
    else
      return nullptr;
  }
  static const ComponentKind kind;
};

template <class T>
constinit const ComponentKind ComponentKindOf<T>::kind{
    NameOf<T>(),
    &makerOf<T>,
    [](void* made) -> Component* { return static_cast<T*>(made); },
    T::phase,
    !std::is_same_v<decltype(&T::Update), decltype(&Component::Update)>,
    !std::is_same_v<decltype(&T::LateUpdate), decltype(&Component::LateUpdate)>,
    List(),
    OwnsObject<T>,
    Companion()};

// Makes classes known to templates by their names. Each module's configuration lists its own.
void RegisterComponent(const ComponentKind& kind);
const ComponentKind* FindComponentKind(std::string_view name);
template <class... T>
void RegisterComponents() {
  (RegisterComponent(ComponentKindOf<T>::kind), ...);
}
