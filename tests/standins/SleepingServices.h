/*
 * Plays a store, a video network and the web while they are out of reach. The store's Initialize
 * just notes the wanted products, and web requests pile up. WakeUp then turns the notes into
 * products, reports the store as initialized and answers the requests.
 */
#pragma once
#include "base/Context.h"
#include "engine/IHttp.h"
#include "services/IRewardedVideoNetwork.h"
#include "services/IStore.h"

// Store, videos and web don't answer until the test calls WakeUp.
class SleepingServices final : public IStore, public IRewardedVideoNetwork, public IHttp {
 public:
  void BindTo(Context& shared) {
    shared.Bind<IStore>().ToValue(*this).CrossContext();
    shared.Bind<IRewardedVideoNetwork>().ToValue(*this).CrossContext();
    shared.Bind<IHttp>().ToValue(*this).CrossContext();
  }
  void WakeUp() {
    isAwake = true;
    for (const Registration& wanted : registrations) {
      StoreProduct product{wanted.id, wanted.storeId, wanted.kind, true, Decimal(1), "$1", "USD"};
      products.push_back(product);
    }
    // Comes after the loop so that listeners already find the products.
    Initialized.Dispatch();
    // The list is emptied before the first answer, because an answer may send a new request. That
    // one lands in the fresh list and waits for the next WakeUp instead of disturbing this loop.
    for (const auto& done : std::exchange(requests, {})) done({"nobody is there"});
  }

  void Initialize(std::vector<Registration> wanted) override {
    // A new start puts the services to sleep again and drops the old products, or WakeUp would
    // append to them.
    isAwake = false;
    products.clear();
    registrations = std::move(wanted);
  }
  const std::vector<StoreProduct>& Products() const override { return products; }
  const StoreProduct* Find(const std::string&) const override { return nullptr; }
  std::optional<SubscriptionInformation> GetSubscription(const std::string&) const override { return {}; }
  void Purchase(const std::string&) override {}
  void Confirm(const std::string&) override {}
  void StartDeliveries() override {}

  void Initialize(const std::string&) override {}
  void TrackNetworkState(bool) override {}
  void SetConsent(bool) override {}
  void SetUserId(const std::string&) override {}
  void SetApplicationPaused(bool) override {}
  bool IsVideoAvailable() const override { return isAwake; }
  void ShowVideo(const std::string&) override {}

  void Send(HttpRequest, std::function<void(const HttpAnswer&)> done) override { requests.push_back(std::move(done)); }

 private:
  bool isAwake = false;
  std::vector<Registration> registrations;
  std::vector<StoreProduct> products;
  std::vector<std::function<void(const HttpAnswer&)>> requests;
};
