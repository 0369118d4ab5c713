#pragma once
#include <type_traits>

#include "base/Context.h"

// Calls a function for each vehicle or machine of one class, without making a list of them. A segment offers all its
// vehicles and machines, each as the class that the rest of the game uses:
//
//   void TruckLoadingZoneSegment::VisitParts(PartVisitor& visitor) const {
//     if (visitor.Wants<ITruckModel>())
//       for (TruckModel& truck : truckManager->Trucks()) visitor.Offer<ITruckModel>(truck);
//     visitor.Offer<ICraneModel>(*craneModel);
//   }
// Such an interface declares `using OfferedAs = ITruckModel;`: asking for its implementation then does not compile.
class PartVisitor {
 public:
  template <class Part, class Function>
  static PartVisitor For(Function& function) {
    if constexpr (requires { typename Part::OfferedAs; })
      static_assert(std::is_same_v<Part, typename Part::OfferedAs>, "No segment offers it under this class.");
    return {&typeTag<Part>, &function,
            [](void* visited, void* part) { (*static_cast<Function*>(visited))(*static_cast<Part*>(part)); }};
  }

  template <class Part>
  bool Wants() const {
    return wanted == &typeTag<Part>;
  }
  template <class Part>
  void Offer(std::type_identity_t<Part>& part) {
    if (Wants<Part>()) visit(function, &part);
  }

 private:
  PartVisitor(const std::string_view* type, void* visited, void (*call)(void*, void*))
      : wanted(type), function(visited), visit(call) {}

  const std::string_view* wanted;
  void* function;
  void (*visit)(void* function, void* part);
};
