#pragma once
#include <string_view>

class SceneObject;

// What animations change of a component that can be seen, besides its place.
class ILook {
 public:
  virtual ~ILook() = default;
  virtual void SetPicture(std::string_view path) = 0;
  virtual void SetAlpha(float alpha) = 0;
};

// The same for an object, be it on the playfield or on a canvas; there the alpha is also that of everything below it.
void SetPicture(SceneObject& object, std::string_view path);
void SetAlpha(SceneObject& object, float alpha);
