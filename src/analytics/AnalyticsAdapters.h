#pragma once
#include "base/Context.h"
#include "runtime/IAnalytics.h"
#include "services/IAnalyticsService.h"

// App analytics and crash reports.
class AppAnalyticsAdapter final : public IAnalyticsEventReceiver, public IAnalyticsErrorConsumer {
 public:
  static constexpr size_t MaxEventNameLength = 40;
  void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) override;
  void ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType, std::string_view currencyName,
                           int64_t valueDelta, std::string_view context) override;
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;
  void LogError(const Error& error) override;
  void ConsumeError(const Error& error) override;

 private:
  Inject<IAnalyticsService, AnalyticsDestination::AppAnalytics> service;
};

// Where installations come from: purchases only, until the player's figures can be asked for.
class AttributionAdapter final : public IAnalyticsEventReceiver {
 public:
  void ReceiveEvent(std::string_view, std::span<const AnalyticsEventParameter>) override {}
  void ReceiveEconomyEvent(Transaction, PurchaseType, std::string_view, int64_t, std::string_view) override {}
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;

 private:
  Inject<IAnalyticsService, AnalyticsDestination::Attribution> service;
};

class SessionAnalyticsAdapter final : public IAnalyticsEventReceiver {
 public:
  void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) override;
  void ReceiveEconomyEvent(Transaction, PurchaseType, std::string_view, int64_t, std::string_view) override {}
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;

 private:
  Inject<IAnalyticsService, AnalyticsDestination::SessionAnalytics> service;
};

// A social network's view of the game. A few events have names of its own there.
class SocialAppEventsAdapter final : public IAnalyticsEventReceiver {
 public:
  void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) override;
  void ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType, std::string_view currencyName,
                           int64_t valueDelta, std::string_view context) override;
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;

 private:
  Inject<IAnalyticsService, AnalyticsDestination::SocialAppEvents> service;
};

class LogAdapter final : public IAnalyticsEventReceiver, public IAnalyticsErrorConsumer {
 public:
  static constexpr size_t MaxEventCharacters = 40;
  void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) override;
  void ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType, std::string_view currencyName,
                           int64_t valueDelta, std::string_view context) override;
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;
  void LogError(const Error& error) override;
  void ConsumeError(const Error& error) override;
};
