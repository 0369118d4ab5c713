#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Members.h"

// What a support code grants.
struct SupportCodeResult {
  struct Entry {
    std::string definition;  // a name in the catalogue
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
  // Redeems a code, which the service accepts once. Calls back with nullopt when the service refuses or can't be
  // reached. The code may be used up all the same.
  virtual void RedeemSupportCode(std::string_view code,
                                 std::function<void(const std::optional<SupportCodeResult>& granted)> callback) = 0;

  // Keeps a grant that can't be booked now, since the game is about to be loaded again. TakeKept returns it later.
  // Grants that arrive during loading are kept automatically.
  virtual void Keep(const SupportCodeResult& granted) = 0;
  virtual std::vector<SupportCodeResult> TakeKept() = 0;
};
