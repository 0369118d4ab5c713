#pragma once
#include "engine/GameTime.h"
#include "engine/WorldText.h"

// The display over a lane. Shows the time until the lane's train comes back, and blinks while a train is there.
class TrainSignalView final : public Component {
 public:
  enum class SignalState { None, NoneDisplay, TimeCount, TimeCountOnOffAnim };
  void Show(SignalState wanted, int seconds = 0);

  void Describe(Members& m) override { m("text", text); }
  void Update(float delta) override;

 private:
  Inject<GameTime> time;
  WorldText* text = nullptr;
  SignalState state = SignalState::None;
  int timeInSeconds = -1;
};

// Minutes and seconds, as displays and boards show them: "01:15".
std::string FormatTrainTime(int seconds);
