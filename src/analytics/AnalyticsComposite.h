#pragma once
#include <memory>
#include <vector>

#include "analytics/IAnalyticsStateProvider.h"
#include "base/Context.h"
#include "runtime/IAnalytics.h"
#include "runtime/gdpr/Gdpr.h"

// Passes every report on, unchanged and in a fixed order, to the adapters of the outside services and to the log. The
// outside services get no reports unless the player has agreed. Reports are lost until StartAnalyticsCompositeCommand
// has added the adapters.
class AnalyticsComposite final : public IAnalyticsEventReceiver,
                                 public IAnalyticsErrorConsumer,
                                 public IAnalyticsPlayfieldDataReader,
                                 public IAnalyticsUserIDProvider {
 public:
  using IAnalyticsEventReceiver::ReceiveEvent;

  // The interfaces that an adapter implements; the others are null. A failure in one adapter doesn't stop the others.
  struct Adapter {
    std::shared_ptr<void> owner;
    bool needsConsent = true;
    IAnalyticsEventReceiver* events = nullptr;
    IAnalyticsErrorConsumer* errors = nullptr;
    IAnalyticsPlayfieldDataReader* figures = nullptr;
  };
  template <class T>
  void Add(bool needsConsent = true) {
    std::shared_ptr<T> adapter = context->Make<T>();
    adapters.push_back({adapter, needsConsent, ToInterface<IAnalyticsEventReceiver>(*adapter),
                        ToInterface<IAnalyticsErrorConsumer>(*adapter),
                        ToInterface<IAnalyticsPlayfieldDataReader>(*adapter)});
  }

  void ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) override;
  void ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType, std::string_view currencyName,
                           int64_t valueDelta, std::string_view context) override;
  void ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view price) override;
  void LogError(const Error& error) override;
  void ConsumeError(const Error& error) override;
  void InjectPlayfieldDataGetters(const IAnalyticsStateProvider& provider) override;
  std::string UserID() const override;

 private:
  template <class Interface, class T>
  static Interface* ToInterface(T& adapter) {
    if constexpr (std::is_base_of_v<Interface, T>)
      return &adapter;
    else
      return nullptr;
  }
  template <class Report>
  void Tell(Report report);

  Inject<Context> context;
  Inject<IGdprService> consent;
  std::vector<Adapter> adapters;
};

// Part of the loading sequence.
class StartAnalyticsCompositeCommand {
 public:
  void Execute();

 private:
  Inject<AnalyticsComposite> composite;
};

class AnalyticsCompositeConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
