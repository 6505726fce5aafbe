/*
 * Builds a player's data and runs passes over its stores. The constructor makes one blank store
 * for each registered class; Create then sets identity and table before the first pass, because
 * stores can reach both through their back pointer, and runs the event pass last. Prices, local
 * times and the next offer are worked out on demand and change nothing.
 */
#include "client/data/player/PlayerData.h"

#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/Table.h"

PlayerData::PlayerData() {
    for (const StoreClass* storeClass : StoreClass::All()) _stores.emplace_back(storeClass->make())->playerData = this;
}

std::shared_ptr<PlayerData> PlayerData::Create(PlayerIdentity identity, std::shared_ptr<const Table> table) {
    if (!table) return nullptr;
    auto player = std::make_shared<PlayerData>();
    // Assigns just the base part, so the stores made by the constructor stay. From here on
    // `identity` is moved from, and its values are read from the player.
    static_cast<PlayerIdentity&>(*player) = std::move(identity);
    player->table = std::move(table);
    player->tableVersion = player->table->tableVersion;
    player->lastConnectionCountry = player->createdCountry;
    player->nickname = Make_Nickname(player->uid);

    player->RunPass(&SubPlayerData::SetInitialData);
    player->Contract_PlayerData();
    player->Contract_Data();
    player->RunPass(&SubPlayerData::LateSetInitialData);
    player->Contract_Event();
    return player;
}

std::string PlayerData::Make_Nickname(int64_t uid) { return "Player" + std::to_string(uid); }

void PlayerData::RunPass(void (SubPlayerData::*pass)()) {
    for (const auto& store : _stores) (*store.*pass)();
}

void PlayerData::Contract() {
    if (_isContracted) return;
    Contract_PlayerData();
    Contract_Data();
    // Set after both passes, so that a call that threw can be made again.
    _isContracted = true;
}

void PlayerData::Contract_PlayerData() { RunPass(&SubPlayerData::Contract_PlayerData); }
void PlayerData::Contract_Data() { RunPass(&SubPlayerData::Contract_Data); }
void PlayerData::Contract_Event() { RunPass(&SubPlayerData::Contract_Event); }

bool PlayerData::AddDataFromTable(const Table& newer) {
    bool haveAll = true;
    // `&=` doesn't stop at the first false, so every store gets the newer table.
    for (const auto& store : _stores) haveAll &= store->AddDataFromTable(newer);
    return haveAll;
}

bool PlayerData::LateUpdateTable_SubPlayerData() {
    bool haveAll = true;
    for (const auto& store : _stores) haveAll &= store->LateUpdateTable();
    return haveAll;
}

DateTime PlayerData::ToLocalTime(DateTime utc) const { return TimeUtil::ToLocalTime(utc, CreatedServerUtcOffset()); }

// Needs `table`, which is null in a player that was only constructed.
std::shared_ptr<AssetCountable> PlayerData::Get_NicknameChangeCost() const {
    return AssetCountable::Create_Asset(AssetId::Asset_Gem, table->Get_ConfigInt(ConfigId::PlayerNicknameChangeCost),
                                        *this);
}

std::optional<SpecialProduct> PlayerData::CheckTimeLimitPackage() const {
    // As designed: normal packages count only beside others.
    if (!timeLimitPackage && !jumpingPackage && !weeklyPackage && !summonFestivalPackage) return std::nullopt;

    const int64_t now = JTimer::Instance()->Get_UTCNow().UnixMilliseconds();
    const SpecialProduct* first = nullptr;
    for (const auto* offers :
         {&timeLimitPackage, &jumpingPackage, &weeklyPackage, &summonFestivalPackage, &normalPackage}) {
        if (!*offers) continue;
        for (const auto& [id, offer] : **offers) {
            if (offer.state != int32_t(SpecialProduct::eState::Progress)) continue;
            // With now at 1000 and offers at 900, 1500 and 1200, the first has passed and 1200
            // replaces 1500. On a tie the offer met earlier stays, so the order of the maps above
            // decides between kinds.
            if (offer.openingSec > now && (!first || offer.openingSec < first->openingSec)) first = &offer;
        }
    }
    return first ? std::optional(*first) : std::nullopt;
}
