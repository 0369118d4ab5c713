#include "segments/train/TrainSignalView.h"

#include <fmt/format.h>

#include <cmath>

std::string FormatTrainTime(int seconds) { return fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60); }

void TrainSignalView::Show(SignalState wanted, int seconds) {
  if (wanted == state && seconds == timeInSeconds) return;
  state = wanted;
  timeInSeconds = seconds;
  text->text = state == SignalState::NoneDisplay ? "NO:NE" : FormatTrainTime(seconds);
}

void TrainSignalView::Update(float) {
  constexpr double blinksPerSecond = 2;
  const double phase = time->seconds * blinksPerSecond;
  const bool isOn = state != SignalState::TimeCountOnOffAnim || std::abs(phase - std::floor(phase) - 0.5) < 0.25;
  text->color.a = isOn ? 1 : 0;
}
