/*
 * Builds a profile whose numbers come from a running counter, so that a field that is lost or
 * swapped with another one shows up in a comparison. The profile describes its members to a
 * visitor, which overwrites them one after the other and goes down into nested records and lists.
 * Empty lists of records get one record of each kind, but only the first time.
 */
#include "FilledProfile.h"

namespace {

class Filler final : public Members {
 public:
  using Members::operator();
  void operator()(const char*, bool& value) override { value = true; }
  void operator()(const char*, int32_t& value) override { value = ++count; }
  // Beyond 2^53 a double can't hold every whole number, so a value that passes through a double on
  // its way can come out changed.
  void operator()(const char*, int64_t& value) override { value = (int64_t(1) << 53) + ++count; }
  void operator()(const char*, float& value) override { value = float(++count) + 0.1f; }
  void operator()(const char*, double& value) override { value = ++count / 3.0; }
  void operator()(const char* name, std::string& value) override {
    const std::string_view member = name;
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
    if (!records.empty() || kindsMade) return;
    // Set before the new records are described. A record that contains such a list itself would
    // otherwise create records without end.
    kindsMade = true;
    for (const RecordKind& kind : kinds) {
      records.push_back(kind.make());
      records.back()->Describe(*this);
    }
  }

 protected:
  void Choice(const char*, int64_t& value, std::span<const std::string_view> names) override {
    // Moves on by at least one and skips numbers without a name. At least one name must not be
    // empty, or the loop wouldn't end.
    do value = (value + 1) % int64_t(names.size());
    while (names[size_t(value)].empty());
  }
  void Converted(const char*, std::string&, const std::function<bool(std::string_view)>& set) override {
    // Tries a date first and falls back to a decimal number when the member refuses it.
    if (!set(Date())) set(std::to_string(++count) + ".99");
  }
  void Nested(const char*, const std::function<void(Members&)>& describe) override { describe(*this); }
  bool Present(const char*, bool) override { return true; }
  void List(const char*, const char* entry, ListMember& list) override {
    list.Resize(2);
    for (size_t i = 0; i < 2; ++i) list.Visit(i, entry, *this);
  }
  void Reference(const char*, const std::function<bool(Held&)>&) override {}

 private:
  std::string Date() {
    // Starting from 1,000,000 keeps the fraction at seven digits: the first date ends in .1000001.
    const std::string digits = std::to_string(1'000'000 + ++count);
    return "2026-07-31T23:59:58." + digits + "+05:30";
  }
  int32_t count = 0;
  bool kindsMade = false;
};

}  // namespace

PlayerProfile FilledProfile() {
  PlayerProfile profile;
  Filler filler;
  profile.Describe(filler);
  return profile;
}
