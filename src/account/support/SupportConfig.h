#pragma once
#include "base/Context.h"

// Help by people: mails to the support, and the codes that it sends.
class SupportConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
