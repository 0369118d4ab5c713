/*
 * Describes one crane to the code that shows and runs it. Initialize must come first, since it
 * sets the segment, the configuration and the unlock check that getters use unchecked; SetState
 * then loads the saved part. GetState covers the unlocking, the player's switch, the level and the
 * operator's name, while prices and speeds are read from the columns again.
 */
#pragma once
#include <optional>

#include "economy/EconomySignals.h"
#include "economy/IEconomyController.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/IResourceProxy.h"
#include "economy/ISpeedBoostManager.h"
#include "playfield/ICharacterNameController.h"
#include "playfield/ISpecialEventProxy.h"
#include "runtime/ITutorialManager.h"
#include "segments/machines/Earned.h"
#include "segments/machines/ICraneModel.h"

class SegmentDefinition;
class SpecialEventItem;

class CraneModel final : public ICraneModel {
 public:
  static constexpr int unlockCondition = 3;

  void Initialize(SegmentItem& segment, int index, bool isFacingLeft, std::function<bool()> mayUnlock,
                  const ICraneConfiguration& columns, std::vector<OfferDefinition*> offers) override;
  void SetState(const CraneState& state) override;
  CraneState GetState() const override;

  SegmentItem& ParentSegment() const override { return *parentSegment; }
  const CraneSkillConfig& Configuration() const override { return *configuration; }
  const std::string& WorkerNameKey() const override { return workerNameKey; }
  const std::string& WorkerSurnameKey() const override { return workerSurnameKey; }

  bool FacingLeft() const override { return facingLeft; }
  void SetFacingLeft(bool left) override;
  bool Enabled() const override { return enabled; }
  // Dispatches no signal and is not saved, so whoever depends on it must poll it.
  void SetEnabled(bool wanted) override { enabled = wanted; }
  bool DisabledByUser() const override { return disabledByUser; }
  void SetDisabledByUser(bool disabled) override;

  bool IsCraneUnlocked() const override { return isUnlocked; }
  // Asks the callback at each call, so the answer can change; an empty function would throw.
  bool CanUnlockCrane() const override { return canUnlock(); }
  int UnlockConditionTrucks() const override { return unlockCondition; }
  int UnlockConditionLanes() const override { return unlockCondition; }
  const std::vector<OfferDefinition*>& UnlockOffers() const override { return unlockOffers; }
  void TryUnlockCrane(const std::shared_ptr<OfferItem>& offer, std::function<void(bool)> completed) override;

  int SpeedLevel() const override { return speedLevel; }
  // With a limit of 0, a crane at level 0 is already at its top.
  bool ReachedMaxSpeed() const override { return speedLevel >= maxSpeedLevel; }
  float LoadedSpeed() const override;
  float UnloadedSpeed() const override;
  bool TryUpgradeSpeed() override;
  int GetAvailableUpgradesCount() const override;
  ResourceDefinition* UpgradeCostResource() const override;
  // LoadedSpeed also uses this to decide whether the crane skill applies.
  ResourceDefinition* IdleGainResource() const override { return UpgradeCostResource(); }

 private:
  void ReadSpeed();
  bool CanBeUpgraded() const;
  bool IsEvent() const;
  bool IsSpeedBoosted() const;
  bool IsRainbowBoosted() const;
  void Unlock();

  Inject<IEconomyController> economy;
  Inject<IEconomyUpgradesController> upgrades;
  Inject<IResourceProxy> resources;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<ISkillProvider> skills;
  Inject<ITutorialManager> tutorial;
  Inject<ICharacterNameController> names;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<EconomyExecuteOfferItemSignal> executeOffer;
  Inject<CranePurchasedSignal> purchased;
  Inject<CraneUpgradedSignal> upgraded;

  // Not owned; the segment must outlive the crane's use of it.
  SegmentItem* parentSegment = nullptr;
  const SegmentDefinition* place = nullptr;  // the definition of parentSegment, which is needed many times a frame
  std::function<bool()> canUnlock;
  // Optional because it holds references and can only be built in Initialize, once the columns are
  // known.
  std::optional<CraneSkillConfig> configuration;
  std::vector<OfferDefinition*> unlockOffers;
  SpecialEventItem* dedicatedEvent = nullptr;  // boosts this crane; null except at an event
  bool facingLeft = false;
  // Set from outside, unlike disabledByUser, which is the player's own switch and is saved.
  bool enabled = true;
  bool disabledByUser = false;
  bool isUnlocked = false;
  std::string workerNameKey;
  std::string workerSurnameKey;

  Earned speedLevel;
  int maxSpeedLevel = 0;
  // Price of the step up from the current level; ReadSpeed renews it after each change of level.
  int64_t speedUpgradePrice = 0;
  // Only decides whether an upgrade hint is due; the purchase itself runs through the offer.
  int64_t unlockCost = 0;
  // From the sheets: the speeds of the current and of the highest level
  double speed = 1;
  double topSpeed = 1;
};
