#pragma once
#include <string_view>

class SceneObject;

// The picture and the alpha of a visible component, which animations can change.
class ILook {
 public:
  virtual ~ILook() = default;
  virtual void SetPicture(std::string_view path) = 0;
  virtual void SetAlpha(float alpha) = 0;
};

// Change the picture or the alpha of an object, on the playfield or on a canvas. On a canvas, the alpha also applies to
// all objects below.
void SetPicture(SceneObject& object, std::string_view path);
void SetAlpha(SceneObject& object, float alpha);
