#pragma once

#include <string>
#include <string_view>

#include "engine/base/Fields.h"
#include "engine/formats/ReadResult.h"

ReadResult FromJson(std::string_view text, const Type& type, void* value);
std::string ToJson(const Type& type, const void* value);

/// Reads a record, or anything else that a described field may be, except a string_view. For any thread.
/// - A key fills the field of exactly its name, else one that differs in case. Other keys are passed over, and other
///   fields keep their values. Then the record's `OnRead` is called.
/// - Lists, maps and optional values are replaced. Null empties them and texts, leaves a record as it is, and is an
///   error elsewhere: where null must be told from empty, the field is optional.
/// - A number may stand for a text, a text for a number, and a member's name for an enumeration.
/// - A text that is blank or "null" succeeds with `isEmpty`. After an error the value is partly read.
template <class T> ReadResult FromJson(std::string_view text, T& value) { return FromJson(text, kType<T>, &value); }

/// Compact, with all fields in their order, except references and events. Enumerations are numbers; what is not a
/// finite number is "NaN", "Infinity" or "-Infinity". Throws for records that hold each other in a loop.
template <class T> std::string ToJson(const T& value) { return ToJson(kType<T>, &value); }
