#pragma once
#include "economy/IEconomyController.h"
#include "engine/ITexts.h"
#include "engine/Sprite.h"
#include "engine/WorldText.h"
#include "states/Enumerations.h"

// Shows the price of a crane or drone that is for sale on the playfield. The plate changes colour when the player can
// buy it. Templates get the tag with <PriceTag name="Price"/>.
class PriceTagView final : public Component {
 public:
  // Must be called right after the tag was made, with the type of its location.
  void Initialize(LocationType locationType);
  // Shows a price. `isOffered` is false while the player needs more than money to buy.
  void Show(int64_t amount, const ResourceDefinition* currency, bool isOffered);
  void Hide();

  void Describe(Members& m) override;

 private:
  Inject<IEconomyController> economy;
  Inject<ITexts> texts;

  // From the template
  SceneObject* tag = nullptr;
  Sprite* plate = nullptr;
  Sprite* coin = nullptr;
  WorldText* price = nullptr;
  Color waiting;
  Color affordable;

  int64_t shownPrice = -1;
};
