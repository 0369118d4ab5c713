/*
 * Shows one of three menus for a crane: its upgrades, the offers that unlock it, or the conditions
 * still to be met. Created() makes the menu, which AttachToCrane() needs, and Start() sets up the
 * speed stat. ModelUpdate() then reads the crane anew each time, so the outcome of a purchase
 * appears with the next update.
 */
#include "segments/machines/screens/CraneUpgradeScreenMV.h"

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/ContextHolder.h"
#include "engine/Formats.h"

void CraneUpgradeScreenMV::Describe(Members& m) {
  m("speedStat", speedStat);
  m("driverPanel", driverPanel);
}

void CraneUpgradeScreenMV::Created() {
  menu = std::make_shared<CraneUpgradeScreenContext>();
  menu->Close = [this] { CloseWindow(); };
  ContextHolder::Of(Object()).SetContext(menu);
  Keep(menu->OfferSelected.Add([this](const OfferItemContext& selected) { BuyCrane(selected); }));
  Keep(stockChanged->Add([this](auto&&...) {
    // Changes of the stock matter only while offers can be on show, which takes an active screen
    // and a locked crane.
    if (IsActive() && crane && !crane->IsCraneUnlocked()) menu->UpdateOffers(*offerController);
  }));
}

void CraneUpgradeScreenMV::Start() {
  // These functions read the crane at each call instead of capturing it, so they stay valid when
  // another one is attached.
  const auto price = [this](int level) {
    const ResourceDefinition* currency = crane->UpgradeCostResource();
    return StatUpgradeMV::Price{double(economy->GetFinalPrice(SpeedCost(level), currency)), currency};
  };
  const auto canAfford = [this](int level) {
    return economy->CanAfford(SpeedCost(level), crane->UpgradeCostResource());
  };
  speedStat->Initialize({"Speed", price, canAfford},
                        {{"Crane_Speed", ParameterType::Float, [this](int level) { return SpeedAt(level); }},
                         {"Idle_Gain", ParameterType::IdleCash, [this](int level) { return IdleGainAt(level); }}});
  Keep(speedStat->OnClicked.Add([this] { BuySpeed(); }));
  Keep(texts->Changed.Add([this] { ShowTexts(); }));
}

void CraneUpgradeScreenMV::AttachToCrane(ICraneModel& shown) {
  crane = shown;
  trucksConditionString = "x " + std::to_string(shown.UnlockConditionTrucks());
  ShowTexts();
  driverPanel->AttachCrane(shown.ParentSegment().Definition()->segmentType == SegmentType::SeaPort);
  speedStat->ResetState();
  // A step of zero shows the new crane's menu and values at once, without waiting for the next
  // update.
  ModelUpdate(0);
  // An unlocked crane gets no offers. The menu may keep older ones, but ShowMenu() has disabled
  // that part.
  if (!shown.IsCraneUnlocked()) menu->SetOffers(offerController->Create(shown.UnlockOffers()));
}

void CraneUpgradeScreenMV::ShowTexts() {
  if (!crane) return;
  driverName = FillPlaces(texts->GetText("Format_FullName"),
                          {texts->GetText(crane->WorkerNameKey()), texts->GetText(crane->WorkerSurnameKey())});
  // This text and the name depend on the language, unlike the condition for trucks, which is set
  // once per crane.
  lanesConditionSting = texts->GetText("Screen_Crane_Lanes") + " x " + std::to_string(crane->UnlockConditionLanes());
}

void CraneUpgradeScreenMV::ModelUpdate(float deltaTime) {
  if (!crane) return;
  ShowMenu();
  speedStat->UpdateState(deltaTime, crane->SpeedLevel(), crane->ReachedMaxSpeed());
  isCraneDisabledByUser = crane->DisabledByUser();
}

void CraneUpgradeScreenMV::ShowMenu() {
  const bool isUnlocked = crane->IsCraneUnlocked();
  // Exactly one of the three menus is enabled. A locked crane that meets its conditions gives
  // false, true, false.
  const bool canUnlock = !isUnlocked && crane->CanUnlockCrane();
  menu->UpgradeMenuEnabled = isUnlocked;
  menu->PurchaseMenuEnabled = canUnlock;
  menu->PrerequisitesMenuEnabled = !isUnlocked && !canUnlock;
}

// ---- Buying the crane

void CraneUpgradeScreenMV::BuyCrane(const OfferItemContext& selected) {
  // The crane may have been unlocked since the offers were shown, so a late choice is ignored.
  if (!crane || crane->IsCraneUnlocked()) return;
  const auto offer = offerController->CreateSingle(selected.model->Definition());
  // The answer comes late when the player is asked first.
  crane->TryUnlockCrane(offer, [screen = Handle<CraneUpgradeScreenMV>(*this)](bool succeeded) {
    // The screen may be gone by then, which leaves the handle empty.
    if (!screen) return;
    if (succeeded) screen->sounds->PlayCraneUnlockSound();
    // The stat is reset after a refusal as well.
    screen->speedStat->ResetState();
  });
}

// ---- Its speed

void CraneUpgradeScreenMV::BuySpeed() {
  if (crane && crane->TryUpgradeSpeed()) sounds->PlayPurchaseSound();
}

int64_t CraneUpgradeScreenMV::SpeedCost(int level) const {
  // Needs a crane. The price and the check both call this, so they agree on the cost of a level.
  return Truncate(crane->Configuration().GetValue(level, CraneConfigType::SpeedUpgradeCost, 1, SkillEffect::none));
}

double CraneUpgradeScreenMV::SpeedAt(int level) const {
  if (!crane) return 0;
  // The configuration is asked without a skill effect, and the boost for the active location is
  // multiplied in here. A speed of 2 with a boost of 1.5 gives 3.
  return crane->Configuration().GetValue(level, CraneConfigType::Speed, 1, SkillEffect::none) *
         skills->GetBoost(SkillEffect::CranesSpeedUp, locations->ActiveLocation());
}

double CraneUpgradeScreenMV::IdleGainAt(int level) const {
  // The gain is simulated for the given level, so it can also be shown for a level that isn't
  // bought yet.
  return crane ? double(Truncate(idleEconomy->SimulateGainPerIdleMinute(*crane, level))) : 0;
}

void CraneUpgradeScreenMV::SwitchCraneOnOff() {
  sounds->PlayCloseMenu();
  if (!crane) return;
  crane->SetDisabledByUser(!crane->DisabledByUser());
  // The model's answer is copied at once, so the switch doesn't wait for the next ModelUpdate().
  isCraneDisabledByUser = crane->DisabledByUser();
}
