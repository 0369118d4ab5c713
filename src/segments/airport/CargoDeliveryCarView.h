#pragma once
#include "base/Random.h"
#include "engine/Curve.h"
#include "engine/SkeletalPlayer.h"
#include "engine/Sprite.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/input/IInteractable.h"
#include "runtime/IUpdateController.h"
#include "segments/airport/CargoDeliveryCarModel.h"

// Shows the truck that brings an airport's cargo, with a cart behind it for each unit. They drive along a path: in, to
// the place where the truck parks, and out.
class CargoDeliveryCarView final : public Component, public IInteractable {
 public:
  Signal<> Interacted;

  // Must be called right after the view is created. The model must outlive the view. Cargo objects become children of
  // `cargoParent`.
  void Initialize(CargoDeliveryCarModel& shown, SceneObject& cargoParent);
  // Lets the car come. Before this call it is neither moved nor tappable.
  void Unlock() {
    isLocked = false;
    model->Unlock();
  }

  void Interact() override {
    if (!isLocked) Interacted.Dispatch();
  }
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  enum class Look { Unchanged, Up, Down, Left, Right };
  // From one waypoint to the next.
  struct Leg {
    Vector2 from;
    Vector2 direction;
    float length;
    Look look;
  };
  struct Vehicle {
    SceneObject* object;
    Look look = Look::Unchanged;
  };

  static Look LookAlong(Vector2 direction);
  float PathTime() const;
  void Place(size_t index, float way);
  void Turn(const Vehicle& vehicle);
  void PlaceCargo(size_t slot);
  void AnimateTruck();
  void ShowUpgrades();

  Inject<IUpdateController> updates;
  Inject<Random> random;

  // From the template
  SceneObject* truck = nullptr;
  SceneObject* cart = nullptr;  // the first one; the others are copies
  SkeletalPlayer* truckAnimation = nullptr;
  std::vector<std::string> cartSprites;  // going up, down, and sideways
  std::vector<SceneObject*> waypoints;
  Curve speedCurve;                    // from time to the share of the path; both end at 1
  float stopTime = 0.5f;               // time on `speedCurve` at which the truck parks
  float truckDisplace = 0;             // distance from the truck to the first cart, along the path
  float cartDisplace = 0;              // distance from cart to cart
  std::vector<Vector3> cargoDisplace;  // offset from a cart that goes sideways, and from one that goes up or down
  UpgradeIndicator* upgradeIndicator = nullptr;

  CargoDeliveryCarModel* model = nullptr;
  bool isLocked = true;
  std::vector<Leg> legs;
  float pathLength = 0;
  std::vector<Vehicle> vehicles;  // the truck, and its carts
  float pathTime = -1;            // the last one that was shown
  std::string_view animation;     // of the truck; empty while it stands
};
