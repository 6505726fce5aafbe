/*
 * Collects values by field name from records and answers, and writes request fields out of them.
 * Learning fills _known; writing goes through Value, which picks a writer by the type's kind and
 * comes back to itself for nested records and lists. _last holds what was said last under each
 * name, so that successive requests speak of the same thing, and insisting on a value simply
 * overwrites it. Everything random comes from one seeded source, so a run repeats only if the same
 * calls come in the same order.
 */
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
    {"plunderId", "plunderLogs"}, {"runeId", "runeList"},      {"clanId", "clan"},       {"deckIndex", "deckIdx"},
    {"thumb", "profileList"},     {"frame", "profileList"},    {"matchId", "match"}};

// The edges of 32 and 64 bits, with the first number that no longer fits into a signed 32.
constexpr const char* kAbsurd[] = {"-1", "2147483647", "2147483648", "9223372036854775807", "-9223372036854775808"};
constexpr const char* kScores[] = {"500", "9223372036854775807"};
constexpr const char* kAbsurdReals[] = {"1e9", "1e300", "\"NaN\"", "\"Infinity\"", "-1"};

// Only looking up goes through here; values are kept under their own names. So targetUid draws
// from what was learned as uid, and a name that isn't in the list stands for itself.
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
            // A record with id 7 in a list called runeList leaves 7 under "id" and under
            // "runeList", where runeId finds it.
            if (field.name == "id" && !name.empty()) Learn(*field.type, field.In(value), name);
        }
    } else if (type.kind == Kind::List || type.kind == Kind::Optional) {
        for (size_t i = 0; i < type.count(value); ++i) Learn(*type.element, type.At(value, i), name);
    } else if (type.kind == Kind::Map) {
        for (const Type::Entry& entry : type.EntriesOf(value)) {
            // Keys and values share the map's name, so numbers and texts can mix there. Number and
            // Text each cope with the other's kind.
            Learn(*type.key, entry.key, name);
            Learn(*type.element, entry.value, name);
        }
    } else if (type.IsLeaf()) {
        Keep(name, ToJson(type, value));
    }
}

void Forger::LearnFrom(const JsonTree& answer, std::string_view name) {
    for (const auto& [key, value] : answer.Members()) LearnFrom(value, key);
    for (const JsonTree& item : answer.Items()) LearnFrom(item, name);
    // Flags and nulls aren't kept, since writing them never looks anything up.
    const bool isLeaf = answer.GetKind() == JsonTree::Kind::Number || answer.GetKind() == JsonTree::Kind::Text;
    if (isLeaf) Keep(name, answer.ToString());
}

void Forger::Quote(const JsonTree& answer) {
    for (const auto& [name, value] : answer.Members()) {
        // A number has neither members nor items, so the call for it ends at once. Of several
        // texts with the same name the last one stays.
        value.GetKind() == JsonTree::Kind::Text ? Insist(name, value.ToString()) : Quote(value);
    }
    for (const JsonTree& item : answer.Items()) Quote(item);
}

void Forger::Keep(std::string_view name, std::string json) {
    std::vector<std::string>& known = _known[name];
    if (std::ranges::count(known, json) > 0) return;
    // Once 40 are known, a new value takes the place of a random one, so late answers still get
    // in. The cast gives both branches the type void.
    known.size() < kMostKnown ? known.push_back(std::move(json)) : void(known[Draw(kMostKnown)] = std::move(json));
}

std::string Forger::FieldsOf(const Record& record) {
    std::string fields;
    for (const Field& field : record.fields) {
        // Misbehaves draws its number even when absurdities are switched off, so the switch itself
        // doesn't shift the draws that follow.
        if (!field.IsData() || field.name == "uid" || Misbehaves(5)) continue;
        fields += fmt::format("{}\"{}\":{}", fields.empty() ? "" : ",", field.name, Value(*field.type, field.name));
    }
    return fields;
}

std::string Forger::Value(const Type& type, std::string_view name) {
    switch (type.kind) {
        case Kind::Flag: return Chance(50) ? "true" : "false";
        case Kind::Real: return Misbehaves(2) ? kAbsurdReals[Draw(std::size(kAbsurdReals))] : "0.5";
        case Kind::Text: return Text(name);
        case Kind::Parsed: return kScores[Draw(std::size(kScores))];
        case Kind::Record: return '{' + FieldsOf(type.record()) + '}';
        case Kind::Optional: return Misbehaves(10) ? "null" : Value(*type.element, name);
        case Kind::List:
        case Kind::Map: return Entries(type, name);
        default: return Number(name);
    }
}

/// One command often follows from another, and means the same.
std::string Forger::Number(std::string_view name) {
    std::string& last = _last[name];
    if (last.empty() || !Chance(_memory)) {
        // Returned without being stored in last, so an absurd number isn't said again from memory.
        if (Misbehaves(4)) return kAbsurd[Draw(std::size(kAbsurd))];
        const std::string known = Chance(60) ? Known(name) : "";
        last = known.empty() || known.front() == '"' ? std::to_string(Draw(4)) : known;
    }
    int64_t number = 0;
    const bool isTheSameIn32Bits = Misbehaves(5) && ParseValue(last, number);
    // Adds one to nine times 2^32: 7 can become 4294967303, whose lower 32 bits are still 7. What
    // is remembered stays 7.
    return isTheSameIn32Bits ? std::to_string(number + (int64_t{1} << 32) * (1 + int64_t(Draw(9)))) : last;
}

std::string Forger::Text(std::string_view name) {
    std::string& last = _last[name];
    if (last.empty() || !Chance(_memory)) {
        if (Misbehaves(2)) return '"' + std::string(50'000, 'x') + '"';
        const std::string known = Known(name);
        last = known.empty() ? "\"Moth\"" : known;
        // A known number is put in quotes here: 12 becomes "12".
        if (last.front() != '"') last = '"' + last + '"';
    }
    // Some comparisons take this letter for another.
    const size_t letter = last.find('I');
    return letter != last.npos && Misbehaves(20) ? std::string(last).replace(letter, 1, "ı") : last;
}

/// A dragon has as many stats as there are.
std::string Forger::Entries(const Type& type, std::string_view name) {
    const bool isMap = type.kind == Kind::Map, isStats = type.element->kind == Kind::Real;
    std::string entries;
    // Lists of reals get 26 entries, all others none to three.
    for (size_t left = isStats ? 26 : Draw(4); left > 0; --left) {
        if (!entries.empty()) entries += ',';
        if (isMap) entries += Text(name) + ':';
        entries += Value(*type.element, name);
    }
    return isMap ? '{' + entries + '}' : '[' + entries + ']';
}

std::string Forger::Known(std::string_view name) {
    const std::vector<std::string>* known = _known.Find(NamesakeOf(name));
    // An empty text means that nothing is known. No JSON value is empty, so the two can't be
    // confused.
    return known && !known->empty() ? (*known)[Draw(known->size())] : "";
}
