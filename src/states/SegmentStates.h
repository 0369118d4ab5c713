#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Members.h"
#include "states/Enumerations.h"

// The common parts of the saved states of all segment kinds. Records are plain values: a segment fills a new one to be
// saved, and copies out of it when it is restored.

// The saved state of one segment on a location's line; each kind of segment has its own class.
struct SegmentPersistentState : Record {
  int32_t LocationIndex = 0;

  virtual SegmentType Type() const = 0;
  virtual std::unique_ptr<SegmentPersistentState> Copy() const = 0;
  // Called after loading. Repairs values that this kind of segment can't work with.
  virtual void ValidateState() {}
  void Describe(Members& m) override { m("LocationIndex", LocationIndex); }
};

// Implements Type, ClassName and Copy for a kind of segment. Example:
// struct ParkPersistentState : SegmentStateOf<ParkPersistentState, SegmentType::Park>
template <class T, SegmentType Kind, class Base = SegmentPersistentState>
struct SegmentStateOf : Base {
  SegmentType Type() const override { return Kind; }
  std::string_view ClassName() const override { return NameOf<T>(); }
  std::unique_ptr<SegmentPersistentState> Copy() const override {
    return std::make_unique<T>(static_cast<const T&>(*this));
  }
};

using SegmentStates = std::vector<std::unique_ptr<SegmentPersistentState>>;

// Every class that a saved list of segments may hold.
std::span<const RecordKind> SegmentStateKinds();
// Returns the state of a segment that the player has not bought yet. Throws std::invalid_argument for an unknown type.
std::unique_ptr<SegmentPersistentState> CreateDefaultState(SegmentType segmentType);

// A crane with its operator. It also exists before the player buys it; `unlocked` is false then.
struct CraneState {
  bool unlocked = false;
  bool disabledByUser = false;
  int32_t speedLevel = 0;
  std::string workerNameKey;
  std::string workerSurnameKey;
  void Describe(Members& m);
};

// The conveyor belt of trucks and trains.
struct ConveyorState {
  int32_t speed = 0;
  int32_t maxSpeed = 0;
  std::string WorkerNameKey;
  std::string WorkerSurnameKey;
  void Describe(Members& m);
};

// A cargo mover that only has a speed level: forklifts of ports, transporters of airports.
struct CargoTransporterState {
  int32_t speedLevel = 0;
  void Describe(Members& m) { m("speedLevel", speedLevel); }
};
