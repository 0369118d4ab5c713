#include "economy/research/ResearchConfig.h"

#include "economy/research/ResearchController.h"

void ResearchConfig::Configure(Context& context) {
  context.Bind<ISkillProvider, IResearchController, IResearchModel>().To<ResearchController>().AsSingleton();
}
