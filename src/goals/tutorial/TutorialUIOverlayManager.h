#pragma once
#include <memory>

#include "architecture/CanvasFacade.h"
#include "architecture/items/IDefinitionManager.h"
#include "configuration/ILocalizationController.h"
#include "economy/IEconomyController.h"
#include "economy/IMetricProxy.h"
#include "economy/ISpeedBoostManager.h"
#include "goals/tutorial/TutorialViews.h"
#include "gui/IGuiWindowQuery.h"
#include "gui/ITutorialUIOverlay.h"
#include "gui/widgets/TutorialPoint.h"
#include "gui/widgets/TutorialPointerMV.h"
#include "playfield/DeliverySignals.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/camera/ICameraController.h"
#include "playfield/cargo/CargoAssets.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/IDragManager.h"
#include "runtime/IAdsController.h"
#include "runtime/ITutorialManager.h"
#include "segments/trucks/ITruckModel.h"

class OfferDefinition;

// Shows hints for the current step of the tutorial: the pointing hand, the speech bubble with its character, and the
// dark mask with an opening. Reads the state of the game, but doesn't change it.
class TutorialUIOverlayManager final : public ITutorialUIOverlay {
 public:
  void Initialize(SceneObject& root) override;
  void UpdateInput(IInputState& input) override;

  // Show the hints of the steps, see TutorialSteps.h. Called once a frame.
  void ShowCargoDrag(float deltaTime);
  void ShowLanePurchase(float deltaTime);
  void ShowCargoDragSecond(float deltaTime);
  void ShowGatherMoneyForTruckUpgrade(float deltaTime);
  void ShowTruckUpgrade(float deltaTime);
  void ShowBuyLanes(float deltaTime);
  void ShowGatherMoneyForCrane(float deltaTime);
  void ShowCranePurchase(float deltaTime);
  void ShowConveyorUpgrade(float deltaTime);
  void ShowDoubleBooster(float deltaTime);
  void ShowSpeedBooster(float deltaTime);
  void ShowTrainStation(float deltaTime);

 private:
  using CharacterType = TutorialCharacterMV::CharacterType;
  using Side = TutorialSide;
  using Height = TutorialCharacterMV::Position;
  using RotationType = TutorialPointerMV::RotationType;
  using PositionType = TutorialMessengerMV::PositionType;
  using Point = TutorialPointType;
  static constexpr auto WorldSpace = TutorialCircleOverlayMV::TargetingMode::WorldSpace;

  void Enter(TutorialState newState);
  bool IsPopupOpen() const;
  // Returns true when a window without `control` is open, such as the shop. Hints to buy something in the yard would be
  // confusing then.
  bool IsElsewhere(Point control) const;

  void FollowHand(IInputState& input);

  // Hints by kind
  void ShowOnly(bool pointerShown, bool messageShown, bool characterShown);
  void HideAll();  // also hides the mask
  void Say(const char* key, Side side, PositionType position);
  void PointAt(const SceneObject& control, Vector2 offset = {0, -15});
  void PointAt(Point control, Vector2 offset = {0, -15}) { PointAt(*points->GetTransform(control), offset); }
  void PointDownAt(Vector3 place);
  void PointAside(Vector3 place, float height = 0.35f);  // the default height is below the portraits
  bool IsOnScreen(Vector3 place) const;
  void MaskAt(const SceneObject& control, float size, Vector2 offset = {});
  void MaskAt(Point control, float size, Vector2 offset = {}) { MaskAt(*points->GetTransform(control), size, offset); }
  void MaskAt(Vector3 place, float size);

  // After the tutorial: a new port or airport stands still until the player moves its cargo. The hand shows how, until
  // the first cargo has arrived or the game ends. It doesn't come again in later sessions.
  struct HandLesson {
    SegmentType place;
    const char* metric;   // says that the hand was seen there
    bool isOver = false;  // in this session
  };
  void ShowHandWork(float deltaTime);
  void FindHandWork();
  void End(HandLesson& learned);

  // Parts of several steps
  bool DemonstrateDrag(float deltaTime);
  void CarryAlong(const CargoMono& carried, Vector3 target, float deltaTime);
  void ShowLane(CharacterType speaker, Side side);
  bool IsOpen(Point point) const { return points->IsPointAvailable(point); }
  bool CanAffordLane() const;
  bool CanAffordFirst(const std::vector<OfferDefinition*>& offers) const;
  const OfferDefinition* FindCraneOffer();
  void MarkFirstConveyor() const;
  const SceneObject* FindCraneOfferControl(const OfferDefinition& offer) const;

  Inject<ITutorialManager> tutorial;
  Inject<ITutorialPointProvider> points;
  Inject<ILocalizationController> texts;
  Inject<IPlayfieldQuery> playfield;
  Inject<ILocationMediator> locations;
  Inject<IEconomyController> economy;
  Inject<IMetricProxy> metrics;
  Inject<IDragManager> drag;
  Inject<IDefinitionManager> definitions;
  Inject<IGuiWindowQuery> windows;
  Inject<ICameraController> camera;
  Inject<CargoAssetsConfigurationCollection> cargoLooks;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IAdsController> ads;
  Inject<SeaPortFinishedCargoSignal> soldAtPort;
  Inject<AirportCargoPlacedManualSignal> placedAtAirport;

  std::unique_ptr<CanvasFacade<TutorialPointerMV>> pointer;
  std::unique_ptr<CanvasFacade<TutorialMessengerMV>> messenger;
  std::unique_ptr<CanvasFacade<TutorialCircleOverlayMV>> circle;
  std::unique_ptr<CanvasFacade<TutorialCharacterMV>> character;
  TutorialState state = TutorialState::None;
  bool leadsToStation = false;  // the hand points to a train station off the screen, and can be tapped
  bool touchesHand = false;     // the current touch began on the hand, and hasn't moved since
  Vector2 touchedAt;            // pixels

  // The current message, so that its text is looked up only once.
  const char* saidKey = nullptr;
  Side saidSide = Side::Left;
  PositionType saidPosition = PositionType::None;
  Connection languageChanges;

  // The dragging of cargo that the hand demonstrates
  enum class CargoDragAnimationState { Pick, Drag, Drop, Return, TypeCount };
  CargoDragAnimationState dragPhase = CargoDragAnimationState::Pick;
  float dragTime = 0;  // seconds since the phase began
  Handle<ITruckModel> truck;
  Handle<CargoMono> cargo;

  HandLesson portLesson{SegmentType::SeaPort, "hand.work.seaport"};
  HandLesson airportLesson{SegmentType::Airport, "hand.work.airport"};
  const HandLesson* lesson = nullptr;  // the current one, in which the hand carries `lessonCargo` to `lessonTarget`
  Handle<CargoMono> lessonCargo;
  Vector3 lessonTarget;
  float untilSearch = 0;  // seconds
  Connections cargoMoves;

  const OfferDefinition* craneOffer = nullptr;
  int craneOfferLocation = -1;
};
