/*
 * Converts between pixels and units by a fixed factor, so tests can work out positions by hand,
 * and counts the cranes it is asked to show.
 */
#pragma once
#include "playfield/camera/ICameraController.h"

// A camera with 100 pixels for each unit, from the lower left corner.
struct StandInCamera final : ICameraController {
  int shownCranes = 0;
  void ShowSegment(SegmentType, int) override {}
  void ShowSegment(const ISegmentViewMediator&) override {}
  void ShowCrane(Vector3) override { ++shownCranes; }
  void SetCoordinatesProvider(Camera&) override {}

  Vector3 CameraPosition() const override { return {}; }
  // The pixel (250, 100) becomes (2.5, 1) in the world, and WorldToScreenSpace turns that back
  // into (250, 100).
  Vector3 ScreenToWorldSpace(Vector3 p) const override { return p * 0.01f; }
  Vector2 WorldToScreenSpace(Vector3 p) const override { return p.Flat() * 100; }
  Vector3 ViewportToWorldSpace(Vector3 p) const override { return p; }
  Vector3 WorldSpaceToViewportSpace(Vector3 p) const override { return p; }
  Vector3 ViewportToScreenSpace(Vector3 p) const override { return p; }
};
