/*
 * Binds the timer services and the command that starts timers.
 */
#pragma once
#include "base/Context.h"

class TimersConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
