#pragma once
#include "configuration/catalogue/CatalogueContexts.h"
#include "economy/IBoosterProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/ISkillProvider.h"
#include "engine/Clock.h"
#include "gui/hud/HudSignals.h"
#include "playfield/ILocationMediator.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/sound/ISound.h"

// A kind of booster that is running.
struct IdleGainsOverviewEntryContext final : BindingContext {
  Property<std::shared_ptr<BoosterDefinitionContext>> EntityDefinition{this, "EntityDefinition"};
  Property<int32_t> Index{this, "Index"};
  Property<double> RemainingDuration{this, "RemainingDuration"};  // seconds
  // A skill that strengthens the booster: the key of its name, and its factor
  Property<std::string> InfluenceName{this, "InfluenceName"};
  Property<float> InfluenceValue{this, "InfluenceValue"};
};

struct IdleGainsOverviewContext final : BindingContext {
  Property<int64_t> BoostedIdleGainsRate{this, "BoostedIdleGainsRate"};  // income per minute
  List<std::shared_ptr<IdleGainsOverviewEntryContext>> BoosterContainerModelContextCollection{
      this, "BoosterContainerModelContextCollection"};
  Property<int64_t> NormalIdleGainsRate{this, "NormalIdleGainsRate"};
  Property<float> TotalBoostFactor{this, "TotalBoostFactor"};
  Action ExecuteOnClosedButtonClicked{this, "ExecuteOnClosedButtonClicked"};
};

// Opens a popup that explains the income during an absence: the basic rate, the boosters, and the resulting rate.
class IdleGainsOverviewMediator {
 public:
  void PostConstruct();

 private:
  using Entries = std::vector<std::shared_ptr<IdleGainsOverviewEntryContext>>;
  void Open(const ResourceDefinition& resource);
  void Refresh();
  Entries RunningBoosters() const;
  void ShowInfluence(IdleGainsOverviewEntryContext& entry) const;

  Inject<IBoosterProxy> boosters;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<ISkillProvider> skills;
  Inject<ILocationMediator> locations;
  Inject<IClock> clock;
  Inject<IUpdateController> updates;
  Inject<IUISoundPlayer> sounds;
  Inject<OpenIdleGainsOverviewSignal> open;
  Inject<CreatePopupSignal> createPopup;

  std::shared_ptr<IdleGainsOverviewContext> context;
  const ResourceDefinition* currency = nullptr;
  Connection timer;  // set while the popup is open
  Connection opening;
};
