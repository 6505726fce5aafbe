/*
 * Checks a parsed request against limits by walking its type description, record by record and
 * down into lists, maps and optionals. A Limit is found by field name alone, at whatever depth the
 * field stands; where there is none, a default range applies. The first value out of range ends
 * the walk with false.
 */
#include "localserver/realm/Requests.h"

#include <algorithm>
#include <cmath>

#include "engine/values/BigInt.h"

namespace {

using Kind = Type::Kind;

constexpr int64_t kLongestText = 100, kLongestList = 10'000;

class Door {
public:
    explicit Door(std::span<const Limit> limits) : _limits(limits) {}

    /// What stands in a list has no name of its own.
    bool Passes(const Type& type, const void* value, std::string_view name = {}) const {
        switch (type.kind) {
            case Kind::Signed:
            case Kind::Unsigned:
            case Kind::Enumeration: return IsMeant(name, ReadInteger(type, value), INT32_MAX);
            // Infinity and NaN fail, and so does a real of another size than double.
            case Kind::Real: return type.size == sizeof(double) && std::isfinite(*static_cast<const double*>(value));
            // std::ssize counts bytes, not letters.
            case Kind::Text: return IsMeant(name, std::ssize(*static_cast<const std::string*>(value)), kLongestText);
            case Kind::Parsed:  // no request has another
                return &type == &kType<BigInt> &&
                       IsMeant(name, static_cast<const BigInt*>(value)->ToInt64(), INT32_MAX);
            case Kind::Record: return PassesFields(type.record(), value);
            case Kind::Map: return PassesEntries(type, value, name);
            // An empty optional passes; a full one is judged under the optional's own name.
            case Kind::Optional: return type.count(value) == 0 || Passes(*type.element, type.At(value, 0), name);
            case Kind::List: return PassesItems(type, value, name);
            default: return true;
        }
    }

private:
    bool IsMeant(std::string_view name, int64_t value, int64_t most) const {
        const auto own = std::ranges::find(_limits, name, &Limit::field);
        // A limit of its own replaces both ends. Without one, the least is 0, so a negative number
        // fails.
        const Limit limit = own != _limits.end() ? *own : Limit{name, 0, most};
        return limit.least <= value && value <= limit.most;
    }

    bool PassesFields(const Record& record, const void* value) const {
        return std::ranges::all_of(record.fields, [&](const Field& field) {
            return !field.IsData() || Passes(*field.type, field.In(value), field.name);
        });
    }

    bool PassesEntries(const Type& type, const void* map, std::string_view name) const {
        return IsMeant(name, int64_t(type.count(map)), kLongestList) &&
               std::ranges::all_of(type.EntriesOf(map), [&](const Type::Entry& entry) {
                   return Passes(*type.key, entry.key) && Passes(*type.element, entry.value);
               });
    }

    bool PassesItems(const Type& type, const void* list, std::string_view name) const {
        const size_t count = type.count(list);
        // Checked before the walk, so the items of too long a list are not visited. For three
        // numbers in a field "ids", the limit of "ids" judges the 3, and each number only has to
        // lie in 0 to INT32_MAX.
        if (!IsMeant(name, int64_t(count), kLongestList)) return false;
        for (size_t i = 0; i < count; ++i) {
            if (!Passes(*type.element, type.At(list, i))) return false;
        }
        return true;
    }

    std::span<const Limit> _limits;
};

}  // namespace

bool IsWithin(std::span<const Limit> limits, const Type& type, const void* request) {
    return Door(limits).Passes(type, request);
}
