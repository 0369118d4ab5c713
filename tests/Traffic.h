#pragma once
#include "playfield/TrafficKind.h"
#include "segments/airport/AirportConfig.h"
#include "segments/seaport/SeaPortConfig.h"
#include "segments/train/TrainConfig.h"
#include "segments/trucks/TrucksConfig.h"

// Adds the game's kinds of traffic. Tests with their own segments must bind those afterwards.
inline void AddTraffic(Context& context) {
  context.Bind<TrafficKinds>().To<TrafficKinds>().AsSingleton();
  context.AddConfig<TrucksConfig>();
  context.AddConfig<TrainConfig>();
  context.AddConfig<SeaPortConfig>();
  context.AddConfig<AirportConfig>();
}
