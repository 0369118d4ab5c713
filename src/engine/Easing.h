/*
 * Names the curves and offers one function without state that evaluates them.
 */
#pragma once

// Easing curves for motions. They lead from 0 at t = 0 to 1 at t = 1.
struct Easing {
  // Behind Linear, the values run in groups of three: In, Out, InOut. Ease() calculates with these
  // numbers, so a new family needs a whole group and a table row at the same place.
  enum class EaseType {
    Linear,
    QuadraticIn,
    QuadraticOut,
    QuadraticInOut,
    CubicIn,
    CubicOut,
    CubicInOut,
    QuarticIn,
    QuarticOut,
    QuarticInOut,
    QuinticIn,
    QuinticOut,
    QuinticInOut,
    SinusoidalIn,
    SinusoidalOut,
    SinusoidalInOut,
    ExponentialIn,
    ExponentialOut,
    ExponentialInOut,
    CircularIn,
    CircularOut,
    CircularInOut,
    ElasticIn,
    ElasticOut,
    ElasticInOut,
    BackIn,
    BackOut,
    BackInOut,
    BounceIn,
    BounceOut,
    BounceInOut
  };
  static float Ease(EaseType type, float t);
};
