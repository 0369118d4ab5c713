#pragma once
#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/Context.h"

// The base of definitions and items. It has an id, and can be found by its class.
class Numbered {
 public:
  explicit Numbered(int64_t number) : id(number) {}
  Numbered(const Numbered&) = delete;
  virtual ~Numbered() = default;

  std::string ClassName() const;

  int64_t id;
};

// A class to look for. Derived classes match too.
struct WantedClass {
  const std::string_view* type;
  bool (*fits)(const Numbered& entry);
};
template <class T>
inline constexpr WantedClass wantedClass{
    &typeTag<T>, [](const Numbered& entry) { return dynamic_cast<const T*>(&entry) != nullptr; }};

// A list of entries in order of registration. Entries may be added and removed during a walk through the list.
class EntryList {
 public:
  EntryList() = default;
  EntryList(const EntryList&) = delete;

  size_t Size() const { return entries.size(); }
  Numbered* First() const { return entries.empty() ? nullptr : entries.front(); }
  void Add(Numbered& entry) { entries.push_back(&entry); }
  bool Remove(const Numbered& entry);

  // Walks through the list. Skips entries that are removed during the walk, and doesn't reach entries that are added
  // during it.
  class Walk {
   public:
    explicit Walk(const EntryList& walked);
    Walk(const Walk&) = delete;
    ~Walk();
    Numbered* Current() const { return current; }
    void Advance();

   private:
    friend class EntryList;
    const EntryList& list;
    Numbered* current = nullptr;
    size_t next = 0;
    size_t end;
    Walk* other;
  };

 private:
  std::vector<Numbered*> entries;
  mutable Walk* walks = nullptr;
};

// A live view of an EntryList whose entries are all of class T. A loop over it may add and remove items. Use Copy() for
// algorithms, or to keep the current entries.
template <class T>
class ListOf {
 public:
  explicit ListOf(const EntryList& viewed) : list(&viewed) {}

  size_t Size() const { return list->Size(); }
  bool IsEmpty() const { return list->Size() == 0; }
  T* First() const { return IsEmpty() ? nullptr : &dynamic_cast<T&>(*list->First()); }

  struct Loop {
    EntryList::Walk walk;
    bool operator!=(std::nullptr_t) const { return walk.Current() != nullptr; }
    void operator++() { walk.Advance(); }
    T* operator*() const { return &dynamic_cast<T&>(*walk.Current()); }
  };
  Loop begin() const { return Loop{EntryList::Walk(*list)}; }
  std::nullptr_t end() const { return nullptr; }

  template <class Function>
  void ForEach(Function function) const {
    for (T* entry : *this) function(entry);
  }
  std::vector<T*> Copy() const {
    std::vector<T*> copy;
    copy.reserve(Size());
    for (T* entry : *this) copy.push_back(entry);
    return copy;
  }

 private:
  const EntryList* list;
};

// Finds entries by id and by class. The list for a class is built when the class is first asked for.
class ClassTables {
 public:
  // Throws when there is already an entry with the same id.
  void Add(Numbered& entry);
  // Returns false when the tables don't contain this object.
  bool Remove(const Numbered& entry);

  Numbered* Find(int64_t id) const;
  const EntryList& Of(const WantedClass& wanted) const;

 private:
  struct Table {
    bool (*fits)(const Numbered& entry) = nullptr;
    EntryList list;
  };
  EntryList all;
  std::unordered_map<int64_t, Numbered*> byId;
  mutable std::unordered_map<const std::string_view*, Table> tables;
};
