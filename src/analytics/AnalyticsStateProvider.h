/*
 * Answers questions about the player straight from the profile and the game services. Nothing is
 * cached, so two calls may differ when the game moves on between them. The getters that read the
 * profile dereference it unchecked, so it has to be loaded before they are called; the session
 * chain runs LoadProfileCommand ahead of InjectAnalyticsWithPlayfieldDataCommand.
 */
#pragma once
#include "analytics/IAnalyticsStateProvider.h"
#include "economy/IBoosterProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/IResourceProxy.h"
#include "engine/Settings.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"
#include "profile/IProfileModel.h"
#include "runtime/ISubscriptionsController.h"

class AnalyticsStateProvider final : public IAnalyticsStateProvider {
 public:
  int LaunchCount() const override { return profile->Profile()->loginSessions; }
  int AdsWatchedCount() const override { return profile->Profile()->analyticsState.RewardVideosWatched; }
  bool IsSubscriptionActive() const override { return subscriptions->HasActiveSubscription(); }
  /* Asks the query keyed Generic, as SecondaryLevel does, not the one keyed Event. */
  int AccountLevel() const override { return query->GetTotalUnlockedCount(); }
  int SecondaryLevel() const override { return query->TrucksCount(); }
  int64_t Resource1() const override { return resources->GetStockAmount(resources->SoftCurrency()); }
  int64_t Resource2() const override { return resources->GetStockAmount(resources->HardCurrency()); }
  int64_t Resource3() const override;
  int64_t Resource4() const override { return profile->Profile()->researchStateCollection.ResearchPoints; }
  int PowerMeasurement1() const override;
  int PowerMeasurement2() const override;
  /* One active source is enough, and two at once still give a plain true. */
  bool SpeedBoosterEnabled() const override { return speedBoost->IsSpeedBoosted() || rainbowBoost->IsSpeedBoosted(); }
  /* Has no state of its own: it follows the subscription, so the two flags change together. */
  bool ConstructionReductionBoostEnabled() const override { return IsSubscriptionActive(); }
  /* Depends on the build and not on the player: everyone who runs a development build counts as a
     tester. */
  bool IsTester() const override { return settings->developmentBuild; }
  DateTimeOffset ProfileCreationTime() const override { return profile->Profile()->creationTimestamp; }

 private:
  Inject<IProfileModel> profile;
  Inject<ISubscriptionsController> subscriptions;
  Inject<IPlayfieldQuery, LocationType::Generic> query;
  Inject<ILocationProxy> location;
  Inject<IResourceProxy> resources;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IBoosterProxy> boosters;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<Settings> settings;
};
