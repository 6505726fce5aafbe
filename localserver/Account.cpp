/*
 * Keeps the books of one player: what he owns, pays, receives and earns as time passes. Give finds
 * the item's row, and its type decides which record grows. Count and Pay see an asset through
 * PursesOf, so that one split over two purses acts as a single sum. CatchUp charges energies,
 * drops expired mail and books income, which goes through Give as well. Tables and clock come from
 * the realm, so its pointer must be set before these are called.
 */
#include "localserver/Account.h"

#include <algorithm>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/people/SubTable_Profile.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/data/tables/system/SubTable_Contents.h"
#include "engine/formats/Json.h"
#include "engine/values/Numbers.h"
#include "localserver/Realm.h"

namespace {

constexpr int32_t kDaysOfMail = 30;

// Each item is earned at the rate of the world beside it. All but gold also need the ancient ruins
// to be open.
constexpr std::pair<int32_t, const char*> kIncomes[] = {
    {AssetItemId::Gold, WorldId::Campaign},
    {AssetItemId::AssetRuneShieldNeutralId, WorldId::AncientRuin_Neutral},
    {AssetItemId::AssetRuneShieldFireId, WorldId::AncientRuin_Fire},
    {AssetItemId::AssetRuneShieldWaterId, WorldId::AncientRuin_Water},
    {AssetItemId::AssetRuneShieldTreeId, WorldId::AncientRuin_Tree},
};

template <class T> void AddOnce(std::vector<T>& list, T value) {
    if (std::ranges::find(list, value) == list.end()) list.push_back(std::move(value));
}

// An item's row refers to a row of another table. A missing one throws here, so that callers can
// use the reference without a check.
template <class Row> const Row& RowOf(const SubTableItem_Item& item) {
    const Row* row = item.GetTable<Row>();
    if (!row) throw TableError(fmt::format("No table defines the item {}", item.id));
    return *row;
}

// The name is written each time, so that a record which this very lookup creates carries it too.
template <class Info> Info& Entry(OrderedMap<std::string, Info>& assets, std::string_view assetId) {
    Info& asset = assets[assetId];
    asset.name = assetId;
    return asset;
}

/// Those that hold its amount, in the order in which they are spent.
std::vector<std::string_view> PursesOf(const Table& tables, std::string_view assetId) {
    // An asset without a split is its own only purse. Order matters: Pay empties the first before
    // it touches the second, and Give adds to the first.
    const auto* row = tables.Get<SubTable_AssetMoney>().Get_Item(assetId);
    if (!row || row->colonyAssetId.empty()) return {assetId};
    return {row->colonyAssetId, row->colonyAssetId2};
}

// A stored cap of 0 stands for the table's, so the first raise starts from there: with 50 in the
// table, a count of 10 stores 60, and the next one 70. An asset in neither table is left alone.
void RaiseCap(Account& account, std::string_view assetId, int64_t count) {
    if (const auto* energy = account.Tables().Get<SubTable_AssetEnergy>().Get_Item(assetId)) {
        int64_t& cap = Entry(account.energies, assetId).maxCount;
        cap = (cap > 0 ? cap : energy->maxCountByTime) + count;
    } else if (const auto* money = account.Tables().Get<SubTable_AssetMoney>().Get_Item(assetId)) {
        BigInt& cap = Entry(account.money, assetId).maxCount;
        cap = (cap > 0 ? cap : money->maxCount) + count;
    }
}

// The whole batch shares one record and one id, and thus one hatching time. Eggs of the same kind
// given later get a record of their own.
void GiveEggs(Account& account, const SubTableItem_DragonEgg& kind, int32_t count) {
    const std::string id = account.NewId("egg");
    account.eggs[id] = NewEggs(id, kind, count, account.user.uid, account.Now());
}

// Pictures of type 0 are collected one by one. Of the others only the highest id is kept, so a
// lower one given later changes nothing.
void GivePicture(Profile& profile, const SubTableItem_Profile& picture) {
    if (picture.type == 0) return AddOnce(profile.profileList, picture.id);
    profile.maxFrameId = std::max(profile.maxFrameId, picture.id);
}

// A rune that he lacks is entered at level 1 first; the count is then added to whichever record
// the choice yields.
void GiveRunes(RuneLoginInfoDto& runes, const ItemInfo& item) {
    if (!runes.runeItemInfo) runes.runeItemInfo.emplace();
    std::vector<RuneItemDto>& owned = runes.runeItemInfo->runeList;
    const auto rune = std::ranges::find(owned, item.itemId, &RuneItemDto::id);
    (rune != owned.end() ? *rune : owned.emplace_back(RuneItemDto{.id = item.itemId, .lv = 1})).count += item.cnt;
}

/// As the client counts: a charge for each whole period, or once a day up to the cap.
void Charge(AssetEnergyInfo& energy, const SubTableItem_AssetEnergy& row, DateTime time) {
    const int64_t now = time.UnixMilliseconds(), cap = energy.maxCount > 0 ? energy.maxCount : row.maxCountByTime;
    const auto period = Saturate<int64_t>(row.chargeTime * 1000);
    // Without a period the energy is filled once a day: nothing happens before the stored time,
    // and then the next fill is due at the start of the following day. The max keeps an amount
    // that is already above the cap.
    if (period <= 0) {
        if (now < energy.refreshChargeTime) return;
        energy.count = std::max(energy.count, cap);
        energy.refreshChargeTime = Realm::StartOfDay(time).AddDays(1).UnixMilliseconds();
    } else if (energy.count < cap) {
        // Only whole periods count, and the beginning moves on by just those, so that the rest
        // isn't lost: 650 seconds at a period of 300 give two charges and leave 50 seconds
        // running. A beginning that lies ahead of the clock gives none.
        const int64_t charges = std::max<int64_t>(now - energy.chargingBeginTime, 0) / period;
        energy.count = std::min(cap, energy.count + charges * row.chargingCount);
        energy.chargingBeginTime += charges * period;
    }
    // While the energy is full its beginning follows the clock. Otherwise the time spent full
    // would turn into charges as soon as some is used.
    if (period > 0 && energy.count >= cap) energy.chargingBeginTime = now;
}

std::vector<ItemInfo> CollectIncome(Account& account) {
    GameInfo& progress = account.user.gameInfo;
    // The exchange stores the new time while it reads the old one, so the same seconds are never
    // paid twice.
    const int64_t now = account.Now(), since = std::exchange(progress.stageRewardTime, now);
    // The limit is in minutes: a value of 480 would pay for at most 28,800 seconds, however long
    // he was away.
    const double limit = account.Tables().Get_ConfigInt(ConfigId::OfflineRewardTimeLimit) * 60.0;
    const double seconds = std::min(static_cast<double>(now - since) / 1000, limit);
    const bool areRuinsOpen = std::ranges::count(progress.openContents, ContentId::AncientDungeon) > 0;

    std::vector<ItemInfo> income;
    for (const auto& [itemId, world] : kIncomes) {
        const auto amount = Saturate<int64_t>(seconds * account.IncomePerSecond(world));
        if (amount > 0 && (itemId == AssetItemId::Gold || areRuinsOpen)) income.push_back({itemId, amount});
    }
    for (const ItemInfo& item : income) account.Give(item);
    return income;
}

}  // namespace

