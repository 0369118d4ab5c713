/*
 * Connects the members of a canvas element to the contexts around it. Plain attribute text is
 * applied to its member at once, while text with a brace becomes a Binding that is kept here.
 * Attach() later hands the scopes to these bindings and to the commands, then reports once through
 * Attached().
 */
#include "engine/Element.h"

#include "base/Log.h"
#include "engine/Canvas.h"
#include "engine/LayoutRect.h"
#include "engine/Scene.h"
#include "engine/Templates.h"

LayoutRect& Element::Rect() const { return LayoutRect::Of(Object()); }

Canvas* Element::GetCanvas() const { return Rect().GetCanvas(); }

void Element::Bind(Members& m, const char* name, Commands& commands) {
  CommandAttribute attribute{commands};
  m(name, attribute);
  // The check has to follow m(), which may parse the attribute into the commands. Those left empty
  // are not kept.
  if (!commands.IsEmpty()) commandMembers.push_back(&commands);
}

bool Element::Fill(std::string_view text, void* member, Binding::Apply apply) {
  if (text.empty()) return true;
  // Same also counts as success: only a text that doesn't fit the member's type is refused.
  if (text.find('{') == text.npos) return apply(member, std::string(text)) != Binding::Applied::Unfit;
  auto binding = Binding::Make(text, *this, member, apply);
  if (!binding) return false;
  bindings.push_back(std::move(binding));
  return true;
}

bool Element::IsBound(const void* member) const {
  for (const auto& binding : bindings)
    if (binding->Member() == member) return true;
  return false;
}

void Element::Attach(const Scopes& scopes) { AttachExcept(nullptr, scopes); }

// Leaves the commands alone and calls neither Changed() nor Attached(), so the caller has to take
// up the new value itself.
void Element::AttachOnly(const void* member, const Scopes& scopes) {
  const BindingServices services = GetCanvas()->Services();
  attaching = true;
  for (const auto& binding : bindings)
    if (binding->Member() == member) binding->Attach(scopes, services);
  attaching = false;
}

void Element::AttachExcept(const void* member, const Scopes& scopes) {
  const BindingServices services = GetCanvas()->Services();
  // While this is set, MemberChanged() stays silent, so Changed() doesn't run with only some of
  // the members updated. It is cleared before Attached(), so that later changes are reported
  // again.
  attaching = true;
  for (const auto& binding : bindings)
    if (binding->Member() != member) binding->Attach(scopes, services);
  for (Commands* commands : commandMembers) commands->Attach(scopes, *this);
  attaching = false;
  Attached();
}

void Element::Detach() {
  for (const auto& binding : bindings) binding->Detach();
  for (Commands* commands : commandMembers) commands->Detach();
}

void Element::RefreshTexts() {
  for (const auto& binding : bindings) binding->Refresh();
}

void Element::Write(const void* member, const Value& entered) {
  // Does nothing for a member with a plain value, as no binding belongs to it.
  for (const auto& binding : bindings)
    if (binding->Member() == member) return binding->Write(entered);
}

void Element::MemberChanged(const void*) {
  if (!attaching && !IsGone()) Changed();
}

void Element::UnknownName(std::string_view path) {
  // An element made from a template is named by its place there, any other by the name of its
  // object.
  const TemplateNode* origin = Object().origin;
  LogError((origin ? origin->element.place : Object().name) + ": there is no " + std::string(path) +
           " in the contexts here.");
}
