#pragma once
#include <functional>

#include "base/Random.h"
#include "segments/machines/CargoTransporterMovementController.h"

// A place to which transporters bring cargo.
struct TransporterReceiver {
  std::function<Vector3()> position;  // in the world
  std::function<bool()> canReceive;   // empty: always
  Vector2 facing{0, -1};              // the direction in which a transporter stands there
};

// Sends the transporters of a yard to fetch loose cargo and bring it to receivers, one piece at a time. The owner makes
// transporters, cargo and places known, and takes over the cargo that was delivered. Each injection makes a new
// controller.
class CargoTransporterJobsController {
 public:
  // The transporter has lifted a cargo and sets off to a receiver.
  Signal<CargoTransporterModel&, CargoMono&> TransporterPickedUpCargo;
  // The transporter has put a cargo down at the receiver with this number. The owner must attach the cargo at once, and
  // call OnCargoRecievingProcessCompleted() when the receiver has taken it. The transporter waits for that.
  Signal<CargoTransporterModel&, CargoMono&, size_t> TransporterUnloadedCargo;
  void OnCargoRecievingProcessCompleted(const CargoTransporterModel& model);

  // Must be called once. While `canUnloadAtTarget` returns false, no cargo is fetched.
  void Initialize(std::function<bool()> canUnloadAtTarget);
  void AddPickupPosition(const SceneObject& place) { pickupPositions.push_back(&place); }
  void AddFinishPosition(TransporterReceiver receiver) { receivers.push_back(std::move(receiver)); }
  // Adds a transporter, and places it at one of the receivers added before. `model` and `view` must outlive the
  // controller.
  void AddTransporter(CargoTransporterModel& model, CargoTransporterView& view);

  // Adds loose cargo to fetch. The player may take it away at any time, even from a transporter.
  void AddPickableCargo(CargoMono& cargo) { pickableCargos.push_back(cargo); }
  void RemoveCargo(const CargoMono& cargo);
  bool IsTracked(const CargoMono& cargo) const;

  // Called once a frame.
  void Update(float deltaTime);

 private:
  enum class JobType {
    WaitForJob,
    MoveToCargo,
    PrepareLoadAtCargo,
    LoadAtCargo,
    MoveToTarget,
    UnloadAtTarget,
    FinishAtTarget,
    WaitForUnloadAvailable,
    SlidingCargo
  };
  static constexpr size_t noReceiver = size_t(-1);
  struct Job {
    JobType type = JobType::WaitForJob;
    Handle<CargoMono> cargo;
    Vector3 target;  // where the transporter drives or works, in the world
    size_t receiver = noReceiver;
  };
  struct Transporter {
    CargoTransporterModel& model;
    CargoTransporterView& view;
    Job job;
  };
  struct Candidate {
    CargoMono* cargo;
    bool isServed;  // another transporter works in the cargo's column
    float distance;
  };
  struct Choice {
    Transporter* transporter;
    std::vector<Candidate> candidates;  // the best first
  };

  Transporter* Find(const CargoTransporterModel& model) const;
  void LetGoOfTakenCargo();
  void AssignIdleTransportersToCargos();
  std::vector<Candidate> CandidatesFor(const Transporter& transporter) const;
  bool IsInJob(const CargoMono& cargo) const;
  bool IsColumnServed(float x) const;
  void SendToCargo(Transporter& transporter, CargoMono& cargo);
  bool SendToReceiver(Transporter& transporter);
  static bool IsWaitingAt(const Transporter& transporter, Vector3 place);
  bool IsSomebodyWaitingAt(Vector3 place) const;
  bool IsTaken(size_t receiver) const;
  void ClearTheWay(size_t receiver);
  size_t FindReceiver(const Transporter& transporter) const;
  void ReachedDestination(Transporter& transporter);
  void FinishedForkMovement(Transporter& transporter);
  void DropCargo(Transporter& transporter, const Job& job);
  void SortByDepth();

  Inject<Random> random;

  std::vector<std::unique_ptr<Transporter>> transporters;
  std::vector<Handle<CargoMono>> pickableCargos;  // in the order in which they came
  std::vector<const SceneObject*> pickupPositions;
  std::vector<TransporterReceiver> receivers;
  CargoTransporterMovementController movement;
  std::function<bool()> canUnloadAtTarget;
  std::vector<Transporter*> byHeight;
  float untilAssignment = 0;
  Connections connections;
};