// The table has its times in seconds and the record in milliseconds, as points in time: a kind
// that takes 60 seconds is complete at now + 60,000.
DragonEggInfo NewEggs(const std::string& id, const SubTableItem_DragonEgg& kind, int32_t count, int64_t owner,
                      int64_t now) {
    return {.id = id,
            .uid = id,
            .orgMasterId = owner,
            .tableId = std::string(kind.id),
            .count = count,
            .createTime = now,
            .protectionTime = now + Saturate<int64_t>(kind.protectionTime) * 1000,
            .completeTime = now + Saturate<int64_t>(kind.time) * 1000};
}

const Table& Account::Tables() const { return realm->Tables(); }

int64_t Account::Now() const { return realm->Now().UnixMilliseconds(); }

// The turn wraps around: of three rivals, turn 7 meets the one at index 1. An empty table throws,
// as the remainder by zero would be undefined.
const SubTableItem_BotData& Account::Rival(size_t turn) const {
    const auto rivals = Tables().Get<SubTable_BotData>().Rows();
    if (rivals.empty()) throw TableError("There are no rivals");
    return rivals[turn % rivals.size()];
}

// One counter serves all kinds and is saved with the account, so a number doesn't come back after
// a restart from the state file.
std::string Account::NewId(std::string_view kind) { return fmt::format("{}-{}-{}", kind, user.uid, ++lastId); }

BigInt Account::Count(std::string_view assetId) const {
    if (const AssetEnergyInfo* energy = energies.Find(assetId)) return energy->count;
    BigInt sum;
    for (const std::string_view purse : PursesOf(Tables(), assetId)) sum += money.ValueOr(purse).count;
    return sum;
}

bool Account::Pay(std::string_view assetId, const BigInt& amount) {
    // Checking the whole sum first keeps a payment from being taken in part. A negative amount is
    // turned down, since subtracting it would add.
    if (amount < 0 || Count(assetId) < amount) return false;
    if (AssetEnergyInfo* energy = energies.Find(assetId)) {
        energy->count -= amount.ToInt64();
        return true;
    }
    // Each purse gives what it can: 120 owed from purses of 100 and 50 take 100 and then 20, which
    // leaves 0 and 30.
    BigInt owed = amount;
    for (const std::string_view name : PursesOf(Tables(), assetId)) {
        AssetMoneyInfo* purse = money.Find(name);
        if (!purse) continue;
        const BigInt taken = std::min(owed, purse->count);
        purse->count -= taken;
        owed -= taken;
    }
    return true;
}

