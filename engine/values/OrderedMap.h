#pragma once

#include <initializer_list>
#include <utility>

#include "engine/base/Fields.h"
#include "engine/values/Slots.h"

/// A map that is walked in the order in which its keys came, except that a new key takes the place that was freed
/// last. Entries never move, and may be added and removed during a walk. Keys are texts, integers, enumerations,
/// pointers, pairs of these, or whatever has a std::hash.
template <class Key, class Value> class OrderedMap {
public:
    using value_type = std::pair<const Key, Value>;
    using iterator = detail::SlotIterator<value_type>;
    using const_iterator = detail::SlotIterator<const value_type>;
    /// What a key is looked up by: a text needs no std::string.
    using KeyView = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, const Key&>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const auto& [key, value] : entries) Add(key, value);
    }
    OrderedMap(const OrderedMap& other) {
        for (const auto& [key, value] : other) Add(key, value);
    }
    OrderedMap(OrderedMap&& other) noexcept { _slots.Swap(other._slots); }
    OrderedMap& operator=(OrderedMap other) noexcept {
        _slots.Swap(other._slots);
        return *this;
    }
    ~OrderedMap() { clear(); }

    /// Null when there is none.
    Value* Find(KeyView key) { return ValueIn(SlotOf(key)); }
    const Value* Find(KeyView key) const { return ValueIn(SlotOf(key)); }
    bool Contains(KeyView key) const { return SlotOf(key) != detail::Slots::kNone; }
    /// Throws std::out_of_range when there is none.
    Value& At(KeyView key) { return Required(Find(key)); }
    const Value& At(KeyView key) const { return Required(Find(key)); }
    Value ValueOr(KeyView key, Value fallback = {}) const {
        const Value* found = Find(key);
        return found ? *found : fallback;
    }

    /// Found or made.
    Value& operator[](KeyView key) {
        Value* found = Find(key);
        return found ? *found : Insert(new value_type{Key(key), Value()});
    }
    /// Null, and nothing is changed, when the key is there already.
    Value* Add(KeyView key, Value value) {
        return Contains(key) ? nullptr : &Insert(new value_type{Key(key), std::move(value)});
    }
    /// False when there was none.
    bool Remove(KeyView key) {
        const uint32_t slot = SlotOf(key);
        if (slot == detail::Slots::kNone) return false;
        delete static_cast<value_type*>(_slots.Free(slot));
        return true;
    }
    void clear() {
        detail::Slots gone;
        gone.Swap(_slots);
        for (iterator entry(gone, 0); entry != iterator(); ++entry) delete &*entry;
    }

    size_t size() const { return _slots.Count(); }
    bool empty() const { return size() == 0; }
    iterator begin() { return {_slots, 0}; }
    iterator end() { return {}; }
    const_iterator begin() const { return {_slots, 0}; }
    const_iterator end() const { return {}; }
    /// The last entry of a walk. The map must not be empty.
    const value_type& back() const { return *static_cast<const value_type*>(_slots.Last()); }

    /// The same keys with the same values, in whatever order.
    bool operator==(const OrderedMap& other) const {
        for (const auto& [key, value] : other) {
            if (const Value* own = Find(key); !own || !(*own == value)) return false;
        }
        return size() == other.size();
    }

private:
    value_type& EntryIn(uint32_t slot) const { return *static_cast<value_type*>(_slots.EntryIn(slot)); }
    Value* ValueIn(uint32_t slot) const { return slot == detail::Slots::kNone ? nullptr : &EntryIn(slot).second; }
    uint32_t SlotOf(KeyView key) const {
        return _slots.Find(detail::HashOf(key), [&](uint32_t slot) { return EntryIn(slot).first == key; });
    }
    Value& Insert(value_type* entry) {
        _slots.Add(detail::HashOf(entry->first), entry);
        return entry->second;
    }
    template <class Found> static Found& Required(Found* found) {
        if (!found) detail::ThrowMissingKey();
        return *found;
    }

    detail::Slots _slots;
};

template <class Key, class Value> struct TypeOf<OrderedMap<Key, Value>> {
    using Map = OrderedMap<Key, Value>;

    static void* Entry(void* map, std::string_view keyText) {
        std::remove_cvref_t<typename Map::KeyView> key{};
        return ParseValue(keyText, key) ? &(*static_cast<Map*>(map))[key] : nullptr;
    }
    static void ForEach(const void* map, void* context, Type::EntryVisitor visit) {
        for (const auto& [key, value] : *static_cast<const Map*>(map)) visit(context, &key, &value);
    }

    static constexpr Type kValue = {.kind = Type::Kind::Map,
                                    .identity = kIdentity<Map>,
                                    .element = &kType<Value>,
                                    .key = &kType<Key>,
                                    .count = [](const void* map) { return static_cast<const Map*>(map)->size(); },
                                    .resize = [](void* map, size_t) { static_cast<Map*>(map)->clear(); },
                                    .entry = Entry,
                                    .forEach = ForEach};
};
