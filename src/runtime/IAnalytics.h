/*
 * Defines how the game reports events, purchases and errors without knowing who receives them.
 * Implementations supply the virtual methods; the short ReceiveEvent overloads pack one value into
 * a parameter and pass it to the virtual one. An event without data therefore still arrives with
 * one parameter, "Count" = 1.
 */
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "states/EconomyTypes.h"

class Error;

struct AnalyticsEventParameter {
  std::string ParameterName;
  std::variant<std::string, int64_t, double> Value;
};

enum class Transaction { Source, Sink };

// InAppSignals.h declares this enum in advance without an underlying type, so it must keep the
// default one, int.
enum class InAppPurchaseState {
  PurchaseInitiated,
  PurchaseCompleted,
  PurchaseCanceled,
  PurchaseFailed,
  OwnedPurchaseRestored
};

// Hears what happens in the game.
class IAnalyticsEventReceiver {
 public:
  virtual ~IAnalyticsEventReceiver() = default;
  // An override in a derived class hides the short overloads there, unless it repeats them with a
  // using declaration. Calls through this interface find them all.
  virtual void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) = 0;
  virtual void ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType, std::string_view currencyName,
                                   int64_t valueDelta, std::string_view context) = 0;
  // `price` is in US dollars, as decimal text.
  virtual void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state,
                                 std::string_view price) = 0;

  // Reports an event without data.
  void ReceiveEvent(std::string_view eventName) { ReceiveEvent(eventName, "Count", 1); }
  void ReceiveEvent(std::string_view eventName, std::string parameterName, int parameterValue) {
    // The cast selects the variant's integer alternative explicitly.
    const AnalyticsEventParameter parameter{std::move(parameterName), int64_t(parameterValue)};
    // The span points to a local variable, so a receiver that keeps parameters after the call must
    // copy them.
    ReceiveEvent(eventName, std::span(&parameter, 1));
  }
  void ReceiveEvent(std::string_view eventName, std::string parameterName, std::string parameterValue) {
    const AnalyticsEventParameter parameter{std::move(parameterName), std::move(parameterValue)};
    ReceiveEvent(eventName, std::span(&parameter, 1));
  }
};

// Receives failures that the game survives.
class IAnalyticsErrorConsumer {
 public:
  virtual ~IAnalyticsErrorConsumer() = default;
  virtual void LogError(const Error& error) = 0;      // adds a line to the crash reports
  virtual void ConsumeError(const Error& error) = 0;  // reports data, log and exception
};

class IAnalyticsUserIDProvider {
 public:
  virtual ~IAnalyticsUserIDProvider() = default;
  virtual std::string UserID() const = 0;
};
