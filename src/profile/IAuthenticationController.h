#pragma once
#include "engine/Promise.h"

// The player's sign-in to the platform's game services, which keep saved games in the cloud.
class IAuthenticationController {
 public:
  virtual ~IAuthenticationController() = default;
  // Returns true when this platform has such services.
  virtual bool IsAvailable() const = 0;
  virtual bool IsAuthenticated() const = 0;
  // Returns true while the platform's dialog is open.
  virtual bool IsAuthenticating() const = 0;
  // Counts sign-ins and sign-outs. An operation that began under another count may belong to another account.
  virtual int AccountChanges() const = 0;

  // Resolves to false when the player declined.
  virtual Promise<bool> Authenticate() = 0;
  virtual Promise<> SignOut() = 0;
};
