#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/Component.h"
#include "engine/Geometry.h"

class Assets;
class Templates;
struct TemplateNode;

enum class Layer { Default = 0, UI = 5, Interactable = 8, Dropable = 9 };
constexpr uint32_t MaskOf(Layer layer) { return 1u << uint32_t(layer); }

// An object in the scene tree, with components. Its parent owns it; all other code that keeps a reference uses a
// Handle.
class SceneObject final : public Held {
 public:
  SceneObject(Scene& scene, SceneObject* parent, std::string name);
  ~SceneObject() override;

  std::string name;
  Layer layer = Layer::Default;

  // Tree
  Scene& GetScene() const { return scene; }
  SceneObject* Parent() const { return parent; }
  const std::vector<std::unique_ptr<SceneObject>>& Children() const { return children; }
  // Creates a child at local position zero, on this object's layer.
  SceneObject& CreateChild(std::string childName);
  // Moves the object below another parent. With `keepWorldPlace`, its position and rotation in the world stay the same,
  // otherwise its local transform does.
  void SetParent(SceneObject& newParent, bool keepWorldPlace = false);
  void SetAsLastSibling();
  // Destroys this object and all objects below. From now on, handles return nullptr, and components are neither updated
  // nor found. The memory is freed at the end of the frame.
  void Destroy();
  void DestroyChildren();
  // Returns the object with a path such as "Truck/Arrow" below this one, or nullptr. An empty path returns this object.
  SceneObject* At(std::string_view path);

  // Active state. An object is active when it and all objects above it are switched on.
  bool IsActiveSelf() const { return activeSelf; }
  bool IsActive() const { return active; }
  void SetActive(bool wanted);

  // Transform. Rotation in degrees about z, counter-clockwise; a negative scale mirrors.
  const Vector3& LocalPosition() const { return localPosition; }
  void SetLocalPosition(Vector3 position) { localPosition = position; }
  float Rotation() const { return rotation; }
  void SetRotation(float degrees) {
    rotation = degrees;
    isOnlyMoved = rotation == 0 && scale == Vector2{1, 1};
  }
  Vector2 Scale() const { return scale; }
  void SetScale(Vector2 newScale) {
    scale = newScale;
    isOnlyMoved = rotation == 0 && scale == Vector2{1, 1};
  }
  bool IsOnlyMoved() const { return isOnlyMoved; }  // neither rotated nor scaled
  Vector3 Position() const;
  void SetPosition(Vector3 world);
  Vector3 ToWorld(Vector3 local) const;
  Vector3 ToLocal(Vector3 world) const;
  float WorldRotation() const;
  Vector2 WorldScale() const;

  // Components. T is a component class, or an interface of one.
  template <class T>
  T& Add() {
    return static_cast<T&>(AddComponent(ComponentKindOf<T>::kind));
  }
  Component& AddComponent(const ComponentKind& kind);
  const std::vector<std::shared_ptr<Component>>& Components() const { return components; }
  template <class T>
  T* Get() const {
    for (const auto& component : components)
      if (T* found = dynamic_cast<T*>(component.get())) return found;
    return nullptr;
  }
  // Returns the first component of this object or the objects below, in the order of the tree, or nullptr.
  template <class T>
  T* Find(bool withInactive = true) const {
    if (!withInactive && !active) return nullptr;
    if (T* found = Get<T>()) return found;
    for (const auto& child : children)
      if (T* found = child->Find<T>(withInactive)) return found;
    return nullptr;
  }
  template <class T>
  std::vector<T*> FindAll(bool withInactive = true) const {
    std::vector<T*> all;
    Collect(all, withInactive);
    return all;
  }
  template <class T>
  T* FindAbove() const {
    for (const SceneObject* object = this; object; object = object->parent)
      if (T* found = object->Get<T>()) return found;
    return nullptr;
  }

  // Sets the context that injects new components of this object and of the objects below.
  void SetContext(Context* newContext) { context = newContext; }
  Context& NearestContext() const;

  // The part of a template from which this object was made, or null. Scene::Clone() builds it again.
  const TemplateNode* origin = nullptr;

