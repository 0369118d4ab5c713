#include "economy/IdleCashProxy.h"

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"

IdleGainState* IdleCashProxy::StateOf(const ResourceDefinition& resource) const {
  PlayerProfile* record = profile->Profile();
  if (!record) return nullptr;
  if (&resource == &resources->SoftCurrency()) return &record->idleGainState;
  if (&resource == &resources->TropicalIslandCurrency()) return &record->tropicalIslandEventIdleGainState;
  return nullptr;
}

IdleGainState IdleCashProxy::CurrentIdleGain(const ResourceDefinition& resource) const {
  const IdleGainState* state = StateOf(resource);
  return state ? *state : IdleGainState();
}

void IdleCashProxy::SetIdleGain(const IdleGainState& gain, const ResourceDefinition& resource) {
  if (IdleGainState* state = StateOf(resource)) state->Add(gain);
}

void IdleCashProxy::ResetIdleGain(const ResourceDefinition& resource) {
  IdleGainState* state = StateOf(resource);
  if (!state) return;
  state->Reset();
  resetted->Dispatch(resource);
}

int64_t IdleTimeExtendProxy::GetTotalExtendDuration() const {
  int64_t total = 0;
  for (const IdleTimeExtendItem* extension : items->GetItems<IdleTimeExtendItem>())
    total = AddSaturating(total, extension->Definition()->extendDuration);
  return total;
}
