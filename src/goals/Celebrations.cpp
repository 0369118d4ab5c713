#include "goals/Celebrations.h"

#include "economy/PurchaseResult.h"
#include "playfield/ISegment.h"

namespace {

constexpr double timeBetweenJingles = 1;  // of the same kind, in real seconds

}  // namespace

void Celebrations::PostConstruct() {
  connections += segmentUnlocked->Add([this](const ISegment& segment) { Open(segment); });
  connections += questChanged->Add([this](const QuestItem& quest, QuestItem::QuestState) {
    if (quest.state == QuestItem::QuestState::Yield)
      Play(&quest == contracts->GetCurrentContractItem() ? "Sound/ContractDone" : "Sound/QuestDone");
  });
  connections += skillPurchased->Add([this] { Play("Sound/SkillLearned"); });
  connections += economy->OfferExecuted.Add([this](const EconomyOfferExecutedSignalParams& taken) {
    if (taken.purchaseType == PurchaseType::DailyRewards || taken.purchaseType == PurchaseType::WatchAds)
      Play("Sound/Present");
  });
  connections += birdCaught->Add([this] { Play("Sound/BirdCaught"); });
}

void Celebrations::Open(const ISegment& segment) {
  if (segment.GetLocationType() != locations->ActiveLocation()) return;
  if (segment.LocationIndex() != locations->ActiveLocationIndex()) return;
  sounds->PlayCraneUnlockSound();
  camera->ShowSegment(segment.GetSegmentType(), segment.LocationIndex());
}

// Several may be achieved at once.
void Celebrations::Play(std::string_view jingle) {
  const auto [last, isFirst] = played.try_emplace(std::string(jingle), time->realSeconds);
  if (!isFirst && time->realSeconds - last->second < timeBetweenJingles) return;
  last->second = time->realSeconds;
  clips->PlayClip(jingle, 0.5f);
}
