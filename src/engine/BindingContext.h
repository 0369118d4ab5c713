#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "base/Names.h"
#include "base/Signal.h"
#include "engine/Geometry.h"

// The data that canvases show. View models and contexts declare their members with names,
//
//   struct HudCurrencyIndicatorsContext : BindingContext {
//     Property<int64_t> IdleCashAmount{this, "IdleCashAmount"};
//     Property<std::shared_ptr<DefinitionBaseContext>> Definition{this, "Definition"};
//     List<std::shared_ptr<OfferItemContext>> Offers{this, "Offers"};
//     Action SelectHardCurrency{this, "SelectHardCurrency"};
//     Trigger IdleCashCollectedTrigger{this, "IdleCashCollectedTrigger"};
//   };
//
// and templates bind to them: text="{IdleCashAmount|price}". Binding.h shows all that may stand in the braces.

class Bindable;
class BindableList;

class BindingContext {
 public:
  BindingContext() = default;
  BindingContext(const BindingContext&) = delete;
  BindingContext& operator=(const BindingContext&) = delete;
  virtual ~BindingContext() = default;

  Bindable* Find(std::string_view name) const;

 private:
  friend class Bindable;
  std::vector<Bindable*> members;
};
using ContextPointer = std::shared_ptr<BindingContext>;

// An enumerator. Templates show its name, and compare it by name or number.
struct EnumValue {
  int64_t number = 0;
  std::string_view name;
  bool operator==(const EnumValue& other) const { return number == other.number; }
};

// The value of a member of any type. A picture is given by its path.
using Value = std::variant<std::monostate, bool, int64_t, double, std::string, Color, Vector2, EnumValue,
                           ContextPointer, const BindableList*>;

// Returns false for 0, an empty text or list, a missing context and a missing value.
bool IsTrue(const Value& value);
double ToNumber(const Value& value);
// Returns a value as text: "12", "0.1", "true", the name of an enumerator. Contexts and lists give an empty text.
std::string TextOf(const Value& value);
// Returns true when the value equals a name or number that a template gives.
bool Matches(const Value& value, std::string_view text);

// Conversions between members and values. FromValue returns false when the value doesn't fit the member.
template <class T>
Value ToValue(const T& member) {
  if constexpr (std::is_same_v<T, bool>)
    return member;
  else if constexpr (std::is_enum_v<T>)
    return EnumValue{int64_t(member), ToName(member)};
  else if constexpr (std::is_integral_v<T>)
    return int64_t(member);
  else if constexpr (std::is_floating_point_v<T>)
    return double(member);
  else if constexpr (std::is_convertible_v<const T&, ContextPointer>)
    return ContextPointer(member);
  else
    return Value(member);
}
bool FromValue(const Value& value, bool& member);
bool FromValue(const Value& value, int32_t& member);
bool FromValue(const Value& value, int64_t& member);
bool FromValue(const Value& value, float& member);
bool FromValue(const Value& value, double& member);
bool FromValue(const Value& value, std::string& member);
bool FromValue(const Value& value, Color& member);
bool FromValue(const Value& value, Vector2& member);
bool FromValue(const Value& value, ContextPointer& member);
bool FromValue(const Value& value, Value& member);
template <class Enum>
requires std::is_enum_v<Enum>
bool FromValue(const Value& value, Enum& member) {
  if (const auto* text = std::get_if<std::string>(&value)) return FromName(*text, member);
  if (std::holds_alternative<std::monostate>(value)) return false;
  member = Enum(int64_t(ToNumber(value)));
  return true;
}

// A member of a context that templates find by its name.
class Bindable {
 public:
  Bindable(BindingContext* owner, std::string_view memberName) : name(memberName) { owner->members.push_back(this); }
  Bindable(const Bindable&) = delete;
  Bindable& operator=(const Bindable&) = delete;

  virtual Value Read() const { return {}; }
  // Takes a value that the player entered. Only properties of plain types accept it.
  virtual void Write(const Value&) {}
  // Called when the player taps a control that has this member as its command. Returns false when nobody handles it.
  virtual bool Invoke() { return false; }

  const std::string_view name;
  Signal<> Changed;

 protected:
  virtual ~Bindable() = default;
};

// A value that dispatches Changed when it changes. A listener may even destroy the context.
template <class T>
class Property final : public Bindable {
 public:
  Property(BindingContext* owner, std::string_view memberName, T initial = {})
      : Bindable(owner, memberName), value(std::move(initial)) {}

  Property& operator=(const Property& other) { return *this = other.value; }
  Property& operator=(T newValue) {
    Set(std::move(newValue));
    return *this;
  }
  // With `always`, Changed is dispatched even when the value is the same.
  void Set(T newValue, bool always = false) {
    if (!always && value == newValue) return;
    value = std::move(newValue);
    Changed.Dispatch();
  }
  const T& Get() const { return value; }
  operator const T&() const { return value; }  // NOLINT: meant to convert
  const T& operator->() const { return value; }

  Value Read() const override { return ToValue(value); }
  void Write(const Value& entered) override {
    if constexpr (requires(T & member) { FromValue(entered, member); }) {
      T converted = value;
      if (FromValue(entered, converted)) Set(std::move(converted));
    }
  }

 private:
  T value;
};

// Several values or contexts, shown by a Repeater. The list is replaced as a whole; contexts in it dispatch their own
// changes.
class BindableList : public Bindable {
 public:
  using Bindable::Bindable;
  virtual size_t Size() const = 0;
  virtual Value At(size_t index) const = 0;
  Value Read() const override { return this; }
};

template <class T>
class List final : public BindableList {
 public:
  using BindableList::BindableList;
  List& operator=(const List& other) { return *this = other.entries; }
  List& operator=(std::vector<T> newEntries) {
    if (entries == newEntries) return *this;
    entries.swap(newEntries);  // the old entries live until all listeners were called
    Changed.Dispatch();
    return *this;
  }
  const std::vector<T>& Get() const { return entries; }
  auto begin() const { return entries.begin(); }
  auto end() const { return entries.end(); }
  bool empty() const { return entries.empty(); }
  size_t size() const { return entries.size(); }
  const T& operator[](size_t index) const { return entries[index]; }

  size_t Size() const override { return entries.size(); }
  Value At(size_t index) const override { return ToValue(entries[index]); }

 private:
  std::vector<T> entries;
};

// Something that a button can call. Without a handler, a call does nothing.
class Action final : public Bindable {
 public:
  using Bindable::Bindable;
  template <class Function>
  Action(BindingContext* owner, std::string_view memberName, Function function) : Bindable(owner, memberName) {
    *this = std::move(function);
  }
  template <class Function>
  requires std::is_invocable_v<Function&> Action& operator=(Function function) {
    handler = selected.Add(std::move(function));
    return *this;
  }
  Action& operator=(std::nullptr_t) {
    handler = {};
    return *this;
  }
  explicit operator bool() const { return bool(handler); }
  void operator()() { selected.Dispatch(); }
  bool Invoke() override {
    const bool isHandled(handler);  // the handler may destroy this action
    selected.Dispatch();
    return isHandled;
  }

 private:
  Signal<> selected;
  Connection handler;
};

// Tells templates that something has happened: Fire() sets the value to true, calls the listeners, and resets it.
class Trigger final : public Bindable {
 public:
  using Bindable::Bindable;
  ~Trigger() override {
    if (gone) *gone = true;
  }
  void Fire();
  Value Read() const override { return firing; }

 private:
  bool firing = false;
  bool* gone = nullptr;  // set while Fire() runs, so that the destructor can tell it
};
