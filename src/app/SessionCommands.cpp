#include "app/SessionCommands.h"

void InitializeLocalizationCommand::Execute() {
  const Language chosen = profile->Profile()->language;
  localization->LoadLanguage(chosen == Language::None ? localization->GetSystemLanguage() : chosen);
}

void StartSoundCommand::Execute() {
  music->PlayMusicClip();
  stateChanged->Dispatch(profile->Profile()->sfxEnabled, profile->Profile()->musicEnabled);
}
