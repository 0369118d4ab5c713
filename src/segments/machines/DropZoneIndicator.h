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

// Shows the player where the cargo in the hand can be dropped: a rounded area with a light that runs around it. The
// owner sets its size, and lights it up while the cargo is over it. DropZoneIndicatorController decides when it is
// seen.
class DropZoneIndicatorView final : public Component {
 public:
  // Hides the indicator while its owner takes no cargo at all.
  void SetEnabled(bool wanted);
  void SetHoverColorEnabled(bool wanted);
  void SetSize(Vector2 newSize);
  void SetWidth(float width) { trail->width = width; }
  // Sets the point of the outline at which the light begins: 0 to 15, counterclockwise from the right.
  void SetStartIndex(int index);

  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override { Restart(); }
  void Update(float delta) override;

 private:
  void Restart();
  void ShowFiller();

  SceneObject* light = nullptr;  // runs around the area
  Trail* trail = nullptr;        // follows the light
  MeshView* filler = nullptr;
  std::vector<Vector2> outline;
  Vector2 size;
  int startIndex = 0;
  size_t currentIndex = 0;
  Color fillerColor;
  bool isEnabled = true;
  bool isHovered = false;
};

// The kind of a cargo, or of the cargo that a place takes.
struct DropZoneKind {
  CargoType cargoType = CargoType::None;  // for a place, None stands for all kinds
  SegmentType segmentType = SegmentType::None;
  SegmentSubtype segmentSubtype = SegmentSubtype::None;
};

// Shows the indicator of one place while the player holds a cargo that fits. Each injection makes a new controller.
class DropZoneIndicatorController {
 public:
  // Makes a hidden indicator as a child of `parent`. Returns nullptr when the template is missing.
  DropZoneIndicatorView* CreateView(SceneObject& parent, const DropZoneKind& shownFor);
  // Changes the kind of cargo that the place takes. This may happen while the player holds a cargo: another vehicle has
  // come.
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
