#include "playfield/input/InputConfig.h"

#include "playfield/input/ConsoleInputModel.h"
#include "playfield/input/InteractablePlane.h"

void InputConfig::Configure(Context& context) {
  RegisterComponents<InteractablePlane>();
  context.Bind<IInputModel>().To<ConsoleInputModel>().AsSingleton();
}
