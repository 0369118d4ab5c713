/*
 * Splits a boost popup into a shared base and two small variants. The base holds the bound data,
 * the buttons and the services, and gets what differs through the virtual Offered. A variant
 * injects its own boost and start signal and hands them over in an Offer, so a further kind of
 * boost needs little more than another override.
 */
#pragma once
#include "economy/BoosterSignals.h"
#include "economy/IRainbowBoostManager.h"
#include "engine/ITexts.h"
#include "gui/PopupMV.h"
#include "playfield/ILocationProxy.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/sound/ISound.h"

// Offers a speed boost for watching a video. Shows how much faster the game gets, and for how long.
class SpeedBoostPopupMV : public PopupMV {
 public:
  void Initialize(const std::any& parameters) override;
  void ModelUpdate(float deltaTime) override;

  Property<std::string> DescriptionString{this, "DescriptionString"};
  Property<std::string> SellForRVString{this, "SellForRVString"};
  Property<bool> BoostAvailable{this, "BoostAvailable"};
  Property<int64_t> SkipAdsAmount{this, "SkipAdsAmount"};
  Property<bool> SkipAdsBannerActive{this, "SkipAdsBannerActive"};
  Action OnBoostRVClicked{this, "OnBoostRVClicked", [this] { WatchVideo(); }};
  Action OnCancelClicked{this, "OnCancelClicked", [this] {
                           sounds->PlayCloseMenu();
                           InvokeCompleted();
                         }};

 protected:
  // Built anew at each call and meant for short use: boost and start are references to objects
  // owned elsewhere, and nothing here keeps those alive.
  struct Offer {
    const char* description;  // the key of the description
    const ISpeedBoost& boost;
    RVContext video;
    Signal<>& start;
  };
  // Called while the popup is being initialized, so an override may rely on injected members but
  // not on values that its own Initialize sets after calling the base.
  virtual Offer Offered() const = 0;

 private:
  void ShowTexts();
  void WatchVideo();

  Inject<IAdsController> ads;
  Inject<ISkipAdsController> videos;
  Inject<ISkipAdsProxy> skipAds;
  Inject<IUISoundPlayer> sounds;
  Inject<ITexts> texts;
};

class PopupSuperSpeedMV final : public SpeedBoostPopupMV {
 public:
  void Initialize(const std::any& parameters) override;
  Property<bool> IsLocationTropicalEvent{this, "IsLocationTropicalEvent"};  // with another bird

 private:
  // The last two values bind as references, so they must name the injected objects and not
  // temporaries.
  Offer Offered() const override { return {"SuperBooster_Bird_Description", *boost, RVContext::RainbowBoost, *start}; }
  Inject<ILocationProxy> location;
  Inject<ISpeedBoostManager> boost;
  Inject<StartSpeedBoosterSignal> start;
};

class PopupRainbowBoostMV final : public SpeedBoostPopupMV {
  Offer Offered() const override {
    return {"SuperBooster_Description", *boost, RVContext::RainbowBoostHudIcon, *start};
  }
  Inject<IRainbowBoostManager> boost;
  Inject<StartRainbowBoosterSignal> start;
};
