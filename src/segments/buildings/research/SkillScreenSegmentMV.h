#pragma once
#include <optional>

#include "configuration/ILocalizationController.h"
#include "economy/research/IResearchController.h"
#include "economy/research/IResearchModel.h"
#include "engine/BindingContext.h"
#include "engine/Geometry.h"
#include "playfield/cargo/CargoAssets.h"

// A row of the research screen: skills that follow each other, of which it offers the first that isn't learned.
class SkillScreenSegmentMV final : public BindingContext {
 public:
  Property<std::string> Name{this, "Name"};
  Property<std::string> Description{this, "Description"};
  Property<std::string> EffectChange{this, "EffectChange"};  // "Effect 10% => 25%"
  Property<std::string> LevelString{this, "LevelString"};
  Property<std::string> Icon{this, "Icon"};
  Property<bool> IsCargoSkill{this, "IsCargoSkill"};
  Property<std::string> CargoIcon{this, "CargoIcon"};  // the white body, drawn in CargoColor with CargoLogo
  Property<Color> CargoColor{this, "CargoColor"};
  Property<std::string> CargoLogo{this, "CargoLogo"};

  Property<bool> CanBeLearned{this, "CanBeLearned"};
  Property<bool> CanBeUpgraded{this, "CanBeUpgraded"};  // there are enough breakthroughs
  Property<int64_t> RPCost{this, "RPCost"};
  Property<std::string> UnlockString{this, "UnlockString"};
  Action OnLearnSkill{this, "OnLearnSkill", [this] { Learn(); }};
  Trigger HasLearned{this, "HasLearned"};

  Property<bool> ShowLockedUI{this, "ShowLockedUI"};  // a skill of another row must be learned first
  Property<std::string> UnlockRequirements{this, "UnlockRequirements"};

  // Adds the skill if it belongs into this row. Returns false when it doesn't.
  bool TryAdd(const SkillModel& skill);
  void ModelUpdate(float deltaTime);
  CargoType GetCargoType() const { return skills.front()->cargoType; }

 private:
  const SkillModel& Skill() const;
  void Learn();
  void ShowTexts(const SkillModel& skill);
  void ShowCargo();

  Inject<ISkillProvider> provider;
  Inject<IResearchModel> model;
  Inject<IResearchController> controller;
  Inject<ILocalizationController> texts;
  Inject<CargoAssetsConfigurationCollection> cargoLooks;

  std::vector<const SkillModel*> skills;
  float pause = 0;  // seconds until the next skill can be learned
  // The values from which the texts were made.
  struct Shown {
    int32_t id;
    bool isLearned, canBeLearned;
    Language language;
    bool operator==(const Shown&) const = default;
  };
  std::optional<Shown> shown;
};
