#pragma once
#include <gtest/gtest.h>

#include "base/Precompiled.h"
