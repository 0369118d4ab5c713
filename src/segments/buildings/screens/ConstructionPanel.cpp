/*
 * Moves a panel through its states by polling the building. AttachTo chooses the building and the
 * kind of work and has to come first; after that each Update refreshes the progress, follows the
 * building's state and picks the bar colours. A rewarded video adds a short glide of the bar,
 * during which the normal progress display pauses. Texts are kept with the values they were made
 * from and are only made again when those change.
 */
#include "segments/buildings/screens/ConstructionPanel.h"

#include "base/Log.h"
#include "base/Numbers.h"
#include "engine/Formats.h"
#include "segments/buildings/ConstructionProcess.h"

namespace {

constexpr float glideDuration = 2;

}  // namespace

void ConstructionPanel::Describe(Members& m) {
  m("defaultColor", usual.done);
  m("defaultAcceleratedColor", usual.accelerated);
  m("boostedColor", boosted.done);
  m("boostedAcceleratedColor", boosted.accelerated);
  m("superBuildingBoostedColor", superBoosted.done);
  m("superBuildingBoostedAcceleratedColor", superBoosted.accelerated);
}

// Needs a live building, because the handle is used without a check; Update and WatchVideo test it
// first.
const ConstructionProcess& ConstructionPanel::Process() const {
  return work == Work::Construction ? building->GetConstructionProcess() : building->GetUpgradeProcess();
}

void ConstructionPanel::AttachTo(IBuilding& shown, Work shownWork) {
  building = shown;
  work = shownWork;
  // FollowBuilding keeps SpeedUpProgress, so without this reset a glide begun for the previous
  // building would go on for the new one. If the new building is in neither of the expected
  // states, all three groups stay hidden.
  SetState(State::None);
  FollowBuilding();
}

void ConstructionPanel::SetState(State wanted) {
  state = wanted;
  constructionStartGroupEnabled = state == State::Start;
  constructionProgressGroupEnabled = IsInProgress();
  MaxLevelGroupEnabled = state == State::Maxed;
}

// In other states of the building the panel stays as it is.
void ConstructionPanel::FollowBuilding() {
  const bool isNew = work == Work::Construction;
  const BuildingState current = building->GetBuildingState();
  if (current == (isNew ? BuildingState::Unlocked : BuildingState::Active)) {
    SetState(!isNew && building->IsMaxlevel() ? State::Maxed : State::Start);
    if (state == State::Start) ShowPrice();
  } else if (current == (isNew ? BuildingState::ConstructionInProgress : BuildingState::UpgradeInProgress)) {
    // A running glide is left alone here; Update itself returns to Progress when the time is used
    // up.
    if (state != State::SpeedUpProgress) SetState(State::Progress);
  }
}

void ConstructionPanel::Update(float deltaTime) {
  if (!building) return;
  if (state == State::Progress) ShowProgress();
  if (state == State::SpeedUpProgress) {
    glideLeft -= deltaTime;
    // The share of work skipped since the glide began, read anew each frame so that the bar ends
    // at the real progress. With 0.8 left at the start and 0.5 left now, `way` is 0.3; halfway
    // through, the bar shows 0.5 * 0.3 + 1 - 0.8 = 0.35, between 0.2 and 0.5.
    const double way = glideStart - Process().NormalizedTime();
    if (glideLeft > 0)
      constructionTimeNormalized = float((1 - double(glideLeft / glideDuration)) * way + 1 - glideStart);
    else
      SetState(State::Progress);
  }
  FollowBuilding();
  // Asked again because FollowBuilding may just have ended the work.
  if (IsInProgress()) ShowVideoOffer();
  ShowBoosts();
}

// ---- Before the work

void ConstructionPanel::ShowPrice() {
  const bool isNew = work == Work::Construction;
  const int64_t full = isNew ? building->ConstructionPrice() : building->UpgradePrice();
  const ResourceDefinition& currency = isNew ? building->ConstructionPriceResource() : building->UpgradePriceResource();
  // Set before the early return below, since the player's money can change while the price stays
  // the same.
  SetAffordable(economy->IsDeficiencyAvailable(&currency) || economy->CanAfford(full, &currency));
  const Price current{economy->GetFinalPrice(full, &currency), texts->GetLanguage()};
  if (price == current) return;
  price = current;
  constructionStartPriceString = priceFormatter->Format(current.amount);
}

void ConstructionPanel::SetAffordable(bool affordable) {
  CanAffordConstructionStartPrice = affordable;
  constructionStartPriceColor = Color{1, 1, 1, affordable ? 1 : 0.5f};
}

// ---- While it goes on

