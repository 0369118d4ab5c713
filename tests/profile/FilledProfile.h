/*
 * Fills a profile with distinct values for tests, and can also change one that already has
 * contents. The profile describes its members to the visitor by name, and the visitor compares the
 * names with those to be kept before it assigns. Numbers come from one counter that runs through
 * the whole profile. CopyOf duplicates segment states, so a test can hold on to them while the
 * profile changes.
 */
#pragma once
#include <set>

#include "states/PlayerProfile.h"

// Gives every member a different value, except the members that are named in `kept`.
class Filler final : public Members {
 public:
  explicit Filler(const std::set<std::string_view>& members) : kept(members) {}
  using Members::operator();
  // Flips the value instead of setting it to true, so that a member that was already true changes
  // too.
  void operator()(const char* name, bool& value) override { Set(name, value, !value); }
  // The counter moves on even if the member is kept, because the argument is computed before Set
  // looks at the name. Keeping a number therefore doesn't shift the values after it.
  void operator()(const char* name, int32_t& value) override { Set(name, value, ++count); }
  void operator()(const char* name, int64_t& value) override { Set(name, value, (int64_t(1) << 53) + ++count); }
  void operator()(const char* name, float& value) override { Set(name, value, float(++count) + 0.1f); }
  void operator()(const char* name, double& value) override { Set(name, value, ++count / 3.0); }
  void operator()(const char* name, std::string& value) override {
    const std::string_view member = name;
    // Returns before the counter is used, so a kept text does shift the numbers that follow,
    // unlike a kept number.
    if (kept.contains(member)) return;
    if (member == "language")
      value = "Danish";
    else if (member == "tutorialState")
      value = "SpeedBooster";
    else if (member == "IdleStartTime")
      value = Date();
    else
      value = "Größe & <" + std::to_string(++count) + ">";
  }
  void AnyOf(const char*, const char*, std::vector<std::unique_ptr<Record>>& records,
             std::span<const RecordKind> kinds) override {
    // Existing records are left as they are. The flag is set before the new ones are described, so
    // records inside them don't create more.
    if (!records.empty() || kindsMade) return;
    kindsMade = true;
    for (const RecordKind& kind : kinds) {
      records.push_back(kind.make());
      records.back()->Describe(*this);
    }
  }

 protected:
  void Choice(const char* name, int64_t& value, std::span<const std::string_view> names) override {
    if (kept.contains(name)) return;
    do value = (value + 1) % int64_t(names.size());
    while (names[size_t(value)].empty());
  }
  void Converted(const char*, std::string&, const std::function<bool(std::string_view)>& set) override {
    if (!set(Date())) set(std::to_string(++count) + ".99");
  }
  void Nested(const char* name, const std::function<void(Members&)>& describe) override {
    // Keeping a nested member keeps everything below it, whatever the names there.
    if (!kept.contains(name)) describe(*this);
  }
  // A member that is present stays so. An absent one is added unless it is named in kept.
  bool Present(const char* name, bool present) override { return present || !kept.contains(name); }
  void List(const char* name, const char* entry, ListMember& list) override {
    if (kept.contains(name)) return;
    // Only an empty list gets two entries. One that has contents keeps its length, and its entries
    // are changed in place.
    if (list.Size() == 0) list.Resize(2);
    for (size_t i = 0; i < list.Size(); ++i) list.Visit(i, entry, *this);
  }
  void Reference(const char*, const std::function<bool(Held&)>&) override {}

 private:
  std::string Date() {
    const std::string digits = std::to_string(1'000'000 + ++count);
    return "2026-07-31T23:59:58." + digits + "+05:30";
  }
  template <class T>
  void Set(const char* name, T& value, T other) {
    if (!kept.contains(name)) value = other;
  }
  // Only a reference, so the set has to live longer than the filler. In Fill it does, since the
  // filler ends with the call.
  const std::set<std::string_view>& kept;
  int32_t count = 0;
  bool kindsMade = false;
};

inline void Fill(PlayerProfile& profile, const std::set<std::string_view>& kept) {
  Filler filler(kept);
  profile.Describe(filler);
}
// Returns a profile with one segment of every kind, and a different value in every field that isn't named in `kept`.
inline PlayerProfile FilledProfile(const std::set<std::string_view>& kept = {}) {
  PlayerProfile profile;
  Fill(profile, kept);
  return profile;
}

// The states are held by pointers that own them, so the list can't simply be assigned. Copy()
// duplicates each state, and changes to the originals don't reach the copies.
inline SegmentStates CopyOf(const SegmentStates& states) {
  SegmentStates copies;
  for (const auto& state : states) copies.push_back(state->Copy());
  return copies;
}
