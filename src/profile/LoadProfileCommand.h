/*
 * Starts the session's profile; saving still has to be allowed apart from this.
 */
#pragma once
#include "base/Context.h"
#include "profile/IProfileController.h"

class LoadProfileCommand {
 public:
  void Execute() { profiles->Load(); }

 private:
  Inject<IProfileController> profiles;
};
