#pragma once
#include "engine/ILinks.h"

// Asks the desktop. A game without a window only writes down what it would have opened.
class Links final : public ILinks {
 public:
  explicit Links(bool isHeadless) : headless(isHeadless) {}
  bool Open(std::string_view address) override;

 private:
  bool headless;
};
