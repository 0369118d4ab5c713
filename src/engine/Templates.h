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

// An element of a template file. Its parameters are already replaced by their values.
struct TemplateElement {
  struct Attribute {
    std::string name;
    std::string value;
  };
  std::string name;
  std::vector<Attribute> attributes;
  std::vector<TemplateElement> children;          // the entries of lists
  std::string place;                              // "file:line", for messages
  mutable std::shared_ptr<const void> kept = {};  // a list that components made from this element share
  const std::string* Find(std::string_view attribute) const;
};

// The plan of an object that a template makes. Its component classes are already looked up.
struct TemplateNode {
  struct Part {
    const ComponentKind* kind;
    TemplateElement element;
    int scope;           // number of the template from whose root references start
    bool sharesElement;  // the next part is filled from the same attributes
  };
  TemplateElement element;  // name, active, layer, position, rotation, scale
  std::vector<Part> parts;
  std::vector<std::shared_ptr<TemplateNode>> children;
  int scope = -1;  // on a template's root: the number of the template within the whole

  // The attributes of the object itself, read from `element` when the object is first built.
  struct Place {
    std::string name;
    std::optional<Layer> layer;
    std::optional<Vector3> position;
    std::optional<float> rotation;
    std::optional<Vector2> scale;
    std::optional<bool> active;
  };
  mutable std::optional<Place> place;
  mutable bool isChecked = false;  // built before; all mistakes in it are logged
};

// Reads the XML templates of the assets and builds them.
//
//   <Object name="TruckSlot">
//     <TruckLoadingSlotView truckView="Truck" upgradeIndicator="Truck/Arrow"/>         a component, with its members
//     <Object name="Truck" position="0 1"> <TruckView width="0.8"/> </Object>          a child object
//     <StatRow name="Speed" title="Speed"/>                                            another template: StatRow.xml
//   </Object>
//
// References are paths of object names from the template's root. A template can have parameters with default values,
// <Parameters title="" icon="Coin"/>, and use them in its attributes as $title and $icon. An element that uses the
// template gives them other values. Its other attributes replace those of the template's root, and its child elements
// are put in place of <Slot/>.
class Templates {
 public:
  Templates(Scene& owner, const Assets& files);
  ~Templates();

  SceneObject* Instantiate(std::string_view path, SceneObject& parent);
  SceneObject& Build(const TemplateNode& node, SceneObject& parent);
  // Returns the template with this path, or nullptr. Mistakes in the file are logged with file and line.
  std::shared_ptr<const TemplateNode> Load(std::string_view path);
  // Fills an object from a data file, such as a curve or a table of pictures. Returns false when there is no such file.
  // In a template, the member of a component can name a data file as well, if the member has members itself.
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
