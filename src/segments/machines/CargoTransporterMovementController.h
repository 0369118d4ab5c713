#pragma once
#include <array>
#include <memory>
#include <vector>

#include "base/Signal.h"
#include "segments/machines/CargoTransporterModel.h"
#include "segments/machines/CargoTransporterView.h"

// The way of a transporter: a line through four points.
class TransporterPath {
 public:
  TransporterPath() = default;
  // Finds a way around corners: transporters drive along the columns and rows of their yard.
  TransporterPath(Vector2 from, Vector2 to);
  float Length() const { return length; }
  Vector2 PointAt(float share) const;
  const std::array<Vector2, 4>& Points() const { return points; }  // the last points may be the same

 private:
  std::array<Vector2, 4> points;
  float length = 0;
};

// Drives transporters to where they are sent, and moves their forks, at the speed of their levels.
class CargoTransporterMovementController {
 public:
  Signal<CargoTransporterModel&> TransporterReachedDestination;
  Signal<CargoTransporterModel&> CargoLoadMovementFinished;

  // `model` and `view` must outlive the controller.
  void RegisterTransporter(CargoTransporterModel& model, CargoTransporterView& view);
  // Sends a transporter to a place in the world. It forgets its former target.
  void StartMoveToPosition(const CargoTransporterModel& model, Vector3 target, bool isLoaded);
  void LowerFork(const CargoTransporterModel& model, bool isLoaded) { MoveFork(model, Fork::Lowering, isLoaded); }
  void RaiseFork(const CargoTransporterModel& model, bool isLoaded) { MoveFork(model, Fork::Raising, isLoaded); }
  // Stops a transporter and its fork, without dispatching a signal.
  void Stop(const CargoTransporterModel& model);
  // Called once a frame. Listeners of the signals may give the transporter its next order, which begins with the next
  // frame.
  void Update(float deltaTime);

 private:
  enum class Fork { Still, Lowering, Raising };
  struct Transporter {
    CargoTransporterModel& model;
    CargoTransporterView& view;
    TransporterPath path;
    float pathProgress = 0;
    bool isMoving = false;
    bool isLoaded = false;  // drives with cargo
    Fork fork = Fork::Still;
    float forkProgress = 0;
    float forkPosition = 0;  // 0 is raised, 1 is on the ground
    float forkStart = 0;     // where this movement began: the one before may have been interrupted
    bool isForkLoaded = false;
  };
  Transporter* Find(const CargoTransporterModel& model) const;
  void MoveFork(const CargoTransporterModel& model, Fork movement, bool isLoaded);
  static void Drive(Transporter& transporter, float deltaTime);
  static void MoveFork(Transporter& transporter, float deltaTime);

  std::vector<std::unique_ptr<Transporter>> transporters;
};
