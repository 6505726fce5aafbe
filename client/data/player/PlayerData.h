#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/data/player/SubPlayerData.h"
#include "client/net/records/Profile.h"
#include "client/net/records/SpecialProduct.h"
#include "client/net/records/User.h"
#include "engine/values/DateTime.h"

class AssetCountable;

/// Who has logged in, when and where.
struct PlayerIdentity {
    static constexpr char DefaultServerCode[] = "DEV";
    static constexpr char DefaultMarketPlatformTypeName[] = "Unified";

    int64_t uid = 0;
    std::string sessionKey;    // never log it; the XML leaves it out
    DateTime createdDateTime;  // of this login
    DateTime accountCreatedDateTime;
    int32_t createdServerUtcOffsetMin = 0;  // of the server on which he was created; his days and weeks follow it
    int32_t createdSeed = 0;
    std::string clientVersion, language, createdCountry;
    std::string createdServerCode = DefaultServerCode;
    std::string marketPlatformTypeName = DefaultMarketPlatformTypeName;

    FIELDS(PlayerIdentity, uid, createdDateTime, accountCreatedDateTime, createdServerUtcOffsetMin, createdSeed,
           clientVersion, language, createdCountry, createdServerCode, marketPlatformTypeName);
};

/// What the server knows of a player, in one store for each area. A login builds it and later answers patch it.
class PlayerData : public PlayerIdentity, public Tracked, public std::enable_shared_from_this<PlayerData> {
public:
    /// With all its stores filled, linked and subscribed. Null without a table.
    static std::shared_ptr<PlayerData> Create(PlayerIdentity identity, std::shared_ptr<const Table> table);
    static std::string Make_Nickname(int64_t uid);

    /// Blank, for a reader to fill: no pass has run.
    PlayerData();
    PlayerData(const PlayerData&) = delete;

    /// Throws std::out_of_range for a class without a STORE line.
    template <class Store> Store& Get() { return static_cast<Store&>(*_stores.at(StoreClass::IndexOf<Store>())); }
    template <class Store> const Store& Get() const { return const_cast<PlayerData*>(this)->Get<Store>(); }

    /// A record, store or table row of this player that stays readable after a new login or a reset. Null for null.
    template <class T> std::shared_ptr<T> Keep(T* record) const {
        return record ? std::shared_ptr<T>(shared_from_this(), record) : nullptr;
    }

    // The passes over all stores. An error ends one; a store that answers false doesn't.

    /// The next two, but only once.
    void Contract();
    void Contract_PlayerData();
    void Contract_Data();
    void Contract_Event();
    bool AddDataFromTable(const Table& newer);
    bool LateUpdateTable_SubPlayerData();

    std::string ServerId() const { return createdServerCode + "_" + marketPlatformTypeName; }
    bool IsJapanLaw() const { return isForceJapanLaw || createdCountry == "JP"; }
    TimeSpan CreatedServerUtcOffset() const { return {0, createdServerUtcOffsetMin, 0}; }
    /// By that offset. DateTime::kMin stays.
    DateTime ToLocalTime(DateTime utc) const;

    void Apply_Nickname(std::string newNickname) { nickname = std::move(newNickname); }
    std::shared_ptr<AssetCountable> Get_NicknameChangeCost() const;

    /// The running offer that ends first. Normal packages count only beside a map of another kind.
    std::optional<SpecialProduct> CheckTimeLimitPackage() const;

    // For debugging: the fields that the player and his stores describe.

    std::string Create_PlayerDataXmlString() const;
    /// With his tables. `isReadBack` answers the text of a copy that is read from it, which should be the same.
    std::string Create_PlayerDataXmlString_for_Compare(bool withIndent, bool isReadBack) const;
    /// Appends a line for each record, list and map below the value.
    static void Check_SerializableFields(const Type& type, const void* value, std::string& lines,
                                         const std::string& parentName);

    std::shared_ptr<const Table> table;
    std::string tableVersion;
    std::string nickname, friendCode, lastConnectionCountry;
    bool isForceJapanLaw = false;
    Profile profile;
    Service service;
    int64_t chatBlockedAt = 0;
    int32_t usedCheatActionCount = 0;

    int32_t symbolRank = 0, symbolScore = 0;
    int64_t symbolEndTime = 0;  // Unix milliseconds

    std::optional<SpecialProducts> timeLimitPackage, jumpingPackage, weeklyPackage, summonFestivalPackage,
        normalPackage;
    int64_t jumpingPackageKey = 0;

    // What the main menu shall pop up next
    bool showJumpingPackage = false, showJumpingOpenEgg = false, showTimeLimitPackage = false, showRunePackage = false;
    eReviewType showReviewType = eReviewType::Max;

    /// In the order of StoreClass::All.
    struct Stores : std::vector<std::unique_ptr<SubPlayerData>> {};

private:
    void RunPass(void (SubPlayerData::*pass)());

    Stores _stores;  // after `table`, so that they go before it
    bool _isContracted = false;

    FIELDS(PlayerData, tableVersion, nickname, friendCode, lastConnectionCountry, isForceJapanLaw, profile, service,
           chatBlockedAt, usedCheatActionCount, symbolRank, symbolScore, symbolEndTime, timeLimitPackage,
           jumpingPackage, weeklyPackage, summonFestivalPackage, normalPackage, jumpingPackageKey, showJumpingPackage,
           showJumpingOpenEgg, showTimeLimitPackage, showRunePackage, showReviewType, _stores);
};

/// A record with a field for each store.
template <> struct TypeOf<PlayerData::Stores> {
    static const Type kValue;
};