std::optional<DragonGachaResult> Account::Give(const ItemInfo& item) {
    const SubTableItem_Item* row = Tables().Get<SubTable_Item>().Get_Item(item.itemId);
    if (!row) throw TableError(fmt::format("There is no item {}", item.itemId));
    // Money and runes add the full amount below, while dragons, energies, caps, eggs and treasures
    // use this one, held within 32 bits. Tamers, pictures and contents are owned or not, so no
    // count matters to them.
    const auto count = Saturate<int32_t>(item.cnt);
    using enum eItemType;
    switch (row->type) {
        case Dragon: return GiveDragon(RowOf<SubTableItem_EvolutionSet>(*row), count);
        case Asset: Entry(money, PursesOf(Tables(), row->assetId).front()).count += item.cnt; break;
        case Energy: Entry(energies, row->assetId).count += count; break;
        case AssetMax: RaiseCap(*this, row->assetId, count); break;
        case Egg: GiveEggs(*this, RowOf<SubTableItem_DragonEgg>(*row), count); break;
        case Tamer: tamers.Add(item.itemId, {item.itemId, 1}); break;
        case Profile: GivePicture(profile, RowOf<SubTableItem_Profile>(*row)); break;
        case Contents:
            AddOnce(user.gameInfo.openContents, std::string(RowOf<SubTableItem_Contents>(*row).contents));
            break;
        case Rune: GiveRunes(runes, item); break;
        case SelectDragon: Post(MailType::Shop, {item}); break;
        case DragonTreasure: treasures[item.itemId] = {item.itemId, treasures.ValueOr(item.itemId).cnt + count}; break;
    }
    return std::nullopt;
}

// The first record is stored only when he lacks the line; the count then grows on the new or the
// old one alike, so evolution and skills already gained stay.
DragonGachaResult Account::GiveDragon(const SubTableItem_EvolutionSet& line, int32_t count) {
    DragonInfo first{.evoSetId = std::string(line.evolutionSetId), .level = 1};
    if (line.rarityId != RarityId::None) {
        first.evolution = 1;
        first.skillLv.assign(kSkillsOfALine, 1);
        first.storyRewards = {false};
    }
    const bool isNew = dragons.Add(line.evolutionSetId, first);
    dragons.At(line.evolutionSetId).count += count;
    return {.evoSetId = first.evoSetId, .count = count, .isNew = isNew, .isEnter = line.rarityId == RarityId::None};
}

void Account::Post(MailType type, const std::vector<ItemInfo>& items) {
    const DateTime now = realm->Now();
    for (const ItemInfo& item : items) {
        // Refused before it becomes a mail, so that none lies in his box with an item that Give
        // would throw for.
        if (!Tables().Get<SubTable_Item>().ContainsKey(item.itemId) || item.cnt < 1) {
            throw TableError(fmt::format("{} of the item {} can't be sent", item.cnt, item.itemId));
        }
        // What was paid for never expires.
        mails.push_back({.umid = NewId("mail"),
                         .typeId = static_cast<int32_t>(type),
                         .items = ToJson(std::vector{item}),
                         .createdAt = now.ToString(),
                         .expireAt = type == MailType::Shop ? "" : now.AddDays(kDaysOfMail).ToString()});
    }
}

float Account::IncomePerSecond(std::string_view worldId) const {
    const int32_t next = user.gameInfo.clearStagesInfo.ValueOr(worldId);
    const auto* stage = Tables().Get<SubTable_StageTable>().Get_Stage(worldId, next);
    // No stage for his progress means no income, not an error.
    return stage ? stage->goldPerSec : 0;
}

ItemInfo Account::Reward(int32_t itemId, int64_t count) const {
    if (itemId != AssetItemId::Gold) return {itemId, count};
    // The rate is rounded to two decimals before it is multiplied: at 1.236 a second, 600 seconds
    // of gold are 1.24 * 600 = 744.
    const auto perSecond = static_cast<float>(RoundHalfEven(IncomePerSecond(WorldId::Campaign), 2));
    return {itemId, Saturate<int64_t>(perSecond * static_cast<float>(count))};
}

std::vector<ItemInfo> Account::CatchUp() {
    const DateTime now = realm->Now();
    // One reading of the clock serves all energies and mails. An energy without a row in the table
    // has no charging rule and stays as it is.
    for (auto& [assetId, energy] : energies) {
        if (const auto* row = Tables().Get<SubTable_AssetEnergy>().Get_Item(assetId)) Charge(energy, *row, now);
    }
    std::erase_if(mails, [now](const MailInfo& mail) {
        DateTime end;
        // A mail whose end can't be read as a time is kept; one that ends at this very moment
        // goes.
        return DateTime::Parse(mail.expireAt, end) && end <= now;
    });
    return CollectIncome(*this);
}
