#pragma once
#include <cstdlib>
#include <filesystem>
#include <string>

#include "engine/Canvas.h"
#include "engine/SoftwareRenderer.h"

// Saves a picture of the scene's canvases for people to look at, if TOLLBROOK_PICTURES names a folder.
inline void Photograph(Scene& scene, Measures& measures, Vector2 screen, const std::string& name) {
  const char* album = std::getenv("TOLLBROOK_PICTURES");
  if (!album) return;
  SoftwareRenderer renderer(measures);
  renderer.Begin(int(screen.x), int(screen.y), {0.45f, 0.5f, 0.57f, 1});
  Canvas::DrawAll(scene, renderer);
  renderer.End();
  renderer.SavePicture(std::filesystem::path(album) / (name + ".png"));
}
