#include "goals/Celebrations.h"

#include "economy/PurchaseResult.h"
#include "playfield/ISegment.h"

namespace {

constexpr double timeBetweenJingles = 1;  // between two equal jingles, in seconds of real time
constexpr float timeToClose = 0.4f;       // until the window is closed; then a hurried second tap can't stop the camera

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
  connections += challengeOpened->Add([this](ContractChallengeMenuType menuType) {
    if (menuType == ContractChallengeMenuType::CollectReward) Play("Sound/Present");
  });
  connections += birdCaught->Add([this] { Play("Sound/BirdCaught"); });
}

void Celebrations::Open(const ISegment& segment) {
  const auto isHere = [this, type = segment.GetLocationType(), index = segment.LocationIndex()] {
    return locations->ActiveLocation() == type && locations->ActiveLocationIndex() == index;
  };
  if (!isHere()) return;
  sounds->PlayCraneUnlockSound();
  const auto show = [this, isHere, kind = segment.GetSegmentType()](float) {
    if (isHere()) camera->ShowSegment(kind, locations->ActiveLocationIndex());
  };
  view = updates->Register(show, 0, timeToClose, 1);
}

// Several goals may be reached at once: an equal jingle is then played only once.
void Celebrations::Play(std::string_view jingle) {
  const auto [last, isFirst] = played.try_emplace(std::string(jingle), time->realSeconds);
  if (!isFirst && time->realSeconds - last->second < timeBetweenJingles) return;
  last->second = time->realSeconds;
  clips->PlayClip(jingle, 0.5f);
}
