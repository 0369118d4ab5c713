#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/Scene.h"

class Assets;
class Scene;
class SceneObject;

// An element of a template file as it stands there, with parameters filled in.
struct TemplateElement {
  struct Attribute {
    std::string name;
    std::string value;
  };
  std::string name;
  std::vector<Attribute> attributes;
  std::vector<TemplateElement> children;          // entries of lists
  std::string place;                              // "file:line", for messages
  mutable std::shared_ptr<const void> kept = {};  // what its components share, once it has been read
  const std::string* Find(std::string_view attribute) const;
};

// An object that a template makes, with everything looked up that can be.
struct TemplateNode {
  struct Part {
    const ComponentKind* kind;
    TemplateElement element;
    int scope;           // whose root the references start from
    bool sharesElement;  // the next part is filled from the same attributes
  };
  TemplateElement element;  // name, active, layer, position, rotation, scale
  std::vector<Part> parts;
  std::vector<std::shared_ptr<TemplateNode>> children;
  int scope = -1;  // on the root of a template: its number within the whole

  // What its element says of the object itself, read once.
  struct Place {
    std::string name;
    std::optional<Layer> layer;
    std::optional<Vector3> position;
    std::optional<float> rotation;
    std::optional<Vector2> scale;
    std::optional<bool> active;
  };
  mutable std::optional<Place> place;
  mutable bool isChecked = false;  // it has been built, and all mistakes in it are logged
};

// Reads the XML templates of the assets and builds them.
//
//   <Object name="TruckSlot">
//     <TruckLoadingSlotView truckView="Truck" upgradeIndicator="Truck/Arrow"/>         a component, with its members
//     <Object name="Truck" position="0 1"> <TruckView width="0.8"/> </Object>          a child object
//     <StatRow name="Speed" title="Speed"/>                                            another template: StatRow.xml
//   </Object>
//
// References are paths of object names from the template's root. A template that begins with
// <Parameters title="" icon="Coin"/> replaces $title and $icon in its attributes by those of the element that uses it;
// other attributes there overrule those of its root, and child elements take the place of its <Slot/>.
class Templates {
 public:
  Templates(Scene& owner, const Assets& files);
  ~Templates();

  SceneObject* Instantiate(std::string_view path, SceneObject& parent);
  SceneObject& Build(const TemplateNode& node, SceneObject& parent);
  // The template behind a path, or nothing; mistakes in it are logged with file and line.
  std::shared_ptr<const TemplateNode> Load(std::string_view path);
  // Fills described data from an asset of its own: a curve, a table of pictures. A component's member that has members
  // itself can name such an asset too. False when there is none.
  bool Fill(std::string_view path, const std::function<void(Members&)>& describe);
  template <class T>
  bool Fill(std::string_view path, T& described) {
    return Fill(path, [&described](Members& m) { described.Describe(m); });
  }

 private:
  struct Reader;
  Scene& scene;
  const Assets& assets;
  std::map<std::string, std::shared_ptr<const TemplateNode>, std::less<>> loaded;
  std::map<std::string, std::shared_ptr<const TemplateElement>, std::less<>> data;
};
