#pragma once
#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "base/Context.h"
#include "base/Handle.h"
#include "base/Log.h"
#include "base/Members.h"
#include "base/Numbers.h"
