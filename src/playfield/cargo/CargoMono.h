#pragma once
#include "engine/Clip.h"
#include "engine/Picking.h"
#include "engine/Sprite.h"
#include "playfield/cargo/CargoAssets.h"
#include "playfield/cargo/CargoSignals.h"
#include "playfield/cargo/IPickUpable.h"

// A crate or container on the playfield. It must always have a holder: a slot, vehicle or machine that sets
// `attachedToHandler` in the frame in which the cargo is created, or a hand or machine that has picked it up. Cargo
// without a holder is destroyed at the end of the frame. Since cargo can disappear at any time, keep a
// Handle<CargoMono> and no pointer.
class CargoMono final : public Component, public IPickUpable {
 public:
  using Listed = CargoMono;
  enum class DisplayMode { None, Horizontal, Vertical };
  static constexpr float ContainerPickUpHeight = 0.15f;

  CargoType cargoType = CargoType::None;
  SegmentType segmentType = SegmentType::None;  // the kind of segment that the cargo belongs to
  SegmentSubtype segmentSubtype = SegmentSubtype::None;
  DisplayMode restDisplayMode = DisplayMode::Horizontal;
  DisplayMode handlerDisplayMode = DisplayMode::Horizontal;  // the look while a machine carries it; reset by PickUpEnd
  bool attachedToHandler = false;

  void Initialize(CargoType kind, const CargoAssetConfiguration& look);

  // The place where the cargo lies, and to which it returns if it isn't received elsewhere.
  const Vector3& RestPosition() const { return restPosition; }
  void SetRestPosition(Vector3 position);

  Vector2 Position() const override { return Object().Position().Flat(); }
  bool IsPickedUp() const override { return isPickedUp; }
  PickUpType GetPickUpType() const { return pickUpType; }  // who picked it up last
  float SecondsInHand() const { return secondsInHand; }    // since it was picked up
  // Returns true while the cargo is taken out of its place. A ghost marks the place until the cargo returns or is
  // received.
  bool IsMissed() const { return isPickedUp && attachedToHandler && pickUpType != PickUpType::AutomatedNonWithdraw; }
  void PickUpStart(PickUpType type) override;
  void PickUpEnd() override;
  // Puts the cargo down where it is now, instead of returning it to its old place.
  void PutDown();
  void Drag(Vector3 position, bool overridesZDepth = false) override;
  // Also dispatched when a second holder takes the cargo from the first. The first one then lets go without calling
  // PickUpEnd.
  Signal<CargoMono&> PickedUp;

  // Destroys the cargo. Called by the receiver, once the cargo is on board.
  void Consume() { Object().Destroy(); }

  bool IsPickableByPlayer() const { return Object().layer == Layer::Interactable; }
  void SetPickableByPlayer(bool pickable) { Object().layer = pickable ? Layer::Interactable : Layer::Default; }

  // Looks
  const Color& BodyColor() const { return color; }
  const std::string& VerticalBodySprite() const { return bodyVerticalRenderer->Picture(); }
  void SetShadowEnabled(bool enabled);
  void PlayAppearanceAnimation() { appearance->Play(); }

  void Describe(Members& m) override;
  void LateUpdate(float delta) override;
  void Disabled() override { LeaveHand(); }
  void Destroyed() override { LeaveHand(); }

 private:
  void Place();
  void ShowBody(DisplayMode mode);
  void ShowGhost();
  bool MakeGhost();
  void SetSortingLayer(SortingLayer layer);
  void BeginGlide();
  void LeaveHand();

  Inject<CargoPickUpStartedSignal> pickUpStarted;
  Inject<CargoPickUpEndedSignal> pickUpEnded;

  // From the template
  SceneObject* look = nullptr;  // everything visible except the ghost
  Sprite* featureRenderer = nullptr;
  Sprite* bodyHorizontalRenderer = nullptr;
  Sprite* bodyVerticalRenderer = nullptr;
  Sprite* shadowRenderer = nullptr;
  Box* collider = nullptr;
  Vector3 colliderSizeHorizontal{1, 1, 0};
  Vector3 colliderSizeVertical{1, 1, 0};
  ClipPlayer* appearance = nullptr;

  // The ghost: a pale copy that marks the place from which the cargo was taken. Created when it first has to be shown.
  SceneObject* ghost = nullptr;
  Sprite* ghostHorizontalRenderer = nullptr;
  Sprite* ghostVerticalRenderer = nullptr;
  Sprite* ghostFeatureRenderer = nullptr;

  Color color;
  Vector3 restPosition;
  Vector3 dragPosition;
  bool dragOverridesZDepth = false;
  bool isPickedUp = false;
  PickUpType pickUpType = PickUpType::Player;
  float secondsInHand = 0;
  bool shadowEnabled = true;
  DisplayMode bodyDisplayMode = DisplayMode::None;
  DisplayMode ghostDisplayMode = DisplayMode::None;
  float pickedAnimation = 0;  // 0 when the cargo lies, 1 when it is lifted
  // After each pick-up or return the object is at its new place at once, and its picture glides there.
  Vector2 glideStart;
  float glideLeft = 0;  // share of the way that is left, from 1 to 0
};
