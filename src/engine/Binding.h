#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/BindingContext.h"

class ITexts;
class Templates;
class StringToSpriteConfigurationCollection;

// Expressions that templates write in braces, as a whole attribute or within a text:
//
//   text="{Definition.OfferedDefinition.Asset}"   a member, or one of a nested context
//   text="x {Count}"                              with texts around it
//   text="{@Button_Upgrade}"                      the localized text of a key
//   text="{@General_Level Level, Price|price}"    the same with values for its {0}, {1} ...
//   visible="{!IsEventLocation and State = OK}"   not, and, or; compared by =, != or > with a name or number
//   text="{Price|price}"                          changed by converters (see Binding.cpp), one after the other
//   tint="{State|pick OK=#34B067, =#888888}"      one of several values; the one without a name is for all others
//   text="{Tag|localized}", "{Text|fill Count}"   a member that holds a key, or a text with {0}, {1} ...
//   text="{Definition.BoostFactor?}"              a member that not every context has
//
// Names are looked up when a context is attached or replaced: in the innermost context first, then outwards, at last in
// the view model. After that, an expression is evaluated again only when one of its members changes.
struct Expression;

// A context in which names are looked up, or a view model, which belongs to its scene object.
struct NameScope {
  ContextPointer context;
  std::shared_ptr<bool> alive;  // the view model's Life(); null for contexts
  bool IsGone() const { return alive && !*alive; }
};
using Scopes = std::vector<NameScope>;  // the innermost scope is the last

// The services that converters use.
struct BindingServices {
  const ITexts* texts = nullptr;
  const StringToSpriteConfigurationCollection* sprites = nullptr;
  Templates* templates = nullptr;
};

// Keeps a component's member equal to the value of an expression.
class Binding {
 public:
  // Converts a value to the member's type and stores it. Unfit: the value can't be converted.
  enum class Applied { Unfit, Same, Changed };
  using Apply = Applied (*)(void* member, const Value& value);

  class Owner {
   public:
    virtual void MemberChanged(const void* member) = 0;
    virtual void UnknownName(std::string_view path) = 0;

   protected:
    ~Owner() = default;
  };

  // Returns nullptr when the expression has a syntax error.
  static std::unique_ptr<Binding> Make(std::string_view text, Owner& owner, void* member, Apply apply);
  ~Binding();

  void Attach(const Scopes& scopes, const BindingServices& services);
  void Detach();
  // Evaluates the expression again, for the texts of a new language.
  void Refresh();

  const void* Member() const { return member; }
  // Writes a value that the player entered to the context's member. Has no effect unless the expression is one member,
  // or its opposite, without converters.
  void Write(const Value& entered) const;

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

// The actions that a button calls, in order: "{SelectOffer}{OnCloseSelected}".
class Commands {
 public:
  bool Parse(std::string_view text);
  void Attach(const Scopes& found, Binding::Owner& owner);
  void Detach() { scopes.clear(); }
  bool IsEmpty() const { return paths.empty(); }
  // Looks up and calls one action after the other. An action may destroy the button, and these Commands with it.
  void Invoke() const;

 private:
  std::vector<std::string> paths;
  Scopes scopes;
};
