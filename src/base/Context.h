#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>

#include "base/Names.h"
#include "base/Signal.h"

// Dependency injection. Objects declare what they need as members:
//
//   Inject<TruckDeliveryCompletedSignal> delivery;             // by type
//   Inject<IPlayfieldQuery, LocationType::Generic> query;      // by type and name
//
// A Context fills these members before it calls PostConstruct(). Templates only convert types; the work is in
// Context.cpp.

template <class T>
inline constexpr std::string_view typeTag = NameOf<T>();  // its address identifies the type

struct BindingKey {
  const std::string_view* type = nullptr;
  const std::string_view* nameType = nullptr;
  int64_t name = 0;
  bool operator==(const BindingKey&) const = default;
};

// Tells several bindings of one type apart. Any enumerator can be such a name.
struct BindingName {
  const std::string_view* type = nullptr;
  int64_t value = 0;
  BindingName() = default;
  template <class Enum>
  requires std::is_enum_v<Enum> BindingName(Enum name)
      : type(&typeTag<Enum>), value(int64_t(name)) {}  // NOLINT: meant to convert
};

// Makes and destroys objects of one class. Each class has one Maker.
struct Maker {
  std::string_view name;
  void* (*create)();
  void (*destroy)(void*);
  void (*postConstruct)(void*);
  bool shared;  // for signals: one object serves all contexts
};

template <class T>
concept HasPostConstruct = requires(T& made) {
  made.PostConstruct();
};
template <class T>
concept IsSharedSignal = requires {
  T::shared;
};

template <class T>
inline constexpr Maker makerOf{NameOf<T>(), []() -> void* { return new T; },
                               [](void* object) { delete static_cast<T*>(object); },
                               []([[maybe_unused]] void* object) {
                                 if constexpr (HasPostConstruct<T>) static_cast<T*>(object)->PostConstruct();
                               },
                               IsSharedSignal<T>};

class InjectedField {
 public:
  InjectedField(const InjectedField&) = delete;
  InjectedField& operator=(const InjectedField&) = delete;

 protected:
  InjectedField(BindingKey wanted, const Maker* signal);
  ~InjectedField();
  void* object = nullptr;

 private:
  friend class Context;
  BindingKey key;
  const Maker* onDemand;
  InjectedField* next = nullptr;
  std::shared_ptr<void> owner;  // keeps an object that was made for this field alone
};

// Returns the Maker of a signal, or nullptr for other classes. Signals need no binding: the first injection makes them.
template <class T>
constexpr const Maker* OnDemand() {
  if constexpr (std::is_base_of_v<SignalCore, T>)
    return &makerOf<T>;
  else
    return nullptr;
}

// A member that the context fills. Objects with such members can only be made by a context.
template <class T, auto... Name>
class Inject final : InjectedField {
 public:
  Inject() : InjectedField(Key(), OnDemand<T>()) {}
  T* operator->() const { return static_cast<T*>(object); }
  T& operator*() const { return *static_cast<T*>(object); }
  T* Get() const { return static_cast<T*>(object); }

 private:
  static BindingKey Key() {
    BindingName name{Name...};
    return {&typeTag<T>, name.type, name.value};
  }
};

// A command that goes on after Execute() keeps a copy of its token. The command is finished when the last copy is
// released or destroyed.
class CommandToken {
 public:
  struct State;
  CommandToken() = default;
  explicit CommandToken(std::shared_ptr<State> shared) : state(std::move(shared)) {}
  void Release() { state.reset(); }

 private:
  std::shared_ptr<State> state;
};

class Context;

// The bindings of one module. Configure() is called once in each context that adds the class.
class Config {
 public:
  virtual ~Config() = default;
  virtual void Configure(Context& context) = 0;
  virtual void UnConfigure() {}
};

using ExecuteCommand = void (*)(void* command, void* const* arguments, CommandToken token);

