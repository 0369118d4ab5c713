#pragma once
#include "economy/ISpeedBoostManager.h"

// The boost of the HUD's rainbow. Both can run at once.
class IRainbowBoostManager : public ISpeedBoost {};
