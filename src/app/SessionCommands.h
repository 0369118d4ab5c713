#pragma once
#include "account/compensation/PlayerCompensationMediator.h"
#include "account/name/ChangeNameMediator.h"
#include "account/support/SupportCodeMediator.h"
#include "app/UpdateController.h"
#include "architecture/MVCSSConfigurableContext.h"
#include "architecture/StartCommand.h"
#include "configuration/ILocalizationController.h"
#include "goals/Celebrations.h"
#include "goals/challenge/ContractChallengeMediator.h"
#include "goals/contracts/ShortTermContractsMediator.h"
#include "goals/events/SpecialEventQuestMediator.h"
#include "gui/boosts/RainbowBird.h"
#include "gui/idle/IdleCashMediator.h"
#include "gui/idle/IdleGainsOverviewMediator.h"
#include "gui/worldmap/WorldMapMenuMediator.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "runtime/gdpr/RevokeGDPRMediator.h"
#include "runtime/sound/ISound.h"

// Steps of the session's start that belong to no module.

class InitializeLocalizationCommand {
 public:
  void Execute();

 private:
  Inject<ILocalizationController> localization;
  Inject<IProfileModel> profile;
};

// Creates mediators that wait for signals from then on.
using InitializeMediatorsCommand =
    StartCommand<RevokeGDPRMediator, ChangeNameMediator, SupportCodeMediator, PlayerCompensationMediator,
                 IdleCashMediator, IdleGainsOverviewMediator, RainbowBird, WorldMapMenuMediator,
                 SpecialEventQuestMediator, ShortTermContractsMediator, ContractChallengeMediator, Celebrations>;

class InitializeUpdateControllerCommand {
 public:
  void Execute() { updates->Initialize(*contextView); }

 private:
  Inject<UpdateController> updates;
  Inject<SceneObject, ContextElement::ContextView> contextView;
};

class StartSoundCommand {
 public:
  void Execute();

 private:
  Inject<IMusicPlayer> music;
  Inject<SoundStateChangedSignal> stateChanged;
  Inject<IProfileModel> profile;
};

// The island has music of its own.
class ChangeMusicCommand {
 public:
  void Execute(LocationType locationType, int) { music->SetLocation(locationType); }

 private:
  Inject<IMusicPlayer> music;
};

// Runs when everything else has started. From here on the player's progress is saved, beginning with the income of the
// absence.
class AllowSavingCommand {
 public:
  void Execute() {
    profile->AllowSaving(true);
    profile->Save(false);
  }

 private:
  Inject<IProfileController> profile;
};
