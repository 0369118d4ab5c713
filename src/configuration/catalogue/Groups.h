#pragma once
#include <algorithm>
#include <vector>

// Rows of a sheet that share an id belong together. The groups stand in the order in which their ids first appear.
template <class Id, class Entry>
class Groups {
 public:
  struct Group {
    Id id;
    Entry entry;
  };
  // Made when it is new. The reference holds until the next call.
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
