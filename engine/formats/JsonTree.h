#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/values/OrderedMap.h"

namespace detail {
class JsonReader;
}

/// A JSON value of any shape, for texts that have no record. Objects keep the order of their keys, and numbers their
/// digits. It may be a field of a record, too.
///
///     JsonTree call = JsonTree::Object({{"method", "signIn"}, {"ids", JsonTree::List({1, 2})}});
///     int code = JsonTree::Parse(answer)["result"]["code"].AsInt(-1);
class JsonTree {
public:
    enum class Kind : uint8_t { Null, Flag, Number, Text, List, Object };

    JsonTree() = default;
    JsonTree(std::nullptr_t) {}
    template <std::same_as<bool> T> JsonTree(T flag) : JsonTree(Kind::Flag, PrintValue(flag)) {}
    template <class T>
        requires(std::is_arithmetic_v<T> && !std::same_as<T, bool>)
    JsonTree(T number) : JsonTree(From(kType<T>, &number)) {}
    JsonTree(std::string text) : JsonTree(Kind::Text, std::move(text)) {}
    JsonTree(std::string_view text) : JsonTree(std::string(text)) {}
    JsonTree(const char* text) : JsonTree(std::string(text)) {}
    /// Its name, as a text.
    template <NamedEnum Enum> JsonTree(Enum member) : JsonTree(PrintValue(member)) {}
    template <class T> JsonTree(const std::vector<T>& items) : _kind(Kind::List), _items(items.begin(), items.end()) {}

    static JsonTree List(std::initializer_list<JsonTree> items = {});
    static JsonTree Object(std::initializer_list<std::pair<std::string_view, JsonTree>> members = {});
    /// What ToJson writes for a record or any other described value.
    template <class T> static JsonTree From(const T& value) { return From(kType<T>, &value); }

    /// Null for a text that is empty or not JSON. FromJson tells which, and why.
    static JsonTree Parse(std::string_view text);
    static bool Parse(std::string_view text, JsonTree& tree);
    /// Compact JSON, so a text has its quotes.
    std::string ToString() const;
    /// A text without quotes, "True" or "False", nothing for null, and JSON for all else.
    std::string Flattened() const;

    Kind GetKind() const { return _kind; }
    bool IsNull() const { return _kind == Kind::Null; }
    bool IsList() const { return _kind == Kind::List; }
    bool IsObject() const { return _kind == Kind::Object; }

    // Each answers the fallback for a value of another kind or out of its range. Integers drop a fraction.
    bool AsFlag(bool fallback = false) const;
    int AsInt(int fallback = 0) const;
    int64_t AsInt64(int64_t fallback = 0) const;
    std::string AsText(std::string_view fallback = {}) const;
    template <NamedEnum Enum> Enum AsEnum(Enum fallback) const { return FromName<Enum>(AsText()).value_or(fallback); }

    // Null or empty for what is not there, so that a chain of these needs no checks.
    const JsonTree& operator[](std::string_view key) const;
    const JsonTree& operator[](size_t index) const;
    const std::vector<JsonTree>& Items() const { return _items; }
    const OrderedMap<std::string, JsonTree>& Members() const { return _members; }
    bool Has(std::string_view key) const { return _members.Contains(key); }

    /// A key that is there already keeps its place. What is no object becomes an empty one first.
    JsonTree& Set(std::string_view key, JsonTree value);
    /// What is no list becomes an empty one first.
    JsonTree& Add(JsonTree item);

    /// The order of keys makes no difference.
    bool operator==(const JsonTree& other) const;

private:
    friend class detail::JsonReader;

    JsonTree(Kind kind, std::string text) : _kind(kind), _text(std::move(text)) {}
    static JsonTree From(const Type& type, const void* value);

    Kind _kind = Kind::Null;
    std::string _text;  // of a flag, number or text
    std::vector<JsonTree> _items;
    OrderedMap<std::string, JsonTree> _members;
};
