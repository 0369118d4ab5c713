#pragma once
#include "engine/Clip.h"
#include "engine/Picking.h"
#include "engine/Sprite.h"
#include "playfield/cargo/CargoAssets.h"
#include "playfield/cargo/CargoSignals.h"
#include "playfield/cargo/IPickUpable.h"

// A crate or container on the playfield. Someone must always hold it: a slot, vehicle or machine that sets
// `attachedToHandler` in the frame in which it is made, or whoever has picked it up. Otherwise it disappears at the end
// of the frame. It can be gone at any time, so all that remember one keep a Handle<CargoMono>.
class CargoMono final : public Component, public IPickUpable {
 public:
  using Listed = CargoMono;
  enum class DisplayMode { None, Horizontal, Vertical };
  static constexpr float ContainerPickUpHeight = 0.15f;

  CargoType cargoType = CargoType::None;
  SegmentType segmentType = SegmentType::None;  // whose cargo it is
  SegmentSubtype segmentSubtype = SegmentSubtype::None;
  DisplayMode restDisplayMode = DisplayMode::Horizontal;
  DisplayMode handlerDisplayMode = DisplayMode::Horizontal;  // while a machine carries it; back at its end
  bool attachedToHandler = false;

  void Initialize(CargoType kind, const CargoAssetConfiguration& look);

  // Where it lies, and returns to when nobody takes it.
  const Vector3& RestPosition() const { return restPosition; }
  void SetRestPosition(Vector3 position);

  Vector2 Position() const override { return Object().Position().Flat(); }
  bool IsPickedUp() const override { return isPickedUp; }
  PickUpType GetPickUpType() const { return pickUpType; }  // the last one
  float SecondsInHand() const { return secondsInHand; }    // since it was picked up
  // Somebody has taken it out of its place, where its ghost stands until it comes back or is received.
  bool IsMissed() const { return isPickedUp && attachedToHandler && pickUpType != PickUpType::AutomatedNonWithdraw; }
  void PickUpStart(PickUpType type) override;
  void PickUpEnd() override;
  // Where it is now, instead of where it was taken from.
  void PutDown();
  void Drag(Vector3 position, bool overridesZDepth = false) override;
  // Also when one hand takes it out of another: the one before then lets it go without PickUpEnd.
  Signal<CargoMono&> PickedUp;

  // Whoever received it has it on board now.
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

  // Of the template
  SceneObject* look = nullptr;  // all that is seen of it, but the ghost
  Sprite* featureRenderer = nullptr;
  Sprite* bodyHorizontalRenderer = nullptr;
  Sprite* bodyVerticalRenderer = nullptr;
  Sprite* shadowRenderer = nullptr;
  Box* collider = nullptr;
  Vector3 colliderSizeHorizontal{1, 1, 0};
  Vector3 colliderSizeVertical{1, 1, 0};
  ClipPlayer* appearance = nullptr;

  // Marks the place it was taken from; made when somebody first sees it.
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
  float pickedAnimation = 0;  // 0 lies, 1 is lifted
  // Between the hand and its place it is seen on its way, although it is there already.
  Vector2 glideStart;
  float glideLeft = 0;  // share
};
