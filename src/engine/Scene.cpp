/*
 * Keeps a tree of objects and drives their components frame by frame, in the order that Step()
 * shows: start, update, late update, free. Insert() enlists a component in the lists that these
 * steps walk. The lists are sorted by the component's growing number, which makes binary search
 * possible. Destroy() releases an object at once but leaves its memory in `dying` until
 * FreeDestroyed(), so the update loops can use plain pointers. Switching an object on or off runs
 * down the tree through Refresh().
 */
#include "engine/Scene.h"

#include <algorithm>
#include <limits>
#include <map>

#include "base/CountOf.h"
#include "base/Log.h"
#include "engine/LayoutRect.h"
#include "engine/Templates.h"

namespace {

// A local static exists from the first call on, even if that call comes from the initialiser of a
// global in another file. The map holds views and pointers, so names and kinds must outlive it.
std::map<std::string_view, const ComponentKind*>& ComponentKinds() {
  static std::map<std::string_view, const ComponentKind*> kinds;
  return kinds;
}

}  // namespace

void RegisterComponent(const ComponentKind& kind) { ComponentKinds()[kind.name] = &kind; }

const ComponentKind* FindComponentKind(std::string_view name) {
  const auto found = ComponentKinds().find(name);
  return found == ComponentKinds().end() ? nullptr : found->second;
}

// ---- Component

Scene& Component::GetScene() const { return object->GetScene(); }

bool Component::IsActive() const { return !IsGone() && object->IsActive(); }

// Objects and cameras move slowly, so the answer is used for a few frames. Objects on a canvas are always seen.
bool Component::IsSeen() const {
  constexpr int64_t framesBetweenLooks = 4;
  const Scene& scene = GetScene();
  // An answer found in frame 8 is used up to frame 11, and frame 12 looks again.
  if (scene.frame - lookedAt < framesBetweenLooks) return seen;
  if (lookedAt == 0 && object->FindAbove<LayoutRect>()) {
    // With the largest number, the difference above stays negative, so the search for a LayoutRect
    // is not repeated.
    lookedAt = std::numeric_limits<int64_t>::max();
    return true;
  }
  lookedAt = scene.frame;
  return seen = scene.Sees(*object);
}

void Component::SetResting(bool wanted) {
  // A kind without updates has no entry in `updating`, and the search below, which doesn't check
  // what it finds, would hit another component's.
  if (wanted == resting || !kind->updates || IsGone()) return;
  resting = wanted;
  std::ranges::lower_bound(GetScene().updating[size_t(kind->phase)], number, {}, &Scene::Stepper::number)->resting =
      wanted;
}

void Component::StartNow() {
  // The flag is set before Start() runs, so a component that was started early, or that calls this
  // from its own Start(), isn't started twice.
  if (std::exchange(started, true)) return;
  Start();
}

bool Routine::Resume(double realDelta, int64_t frame) {
  promise_type& promise = handle.promise();
  // A routine advances at most once a frame. One that Run() has just begun is therefore left alone
  // when ResumeRoutines() comes to it in the same frame.
  if (std::exchange(promise.frame, frame) == frame) return true;
  // A wait of 0.5 with frames of 0.2 leaves 0.3, then 0.1, and ends in the third frame. The time
  // beyond the end is not carried over to the next wait.
  promise.wait -= realDelta;
  if (promise.wait > 0) return true;
  promise.wait = 0;
  handle.resume();
  return !handle.done();
}

void Component::Run(Routine routine) {
  // The routine runs up to its first pause right here. That may switch off or destroy its own
  // object, so activity is checked again before the routine is kept.
  if (!IsActive() || !routine.Resume(0, GetScene().frame) || !IsActive()) return;
  routines.push_back(std::move(routine));
  if (!std::exchange(awaitsResuming, true)) GetScene().running.emplace_back(*this);
}

// ---- SceneObject

SceneObject::SceneObject(Scene& owner, SceneObject* above, std::string objectName)
    : name(std::move(objectName)), scene(owner), parent(above) {
  ++scene.objectCount;
  if (!parent) return;
  layer = parent->layer;
  active = parent->active;
}

