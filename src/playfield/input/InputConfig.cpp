/*
 * Registers the component that forwards taps, and picks the input reader once by device, so that
 * users of IInputModel needn't know the platform.
 */
#include "playfield/input/InputConfig.h"

#include "engine/Device.h"
#include "playfield/input/ConsoleInputModel.h"
#include "playfield/input/InteractablePlane.h"
#include "playfield/input/TouchInputModule.h"

void InputConfig::Configure(Context& context) {
  RegisterComponents<InteractablePlane>();
  if (Device::IsMobile())
    context.Bind<IInputModel>().To<TouchInputModule>().AsSingleton();
  else
    context.Bind<IInputModel>().To<ConsoleInputModel>().AsSingleton();
}
