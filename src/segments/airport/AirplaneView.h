#pragma once
#include "engine/Clip.h"
#include "engine/Sprite.h"
#include "playfield/input/IInteractable.h"
#include "segments/airport/AirplaneLook.h"
#include "segments/airport/AirplaneModel.h"
#include "segments/machines/VehicleColors.h"
#include "segments/machines/VehicleSounds.h"

// Shows an airplane on its way from the sky to its parking space and back. While it waits or is away, it stays above
// the visible area. Its clips are stretched to the duration of the model's states, and its heading decides which
// picture is shown.
class AirplaneView final : public Component, public IInteractable {
 public:
  Signal<> Interacted;

  // Must be called right after the view is created. The model must outlive the view.
  void Initialize(const AirplaneModel& shown, const AirplaneLook& pictures, size_t number);
  const AirplaneModel& Model() const { return *model; }
  // The position of the airplane's wheels in the world.
  Vector3 Position() const { return plane->Position(); }

  void Interact() override { Interacted.Dispatch(); }
  void Describe(Members& m) override;
  void Created() override;
  void Update(float delta) override;

 private:
  struct ParkingSpace {
    float x = 0;  // within the airport; the clips move the airplane relative to it
    Clip landing;
    Clip takeOff;
    ClipPose landingPose;
    ClipPose takeOffPose;
    void Describe(Members& m);
  };
  enum class AnimationType { None, Landing, TakingOf };

  bool IsWaySeen() const { return IsSeen() || GetScene().Sees(*sky); }
  void HearState();
  void Pose(AnimationType type, float share);
  int ShownLoad() const;
  void ShowHeading();
  void ShowBay();
  void SetPicture(const std::string& picture);

  Inject<VehicleSounds> sounds;

  // From the template
  std::vector<ParkingSpace> parkingSpaces;
  SceneObject* sky = nullptr;        // where the airplane comes from, as far from the parking space as the clips reach
  SceneObject* plane = nullptr;      // moves and turns
  SceneObject* upright = nullptr;    // stays upright while `plane` turns
  Sprite* planeSprite = nullptr;     // inside `upright`
  SceneObject* sideParts = nullptr;  // wheels and flaps of the side view
  SceneObject* cargoBay = nullptr;   // shown while the bay is open
  SceneObject* cargoRoot = nullptr;  // parent of the places for cargo
  std::string cargoSprite;
  Color filledCargoColor;
  Color emptyCargoColor;
  VehicleColors vehicleColors;

  const AirplaneModel* model = nullptr;
  AirplaneLook look;
  std::vector<Sprite*> cargoPlaces;
  FlightState heardState = FlightState::Waiting;

  // What is shown
  AnimationType animation = AnimationType::None;
  size_t space = 0;
  float time = 0;   // share of the clip, from 0 to 1
  int loaded = -1;  // units of cargo; -1 while the airplane isn't parked
};
