/*
 * Runs the research screen: skill tabs, research points, breakthrough packs and the panel of the
 * lab building. Enabled builds the tabs on first use, filters their rows and selects the first
 * tab. From then on ModelUpdate follows the lab, updates the visible rows and copies the balances
 * from the model into the bound properties. Button handlers that change the pack refresh the
 * balances themselves instead of waiting for the next update.
 */
#include "segments/buildings/research/ResearchScreenMV.h"

#include <algorithm>

class PopupCollectResearchPointsMV;

namespace {

// The position is the TabIndex of a skill: 0 is the general tab, 3 the one for ads. A reordering
// here would move the skills to other tabs.
constexpr const char* skillTabNames[] = {"Research_Tab_General", "Research_Tab_Cargo", "Research_Tab_Vehicles",
                                         "Research_Tab_Ads"};

}  // namespace

void ResearchScreenMV::Start() {
  Keep(buildingUpgradeMV->SpedUp().Add([this](ConstructionPanel::Work work) {
    const bool isNew = work == ConstructionPanel::Work::Construction;
    analytics->ReceiveEvent(
        isNew ? "Research_BuildingConstruction_BoostedByRV" : "Research_BuildingUpgrade_BoostedByRV",
        std::to_string(BuildingLevel), 1);
  }));
}

void ResearchScreenMV::Enabled() {
  ScreenMV::Enabled();
  // The tabs are kept between openings, but the cargo filter runs each time because the available
  // cargo may have changed.
  if (skillTabs.empty()) BuildTabs();
  ShowCargoSkills();
  SelectTab(skillTabs[0]);
}

// ---- Skills

void ResearchScreenMV::BuildTabs() {
  std::vector<std::shared_ptr<SkillTab>> tabs;
  for (const char* name : skillTabNames) {
    const auto& tab = tabs.emplace_back(std::make_shared<SkillTab>());
    tab->NameKey = name;
    // Captures a plain pointer, because a shared one inside the tab's own action would keep the
    // tab alive forever. The loop finds the shared pointer again.
    tab->Select = [this, selected = tab.get()] {
      for (const auto& candidate : skillTabs)
        if (candidate.get() == selected) SelectTab(candidate);
    };
  }
  for (const SkillModel& skill : skills->Skills()) {
    if (skill.TabIndex < 0 || skill.TabIndex >= int32_t(tabs.size())) {
      LogError("ResearchScreenMV: there is no tab " + std::to_string(skill.TabIndex) + " for skill " +
               std::to_string(skill.Id));
      continue;
    }
    auto& rows = tabs[size_t(skill.TabIndex)]->rows;
    // TryAdd both tests and adds, and any_of stops at the first row that accepts, so a skill lands
    // in one row only.
    if (std::any_of(rows.begin(), rows.end(), [&](const auto& row) { return row->TryAdd(skill); })) continue;
    rows.push_back(context->Make<SkillScreenSegmentMV>());
    // An empty row accepts any skill, so the result needs no check.
    rows.back()->TryAdd(skill);
  }
  skillTabs = std::move(tabs);
}

void ResearchScreenMV::SelectTab(const std::shared_ptr<SkillTab>& tab) {
  SelectedTab = tab;
  for (const auto& other : skillTabs) other->IsSelected = other == tab;
  // Updates at once, so the newly selected tab doesn't show old values for a frame.
  ModelUpdate(0);
}

void ResearchScreenMV::ShowCargoSkills() {
  const std::vector<CargoType> available = query->GetAvailableCargoTypes(LocationType::Generic);
  for (const auto& tab : skillTabs) {
    // Filters a copy. The full list stays in rows, so a hidden row can return once its cargo is
    // available.
    auto shown = tab->rows;
    if (!segments->HasOldSegments())
      std::erase_if(shown, [&](const auto& row) {
        const CargoType kind = row->GetCargoType();
        // Rows without a cargo type are never hidden.
        return kind != CargoType::None && std::find(available.begin(), available.end(), kind) == available.end();
      });
    tab->Skills = std::move(shown);
  }
}

// ---- Balances

