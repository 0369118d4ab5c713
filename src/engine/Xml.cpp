/*
 * Turns described records into XML and back. WriteXml and ReadXml pass a describe function either
 * an XmlWriter, which appends elements to one shared string in the order of the calls, or an
 * XmlReader, which looks up each member by name, so that the order in the text doesn't matter. For
 * nested parts the writer hands on itself between two tags, while the reader makes a new reader
 * for the child element. What one class writes in a special form, such as unnamed choices or
 * absent entries, the other understands.
 */
#include "engine/Xml.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <pugixml.hpp>

#include "engine/Error.h"
#include "engine/Strings.h"

namespace {

// The first line of saved profiles. Their encoding is UTF-8 all the same.
constexpr std::string_view declaration = R"(<?xml version="1.0" encoding="utf-16"?>)";
// Declared once at the root, because the attributes xsi:type and xsi:nil further down need the
// prefix.
constexpr std::string_view namespaces =
    R"( xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance" xmlns:xsd="http://www.w3.org/2001/XMLSchema")";
constexpr size_t mostBytes = 16 << 20;
constexpr size_t usualBytes = 1 << 20;  // reserved at once: a text that grows step by step takes eight times as long
constexpr size_t mostEntries = 100'000;

// Bytes that can be copied in runs without a closer look. The carriage return is not among them,
// since a parser would turn a bare one into a line feed. Bytes of longer UTF-8 characters fail the
// test whether char is signed or not.
bool IsPlain(char c) { return (c >= ' ' && c < 127 && c != '&' && c != '<' && c != '>') || c == '\t' || c == '\n'; }

// Appends a text with XML's escapes. Characters that XML can't hold are dropped, so that one odd character in a name
// never makes a record unreadable.
void AppendText(std::string& out, std::string_view text) {
  while (!text.empty()) {
    const auto plain = size_t(std::find_if_not(text.begin(), text.end(), IsPlain) - text.begin());
    out += text.substr(0, plain);
    text.remove_prefix(plain);
    const std::string_view character = FirstCharacter(text);
    // Other control characters match no branch and vanish. The two byte sequences below are U+FFFE
    // and U+FFFF, which XML excludes although they are well-formed UTF-8.
    if (character == "&")
      out += "&amp;";
    else if (character == "<")
      out += "&lt;";
    else if (character == ">")
      out += "&gt;";
    else if (character == "\r")
      out += "&#xD;";
    else if (character.size() > 1 && character != "\xEF\xBF\xBE" && character != "\xEF\xBF\xBF")
      out += character;
    // At least one byte goes, so the loop ends, but never more than are left: the plain run may
    // have used up the text.
    text.remove_prefix(std::min(text.size(), std::max<size_t>(1, character.size())));
  }
}

template <class Number>
std::string NumberText(Number value) {
  // XML Schema spells these values NaN, INF and -INF, unlike to_chars.
  if constexpr (std::is_floating_point_v<Number>) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-INF" : "INF";
  }
  // Enough for the longest results: 20 characters for an int64_t and 24 for a double. to_chars
  // picks the shortest form that reads back as the same value, so 0.4f becomes 0.4.
  char text[40];
  return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

// The members come as non-const references because reading shares this interface. The writer
// doesn't change them.
class XmlWriter final : public Members {
 public:
  explicit XmlWriter(std::string& text) : out(text) {}

  using Members::operator();
  void operator()(const char* name, bool& value) override { Element(name, value ? "true" : "false"); }
  void operator()(const char* name, int32_t& value) override { Element(name, NumberText(value)); }
  void operator()(const char* name, int64_t& value) override { Element(name, NumberText(value)); }
  void operator()(const char* name, float& value) override { Element(name, NumberText(value)); }
  void operator()(const char* name, double& value) override { Element(name, NumberText(value)); }
  void operator()(const char* name, std::string& value) override {
    // An empty entry must be written, or the list "a", "", "b" would come back with two entries.
    if (!value.empty() || isEntry) Element(name, value);
  }
  void AnyOf(const char* name, const char* entry, std::vector<std::unique_ptr<Record>>& records,
             std::span<const RecordKind>) override {
    Enclose(name, "", [&](Members&) {
      for (const auto& record : records)
        Enclose(entry, " xsi:type=\"" + std::string(record->ClassName()) + "\"",
                [&record](Members& m) { record->Describe(m); });
    });
  }

