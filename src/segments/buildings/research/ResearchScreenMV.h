#pragma once
#include "gui/ScreenMV.h"
#include "gui/hud/HudSignals.h"
#include "runtime/IAnalytics.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "segments/buildings/ResearchLabSegment.h"
#include "segments/buildings/research/SkillScreenSegmentMV.h"
#include "segments/buildings/screens/BuildingUpgradeMV.h"

// A tab of the research screen: rows of skills, and the button that shows them.
struct SkillTab final : BindingContext {
  Property<std::string> NameKey{this, "NameKey"};
  Property<bool> IsSelected{this, "IsSelected"};
  Property<bool> HasLearnableSkill{this, "HasLearnableSkill"};
  // The rows that are shown: skills for cargo that the player doesn't have yet are left out.
  List<std::shared_ptr<SkillScreenSegmentMV>> Skills{this, "Skills"};
  Action Select{this, "Select"};

  std::vector<std::shared_ptr<SkillScreenSegmentMV>> rows;  // all rows of the tab, also hidden ones
};

// Asks whether to forget all skills, and shows the breakthroughs that this gives back.
struct ReskillContext final : BindingContext {
  Property<int64_t> Breakthroughs{this, "Breakthroughs"};    // before forgetting
  Property<int64_t> ReskillBalance{this, "ReskillBalance"};  // after forgetting
  Action Reskill{this, "Reskill"};
};

// The screen of the research lab: its research points, the breakthroughs that they buy, and the skills that
// breakthroughs buy.
class ResearchScreenMV final : public ScreenMV {
 public:
  Property<int64_t> ResearchPoints{this, "ResearchPoints"};
  Property<int32_t> ResearchPointsIncome{this, "ResearchPointsIncome"};  // per hour; 0 until there is a lab
  Property<int32_t> ResearchPointsIncomeIncrease{this, "ResearchPointsIncomeIncrease"};  // on the lab's next level
  Property<int64_t> UncollectedResearchPoints{this, "UncollectedResearchPoints"};
  Action OnCollectPoints{this, "OnCollectPoints", [this] { CollectPoints(); }};

  Property<int64_t> Breakthroughs{this, "Breakthroughs"};
  Property<int32_t> BreakthroughPackCount{this, "BreakthroughPackCount", 1};  // how many the player would buy
  Property<int64_t> BreakthroughPackCost{this, "BreakthroughPackCost"};
  Property<bool> CanBuyBreakthrough{this, "CanBuyBreakthrough"};
  Property<bool> CanIncreaseBreakthroughCont{this, "CanIncreaseBreakthroughCont"};
  Property<bool> CanDecreaseBreakthroughCont{this, "CanDecreaseBreakthroughCont"};
  Action BreakthroughPackCountPlus{this, "BreakthroughPackCountPlus", [this] { ChangePack(1); }};
  Action BreakthroughPackCountMinus{this, "BreakthroughPackCountMinus", [this] { ChangePack(-1); }};
  Action OnBuyBreakthrough{this, "OnBuyBreakthrough", [this] { BuyPack(); }};
  Action OnAddPoints{this, "OnAddPoints", [this] { OpenShop(); }};  // where breakthroughs cost gems

  Property<int32_t> BuildingLevel{this, "BuildingLevel"};  // the first one is 1
  Property<bool> IsLabBeingBuilt{this, "IsLabBeingBuilt"};

  List<std::shared_ptr<SkillTab>> skillTabs{this, "skillTabs"};
  Property<std::shared_ptr<SkillTab>> SelectedTab{this, "SelectedTab"};
  Property<int64_t> ReskillBalance{this, "ReskillBalance"};  // breakthroughs after forgetting all skills
  Property<bool> CanReskill{this, "CanReskill"};
  Action Reskill{this, "Reskill", [this] { AskToReskill(); }};

  Action OnCloseClicked{this, "OnCloseClicked", [this] { Close(); }};

  // When the screen was opened from the world map, closing it leads back there.
  void Open(bool fromWorldMap) { isOpenedFromWorldMap = fromWorldMap; }

  void Describe(Members& m) override { m("buildingUpgradeMV", buildingUpgradeMV); }
  void Start() override;
  void Enabled() override;
  void ModelUpdate(float deltaTime) override;

 private:
  void BuildTabs();
  void SelectTab(const std::shared_ptr<SkillTab>& tab);
  void ShowCargoSkills();
  void FollowLab(float deltaTime);
  void ShowBalances();
  void ChangePack(int32_t change);
  void BuyPack();
  void CollectPoints();
  void AskToReskill();
  void OpenShop();
  void Close();

  Inject<Context> context;
  Inject<ISkillProvider> skills;
  Inject<IResearchModel> model;
  Inject<IResearchController> controller;
  Inject<IPlayfieldQuery> query;
  Inject<ISegmentsController> segments;
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<CreatePopupSignal> createPopup;
  Inject<CloseAllUiScreensSignal> closeAllScreens;
  Inject<OpenShopSignal> openShop;
  Inject<OpenWorldMapMenuSignal> openWorldMap;

  BuildingUpgradeMV* buildingUpgradeMV = nullptr;
  Handle<ResearchLabSegment> lab;
  bool isOpenedFromWorldMap = false;
};
