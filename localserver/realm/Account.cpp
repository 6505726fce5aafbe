/*
 * Works out what passing time has brought a player, and answers questions about his state. CatchUp
 * carries the weight: it recharges energies, shortens waits that lie too far ahead, drops expired
 * mail, pays income and then lets the ledgers do their part. Two clocks steer the income:
 * stageRewardTime marks the moment up to which it is paid, lastPing the latest sign of the client.
 * New ids and dice draw on counters that are saved with the account, so both go on where they
 * stopped.
 */
#include "localserver/realm/Account.h"

#include <algorithm>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/data/tables/system/SubTable_String.h"
#include "engine/device/SystemLanguage.h"
#include "engine/formats/Json.h"
#include "engine/values/Numbers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Dice.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int32_t kPlacesInDeck = 6;

/// The stars that open each further place in a ruin's deck.
constexpr const char* kStarsForPlaces[] = {
    ConfigId::AncientDragonPartyNumberCondition0, ConfigId::AncientDragonPartyNumberCondition1,
    ConfigId::AncientDragonPartyNumberCondition2, ConfigId::AncientDragonPartyNumberCondition3,
    ConfigId::AncientDragonPartyNumberCondition4, ConfigId::AncientDragonPartyNumberCondition5};

/// As the client counts on by itself, for which water and tree are crossed.
constexpr std::pair<int32_t, const char*> kIncomes[] = {
    {AssetItemId::Gold, WorldId::Campaign},
    {AssetItemId::AssetRuneShieldNeutralId, WorldId::AncientRuin_Neutral},
    {AssetItemId::AssetRuneShieldFireId, WorldId::AncientRuin_Fire},
    {AssetItemId::AssetRuneShieldWaterId, WorldId::AncientRuin_Tree},
    {AssetItemId::AssetRuneShieldTreeId, WorldId::AncientRuin_Water},
};

/// As the client counts: a charge for each whole period, or once a day up to the cap.
void Charge(AssetEnergyInfo& energy, const SubTableItem_AssetEnergy& row, int64_t cap, DateTime time) {
    const int64_t now = time.UnixMilliseconds();
    // The table counts in seconds, the account in milliseconds. A period of zero or less marks an
    // energy that is filled by the day.
    const auto period = Saturate<int64_t>(row.chargeTime * 1000);
    if (period <= 0) {
        const int64_t endOfDay = PeriodOf(Every::Day, time).end.UnixMilliseconds();
        // The noted end of day differs only on the first call of a day, so a second one fills
        // nothing. A count above the cap stays as it is.
        if (std::exchange(energy.refreshChargeTime, endOfDay) != endOfDay) energy.count = std::max(energy.count, cap);
    } else if (energy.count < cap) {
        // With a period of 600,000 ms and 1,500,000 ms gone, two charges come, and the start moves
        // on by 1,200,000. The other 300,000 ms count towards the next charge.
        const int64_t charges = (now - energy.chargingBeginTime) / period;
        energy.count = std::min(cap, energy.count + charges * row.chargingCount);
        energy.chargingBeginTime += charges * period;
    }
    // While it is full no time is saved up; otherwise a long rest at the cap would refill it at
    // once after spending.
    if (period > 0 && energy.count >= cap) energy.chargingBeginTime = now;
}

/// A client that wakes up asks for this and that before it logs in. So the longest absence is news for a minute. After
/// a long one it may play on for hours, if it slept in a fight, so that stays news until the next login.
constexpr int64_t kNews = 60'000;
constexpr double kLongAbsence = 180;  // seconds

/// In whole hundredths, as the rate is told: a float's 117.6 would pay a coin less than five hours come to.
int64_t IncomeOf(int64_t milliseconds, float perSecond) {
    // Five hours at 117.6 are 18,000,000 * 11,760 / 100,000 = 2,116,800. The divisor joins 1000
    // milliseconds with 100 hundredths, and dividing last loses less than one coin.
    return milliseconds * Saturate<int64_t>(RoundHalfEven(double(perSecond) * 100)) / 100'000;
}

/// All the time since the last command pays, but only that without a ping is absence.
Account::Absence CollectIncome(Account& account) {
    GameInfo& progress = account.user.gameInfo;
    // The mark moves on in the same step that reads it, so no stretch of time is paid twice.
    const int64_t now = account.Now(), since = std::exchange(progress.stageRewardTime, now);
    const int64_t limit = account.Tables().Get_ConfigInt(ConfigId::OfflineRewardTimeLimit) * int64_t{60'000};
    // A time that lies ahead, as after the clock was set back, counts as 0, and a long one stops
    // at the limit, which the table gives in minutes.
    const auto paidSince = [=](int64_t time) { return std::clamp<int64_t>(now - time, 0, limit); };
    // If the last command was ten minutes ago and the last ping four, ten minutes are paid but
    // only four are told as absence.
    const int64_t paid = paidSince(since), away = paidSince(std::max(since, account.lastPing));
    const bool areRuinsOpen = account.IsOpenContent(ContentId::AncientDungeon);

    std::vector<ItemInfo> income;
    for (const auto& [itemId, world] : kIncomes) {
        if (itemId != AssetItemId::Gold && !areRuinsOpen) continue;
        const float perSecond = account.IncomePerSecond(world);
        if (const int64_t all = IncomeOf(paid, perSecond); all > 0) account.Give({itemId, all});
        // This is only for telling: the amount is already part of what was given above.
        if (const int64_t told = IncomeOf(away, perSecond); told > 0) income.push_back({itemId, told});
    }
    return {now, double(away) / 1000, std::move(income)};
}

}  // namespace