// Makes objects, injects their members and finds bound objects by type. Bindings of this context come before those that
// are shared between contexts.
class Context {
 public:
  explicit Context(Context* sharedBindings = nullptr);
  Context(const Context&) = delete;
  virtual ~Context();

  struct Binding;
  template <class... Interfaces>
  class Binder;

  // context.Bind<IEconomyController>().To<EconomyController>().AsSingleton().CrossContext();
  template <class... Interfaces>
  Binder<Interfaces...> Bind(BindingName name = {}) {
    return {*this, name};
  }
  template <class T>
  bool IsBound(BindingName name = {}) const {
    return Bound({&typeTag<T>, name.type, name.value});
  }

  // Returns the object that is bound to a type. The context owns singletons; any other object is made anew, and the
  // caller owns it. Throws when there is no binding, except for signals, which need none.
  template <class T>
  std::shared_ptr<T> Get(BindingName name = {}) {
    auto [object, owner] = Find({&typeTag<T>, name.type, name.value}, OnDemand<T>());
    return std::shared_ptr<T>(std::move(owner), static_cast<T*>(object));
  }
  // Makes an object of a class that has no binding. The caller owns the object.
  template <class T>
  std::shared_ptr<T> Make() {
    return std::static_pointer_cast<T>(Build(makerOf<T>, nullptr));
  }
  std::shared_ptr<void> Make(const Maker& maker) { return Build(maker, nullptr); }

  // context.OnSignal<StartSessionSignal>().Run<FirstCommand, SecondCommand>().InSequence().Once();
  template <class S>
  auto OnSignal(BindingName name = {}) {
    return CommandsOf(static_cast<S*>(nullptr), name);
  }

  // Makes a configuration and calls its Configure(). Adding the same class again does nothing.
  template <class T>
  void AddConfig() {
    AddConfig(&typeTag<T>, [](Context& context) -> std::shared_ptr<Config> { return context.Make<T>(); });
  }
  template <class T>
  void RemoveConfig() {
    RemoveConfig(&typeTag<T>);
  }
  void RemoveAllConfigs();

  // Called when a command has thrown an exception. The commands after it in a sequence are dropped.
  std::function<void(std::string_view command, const std::exception& failure)> commandFailed;
  // Ends all sequences and waiting commands for good. Must be called before the objects that they use are destroyed.
  void AbandonCommands();
  // Frees finished commands. Called between frames, when none of them can still be running.
  void FreeFinishedCommands();

  struct CommandBinding;
  template <class... Arguments>
  class CommandBinder;

 private:
  struct Found {
    void* object;
    std::shared_ptr<void> owner;
  };
  std::shared_ptr<Binding> Declare(const Maker* maker);
  void Offer(const std::shared_ptr<Binding>& binding, const BindingKey& key, void* (*cast)(void*));
  void Share(const std::shared_ptr<Binding>& binding);
  // The error for a missing binding names `user`, the class that injects the object, if there is one.
  Found Find(const BindingKey& key, const Maker* onDemand, const Maker* user = nullptr);
  bool Bound(const BindingKey& key) const;
  std::shared_ptr<void> Build(const Maker& maker, std::shared_ptr<void>* store);

  void AddConfig(const std::string_view* type, std::shared_ptr<Config> (*make)(Context&));
  void RemoveConfig(const std::string_view* type);

  std::shared_ptr<CommandBinding> BindCommands(SignalCore& signal);
  template <class S, class... Arguments>
  CommandBinder<Arguments...> CommandsOf(S* type, Signal<Arguments...>*, BindingName name);
  template <class S>
  auto CommandsOf(S* type, BindingName name) {
    return CommandsOf(type, type, name);
  }

  friend class CommandToken;
  struct Implementation;
  std::unique_ptr<Implementation> implementation;
};

