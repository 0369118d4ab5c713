/*
 * Binds one CameraController as a singleton behind both of its interfaces.
 */
#include "playfield/camera/CameraConfig.h"

#include "playfield/camera/CameraController.h"

void CameraConfig::Configure(Context& context) {
  context.Bind<ICameraController, ICameraTransformationProvider>().To<CameraController>().AsSingleton();
}
