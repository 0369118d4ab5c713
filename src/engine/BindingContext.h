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

// What canvases show. View models and contexts list their members by name,
//
//   struct HudCurrencyIndicatorsContext : BindingContext {
//     Property<int64_t> IdleCashAmount{this, "IdleCashAmount"};
//     Property<std::shared_ptr<DefinitionBaseContext>> Definition{this, "Definition"};
//     List<std::shared_ptr<OfferItemContext>> Offers{this, "Offers"};
//     Action SelectHardCurrency{this, "SelectHardCurrency"};
//     Trigger IdleCashCollectedTrigger{this, "IdleCashCollectedTrigger"};
//   };
//
// and templates bind to them: text="{IdleCashAmount|price}". See Binding.h for all that may stand in the braces.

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

// An enumerator shows its name and compares by name or number.
struct EnumValue {
  int64_t number = 0;
  std::string_view name;
  bool operator==(const EnumValue& other) const { return number == other.number; }
};

// A member's value, whatever its type. Pictures are their paths.
using Value = std::variant<std::monostate, bool, int64_t, double, std::string, Color, Vector2, EnumValue,
                           ContextPointer, const BindableList*>;

// True for what is set: a number that is not 0, a text, a context, a list with entries.
bool IsTrue(const Value& value);
double ToNumber(const Value& value);
// Whole numbers plainly, others with as many digits as they have; contexts and lists have no text.
std::string TextOf(const Value& value);
// Compares with a name or number of a template.
bool Matches(const Value& value, std::string_view text);

// Type conversions between members and values.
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
  // What the player entered; only properties of plain types take it.
  virtual void Write(const Value&) {}
  // The player asked for it.
  virtual void Invoke() {}

  const std::string_view name;
  Signal<> Changed;

 protected:
  virtual ~Bindable() = default;
};

// A value that tells when it changes. A listener may do anything, even destroy the context.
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
  // With `always`, also an equal value is announced.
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

// Several values or contexts, shown by a Repeater. Replaced as a whole; its contexts tell of their own changes.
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
    entries.swap(newEntries);  // the old ones live until everybody was told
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

// What a button asks for. Without a handler nothing happens.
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
  void Invoke() override { selected.Dispatch(); }

 private:
  Signal<> selected;
  Connection handler;
};

// Something that happened: true for those who are told, and false again at once.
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
  bool* gone = nullptr;  // tells a running Fire
};
