/*
 * Declares the values that the contract's HUD panel binds to and the handler that fills them. The
 * state flags are refreshed by quest events and by a poll, the demand only by quest events during
 * a run, so the flags may change without the sprites being read again. Player input comes back
 * through one action.
 */
#pragma once
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/contracts/ShortTermContractSignals.h"
#include "goals/quests/QuestSignals.h"
#include "gui/hud/HudElementHandler.h"
#include "playfield/cargo/CargoAssets.h"
#include "profile/IProfileModel.h"
#include "runtime/IUpdateController.h"

struct HudShortTermContractContext final : BindingContext {
  // True while the profile has no entries in taskFinishCargoComponentStates.
  Property<bool> AppearsFirstTime{this, "AppearsFirstTime"};
  Property<int64_t> RequiredAmount{this, "RequiredAmount"};
  // Written by progress signals, and by each state refresh while IsPanelActive holds.
  Property<int64_t> CurrentAmount{this, "CurrentAmount"};
  Property<bool> IsWaitingForAccept{this, "IsWaitingForAccept"};
  Property<bool> IsRunning{this, "IsRunning"};
  Property<bool> IsWaitingForCollectReward{this, "IsWaitingForCollectReward"};
  Property<bool> IsPanelActive{this, "IsPanelActive"};  // the contract runs, or its reward waits
  Property<std::string> CargoSprite{this, "CargoSprite"};
  Property<Color> CargoSpriteColor{this, "CargoSpriteColor"};
  // Set together with CargoLogoSprite: true when the look names a logo, false when that text is
  // empty.
  Property<bool> UseCargoLogo{this, "UseCargoLogo"};
  Property<std::string> CargoLogoSprite{this, "CargoLogoSprite"};
  Property<SegmentType> segmentType{this, "SegmentType"};
  Action SelectShortTermContract{this, "SelectShortTermContract"};
};

// Shows the current contract in the HUD: the offer, the progress, and the reward that waits.
class HudShortTermContractHandler final
    : public HudElementHandler<HudShortTermContractContext, &HudContext::ShortTermContract> {
  void Begin() override;
  void RefreshState();
  void RefreshDemand();
  void Select();

  Inject<IUpdateController> updates;
  Inject<IProfileModel> profile;
  Inject<IShortTermContractsProxy> contracts;
  Inject<CargoAssetsConfigurationCollection> cargoLooks;
  Inject<QuestStateChangedSignal> questStateChanged;
  Inject<TaskProgressChangedSignal> progressChanged;
  Inject<OpenShortTermContractPromptSignal> openPrompt;
};
