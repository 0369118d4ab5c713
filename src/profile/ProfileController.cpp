/*
 * Installs the profile of the session and decides when it is written. Load or Reset puts a record
 * into the model, and the other methods work on that record. Saves that were asked for go through
 * SaveNow and are written in any case, while the timed ones go through SaveChanges and are written
 * only when a hash shows a change. Both need an installed profile and `savingAllowed`, let the
 * model update the record first, and end in Write. A failed write clears the hash, so that the
 * next timed save writes again.
 */
#include "profile/ProfileController.h"

#include <fmt/format.h>

#include "architecture/items/Resources.h"
#include "engine/Strings.h"
#include "profile/ProfileConfig.h"
#include "profile/ProfileSerializer.h"
#include "profile/ProfileValidation.h"

namespace {

// How quickly a new player has watched the first videos.
constexpr int rewardVideos = 4;
struct WatcherGroup {
  RewardVideoWatcherGroup group;
  int hours;
};
// Must stay in ascending order, since RecordRewardVideo takes the first group whose hours suffice.
constexpr WatcherGroup watcherGroups[] = {
    {RewardVideoWatcherGroup::Fast, 6}, {RewardVideoWatcherGroup::Medium, 12}, {RewardVideoWatcherGroup::Slow, 24}};

// In ticks of the clock, so that it can be compared with differences of Ticks().
constexpr int64_t hour = 60 * 60 * IClock::ticksPerSecond;

// Stops at the largest number, which a damaged file may hold.
void CountUp(int32_t& counter) {
  if (counter < std::numeric_limits<int32_t>::max()) ++counter;
}

// Returns a hash of the profile, without the times that change with every save.
size_t ContentOf(PlayerProfile& profile) {
  // The times are blanked in the record itself and put back after hashing. With them, the hash
  // would differ at every timed save, and an idle game would be written each minute.
  const DateTimeOffset idleStart = std::exchange(profile.idleStartTime, {});
  const int64_t paidUntil = std::exchange(profile.idlePaidUntilTicks, 0);
  const DateTimeOffset modification = std::exchange(profile.modificationTimestamp, {});
  const float playTime = std::exchange(profile.totalPlayTimeMinutes, 0.f);
  const size_t content = std::hash<std::string>()(ProfileSerializer::Serialize(profile));
  profile.idleStartTime = idleStart;
  profile.idlePaidUntilTicks = paidUntil;
  profile.modificationTimestamp = modification;
  profile.totalPlayTimeMinutes = playTime;
  return content;
}

}  // namespace

void ProfileController::PostConstruct() {
  connections += application->Pause.Add([this](bool paused) {
    if (paused) SaveAndWait();
  });
  connections += application->FocusChanged.Add([this](bool inFocus) {
    // Starts the save without holding up the main thread until it is on disk, unlike a pause.
    if (!inFocus) Save(true);
  });
  connections += application->Quitting.Add([this] { SaveAndWait(); });
  connections += ads->rewardVideoWatchedSuccess.Add([this](RVContext) { RecordRewardVideo(); });
  connections += worldMapChanged->Add([this] {
    // The signal may come before a profile is installed.
    if (PlayerProfile* profile = model->Profile()) profile->somethingNewOnWorldMap = true;
  });
  // Saves in the next frame, since this one may still have to credit the income of an absence.
  connections += updates->Register(
      [this](float) {
        // Any write moves `lastSave`, so a save at second 100 puts the next timed one at 160.
        // While saving is forbidden `lastSave` stands still, so an overdue save follows soon after
        // it is allowed.
        if (time->realSeconds - lastSave >= LongestLoss) mainThread->Resolve([this] { SaveChanges(); });
      },
      1);
}

std::string ProfileController::PlayerName() const {
  const PlayerProfile* profile = model->Profile();
  return std::string(profile && !profile->playerName.empty() ? profile->playerName : PlayerProfile::DefaultPlayerName);
}

void ProfileController::SetPlayerName(std::string_view name) {
  // Needs an installed profile. When cleaning leaves nothing of the name, the player is unnamed
  // again.
  const std::string kept = CleanPlayerName(name);
  model->Profile()->playerName = kept.empty() ? PlayerProfile::DefaultPlayerName : kept;
}

bool ProfileController::IsDefaultPlayerName() const {
  // The default name typed in other upper or lower case still counts as no name.
  return EqualsIgnoringCase(PlayerName(), PlayerProfile::DefaultPlayerName);
}

void ProfileController::Load() {
  const std::shared_ptr<PlayerProfile> stored = storage->Profile();
  Install(stored ? stored : model->CreateProfile(), !stored);
  // Counted here and not in Install, because a Reset is not another session.
  CountUp(model->Profile()->loginSessions);
}

void ProfileController::Install(std::shared_ptr<PlayerProfile> profile, bool isNewPlayer) {
  // The order matters. The record is repaired before others see it, and `catalogueInput` is filled
  // before SetProfile, which tells its listeners at once. The move comes last, since it empties
  // `profile`.
  model->ValidateProfile(*profile);
  catalogueInput->profile = profile.get();
  catalogueInput->isNewPlayer = isNewPlayer;
  model->SetProfile(std::move(profile));
}

