#pragma once
#include "economy/IEconomyController.h"
#include "engine/ITexts.h"
#include "engine/Sprite.h"
#include "engine/WorldText.h"
#include "states/Enumerations.h"

// Names the price of what stands on the playfield for sale, as lanes do: a crane, a drone. It changes colour when the
// player can have it. Templates get it with <PriceTag name="Price"/>.
class PriceTagView final : public Component {
 public:
  // Right after it was made, with the location that it stands at.
  void Initialize(LocationType locationType);
  // `isOffered` is false while the player needs more than money for it.
  void Show(int64_t amount, const ResourceDefinition* currency, bool isOffered);
  void Hide();

  void Describe(Members& m) override;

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

  int64_t shownPrice = -1;
};
