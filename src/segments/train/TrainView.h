#pragma once
#include "segments/machines/VehicleView.h"
#include "segments/train/ITrainSectionProvider.h"

// What decides which sections a train has.
struct TrainLook {
  int engineLevel = 0;
  int trolleys = 0;  // 0: no train is shown
  CargoType cargoType = CargoType::None;
  bool operator==(const TrainLook&) const = default;
};

// Shows a train with the cargo in its trolleys. TrainSlotView calls Show() again and again; the sections are only
// rebuilt when the look has changed.
class TrainView final : public VehicleView {
 public:
  TrainView() : VehicleView(SegmentType::TrainStation) {}

  void Show(const TrainLook& wanted, const CharacterSkinConfiguration* driver);
  float TrainLength() const { return trolleysLength; }
  // Moves the engine to `height`. The trolleys have some play: they close up while the train brakes, and are pulled
  // apart when it starts.
  void Drive(float height, float delta);
  void PlaceAt(float height);  // at rest

  // ---- Places for cargo, from the engine on
  int CargoPlaces() const { return int(cargos.size()); }
  Vector3 PositionOf(int place) const;
  // Lets new cargo slide from where it was dropped to the nearest free place. Does nothing when there is no free place.
  void VisualizeCargoPlacement(CargoType cargo, Vector2 dropped);
  void ResetCargoVisualization();

  void Update(float delta) override;

 private:
  struct Place {
    VehicleSection* trolley;
    int index;
  };
  struct Glide {
    int place;
    Vector2 way;  // the way that is left
  };
  void Rebuild(const CharacterSkinConfiguration* driver);
  void LayOut();
  void ShowCargo();
  void EndGlides();
  Place FindPlace(int place) const;

  Inject<ITrainSectionProvider> sectionProvider;

  TrainLook look;
  std::vector<CargoType> cargos;  // CargoType::None: a free place
  std::vector<Glide> glides;
  float trolleysLength = 0;
  float speed = 0;          // of the engine
  float trolleysSpeed = 0;  // the trolleys follow the engine
};
