#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/Handle.h"
#include "base/Signal.h"
#include "segments/machines/CraneSkillConfig.h"
#include "segments/machines/MachineSignals.h"
#include "states/SegmentStates.h"

class OfferDefinition;
class OfferItem;
class ResourceDefinition;
class SegmentItem;

// A crane of any segment: whether the player has it, how fast it works, and what the next level costs. Its view carries
// the cargo. Each injection makes a new one; its segment calls Initialize and then SetState.
class ICraneModel : public Held {
 public:
  using OfferedAs = ICraneModel;
  Signal<ICraneModel&> FacingChanged;
  Signal<ICraneModel&> CraneUnlocked;
  Signal<ICraneModel&> DisabledByUserStatusChanged;

  // The segment says which of its cranes this is (from 0: each has its own price), whether it may be bought now, reads
  // the columns and lists the offers. All of it must outlive the crane.
  virtual void Initialize(SegmentItem& parentSegment, int index, bool facingLeft, std::function<bool()> canUnlock,
                          const ICraneConfiguration& configuration, std::vector<OfferDefinition*> unlockOffers) = 0;
  virtual void SetState(const CraneState& state) = 0;
  virtual CraneState GetState() const = 0;

  virtual SegmentItem& ParentSegment() const = 0;
  virtual const CraneSkillConfig& Configuration() const = 0;
  // The operator: keys of texts.
  virtual const std::string& WorkerNameKey() const = 0;
  virtual const std::string& WorkerSurnameKey() const = 0;

  virtual bool FacingLeft() const = 0;
  virtual void SetFacingLeft(bool facingLeft) = 0;
  // Off while its segment is locked.
  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool enabled) = 0;
  // The player's own switch.
  virtual bool DisabledByUser() const = 0;
  virtual void SetDisabledByUser(bool disabled) = 0;

  // Buying it
  virtual bool IsCraneUnlocked() const = 0;
  virtual bool CanUnlockCrane() const = 0;
  virtual int UnlockConditionTrucks() const = 0;
  virtual int UnlockConditionLanes() const = 0;
  virtual const std::vector<OfferDefinition*>& UnlockOffers() const = 0;
  // Calls back when the player has decided, which can take long.
  virtual void TryUnlockCrane(const std::shared_ptr<OfferItem>& offer,
                              std::function<void(bool unlocked)> completed) = 0;

  // Its speed. Factors for the claw, with and without a cargo.
  virtual int SpeedLevel() const = 0;
  virtual bool ReachedMaxSpeed() const = 0;
  virtual float LoadedSpeed() const = 0;
  virtual float UnloadedSpeed() const = 0;
  virtual bool TryUpgradeSpeed() = 0;
  // How many levels the player could buy now; for the arrow over it.
  virtual int GetAvailableUpgradesCount() const = 0;
  virtual ResourceDefinition* UpgradeCostResource() const = 0;
  virtual ResourceDefinition* IdleGainResource() const = 0;
  // What it adds to the idle income of its segment, as a share.
  float GetIdleMultiplier(int atSpeedLevel) const {
    return float(Configuration().GetValue(atSpeedLevel, CraneConfigType::IdleMultiplier, 0, SkillEffect::none));
  }
};
