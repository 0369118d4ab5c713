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

// A crane of any segment: whether the player has bought it, how fast it works, and what the next level costs. The
// crane's view moves the cargo. Each injection makes a new crane; its segment calls Initialize and then SetState.
class ICraneModel : public Held {
 public:
  using OfferedAs = ICraneModel;
  Signal<ICraneModel&> FacingChanged;
  Signal<ICraneModel&> CraneUnlocked;
  Signal<ICraneModel&> DisabledByUserStatusChanged;

  // `index` is the number of the crane in its segment, from 0: each has its own price. `canUnlock` returns whether the
  // player may buy the crane now. The references must outlive the crane.
  virtual void Initialize(SegmentItem& parentSegment, int index, bool facingLeft, std::function<bool()> canUnlock,
                          const ICraneConfiguration& configuration, std::vector<OfferDefinition*> unlockOffers) = 0;
  virtual void SetState(const CraneState& state) = 0;
  virtual CraneState GetState() const = 0;

  virtual SegmentItem& ParentSegment() const = 0;
  virtual const CraneSkillConfig& Configuration() const = 0;
  // The operator's name, as keys of texts.
  virtual const std::string& WorkerNameKey() const = 0;
  virtual const std::string& WorkerSurnameKey() const = 0;

  virtual bool FacingLeft() const = 0;
  virtual void SetFacingLeft(bool facingLeft) = 0;
  // Returns false while the segment is locked.
  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool enabled) = 0;
  // Returns true when the player has switched the crane off.
  virtual bool DisabledByUser() const = 0;
  virtual void SetDisabledByUser(bool disabled) = 0;

  // Buying the crane
  virtual bool IsCraneUnlocked() const = 0;
  virtual bool CanUnlockCrane() const = 0;
  virtual int UnlockConditionTrucks() const = 0;
  virtual int UnlockConditionLanes() const = 0;
  virtual const std::vector<OfferDefinition*>& UnlockOffers() const = 0;
  // Buys the crane. `completed` is called after the attempt, which can take long because the player may be asked first.
  // It is never called when the player declines, or lacks the money and doesn't buy any.
  virtual void TryUnlockCrane(const std::shared_ptr<OfferItem>& offer,
                              std::function<void(bool unlocked)> completed) = 0;

  // Speed. LoadedSpeed and UnloadedSpeed are factors on the claw's speed, with and without cargo.
  virtual int SpeedLevel() const = 0;
  virtual bool ReachedMaxSpeed() const = 0;
  virtual float LoadedSpeed() const = 0;
  virtual float UnloadedSpeed() const = 0;
  virtual bool TryUpgradeSpeed() = 0;
  // Returns how many levels the player could buy now, for the arrow over the crane.
  virtual int GetAvailableUpgradesCount() const = 0;
  virtual ResourceDefinition* UpgradeCostResource() const = 0;
  virtual ResourceDefinition* IdleGainResource() const = 0;
  // Returns the share that the crane adds to the idle income of its segment: 0.5 is half as much again. Train stations
  // and sea ports add another 1 for each crane.
  float GetIdleMultiplier(int atSpeedLevel) const {
    return float(Configuration().GetValue(atSpeedLevel, CraneConfigType::IdleMultiplier, 0, SkillEffect::none));
  }
};
