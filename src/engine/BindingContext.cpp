/*
 * Looks up bindable members, converts between Value and plain member types, and fires triggers.
 * The FromValue overloads send whole numbers through WholeOf, fractions through NumberOf, text
 * through TextOf, and colors and vectors through FromText when they arrive as text. Their result
 * tells the caller whether the value fitted, whereas IsTrue, ToNumber and TextOf give an answer
 * for every kind of value.
 */
#include "engine/BindingContext.h"

#include <fmt/format.h>

#include "base/Numbers.h"
#include "engine/Strings.h"

namespace {

// Reads a number. Texts may hold numbers when they come from a template or a text field. A missing value counts as 0.
bool NumberOf(const Value& value, double& number) {
  if (std::holds_alternative<std::monostate>(value)) {
    number = 0;
    return true;
  }
  if (const auto* text = std::get_if<std::string>(&value)) return ReadNumber(*text, number);
  // Colors, vectors, contexts and lists have no number. They are refused here because ToNumber
  // would turn them into a plain 0.
  if (!std::holds_alternative<bool>(value) && !std::holds_alternative<int64_t>(value) &&
      !std::holds_alternative<double>(value) && !std::holds_alternative<EnumValue>(value))
    return false;
  number = ToNumber(value);
  return true;
}

// Whole numbers are cast directly, without a detour through double, which would lose digits above
// 2^53: 9007199254740993 would become 9007199254740992. Bools, doubles, enumerators and missing
// values do take that way and end in Truncate.
template <class Integer>
bool WholeOf(const Value& value, Integer& member) {
  if (const auto* whole = std::get_if<int64_t>(&value)) {
    member = Integer(*whole);
    return true;
  }
  if (const auto* text = std::get_if<std::string>(&value)) return ReadNumber(*text, member);
  double number = 0;
  if (!NumberOf(value, number)) return false;
  member = Truncate<Integer>(number);
  return true;
}

}  // namespace

// Searches in the order of construction, since each Bindable adds itself in its constructor; of
// two equal names the first wins. Entries are never removed, so a member must live as long as its
// context.
Bindable* BindingContext::Find(std::string_view name) const {
  for (Bindable* member : members)
    if (member->name == name) return member;
  return nullptr;
}

// Any text with characters is true here, even "false" or "0"; the bool overload of FromValue
// handles the words itself. Colors and vectors are true even when all their parts are 0.
bool IsTrue(const Value& value) {
  struct Visitor {
    bool operator()(std::monostate) const { return false; }
    bool operator()(bool flag) const { return flag; }
    bool operator()(int64_t number) const { return number != 0; }
    bool operator()(double number) const { return number != 0; }
    bool operator()(const std::string& text) const { return !text.empty(); }
    bool operator()(const Color&) const { return true; }
    bool operator()(const Vector2&) const { return true; }
    bool operator()(const EnumValue& choice) const { return choice.number != 0; }
    bool operator()(const ContextPointer& context) const { return context != nullptr; }
    bool operator()(const BindableList* list) const { return list && list->Size() > 0; }
  };
  return std::visit(Visitor(), value);
}

// Kinds without a number give 0, so a caller that must tell them from a real 0 uses NumberOf.
double ToNumber(const Value& value) {
  if (const auto* whole = std::get_if<int64_t>(&value)) return double(*whole);
  if (const auto* number = std::get_if<double>(&value)) return *number;
  if (const auto* flag = std::get_if<bool>(&value)) return *flag ? 1 : 0;
  if (const auto* choice = std::get_if<EnumValue>(&value)) return double(choice->number);
  double number = 0;
  if (const auto* text = std::get_if<std::string>(&value)) ReadNumber(*text, number);
  return number;
}

