#pragma once

#include <forward_list>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"
#include "engine/formats/ReadResult.h"

struct XmlStyle {
    bool isIndented = false;
    bool hasDeclaration = false;
};

/// Owns the texts that string_view fields point to.
using KeptTexts = std::forward_list<std::string>;

std::string ToXml(const Type& type, const void* value, XmlStyle style);
ReadResult FromXml(std::string_view text, const Type& type, void* value, KeptTexts* kept);

/// The root and the items of lists are named after their types, fields after themselves. For any thread.
///
///     <Deck>
///       <ids><int>7</int></ids>
///       <leader nil="true" />
///       <levels><i><k><int>7</int></k><v><int>2</int></v></i></levels>
///     </Deck>
///
/// Texts keep all their characters but the zero, which becomes U+FFFD. Throws for records that hold each other in a
/// loop.
template <class T> std::string ToXml(const T& value, XmlStyle style = {}) { return ToXml(kType<T>, &value, style); }

/// Unknown fields are passed over and missing ones keep their values; then the record's `OnRead` is called. Fails for
/// a root of another type, for a key that comes twice, and for a string_view without `kept`; the value is then partly
/// read. Document types are ignored, so no entity is expanded and no file is opened.
template <class T> ReadResult FromXml(std::string_view text, T& value, KeptTexts* kept = nullptr) {
    return FromXml(text, kType<T>, &value, kept);
}