void ProfileController::Save(bool immediately, std::function<void(bool isOnDisk)> completed) {
  if (immediately)
    SaveNow(completed);
  else
    mainThread->Resolve([this, completed = std::move(completed)] { SaveNow(completed); });
}

void ProfileController::SaveNow(const std::function<void(bool isOnDisk)>& completed) {
  PlayerProfile* profile = model->Profile();
  if (!profile || !savingAllowed) {
    // A refused save is also answered through the queue, so that `completed` doesn't run inside
    // the call to Save.
    if (completed) mainThread->Resolve([completed] { completed(false); });
    return;
  }
  model->PrepareForSave(*profile);
  Write(*profile, completed);
}

void ProfileController::SaveChanges() {
  PlayerProfile* profile = model->Profile();
  if (!profile || !savingAllowed) return;
  // Set even if nothing is written below. Otherwise an unchanged profile would be serialized again
  // in every frame once a minute has passed.
  lastSave = time->realSeconds;
  model->PrepareForSave(*profile);
  // Taken after PrepareForSave, so that progress of the running game shows up in the hash.
  const size_t content = ContentOf(*profile);
  // SaveNow doesn't update `knownContent`, so a change that it has already written may be written
  // once more here.
  if (std::exchange(knownContent, content) != content) Write(*profile, {});
}

void ProfileController::Write(PlayerProfile& profile, const std::function<void(bool isOnDisk)>& completed) {
  // Counts from the attempt, so a failing disk is not tried again by the timer in the next frame.
  lastSave = time->realSeconds;
  events->ReceiveEvent("Profile_Saving_Start");
  storage->Save(profile).Then(
      [this, completed] {
        toldFailure = nullptr;
        events->ReceiveEvent("Profile_Saving_Success");
        if (completed) completed(true);
      },
      [this, completed](const Error& error) {
        OnSavingFailed(error);
        if (completed) completed(false);
      });
}

// Waits until the save is written, since the process may end right after this.
void ProfileController::SaveAndWait() {
  SaveNow();
  writer->Wait();
}

void ProfileController::OnSavingFailed(const Error& error) {
  events->ReceiveEvent("Profile_Saving_Fail");
  errors->ConsumeError(error);
  knownContent = 0;  // SaveChanges tries again within a minute
  Signal<>& notice = error.IsDiskFull() ? signals->DiskFull : signals->SavingFailed;
  // Only the last kind of failure is remembered: two full disks in a row dispatch one signal, but
  // DiskFull, SavingFailed, DiskFull dispatch three.
  if (std::exchange(toldFailure, &notice) != &notice) notice.Dispatch();
}

void ProfileController::Reset() {
  Install(model->CreateProfile(), true);
  // Walks over a copy, since removing items changes the list.
  for (ItemBase* item : items->GetItems().Copy()) items->RemoveOrArchive(*item, 0);
  *carried = {};
  // Comes after the removal, or the new money would go with the old items.
  BookStartingMoney();
  signals->ProfileReset.Dispatch(*model->Profile());
}

void ProfileController::BookStartingMoney() {
  // The game counts money as stock of items, so the amounts of the new record are booked there
  // too. Names without a resource definition are skipped.
  for (const ResourceState& resource : model->Profile()->resourceStates)
    if (auto* definition = items->Definitions().GetDefinition<ResourceDefinition>(resource.Name))
      items->CreateOrIncreaseStock(definition, resource.Amount);
}

int32_t ProfileController::GetDay() const {
  const PlayerProfile* profile = model->Profile();
  if (!profile) return 0;
  // Rounds down, so 47 hours after the creation it is day 1. A clock set to before the creation
  // gives day 0.
  return int32_t(std::max<int64_t>(0, (clock->Ticks() - profile->creationTimestamp.UtcTicks()) / (24 * hour)));
}

void ProfileController::RecordRewardVideo() {
  PlayerProfile* profile = model->Profile();
  if (!profile) return;
  AnalyticsState& analytics = profile->analyticsState;
  CountUp(analytics.RewardVideosWatched);
  if (analytics.RewardVideosWatched < rewardVideos) return;
  // Once set, the group stays; later videos only raise the counter.
  if (analytics.rewardVideoWatcherGroup != RewardVideoWatcherGroup::None) return;
  const int64_t sinceCreation = clock->Ticks() - profile->creationTimestamp.UtcTicks();
  for (const WatcherGroup& candidate : watcherGroups) {
    // A fourth video after 10 hours is too late for the 6 hours of Fast, and falls into Medium
    // with its 12.
    if (sinceCreation > candidate.hours * hour) continue;
    analytics.rewardVideoWatcherGroup = candidate.group;
    events->ReceiveEvent(fmt::format("Rewarded_Video_Watched_{0}_in_{1}h", rewardVideos, candidate.hours));
    Save(false);
    return;
  }
  // More than 24 hours. This sends no event and asks for no save; the next save contains it.
  analytics.rewardVideoWatcherGroup = RewardVideoWatcherGroup::VerySlow;
}

void ProfileConfig::Configure(Context& context) {
  // The controller injects the class itself, since IProfileModel can neither create nor set a
  // profile.
  context.Bind<IProfileModel, ProfileModel>().To<ProfileModel>().AsSingleton();
  context.Bind<IProfileSignals>().To<IProfileSignals>().AsSingleton();
  context.Bind<IProfileController>().To<ProfileController>().AsSingleton();
}
