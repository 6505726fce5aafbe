#include "tests/localserver/Forger.h"

#include <algorithm>

#include <fmt/core.h>

namespace {

using Kind = Type::Kind;

constexpr size_t kMostKnown = 40;

/// Fields that hold what others are named after.
constexpr std::pair<std::string_view, std::string_view> kNamesakes[] = {
    {"targetUid", "uid"},         {"targetUids", "uid"},       {"playerUid", "uid"},     {"helperUids", "uid"},
    {"evoSetIds", "evoSetId"},    {"dragonStats", "evoSetId"}, {"mode", "modeDeckInfo"}, {"worldId", "modeDeckInfo"},
    {"plunderId", "plunderLogs"}, {"runeId", "runeList"},      {"clanId", "clan"},       {"deckIndex", "deckIdx"}};

constexpr const char* kAbsurd[] = {"-1", "2147483647", "2147483648", "9223372036854775807", "-9223372036854775808"};
constexpr const char* kReals[] = {"0", "1.5", "90", "1e9", "1e300", "\"NaN\"", "\"Infinity\"", "-1"};

std::string_view NamesakeOf(std::string_view name) {
    const auto found = std::ranges::find(kNamesakes, name, &std::pair<std::string_view, std::string_view>::first);
    return found != std::end(kNamesakes) ? found->second : name;
}

}  // namespace

/// What is kept by its id can also be named by its place.
void Forger::Learn(const Type& type, const void* value, std::string_view name) {
    if (type.kind == Kind::Record) {
        for (const Field& field : type.record().fields) {
            if (!field.IsData()) continue;
            Learn(*field.type, field.In(value), field.name);
            if (field.name == "id" && !name.empty()) Learn(*field.type, field.In(value), name);
        }
    } else if (type.kind == Kind::List || type.kind == Kind::Optional) {
        for (size_t i = 0; i < type.count(value); ++i) Learn(*type.element, type.At(value, i), name);
    } else if (type.kind == Kind::Map) {
        for (const Type::Entry& entry : type.EntriesOf(value)) {
            Learn(*type.key, entry.key, name);
            Learn(*type.element, entry.value, name);
        }
    } else if (type.IsLeaf()) {
        std::vector<std::string>& known = _known[name];
        std::string text = ToJson(type, value);
        if (std::ranges::count(known, text) > 0) return;
        known.size() < kMostKnown ? known.push_back(std::move(text)) : void(known[Draw(kMostKnown)] = std::move(text));
    }
}

std::string Forger::FieldsOf(const Record& record) {
    std::string fields;
    for (const Field& field : record.fields) {
        if (!field.IsData() || field.name == "uid" || Chance(5)) continue;
        fields += fmt::format("{}\"{}\":{}", fields.empty() ? "" : ",", field.name, Value(*field.type, field.name));
    }
    return fields;
}

std::string Forger::Value(const Type& type, std::string_view name) {
    switch (type.kind) {
        case Kind::Flag: return Chance(50) ? "true" : "false";
        case Kind::Real: return kReals[Draw(std::size(kReals))];
        case Kind::Text: return Text(name);
        case Kind::Record: return '{' + FieldsOf(type.record()) + '}';
        case Kind::Optional: return Chance(10) ? "null" : Value(*type.element, name);
        case Kind::List:
        case Kind::Map: return Entries(type, name);
        default: return Number(name);
    }
}

std::string Forger::Number(std::string_view name) {
    std::string& last = _last[name];
    if (!last.empty() && Chance(40)) return last;
    if (Chance(4)) return kAbsurd[Draw(std::size(kAbsurd))];
    const std::string known = Chance(60) ? Known(name) : "";
    last = known.empty() || known.front() == '"' ? std::to_string(Draw(4)) : known;
    int64_t number = 0;
    return Chance(5) && ParseValue(last, number) ? std::to_string(number + (int64_t{1} << 32) * (1 + int64_t(Draw(9))))
                                                 : last;
}

std::string Forger::Text(std::string_view name) {
    std::string& last = _last[name];
    if (!last.empty() && Chance(40)) return last;
    if (Chance(1)) return '"' + std::string(50'000, 'x') + '"';
    const std::string known = Known(name);
    last = known.empty() ? "\"Moth\"" : known;
    if (last.front() != '"') last = '"' + last + '"';
    // A letter that only some comparisons take for another.
    if (const size_t letter = last.find('I'); letter != last.npos && Chance(20)) {
        return std::string(last).replace(letter, 1, "ı");
    }
    return last;
}

/// A dragon has as many stats as there are.
std::string Forger::Entries(const Type& type, std::string_view name) {
    const bool isMap = type.kind == Kind::Map, isStats = type.element->kind == Kind::Real;
    std::string entries;
    for (size_t left = isStats ? 26 : Draw(4); left > 0; --left) {
        if (!entries.empty()) entries += ',';
        if (isMap) entries += Text(name) + ':';
        entries += Value(*type.element, name);
    }
    return isMap ? '{' + entries + '}' : '[' + entries + ']';
}

std::string Forger::Known(std::string_view name) {
    const std::vector<std::string>* known = _known.Find(NamesakeOf(name));
    return known && !known->empty() ? (*known)[Draw(known->size())] : "";
}