 protected:
  void Choice(const char* name, int64_t& value, std::span<const std::string_view> names) override {
    // A value outside the names, or with an empty name, is written as a number. With the names
    // "Low", "", "High", 2 becomes High, 1 becomes 1 and 7 becomes 7. XmlReader::Choice accepts
    // both forms.
    const bool named = value >= 0 && size_t(value) < names.size() && !names[size_t(value)].empty();
    Element(name, named ? std::string(names[size_t(value)]) : NumberText(value));
  }
  void Converted(const char* name, std::string& text, const std::function<bool(std::string_view)>&) override {
    Element(name, text);
  }
  void Nested(const char* name, const std::function<void(Members&)>& describe) override { Enclose(name, "", describe); }
  bool Present(const char* name, bool present) override {
    // An absent member is simply left out. An absent list entry leaves an element marked as nil,
    // so that the entries after it keep their index.
    if (!present && isEntry) Enclose(name, " xsi:nil=\"true\"", [](Members&) {});
    return present;
  }
  void List(const char* name, const char* entry, ListMember& list) override {
    const auto writeEntries = [&](const char* element) {
      for (size_t i = 0; i < list.Size(); ++i) {
        // Set again for each entry because Open clears it. It thus holds for the entry's own
        // element and not for the members inside.
        isEntry = true;
        list.Visit(i, element, *this);
      }
      // An entry that opened no element would otherwise pass the flag on to the next member.
      isEntry = false;
    };
    if (*entry)
      Enclose(name, "", [&](Members&) { writeEntries(entry); });
    else
      writeEntries(name);
  }
  void Reference(const char*, const std::function<bool(Held&)>&) override {}

 private:
  void Element(std::string_view name, std::string_view text) {
    const size_t content = Open(name);
    AppendText(out, text);
    Close(name, content);
  }
  void Enclose(std::string_view name, std::string_view attributes, const std::function<void(Members&)>& describe) {
    const size_t content = Open(name, attributes);
    describe(*this);
    Close(name, content);
  }
  // Writes the opening tag. Returns where the content begins.
  size_t Open(std::string_view name, std::string_view attributes = {}) {
    // Cleared before any content is written, so that empty texts inside an entry are left out as
    // usual.
    isEntry = false;
    ((out += '<') += name) += attributes;
    out += '>';
    return out.size();
  }
  void Close(std::string_view name, size_t content) {
    // Nothing was added since Open, so the character before the content is the tag's own bracket:
    // "<a>" with content at 3 becomes "<a />".
    if (out.size() == content)
      out.replace(content - 1, 1, " />");
    else
      ((out += "</") += name) += '>';
  }

  std::string& out;
  bool isEntry = false;  // the next element is a list entry, which is written even when it is empty
};

// Reads the members of one element. A member whose element is missing keeps its value.
class XmlReader final : public Members {
 public:
  explicit XmlReader(pugi::xml_node element) : node(element) {}

  using Members::operator();
  void operator()(const char* name, bool& value) override {
    const auto text = Value(name);
    if (!text) return;
    if (*text == "true" || *text == "1")
      value = true;
    else if (*text == "false" || *text == "0")
      value = false;
    else
      Mistake(name);
  }
  void operator()(const char* name, int32_t& value) override { Number(name, value); }
  void operator()(const char* name, int64_t& value) override { Number(name, value); }
  void operator()(const char* name, float& value) override { Number(name, value); }
  void operator()(const char* name, double& value) override { Number(name, value); }
  void operator()(const char* name, std::string& value) override {
    // Not trimmed, unlike numbers and choices: spaces at the ends belong to the text.
    if (const pugi::xml_node element = Find(name)) value = element.child_value();
  }
  void AnyOf(const char* name, const char* entry, std::vector<std::unique_ptr<Record>>& records,
             std::span<const RecordKind> kinds) override {
    const pugi::xml_node wrapper = Find(name);
    if (!wrapper) return;
    // The records are replaced, not added to, but only once the wrapper has been found.
    records.clear();
    for (const pugi::xml_node element : wrapper.children(entry)) {
      const std::string_view type = element.attribute("xsi:type").value();
      // Only the classes in kinds can be created, and the name must match exactly.
      const auto kind =
          std::find_if(kinds.begin(), kinds.end(), [type](const auto& known) { return known.name == type; });
      if (kind == kinds.end()) throw Error("Xml: there is no class '" + std::string(type) + "' for " + entry + ".");
      records.push_back(kind->make());
      XmlReader reader(element);
      records.back()->Describe(reader);
    }
  }

