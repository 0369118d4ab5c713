#pragma once
#include <array>
#include <memory>
#include <vector>

#include "base/Signal.h"
#include "segments/machines/CargoTransporterModel.h"
#include "segments/machines/CargoTransporterView.h"

// A line through a few points.
class TransporterPath {
 public:
  TransporterPath() = default;
  // Around corners, from a place to another one: transporters drive along the columns and rows of their yard.
  TransporterPath(Vector2 from, Vector2 to);
  float Length() const { return length; }
  Vector2 PointAt(float share) const;
  const std::array<Vector2, 4>& Points() const { return points; }  // the last ones may be the same

 private:
  std::array<Vector2, 4> points;
  float length = 0;
};

// Drives transporters to where they are sent, and moves their forks, at the speed of their levels.
class CargoTransporterMovementController {
 public:
  Signal<CargoTransporterModel&> TransporterReachedDestination;
  Signal<CargoTransporterModel&> CargoLoadMovementFinished;

  // Both must outlive it.
  void RegisterTransporter(CargoTransporterModel& model, CargoTransporterView& view);
  // To a place in the world. What it was on its way to before is forgotten.
  void StartMoveToPosition(const CargoTransporterModel& model, Vector3 target, bool isLoaded);
  void LowerFork(const CargoTransporterModel& model, bool isLoaded) { MoveFork(model, Fork::Lowering, isLoaded); }
  void RaiseFork(const CargoTransporterModel& model, bool isLoaded) { MoveFork(model, Fork::Raising, isLoaded); }
  // Without a report.
  void Stop(const CargoTransporterModel& model);
  // Once a frame. Whoever hears of an end may send the transporter on; it begins with the next frame.
  void Update(float deltaTime);

 private:
  enum class Fork { Still, Lowering, Raising };
  struct Transporter {
    CargoTransporterModel& model;
    CargoTransporterView& view;
    TransporterPath path;
    float pathProgress = 0;
    bool isMoving = false;
    bool isLoaded = false;  // while it drives
    Fork fork = Fork::Still;
    float forkProgress = 0;
    float forkPosition = 0;  // 0 is raised, 1 on the ground
    float forkStart = 0;     // of this movement: the one before may have ended anywhere
    bool isForkLoaded = false;
  };
  Transporter* Find(const CargoTransporterModel& model) const;
  void MoveFork(const CargoTransporterModel& model, Fork movement, bool isLoaded);
  static void Drive(Transporter& transporter, float deltaTime);
  static void MoveFork(Transporter& transporter, float deltaTime);

  std::vector<std::unique_ptr<Transporter>> transporters;
};
