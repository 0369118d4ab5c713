#include "app/SessionCommands.h"

void InitializeLocalizationCommand::Execute() {
  const Language chosen = profile->Profile()->language;
  localization->LoadLanguage(chosen == Language::None ? localization->GetSystemLanguage() : chosen);
}

void StartSoundCommand::Execute() {
  // The switches come first, so that no sound is heard that the player has switched off.
  stateChanged->Dispatch(profile->Profile()->sfxEnabled, profile->Profile()->musicEnabled);
  music->PlayMusicClip();
}
