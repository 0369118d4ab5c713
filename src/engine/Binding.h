#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/BindingContext.h"

class ITexts;
class Templates;
class StringToSpriteConfigurationCollection;

// What templates write in braces, as a whole attribute or within a text:
//
//   text="{Definition.OfferedDefinition.Asset}"   a member, or one of a nested context
//   text="x {Count}"                              with texts around it
//   text="{@Button_Upgrade}"                      the localized text of a key
//   text="{@General_Level Level, Price|price}"    the same with values for its {0}, {1} ...
//   visible="{!IsEventLocation and State = OK}"   not, and, or; compared by =, != or > with a name or number
//   text="{Price|price}"                          changed by converters (see Binding.cpp), one after the other
//   tint="{State|pick OK=#34B067, =#888888}"      one of several; the one without a name is for all others
//   text="{Tag|localized}", "{Text|fill Count}"   a key, or a text with places, that is itself a member
//   text="{Definition.BoostFactor?}"              a member that not every context has
//
// Names are looked up in the innermost context first, then outwards, last in the view model, whenever a context is
// attached or replaced. After that only a change costs anything.
struct Expression;

// A context in which names are looked up, or a view model, which its scene object owns.
struct NameScope {
  ContextPointer context;
  std::shared_ptr<bool> alive;  // of the view model
  bool IsGone() const { return alive && !*alive; }
};
using Scopes = std::vector<NameScope>;  // the innermost last

// What converters read.
struct BindingServices {
  const ITexts* texts = nullptr;
  const StringToSpriteConfigurationCollection* sprites = nullptr;
  Templates* templates = nullptr;
};

// Follows an expression for a member of a component.
class Binding {
 public:
  // Converts a value into the member.
  enum class Applied { Unfit, Same, Changed };
  using Apply = Applied (*)(void* member, const Value& value);

  class Owner {
   public:
    virtual void MemberChanged(const void* member) = 0;
    virtual void UnknownName(std::string_view path) = 0;

   protected:
    ~Owner() = default;
  };

  // Nothing when the expression has a mistake.
  static std::unique_ptr<Binding> Make(std::string_view text, Owner& owner, void* member, Apply apply);
  ~Binding();

  void Attach(const Scopes& scopes, const BindingServices& services);
  void Detach();
  // Again with new texts, when the language has changed.
  void Refresh();

  const void* Member() const { return member; }
  // The context's member, when the expression is nothing else: what the player enters goes there.
  Bindable* Source() const;

 private:
  struct Path;
  Binding(std::shared_ptr<const Expression> parsed, Owner& owning, void* bound, Apply applying);
  void Follow(Path& path);
  void Evaluate();

  std::shared_ptr<const Expression> expression;
  Owner& owner;
  void* member;
  Apply apply;
  BindingServices services;
  std::vector<std::unique_ptr<Path>> paths;
  bool attaching = false;
};

// What a button calls, in order: "{SelectOffer}{OnCloseSelected}".
class Commands {
 public:
  bool Parse(std::string_view text);
  void Attach(const Scopes& found, Binding::Owner& owner);
  void Detach() { scopes.clear(); }
  bool IsEmpty() const { return paths.empty(); }
  // Each is looked up when its turn comes. Any of them may destroy the button.
  void Invoke() const;

 private:
  std::vector<std::string> paths;
  Scopes scopes;
};
