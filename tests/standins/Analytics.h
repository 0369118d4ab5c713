/*
 * Keeps what the code under test reports in public lists, and answers the question of consent from
 * a flag that the test or SetAccepted changes.
 */
#pragma once
#include <string>
#include <vector>

#include "engine/Error.h"
#include "runtime/IAnalytics.h"
#include "runtime/gdpr/Gdpr.h"

// Records the names of events, and the errors.
struct StandInAnalytics final : IAnalyticsEventReceiver, IAnalyticsErrorConsumer {
  std::vector<std::string> events;
  // LogError and ConsumeError fill separate lists, so a test can tell by which call an error came.
  std::vector<Error> logged;
  std::vector<Error> consumed;
  void ReceiveEvent(std::string_view name, std::span<const AnalyticsEventParameter>) override {
    events.emplace_back(name);
  }
  // Economy and in-app events are dropped and don't show up in `events`.
  void ReceiveEconomyEvent(Transaction, PurchaseType, std::string_view, int64_t, std::string_view) override {}
  void ReceiveInAppEvent(std::string_view, InAppPurchaseState, std::string_view) override {}
  void LogError(const Error& error) override { logged.push_back(error); }
  void ConsumeError(const Error& error) override { consumed.push_back(error); }
};

struct StandInConsent final : IGdprService {
  bool isGiven = true;
  bool IsAccepted() const override { return isGiven; }
  void SetAccepted(bool accepted) override { isGiven = accepted; }
};
