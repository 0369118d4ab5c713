#include "app/SessionCommands.h"

void InitializeLocalizationCommand::Execute() {
  const Language chosen = profile->Profile()->language;
  localization->LoadLanguage(chosen == Language::None ? localization->GetSystemLanguage() : chosen);
}

void StartSoundCommand::Execute() {
  // In this order nothing sounds that the player switched off.
  stateChanged->Dispatch(profile->Profile()->sfxEnabled, profile->Profile()->musicEnabled);
  music->PlayMusicClip();
}
