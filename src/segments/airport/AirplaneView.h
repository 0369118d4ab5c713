#pragma once
#include "engine/Clip.h"
#include "engine/Sprite.h"
#include "playfield/input/IInteractable.h"
#include "segments/airport/AirplaneLook.h"
#include "segments/airport/AirplaneModel.h"
#include "segments/machines/VehicleSounds.h"

// An airplane on its way from the sky to its parking space and back. It waits and stays away above the picture. Clips
// move it for as long as the model's states last, whatever their own length; where it heads decides how it looks.
class AirplaneView final : public Component, public IInteractable {
 public:
  Signal<> Interacted;

  // Right after it was made. The model must outlive the view.
  void Initialize(const AirplaneModel& shown, const AirplaneLook& pictures, size_t number);
  const AirplaneModel& Model() const { return *model; }
  // Where its wheels stand.
  Vector3 Position() const { return plane->Position(); }

  void Interact() override { Interacted.Dispatch(); }
  void Describe(Members& m) override;
  void Created() override;
  void Update(float delta) override;

 private:
  struct ParkingSpace {
    float x = 0;  // in the airport; the clips are measured from there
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

  // Of the template
  std::vector<ParkingSpace> parkingSpaces;
  SceneObject* sky = nullptr;        // where it comes from, as far from the parking space as the clips reach
  SceneObject* plane = nullptr;      // moves and turns
  SceneObject* upright = nullptr;    // stays upright meanwhile
  Sprite* planeSprite = nullptr;     // in it
  SceneObject* sideParts = nullptr;  // wheels and flaps of the side view
  SceneObject* cargoBay = nullptr;   // shown while it is open
  SceneObject* cargoRoot = nullptr;  // of the places for cargo
  std::string cargoSprite;
  Color filledCargoColor;
  Color emptyCargoColor;
  std::vector<Color> hullColors;  // taken in turn

  const AirplaneModel* model = nullptr;
  AirplaneLook look;
  std::vector<Sprite*> cargoPlaces;
  FlightState heardState = FlightState::Waiting;

  // What is shown
  AnimationType animation = AnimationType::None;
  size_t space = 0;
  float time = 0;   // share of the clip
  int loaded = -1;  // units, while it stands at its parking space
};
