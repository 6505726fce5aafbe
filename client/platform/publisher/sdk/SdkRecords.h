#pragma once

#include "engine/formats/JsonTree.h"

namespace detail {

void ReadSdkValue(const JsonTree& json, const Type& type, void* value);
JsonTree WriteSdkValue(const Type& type, const void* value);
std::string DebugText(const Type& type, const void* record);

template <class T> constexpr bool kIsList = false;
template <class T> constexpr bool kIsList<std::vector<T>> = true;
template <class T> constexpr bool kIsOptional = false;
template <class T> constexpr bool kIsOptional<std::optional<T>> = true;

}  // namespace detail

/// A record by its FIELDS line alone: each field from the key of exactly its name, then `OnRead`. What is missing, or
/// of another kind, keeps its default. An enumeration is a number or a member's name; a JsonTree takes anything.
template <class T> T ReadFields(const JsonTree& json) {
    T value{};
    detail::ReadSdkValue(json, kType<T>, &value);
    return value;
}

/// A part of an answer, which never fails. A class with `static T From(const JsonTree&)` reads itself, also as an item
/// of a list or in an optional, though not as a field. An optional is empty for null and for an object without keys.
template <class T> T FromSdk(const JsonTree& json) {
    if constexpr (std::is_same_v<T, JsonTree>) {
        return json;
    } else if constexpr (requires { T::From(json); }) {
        return T::From(json);
    } else if constexpr (detail::kIsList<T>) {
        T list;
        for (const JsonTree& item : json.Items()) list.push_back(FromSdk<typename T::value_type>(item));
        return list;
    } else if constexpr (detail::kIsOptional<T>) {
        return json.Members().empty() ? T() : T(FromSdk<typename T::value_type>(json));
    } else {
        return ReadFields<T>(json);
    }
}

/// A record by its FIELDS line alone: enumerations by name, and without the optionals, lists and maps that are empty.
template <class T> JsonTree WriteFields(const T& value) { return detail::WriteSdkValue(kType<T>, &value); }

/// A part of a call. A class with `TOJSON()` writes itself, though not as an item or a field.
template <class T> JsonTree ToSdk(const T& value) {
    if constexpr (requires { value.TOJSON(); })
        return value.TOJSON();
    else
        return WriteFields(value);
}

/// "RemotePush { isAgreeNotice = True, isAgreeNight = False }\n". Tokens and receipts are masked, at any depth.
template <class T> std::string DebugText(const T& record) { return detail::DebugText(kType<T>, &record); }

/// Some operations want their ids as ["5", "12"].
template <class Number> JsonTree DecimalTexts(const std::vector<Number>& numbers) {
    JsonTree texts = JsonTree::List();
    for (const Number number : numbers) texts.Add(std::to_string(number));
    return texts;
}

/// Others want null in place of an empty list.
JsonTree ListOrNull(const std::vector<std::string>& texts);

/// The texts, numbers and flags of an object, all as texts.
OrderedMap<std::string, std::string> TextsOf(const JsonTree& object);
/// The items of a list as JSON, so a text keeps its quotes.
std::vector<std::string> JsonTextsOf(const JsonTree& list);
