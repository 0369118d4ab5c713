/*
 * Turns the progress t of a motion into eased progress. Ease() computes a table row from the
 * number of the curve, and the remainder decides how the row's slow-start function is used: as it
 * is, turned around, or once for each half. The table therefore has to keep the order of the enum.
 */
#include "engine/Easing.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// Each family is defined by its slow start ("In"). "Out" and "InOut" are made from that.
using Shape = float (*)(float t);

template <int Power>
float Polynomial(float t) {
  float product = t;
  for (int i = 1; i < Power; ++i) product *= t;
  return product;
}
float Sinusoidal(float t) { return 1 - std::cos(t * pi / 2); }
// Without the case for 0, the curve would start at 2 to the power of -10, about 0.001, and the
// motion would begin with a small jump.
float Exponential(float t) { return t == 0 ? 0 : t == 1 ? 1 : std::pow(2.f, 10 * (t - 1)); }
float Circular(float t) { return 1 - std::sqrt(1 - t * t); }
float Elastic(float t) {
  constexpr float period = 0.4f;
  if (t == 0 || t == 1) return t;
  return -std::pow(2.f, 10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
}
float Overshoot(float t, float amount) { return t * t * ((amount + 1) * t - amount); }
float Back(float t) { return Overshoot(t, 1.70158f); }
float BackOfHalf(float t) { return Overshoot(t, 2.5949095f); }
float Bounce(float t) {
  // The arcs below describe a fall with rebounds that comes to rest at 1. Reversing the time here
  // and the result at the end makes a slow start of it. Neighbouring arcs meet at height 1.
  t = 1 - t;
  constexpr float step = 1 / 2.75f;
  const auto arc = [](float from, float height) { return 7.5625f * from * from + height; };
  const float rest = t < step          ? arc(t, 0)
                     : t < 2 * step    ? arc(t - 1.5f * step, 0.75f)
                     : t < 2.5f * step ? arc(t - 2.25f * step, 0.9375f)
                                       : arc(t - 2.625f * step, 0.984375f);
  return 1 - rest;
}

struct Family {
  Shape in;
  Shape half;  // for each half of "InOut"
};
constexpr Family families[] = {{Polynomial<2>, Polynomial<2>},
                               {Polynomial<3>, Polynomial<3>},
                               {Polynomial<4>, Polynomial<4>},
                               {Polynomial<5>, Polynomial<5>},
                               {Sinusoidal, Sinusoidal},
                               {Exponential, Exponential},
                               {Circular, Circular},
                               {Elastic, Elastic},
                               {Back, BackOfHalf},
                               {Bounce, Bounce}};

}  // namespace

// Expects t from 0 to 1 and doesn't clamp it. Beyond that, the circular curves can take the root
// of a negative number.
float Easing::Ease(EaseType type, float t) {
  if (type <= EaseType::Linear || type > EaseType::BounceInOut) return t;
  // CubicInOut has the number 6, so index is 5: row 1 of the table, and remainder 2 for "InOut".
  const int index = int(type) - 1;
  const Family& family = families[index / 3];
  if (index % 3 == 0) return family.in(t);
  if (index % 3 == 1) return 1 - family.in(1 - t);
  // Both halves meet at 0.5, because half(1) is 1. QuadraticInOut at 0.75 gives 1 - 0.25 / 2 =
  // 0.875.
  return t < 0.5f ? family.half(2 * t) / 2 : 1 - family.half(2 - 2 * t) / 2;
}
