#pragma once
#include "base/Context.h"

// Binds the camera controller in the playfield's context. The start sequence creates the CameraView.
class CameraConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
