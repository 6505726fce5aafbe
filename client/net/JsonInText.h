#pragma once

#include "engine/formats/Json.h"

/// The record that a text field of an answer holds as JSON. A new one when the text is empty or unreadable.
template <class T> T ReadJsonInText(std::string_view text) {
    T record = {};
    return FromJson(text, record) ? record : T{};
}
