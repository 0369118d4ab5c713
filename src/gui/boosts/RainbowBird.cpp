/*
 * Sends a bird across the view at random times and turns a tap on it into an offer of the speed
 * boost. RainbowBird decides when: its frame callback compares the clock with one stored time,
 * nextFlight, and launches once that time has passed. RainbowBoosterBirdMono carries out the
 * flight and deactivates its own object at the end, and this active flag tells the scheduler
 * whether a bird is in the air. Location switches and used videos overwrite nextFlight, so at most
 * one flight is pending.
 */
#include "gui/boosts/RainbowBird.h"

#include <algorithm>
#include <cmath>

#include "base/Numbers.h"
#include "engine/BindingContext.h"

namespace {

constexpr const char* birdTemplate = "Playfield/Various/RainbowBoosterBird";
constexpr float birdDepth = -10;  // puts the bird in front of the shades over locked segments
// The bird flies in this part of the view, from just outside one edge to just outside the other.
const Vector3 lowerLeft{-0.1f, 0.1f};
const Vector3 upperRight{1.1f, 0.9f};

}  // namespace

// ---- The bird

void RainbowBoosterBirdMono::Describe(Members& m) {
  m("bird", bird);
  m("looks", looks);
  m("multiplierText", multiplierText);
}

void RainbowBoosterBirdMono::SetMultiplier(float multiplier) {
  // The exchange stores the new multiplier and yields the old one, so an unchanged value builds no
  // text. The field starts at -1, so a first call with 2 does write the text.
  if (std::exchange(shownMultiplier, multiplier) == multiplier || !multiplierText) return;
  FromValue(double(multiplier), multiplierText->text);
  multiplierText->text += "x";
}

void RainbowBoosterBirdMono::SetLook(bool isTropical) {
  // Index 0 is active when isTropical is false, and the later ones when it is true.
  for (size_t i = 0; i < looks.size(); ++i) looks[i]->SetActive((i > 0) == isTropical);
}

void RainbowBoosterBirdMono::Fly(Vector3 from, Vector3 to, float unitsPerSecond) {
  destination = to;
  speed = unitsPerSecond;
  Object().SetPosition(from);
  // The picture looks to the right, so a flight to a smaller x mirrors it.
  if (bird) bird->SetScale({to.x < from.x ? -1.f : 1.f, 1});
  Object().SetActive(true);
}

void RainbowBoosterBirdMono::Move(float delta) {
  const Vector3 place = Object().Position();
  const Vector2 way = destination.Flat() - place.Flat();
  const float left = std::hypot(way.x, way.y);
  const float step = speed * delta;
  // Hides the bird instead of overshooting: with 0.3 units left and a step of 0.5, the flight is
  // over. This also keeps a distance of 0 out of the division below.
  if (left <= step) return Object().SetActive(false);
  Object().SetPosition(place + Vector3(way * (step / left)));
}

// ---- Its flights

void RainbowBird::PostConstruct() {
  connections += updates->Register([this](float delta) { Update(delta); });
  // nextFlight starts at 0, which Update takes as nothing planned, so entering a location is what
  // normally starts the first delay.
  connections += locationSwitched->Add([this](LocationType, int) {
    Schedule(configuration->BoostRainbowBirdSpawnDelayMinimum(), configuration->BoostRainbowBirdSpawnDelayMaximum());
  });
  const auto used = [this](RVContext video) {
    if (video != RVContext::RainbowBoost) return;
    Hide();
    Schedule(configuration->BoostRainbowBirdSpawnDelayAfterUseMinimum(),
             configuration->BoostRainbowBirdSpawnDelayAfterUseMaximum());
  };
  connections += videoStarted->Add(used);
  connections += skipAdSpent->Add(used);
}

void RainbowBird::Update(float delta) {
  if (!CanFly()) return;
  // Stands before the movement, so that a bird in flight disappears as soon as a subscription is
  // active.
  if (subscriptions->HasActiveSubscription()) return Hide();
  if (bird && bird->Object().IsActiveSelf()) return bird->Move(delta);
  if (IsOnEvent()) {
    // After the exchange, hadLanes holds this frame's result and had the previous one. When the
    // lanes have just become enough, a new delay starts, because nextFlight may have passed long
    // ago and the bird would come at once.
    const bool had = std::exchange(hadLanes, HasLanes());
    if (!hadLanes) return;
    if (!had)
      return Schedule(configuration->BoostRainbowBirdSpawnDelayMinimum(),
                      configuration->BoostRainbowBirdSpawnDelayMaximum());
  }
  if (nextFlight > 0 && clock->Ticks() > nextFlight) Launch();
}