SceneObject::~SceneObject() { --scene.objectCount; }

SceneObject& SceneObject::CreateChild(std::string childName) {
  children.push_back(std::make_unique<SceneObject>(scene, this, std::move(childName)));
  return *children.back();
}

void SceneObject::SetParent(SceneObject& newParent, bool keepWorldPlace) {
  if (!parent || IsGone()) return;
  // World place and rotation must be read while the old parent is still set. `newParent` must not
  // lie below this object, or the tree would become a ring.
  const Vector3 place = Position();
  const float turn = WorldRotation();
  auto& siblings = parent->children;
  const auto self =
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& child) { return child.get() == this; });
  std::unique_ptr<SceneObject> owned = std::move(*self);
  // Erased before the insertion below: if both parents are the same, push_back() could invalidate
  // `self`.
  siblings.erase(self);
  newParent.children.push_back(std::move(owned));
  parent = &newParent;
  if (keepWorldPlace) {
    SetPosition(place);
    // With a world rotation of 90 and a new parent at 30, the local rotation becomes 60. The scale
    // is not adjusted.
    SetRotation(turn - newParent.WorldRotation());
  }
  // The new parent may be active where the old one was not, or the other way round.
  Refresh();
}

void SceneObject::SetAsLastSibling() {
  if (!parent || IsGone()) return;
  auto& siblings = parent->children;
  const auto self =
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& child) { return child.get() == this; });
  // Keeps the order of the others: A, B, C becomes B, C, A when A moves.
  std::rotate(self, self + 1, siblings.end());
}

void SceneObject::Destroy() {
  if (!parent || IsGone()) return;
  // Callbacks in Release() may add or destroy siblings, so the position in the list is looked up
  // afterwards.
  Release();
  auto& siblings = parent->children;
  const auto self =
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& child) { return child.get() == this; });
  scene.dying.push_back(std::move(*self));
  siblings.erase(self);
}

// A child that is just being destroyed may call this function. It stays in the list until its own Destroy() continues.
void SceneObject::DestroyChildren() {
  // Goes backwards and limits the index, because callbacks may remove more than one child: if two
  // are left after index 4, the loop goes on with index 1.
  for (size_t i = children.size(); i-- > 0; i = std::min(i, children.size())) children[i]->Destroy();
}

// Calls an action for each child. The action may add, destroy and move children.
template <class Action>
void SceneObject::ForEachChild(Action action) {
  for (size_t i = 0; i < children.size();) {
    SceneObject* child = children[i].get();
    action(*child);
    // Advances only if the child is still in its place. If A of A, B, C was destroyed, B has moved
    // to index 0 and is next.
    if (i < children.size() && children[i].get() == child) ++i;
  }
}

// May run more than once for an object, as FreeDestroyed() repeats it to reach late additions;
// components that are already gone are skipped. Disabled() comes before Destroyed(), and only for
// enabled components. The loop uses an index because callbacks may add components.
void SceneObject::Release() {
  Leave();
  active = false;
  for (size_t i = 0; i < components.size(); ++i) {
    Component& component = *components[i];
    if (component.IsGone()) continue;
    if (std::exchange(component.enabled, false)) Guarded("Component::Disabled", [&] { component.Disabled(); });
    component.Leave();
    component.connections.Clear();
    Guarded("Component::Destroyed", [&] { component.Destroyed(); });
  }
  ForEachChild([](SceneObject& child) { child.Release(); });
}

SceneObject* SceneObject::At(std::string_view path) {
  if (path.empty() || path == ".") return this;
  const auto slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  // The first child with a matching name decides. If two are called "a" and only the second has a
  // "b", "a/b" gives nullptr.
  for (const auto& child : children)
    if (child->name == first) return slash == path.npos ? child.get() : child->At(path.substr(slash + 1));
  return nullptr;
}

void SceneObject::SetActive(bool wanted) {
  if (activeSelf == wanted || IsGone()) return;
  activeSelf = wanted;
  Refresh();
}