std::string TextOf(const Value& value) {
  struct Visitor {
    std::string operator()(bool flag) const { return flag ? "true" : "false"; }
    std::string operator()(int64_t number) const { return std::to_string(number); }
    // The round trip through float shows where a number came from: 0.1f survives it and is written
    // as a float, while the double 0.1 doesn't and is written with its own digits. Both give
    // "0.1".
    std::string operator()(double number) const {
      // Floats are written with a float's digits: 0.1, not 0.10000000149.
      return double(float(number)) == number ? fmt::format("{}", float(number)) : fmt::format("{}", number);
    }
    std::string operator()(const std::string& text) const { return text; }
    std::string operator()(const Color& color) const { return ToText(color); }
    std::string operator()(const Vector2& vector) const { return ToText(vector); }
    std::string operator()(const EnumValue& choice) const {
      return choice.name.empty() ? std::to_string(choice.number) : std::string(choice.name);
    }
    std::string operator()(std::monostate) const { return {}; }
    std::string operator()(const ContextPointer&) const { return {}; }
    std::string operator()(const BindableList*) const { return {}; }
  };
  return std::visit(Visitor(), value);
}

// Numbers are compared as numbers, so an int64_t 1 and a double 1.0 both match "1". A value that
// holds text is compared character by character.
bool Matches(const Value& value, std::string_view text) {
  double number = 0;
  if (const auto* choice = std::get_if<EnumValue>(&value))
    return choice->name == text || (ReadNumber(text, number) && double(choice->number) == number);
  if ((std::holds_alternative<int64_t>(value) || std::holds_alternative<double>(value)) && ReadNumber(text, number))
    return ToNumber(value) == number;
  return TextOf(value) == text;
}

bool FromValue(const Value& value, bool& member) {
  if (const auto* text = std::get_if<std::string>(&value); text && (*text == "true" || *text == "false")) {
    member = *text == "true";
    return true;
  }
  member = IsTrue(value);
  return true;
}
bool FromValue(const Value& value, int32_t& member) { return WholeOf(value, member); }
bool FromValue(const Value& value, int64_t& member) { return WholeOf(value, member); }
bool FromValue(const Value& value, double& member) { return NumberOf(value, member); }
// Reads into a local double first, so the member keeps its old value when nothing fits.
bool FromValue(const Value& value, float& member) {
  double number = 0;
  if (!NumberOf(value, number)) return false;
  member = float(number);
  return true;
}
bool FromValue(const Value& value, std::string& member) {
  member = TextOf(value);
  return true;
}
bool FromValue(const Value& value, Color& member) {
  if (const auto* color = std::get_if<Color>(&value)) {
    member = *color;
    return true;
  }
  const auto* text = std::get_if<std::string>(&value);
  return text && FromText(*text, member);
}
bool FromValue(const Value& value, Vector2& member) {
  if (const auto* vector = std::get_if<Vector2>(&value)) {
    member = *vector;
    return true;
  }
  const auto* text = std::get_if<std::string>(&value);
  return text && FromText(*text, member);
}
// The member is emptied whenever no context is given. Only a missing value counts as fitting then;
// a number or text empties the member too but returns false.
bool FromValue(const Value& value, ContextPointer& member) {
  const auto* context = std::get_if<ContextPointer>(&value);
  member = context ? *context : nullptr;
  return context || std::holds_alternative<std::monostate>(value);
}
bool FromValue(const Value& value, Value& member) {
  member = value;
  return true;
}

// Listeners are called twice: first while Read() gives true, then after the reset, so that
// bindings see false again. A listener may destroy the trigger, hence the flag on the stack, which
// the destructor sets through `gone`.
void Trigger::Fire() {
  bool destroyed = false;
  bool* const outer = std::exchange(gone, &destroyed);  // a listener may call Fire() again
  firing = true;
  Changed.Dispatch();
  if (destroyed) {
    // The destructor reaches only the innermost call's flag, so each nested call passes the news
    // outwards. No member may be touched from here on.
    if (outer) *outer = true;
    return;
  }
  gone = outer;
  firing = false;
  // This must stay the last step, because the listeners may destroy the trigger and nothing checks
  // for it afterwards.
  Changed.Dispatch();
}