// The whole clutch is one record with one id. The table's seconds become points in time counted
// from now, so the protection and the hatching run side by side.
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

Period Account::Today() const { return PeriodOf(Every::Day, realm->Now()); }

bool Account::IsOpenContent(std::string_view content) const {
    return std::ranges::count(user.gameInfo.openContents, content) > 0;
}

// One counter serves all kinds: after mail-100001-7 the next egg is egg-100001-8.
std::string Account::NewId(std::string_view kind) { return fmt::format("{}-{}-{}", kind, user.uid, ++lastId); }

Dice Account::Dice(std::string_view subject) {
    // The seed is made of the player, the subject and the number of its earlier throws. Counting
    // up here gives the next throw of this subject another seed and leaves other subjects alone.
    return {realm->Seed(fmt::format("{}/{}/{}", user.uid, subject, throws[subject]++)), nextThrows.Find(subject)};
}

eLanguage Account::Language() const {
    return FromName<eLanguage>(NameOf(LanguageOfLocale(language))).value_or(eLanguage::English);
}

std::string Account::Text(std::string_view stringId, std::initializer_list<FormatArgument> arguments) const {
    const auto* texts = Tables().Get<SubTable_String>().Get_Item(stringId);
    return texts ? Format(texts->GetString(Language()), arguments) : std::string(stringId);
}

// Null if there is none. The pointer leads into the vector of decks, so it must not be kept while
// decks are added or removed.
const DeckInfo* Account::FindDeck(std::string_view worldId, int32_t index) const {
    const auto deck = std::ranges::find_if(
        decks, [&](const DeckInfo& one) { return one.worldId == worldId && one.deckIdx == index; });
    return deck != decks.end() ? &*deck : nullptr;
}

const DeckInfo* Account::DeckInUse() const {
    const std::string& last = user.gameInfo.lastWorldId;
    const std::string_view world = WorldId::IsRestartDeckChanged(last) ? std::string_view(last) : WorldId::Campaign;
    return FindDeck(world, user.gameInfo.modeDeckInfo.ValueOr(world));
}

int32_t Account::PlacesInDeck(std::string_view worldId) const {
    if (WorldId::GetModeId(worldId) != ModeId::AncientRuin) return kPlacesInDeck;
    int32_t stars = 0;
    for (const auto& [id, dragon] : dragons) stars += dragon.evolution;
    // Each threshold that is reached adds one place, so a ruin's deck holds 6 to 12. Were the
    // first three at 10, 20 and 30 and the rest higher, 25 stars would give 8.
    return kPlacesInDeck + int32_t(std::ranges::count_if(
                               kStarsForPlaces, [&](const char* key) { return Tables().Get_ConfigInt(key) <= stars; }));
}

int64_t Account::ChargesUpTo(std::string_view energy) const {
    const int64_t own = energies.ValueOr(energy).maxCount;
    const auto* row = Tables().Get<SubTable_AssetEnergy>().Get_Item(energy);
    return own > 0 || !row ? own : row->maxCountByTime;
}

float Account::IncomePerSecond(std::string_view worldId) const {
    const int32_t next = user.gameInfo.clearStagesInfo.ValueOr(worldId);
    const auto* stage = Tables().Get<SubTable_StageTable>().Get_Stage(worldId, next);
    return stage ? stage->goldPerSec : 0;
}

void Account::CatchUp() {
    const DateTime now = realm->Now();
    for (auto& [assetId, energy] : energies) {
        // This has to come before Charge: a start in the future would make the number of charges
        // negative and take energy away.
        KeepWithin(0, energy.chargingBeginTime);
        if (const auto* row = Tables().Get<SubTable_AssetEnergy>().Get_Item(assetId))
            Charge(energy, *row, ChargesUpTo(assetId), now);
    }
    for (auto& [id, egg] : eggs) {
        const auto* kind = Tables().Get<SubTable_DragonEgg>().Get_Item(egg.tableId);
        if (!kind) continue;
        KeepWithin(Saturate<int64_t>(kind->protectionTime) * 1000, egg.protectionTime);
        KeepWithin(Saturate<int64_t>(kind->time) * 1000, egg.completeTime);
    }
    // A mail whose date can't be read is kept.
    std::erase_if(mails, [now](const MailInfo& mail) {
        DateTime end;
        return DateTime::Parse(mail.expireAt, end) && end <= now;
    });
    Absence latest = CollectIncome(*this);
    // A noted absence of 120 seconds gives way to a later one of 30 once more than a minute lies
    // between their ends. One of 200 seconds gives way only to a longer one.
    const bool isOutdated = absence.seconds < kLongAbsence && latest.end - absence.end > kNews;
    const bool isNews = latest.seconds > absence.seconds || isOutdated;
    if (isNews && latest.seconds > 0) absence = std::move(latest);
    ledgers.CatchUp(*this);
}

/// A device that has slept may ping before it logs in anew.
void Account::HearPing() {
    // The ping is noted last, because CollectIncome measures the absence from lastPing. Noted
    // first, it would leave no absence to tell of.
    if (Now() - LastSeen() > kNews) CatchUp();
    lastPing = Now();
}
