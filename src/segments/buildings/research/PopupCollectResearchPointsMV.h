/*
 * Binds the popup for uncollected research points to the research model, the ads and the skip-ads
 * tickets. ModelUpdate refreshes the shown values, and the three actions each end the popup.
 */
#pragma once
#include "economy/research/IResearchController.h"
#include "economy/research/IResearchModel.h"
#include "gui/PopupMV.h"
#include "runtime/ISkipAdsController.h"

// Hands over the research points that the lab has earned, or twice as many for a video.
class PopupCollectResearchPointsMV final : public PopupMV {
 public:
  Property<int64_t> UncollectedResearchPoints{this, "UncollectedResearchPoints"};
  Property<bool> CanUseRVDoubler{this, "CanUseRVDoubler", true};
  Property<int64_t> SkipAdsAmount{this, "SkipAdsAmount"};
  Property<bool> SkipAdsBannerActive{this, "SkipAdsBannerActive"};
  // The points are collected without doubling before the popup completes.
  Action Collect{this, "Collect", [this] {
                   controller->CollectResearchPoints(false);
                   InvokeCompleted();
                 }};
  // WatchVideo completes the popup itself, so nothing has to follow it here.
  Action AdsBoostedCollect{this, "AdsBoostedCollect", [this] { WatchVideo(); }};
  // Closing collects nothing; the points stay in the model.
  Action Close{this, "Close", [this] { InvokeCompleted(); }};

  // Fills the properties at once, so that their defaults, such as a true CanUseRVDoubler, don't
  // stand until the first regular update.
  void Initialize(const std::any&) override { ModelUpdate(0); }
  void ModelUpdate(float deltaTime) override;

 private:
  void WatchVideo();

  Inject<IResearchModel> model;
  Inject<IResearchController> controller;
  Inject<IAdsController> ads;
  Inject<ISkipAdsController> videos;
  Inject<ISkipAdsProxy> tickets;
};
