#include "engine/Touch.h"

void Fingers::BeginFrame() {
  std::erase_if(fingers, [](const Finger& finger) { return finger.IsOver(); });
  for (Finger& finger : fingers) finger.phase = finger.liftedAtOnce ? TouchPhase::Ended : TouchPhase::Stationary;
}

Finger* Fingers::Find(int64_t id) {
  for (Finger& finger : fingers)
    if (finger.id == id && !finger.IsOver() && !finger.liftedAtOnce) return &finger;
  return nullptr;
}

void Fingers::Down(int64_t id, Vector2 position) {
  if (!Find(id)) fingers.push_back({{position, TouchPhase::Began}, id});
}

void Fingers::Move(int64_t id, Vector2 position) {
  Finger* finger = Find(id);
  if (!finger) return;
  finger->position = position;
  if (finger->phase != TouchPhase::Began) finger->phase = TouchPhase::Moved;
}

void Fingers::Up(int64_t id) {
  Finger* finger = Find(id);
  if (!finger) return;
  if (finger->phase == TouchPhase::Began)
    finger->liftedAtOnce = true;
  else
    finger->phase = TouchPhase::Ended;
}

void Fingers::Cancel() {
  for (Finger& finger : fingers) finger.phase = TouchPhase::Canceled;
}
