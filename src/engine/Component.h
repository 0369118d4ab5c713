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

// The part of a frame in which a component is updated. Within a phase, components are updated in order of creation.
enum class StepPhase { Queue, Agents, Others };

// Suspends a routine until the next frame, or for a time in real seconds.
struct Wait {
  double realSeconds = 0;
  bool await_ready() const { return false; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> routine) const {
    routine.promise().wait = realSeconds;
  }
  void await_resume() const {}
};

// A coroutine that spreads its work over frames: `co_await Wait{};` suspends it until the next frame. It ends early
// when its component is disabled or destroyed.
class Routine {
 public:
  struct promise_type {
    double wait = 0;
    int64_t frame = -1;  // the number of the frame in which the routine last ran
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
  // Continues the routine if its wait is over. Returns false when the routine has finished.
  bool Resume(double realDelta, int64_t frame);

 private:
  std::coroutine_handle<promise_type> handle;
};

// A part of a scene object. Its life, in order:
//
//   Created()                 after the injection, when its members are filled from the template
//   Initialize()              in some classes; called by the code that has made the object
//   Start(), Enabled()        in the next frame in which its object is active
//   Update(), LateUpdate()    once a frame, while its object is active
//   Disabled(), Enabled()     whenever its object becomes inactive or active again
//   Disabled(), Destroyed()   when its object is destroyed
class Component : public Held {
 public:
  ~Component() override = default;

  SceneObject& Object() const { return *object; }
  Scene& GetScene() const;
  bool IsActive() const;
  bool IsSeen() const;  // true near the visible area, too; may be a few frames old

  virtual void Describe(Members&) {}  // names the members that a template can fill
  virtual void Created() {}
  virtual void Start() {}
  virtual void Enabled() {}
  virtual void Update(float /*delta*/) {}
  virtual void LateUpdate(float /*delta*/) {}
  virtual void Disabled() {}
  virtual void Destroyed() {}

  // Pauses or resumes the calls of Update(). Most components have nothing to do for a long time.
  void SetResting(bool wanted);
  // Calls Start() now, unless it was called before.
  void StartNow();
  // Keeps a connection until the component is destroyed.
  void Keep(Connection connection) { connections += std::move(connection); }
  // Starts a routine at once, and continues it once a frame. Does nothing while the component is inactive.
  void Run(Routine routine);

  static constexpr StepPhase phase = StepPhase::Others;

 private:
  friend class Scene;
  friend class SceneObject;
  bool awaitsResuming = false;  // the component is in Scene::running
  bool started = false;
  bool resting = false;
  bool enabled = false;  // between Enabled() and Disabled()
  mutable bool seen = true;
  mutable int64_t lookedAt = 0;  // the frame in which `seen` was found out
  SceneObject* object = nullptr;
  const ComponentKind* kind = nullptr;
  int64_t number = 0;  // in order of creation
  Connections connections;
  std::vector<Routine> routines;
};

// What the scene knows about a component class.
struct ComponentKind {
  std::string_view name;
  const Maker* maker;
  Component* (*cast)(void*);
  StepPhase phase;
  bool updates;
  bool updatesLate;
  const std::string_view* listed;  // identifies the list that it joins, see Scene::Listed
  bool ownObject;                  // in templates, an element of this class makes a child object
  const ComponentKind* companion;  // the component that this child object gets first, or null
};

template <class T>
concept OwnsObject = requires {
  requires T::ownObject;
};

// A component class with `static constexpr bool ownObject = true;` is a control: <Button .../> in a template makes an
// object. With `using Companion = LayoutRect;` that object gets a LayoutRect, too.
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

// Registers component classes, which templates then find by name. Each module's configuration registers its own.
void RegisterComponent(const ComponentKind& kind);
const ComponentKind* FindComponentKind(std::string_view name);
template <class... T>
void RegisterComponents() {
  (RegisterComponent(ComponentKindOf<T>::kind), ...);
}
