#pragma once
#include "economy/IEconomyController.h"
#include "engine/ITexts.h"
#include "engine/Sprite.h"
#include "engine/WorldText.h"
#include "segments/machines/ICraneModel.h"

// Names the price on the lock of a crane, as lanes for sale do. It changes colour when the player can have the crane.
class CranePriceTag final : public Component {
 public:
  // Right after it was made. The crane must outlive it.
  void Initialize(const ICraneModel& sold);

  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  Inject<IEconomyController> economy;
  Inject<ITexts> texts;

  // Of the template
  SceneObject* tag = nullptr;
  Sprite* plate = nullptr;
  Sprite* coin = nullptr;
  WorldText* price = nullptr;
  Color waiting;
  Color affordable;

  const ICraneModel* crane = nullptr;
  int64_t shownPrice = -1;
};