void ConstructionPanel::ShowProgress() {
  const ConstructionProcess& process = Process();
  constructionTimeNormalized = float(1 - process.NormalizedTime());
  constructionTimeNormalizedAfterRV = float(1 - process.NormalizedTimeAfterRVBonus());
  // Also turns the button on again after a glide, for which Reward turned it off.
  SetSpeedUpAvailable(ads->GetRVAvailable(RVContext::ShortConstruction));
  const int64_t seconds = Truncate(process.TimeLeft().count());
  if (seconds != secondsLeft) timeLeftString = FormatTimeLeft(seconds, *texts);
  secondsLeft = seconds;
}

void ConstructionPanel::SetSpeedUpAvailable(bool available) {
  constructionSpeedUpAvailable = available;
  constructionSpeedUpColor = available ? Color{1, 1, 1, 1} : Color{0.8f, 0.8f, 0.8f, 0.8f};
}

void ConstructionPanel::ShowVideoOffer() {
  const int64_t saved = Process().RVAdvanceBonusInSeconds();
  const bool finishes = Process().TimeLeft().count() <= double(saved);
  // The time left is not part of the key, so the texts are not remade as it runs down, only when
  // it falls to the saved time. With 600 seconds saved, that happens at 600 seconds left.
  const VideoOffer current{finishes, saved, skipTokens->GetSkipAdsStockAmount(), texts->GetLanguage()};
  if (videoOffer == current) return;
  videoOffer = current;
  SkipAdsAmount = current.tokens;
  SkipAdsBannerActive = current.tokens > 0;
  SpeedUpComment =
      finishes ? texts->GetText("ConstructionUI_RWCommentFinish")
               : ReplaceAll(texts->GetText("ConstructionUI_RWComment"), {{"{1}", FormatTimeLeft(saved, *texts)}});
  const std::string skip = SkipAdsBannerActive ? texts->GetText("Skip_Ad_Button") : std::string();
  const char* speedUp = finishes ? "ConstructionUI_SpeedUpForRW_Finish" : "ConstructionUI_SpeedUpForRW";
  SpeedUpButtonString = SkipAdsBannerActive ? skip : texts->GetText(speedUp);
  BoostButtonString = SkipAdsBannerActive ? skip : texts->GetText("Boost");
}

void ConstructionPanel::ShowBoosts() {
  const bool isMember = subscriptions->HasActiveSubscription() &&
                        subscriptions->CurrentSubscription()->ConstructionSpeedModificator() > 1;
  const bool isSuperBoosted =
      superBuildingBooster->HasActiveSuperBuildingBooster() && superBuildingBooster->ConstructionTimeMultiplier() > 1;
  // The super booster wins over the subscription when both are active.
  const BarColors& colors = isSuperBoosted ? superBoosted : isMember ? boosted : usual;
  progressBarColor = colors.done;
  acceleratedProgressBarColor = colors.accelerated;
  subscriptionBoostActive = isMember || isSuperBoosted;
}

// ---- Videos

void ConstructionPanel::WatchVideo() {
  if (!ads->GetRVAvailable(RVContext::ShortConstruction))
    return LogError("BuildingConstructionScreenMV: Unexpected RV click, while RV is not available.");
  // During a glide a further click is ignored, so a second video cannot start before the bar has
  // arrived.
  if (!building || Process().IsCompleted() || state == State::SpeedUpProgress) return;
  // The callback can come late, never, or before ShowRV returns. By then the panel may show another building.
  skipAds->ShowRV(RVContext::ShortConstruction,
                  [panel = Handle<ConstructionPanel>(*this), building = building](RVResult result) {
                    if (result == RVResult::Success && panel && building) panel->Reward(*building);
                  });
}

// The reward goes to the building for which the video was started. The glide is only shown if the
// panel still shows that building.
void ConstructionPanel::Reward(IBuilding& rewarded) {
  if (&rewarded == building.Get() && IsInProgress()) {
    glideLeft = glideDuration;
    // Must be read before the speed-up below, or the glide would start at its own end.
    glideStart = Process().NormalizedTime();
    SetState(State::SpeedUpProgress);
    SetSpeedUpAvailable(false);
  }
  // Goes by the building's present state and not by `work`. If the work ended during the video,
  // nothing is sped up and no signal is sent.
  if (rewarded.GetBuildingState() == BuildingState::ConstructionInProgress) {
    rewarded.SpeedUpConstruction();
    SpedUp.Dispatch(Work::Construction);
  } else if (rewarded.GetBuildingState() == BuildingState::UpgradeInProgress) {
    rewarded.SpeedUpUpgrade();
    SpedUp.Dispatch(Work::Upgrade);
  }
}
