#pragma once

// The player's sign-in to the platform's game services.
class IAuthenticationController {
 public:
  virtual ~IAuthenticationController() = default;
  // Its dialog is open.
  virtual bool IsAuthenticating() const = 0;
};
