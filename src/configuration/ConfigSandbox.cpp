/*
 * Keeps the sandbox switch as an integer preference, where 1 means on and any other number means
 * off.
 */
#include "configuration/ConfigSandbox.h"

namespace {
constexpr std::string_view PrefsString = "SandboxConfig";
}

bool ConfigSandbox::IsSandboxMode() const { return settings->developmentBuild && GetMode(); }

bool ConfigSandbox::GetMode() const { return preferences->GetInt(PrefsString) == 1; }

void ConfigSandbox::SetMode(bool enabled) { preferences->SetInt(PrefsString, enabled ? 1 : 0); }
