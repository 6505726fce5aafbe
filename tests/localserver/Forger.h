#pragma once

#include "engine/formats/Json.h"
#include "engine/formats/JsonTree.h"
#include "engine/values/OrderedMap.h"
#include "engine/values/Random.h"

/// Writes the JSON of requests by their described records: mostly of what there is, and now and then of what can't be
/// meant. Its seed repeats it.
class Forger {
public:
    explicit Forger(uint64_t seed) : _chance(seed) {}

    /// All that it holds is worth trying in fields of the same name.
    template <class T> void Learn(const T& value, std::string_view name = {}) { Learn(kType<T>, &value, name); }
    void LearnFrom(const JsonTree& answer, std::string_view name = {});
    /// From now on what has that name is mostly this JSON, until it is something else.
    void Insist(std::string_view name, std::string json) { _last[name] = std::move(json); }
    /// Insists on every text that an answer holds.
    void Quote(const JsonTree& answer);
    /// How often it says the same again, in percent.
    void Remember(int32_t percent) { _memory = percent; }
    /// Whether it says nothing absurd, and leaves nothing out.
    void Behave(bool doesSo) { _behaves = doesSo; }
    /// Without the braces, and without the speaker's uid.
    std::string FieldsOf(const Record& record);
    size_t Draw(size_t count) { return size_t(_chance.NextInt64(0, int64_t(count))); }

private:
    void Learn(const Type& type, const void* value, std::string_view name);
    void Keep(std::string_view name, std::string json);
    std::string Value(const Type& type, std::string_view name);
    std::string Number(std::string_view name);
    std::string Text(std::string_view name);
    std::string Entries(const Type& type, std::string_view name);
    /// JSON, or none.
    std::string Known(std::string_view name);
    bool Chance(int32_t percent) { return _chance.NextInt(0, 100) < percent; }
    bool Misbehaves(int32_t percent) { return Chance(percent) && !_behaves; }

    Random _chance;
    OrderedMap<std::string, std::vector<std::string>> _known;  // by name
    OrderedMap<std::string, std::string> _last;                // that it has said, by name
    int32_t _memory = 40;
    bool _behaves = false;
};