// Returns false when there is no video to watch, for instance. A bird in flight then stops where it is.
bool RainbowBird::CanFly() {
  return tutorial->GetState() > TutorialState::DoubleBooster && speedBoost->IsRainbowBirdEnabled() &&
         ads->GetRVAvailable(RVContext::RainbowBoost);
}

// Returns true when the event's location has enough lanes for the bird to appear there.
bool RainbowBird::HasLanes() const {
  // Takes the largest count of a single segment, not the sum: segments with 2 and 3 vehicles give
  // 3. Without segments the result is 0.
  int lanes = 0;
  for (const ISegment* segment : eventQuery->Segments()) lanes = std::max(lanes, segment->VehiclesCount());
  return lanes >= configuration->BoostRainbowEventBirdUnlockLane();
}

void RainbowBird::Launch() {
  const Vector3 least = camera->ViewportToWorldSpace(lowerLeft);
  const Vector3 most = camera->ViewportToWorldSpace(upperRight);
  if (most.x <= least.x) return;  // the window has no width
  if (!bird) {
    SceneObject* made = root->GetScene().Instantiate(birdTemplate, *root);
    bird = made ? made->Get<RainbowBoosterBirdMono>() : nullptr;
    // Planning the next flight here keeps a failed creation from being repeated every frame.
    if (!bird) return ScheduleNext();
    bird->Keep(bird->OnInteracted.Add([this] {
      caught->Dispatch();
      openPopup->Dispatch();
    }));
  }
  bird->SetMultiplier(speedBoost->Multiplier());
  bird->SetLook(IsOnEvent());
  Vector3 from(least.x, random->Float(least.y, most.y), birdDepth);
  Vector3 to(most.x, from.y, birdDepth);
  if (configuration->BoostRainbowEnableDiagonalMovement() != 0) to.y = random->Float(least.y, most.y);
  // Swapping both complete ends makes about half of the flights go from right to left.
  if (random->Float(0, 1) >= 0.5f) std::swap(from, to);
  bird->Fly(from, to,
            random->Float(configuration->BoostRainbowBirdMoveSpeedMinimum(),
                          configuration->BoostRainbowBirdMoveSpeedMaximum()));
  // This time may pass while the bird still flies. Update then keeps moving it and launches again
  // only after it is hidden.
  ScheduleNext();
}

// While the boost of the HUD's rainbow runs, the next bird comes towards the end of that boost.
void RainbowBird::ScheduleNext() {
  if (rainbowBoost->IsSpeedBoosted()) {
    // Counts the delay from the start of the boost. With a drawn delay of 200 s, a duration of 120
    // s and 90 s left, the boost has run for 30 s and the bird comes in 170 s. A negative result
    // means that this moment is over, and the usual delay applies.
    const float delay = random->Float(configuration->BoostRainbowBirdSpawnDelayAfterUseMinimum(),
                                      configuration->BoostRainbowBirdSpawnDelayAfterUseMaximum()) -
                        float(configuration->SpeedBoostDurationInSeconds()) + rainbowBoost->SpeedBoostSecondsLeft();
    if (delay >= 0) return Schedule(delay, delay);
  }
  Schedule(configuration->BoostRainbowBirdSpawnDelayMinimum(), configuration->BoostRainbowBirdSpawnDelayMaximum());
}

void RainbowBird::Schedule(float least, float most) {
  // The addition saturates, so a huge delay cannot wrap around to a time in the past.
  nextFlight = AddSaturating(clock->Ticks(), Truncate(double(random->Float(least, most)) * IClock::ticksPerSecond));
}

// Leaves nextFlight alone. A caller that wants a new delay must also call Schedule.
void RainbowBird::Hide() {
  if (bird) bird->Object().SetActive(false);
}
