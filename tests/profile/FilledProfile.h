#pragma once
#include "states/PlayerProfile.h"

// A profile in which every member has a value of its own, with one segment of every kind.
PlayerProfile FilledProfile();
