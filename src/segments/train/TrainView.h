#pragma once
#include "segments/machines/VehicleView.h"
#include "segments/train/ITrainSectionProvider.h"

// What decides which sections a train has.
struct TrainLook {
  int engineLevel = 0;
  int trolleys = 0;  // none: nothing is seen
  CargoType cargoType = CargoType::None;
  bool operator==(const TrainLook&) const = default;
};

// A train, with the cargo in its trolleys. Its lane says every frame how it looks; only what has changed is made anew.
class TrainView final : public VehicleView {
 public:
  TrainView() : VehicleView(SegmentType::TrainStation) {}

  void Show(const TrainLook& wanted, const CharacterSkinConfiguration* driver);
  float TrainLength() const { return trolleysLength; }
  // Its engine is there now. The trolleys have some play: they close up while it brakes, and are pulled apart when it
  // starts.
  void Drive(float height, float delta);
  void PlaceAt(float height);  // at rest

  // ---- Places for cargo, from the engine on
  int CargoPlaces() const { return int(cargos.size()); }
  Vector3 PositionOf(int place) const;
  // It slides to the nearest free place from where it was dropped. Nothing is seen when there is none.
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
    Vector2 way;  // that it still has to go
  };
  void Rebuild(const CharacterSkinConfiguration* driver);
  void LayOut();
  void ShowCargo();
  void EndGlides();
  Place FindPlace(int place) const;

  Inject<ITrainSectionProvider> sectionProvider;

  TrainLook look;
  std::vector<CargoType> cargos;  // none: a free place
  std::vector<Glide> glides;
  float trolleysLength = 0;
  float speed = 0;          // of the engine
  float trolleysSpeed = 0;  // which follow it
};
