/*
 * Implements lists that can change while they are walked through, and tables that find entries by
 * id or class. A list links its running walks, so that Remove can correct their positions.
 * ClassTables changes its id map, the full list and the class lists together. Entries are not
 * owned here.
 */
#include "architecture/items/Lists.h"

#include <cxxabi.h>

#include <algorithm>
#include <stdexcept>
#include <typeinfo>

std::string Numbered::ClassName() const {
  const std::unique_ptr<char, void (*)(void*)> text(
      abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, nullptr), std::free);
  const std::string name = text ? text.get() : typeid(*this).name();
  // Without a colon, rfind gives npos, and npos + 1 is 0, so the whole name is kept.
  return name.substr(name.rfind(':') + 1);
}

bool EntryList::Remove(const Numbered& entry) {
  const auto found = std::find(entries.begin(), entries.end(), &entry);
  if (found == entries.end()) return false;
  const auto place = size_t(found - entries.begin());
  entries.erase(found);
  for (Walk* walk = walks; walk; walk = walk->other) {
    // `next` is the place after the current entry. In A B C D with B current it is 2; removing A
    // or B lowers it to 1, where C now stands.
    if (place < walk->next) --walk->next;
    if (place < walk->end) --walk->end;
  }
  return true;
}

EntryList::Walk::Walk(const EntryList& walked) : list(walked), end(walked.entries.size()), other(walked.walks) {
  list.walks = this;
  Advance();
}

// Walks may end in any order, so the link that points to this one is searched for.
EntryList::Walk::~Walk() {
  Walk** link = &list.walks;
  while (*link != this) link = &(*link)->other;
  *link = other;
}

void EntryList::Walk::Advance() { current = next < end ? list.entries[next++] : nullptr; }

void ClassTables::Add(Numbered& entry) {
  // Throws below before any list has changed. The id must stay the same while the entry is in the
  // tables, because Remove looks it up.
  const auto [place, isNew] = byId.try_emplace(entry.id, &entry);
  if (!isNew)
    throw std::invalid_argument("The id " + std::to_string(entry.id) + " of a new " + entry.ClassName() +
                                " belongs to a " + place->second->ClassName());
  all.Add(entry);
  for (auto& [type, table] : tables)
    if (table.fits(entry)) table.list.Add(entry);
}

bool ClassTables::Remove(const Numbered& entry) {
  const auto found = byId.find(entry.id);
  // Another object with the same id, such as a transient item, must not remove the registered one.
  if (found == byId.end() || found->second != &entry) return false;
  byId.erase(found);
  all.Remove(entry);
  for (auto& [type, table] : tables)
    if (table.fits(entry)) table.list.Remove(entry);
  return true;
}

Numbered* ClassTables::Find(int64_t id) const {
  const auto found = byId.find(id);
  return found == byId.end() ? nullptr : found->second;
}

const EntryList& ClassTables::Of(const WantedClass& wanted) const {
  Table& table = tables[wanted.type];
  // Without `fits`, the table has just been created and is filled from `all`, in order of
  // registration. Afterwards Add and Remove keep it current.
  if (table.fits) return table.list;
  table.fits = wanted.fits;
  for (EntryList::Walk walk(all); walk.Current(); walk.Advance())
    if (table.fits(*walk.Current())) table.list.Add(*walk.Current());
  return table.list;
}
