/*
 * Registers the GUI's component types and binds its managers and mediators as singletons, so that
 * all code in the context shares one instance of each. The settings screen takes another way: it
 * becomes a row of the `Screens` table, from which GuiPlayfieldInteractionStateView builds it.
 */
#include "gui/GuiConfig.h"

#include "architecture/StartCommand.h"
#include "gui/AnimatedTransition.h"
#include "gui/Effects.h"
#include "gui/GUIManagerView.h"
#include "gui/SettingsScreenMV.h"
#include "gui/SmallPopups.h"
#include "gui/idle/IdleCashMediator.h"
#include "gui/idle/IdleGainsOverviewMediator.h"
#include "gui/overlays/Signs.h"
#include "gui/worldmap/WorldMapMenuMediator.h"

void GuiConfig::Configure(Context& context) {
  // SettingsScreenMV needs no entry here, because Screens::Add() registers the view model of each
  // row.
  RegisterComponents<GUIManagerView, DefaultMV, PopupDefaultMV, LoadingIndicatorScreenMV, OverlayBlockerMV,
                     FloatingMessageOverlayMV, FloatingMessageInstance, PopupAdPlaceholderMV, StoreDialogMV,
                     PopupDiskFull, PopupQuitApplicationMV, PopupResetProgressMV, PopupIdleCashMV, PopupSurveyMV,
                     PopupRateAppMV, RatingStar, RatingStarsBlock, UISpriteShine, CoinFlight, SpriteShine, GlowAnimator,
                     Drop, Rise, PicturesAhead, UIPositionResetComponent, UISafeAreaAdjuster, HudColumn,
                     LanePriceSign>();
  context.Bind<PopupGUIManager>().To<PopupGUIManager>().AsSingleton();
  // Both types are bound together, so that a query through IGuiWindowQuery sees the same screens
  // that GUIManagerView updates.
  context.Bind<IGuiWindowQuery, GuiPlayfieldInteractionStateView>()
      .To<GuiPlayfieldInteractionStateView>()
      .AsSingleton();
  context.Bind<IAnimatedTransitionMediator>().To<AnimatedTransitionMediator>().AsSingleton();
  context.Bind<IdleCashMediator>().To<IdleCashMediator>().AsSingleton();
  context.Bind<IdleGainsOverviewMediator>().To<IdleGainsOverviewMediator>().AsSingleton();
  context.Bind<WorldMapMenuProxy>().To<WorldMapMenuProxy>().AsSingleton();
  context.Bind<LandmarkWorldMapProxy>().To<LandmarkWorldMapProxy>().AsSingleton();
  context.Bind<WorldMapMenuMediator>().To<WorldMapMenuMediator>().AsSingleton();
  // Starts before the session, so that popups requested while the game is loading are queued.
  context.OnSignal<ContextStartSignal>().Run<StartCommand<PopupGUIManager>>().Once();
  // With enabledFirst, OpenScreen() enables the canvas before it calls Initialize() instead of
  // only afterwards.
  AddScreen<OpenSettingsScreenSignal>(context, &SettingsScreenMV::Initialize, {.enabledFirst = true});
}
