/*
 * Books a restaurant's profit each time its timer finishes, and adds coins and sound only while
 * its line is the active one. The base must initialize first, because PayOut uses the root and
 * view made there.
 */
#include "segments/buildings/BuildingViewMediators.h"

void RestaurantViewMediator::Initialize(ISegment& segment, SceneObject& locationRoot) {
  BuildingViewMediatorOf::Initialize(segment, locationRoot);
  connections += dynamic_cast<RestaurantBuildingSegment&>(segment).ProfitTimerFinished.Add(
      [this](int64_t profit, ResourceDefinition& currency) { PayOut(profit, currency); });
}

void RestaurantViewMediator::PayOut(int64_t profit, ResourceDefinition& currency) {
  if (profit <= 0) return;
  const bool isOnScreen =
      locations->ActiveLocation() == GetLocationType() && locations->ActiveLocationIndex() == LocationIndex();
  const Vector3 place = View() ? View()->EffectPosition() : Position();
  // Comes before the view check, so that profit counts off screen too.
  economy->OnMoneyGainedInPosition(profit, place.Flat(), currency, !isOnScreen);
  if (!View() || !isOnScreen) return;
  View()->TryPlayDollarBlastEffect();
  PlaySound("Sound/Coin", 0.25f);
}
