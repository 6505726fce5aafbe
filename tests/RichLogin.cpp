/*
 * Builds by hand the login answer of a player who owns plenty, without a server. It fills an
 * account first, copies its parts into the answer, then adds running events and past purchases
 * with the help of the tables. Events and deadlines are reckoned from the time given, in Unix
 * milliseconds, not from a clock.
 */
#include "tests/RichLogin.h"

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/events/SubTable_Attendance.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "localserver/account/RichAccount.h"
#include "localserver/realm/Account.h"
#include "localserver/realm/Calendar.h"

namespace {

// Appends the records in the map's order and drops the keys, since the answer carries plain lists.
template <class Key, class Record> void List(const OrderedMap<Key, Record>& records, std::vector<Record>& list) {
    for (const auto& [key, record] : records) list.push_back(record);
}

void AddEvents(const Table& table, int64_t now, ResLogin& answer) {
    // The events began a day ago and end in six, so now lies inside a window of seven days.
    const int64_t start = now - kDay, end = now + 6 * kDay;
    using enum EventItemType;
    for (const EventItemType type : {REALYSHOP, ATTENDANCE, TREE, RACE, PASS, TEAM_MATCH, LUCKY_POUCH, PAY}) {
        answer.eventList.push_back({int64_t(type), int32_t(type), start, end});
    }
    for (const eHotTime boost : {eHotTime::Summon, eHotTime::DragonChallenge, eHotTime::TamerBattle}) {
        answer.hotTimeInfo[int64_t(boost)] = {end};
    }
    for (const auto& [id, days] : table.Get<SubTable_Attendance>().Groups()) {
        answer.attendance[id] = {.canReward = 1, .resetDt = now + kDay, .order = 3};
    }
    // Made before the loop, which writes through it, and present even when no pass is running.
    answer.multiEventPassRedDotInfo.emplace();
    for (const auto& pass : table.Get<SubTable_EventPassInfo>()) {
        // The table's own times choose the passes, with the start included and the end not; the
        // answer then gives them the window above instead.
        if (now < pass.startTime || now >= pass.endTime) continue;
        answer.multiEventPassList.push_back(
            {pass.id, pass.group, pass.missionType, start, end, pass.product_id_pass1, pass.product_id_pass2});
        answer.multiEventPassRedDotInfo->mission.push_back(pass.id);
    }
}

/// Once each of all that costs something and is limited.
void AddPurchases(const Table& table, int64_t now, ResLogin& answer) {
    for (const auto& product : table.Get<SubTable_Product>()) {
        if (product.price > 0 && product.max_buy_count > 0) answer.pruchaseHistory.push_back({product.id, 1});
    }
    // Without a product of this category the field stays unset. Otherwise emplace makes the map
    // and the index adds its one entry.
    if (const auto* offer = table.Get<SubTable_Product>().Get_ItemByCategory(eProductCategory::timelimitpackage)) {
        answer.timeLimitPackage.emplace()[offer->id] = {.productId = offer->id,
                                                        .maxBuyCnt = 2,
                                                        .openingSec = now + kHour,
                                                        .state = int32_t(SpecialProduct::eState::Progress)};
    }
}

}  // namespace

ResLogin RichLogin(const Table& table, DateTime time, int64_t uid) {
    const int64_t now = time.UnixMilliseconds();
    Account account;
    // With the default uid of 100,001, playerid is 20,000,100,001 and friendCode is F100001.
    // serverTimeOffset is in minutes: 540 for nine hours.
    account.user = {.uid = uid,
                    .playerid = 20'000'000'000 + uid,
                    .friendCode = fmt::format("F{}", uid),
                    .nick = "Hoarder",
                    .timestamp = now,
                    .serverTimeOffset = 9 * 60,
                    .seedOffset = 7};
    account.profile = {.uid = uid, .country = "KR", .nick = account.user.nick, .clanId = 1};
    // Comes after both assignments above, which replace user and profile whole and would wipe out
    // anything it had set there, and before the copies below.
    MakeRich(account, table, time);

    ResLogin answer;
    answer.serverTime = now;
    answer.user = account.user;
    answer.profile = account.profile;
    List(account.money, answer.assetList);
    List(account.energies, answer.assetEnergyList);
    List(account.dragons, answer.dragonList);
    List(account.eggs, answer.dragonEggList);
    List(account.tamers, answer.tamerList);
    List(account.treasures, answer.treasureList);
    answer.deckList = account.decks;
    answer.runeInfo = account.runes;
    answer.session_key = fmt::format("session-of-{}", uid);
    answer.service.emplace();
    answer.userType = "normal";
    answer.ranking = 12;
    answer.symbolRank = 3;
    answer.symbolScore = 4200;
    answer.symbolEndTime = now + 2 * kDay;
    answer.redDotInfo = {{"Mail", true}, {"FriendGift", true}, {"DailyMission", false}};
    answer.summonDragonNextResetTime = now + 6 * kHour;
    // A span in seconds, 7200 for two hours, unlike the millisecond times above.
    answer.lastRewardGapTime = 2 * 3600;
    answer.offlineRewards = {{AssetItemId::Gold, 1'500'000}};
    AddEvents(table, now, answer);
    AddPurchases(table, now, answer);
    return answer;
}
