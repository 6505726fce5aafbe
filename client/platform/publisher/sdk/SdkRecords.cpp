#include "client/platform/publisher/sdk/SdkRecords.h"

#include <algorithm>

namespace {

using Kind = Type::Kind;

constexpr std::string_view kSecretFields[] = {"accessToken",     "playerToken", "offerToken",
                                              "orlixiapReceipt", "bypassInfo",  "originalJsonObj"};

void ReadLeaf(const JsonTree& json, const Type& type, void* value) {
    const JsonTree::Kind given = json.GetKind();
    const bool isNumber = given == JsonTree::Kind::Number;
    if (type.kind == Kind::Flag) {
        if (given == JsonTree::Kind::Flag) ParseValue(type, json.ToString(), value);
    } else if (type.kind == Kind::Real) {
        if (isNumber) ParseValue(type, json.ToString(), value);
    } else if (type.kind == Kind::Signed || type.kind == Kind::Unsigned ||
               (type.kind == Kind::Enumeration && isNumber)) {
        ParseValue(type, std::to_string(json.AsInt64(ReadInteger(type, value))), value);
    } else if (type.kind == Kind::Enumeration) {
        const EnumNames::Member* member = type.names ? type.names().Find(json.AsText()) : nullptr;
        if (member) WriteInteger(type, value, member->number);
    } else if (given == JsonTree::Kind::Text) {
        ParseValue(type, json.AsText(), value);
    }
}

void ReadRecord(const JsonTree& json, const Record& record, void* value) {
    for (const Field& field : record.fields) {
        if (field.IsData() && json.Has(field.name))
            detail::ReadSdkValue(json[field.name], *field.type, field.In(value));
    }
    if (record.afterRead) record.afterRead(value);
}

std::string Shown(const Type& type, const void* value) {
    if (&type == &kType<JsonTree>) return static_cast<const JsonTree*>(value)->ToString();
    if (type.kind == Kind::Flag) return PrintValue(type, value) == "true" ? "True" : "False";
    if (type.IsLeaf()) return PrintValue(type, value);

    std::string items;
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
        type.resize(value, json.IsNull() ? 0 : 1);
        if (!json.IsNull()) ReadSdkValue(json, *type.element, type.at(value, 0));
    } else {
        type.resize(value, json.Items().size());
        const size_t count = std::min(type.count(value), json.Items().size());
        for (size_t i = 0; i < count; ++i) ReadSdkValue(json[i], *type.element, type.at(value, i));
    }
}

std::string detail::DebugText(const Type& type, const void* record) { return Shown(type, record) + "\n"; }