 protected:
  void Choice(const char* name, int64_t& value, std::span<const std::string_view> names) override {
    const auto text = Value(name);
    if (!text) return;
    const auto known = std::find(names.begin(), names.end(), *text);
    // Without the second test, an empty text would match the empty name of an unnamed value.
    if (known != names.end() && !text->empty())
      value = known - names.begin();
    else
      Number(name, value);
  }
  void Converted(const char* name, std::string&, const std::function<bool(std::string_view)>& set) override {
    if (const auto text = Value(name)) set(*text);
  }
  void Nested(const char* name, const std::function<void(Members&)>& describe) override {
    const pugi::xml_node element = Find(name);
    if (!element) return;
    XmlReader reader(element);
    describe(reader);
  }
  bool Present(const char* name, bool) override {
    const pugi::xml_node element = Find(name);
    // A nil element counts as absent, the counterpart of XmlWriter::Present.
    return element && !element.attribute("xsi:nil").as_bool();
  }
  void List(const char* name, const char* entry, ListMember& list) override {
    // Without an entry name, the entries lie directly among the other members of this element.
    const pugi::xml_node parent = *entry ? Find(name) : node;
    if (!parent) return;
    std::vector<pugi::xml_node> elements;
    // Collected first, because the list is resized once and the limit must be checked before that
    // takes memory.
    for (const pugi::xml_node element : parent.children(*entry ? entry : name)) elements.push_back(element);
    if (elements.size() > mostEntries) throw Error(std::string("Xml: too many entries in ") + name + ".");
    list.Resize(elements.size());
    for (size_t i = 0; i < elements.size(); ++i) {
      XmlReader reader(elements[i]);
      // With the empty name, Find returns the entry's element itself instead of a child.
      list.Visit(i, "", reader);
    }
  }
  void Reference(const char*, const std::function<bool(Held&)>&) override {}

 private:
  // Returns the child with this name. An empty name stands for the element itself.
  pugi::xml_node Find(const char* name) const { return *name ? node.child(name) : node; }
  // Tells a missing element, which gives nullopt, from one with an empty text.
  std::optional<std::string_view> Value(const char* name) const {
    const pugi::xml_node element = Find(name);
    if (!element) return std::nullopt;
    return Trimmed(element.child_value());
  }
  template <class T>
  void Number(const char* name, T& value) {
    const auto text = Value(name);
    if (text && !ReadNumber(*text, value)) Mistake(name);
  }
  [[noreturn]] void Mistake(const char* name) const {
    // Takes the name from the element, since the given name is empty for a list entry.
    throw Error(std::string("Xml: the value of ") + Find(name).name() + " can't be read.");
  }

  // A light handle into the document, which must outlive the reader.
  pugi::xml_node node;
};

}  // namespace

std::string WriteXml(std::string_view root, const std::function<void(Members&)>& describe) {
  std::string text;
  text.reserve(usualBytes);
  text += declaration;
  text += '<';
  text += root;
  text += namespaces;
  text += '>';
  XmlWriter writer(text);
  describe(writer);
  text += "</";
  text += root;
  text += '>';
  return text;
}

void ReadXml(std::string_view text, std::string_view root, const std::function<void(Members&)>& describe) {
  if (text.size() > mostBytes) throw Error("Xml: the text is too long.");
  pugi::xml_document document;
  // Document types are parsed only to be found and refused below; by default pugixml skips them
  // silently. A text of nothing but spaces is kept when it is its element's only content. The
  // encoding is given because the declaration of saved profiles says UTF-16.
  const auto result = document.load_buffer(text.data(), text.size(),
                                           pugi::parse_default | pugi::parse_doctype | pugi::parse_ws_pcdata_single,
                                           pugi::encoding_utf8);
  if (!result) throw Error(std::string("Xml: ") + result.description());
  for (const pugi::xml_node part : document.children())
    if (part.type() == pugi::node_doctype) throw Error("Xml: document types are not accepted.");
  if (document.document_element().name() != root) throw Error("Xml: this is no " + std::string(root) + ".");
  XmlReader reader(document.document_element());
  // Writes straight into the caller's record: after an Error, the members read so far keep their
  // new values.
  describe(reader);
}
