/*
 * Walks the description of a value with one of two visitors: JsonWriter builds a document from the
 * members, JsonReader fills the members from a parsed one. Nested values and list items get a
 * visitor of their own for their part of the document, and an empty name stands for that whole
 * part. The readers share one flag: a value that doesn't fit clears it and is skipped, while
 * reading goes on. AnyOf and Reference do nothing in either direction.
 */
#include "engine/Json.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/Strings.h"

namespace {

using Node = nlohmann::ordered_json;  // keeps the order of the members; slow for objects with many members
using Answer = nlohmann::json;

class JsonWriter final : public Members {
 public:
  explicit JsonWriter(Node& written) : node(written) {}

  using Members::operator();
  void operator()(const char* name, bool& value) override { Place(name) = value; }
  void operator()(const char* name, int32_t& value) override { Place(name) = value; }
  void operator()(const char* name, int64_t& value) override { Place(name) = value; }
  void operator()(const char* name, float& value) override { Place(name) = value; }
  void operator()(const char* name, double& value) override { Place(name) = value; }
  void operator()(const char* name, std::string& value) override { Place(name) = value; }
  void AnyOf(const char*, const char*, std::vector<std::unique_ptr<Record>>&, std::span<const RecordKind>) override {}

 protected:
  void Choice(const char* name, int64_t& value, std::span<const std::string_view> names) override {
    // A number without a name is written as an empty text, which JsonReader::Choice takes as no
    // value.
    Place(name) = value >= 0 && size_t(value) < names.size() ? names[size_t(value)] : std::string_view();
  }
  void Converted(const char* name, std::string& text, const std::function<bool(std::string_view)>&) override {
    Place(name) = text;
  }
  void Nested(const char* name, const std::function<void(Members&)>& describe) override {
    Node& place = Place(name);
    // Set even if nothing follows, so a value without members is written as {} and not as null.
    place = Node::object();
    JsonWriter inner(place);
    describe(inner);
  }
  bool Present(const char*, bool present) override { return present; }
  void List(const char* name, const char*, ListMember& list) override {
    Node& place = Place(name);
    place = Node::array();
    for (size_t i = 0; i < list.Size(); ++i) {
      // `inner` refers to an item inside the array, so the item is finished before the next
      // emplace_back can move it.
      JsonWriter inner(place.emplace_back());
      list.Visit(i, "", inner);
    }
  }
  void Reference(const char*, const std::function<bool(Held&)>&) override {}

 private:
  Node& Place(const char* name) { return *name ? node[name] : node; }
  Node& node;
};

class JsonReader final : public Members {
 public:
  JsonReader(const Answer& read, bool& allFits) : node(read), fits(allFits) {}

  using Members::operator();
  void operator()(const char* name, bool& value) override {
    const Answer* found = Find(name);
    if (found && Expect(found->is_boolean())) value = found->get<bool>();
  }
  void operator()(const char* name, int32_t& value) override {
    // Starts from the old value, so a missing member passes the check below and changes nothing.
    // 3000000000 doesn't survive the cast to int32_t and is refused.
    int64_t wide = value;
    (*this)(name, wide);
    if (Expect(wide == int32_t(wide))) value = int32_t(wide);
  }
  void operator()(const char* name, int64_t& value) override {
    const Answer* found = Find(name);
    if (!found || !Expect(found->is_number())) return;
    // Some services send whole numbers with a decimal point: 5.0.
    const double number = found->get<double>();
    // Numbers without a decimal point must lie below 2^63. For others the size is tested before
    // the cast, which is undefined out of range: 5.0 gives 5, while 5.5 and 1e300 are refused.
    if (found->is_number_integer() && Expect(number < 0x1p63))
      value = found->get<int64_t>();
    else if (Expect(std::abs(number) < 0x1p53 && number == double(int64_t(number))))
      value = int64_t(number);
  }
  void operator()(const char* name, float& value) override {
    double wide = value;
    (*this)(name, wide);
    value = float(wide);
  }
  void operator()(const char* name, double& value) override {
    const Answer* found = Find(name);
    if (found && Expect(found->is_number())) value = found->get<double>();
  }
  void operator()(const char* name, std::string& value) override {
    const Answer* found = Find(name);
    if (found && Expect(found->is_string())) value = found->get<std::string>();
  }
  void AnyOf(const char*, const char*, std::vector<std::unique_ptr<Record>>&, std::span<const RecordKind>) override {}

 protected:
  void Choice(const char* name, int64_t& value, std::span<const std::string_view> names) override {
    std::string text;
    (*this)(name, text);
    // A missing, empty or unfitting value keeps the old choice; an unfitting one has cleared
    // `fits` already.
    if (text.empty()) return;
    const auto known = std::find(names.begin(), names.end(), text);
    if (Expect(known != names.end())) value = known - names.begin();
  }
  void Converted(const char* name, std::string&, const std::function<bool(std::string_view)>& set) override {
    const Answer* found = Find(name);
    if (found && Expect(found->is_string())) Expect(set(found->get<std::string>()));
  }
  void Nested(const char* name, const std::function<void(Members&)>& describe) override {
    const Answer* found = Find(name);
    if (!found || !Expect(found->is_object())) return;
    JsonReader inner(*found, fits);
    describe(inner);
  }
  bool Present(const char* name, bool) override { return Find(name) != nullptr; }
  void List(const char* name, const char*, ListMember& list) override {
    const Answer* found = Find(name);
    if (!found || !Expect(found->is_array())) return;
    // The list takes the length of the array. A null in the array leaves its item as it is after
    // Resize.
    list.Resize(found->size());
    for (size_t i = 0; i < found->size(); ++i) {
      JsonReader inner((*found)[i], fits);
      list.Visit(i, "", inner);
    }
  }
  void Reference(const char*, const std::function<bool(Held&)>&) override {}

 private:
  // Returns the member's value, or nullptr when it is missing or null. An empty name stands for the whole value.
  const Answer* Find(const char* name) const {
    if (!*name) return node.is_null() ? nullptr : &node;
    // If names differ just in letter case, the first in the sorted order of the document counts:
    // "ID" before "id".
    for (const auto& member : node.items())
      if (EqualsIgnoringCase(member.key(), name)) return member.value().is_null() ? nullptr : &member.value();
    return nullptr;
  }
  bool Expect(bool fitting) {
    fits = fits && fitting;
    return fitting;
  }

  const Answer& node;
  bool& fits;
};

}  // namespace

std::string WriteJson(const std::function<void(Members&)>& describe) {
  Node document;
  JsonWriter writer(document);
  describe(writer);
  // Indents by two blanks and drops bytes that aren't valid UTF-8, where the default would throw.
  return document.dump(2, ' ', false, Node::error_handler_t::ignore);
}

bool ReadJson(std::string_view text, const std::function<void(Members&)>& describe) {
  // The last argument turns exceptions off: broken text gives a discarded document, and `describe`
  // is not run.
  const Answer document = Answer::parse(text, nullptr, false);
  if (document.is_discarded()) return false;
  bool fits = true;
  JsonReader reader(document, fits);
  describe(reader);
  // Members that fit have been changed even when this is false.
  return fits;
}
