#pragma once
#include <optional>

#include "configuration/IControlConfiguration.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISpeedBoostManager.h"
#include "engine/MeshView.h"
#include "engine/Trail.h"
#include "playfield/ILocationMediator.h"
#include "playfield/cargo/CargoSignals.h"
#include "runtime/IUpdateController.h"

// Shows the player where the cargo in the hand can be dropped: a rounded area with a light that runs around it. Its
// owner gives it a size, and lights it up while the cargo is over it. The rest is up to DropZoneIndicatorController.
class DropZoneIndicatorView final : public Component {
 public:
  // Whether its owner takes anything at all now.
  void SetEnabled(bool wanted);
  void SetHoverColorEnabled(bool wanted);
  void SetSize(Vector2 newSize);
  void SetWidth(float width) { trail->width = width; }
  // The corner point at which the light begins: 0 to 15, counterclockwise from the right.
  void SetStartIndex(int index);

  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override { Restart(); }
  void Update(float delta) override;

 private:
  void Restart();
  void ShowFiller();

  SceneObject* light = nullptr;  // runs around
  Trail* trail = nullptr;        // behind it
  MeshView* filler = nullptr;
  std::vector<Vector2> outline;
  Vector2 size;
  int startIndex = 0;
  size_t currentIndex = 0;
  Color fillerColor;
  bool isEnabled = true;
  bool isHovered = false;
};

// Whose cargo a place takes, or whose a cargo is.
struct DropZoneKind {
  CargoType cargoType = CargoType::None;  // none: all
  SegmentType segmentType = SegmentType::None;
  SegmentSubtype segmentSubtype = SegmentSubtype::None;
};

// Shows one place's indicator while the player holds a cargo that fits. Each injection makes a new one.
class DropZoneIndicatorController {
 public:
  // Hidden, below the parent. None, when the template lacks it.
  DropZoneIndicatorView* CreateView(SceneObject& parent, const DropZoneKind& shownFor);
  // Another vehicle may come while the player holds a cargo.
  void SetCargoType(CargoType cargoType);

 private:
  void ShowIfFits();
  bool Fits(const DropZoneKind& cargo) const;
  bool TakesAll() const;
  void Hide();

  Inject<IUpdateController> updates;
  Inject<IControlConfiguration> controls;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<ILocationMediator> locations;
  Inject<CargoPickUpStartedSignal> pickUpStarted;
  Inject<CargoPickUpEndedSignal> pickUpEnded;

  Handle<DropZoneIndicatorView> view;
  DropZoneKind kind;
  std::optional<DropZoneKind> held;  // the cargo in the player's hand
  Connections connections;
  Connection showing;
};
