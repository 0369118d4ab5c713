#pragma once
#include <memory>
#include <type_traits>

// The base class of objects to which a Handle can refer.
class Held {
 public:
  Held() = default;
  Held(const Held&) = delete;
  Held& operator=(const Held&) = delete;
  virtual ~Held() { Leave(); }

  // Makes all handles return nullptr from now on. The memory may live until the end of the frame.
  void Leave() {
    if (alive) *alive = false;
    gone = true;
  }
  bool IsGone() const { return gone; }

  const std::shared_ptr<bool>& Life() {
    if (!alive) alive = std::make_shared<bool>(!gone);
    return alive;
  }

 private:
  std::shared_ptr<bool> alive;
  bool gone = false;
};

// A reference to an object that somebody else owns. Returns nullptr when the object is gone. T is the object's class or
// one of its interfaces.
template <class T>
class Handle {
 public:
  Handle() = default;
  Handle(std::nullptr_t) {}          // NOLINT: meant to convert
  Handle(T& held) : object(&held) {  // NOLINT: meant to convert
    if constexpr (std::is_base_of_v<Held, T>)
      alive = held.Life();
    else
      alive = dynamic_cast<Held&>(held).Life();
  }
  Handle(T* held) {  // NOLINT: meant to convert
    if (held) *this = Handle(*held);
  }
  template <class U>
  requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Handle(const Handle<U>& other)
      : object(other.Get()), alive(object ? other.Life() : nullptr) {}  // NOLINT

  T* Get() const { return alive && *alive ? object : nullptr; }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return Get(); }
  T& operator*() const { return *Get(); }
  bool operator==(const Handle& other) const { return Get() == other.Get(); }
  const std::shared_ptr<bool>& Life() const { return alive; }

 private:
  T* object = nullptr;
  std::shared_ptr<bool> alive;
};
