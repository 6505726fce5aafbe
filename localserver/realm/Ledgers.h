#pragma once

#include <memory>
#include <stdexcept>

#include "engine/base/Fields.h"

struct Account;
struct ResLogin;
struct ResUpdateBasic;

/// `LEDGER(StageLedger);` in an area's source gives every account one more record that only this area knows, as
/// `account.Of<StageLedger>()`. It is a struct with FIELDS, and may have any of
/// - `void CatchUp(Account&)`: books what time has done since the player's last command;
/// - `void Welcome(Account&, ResLogin&)`: adds its part to the login;
/// - `void Tell(const Account&, ResUpdateBasic&) const`: adds red dots and offers to every answer.
/// They run in the order of the ledgers' names.
#define LEDGER(Struct) static const LedgerLine<Struct> kLedger##Struct(#Struct)

struct LedgerKind {
    std::string_view name;
    const Type* type;
    size_t size;
    void (*make)(void* place);
    void (*copy)(void* place, const void* from);
    void (*destroy)(void* ledger);
    void (*catchUp)(void* ledger, Account&);  // these three may be null
    void (*welcome)(void* ledger, Account&, ResLogin&);
    void (*tell)(const void* ledger, const Account&, ResUpdateBasic&);
    ptrdiff_t offset = -1;  // within all ledgers of an account
};

/// One of each kind, side by side in one block.
class Ledgers {
public:
    Ledgers();
    Ledgers(const Ledgers& other);
    Ledgers(Ledgers&& other) noexcept = default;
    Ledgers& operator=(Ledgers other) noexcept;
    ~Ledgers();

    /// Before `main`.
    static void Register(LedgerKind& kind);

    void CatchUp(Account& account);
    void Welcome(Account& account, ResLogin& answer);
    void Tell(const Account& account, ResUpdateBasic& answer) const;

    /// Throws for a struct without a LEDGER line.
    template <class T> T& Of() const;
    void* At(ptrdiff_t offset) const { return _block.get() + offset; }
    /// As they begin.
    void Reset() { *this = Ledgers(); }

private:
    std::unique_ptr<std::byte[]> _block;  // null once it was moved from
};

template <class T> class LedgerLine {
public:
    explicit LedgerLine(std::string_view name) {
        static_assert(alignof(T) <= alignof(std::max_align_t));
        kind = {.name = name,
                .type = &kType<T>,
                .size = sizeof(T),
                .make = [](void* place) { new (place) T(); },
                .copy = [](void* place, const void* from) { new (place) T(*static_cast<const T*>(from)); },
                .destroy = [](void* ledger) { static_cast<T*>(ledger)->~T(); }};
        if constexpr (requires(T& it, Account& account) { it.CatchUp(account); }) {
            kind.catchUp = [](void* ledger, Account& account) { static_cast<T*>(ledger)->CatchUp(account); };
        }
        if constexpr (requires(T& it, Account& account, ResLogin& answer) { it.Welcome(account, answer); }) {
            kind.welcome = [](void* it, Account& account, ResLogin& answer) {
                static_cast<T*>(it)->Welcome(account, answer);
            };
        }
        if constexpr (requires(const T& it, const Account& account, ResUpdateBasic& answer) {
                          it.Tell(account, answer);
                      }) {
            kind.tell = [](const void* it, const Account& account, ResUpdateBasic& answer) {
                static_cast<const T*>(it)->Tell(account, answer);
            };
        }
        Ledgers::Register(kind);
    }

    static inline LedgerKind kind = {};
};

template <class T> T& Ledgers::Of() const {
    const ptrdiff_t offset = LedgerLine<T>::kind.offset;
    if (offset < 0) throw std::logic_error(TypeName(typeid(T)) + " has no LEDGER line");
    return *static_cast<T*>(At(offset));
}

/// In JSON it is a record with a field for each kind.
template <> struct TypeOf<Ledgers> {
    static const Record& Fields();
    static constexpr Type kBlock = {.kind = Type::Kind::Record, .identity = kIdentity<Ledgers>, .record = Fields};
    static constexpr Type kValue = {
        .kind = Type::Kind::Optional,
        .identity = kIdentity<Ledgers>,
        .element = &kBlock,
        .count = [](const void*) -> size_t { return 1; },
        .resize = [](void* ledgers, size_t) { static_cast<Ledgers*>(ledgers)->Reset(); },
        .at = [](void* ledgers, size_t) { return static_cast<Ledgers*>(ledgers)->At(0); },
    };
};
