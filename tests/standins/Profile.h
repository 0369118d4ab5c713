#pragma once
#include <string>
#include <vector>

#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"

// Holds the player's profile: its own one, or a profile that the test keeps.
struct StandInProfile final : IProfileModel {
  StandInProfile() : profile(own) {}
  explicit StandInProfile(PlayerProfile& kept) : profile(kept) {}
  PlayerProfile& profile;
  PlayerProfile* Profile() const override { return &profile; }
  void PrepareForSave(PlayerProfile&) override {}

 private:
  PlayerProfile own;
};

// Records the requests. Every save succeeds at once.
struct StandInProfileController final : IProfileController {
  std::vector<std::string> done;  // "saved", "saved at once", "reset"
  std::string PlayerName() const override { return {}; }
  void SetPlayerName(std::string_view) override {}
  bool IsDefaultPlayerName() const override { return true; }
  void Load() override {}
  void Save(bool immediately, std::function<void(bool)> completed) override {
    done.emplace_back(immediately ? "saved at once" : "saved");
    if (completed) completed(true);
  }
  void AllowSaving(bool) override {}
  bool IsSavingAllowed() const override { return true; }
  void Reset() override { done.emplace_back("reset"); }
  int32_t day = 0;
  int32_t GetDay() const override { return day; }
  std::optional<std::string> ReadProfileDataRaw() override { return {}; }
};