// Updates `active` of this object and all objects below, and tells their components.
void SceneObject::Refresh() {
  const bool now = activeSelf && (!parent || parent->active);
  // Where nothing changes, the descent ends: children of an object that is switched off itself
  // stay inactive when its parent becomes active.
  if (now == active || IsGone()) return;
  active = now;
  for (size_t i = 0; i < components.size(); ++i) {
    // This copy keeps the component alive during its callbacks, whatever they do to the list.
    const std::shared_ptr<Component> component = components[i];
    if (now && component->started && !component->enabled) {
      component->enabled = true;
      Guarded("Component::Enabled", [&] { component->Enabled(); });
    } else if (now && !component->started) {
      // Not started yet, so StartNew() will start and enable it. A second entry for the same
      // component does no harm, since both steps check their flags.
      scene.fresh.emplace_back(*component);
    } else if (!now) {
      // Routines end here; they don't continue when the object becomes active again.
      component->routines.clear();
      if (std::exchange(component->enabled, false)) Guarded("Component::Disabled", [&] { component->Disabled(); });
    }
    if (active != now) return;  // a component has switched the object again
  }
  ForEachChild([](SceneObject& child) { child.Refresh(); });
}

// Goes from the inside out: scale, rotate, move. Under an unrotated object at (5, 0) with scale 2,
// (1, 0) becomes (7, 0). z is moved but never scaled.
Vector3 SceneObject::ToWorld(Vector3 local) const {
  for (const SceneObject* object = this; object; object = object->parent) {
    if (!object->isOnlyMoved)
      local = {Rotated({local.x * object->scale.x, local.y * object->scale.y}, object->rotation), local.z};
    local = local + object->localPosition;
  }
  return local;
}

Vector3 SceneObject::ToLocal(Vector3 world) const {
  Vector3 origin;
  const SceneObject* object = this;
  // Objects that are only moved need one subtraction for their summed positions. For positions 3
  // and 4, world 10 gives local 3. The first other object above takes the full way back.
  for (; object && object->isOnlyMoved; object = object->parent) origin = origin + object->localPosition;
  if (!object) return world - origin;
  return object->ToLocalOfTurned(world) - origin;
}

Vector3 SceneObject::ToLocalOfTurned(Vector3 world) const {
  // Undoes the steps of ToWorld() in reverse order: move, rotate, scale.
  const Vector3 moved = (parent ? parent->ToLocal(world) : world) - localPosition;
  const Vector2 flat = Rotated(moved.Flat(), -rotation);
  // With a scale of 0 every local point has the same image, so 0 is returned instead of dividing
  // by zero.
  const auto divided = [](float value, float by) { return by == 0 ? 0 : value / by; };
  return {divided(flat.x, scale.x), divided(flat.y, scale.y), moved.z};
}

Vector3 SceneObject::Position() const { return parent ? parent->ToWorld(localPosition) : localPosition; }

void SceneObject::SetPosition(Vector3 world) { localPosition = parent ? parent->ToLocal(world) : world; }

float SceneObject::WorldRotation() const {
  float sum = 0;
  for (const SceneObject* object = this; object; object = object->parent) sum += object->rotation;
  return sum;
}

Vector2 SceneObject::WorldScale() const {
  Vector2 product{1, 1};
  for (const SceneObject* object = this; object; object = object->parent)
    product = {product.x * object->scale.x, product.y * object->scale.y};
  return product;
}

Context& SceneObject::NearestContext() const {
  // The nearest context wins, starting with the object's own; the scene's default is the last
  // resort.
  for (const SceneObject* object = this; object; object = object->parent)
    if (object->context) return *object->context;
  if (!scene.DefaultContext()) throw std::logic_error("No context above " + name + ".");
  return *scene.DefaultContext();
}

