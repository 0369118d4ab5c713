/*
 * Binds each character interface to a singleton, so users of the context share one list of used
 * skins.
 */
#include "playfield/CharactersConfig.h"

#include "playfield/CharacterControllers.h"

void CharactersConfig::Configure(Context& context) {
  context.Bind<ICharacterNameController>().To<CharacterNameController>().AsSingleton();
  context.Bind<ICharacterSkinController>().To<CharacterSkinController>().AsSingleton();
}
