#pragma once
#include "engine/ILinks.h"

// Opens addresses with the desktop's programs. Headless runs only log the address.
class Links final : public ILinks {
 public:
  explicit Links(bool isHeadless) : headless(isHeadless) {}
  bool Open(std::string_view address) override;

 private:
  bool headless;
};
