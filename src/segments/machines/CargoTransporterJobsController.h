#pragma once
#include <functional>

#include "base/Random.h"
#include "segments/machines/CargoTransporterMovementController.h"

// Where transporters bring cargo.
struct TransporterReceiver {
  std::function<Vector3()> position;  // in the world
  std::function<bool()> canReceive;   // now; none: always
  Vector2 facing{0, -1};              // where a transporter looks that stands there
};

// Has the transporters of a yard fetch loose cargo and bring it to receivers, one piece at a time. The owner makes
// everything known to it, and takes the cargo over in the end. Each injection makes a new one.
class CargoTransporterJobsController {
 public:
  // It has lifted a cargo and sets off.
  Signal<CargoTransporterModel&, CargoMono&> TransporterPickedUpCargo;
  // It has put a cargo down at the receiver of that number. The owner attaches the cargo, and says when the receiver
  // has taken it: then the transporter is free.
  Signal<CargoTransporterModel&, CargoMono&, size_t> TransporterUnloadedCargo;
  void OnCargoRecievingProcessCompleted(const CargoTransporterModel& model);

  // Nothing is fetched while the far end is full.
  void Initialize(std::function<bool()> canUnloadAtTarget);
  void AddPickupPosition(const SceneObject& place) { pickupPositions.push_back(&place); }
  void AddFinishPosition(TransporterReceiver receiver) { receivers.push_back(std::move(receiver)); }
  // It begins at a receiver. Both must outlive the controller.
  void AddTransporter(CargoTransporterModel& model, CargoTransporterView& view);

  // The player may take it from where it lies, or from the transporter.
  void AddPickableCargo(CargoMono& cargo) { pickableCargos.push_back(cargo); }
  void RemoveCargo(const CargoMono& cargo);
  bool IsTracked(const CargoMono& cargo) const;

  // Once a frame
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
    Vector3 target;  // of MoveToCargo and what follows there
    size_t receiver = noReceiver;
  };
  struct Transporter {
    CargoTransporterModel& model;
    CargoTransporterView& view;
    Job job;
  };
  struct Candidate {
    CargoMono* cargo;
    bool isServed;  // somebody works in its column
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
