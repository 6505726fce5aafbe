/*
 * Copies a value by its Type alone: plain kinds as bytes, strings and parsed kinds by assignment,
 * the rest by going down into their parts. CopyValue and CopyFields both lead to Copy, whose
 * helpers come back to them for what lies inside. `relink` is handed down unchanged, so references
 * and the owners of wires can be turned to the copy's own objects at any depth. `to` must already
 * be a built object of the same type.
 */
#include "engine/base/CopyValue.h"

#include <cstring>

#include "engine/base/Event.h"

namespace {

using detail::AnyEvent;
using detail::AnyRef;
using Kind = Type::Kind;

/// Constant sizes, so that no call is left.
void CopyBytes(void* to, const void* from, uint32_t size) {
    switch (size) {
        case 1: std::memcpy(to, from, 1); break;
        case 4: std::memcpy(to, from, 4); break;
        case 8: std::memcpy(to, from, 8); break;
        default: std::memcpy(to, from, size);
    }
}

void CopyElements(const Type& type, void* to, const void* from, Relink relink) {
    const size_t count = type.count(from);
    // Comes before the loop, as it makes the places that `at` gives out. A fixed array ignores it,
    // but there both counts are equal anyway.
    type.resize(to, count);
    for (size_t i = 0; i < count; ++i) CopyValue(*type.element, type.at(to, i), type.At(from, i), relink);
}

void CopyEntries(const Type& type, void* to, const void* from, Relink relink) {
    auto copy = [&](const void* key, const void* value) {
        CopyValue(*type.element, type.entry(to, PrintValue(*type.key, key)), value, relink);
    };
    // Empties the target first, so that no entry stays that `from` lacks.
    type.resize(to, 0);
    type.forEach(from, &copy, [](void* context, const void* key, const void* value) {
        (*static_cast<decltype(copy)*>(context))(key, value);
    });
}

void CopyWires(AnyEvent& to, const AnyEvent& from, Relink relink) {
    for (const detail::AnyCallback& handler : from.Handlers()) {
        // Handlers that code added stay with the original. The twin of a wire shares its Wire, and
        // at most the owner differs.
        if (!AnyEvent::WireOf(handler)) continue;
        detail::AnyCallback twin = handler;
        if (relink) twin.owner = relink(handler.owner);
        to.AddUntyped(std::move(twin));
    }
}

[[gnu::always_inline]] inline void Copy(const Type& type, void* to, const void* from, Relink relink) {
    // Relies on the order of Kind: whatever stands up to Real must be copyable as plain bytes.
    if (type.kind <= Kind::Real) return CopyBytes(to, from, type.size);
    switch (type.kind) {
        case Kind::Text: *static_cast<std::string*>(to) = *static_cast<const std::string*>(from); break;
        case Kind::Parsed: type.assign(to, from); break;
        case Kind::Record: CopyFields(type.record(), to, from, relink); break;
        case Kind::List:
        case Kind::Optional: CopyElements(type, to, from, relink); break;
        case Kind::Map: CopyEntries(type, to, from, relink); break;
        case Kind::Event: CopyWires(*static_cast<AnyEvent*>(to), *static_cast<const AnyEvent*>(from), relink); break;
        case Kind::Reference: {
            const AnyRef& original = *static_cast<const AnyRef*>(from);
            *static_cast<AnyRef*>(to) = relink ? relink(original) : original;
            break;
        }
        default: CopyBytes(to, from, type.size);
    }
}

}  // namespace

void CopyValue(const Type& type, void* to, const void* from, Relink relink) { Copy(type, to, from, relink); }

void CopyFields(const Record& record, void* to, const void* from, Relink relink) {
    for (const Field& field : record.fields) Copy(*field.type, field.In(to), field.In(from), relink);
}
