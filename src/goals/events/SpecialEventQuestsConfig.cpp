/*
 * Binds the proxy, controller and mediator of the event quests, and adds their HUD element.
 */
#include "goals/events/SpecialEventQuestsConfig.h"

#include "goals/events/HudSpecialEventQuestsHandler.h"
#include "goals/events/SpecialEventQuestController.h"
#include "goals/events/SpecialEventQuestMediator.h"
#include "goals/events/SpecialEventQuestProxy.h"
#include "gui/hud/HudElements.h"

void SpecialEventQuestsConfig::Configure(Context& context) {
  context.Bind<ISpecialEventQuestProxy>().To<SpecialEventQuestProxy>().AsSingleton();
  // A singleton, because it keeps its signal connections and pending reveals as members; a second
  // initialized instance would also react to each finished quest.
  context.Bind<SpecialEventQuestController>().To<SpecialEventQuestController>().AsSingleton();
  context.Bind<SpecialEventQuestMediator>().To<SpecialEventQuestMediator>().AsSingleton();
  AddHudElement<HudSpecialEventQuestsHandler>(context, {.onGeneric = false});
}
