#pragma once
#include <string_view>

#include "base/Signal.h"

class SpecialOfferDefinition;

// Shows the bundle with this payment identifier.
struct OpenOneTimeOfferSignal : Signal<std::string_view> {};

// Bundles for real money that are sold only once or for a while, by their payment identifiers.
class IOneTimeOfferProxy {
 public:
  virtual ~IOneTimeOfferProxy() = default;
  virtual SpecialOfferDefinition* GetOneTimeOffer(std::string_view id) const = 0;  // null when there is no such bundle
  virtual bool FulfillsOfferRequirements(std::string_view id) const = 0;           // the player has come far enough
  virtual bool IsOfferAvailable(std::string_view id) const = 0;                    // neither over nor bought
};