Component& SceneObject::Insert(const ComponentKind& kind) {
  std::shared_ptr<void> made = NearestContext().Make(*kind.maker);
  // The address of the Component part may differ from that of the whole object, so the kind does
  // the conversion.
  Component* component = kind.cast(made.get());
  component->object = this;
  component->kind = &kind;
  // Shares ownership with `made` but points to the Component, so the object is freed the way it
  // was made.
  components.emplace_back(std::move(made), component);
  scene.Enlist(*component);
  return *component;
}

Component& SceneObject::AddComponent(const ComponentKind& kind) {
  Component& component = Insert(kind);
  component.Created();
  return component;
}

// ---- Scene

Scene::Scene(const Assets& assets)
    : templates(new Templates(*this, assets)), root(new SceneObject(*this, nullptr, "Scene")) {}

Scene::~Scene() {
  // Callbacks run while the whole tree still exists. Objects are then freed here in the body,
  // because their destructors still count down `objectCount`; `dying` goes last, as callbacks may
  // have added to it.
  root->Release();
  root.reset();
  dying.clear();
}

SceneObject* Scene::Instantiate(std::string_view path, SceneObject& parent) {
  return templates->Instantiate(path, parent);
}

SceneObject* Scene::Clone(const SceneObject& original, SceneObject& parent) {
  if (!original.origin) {
    LogError("Scene: '" + original.name + "' was not made from a template and can't be cloned.");
    return nullptr;
  }
  // The copy is built from the template, so apart from place, rotation and scale, later changes to
  // the original are not taken over.
  SceneObject& copy = templates->Build(*original.origin, parent);
  copy.localPosition = original.localPosition;
  copy.SetRotation(original.rotation);
  copy.SetScale(original.scale);
  return &copy;
}

void Scene::Enlist(Component& component) {
  const ComponentKind& kind = *component.kind;
  // Numbers only grow and entries are appended, which keeps the lists sorted for the binary
  // searches in SetResting() and FreeDestroyed().
  component.number = ++componentCount;
  static_assert(std::extent_v<decltype(updating)> == countOf<StepPhase>);
  if (kind.updates) updating[size_t(kind.phase)].push_back({&component, component.number});
  if (kind.updatesLate) updatingLate[size_t(kind.phase)].push_back({&component, component.number});
  if (kind.listed) lists[kind.listed].push_back(&component);
  fresh.emplace_back(component);
}

// The pointer itself is the key, not the text behind it. A key without components gets an empty
// list.
const std::vector<Component*>& Scene::ListedAs(const std::string_view* list) const { return lists[list]; }

void Scene::StartNew() {
  ++frame;
  // Components that are made during this loop start in the next frame.
  for (const Handle<Component>& handle : std::exchange(fresh, {})) {
    Component* component = handle.Get();
    // Components of inactive objects are dropped here; Refresh() enters them again once their
    // object is active.
    if (!component || !component->object->IsActive()) continue;
    Guarded("Component::Start", [&] { component->StartNow(); });
    // Start() may have switched the object off or destroyed it, so activity is checked again.
    if (component->IsActive() && !std::exchange(component->enabled, true))
      Guarded("Component::Enabled", [&] { component->Enabled(); });
  }
}

void Scene::Update(StepPhase phase, const FrameTime& time) {
  auto& steppers = updating[size_t(phase)];
  // Updates may add components, which wait for the next frame because the count is fixed. Growth
  // may move the entries, hence the index. Nothing is removed before FreeDestroyed(), and
  // destroyed components are no longer enabled.
  for (size_t i = 0, count = steppers.size(); i < count; ++i) {
    if (steppers[i].resting) continue;
    Component* stepper = steppers[i].component;
    if (stepper->enabled) Guarded("Component::Update", [&] { stepper->Update(time.delta); });
  }
  // Once a frame, after the last phase, and by real time instead of the game's delta.
  if (phase == StepPhase::Others) ResumeRoutines(time.realDelta);
}

void Scene::LateUpdate(StepPhase phase, const FrameTime& time) {
  auto& steppers = updatingLate[size_t(phase)];
  for (size_t i = 0, count = steppers.size(); i < count; ++i) {
    Component* stepper = steppers[i].component;
    if (stepper->enabled) Guarded("Component::LateUpdate", [&] { stepper->LateUpdate(time.delta); });
  }
}

