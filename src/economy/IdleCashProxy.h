/*
 * Declares the two classes behind the absence income: one changes the profile's records and
 * chooses the advertised offer, the other adds up extensions of the paid time. Neither keeps
 * results of its own; they ask injected services on each call.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "base/Random.h"
#include "economy/IIdleCashProxy.h"
#include "economy/IIdleTimeExtendProxy.h"
#include "economy/IOneTimeOfferProxy.h"
#include "economy/IResourceProxy.h"
#include "economy/IdleCashSignals.h"
#include "profile/IProfileModel.h"
#include "runtime/ISubscriptionsController.h"

class IdleCashProxy final : public IIdleCashProxy {
 public:
  IdleGainState CurrentIdleGain(const ResourceDefinition& resource) const override;
  void SetIdleGain(const IdleGainState& gain, const ResourceDefinition& resource) override;
  void ResetIdleGain(const ResourceDefinition& resource) override;
  SpecialOfferDefinition* AdvertisementOffer() const override;

 private:
  /* Const although the result is writable, because the record belongs to the profile and not to
     this object. */
  IdleGainState* StateOf(const ResourceDefinition& resource) const;

  Inject<IProfileModel> profile;
  Inject<IResourceProxy> resources;
  Inject<IdleCashResettedSignal> resetted;
  Inject<IDefinitionManager> catalogue;
  Inject<IOneTimeOfferProxy> oneTimeOffers;
  Inject<ISubscriptionsController> subscriptions;
  Inject<Random> random;
};

class IdleTimeExtendProxy final : public IIdleTimeExtendProxy {
 public:
  int64_t GetTotalExtendDuration() const override;

 private:
  Inject<IItemManager> items;
};
