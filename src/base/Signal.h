#pragma once
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

// A subscription to a signal. Destroying the connection ends it; assigning another one replaces it.
class Connection {
 public:
  struct Link;

  Connection() = default;
  explicit Connection(Link* attached) : link(attached) {}
  Connection(Connection&& other) noexcept : link(std::exchange(other.link, nullptr)) {}
  Connection& operator=(Connection&& other) noexcept {
    std::swap(link, other.link);
    other.Disconnect();
    return *this;
  }
  ~Connection() { Disconnect(); }

  void Disconnect();
  // Returns true while the listener can still be called.
  explicit operator bool() const;

 private:
  Link* link = nullptr;
};

// The connections of an object that listens to many signals. They all end with the object.
class Connections {
 public:
  Connections& operator+=(Connection connection) {
    all.push_back(std::move(connection));
    return *this;
  }
  void Clear() { all.clear(); }

 private:
  std::vector<Connection> all;
};

// The part of a signal that does not depend on its arguments.
class SignalCore {
 public:
  using Call = void (*)(void* closure, void* const* arguments);
  using Drop = void (*)(void* closure);

  SignalCore() = default;
  SignalCore(const SignalCore&) = delete;
  SignalCore& operator=(const SignalCore&) = delete;
  ~SignalCore();

  bool HasListeners() const;
  // Adds a listener. Takes over the closure, and frees it with `drop`. Most callers use Signal::Add.
  Connection Attach(void* closure, Call call, Drop drop, bool once = false);

 protected:
  void Send(void* const* arguments);

 private:
  struct Frame;
  void ForgetFormer();
  std::vector<Connection::Link*> listeners;  // includes ended ones, until ForgetFormer() removes them
  Frame* frame = nullptr;
};

// A typed event. Dispatch() calls the listeners at once, in the order in which they were added. Listeners may add and
// remove others meanwhile: a new one waits for the next dispatch, a removed one is skipped. A listener may also destroy
// the signal.
template <class... Arguments>
class Signal : public SignalCore {
 public:
  template <class Function>
  [[nodiscard]] Connection Add(Function function) {
    return Listen(std::move(function), false);
  }
  // Adds a listener for the next dispatch only.
  template <class Function>
  [[nodiscard]] Connection AddOnce(Function function) {
    return Listen(std::move(function), true);
  }
  void Dispatch(Arguments... arguments) {
    void* const all[] = {const_cast<void*>(static_cast<const void*>(&arguments))..., nullptr};
    Send(all);
  }

 private:
  template <class Function>
  Connection Listen(Function function, bool once) {
    return Attach(
        new Function(std::move(function)),
        [](void* closure, void* const* all) {
          Invoke(*static_cast<Function*>(closure), all, std::index_sequence_for<Arguments...>{});
        },
        [](void* closure) { delete static_cast<Function*>(closure); }, once);
  }
  template <class Function, size_t... Index>
  static void Invoke(Function& function, [[maybe_unused]] void* const* all, std::index_sequence<Index...>) {
    function(static_cast<Arguments>(*static_cast<std::remove_reference_t<Arguments>*>(all[Index]))...);
  }
};
