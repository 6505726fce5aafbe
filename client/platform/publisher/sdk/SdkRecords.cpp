/*
 * Moves values between the SDK's JSON and C++ records by walking their Type descriptions, so a
 * record needs no more than FIELDS. Reading is lenient: a leaf of the wrong kind leaves the value
 * as it was. ReadSdkValue and ReadRecord call each other down through nested records, and
 * WriteSdkValue and Shown recurse in the same way. JsonTree is recognised by the address of its
 * type and handled whole.
 */
#include "client/platform/publisher/sdk/SdkRecords.h"

#include <algorithm>

#include "engine/formats/Json.h"

namespace {

using Kind = Type::Kind;

// Compared with the exact field name, at every level that Shown reaches. A new field with a
// credential must be added here to be masked in debug texts; WriteSdkValue still sends these
// fields in full.
constexpr std::string_view kSecretFields[] = {"accessToken", "playerToken",     "offerToken", "orlixiapReceipt",
                                              "bypassInfo",  "originalJsonObj", "password"};

void ReadLeaf(const JsonTree& json, const Type& type, void* value) {
    const JsonTree::Kind given = json.GetKind();
    const bool isNumber = given == JsonTree::Kind::Number;
    if (type.kind == Kind::Flag) {
        if (given == JsonTree::Kind::Flag) ParseValue(type, json.ToString(), value);
    } else if (type.kind == Kind::Real) {
        if (isNumber) ParseValue(type, json.ToString(), value);
    } else if (type.kind == Kind::Signed || type.kind == Kind::Unsigned ||
               (type.kind == Kind::Enumeration && isNumber)) {
        // The present value is the fallback, so a failed conversion writes back what was there.
        // Enumerations given as numbers take this way too.
        ParseValue(type, std::to_string(json.AsInt64(ReadInteger(type, value))), value);
    } else if (type.kind == Kind::Enumeration) {
        // An enumeration given as a text is looked up by member name; an unknown name changes
        // nothing.
        const EnumNames::Member* member = type.names ? type.names().Find(json.AsText()) : nullptr;
        if (member) WriteInteger(type, value, member->number);
    } else if (given == JsonTree::Kind::Text) {
        ParseValue(type, json.AsText(), value);
    }
}

void ReadRecord(const JsonTree& json, const Record& record, void* value) {
    for (const Field& field : record.fields) {
        // A missing key is skipped before any reading, which is what keeps the field's default.
        if (field.IsData() && json.Has(field.name))
            detail::ReadSdkValue(json[field.name], *field.type, field.In(value));
    }
    // Runs even if no key was found, so the hook must cope with a record full of defaults.
    if (record.afterRead) record.afterRead(value);
}

std::string Shown(const Type& type, const void* value) {
    if (&type == &kType<JsonTree>) return static_cast<const JsonTree*>(value)->ToString();
    if (type.kind == Kind::Flag) return PrintValue(type, value) == "true" ? "True" : "False";
    if (type.IsLeaf()) return PrintValue(type, value);

    std::string items;
    // The first item brings the space after the brace, so a list of 1 and 2 shows as "{ 1, 2 }"
    // and an empty one as "{ }".
    const auto add = [&](const std::string& item) { items += (items.empty() ? " " : ", ") + item; };
    if (type.kind == Kind::Record) {
        for (const Field& field : type.record().fields) {
            const bool isSecret = std::ranges::count(kSecretFields, field.name) != 0;
            add(std::string(field.name) + " = " + (isSecret ? "***" : Shown(*field.type, field.In(value))));
        }
        return std::string(type.record().name) + " {" + items + " }";
    }
    if (type.kind == Kind::Map) {
        for (const auto& [key, item] : type.EntriesOf(value))
            add(Shown(*type.key, key) + " = " + Shown(*type.element, item));
    } else {
        for (size_t i = 0; i < type.count(value); ++i) add(Shown(*type.element, type.At(value, i)));
    }
    return "{" + items + " }";
}

}  // namespace

void detail::ReadSdkValue(const JsonTree& json, const Type& type, void* value) {
    if (&type == &kType<JsonTree>) {
        *static_cast<JsonTree*>(value) = json;
    } else if (type.IsLeaf()) {
        ReadLeaf(json, type, value);
    } else if (type.kind == Kind::Record) {
        ReadRecord(json, type.record(), value);
    } else if (type.kind == Kind::Map) {
        for (const auto& [key, member] : json.Members()) {
            if (void* entry = type.entry(value, key)) ReadSdkValue(member, *type.element, entry);
        }
    } else if (type.kind == Kind::Optional) {
        // Only null empties an optional here. An object without keys fills it with a default
        // element, unlike FromSdk, which takes that as empty.
        type.resize(value, json.IsNull() ? 0 : 1);
        if (!json.IsNull()) ReadSdkValue(json, *type.element, type.at(value, 0));
    } else {
        type.resize(value, json.Items().size());
        // The target may hold a different number of places than was asked for. With 3 places and 5
        // items, the first 3 are read.
        const size_t count = std::min(type.count(value), json.Items().size());
        for (size_t i = 0; i < count; ++i) ReadSdkValue(json[i], *type.element, type.at(value, i));
    }
}

JsonTree detail::WriteSdkValue(const Type& type, const void* value) {
    // Must come before the test for leaves, since an enumeration is a leaf as well and has to go
    // out by name.
    if (type.kind == Kind::Enumeration) return PrintValue(type, value);
    if (type.IsLeaf() || &type == &kType<JsonTree>) return JsonTree::Parse(ToJson(type, value));
    if (type.kind == Kind::Optional)
        return type.count(value) ? WriteSdkValue(*type.element, type.At(value, 0)) : nullptr;

    JsonTree json = type.kind == Kind::List ? JsonTree::List() : JsonTree::Object();
    if (type.kind == Kind::Record) {
        for (const Field& field : type.record().fields) {
            // Types with a count leave their key out when it is 0. An empty optional inside a list
            // is written as null instead, so the other items keep their places.
            const bool isEmpty = field.type->count && field.type->count(field.In(value)) == 0;
            if (!isEmpty) json.Set(field.name, WriteSdkValue(*field.type, field.In(value)));
        }
    } else if (type.kind == Kind::Map) {
        for (const auto& [key, item] : type.EntriesOf(value))
            json.Set(PrintValue(*type.key, key), WriteSdkValue(*type.element, item));
    } else {
        for (size_t i = 0; i < type.count(value); ++i) json.Add(WriteSdkValue(*type.element, type.At(value, i)));
    }
    return json;
}

std::string detail::DebugText(const Type& type, const void* record) { return Shown(type, record) + "\n"; }

JsonTree ListOrNull(const std::vector<std::string>& texts) { return texts.empty() ? JsonTree() : JsonTree(texts); }

OrderedMap<std::string, std::string> TextsOf(const JsonTree& object) {
    OrderedMap<std::string, std::string> texts;
    for (const auto& [key, value] : object.Members()) {
        // Nulls, lists and objects are dropped: {"a": 5, "b": null, "c": [1]} gives just a = "5".
        if (!value.IsNull() && !value.IsList() && !value.IsObject()) texts[key] = value.Flattened();
    }
    return texts;
}

std::vector<std::string> JsonTextsOf(const JsonTree& list) {
    std::vector<std::string> texts;
    for (const JsonTree& item : list.Items()) texts.push_back(item.ToString());
    return texts;
}
