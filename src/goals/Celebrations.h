#pragma once
#include <map>

#include "configuration/catalogue/GoalDefinitions.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/research/ResearchSignals.h"
#include "engine/GameTime.h"
#include "goals/challenge/ContractChallengeSignals.h"
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/quests/QuestSignals.h"
#include "playfield/ILocationMediator.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/camera/ICameraController.h"
#include "runtime/IUpdateController.h"
#include "runtime/sound/ISound.h"

// Celebrates what the player has achieved. A new yard, station, port or airport gets a fanfare, and the camera moves
// there while the first vehicle arrives. Smaller feats get a jingle. Lives as long as the session.
class Celebrations final {
 public:
  void PostConstruct();

 private:
  void Open(const ISegment& segment);
  void Play(std::string_view jingle);

  Inject<ILocationMediator> locations;
  Inject<IShortTermContractsProxy> contracts;
  Inject<IEconomySignals> economy;
  Inject<ICameraController> camera;
  Inject<IUISoundPlayer> sounds;
  Inject<ISoundClipPlayer> clips;
  Inject<GameTime> time;
  Inject<IUpdateController> updates;
  Inject<SegmentUnlockedSignal> segmentUnlocked;
  Inject<QuestStateChangedSignal> questChanged;
  Inject<SkillPurchasedSignal> skillPurchased;
  Inject<OpenContractChallengeMenuSignal> challengeOpened;
  Inject<BirdCaughtSignal> birdCaught;

  std::map<std::string, double, std::less<>> played;  // when each jingle was last played, in real seconds
  Connection view;                                    // waits to move the camera to a new segment
  Connections connections;
};
