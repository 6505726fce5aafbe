#include "engine/values/Slots.h"

#include <algorithm>
#include <cstring>
#include <random>
#include <stdexcept>

namespace detail {

namespace {

uint64_t Draw() {
    std::random_device chance;
    return uint64_t{chance()} << 32 | chance() | 1;  // odd, so that no bit is lost in a product
}

template <class Word> uint64_t WordAt(const char* text) {
    Word word;
    std::memcpy(&word, text, sizeof word);
    return word;
}

/// All of a text of up to eight bytes.
uint64_t ShortText(std::string_view text) {
    if (text.size() >= 4) return WordAt<uint32_t>(text.data()) << 32 | WordAt<uint32_t>(text.data() + text.size() - 4);
    uint64_t word = 0;
    for (const char letter : text) word = word << 8 | uint8_t(letter);
    return word;
}

}  // namespace

// Before all other globals, of which many are maps.
[[gnu::init_priority(101)]] const HashSecret kHashSecret;

HashSecret::HashSecret() : mask(Draw()), factor(Draw()) {}

uint64_t HashOfText(std::string_view text) {
    uint64_t hash = text.size();
    std::string_view rest = text;
    for (; rest.size() > 8; rest.remove_prefix(8)) hash = Mixed(hash ^ WordAt<uint64_t>(rest.data()));
    return Mixed(hash ^ (text.size() < 8 ? ShortText(text) : WordAt<uint64_t>(text.data() + text.size() - 8)));
}

Slots::Slots() = default;
Slots::~Slots() = default;

void* Slots::Last() const {
    const auto last = std::find_if(_slots.rbegin(), _slots.rend(), [](const Slot& slot) { return slot.entry; });
    if (last == _slots.rend()) throw std::out_of_range("the map is empty");
    return last->entry;
}

void Slots::Add(uint32_t hash, void* entry) {
    if (_count == _buckets.size()) {
        _buckets.assign(std::max<size_t>(8, _buckets.size() * 2), kNone);
        for (uint32_t slot = UsedFrom(0); slot != kNone; slot = UsedFrom(slot + 1)) Link(slot);
    }
    uint32_t slot = _lastFreed;
    if (slot == kNone) {
        slot = uint32_t(_slots.size());
        _slots.emplace_back();
    } else {
        _lastFreed = _slots[slot].next;
    }
    _slots[slot] = {entry, hash, kNone};
    Link(slot);
    ++_count;
}

void* Slots::Free(uint32_t slot) {
    uint32_t* link = &_buckets[BucketOf(_slots[slot].hash)];
    while (*link != slot) link = &_slots[*link].next;
    *link = std::exchange(_slots[slot].next, _lastFreed);
    _lastFreed = slot;
    void* entry = std::exchange(_slots[slot].entry, nullptr);
    if (--_count == 0) {
        _slots.clear();
        _lastFreed = kNone;
    }
    return entry;
}

void Slots::Swap(Slots& other) noexcept {
    _slots.swap(other._slots);
    _buckets.swap(other._buckets);
    std::swap(_lastFreed, other._lastFreed);
    std::swap(_count, other._count);
}

void Slots::Link(uint32_t slot) { _slots[slot].next = std::exchange(_buckets[BucketOf(_slots[slot].hash)], slot); }

void ThrowMissingKey() { throw std::out_of_range("the map has no such key"); }

}  // namespace detail