// The class or object to which types are bound. All contexts that know the binding share it.
struct Context::Binding {
  const Maker* maker = nullptr;
  bool singleton = false;
  std::shared_ptr<void> one;
  Context* home = nullptr;  // the context that declared the binding, and builds its objects
  std::vector<std::pair<BindingKey, void* (*)(void*)>> keys;
};

template <class... Interfaces>
class Context::Binder {
 public:
  Binder(Context& owner, BindingName boundName) : context(owner), name(boundName) {}

  template <class T>
  Binder& To() {
    binding = context.Declare(&makerOf<T>);
    (context.Offer(binding, {&typeTag<Interfaces>, name.type, name.value},
                   [](void* object) -> void* { return static_cast<Interfaces*>(static_cast<T*>(object)); }),
     ...);
    return *this;
  }
  // Binds an existing object, which must outlive the context.
  template <class T>
  Binder& ToValue(T& object) {
    binding = context.Declare(nullptr);
    binding->singleton = true;
    binding->one = std::shared_ptr<void>(std::shared_ptr<void>(), &object);
    (context.Offer(binding, {&typeTag<Interfaces>, name.type, name.value},
                   [](void* bound) -> void* { return static_cast<Interfaces*>(static_cast<T*>(bound)); }),
     ...);
    return *this;
  }
  // Makes the binding available under another name, too.
  Binder& AlsoNamed(BindingName other) {
    const auto keys = binding->keys;
    for (const auto& [key, cast] : keys) context.Offer(binding, {key.type, other.type, other.value}, cast);
    return *this;
  }
  Binder& AsSingleton() {
    binding->singleton = true;
    return *this;
  }
  Binder& CrossContext() {
    context.Share(binding);
    return *this;
  }

 private:
  Context& context;
  BindingName name;
  std::shared_ptr<Binding> binding;
};

// The commands that a signal runs. Each command object is made when its turn comes.
struct Context::CommandBinding {
  struct Step {
    const Maker* maker;
    ExecuteCommand execute;
  };
  std::vector<Step> steps;
  bool sequence = false;
  bool once = false;
  Context* context = nullptr;
  Connection connection;
};

template <class... Arguments>
class Context::CommandBinder {
 public:
  explicit CommandBinder(std::shared_ptr<CommandBinding> bound) : binding(std::move(bound)) {}

  template <class... Commands>
  CommandBinder& Run() {
    (binding->steps.push_back({&makerOf<Commands>, &Execute<Commands>}), ...);
    return *this;
  }
  // Starts each command when the one before has finished.
  CommandBinder& InSequence() {
    static_assert(sizeof...(Arguments) == 0, "a sequence can outlive its signal's arguments");
    binding->sequence = true;
    return *this;
  }
  CommandBinder& Once() {
    binding->once = true;
    return *this;
  }

 private:
  template <class Command>
  static void Execute(void* command, void* const* arguments, CommandToken token) {
    Call(*static_cast<Command*>(command), arguments, std::move(token), std::index_sequence_for<Arguments...>{});
  }
  template <class Command, size_t... Index>
  static void Call(Command& command, [[maybe_unused]] void* const* all, [[maybe_unused]] CommandToken token,
                   std::index_sequence<Index...>) {
    if constexpr (requires(Arguments... arguments) { command.Execute(std::forward<Arguments>(arguments)..., token); })
      command.Execute(static_cast<Arguments>(*static_cast<std::remove_reference_t<Arguments>*>(all[Index]))...,
                      std::move(token));
    else if constexpr (requires(Arguments... arguments) { command.Execute(std::forward<Arguments>(arguments)...); })
      command.Execute(static_cast<Arguments>(*static_cast<std::remove_reference_t<Arguments>*>(all[Index]))...);
    else
      command.Execute();
  }
  std::shared_ptr<CommandBinding> binding;
};

template <class S, class... Arguments>
Context::CommandBinder<Arguments...> Context::CommandsOf(S*, Signal<Arguments...>*, BindingName name) {
  return CommandBinder<Arguments...>(BindCommands(*Get<S>(name)));
}
