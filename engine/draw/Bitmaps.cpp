/*
 * Keeps bitmaps in a table of slots and gives out handles of slot and serial. A handle counts only
 * while its serial equals that of the slot, so a slot can be filled again without old handles
 * reaching the new bitmap. What is freed by hand waits until the next frame begins, since drawing
 * commands hold bare pointers. What may expire goes in sweeps, which compare the frame of its last
 * use with the present one.
 */
#include "engine/draw/Bitmaps.h"

#include <utility>

namespace detail {
namespace {

constexpr uint32_t kFramesBetweenSweeps = 64;
/// Above this many, what expires goes as soon as a frame has done without it.
constexpr int64_t kPlentyOfPixels = 48'000'000;

struct Slot {
    std::shared_ptr<Bitmap> bitmap;  // paintings that are not finished share their sources
    uint32_t serial = 0, lastUse = 0;
    bool expires = false;
};

struct Store {
    std::vector<Slot> slots;
    std::vector<uint32_t> freeSlots;
    std::vector<std::shared_ptr<Bitmap>> leaving;  // the frame's list may still point to them
    int64_t expiringPixels = 0;
    uint32_t frame = 0;
} store;

uint32_t lastSerial = 0;  // never begins anew, so that no old handle means a new picture

Slot* Find(const Picture& picture) {
    if (picture.serial == 0 || picture.slot >= store.slots.size()) return nullptr;
    Slot& slot = store.slots[picture.slot];
    return slot.serial == picture.serial ? &slot : nullptr;
}

std::shared_ptr<Bitmap> Vacate(Slot& slot) {
    // Takes off the same area that LetExpire added, and must do so before the slot is emptied.
    if (slot.expires) store.expiringPixels -= slot.bitmap->Whole().Area();
    store.freeSlots.push_back(uint32_t(&slot - store.slots.data()));
    return std::exchange(slot, {}).bitmap;
}

void FreeUnusedFor(uint32_t frames) {
    for (Slot& slot : store.slots) {
        if (slot.expires && store.frame - slot.lastUse > frames) Vacate(slot);
    }
}

}  // namespace

Picture Bitmaps::Add(int32_t width, int32_t height, Bitmap::Recipe recipe) {
    if (store.freeSlots.empty()) {
        store.freeSlots.push_back(uint32_t(store.slots.size()));
        store.slots.emplace_back();
        store.freeSlots.reserve(store.slots.capacity());  // a sweep in a steady frame must not allocate
    }
    const uint32_t index = store.freeSlots.back();
    store.freeSlots.pop_back();
    Slot& slot = store.slots[index];
    slot = {std::make_shared<Bitmap>(width, height, std::move(recipe)), ++lastSerial, store.frame};
    // The size comes from the bitmap, which may have cut what was asked for.
    return {.width = slot.bitmap->Width(), .height = slot.bitmap->Height(), .slot = index, .serial = slot.serial};
}

Picture Bitmaps::LetExpire(const Picture& picture) {
    Slot* slot = Find(picture);
    // The exchange makes a second call for the same picture add nothing to the count.
    if (slot && !std::exchange(slot->expires, true)) store.expiringPixels += slot->bitmap->Whole().Area();
    return picture;
}

Bitmap* Bitmaps::Use(const Picture& picture) {
    Slot* slot = Find(picture);
    if (!slot) return nullptr;
    slot->lastUse = store.frame;
    return slot->bitmap.get();
}

void Bitmaps::Free(const Picture& picture) {
    if (Slot* slot = Find(picture)) store.leaving.push_back(Vacate(*slot));
}

void Bitmaps::BeginFrame() {
    store.leaving.clear();
    ++store.frame;
    if (store.expiringPixels > kPlentyOfPixels) {
        FreeUnused();
    } else if (store.frame % kFramesBetweenSweeps == 0) {
        // Last used in frame 10, a picture is 566 frames old at the sweep of frame 576 and stays;
        // at 640 it is 630 old and goes.
        FreeUnusedFor(kFramesKept);
    }
}

void Bitmaps::FreeUnused() { FreeUnusedFor(1); }

void Bitmaps::FreeAll() { store = {}; }

}  // namespace detail

Picture::operator bool() const { return detail::Find(*this) != nullptr; }

Picture Picture::Part(int32_t x, int32_t y, int32_t partWidth, int32_t partHeight) const {
    // If this picture begins at 10 in its bitmap and is 20 wide, a part from 15 with width 10 is
    // 25 to 35 there, cut to 25 to 30.
    const detail::Box part = detail::Box{x, y, x + partWidth, y + partHeight}.Moved(left, top) & detail::PartOf(*this);
    if (part.IsEmpty()) return {};
    return {part.Width(), part.Height(), part.left, part.top, slot, serial};
}
