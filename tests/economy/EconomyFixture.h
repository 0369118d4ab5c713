#pragma once
#include "Traffic.h"
#include "app/Facades.h"
#include "configuration/CatalogueFixture.h"
#include "configuration/catalogue/BookingConfig.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/EconomyConfig.h"
#include "economy/EconomySignals.h"
#include "economy/IBoosterProxy.h"
#include "economy/IChargeModificationProxy.h"
#include "economy/IEconomyController.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IResourceProxy.h"
#include "economy/OfferControllerAdapter.h"
#include "economy/PurchaseResult.h"
#include "engine/GameTime.h"
#include "engine/Measures.h"
#include "engine/SceneDrawing.h"
#include "playfield/DeliverySignals.h"
#include "playfield/ILocationMediator.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/cargo/CargoConfig.h"
#include "playfield/cargo/ICargoManager.h"
#include "profile/ProfileSignals.h"
#include "runtime/timers/TimerController.h"
#include "runtime/timers/TimersConfig.h"
#include "standins/Frames.h"
#include "standins/IdleEconomy.h"
#include "standins/Location.h"
#include "standins/Membership.h"
#include "standins/Profile.h"
#include "standins/Skills.h"
#include "standins/Store.h"

// Tests the real economy with the default sheets, the real catalogue and all kinds of cargo. The player is at
// location 1.
class EconomyFixture : public CatalogueFixture {
 protected:
  // The members are complete when this body runs, so they can be bound here. A derived constructor
  // runs later and can replace a binding, as the tests of boosters and idle gains do with
  // IBoosterProxy.
  EconomyFixture() {
    context.Bind<IProfileModel>().ToValue(player);
    context.Bind<IProfileController>().ToValue(profileController);
    context.Bind<IUpdateController>().ToValue(frames);
    context.Bind<ILocationProxy, ILocationMediator>().ToValue(locations);
    context.Bind<IPlayfieldQuery>().ToValue(locations.query);
    context.Bind<IProfileSignals>().To<IProfileSignals>().AsSingleton();
    context.Bind<GameTime>().ToValue(time);
    context.Bind<Random>().ToValue(random);
    context.Bind<Scene>().ToValue(scene);
    context.Bind<IMeasures>().ToValue(measures);
    scene.SetDefaultContext(&context);
    RegisterDrawingComponents();
    context.AddConfig<BookingConfig>();
    context.AddConfig<TimersConfig>();
    context.AddConfig<CargoConfig>();
    context.AddConfig<NoShopConfig>();
    context.Bind<IInAppListingProvider>().ToValue(store);
    context.Bind<IInAppStoreAdapter>().ToValue(storeAdapter);
    AddTraffic(context);
    context.Bind<ISkillProvider>().ToValue(skills);
    context.AddConfig<EconomyConfig>();
    context.Bind<IBoosterProxy>().ToValue(boosters);
    context.AddConfig<OffersConfig>();
    // Turns an exception in a command into a failure of the running test. ADD_FAILURE doesn't end
    // the test, so the later expectations are still checked.
    context.commandFailed = [](std::string_view command, const std::exception& failure) {
      ADD_FAILURE() << command << ": " << failure.what();
    };
  }

  // Starts as a session does: the economy exists before the catalogue.
  void Start(const PinnedColumns& columns = {}) {
    context.Get<StartSessionSignal>()->Dispatch();
    Build(columns);
    Restore();
    context.Get<TimerController>()->Initialize();
    economy = context.Get<IEconomyController>();
    resources = context.Get<IResourceProxy>();
    signals = context.Get<IEconomySignals>();
    // The currencies are definitions of the catalogue, so they can't be fetched before Build.
    soft = &resources->SoftCurrency();
    hard = &resources->HardCurrency();
    connections += signals->MoneyGained.Add([this](const MoneyGainedSignalParameters& gain) { gains.push_back(gain); });
    connections += signals->MoneySpent.Add(
        [this](int64_t amount, const ResourceDefinition& currency, PurchaseType purchaseType, std::string_view what) {
          // A payment becomes one text, such as "200 Currency.Soft UpgradeTruckCargo
          // truck_2_Cargo_level_2", so a test can compare all payments at once.
          spent.push_back(std::to_string(amount) + " " + currency.name + " " + std::string(ToName(purchaseType)) + " " +
                          std::string(what));
        });
  }
  // Books the difference through the economy instead of overwriting the stock. Going from 600 to
  // 240 adds -360.
  void SetMoney(ResourceDefinition* currency, int64_t amount) {
    economy->AddMoney(amount - Money(currency), *currency);
  }
  int64_t Money(const ResourceDefinition* currency) const { return resources->GetStockAmount(*currency); }

  template <class S, class... Arguments>
  void Send(Arguments&&... arguments) {
    context.Get<S>()->Dispatch(std::forward<Arguments>(arguments)...);
  }

  // Returns what the profile controller records for `count` ordinary saves.
  static std::vector<std::string> Saved(size_t count) { return std::vector<std::string>(count, "saved"); }

  // The bindings refer to these objects. A test can change one at any time, for example
  // skills.adsWatchAmount, and the running economy uses the new value.
  StandInProfile player{profile};
  StandInProfileController profileController;
  StandInFrames frames;
  StandInLocation locations;
  GameTime time;
  Random random{1};
  Measures measures{assets};
  Scene scene{assets};
  StandInListings store;
  StandInStoreAdapter storeAdapter;
  StandInBoosters boosters;
  StandInSkills skills;
  std::shared_ptr<IEconomyController> economy;
  std::shared_ptr<IResourceProxy> resources;
  std::shared_ptr<IEconomySignals> signals;
  ResourceDefinition* soft = nullptr;
  ResourceDefinition* hard = nullptr;
  std::vector<MoneyGainedSignalParameters> gains;
  std::vector<std::string> spent;
  // Holds the subscriptions of the handlers. Being declared last, it is destroyed before the lists
  // that the handlers above write to.
  Connections connections;
};
