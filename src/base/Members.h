#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/Handle.h"
#include "base/Names.h"

class Members;

// A saved record whose class name stands in the file. Readers find the class in a table of RecordKinds.
class Record {
 public:
  virtual ~Record() = default;
  virtual void Describe(Members& m) = 0;
  virtual std::string_view ClassName() const = 0;
};

struct RecordKind {
  std::string_view name;
  std::unique_ptr<Record> (*make)();
};

template <class T>
constexpr RecordKind KindOf() {
  return {NameOf<T>(), []() -> std::unique_ptr<Record> { return std::make_unique<T>(); }};
}

// Gives visitors access to a list, whatever the type of its elements.
class ListMember {
 public:
  virtual ~ListMember() = default;
  virtual size_t Size() const = 0;
  virtual void Resize(size_t size) = 0;
  virtual void Visit(size_t index, const char* name, Members& m) = 0;
};

// Visits an object's members by name. A class describes its members once,
//
//   void TruckLoadingAreaPersistentState::Describe(Members& m) {
//     SegmentPersistentState::Describe(m);      // base first
//     m("laneCount", laneCount);  m("CargoType", cargoType);
//   }
//
// and visitors use that to write, read and compare objects, or to fill them from a template. A value of another type
// can be a member when `std::string ToText(const T&)` and `bool FromText(std::string_view, T&)` are declared beside the
// type.
class Members {
 public:
  virtual ~Members() = default;

  virtual void operator()(const char* name, bool& value) = 0;
  virtual void operator()(const char* name, int32_t& value) = 0;
  virtual void operator()(const char* name, int64_t& value) = 0;
  virtual void operator()(const char* name, float& value) = 0;
  virtual void operator()(const char* name, double& value) = 0;
  virtual void operator()(const char* name, std::string& value) = 0;

  template <class T>
  requires std::is_enum_v<T>
  void operator()(const char* name, T& value) {
    auto number = int64_t(value);
    Choice(name, number, namesOf<T>);
    value = T(number);
  }
  template <class T>
  requires requires(T& value, Members& m) { value.Describe(m); }
  void operator()(const char* name, T& value) {
    Nested(name, [&value](Members& m) { value.Describe(m); });
  }
  template <class T>
  requires requires(T& value) { FromText(std::string_view(), value); }
  void operator()(const char* name, T& value) {
    std::string text = WantsTexts() ? ToText(value) : std::string();
    Converted(name, text, [&value](std::string_view changed) { return FromText(changed, value); });
  }
  template <class T>
  void operator()(const char* name, std::optional<T>& value) {
    const bool present = Present(name, value.has_value());
    if (!present) {
      value.reset();
      return;
    }
    if (!value) value.emplace();
    (*this)(name, *value);
  }
  // `entry` is the name of each element, in formats that name them, such as XML.
  template <class T>
  void operator()(const char* name, std::vector<T>& values, const char* entry = "") {
    struct Adapter final : ListMember {
      std::vector<T>& list;
      explicit Adapter(std::vector<T>& adapted) : list(adapted) {}
      size_t Size() const override { return list.size(); }
      void Resize(size_t size) override { list.resize(size); }
      void Visit(size_t index, const char* element, Members& m) override { m(element, list[index]); }
    } adapter(values);
    List(name, entry, adapter);
  }
  // A list that never changes. Objects that are filled from the same template element share one copy.
  template <class T>
  void Shared(const char* name, std::shared_ptr<const std::vector<T>>& values, const char* entry = "") {
    std::shared_ptr<const void>* kept = Kept(name);
    if (kept && *kept) {
      values = std::static_pointer_cast<const std::vector<T>>(*kept);
      return;
    }
    auto made = std::make_shared<std::vector<T>>();
    (*this)(name, *made, entry);
    values = made;
    if (kept) *kept = made;
  }
  // A list that can be missing, which is not the same as an empty one.
  template <class T>
  void operator()(const char* name, std::optional<std::vector<T>>& values, const char* entry = "") {
    if (!Present(name, values.has_value())) {
      values.reset();
      return;
    }
    if (!values) values.emplace();
    (*this)(name, *values, entry);
  }
  // A list of records of several classes.
  virtual void AnyOf(const char* name, const char* entry, std::vector<std::unique_ptr<Record>>& records,
                     std::span<const RecordKind> kinds) = 0;
  void AnyOf(const char* name, const char* entry, std::optional<std::vector<std::unique_ptr<Record>>>& records,
             std::span<const RecordKind> kinds) {
    if (!Present(name, records.has_value())) {
      records.reset();
      return;
    }
    if (!records) records.emplace();
    AnyOf(name, entry, *records, kinds);
  }

  // A reference to a scene object or to one of its components. Templates give the path of the object.
  template <class T>
  requires(std::is_class_v<T> && !std::is_base_of_v<Record, T>) void operator()(const char* name, T*& reference) {
    Reference(name, [&reference](Held& found) {
      auto* fitting = dynamic_cast<T*>(&found);
      if (fitting) reference = fitting;
      return fitting != nullptr;
    });
  }

 protected:
  // Returns where the visitor keeps a shared list for the next object, or nullptr if it keeps none. A template element
  // has room for one such list.
  virtual std::shared_ptr<const void>* Kept(const char*) { return nullptr; }
  // Returns false for visitors that only fill members and never read them.
  virtual bool WantsTexts() const { return true; }
  virtual void Choice(const char* name, int64_t& value, std::span<const std::string_view> names) = 0;
  virtual void Converted(const char* name, std::string& text, const std::function<bool(std::string_view)>& set) = 0;
  virtual void Nested(const char* name, const std::function<void(Members&)>& describe) = 0;
  virtual bool Present(const char* name, bool present) = 0;
  virtual void List(const char* name, const char* entry, ListMember& list) = 0;
  virtual void Reference(const char* name, const std::function<bool(Held&)>& set) = 0;
};