void ResearchScreenMV::ModelUpdate(float deltaTime) {
  // Goes first, because ShowBalances takes the building level from the lab found here.
  FollowLab(deltaTime);
  for (const auto& tab : skillTabs) {
    bool hasLearnable = false;
    // Covers every tab, not just the selected one, since each tab has its own mark. Hidden rows
    // don't count.
    for (const auto& row : tab->Skills) {
      row->ModelUpdate(deltaTime);
      // Uses the values that the row's ModelUpdate has just set. Both must hold: the skill is open
      // for learning and the player can pay for it.
      hasLearnable |= row->CanBeLearned && row->CanBeUpgraded;
    }
    tab->HasLearnableSkill = hasLearnable;
  }
  ShowBalances();
}

// Looks up the lab again when it is gone: segments can be rebuilt at any time.
void ResearchScreenMV::FollowLab(float deltaTime) {
  const bool isNew = !lab;
  if (isNew) lab = query->ResearchLabs().First();
  const bool wasBeingBuilt = IsLabBeingBuilt;
  IsLabBeingBuilt = lab && lab->GetBuildingState() == BuildingState::ConstructionInProgress;
  // Attaches the panel only for a new lab or when construction starts or ends, not on each update.
  // When construction ends, the panel changes over to upgrades.
  if (lab && (isNew || IsLabBeingBuilt != wasBeingBuilt)) {
    using enum ConstructionPanel::Work;
    buildingUpgradeMV->AttachTo(*lab, IsLabBeingBuilt ? Construction : Upgrade);
  }
  buildingUpgradeMV->ModelUpdate(deltaTime);
}

void ResearchScreenMV::ShowBalances() {
  ResearchPoints = model->AccumulatedResearchPoints();
  ResearchPointsIncome = model->GetResearchPointsIncome();
  ResearchPointsIncomeIncrease = model->GetResearchPointsIncomeNextLevel() - ResearchPointsIncome;
  UncollectedResearchPoints = model->UncollectedResearchPoints();
  Breakthroughs = model->AvailableBreakthrough();
  ReskillBalance = model->ReSkillBalance();
  CanReskill = model->CanReSkill();
  // Without a lab the last level stays on display.
  if (lab) BuildingLevel = lab->BuildingLevel() + 1;

  const int32_t most = model->MaximumBreakthroughAvailableForPurchase();
  // The inner max keeps the upper bound at 1 or more, since clamp requires bounds in order. If 3
  // can be bought, a count of 5 becomes 3; if none can, the count is 1 and CanBuyBreakthrough
  // turns false.
  BreakthroughPackCount = std::clamp(BreakthroughPackCount.Get(), 1, std::max(1, most));
  BreakthroughPackCost = model->TotalCostOfBreakthroughPack(BreakthroughPackCount);
  CanBuyBreakthrough = BreakthroughPackCount <= most;
  CanIncreaseBreakthroughCont = BreakthroughPackCount < most;
  CanDecreaseBreakthroughCont = BreakthroughPackCount > 1;
}

void ResearchScreenMV::ChangePack(int32_t change) {
  // May leave the range for a moment: 1 minus 1 gives 0, which ShowBalances brings back to 1.
  BreakthroughPackCount = BreakthroughPackCount + change;
  ShowBalances();
}

void ResearchScreenMV::BuyPack() {
  controller->TryToBuyBreakthrough(BreakthroughPackCount);
  // The purchase can lower the affordable number, so the pack is limited and priced again.
  ShowBalances();
}

void ResearchScreenMV::CollectPoints() {
  if (model->UncollectedResearchPoints() > 0)
    createPopup->Dispatch(PopupParameters<PopupCollectResearchPointsMV>({}, 1));
}

void ResearchScreenMV::AskToReskill() {
  const auto question = std::make_shared<ReskillContext>();
  question->Breakthroughs = model->AvailableBreakthrough();
  question->ReskillBalance = model->ReSkillBalance();
  // Captures the controller instead of the screen, so the answer doesn't depend on the screen
  // still being there.
  question->Reskill = [research = controller.Get()] { research->ReSkill(); };
  createPopup->Dispatch(PopupContextParameters(question, "PopupReskillMV", 1, true));
}

// ---- Leaving

void ResearchScreenMV::OpenShop() {
  // Close may ask for the world map, so the request to close all screens follows it, and the shop
  // comes last.
  Close();
  closeAllScreens->Dispatch();
  openShop->Dispatch(ShopSection::Research);
}

void ResearchScreenMV::Close() {
  CloseWindow();
  if (isOpenedFromWorldMap) openWorldMap->Dispatch();
}
