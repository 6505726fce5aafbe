#include "engine/formats/JsonTree.h"

#include "engine/formats/Json.h"

namespace {

const JsonTree& Nothing() {
    static const JsonTree nothing;
    return nothing;
}

}  // namespace

JsonTree JsonTree::List(std::initializer_list<JsonTree> items) {
    JsonTree list(Kind::List, "");
    list._items = items;
    return list;
}

JsonTree JsonTree::Object(std::initializer_list<std::pair<std::string_view, JsonTree>> members) {
    JsonTree object(Kind::Object, "");
    for (const auto& [key, value] : members) object.Set(key, value);
    return object;
}

JsonTree JsonTree::From(const Type& type, const void* value) { return Parse(ToJson(type, value)); }

JsonTree JsonTree::Parse(std::string_view text) {
    JsonTree tree;
    Parse(text, tree);
    return tree;
}

bool JsonTree::Parse(std::string_view text, JsonTree& tree) {
    JsonTree read;
    if (!FromJson(text, read)) return false;
    tree = std::move(read);
    return true;
}

std::string JsonTree::ToString() const { return _kind == Kind::Flag || _kind == Kind::Number ? _text : ToJson(*this); }

std::string JsonTree::Flattened() const {
    if (_kind == Kind::Flag) return AsFlag() ? "True" : "False";
    return IsList() || IsObject() ? ToString() : _text;
}

bool JsonTree::AsFlag(bool fallback) const { return _kind == Kind::Flag ? _text == "true" : fallback; }

int JsonTree::AsInt(int fallback) const {
    const int64_t number = AsInt64(fallback);
    return std::in_range<int>(number) ? int(number) : fallback;
}

int64_t JsonTree::AsInt64(int64_t fallback) const {
    if (_kind != Kind::Number) return fallback;
    if (int64_t whole = 0; ParseValue(_text, whole)) return whole;
    double real = 0;
    return ParseValue(_text, real) && real > -0x1p63 && real < 0x1p63 ? int64_t(real) : fallback;
}

std::string JsonTree::AsText(std::string_view fallback) const {
    return _kind == Kind::Text ? _text : std::string(fallback);
}

const JsonTree& JsonTree::operator[](std::string_view key) const {
    const JsonTree* member = _members.Find(key);
    return member ? *member : Nothing();
}

const JsonTree& JsonTree::operator[](size_t index) const { return index < _items.size() ? _items[index] : Nothing(); }

JsonTree& JsonTree::Set(std::string_view key, JsonTree value) {
    if (!IsObject()) *this = Object();
    _members[key] = std::move(value);
    return *this;
}

JsonTree& JsonTree::Add(JsonTree item) {
    if (!IsList()) *this = List();
    _items.push_back(std::move(item));
    return *this;
}

bool JsonTree::operator==(const JsonTree& other) const = default;
