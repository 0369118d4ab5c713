#pragma once
#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/Context.h"

// A definition or an item: numbered, and found by its class.
class Numbered {
 public:
  explicit Numbered(int64_t number) : id(number) {}
  Numbered(const Numbered&) = delete;
  virtual ~Numbered() = default;

  std::string ClassName() const;

  int64_t id;
};

// A class to look for. Those derived from it fit too.
struct WantedClass {
  const std::string_view* type;
  bool (*fits)(const Numbered& entry);
};
template <class T>
inline constexpr WantedClass wantedClass{
    &typeTag<T>, [](const Numbered& entry) { return dynamic_cast<const T*>(&entry) != nullptr; }};

// Entries in order of registration, which may come and go while somebody walks through them.
class EntryList {
 public:
  EntryList() = default;
  EntryList(const EntryList&) = delete;

  size_t Size() const { return entries.size(); }
  Numbered* First() const { return entries.empty() ? nullptr : entries.front(); }
  void Add(Numbered& entry) { entries.push_back(&entry); }
  bool Remove(const Numbered& entry);

  // Passes over what is removed meanwhile, and ends before what is added meanwhile.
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

// A live view of such a list, as one class. The body of a loop over it may book and remove whatever it likes;
// Copy() is for algorithms, and for keeping what is there now.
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

// Entries by id, and by every class that was ever asked for.
class ClassTables {
 public:
  // Ids are unique: a second entry of the same id throws.
  void Add(Numbered& entry);
  // False when this very entry is not in here.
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
