#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "states/Enumerations.h"

// The value that a learned skill improves.
enum class SkillEffect {
  none,
  CranesSpeedUp,
  ConveyorSpeedUp,
  IdleCashBoost,
  AdsRainbowBoostDuration,
  AdsWatchAmount,
  DroneSpeed,
  DroneMoney,
  PerfectFill,
  UpgradeCost,
  CargoCost
};

// One skill of the tree.
struct SkillModel {
  int32_t Id = 0;
  SkillEffect Effect = SkillEffect::none;
  double EffectValue = 0;                 // a factor: 1.1 is 10 percent more
  int64_t CostRP = 0;                     // breakthroughs
  int32_t PrerequisiteSkillId = 0;        // the skill that must be learned first; 0 for none
  CargoType cargoType = CargoType::None;  // the kind of cargo that the skill improves; None for other skills

  // The skill's place on the research screen: skills of the same tab, effect and stage share a row.
  int32_t TabIndex = 0;
  int32_t EffectStage = 0;
  int32_t IconId = 0;

  bool IsLearned = false;

  bool HasPrerequisite() const { return PrerequisiteSkillId != 0; }
  bool IsCargoSkill() const { return cargoType != CargoType::None; }
  bool operator==(const SkillModel&) const = default;
};

// The player's skills, and the factors that they give. Factors must be fast to get: vehicles and machines ask for them
// in every frame.
class ISkillProvider {
 public:
  virtual ~ISkillProvider() = default;

  // Returns the factor of the best learned skill with this effect, at least 1.
  virtual double GetBoost(SkillEffect effect) const = 0;
  // Returns 1 at an event's location, where skills have no effect.
  double GetBoost(SkillEffect effect, LocationType locationType) const {
    return locationType == LocationType::Generic ? GetBoost(effect) : 1;
  }
  virtual double GetCargoBoost(CargoType cargoType) const = 0;
  virtual bool HasLearnedSkillWithEffect(SkillEffect effect) const = 0;

  // The tree, in the order of the sheets. It stays the same for the whole session; only IsLearned changes.
  virtual const std::vector<SkillModel>& Skills() const = 0;
  virtual bool CanBeLearned(const SkillModel& skill) const = 0;  // doesn't check the price
  // Returns true when the player can learn and pay at least one skill now. Skills for goods that the player doesn't
  // have yet don't count.
  virtual bool CanLearnAny() const = 0;
  // Returns how many skills must be learned before this one.
  virtual int32_t GetSkillDepth(int32_t id) const = 0;
  // Texts of cargo skills have a place "{0}" for the name of the goods.
  virtual std::string GetSkillName(int32_t id) const = 0;
  virtual std::string GetSkillDescription(int32_t id) const = 0;
};
