#pragma once
#include "economy/ISpeedBoostManager.h"

// The speed boost of the HUD's rainbow. It can run at the same time as that of the bird (ISpeedBoostManager).
class IRainbowBoostManager : public ISpeedBoost {};
