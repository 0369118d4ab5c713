#include "states/PlayerProfile.h"

#include "engine/Strings.h"
#include "states/TruckStates.h"

namespace {

void DescribeSegments(Members& m, const char* name, std::optional<SegmentStates>& states) {
  std::optional<std::vector<std::unique_ptr<Record>>> records;
  if (states) records.emplace(std::make_move_iterator(states->begin()), std::make_move_iterator(states->end()));
  m.AnyOf(name, "SegmentPersistentState", records, SegmentStateKinds());
  if (!records) return states.reset();
  states.emplace();
  for (auto& record : *records) states->emplace_back(static_cast<SegmentPersistentState*>(record.release()));
}

void DescribeSegments(Members& m, const char* name, SegmentStates& states) {
  std::optional<SegmentStates> present(std::move(states));
  DescribeSegments(m, name, present);
  states = present ? std::move(*present) : SegmentStates();
}

// Reads an enum value by its name in any letter case. An unknown name becomes `fallback`.
template <class Enum>
void DescribeLeniently(Members& m, const char* name, Enum& value, Enum fallback) {
  std::string text(ToName(value));
  m(name, text);
  value = ParseEnumValue(text, fallback);
}

}  // namespace

void PlayerProfile::Describe(Members& m) {
  m("money", money);
  m("hardCurrency", hardCurrency);
  int64_t researchCurrency = 0;  // always 0; older versions of the game expect it in the file
  m("ResearchCurrency", researchCurrency);
  DescribeLeniently(m, "language", language, Language::English);
  DescribeLeniently(m, "tutorialState", tutorialState, TutorialState::Completed);
  m("PlayerName", playerName);
  m("CreationTimestamp", creationTimestamp);
  m("ModificationTimestamp", modificationTimestamp);
  m("IdleStartTime", idleStartTime);
  m("idlePaidUntilTicks", idlePaidUntilTicks);
  m("NextDailyRewardsTimestamp", nextDailyRewardsTimestamp);
  m("DiscountForAdEndTimestamp", discountForAdsEndTimestamp);
  m("deviceUniqueIdentifier", deviceUniqueIdentifier);
  m("googlePlayConnected", googlePlayConnected);
  m("iCloudConnect", iCloudConnected);
  m("totalPlayTimeMinutes", totalPlayTimeMinutes);
  m("boostTimeInSeconds", boostTimeInSeconds);
  m("loginSessions", loginSessions);
  m("resourceStates", resourceStates);
  m("categoryStates", categoryStates);
  m("metricStates", metricStates);
  m("consumedProductStates", consumedProductStates);
  m("musicEnabled", musicEnabled);
  m("sfxEnabled", sfxEnabled);
  m("hideSurveyButton", hideSurveyButton);
  m("somethingNewOnWorldMap", somethingNewOnWorldMap);
  m("doubleBoosterUsed", doubleBoosterUsed);
  m("speedBoosterUsed", speedBoosterUsed);
  m("boosterStates", boosterStates);
  m("rainbowBoosterStates", rainbowBoosterStates);
  m("idleTimeExtendStates", idleTimeExtendStates);
  m("chargeModificationStates", chargeModificationStates);
  m("superBuildingBoosterStates", superBuildingBoosterStates);
  m("specialOfferStates", specialOfferStates);
  m("questStates", questStates);
  m("taskStates", taskStates);
  m("landmarkStates", landmarkStates);
  m("taskFinishCargoComponentStates", taskFinishCargoComponentStates);
  m("taskUpgradeAnyComponentState", taskUpgradeAnyComponentStates);
  m("taskShortTermContractComponentStates", taskShortTermContractComponentStates);
  m("taskOwnPlayfieldObjectComponentStates", taskOwnPlayfieldObjectComponentStates);
  m("analyticsState", analyticsState);
  m("subscriptionState", subscriptionState);
  m("appRatingState", appRatingState);
  m("idleGainState", idleGainState);
  m("tropicalIslandEventIdleGainState", tropicalIslandEventIdleGainState);
  m("cargoStateCollection", cargoStateCollection);
  DescribeSegments(m, "playfieldSegmentStates", playfieldSegmentStates);
  DescribeSegments(m, "obsoletePlayfieldSegmentStatesBackup", obsoletePlayfieldSegmentStatesBackup);
  DescribeSegments(m, "eventPlayfieldSegmentStates", eventPlayfieldSegmentStates);
  m("researchStateCollection", researchStateCollection);
  m("specialEventStates", specialEventStates, "SpecialEventState");
  m("subscriptionAdvertisementWatchedTicks", subscriptionAdvertisementWatchedTicks);
  m("worldMapFirstTimeOpenedTicks", worldMapFirstTimeOpenedTicks);
  m("debuggingTimeModificationTicks", debuggingTimeModificationTicks);
  m("usedCargoTypes", usedCargoTypes);
  m("currentShortTermContractNodeID", currentShortTermContractNodeID);
  m("contractChallengeState", contractChallengeState);
  m("compensationRewardState", compensationRewardState);
}

PlayerProfile CreateDefaultProfile(const ResourceState& startingResource, Language language, int locationIndex,
                                   CargoType cargoType, std::string deviceUniqueIdentifier, int64_t now) {
  PlayerProfile profile;
  profile.language = language;
  profile.playerName = PlayerProfile::DefaultPlayerName;
  profile.creationTimestamp = DateTimeOffset::FromUtcTicks(now);
  profile.modificationTimestamp = profile.creationTimestamp;
  profile.idleStartTime = profile.creationTimestamp;
  profile.deviceUniqueIdentifier = std::move(deviceUniqueIdentifier);
  profile.musicEnabled = true;
  profile.sfxEnabled = true;
  profile.resourceStates = {startingResource};
  profile.playfieldSegmentStates.push_back(
      TruckLoadingAreaPersistentState::CreateNewPlayerInitial(locationIndex, cargoType));
  profile.specialEventStates.emplace();
  profile.contractChallengeState.emplace();
  return profile;
}
