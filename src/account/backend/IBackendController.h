#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Members.h"

// What a support code is worth.
struct SupportCodeResult {
  struct Entry {
    std::string definition;  // the name of something in the catalogue
    int32_t amount = 0;
    void Describe(Members& m);
  };
  std::string code;
  std::vector<Entry> entries;
  void Describe(Members& m);
};

// The maker's web service, which knows the player's device.
class IBackendController {
 public:
  virtual ~IBackendController() = default;
  // The service takes each code once. Nothing when it refuses it or can't be heard: the code may be spent all the same.
  virtual void RedeemSupportCode(std::string_view code,
                                 std::function<void(const std::optional<SupportCodeResult>& granted)> callback) = 0;

  // For grants that can't be booked now, since the game is about to be loaded again. What is granted while it loads is
  // kept by itself.
  virtual void Keep(const SupportCodeResult& granted) = 0;
  virtual std::vector<SupportCodeResult> TakeKept() = 0;
};
