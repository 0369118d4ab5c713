#pragma once
#include "engine/Pictures.h"
#include "engine/Renderer.h"
#include "engine/Texts.h"

// Measures pictures and texts without a window or display. Owns the Pictures and Texts with which the renderer draws.
class Measures final : public IMeasures {
 public:
  explicit Measures(const Assets& assets) : pictures(assets) {}

  Vector2 PictureSize(std::string_view path) override { return pictures.SizeOf(path); }
  Vector2 TextSize(std::string_view text, const TextStyle& style, std::vector<TextLink>* links = nullptr) override;

  Pictures& GetPictures() { return pictures; }
  Texts& GetTexts() { return texts; }

 private:
  Pictures pictures;
  Texts texts;
};
