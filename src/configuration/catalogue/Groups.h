#pragma once
#include <algorithm>
#include <vector>

// Groups the rows of a sheet that have the same id. The groups are in the order in which their ids first appear.
template <class Id, class Entry>
class Groups {
 public:
  struct Group {
    Id id;
    Entry entry;
  };
  // Returns the group's entry, and adds it when it is missing. The reference is valid until the next call.
  Entry& operator[](const Id& id) {
    if (Group* known = Find(id)) return known->entry;
    return groups.emplace_back(Group{id, {}}).entry;
  }
  Group* Find(const Id& id) {
    const auto found = std::find_if(groups.begin(), groups.end(), [&](const Group& group) { return group.id == id; });
    return found == groups.end() ? nullptr : &*found;
  }
  auto begin() const { return groups.begin(); }
  auto end() const { return groups.end(); }

 private:
  std::vector<Group> groups;
};
