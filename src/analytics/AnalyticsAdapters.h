/*
 * Declares one adapter for each destination of analytics: four outside services and the log. All
 * of them take events, economy events and purchases through IAnalyticsEventReceiver; the further
 * interfaces that a class inherits decide whether it also gets errors or the player's figures,
 * since AnalyticsComposite finds that out from the base classes. The adapters for services each
 * inject IAnalyticsService under their own AnalyticsDestination, so the shared interface leads to
 * different services.
 */
#pragma once
#include "analytics/IAnalyticsStateProvider.h"
#include "base/Context.h"
#include "engine/Clock.h"
#include "runtime/IAnalytics.h"
#include "services/IAnalyticsService.h"

// Sends events and crash reports to the app analytics service.
class AppAnalyticsAdapter final : public IAnalyticsEventReceiver, public IAnalyticsErrorConsumer {
 public:
  // Applies to event names and parameter names, but only for events with more than one parameter.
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

// Reports where installations come from, and which of them become players: purchases, and milestones of starts and
// videos.
class AttributionAdapter final : public IAnalyticsEventReceiver, public IAnalyticsPlayfieldDataReader {
 public:
  void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) override;
  // Left empty on purpose of the interface: economy events don't reach this destination.
  void ReceiveEconomyEvent(Transaction, PurchaseType, std::string_view, int64_t, std::string_view) override {}
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;
  // Keeps the address without owning it, so the provider must outlive this adapter. Until this
  // call, launches and videos are reported without their milestones.
  void InjectPlayfieldDataGetters(const IAnalyticsStateProvider& provider) override { player = &provider; }

 private:
  // Sends an event with nothing but a quantity of one.
  void Send(const std::string& eventName);

  Inject<IAnalyticsService, AnalyticsDestination::Attribution> service;
  Inject<IClock> clock;
  const IAnalyticsStateProvider* player = nullptr;  // null until the session's start
};

// Sends events with all values as text and with unique parameter names, and reports purchases in
// each of their states. Economy events are dropped.
class SessionAnalyticsAdapter final : public IAnalyticsEventReceiver {
 public:
  void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) override;
  void ReceiveEconomyEvent(Transaction, PurchaseType, std::string_view, int64_t, std::string_view) override {}
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;

 private:
  Inject<IAnalyticsService, AnalyticsDestination::SessionAnalytics> service;
};

// Reports events to a social network, which has names of its own for a few of them.
class SocialAppEventsAdapter final : public IAnalyticsEventReceiver {
 public:
  void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) override;
  void ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType, std::string_view currencyName,
                           int64_t valueDelta, std::string_view context) override;
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;

 private:
  Inject<IAnalyticsService, AnalyticsDestination::SocialAppEvents> service;
};

// Writes reports and errors to the game's own log, which needs no service.
class LogAdapter final : public IAnalyticsEventReceiver, public IAnalyticsErrorConsumer {
 public:
  // Longer names are only remarked on in the log; this adapter doesn't cut them.
  static constexpr size_t MaxEventCharacters = 40;
  void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) override;
  void ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType, std::string_view currencyName,
                           int64_t valueDelta, std::string_view context) override;
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;
  void LogError(const Error& error) override;
  void ConsumeError(const Error& error) override;
};
