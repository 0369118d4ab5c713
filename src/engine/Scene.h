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

// A place in the scene tree, with components. Its parent owns it; everyone else holds a Handle.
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
  // At local position zero, on this object's layer.
  SceneObject& CreateChild(std::string childName);
  // Without keeping the world place the local transform stays as it is.
  void SetParent(SceneObject& newParent, bool keepWorldPlace = false);
  void SetAsLastSibling();
  // Gone at once for steps, hits, finds and handles; the memory is freed at the end of the frame.
  void Destroy();
  void DestroyChildren();
  // "Truck/Arrow"; an empty path is the object itself.
  SceneObject* At(std::string_view path);

  // Active state. An object is active when it and all above it are.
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
  Vector3 Position() const;
  void SetPosition(Vector3 world);
  Vector3 ToWorld(Vector3 local) const;
  Vector3 ToLocal(Vector3 world) const;
  float WorldRotation() const;
  Vector2 WorldScale() const;

  // Components, by class or by an interface of theirs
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
  // The first in this subtree, this object included, in hierarchy order.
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

  // The context that injects what is made here and below.
  void SetContext(Context* newContext) { context = newContext; }
  Context& NearestContext() const;

  // The part of a template that made it, for copies of it.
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
  // Side by side: whoever asks for a place in the world goes through these of all above.
  SceneObject* parent;
  Vector3 localPosition;
  Vector2 scale{1, 1};
  float rotation = 0;
  bool isOnlyMoved = true;  // neither turned nor scaled, as most objects
  bool activeSelf = true;
  bool active = true;
};

// What a frame's steps are told.
struct FrameTime {
  float delta = 0;          // seconds of game time, scaled
  float unscaledDelta = 0;  // seconds, not scaled
  double realDelta = 0;     // seconds that passed outside
};

// Owns the tree and walks it: starts, steps, late steps, and the freeing of what was destroyed.
class Scene {
 public:
  explicit Scene(const Assets& assets);
  ~Scene();

  SceneObject& Root() { return *root; }
  // Injects components that have no context above them: the playfield's.
  void SetDefaultContext(Context* context) { defaultContext = context; }
  Context* DefaultContext() const { return defaultContext; }

  // Builds an asset's template under a parent: "Playfield/Trucks/TruckSlot". A missing one gives nothing.
  SceneObject* Instantiate(std::string_view path, SceneObject& parent);
  // A new object like the one that a template made, with that one's place; its components begin anew.
  SceneObject* Clone(const SceneObject& original, SceneObject& parent);
  Templates& GetTemplates() { return *templates; }

  // One frame, in this order
  void StartNew();
  void Update(StepPhase phase, const FrameTime& time);
  void LateUpdate(StepPhase phase, const FrameTime& time);
  void FreeDestroyed();
  // All of them, for tests and tools.
  void Step(float delta);

  // Components whose class says `using Listed = Base;`, in order of creation: what draws, what can be hit. The list may
  // grow while it is walked, and entries that are gone stay until the end of the frame: test IsGone.
  template <class T>
  const std::vector<Component*>& Listed() const {
    return ListedAs(&typeTag<T>);
  }
  size_t ObjectCount() const { return objectCount; }

  // What can be seen of the world. Whatever only moves to be looked at rests elsewhere.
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
  // What the steps look at stands side by side.
  struct Stepper {
    Component* component;
    int64_t number;
    bool resting = false;
  };
  // All in order of creation
  std::vector<Stepper> updating[3];
  std::vector<Stepper> updatingLate[3];
  mutable std::unordered_map<const std::string_view*, std::vector<Component*>> lists;
  std::vector<Handle<Component>> fresh;
  std::vector<Handle<Component>> running;  // those with routines
  std::vector<std::unique_ptr<SceneObject>> dying;
  std::vector<const Component*> dead;  // of those that are dying; keeps its memory
  std::optional<Rectangle> sight;
  int64_t componentCount = 0;
  size_t objectCount = 0;
  int64_t frame = 0;
  std::unique_ptr<SceneObject> root;
};
