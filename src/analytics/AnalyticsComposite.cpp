/*
 * Runs each report through Tell, which walks the adapters in the order in which they were added
 * and calls the given function for those that may have it. The function then picks the interface
 * that the report needs and skips adapters that lack it. Handing over the player's figures goes
 * round Tell, and so round its consent check and its catch. StartAnalyticsCompositeCommand fills
 * the list, and AnalyticsCompositeConfig makes all interfaces lead to the same object.
 */
#include "analytics/AnalyticsComposite.h"

#include "analytics/AnalyticsAdapters.h"
#include "base/Log.h"
#include "engine/Error.h"

template <class Report>
void AnalyticsComposite::Tell(Report report) {
  // Read once for each report, so a consent given later counts from the next report on, without
  // adding the adapters again.
  const bool isAccepted = consent->IsAccepted();
  // The try lies inside the loop, so that an exception ends one adapter's turn and not the round.
  for (size_t i = 0; i < adapters.size(); ++i) try {
      if (isAccepted || !adapters[i].needsConsent) report(adapters[i]);
    } catch (const std::exception& failure) {
      LogWarning(std::string("AnalyticsComposite: ") + failure.what());
    }
}

void AnalyticsComposite::ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) {
  Tell([&](const Adapter& adapter) {
    if (adapter.events) adapter.events->ReceiveEvent(eventName, parameters);
  });
}

void AnalyticsComposite::ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType,
                                             std::string_view currencyName, int64_t valueDelta,
                                             std::string_view reason) {
  Tell([&](const Adapter& adapter) {
    if (adapter.events)
      adapter.events->ReceiveEconomyEvent(transaction, purchaseType, currencyName, valueDelta, reason);
  });
}

void AnalyticsComposite::ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state,
                                           std::string_view price) {
  Tell([&](const Adapter& adapter) {
    if (adapter.events) adapter.events->ReceiveInAppEvent(productIdentifier, state, price);
  });
}

void AnalyticsComposite::LogError(const Error& error) {
  Tell([&](const Adapter& adapter) {
    if (adapter.errors) adapter.errors->LogError(error);
  });
}

void AnalyticsComposite::ConsumeError(const Error& error) {
  Tell([&](const Adapter& adapter) {
    if (adapter.errors) adapter.errors->ConsumeError(error);
  });
}

// Doesn't wait for the player's consent: this call comes only once, and the player may agree later.
void AnalyticsComposite::InjectPlayfieldDataGetters(const IAnalyticsStateProvider& provider) {
  for (const Adapter& adapter : adapters)
    if (adapter.figures) adapter.figures->InjectPlayfieldDataGetters(provider);
}

// Returns an empty text, since no service of this build knows its users.
std::string AnalyticsComposite::UserID() const {
  LogInformation("AnalyticsComposite: Trying to get UserID while provider isn't assigned.");
  return {};
}

// Must run just once: Add only appends, so a second run would send each report twice.
void StartAnalyticsCompositeCommand::Execute() {
  LogInformation("StartAnalyticsCompositeCommand: Executing.");
  composite->Add<AppAnalyticsAdapter>();
  composite->Add<AttributionAdapter>();
  composite->Add<SessionAnalyticsAdapter>();
  composite->Add<SocialAppEventsAdapter>();
  // The log stays on the device's side of the consent: with false it gets reports even before the
  // player agrees.
  composite->Add<LogAdapter>(false);
}

void AnalyticsCompositeConfig::Configure(Context& context) {
  // One singleton answers for all five types, so adapters added through AnalyticsComposite also
  // get the reports that come in through the interfaces.
  context
      .Bind<IAnalyticsEventReceiver, IAnalyticsErrorConsumer, IAnalyticsPlayfieldDataReader, IAnalyticsUserIDProvider,
            AnalyticsComposite>()
      .To<AnalyticsComposite>()
      .AsSingleton()
      .CrossContext();
}
