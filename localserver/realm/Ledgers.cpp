/*
 * Places one record of each registered kind side by side in a single block of bytes, and makes,
 * copies and destroys them through the function pointers of their kinds. Kinds register before
 * `main`; the first use of the layout then fixes their order and offsets for good, so no `Ledgers`
 * may be made earlier.
 */
#include "localserver/realm/Ledgers.h"

#include <algorithm>
#include <cassert>

namespace {

/// Complete before `main`.
std::vector<LedgerKind*>& RegisteredKinds() {
    static std::vector<LedgerKind*> kinds;
    return kinds;
}

struct Layout {
    std::vector<LedgerKind*> kinds;  // by name
    size_t size = 0;
    Record record{.name = "Ledgers"};

    Layout() : kinds(RegisteredKinds()) {
        constexpr size_t kAlignment = alignof(std::max_align_t);
        // Registration order can depend on how the program is linked; names give the same order
        // every time.
        std::ranges::sort(kinds, {}, &LedgerKind::name);
        for (LedgerKind* kind : kinds) {
            kind->offset = ptrdiff_t(size);
            // Rounds up so that the next record is aligned: with an alignment of 16, a size of 40
            // takes 48.
            size += (kind->size + kAlignment - 1) / kAlignment * kAlignment;
            record.fields.push_back({kind->name, kind->offset, kind->type});
        }
    }
};

const Layout& TheLayout() {
    static const Layout layout;
    return layout;
}

}  // namespace

const Record& TypeOf<Ledgers>::Fields() { return TheLayout().record; }

void Ledgers::Register(LedgerKind& kind) { RegisteredKinds().push_back(&kind); }

Ledgers::Ledgers() : _block(std::make_unique<std::byte[]>(TheLayout().size)) {
    for (const LedgerKind* kind : TheLayout().kinds) kind->make(At(kind->offset));
}

Ledgers::Ledgers(const Ledgers& other) : _block(std::make_unique<std::byte[]>(TheLayout().size)) {
    for (const LedgerKind* kind : TheLayout().kinds) kind->copy(At(kind->offset), other.At(kind->offset));
}

// Taken by value, this serves copy and move alike, and the old records go with the parameter.
Ledgers& Ledgers::operator=(Ledgers other) noexcept {
    std::swap(_block, other._block);
    return *this;
}

Ledgers::~Ledgers() {
    // A moved-from object has no records left. Otherwise they must be destroyed by hand, since the
    // block itself is only bytes.
    if (!_block) return;
    for (const LedgerKind* kind : TheLayout().kinds) kind->destroy(At(kind->offset));
}

void Ledgers::CatchUp(Account& account) {
    for (const LedgerKind* kind : TheLayout().kinds) {
        if (kind->catchUp) kind->catchUp(At(kind->offset), account);
    }
}

void Ledgers::Welcome(Account& account, ResLogin& answer) {
    for (const LedgerKind* kind : TheLayout().kinds) {
        if (kind->welcome) kind->welcome(At(kind->offset), account, answer);
    }
}

void Ledgers::Tell(const Account& account, ResUpdateBasic& answer) const {
    for (const LedgerKind* kind : TheLayout().kinds) {
        if (kind->tell) kind->tell(At(kind->offset), account, answer);
    }
}
