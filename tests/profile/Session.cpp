/*
 * Assembles a running game on top of Storage. The constructor binds the session's own members as
 * the services that the game expects, adds the game's configurations and then fetches the objects
 * that tests work with. Load passes the saved profile to the controller, fills the catalogue from
 * Definitions and only then creates the items. Begin also opens the gate for saves.
 */
#include "Session.h"

#include "architecture/items/ItemsConfig.h"
#include "configuration/catalogue/ItemManagerDataProvider.h"
#include "profile/ProfileConfig.h"
#include "states/CarriedRecords.h"

Session::Session(const std::filesystem::path& folder, bool complete) : Storage(folder), isComplete(complete) {
  context.Bind<Device>().ToValue(device);
  context.Bind<GameTime>().ToValue(time);
  // A new profile takes its language from here.
  texts.language = texts.systemLanguage = Language::German;
  context.Bind<ILocalizationController>().ToValue(texts);
  // The session is the price list itself. GetPrice returns `startingMoney`, so a test can still
  // change the sum between construction and Load.
  context.Bind<IEconomyConfiguration>().ToValue(*this);
  controls.values[ControlTypes::WorldmapEnabled] = 1;
  context.Bind<IControlConfiguration>().ToValue(controls);
  context.Bind<IAnalyticsEventReceiver, IAnalyticsErrorConsumer>().ToValue(analytics);
  context.Bind<IUpdateController>().ToValue(frames);
  context.Bind<IAppSignals>().To<IAppSignals>().AsSingleton();
  context.Bind<IAdsSignals>().To<IAdsSignals>().AsSingleton();
  context.Bind<CatalogueInput>().To<CatalogueInput>().AsSingleton();
  context.Bind<CarriedRecords>().To<CarriedRecords>().AsSingleton();
  context.Bind<IItemManagerDataProvider>().To<ItemManagerDataProvider>().AsSingleton();
  context.AddConfig<ItemsConfig>();
  context.AddConfig<ProfileConfig>();
  // Resolving comes after all bindings and configurations, as the objects are built from them.
  catalogue = context.Get<IDefinitionManager>();
  items = context.Get<IItemManager>();
  controller = context.Get<IProfileController>();
  model = context.Get<IProfileModel>();
  signals = context.Get<IProfileSignals>();
  application = context.Get<IAppSignals>();
  ads = context.Get<IAdsSignals>();
}

void Session::Load() {
  // The order matters: the controller works on the profile that was just read, and items can only
  // be matched to definitions once the catalogue has them. A failed read is not reported here,
  // since the result of Finish is dropped.
  Finish(profiles->Load());
  controller->Load();
  catalogue->Initialize(*this);
  items->Initialize(*catalogue, *context.Get<IItemManagerDataProvider>());
}

void Session::Begin() {
  Load();
  controller->AllowSaving(true);
}

std::vector<std::unique_ptr<DefinitionBase>> Session::Definitions() {
  if (!isComplete)
    Define<CategoryDefinition>("Category.New");  // shifts all ids, so that they differ from other sessions
  // Points to the last name when the loop ends, so Currency.Soft must stay last: it is the
  // resource that all boosters below boost.
  ResourceDefinition* soft = nullptr;
  for (const char* name : {"Currency.TropicalIsland", "Currency.Breakthroughs", "Currency.Hard", "Currency.Soft"}) {
    soft = &Define<ResourceDefinition>(name);
    soft->stockMaxLimit = std::numeric_limits<int64_t>::max();
  }
  const auto defineBooster = [&](const char* name, float factor, const CategoryDefinition& category) {
    const auto& booster = Define<EntityDefinition>(name);
    DefineComponent<TimerComponentDefinition>(booster).duration = 1799.6f;
    DefineComponent<CategoryComponentDefinition>(booster).categoryDefinitionIds = {category.id};
    auto& part = DefineComponent<BoosterComponentDefinition>(booster);
    part.boostFactor = factor;
    part.boostedResources = {soft};
  };
  const auto& doublers = Define<CategoryDefinition>("Category.Doublers");
  defineBooster("Booster.ProfitDoubler", 2, doublers);
  defineBooster("Booster.SubscriptionDoubler", 3, doublers);
  // The small catalogue ends here, with the currencies, both doublers and their category. The move
  // is needed because `definitions` is a member: a plain return would copy, which unique_ptr
  // forbids.
  if (!isComplete) return std::move(definitions);

  defineBooster("Booster.Mega", 4.5f, Define<CategoryDefinition>("Category.Mega"));
  auto& rainbow = Define<RainbowBoosterDefinition>("Booster.Rainbow");
  rainbow.rainbowBoosterType = RainbowBoosterType::HUD;
  rainbow.locationIndex = 2;
  Define<IdleTimeExtendDefinition>("Idle.Extend");
  auto& discount = Define<ChargeModificationDefinition>("Discount");
  discount.locationIndex = 3;
  DefineComponent<TimerComponentDefinition>(discount);
  DefineComponent<TimerComponentDefinition>(Define<SuperBuildingBoosterDefinition>("Booster.Buildings"));
  Define<QuestDefinition>("Quest");
  // Tests number the task's components in the order of these lines.
  const auto& task = Define<TaskDefinition>("Task");
  DefineComponent<TaskFinishCargosComponentDefinition>(task);
  DefineComponent<TaskUpgradeAnyComponentDefinition>(task);
  DefineComponent<TaskShortTermContractComponentDefinition>(task);
  DefineComponent<TaskOwnPlayfieldObjectComponentDefinition>(task);
  Define<SpecialEventDefinition>("Event");
  Define<LandmarkWorldMapDefinition>("Landmark");
  Define<ContractChallengeDataDefinition>("Challenge");
  Define<ContractChallengeBoosterDefinition>("Challenge.Booster").boosterId = 5;
  Define<ContractChallengeBotDefinition>("Challenge.Bot").botId = 6;
  return std::move(definitions);
}
