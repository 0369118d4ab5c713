/*
 * Sets up the tutorial's points, UI components, manager and overlay.
 */
#include "goals/tutorial/TutorialConfig.h"

#include "goals/tutorial/TutorialUIOverlayManager.h"

void TutorialConfig::Configure(Context& context) {
  context.AddConfig<TutorialPointsConfig>();
  RegisterComponents<TutorialPointerMV, TutorialMessengerMV, TutorialMask, TutorialCircleOverlayMV,
                     TutorialCharacterMV>();
  // One manager serves both types; StartTutorialCommand asks for the class in order to call
  // Start().
  context.Bind<ITutorialManager, TutorialManager>().To<TutorialManager>().AsSingleton();
  context.Bind<ITutorialUIOverlay>().To<TutorialUIOverlayManager>().AsSingleton();
}
