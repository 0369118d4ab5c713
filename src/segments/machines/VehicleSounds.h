#pragma once
#include "engine/GameTime.h"
#include "playfield/camera/ICameraTransformationProvider.h"
#include "runtime/sound/ISound.h"

// Plays the sounds of vehicles. Vehicles off screen are silent, and sounds of the same kind keep a pause, however busy
// the hub is.
class VehicleSounds {
 public:
  void PlayDeparture(Vector3 place) { Play("Sound/TruckDeparture", 0.2f, place, nextDeparture, 0.9); }
  void PlayPayment(Vector3 place);
  void PlayTrainArrival(Vector3 place) { Play("Sound/TrainArrival", 0.2f, place, nextTrain, 2); }
  void PlayTrainDeparture(Vector3 place) { Play("Sound/TrainDeparture", 0.25f, place, nextTrain, 2); }
  void PlayShipHorn(Vector3 place) { Play("Sound/ShipHorn", 0.2f, place, nextHorn, 3); }
  void PlayAirplaneLanding(Vector3 place) { Play("Sound/AirplaneLanding", 0.3f, place, nextLanding, 12); }
  void PlayAirplaneTakeOff(Vector3 place) { Play("Sound/AirplaneTakeOff", 0.25f, place, nextTakeOff, 12); }
  void PlayForklift(Vector3 place) { Play("Sound/Forklift", 0.12f, place, nextForklift, 2.5); }

 private:
  // Plays a sound, unless its place is off screen or `next` has not come yet. Then sets `next` to `pause` seconds from
  // now. Returns whether the sound was played.
  bool Play(std::string_view clip, float volume, Vector3 place, double& next, double pause);

  Inject<ISoundClipPlayer> sounds;
  Inject<ICameraTransformationProvider> camera;
  Inject<GameTime> time;
  double nextDeparture = 0;
  double nextPayment = 0;
  size_t nextCoin = 0;
  double nextTrain = 0;
  double nextHorn = 0;
  double nextLanding = 0;
  double nextTakeOff = 0;
  double nextForklift = 0;
};
