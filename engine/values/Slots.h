#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace detail {

/// The order and the hash index of an OrderedMap: all that is the same for every type. It does not own the entries.
class Slots {
public:
    static constexpr uint32_t kNone = UINT32_MAX;

    Slots();
    ~Slots();

    size_t Count() const { return _count; }
    void* EntryIn(uint32_t slot) const { return _slots[slot].entry; }
    void* Last() const;

    /// The first slot in use that is not before this one.
    uint32_t UsedFrom(uint32_t slot) const {
        while (slot < _slots.size() && !_slots[slot].entry) ++slot;
        return slot < _slots.size() ? slot : kNone;
    }
    template <class Matches> uint32_t Find(uint32_t hash, Matches matches) const {
        if (_count == 0) return kNone;
        uint32_t slot = _buckets[BucketOf(hash)];
        while (slot != kNone && !(_slots[slot].hash == hash && matches(slot))) slot = _slots[slot].next;
        return slot;
    }

    void Add(uint32_t hash, void* entry);
    /// Answers the entry that was in it.
    void* Free(uint32_t slot);
    void Swap(Slots& other) noexcept;

private:
    struct Slot {
        void* entry;  // null in a free slot
        uint32_t hash;
        uint32_t next;  // in its bucket, or among the free ones
    };

    size_t BucketOf(uint32_t hash) const { return hash & (_buckets.size() - 1); }
    void Link(uint32_t slot);

    std::vector<Slot> _slots;
    std::vector<uint32_t> _buckets;  // as many as a power of two
    uint32_t _lastFreed = kNone;
    uint32_t _count = 0;
};

/// Shows whole entries, or their keys.
template <class Entry, class Shown = Entry> class SlotIterator {
public:
    using iterator_category = std::forward_iterator_tag;
    using difference_type = std::ptrdiff_t;
    using value_type = std::remove_const_t<Shown>;
    using pointer = Shown*;
    using reference = Shown&;

    SlotIterator() = default;
    SlotIterator(const Slots& slots, uint32_t from) : _slots(&slots), _slot(slots.UsedFrom(from)) {}
    template <class Other> SlotIterator<Entry, Other> Showing() const { return {*_slots, _slot}; }

    Shown& operator*() const {
        Entry& entry = *static_cast<Entry*>(_slots->EntryIn(_slot));
        if constexpr (std::is_same_v<Entry, Shown>) {
            return entry;
        } else {
            return entry.first;
        }
    }
    Shown* operator->() const { return &**this; }
    SlotIterator& operator++() {
        _slot = _slots->UsedFrom(_slot + 1);
        return *this;
    }
    SlotIterator operator++(int) { return std::exchange(*this, {*_slots, _slot + 1}); }
    bool operator==(const SlotIterator& other) const { return _slot == other._slot; }

private:
    const Slots* _slots = nullptr;
    uint32_t _slot = Slots::kNone;
};

/// Random for each process, so that nobody outside can choose keys that share a bucket. No walk depends on it.
struct HashSecret {
    HashSecret();
    uint64_t mask, factor;
};
extern const HashSecret kHashSecret;

inline uint64_t Mixed(uint64_t bits) {
    __extension__ using Product = unsigned __int128;
    const Product product = Product{bits ^ kHashSecret.mask} * kHashSecret.factor;
    return uint64_t(product) ^ uint64_t(product >> 64);
}
uint64_t HashOfText(std::string_view text);

template <class Key> uint32_t HashOf(const Key& key) {
    if constexpr (std::is_class_v<Key> && std::is_convertible_v<const Key&, std::string_view>) {
        return uint32_t(HashOfText(key));
    } else if constexpr (requires { key.second; }) {
        return uint32_t(Mixed(uint64_t{HashOf(key.first)} << 32 | HashOf(key.second)));
    } else {
        return uint32_t(Mixed(std::hash<Key>()(key)));  // a number's is itself
    }
}

[[noreturn]] void ThrowMissingKey();

}  // namespace detail
