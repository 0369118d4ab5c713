#pragma once
#include <optional>

#include "architecture/IPriceFormatter.h"
#include "configuration/ILocalizationController.h"
#include "economy/IEconomyController.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "engine/BindingContext.h"
#include "playfield/IBuilding.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ISubscriptionsController.h"

// Shows the price of a building's construction or next upgrade, and then its progress and what a video would save. The
// properties belong to the view model that owns the panel; the template ConstructionPanel shows them.
class ConstructionPanel final : public Held {
  BindingContext* const screen;

 public:
  enum class Work { Construction, Upgrade };
  enum class State { None, Start, Progress, SpeedUpProgress, Maxed };

  explicit ConstructionPanel(BindingContext* owner) : screen(owner) {}

  Property<bool> constructionStartGroupEnabled{screen, "constructionStartGroupEnabled"};
  Property<bool> constructionProgressGroupEnabled{screen, "constructionProgressGroupEnabled"};
  Property<bool> MaxLevelGroupEnabled{screen, "MaxLevelGroupEnabled"};

  Property<std::string> constructionStartPriceString{screen, "constructionStartPriceString"};
  Property<Color> constructionStartPriceColor{screen, "constructionStartPriceColor"};
  // True for all prices in gems: the player can buy the missing ones.
  Property<bool> CanAffordConstructionStartPrice{screen, "CanAffordConstructionStartPrice"};

  Property<float> constructionTimeNormalized{screen, "constructionTimeNormalized"};
  Property<float> constructionTimeNormalizedAfterRV{screen, "constructionTimeNormalizedAfterRV"};
  Property<std::string> timeLeftString{screen, "timeLeftString"};
  Property<Color> progressBarColor{screen, "progressBarColor"};
  Property<Color> acceleratedProgressBarColor{screen, "acceleratedProgressBarColor"};
  Property<bool> subscriptionBoostActive{screen, "subscriptionBoostActive"};

  Property<bool> constructionSpeedUpAvailable{screen, "constructionSpeedUpAvailable"};
  Property<Color> constructionSpeedUpColor{screen, "constructionSpeedUpColor", Color{1, 1, 1, 1}};
  Property<std::string> SpeedUpComment{screen, "SpeedUpComment"};
  Property<std::string> SpeedUpButtonString{screen, "SpeedUpButtonString"};
  Property<std::string> BoostButtonString{screen, "BoostButtonString"};
  Property<int64_t> SkipAdsAmount{screen, "SkipAdsAmount"};
  Property<bool> SkipAdsBannerActive{screen, "SkipAdsBannerActive"};
  Action OnSpeedUpConstructionRVClicked{screen, "OnSpeedUpConstructionRVClicked", [this] { WatchVideo(); }};

  Signal<Work> SpedUp;  // a video has shortened the work

  void AttachTo(IBuilding& shown, Work shownWork);
  void Update(float deltaTime);
  // Holds until the next update.
  void SetAffordable(bool affordable);

  // Returns nullptr when the building is gone: segments can be rebuilt at any time.
  IBuilding* Building() const { return building.Get(); }
  State GetState() const { return state; }
  bool IsInProgress() const { return state == State::Progress || state == State::SpeedUpProgress; }
  const ConstructionProcess& Process() const;

  void Describe(Members& m);

 private:
  void SetState(State wanted);
  void FollowBuilding();
  void ShowPrice();
  void ShowProgress();
  void SetSpeedUpAvailable(bool available);
  void ShowVideoOffer();
  void ShowBoosts();
  void WatchVideo();
  void Reward(IBuilding& rewarded);

  Inject<IEconomyController> economy;
  Inject<IPriceFormatter> priceFormatter;
  Inject<ILocalizationController> texts;
  Inject<IAdsController> ads;
  Inject<ISkipAdsController> skipAds;
  Inject<ISkipAdsProxy> skipTokens;
  Inject<ISubscriptionsController> subscriptions;
  Inject<ISuperBuildingBoosterProxy> superBuildingBooster;

  Handle<IBuilding> building;
  Work work = Work::Construction;
  State state = State::None;

  // After a video the bar glides to its new place: seconds left, and the share of work that was left at the start.
  float glideLeft = 0;
  double glideStart = 0;

  // The values from which the texts were made.
  struct Price {
    int64_t amount;
    Language language;
    bool operator==(const Price&) const = default;
  };
  struct VideoOffer {
    bool finishes;
    int64_t seconds;
    int64_t tokens;
    Language language;
    bool operator==(const VideoOffer&) const = default;
  };
  std::optional<Price> price;
  std::optional<VideoOffer> videoOffer;
  std::optional<int64_t> secondsLeft;

  // Colours of the progress bar, and of the bar behind it, which shows the progress after a video.
  struct BarColors {
    Color done;
    Color accelerated;
  };
  BarColors usual{{1, 1, 0.14f, 1}, {0.75f, 0.74f, 0.21f, 1}};
  BarColors boosted{{135 / 255.f, 155 / 255.f, 1, 1}, {27 / 255.f, 60 / 255.f, 100 / 255.f, 77 / 255.f}};
  BarColors superBoosted{{238 / 255.f, 163 / 255.f, 243 / 255.f, 1}, {149 / 255.f, 100 / 255.f, 157 / 255.f, 1}};
};
