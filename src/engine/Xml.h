#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "base/Members.h"

// Write and read described records as XML, the form of saved profiles. Members are elements, in the order of their
// description. A list with an entry name is an element around its entries. A list without one is a series of elements
// with the name of the list. Records of several classes have their class in the attribute "xsi:type". Empty texts are
// left out.

std::string WriteXml(std::string_view root, const std::function<void(Members&)>& describe);

// Members that are missing in the text stay as they are, and unknown elements are skipped. Throws an Error when the
// text is no XML with this root, when a value or class doesn't fit its member, when there is a document type, and when
// the text is too long.
void ReadXml(std::string_view text, std::string_view root, const std::function<void(Members&)>& describe);

template <class T>
std::string ToXml(std::string_view root, T& record) {
  return WriteXml(root, [&record](Members& m) { record.Describe(m); });
}
template <class T>
void FromXml(std::string_view text, std::string_view root, T& record) {
  ReadXml(text, root, [&record](Members& m) { record.Describe(m); });
}
