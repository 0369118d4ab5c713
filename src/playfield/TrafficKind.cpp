/*
 * Turns cargo signals into subscriptions for payments and quest counts, and collects the kinds of
 * traffic that are bound in the context. Nothing is connected until someone calls the returned
 * function with a callback.
 */
#include "playfield/TrafficKind.h"

#include "base/CountOf.h"

Income PaidBy(Signal<const CargoDeliverySignalParameters&>& signal, MoneyGainType gainType, CargoBonus bonus) {
  return [&signal, gainType, bonus](std::function<void(const CargoPayment&)> pay) {
    return signal.Add([pay = std::move(pay), gainType, bonus](const CargoDeliverySignalParameters& cargo) {
      // The payment refers to the signal's cargo, so `pay` must copy what it needs after the call.
      pay({cargo, gainType, bonus});
    });
  };
}

Deed<CargoType> EachCargoOf(Signal<const CargoDeliverySignalParameters&>& signal) {
  return [&signal](std::function<void(CargoType)> count) {
    return signal.Add(
        [count = std::move(count)](const CargoDeliverySignalParameters& cargo) { count(cargo.cargoType); });
  };
}

const std::map<SegmentType, const TrafficKind*>& TrafficKinds::All() const {
  // Kinds that are bound after the first successful scan are not noticed.
  if (!kinds.empty()) return kinds;
  for (int type = 0; type < int(countOf<SegmentType>); ++type)
    if (context->IsBound<TrafficKind>(SegmentType(type)))
      kinds[SegmentType(type)] = context->Get<TrafficKind>(SegmentType(type)).get();
  return kinds;
}

const TrafficKind* TrafficKinds::Find(SegmentType segmentType) const {
  const auto found = All().find(segmentType);
  return found == kinds.end() ? nullptr : found->second;
}
