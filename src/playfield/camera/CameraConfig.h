#pragma once
#include "base/Context.h"

// For the playfield's context: its camera. The start sequence makes the CameraView.
class CameraConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
