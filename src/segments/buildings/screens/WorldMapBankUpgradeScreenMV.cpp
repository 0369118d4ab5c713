/*
 * Keeps three banks and their two lists of rows in step by index. Start binds the yield rows once,
 * Enabled looks the banks up again whenever the screen opens, and ModelUpdate refreshes flags,
 * rows and total time.
 */
#include "segments/buildings/screens/WorldMapBankUpgradeScreenMV.h"

#include "engine/Clock.h"
#include "engine/Formats.h"

void WorldMapBankUpgradeScreenMV::Describe(Members& m) {
  m("statUpgradeMVs", statUpgradeMVs);
  m("upgradeMVs", upgradeMVs);
  m("scrollRect", scrollRect);
}

void WorldMapBankUpgradeScreenMV::Start() {
  // Both lists need an entry for each bank, as they are indexed without a check.
  for (size_t i = 0; i < banks.size(); ++i) {
    statUpgradeMVs[i]->NameIndex = int(i) + 1;
    // The getter reads `banks[i]` at each call, so this one binding also serves the banks that
    // Enabled puts there later.
    BuildingYield::bank.BindTo(*statUpgradeMVs[i], *economy, [this, i] { return banks[i].Get(); });
  }
}

void WorldMapBankUpgradeScreenMV::Enabled() {
  ScreenMV::Enabled();
  scrollRect->Reset();
  for (size_t i = 0; i < banks.size(); ++i) {
    // Locations count from 1, so index 0 holds the bank of location 1.
    banks[i] = query->GetBanks(int(i) + 1).First();
    statUpgradeMVs[i]->ResetState();
    if (banks[i]) upgradeMVs[i]->AttachTo(*banks[i]);
  }
}

void WorldMapBankUpgradeScreenMV::ModelUpdate(float deltaTime) {
  Property<bool>* const isActive[] = {&isBank1Active, &isBank2Active, &isBank3Active};
  Property<bool>* const isUpgrading[] = {&isBank1Upgrading, &isBank2Upgrading, &isBank3Upgrading};
  for (size_t i = 0; i < banks.size(); ++i) {
    const BankBuildingSegment* bank = banks[i].Get();
    *isActive[i] = bank && bank->BuildingLevel() > 0;
    *isUpgrading[i] = bank && bank->GetBuildingState() == BuildingState::UpgradeInProgress;
    if (!bank) continue;
    BuildingYield::Update(*statUpgradeMVs[i], *bank, deltaTime);
    upgradeMVs[i]->ModelUpdate(deltaTime);
  }
  ShowTotalTime();
}

void WorldMapBankUpgradeScreenMV::ShowTotalTime() {
  const int64_t ticks = controller->MaxIdleAccumulationTime(controller->GetBoostValue());
  const TotalTime current{ticks / IClock::ticksPerSecond, texts->GetLanguage()};
  if (totalTime == current) return;
  totalTime = current;
  descriptionLocalizationString = texts->GetText("Bank_Description_Trucks");
  // Rounded before it is split, or 5:59:45 would show 60 minutes.
  const bool isLong = current.seconds >= 3600;
  // 5:59:45 is 21585 seconds or 359.75 minutes, which rounds to 360 and gives 21600 seconds, 6
  // hours. Below an hour the seconds are kept.
  const auto shown = isLong ? float(RoundHalfEven(double(current.seconds) / 60) * 60) : float(current.seconds);
  totalTimeString = FillPlaces(texts->GetText("Format_Labelled"),
                               {texts->GetText("Bank_Value_Title"), FormatDuration(shown, {.units = 2}, *texts)});
}

void WorldMapBankUpgradeScreenMV::CloseToWorldMap() {
  CloseWindow();
  openWorldMap->Dispatch();
}