void Scene::ResumeRoutines(double realDelta) {
  for (const Handle<Component>& handle : std::exchange(running, {})) {
    Component* component = handle.Get();
    if (!component) continue;
    // Cleared before the routines run, so that a Run() from inside one enters the component in the
    // new `running` list.
    component->awaitsResuming = false;
    // Taken out of the component, because a routine may call Run(), which appends to the
    // component's list during this loop.
    auto routines = std::exchange(component->routines, {});
    std::erase_if(routines, [&](Routine& routine) {
      bool goesOn = false;
      if (component->IsActive()) Guarded("Routine", [&] { goesOn = routine.Resume(realDelta, frame); });
      return !goesOn;
    });
    if (!component->IsActive()) continue;
    // Routines begun meanwhile follow the older ones.
    for (Routine& begun : component->routines) routines.push_back(std::move(begun));
    component->routines = std::move(routines);
    if (!component->routines.empty() && !std::exchange(component->awaitsResuming, true)) running.push_back(handle);
  }
}

void Scene::CollectDead(const SceneObject& object) {
  for (const auto& component : object.components) dead.push_back(component.get());
  for (const auto& child : object.children) CollectDead(*child);
}

void Scene::FreeDestroyed() {
  if (dying.empty()) return;
  // Objects may have been added below a destroyed one. They end with it.
  for (size_t i = 0; i < dying.size(); ++i) dying[i]->Release();
  dead.clear();
  for (const auto& object : dying) CollectDead(*object);
  std::ranges::sort(dead, {}, &Component::number);

  // A few components, as usual while playing, are looked up one by one. For many, it is faster to go through the lists
  // once.
  constexpr size_t few = 40;
  // Removes the dead from one sorted list. `number` reads an entry's number, and `belongs` tells
  // whether a kind is entered in that list. It must match the conditions in Enlist():
  // lower_bound() also returns a place for a missing number, and a living component would be
  // erased.
  const auto forget = [this](auto& all, auto number, auto belongs) {
    if (dead.size() > few) {
      std::erase_if(all, [&](const auto& each) {
        return std::ranges::binary_search(dead, std::invoke(number, each), {}, &Component::number);
      });
      return;
    }
    for (const Component* component : dead)
      if (belongs(*component->kind)) all.erase(std::ranges::lower_bound(all, component->number, {}, number));
  };
  for (size_t phase = 0; phase < std::size(updating); ++phase) {
    forget(updating[phase], &Stepper::number,
           [&](const ComponentKind& kind) { return kind.updates && size_t(kind.phase) == phase; });
    forget(updatingLate[phase], &Stepper::number,
           [&](const ComponentKind& kind) { return kind.updatesLate && size_t(kind.phase) == phase; });
  }
  for (auto& [list, components] : lists)
    forget(components, &Component::number, [&list = list](const ComponentKind& kind) { return kind.listed == list; });
  // Last, since the lists above held pointers to these components. `dying` is emptied first, so
  // destructors that destroy more objects don't touch the list being cleared.
  std::exchange(dying, {}).clear();
}

// Also returns true a little outside of the visible area, because pictures are larger than the point at which an object
// is.
bool Scene::Sees(const SceneObject& object) const {
  // For a visible area from x = 0 to 20, objects between -6 and 26 count as seen. Without a known
  // area, everything does.
  constexpr float room = 6;
  if (!sight) return true;
  const Vector3 place = object.Position();
  return place.x > sight->x - room && place.x < sight->x + sight->width + room && place.y > sight->y - room &&
         place.y < sight->y + sight->height + room;
}

void Scene::Step(float delta) {
  const FrameTime time{delta, delta, delta};
  StartNew();
  for (StepPhase phase : {StepPhase::Queue, StepPhase::Agents, StepPhase::Others}) Update(phase, time);
  for (StepPhase phase : {StepPhase::Queue, StepPhase::Agents, StepPhase::Others}) LateUpdate(phase, time);
  FreeDestroyed();
}
