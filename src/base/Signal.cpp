#include "base/Signal.h"

#include <algorithm>

struct Connection::Link {
  int uses = 2;  // the connection and the signal
  bool alive = true;
  bool once = false;
  void* closure = nullptr;
  SignalCore::Call call = nullptr;
  SignalCore::Drop drop = nullptr;

  void Release() {
    if (--uses == 0) {
      drop(closure);
      delete this;
    }
  }
};

void Connection::Disconnect() {
  if (Link* old = std::exchange(link, nullptr)) {
    old->alive = false;
    old->Release();
  }
}

Connection::operator bool() const { return link && link->alive; }

// A running dispatch. When the outermost one ends, it removes ended connections from the list.
struct SignalCore::Frame {
  SignalCore* signal;
  Frame* outer;

  // Inlined, it would make GCC 14 warn that the frame's address outlives the frame: ~Frame takes it back.
  [[gnu::noinline]] explicit Frame(SignalCore* sender) : signal(sender), outer(sender->frame) { sender->frame = this; }
  ~Frame() {
    if (!signal) return;
    signal->frame = outer;
    if (!outer) signal->ForgetFormer();
  }
};

// Frees ended listeners. Their closures may own the signal: don't use any member after the first Release().
void SignalCore::ForgetFormer() {
  std::vector<Connection::Link*> former;
  std::erase_if(listeners, [&former](Connection::Link* link) {
    if (!link->alive) former.push_back(link);
    return !link->alive;
  });
  for (Connection::Link* link : former) link->Release();
}

SignalCore::~SignalCore() {
  for (Frame* running = frame; running; running = running->outer) running->signal = nullptr;
  for (Connection::Link* link : listeners) {
    link->alive = false;
    link->Release();
  }
}

bool SignalCore::HasListeners() const {
  return std::any_of(listeners.begin(), listeners.end(), [](const Connection::Link* link) { return link->alive; });
}

Connection SignalCore::Attach(void* closure, Call call, Drop drop, bool once) {
  // A signal with many short-lived listeners that is seldom dispatched would otherwise keep them all.
  if (!frame && listeners.size() == listeners.capacity()) ForgetFormer();
  auto* link = new Connection::Link{.once = once, .closure = closure, .call = call, .drop = drop};
  listeners.push_back(link);
  return Connection(link);
}

void SignalCore::Send(void* const* arguments) {
  struct Use {
    Connection::Link* link;
    explicit Use(Connection::Link* used) : link(used) { ++link->uses; }
    ~Use() { link->Release(); }
  };
  Frame running(this);
  for (size_t i = 0, count = listeners.size(); running.signal && i < count; ++i) {
    Connection::Link* link = listeners[i];
    if (!link->alive) continue;
    Use use(link);
    if (link->once) link->alive = false;
    link->call(link->closure, arguments);
  }
}