 private:
  friend class Scene;
  friend class Templates;
  template <class T>
  void Collect(std::vector<T*>& all, bool withInactive) const {
    if (!withInactive && !active) return;
    for (const auto& component : components)
      if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    for (const auto& child : children) child->Collect(all, withInactive);
  }
  template <class Action>
  void ForEachChild(Action action);
  Vector3 ToLocalOfTurned(Vector3 world) const;
  Component& Insert(const ComponentKind& kind);
  void Refresh();
  void Release();

  Scene& scene;
  std::vector<std::unique_ptr<SceneObject>> children;
  std::vector<std::shared_ptr<Component>> components;
  Context* context = nullptr;
  // These members are next to each other in memory, because Position() and others read them for all objects above.
  SceneObject* parent;
  Vector3 localPosition;
  Vector2 scale{1, 1};
  float rotation = 0;
  bool isOnlyMoved = true;  // stays true for most objects
  bool activeSelf = true;
  bool active = true;
};

// The time since the last frame.
struct FrameTime {
  float delta = 0;          // seconds of game time, scaled
  float unscaledDelta = 0;  // seconds, not scaled; a long absence of the player counts as one short frame
  double realDelta = 0;     // seconds on the clock, including an absence
};

// Owns the tree of scene objects, and runs their components in each frame.
class Scene {
 public:
  explicit Scene(const Assets& assets);
  ~Scene();

  SceneObject& Root() { return *root; }
  // Sets the context that injects components without a context above them. This is the playfield's context.
  void SetDefaultContext(Context* context) { defaultContext = context; }
  Context* DefaultContext() const { return defaultContext; }

  // Builds a template such as "Playfield/Trucks/TruckSlot" below a parent. Returns nullptr when there is no such
  // template.
  SceneObject* Instantiate(std::string_view path, SceneObject& parent);
  // Builds the template of `original` again, and gives the new object the same local transform. Its components start
  // afresh. Returns nullptr when `original` was not made from a template.
  SceneObject* Clone(const SceneObject& original, SceneObject& parent);
  Templates& GetTemplates() { return *templates; }

  // The steps of a frame, in the order in which they must be called
  void StartNew();
  void Update(StepPhase phase, const FrameTime& time);
  void LateUpdate(StepPhase phase, const FrameTime& time);
  void FreeDestroyed();
  // Runs all steps of one frame. For tests and tools.
  void Step(float delta);

  // Returns the components whose class says `using Listed = T;`, in order of creation. The list may grow while it is
  // read, and destroyed components stay in it until the end of the frame: check IsGone().
  template <class T>
  const std::vector<Component*>& Listed() const {
    return ListedAs(&typeTag<T>);
  }
  size_t ObjectCount() const { return objectCount; }

  // Sets the visible part of the world. Objects outside of it need no animation.
  void SetSight(const Rectangle& area) { sight = area; }
  bool Sees(const SceneObject& object) const;

 private:
  friend class Component;
  friend class SceneObject;
  const std::vector<Component*>& ListedAs(const std::string_view* list) const;
  void Enlist(Component& component);
  void CollectDead(const SceneObject& object);
  void ResumeRoutines(double realDelta);

  std::unique_ptr<Templates> templates;
  Context* defaultContext = nullptr;
  // An entry of the lists below. `resting` is kept here, so that Update() reads no memory of resting components.
  struct Stepper {
    Component* component;
    int64_t number;
    bool resting = false;
  };
  // One list for each StepPhase, in order of creation
  std::vector<Stepper> updating[3];
  std::vector<Stepper> updatingLate[3];
  mutable std::unordered_map<const std::string_view*, std::vector<Component*>> lists;
  std::vector<Handle<Component>> fresh;
  std::vector<Handle<Component>> running;  // components with routines
  std::vector<std::unique_ptr<SceneObject>> dying;
  std::vector<const Component*> dead;  // the components of `dying`; a member only to keep its memory
  std::optional<Rectangle> sight;
  int64_t componentCount = 0;
  size_t objectCount = 0;
  int64_t frame = 0;
  std::unique_ptr<SceneObject> root;
};
