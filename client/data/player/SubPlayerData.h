#pragma once

#include "engine/base/Event.h"
#include "engine/base/Fields.h"

class PlayerData;
class Table;

/// `STORE(SubPlayerData_Basic);` in its source gives every player one.
#define STORE(Class) static const StoreClass kStoreClass##Class(std::type_identity<Class>{}, #Class)

/// One area of a player's data. Each pass runs over all stores, in the order of their names, before the next begins: so
/// a store may read what an earlier pass has made, or an earlier store. A pass may come more than once.
class SubPlayerData : public Tracked {
public:
    SubPlayerData() = default;
    SubPlayerData(const SubPlayerData&) = delete;
    virtual ~SubPlayerData() = default;

    // The passes that make a player, in their order. All stores and `playerData` are there before the first.

    virtual void SetInitialData() {}
    /// Hands the player down to the records.
    virtual void Contract_PlayerData() {}
    /// Links the records to each other and to the tables.
    virtual void Contract_Data() {}
    virtual void LateSetInitialData() {}
    /// Subscribes to other stores.
    virtual void Contract_Event() {}

    // The passes for tables that are newer than the data. Point only into `playerData->table`, which lives long enough.

    virtual bool AddDataFromTable(const Table&) { return true; }
    virtual bool AutoMigration(const Table& /*current*/, const Table& /*after*/) { return true; }
    virtual bool LateUpdateTable() { return true; }

protected:
    PlayerData* playerData = nullptr;  // the owner

private:
    friend class PlayerData;
    FIELDS(SubPlayerData);
};

/// For a pass that may come again: `SubscribeOnce(gold->OnApplied_CountChanged, {this, &Store::Refresh})`.
template <class... Args>
void SubscribeOnce(const Event<Args...>& event, const std::type_identity_t<Callback<Args...>>& handler) {
    event.Remove(handler);
    event.Add(handler);
}

/// What STORE registers.
class StoreClass {
public:
    static constexpr size_t kNoIndex = SIZE_MAX;

    template <std::derived_from<SubPlayerData> Store>
    StoreClass(std::type_identity<Store>, std::string_view className)
        : name(className),
          make([]() -> SubPlayerData* { return new Store; }),
          held{.kind = Type::Kind::Optional,
               .identity = kIdentity<Store>,
               .element = &kType<Store>,
               .count = [](const void*) -> size_t { return 1; },
               .resize = [](void*, size_t) {},
               .at = [](void* holder, size_t) -> void* { return static_cast<Store*>(HeldBy(holder)); }},
          _index(indexOf<Store>) {
        Register();
    }

    /// By name.
    static std::span<const StoreClass* const> All();
    /// Its place among these.
    template <class Store> static size_t IndexOf() { return indexOf<Store>; }

    std::string_view name;
    SubPlayerData* (*make)();
    Type held;  // describes a `unique_ptr<SubPlayerData>` that holds one

private:
    template <class Store> static inline constinit size_t indexOf = kNoIndex;
    static SubPlayerData* HeldBy(void* holder);
    void Register();

    size_t& _index;
};
