#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "base/Members.h"

// Described records as XML: the form of saved profiles. Members are elements in the order of their description. A list
// given without entry name is repeated elements, and nothing when it is empty; one with entry name has an element
// around its entries. Records of several classes carry their class in "xsi:type". Texts that are empty are left out.

std::string WriteXml(std::string_view root, const std::function<void(Members&)>& describe);

// Members that the text lacks stay as they are, unknown elements are skipped. Throws an Error for a text that is no
// such document, for values and classes that don't fit, for document types and for texts of unreasonable size.
void ReadXml(std::string_view text, std::string_view root, const std::function<void(Members&)>& describe);

template <class T>
std::string ToXml(std::string_view root, T& record) {
  return WriteXml(root, [&record](Members& m) { record.Describe(m); });
}
template <class T>
void FromXml(std::string_view text, std::string_view root, T& record) {
  ReadXml(text, root, [&record](Members& m) { record.Describe(m); });
}
