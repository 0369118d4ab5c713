#pragma once
#include "base/Context.h"
#include "runtime/IAppRatingController.h"

// IAppRatingController and IAppRatingSignals of the playfield.
class AppRatingConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// The session's first step.
class InitializeAppRatingCommand {
 public:
  void Execute() { rating->Initialize(); }

 private:
  Inject<IAppRatingController> rating;
};
