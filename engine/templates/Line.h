#pragma once

#include <optional>
#include <vector>

#include "engine/templates/Where.h"

namespace detail::templates {

inline constexpr std::string_view kNone = "none";
inline constexpr size_t kMostObjects = 20'000, kMostDepth = 100;  // of one template

/// One of the names between the dots of a place.
struct Step {
    std::string name;
    bool isQuoted = false;  // then it is the name of an object, and never a field, class or number

    std::optional<size_t> Number() const;
};

/// What one line says, with the lines that are indented below it. It knows nothing of classes yet.
struct Line {
    enum class Kind { Object, Value, Event };
    struct Class {
        std::string name;
        bool isOff = false;
    };

    Where where;
    Kind kind = Kind::Object;
    std::vector<Step> place;          // of an object: its name
    std::string action;               // behind the arrow; empty without one
    std::vector<std::string> values;  // between the bars, behind the equals sign or the action; with their quotes

    // Of an object
    std::vector<Class> classes;
    std::optional<size_t> count;
    std::optional<bool> isShown;
    std::vector<Line> below;

    const std::string& Name() const { return place.back().name; }
    /// `onChange -> Show` reads like an object with an arrow; only the classes above it can tell.
    bool MayBeEvent() const;
};

/// The lines that are not indented.
std::vector<Line> ReadLines(std::string_view text, const std::string& file);
/// The line of a text that is one object.
Line ReadTopLine(std::string_view text, const std::string& file);

std::vector<Step> ReadPlace(std::string_view text, const Where& where);

}  // namespace detail::templates
