/*
 * Lets rivals and other attackers take gold, eggs and dragon health from a player, keeps a log of
 * it and hands that log to his client. A visit runs from FeudLedger::CatchUp through
 * PlunderPlayer, which picks a thief, to StealGold and StealEgg or to HurtDragons, and ends in
 * TellOfPlunder. The harm is done first and described in a ReasonDetail; TellOfPlunder then judges
 * whether it cost him anything, counts it, logs it and pushes it. That order matters: the limits
 * of a day are read while the harm is done, and the count rises only afterwards. Both answers that
 * read the log move fetchedPlunderLogs, the index of the first entry that the client hasn't got
 * yet.
 */
#include "localserver/people/Plunder.h"

#include <algorithm>
#include <ranges>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/push/Packets.h"
#include "engine/values/Numbers.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr size_t kMostLogs = 100, kSuspects = 5;
// In milliseconds, like Now(): 10 minutes are 600,000, and the 8 hours between visits are
// 28,800,000.
constexpr int64_t kMinute = 60'000, kToFirstVisit = 10 * kMinute, kBetweenVisits = 8 * 60 * kMinute;
constexpr int32_t kMostVisits = 2;                // while he is away
constexpr int64_t kMostSecondsOfGold = 2 * 3600;  // of all raids together
constexpr int32_t kMostHarm = 5;                  // a day of the raids and of the attacks that cost him anything
constexpr int64_t kMostUnseenThefts = 2;

/// Once he has met other keepers, rivals come by in turns: one for his dragons, one for his gold.
struct FeudLedger {
    int64_t nextVisit = 0;
    bool isRaid = false;             // the next one
    int64_t day = 0;                 // the number of the last one on which anybody has plundered him
    int32_t raids = 0, attacks = 0;  // on that day
    int64_t gold = 0;                // that all have taken on that day, and since he was last there
    int64_t robbed = 0;              // when the latest of them was there

    // Plays the visits that have fallen due. After a day away, nextVisit is lifted to 16 hours
    // ago, so he is visited as of 16 and of 8 hours ago; nextVisit then equals now, and the line
    // after the loop moves it 8 hours ahead.
    void CatchUp(Account& account) {
        const int64_t now = account.Now();
        if (!account.IsOpenContent(ContentId::Social)) return;
        if (nextVisit == 0) nextVisit = now + kToFirstVisit;
        account.KeepWithin(kBetweenVisits, nextVisit);
        account.KeepWithin(0, robbed);
        nextVisit = std::max(nextVisit, now - kMostVisits * kBetweenVisits);  // of later ones he is still told
        for (int32_t visits = 0; visits < kMostVisits && nextVisit <= now; ++visits) {
            // Both exchanges store the next turn before the visit is played, so a turn is used up
            // even when PlunderPlayer finds no thief or no team. The first visit of a new ledger
            // is an attack, since isRaid starts as false.
            const DateTime time = DateTime::FromUnixMilliseconds(std::exchange(nextVisit, nextVisit + kBetweenVisits));
            PlunderPlayer(account, std::exchange(isRaid, !isRaid) ? eReason::Raid : eReason::Attacked, time);
        }
        if (nextVisit <= now) nextVisit = now + kBetweenVisits;
    }
    // Gives the counter itself, so that TellOfPlunder can raise it. The first call on a new day
    // clears both counters, which is why they must be read through here and not directly. Visits
    // that CatchUp plays late count for today, not for the day they are dated.
    int32_t& VisitsToday(const Account& account, eReason reason) {
        const int64_t today = account.Today().number;
        if (std::exchange(day, today) != today) {
            raids = attacks = 0;
            // While he hasn't been back since the last theft, the sum lives on past midnight, so
            // that a long absence doesn't open a new allowance each day.
            if (account.LastSeen() >= robbed) gold = 0;
        }
        return reason == eReason::Raid ? raids : attacks;
    }
    FIELDS(FeudLedger, nextVisit, isRaid, day, raids, attacks, gold, robbed);
};
LEDGER(FeudLedger);

/// Until tomorrow, since he has had enough.
bool IsSpared(Account& victim, eReason reason) {
    return victim.Of<FeudLedger>().VisitsToday(victim, reason) >= kMostHarm;
}

/// Gold, an egg, a dragon's health or a shield: else there is nothing to tell him.
bool HasLost(Account& victim, eReason reason, const ReasonDetail& detail) {
    // A shield counts as a loss only while he pays for it. The fifth attack still finds a count of
    // 4, takes a shield and is told; the sixth is warded off for nothing and leaves no entry.
    const bool hasShielded = std::ranges::any_of(detail.attackInfos, &ReasonAttackInfo::usingShield);
    return detail.stolenGold > 0 || detail.stolenEgg || detail.isPerfect || (hasShielded && !IsSpared(victim, reason));
}

/// One of the rivals who are about as far as he is. His friends leave him alone.
std::optional<Person> FindThief(Account& victim) {
    const int32_t stage = victim.user.gameInfo.clearStagesInfo.ValueOr(WorldId::Campaign);
    const std::vector<int64_t> friends = FriendsOf(victim);
    std::vector<Neighbour> rivals = RivalsAround(*victim.realm, stage, victim.realm->Now());
    // Friends go before the nearest five are chosen, so that they don't use up places among the
    // suspects.
    std::erase_if(rivals, [&](const Neighbour& rival) { return std::ranges::count(friends, rival.uid) > 0; });
    rivals = Nearest(*victim.realm, std::move(rivals), kSuspects);
    return rivals.empty() ? std::nullopt : FindPerson(*victim.realm, victim.Dice("plunder").Pick(rivals).uid);
}

/// Who has done it may be called and look otherwise by now.
std::vector<PlunderLog> WithPresentCards(const Account& victim, std::vector<PlunderLog> logs) {
    std::vector<int64_t> uids;
    for (const PlunderLog& log : logs) uids.push_back(log.attackerUid);
    // Sorted, since unique drops only equal neighbours; one who came three times is then looked up
    // once.
    std::ranges::sort(uids);
    uids.erase(std::ranges::unique(uids).begin(), uids.end());
    for (const Person& attacker : FindPeople(*victim.realm, uids)) {
        for (PlunderLog& log : logs) {
            if (log.attackerUid != attacker.card.uid) continue;
            log.attackerNickname = attacker.card.nick;
            log.attackerProfile = attacker.card.CloneWithoutClanInfo();
        }
    }
    return logs;
}

eStatus FetchNewLogs(Account& account, const ReqCommon&, ResPlunderInfo& answer) {
    // Oldest first. The entries are copied before the index moves to the end, so a second request
    // without new plunder gets none and no gold.
    const auto unseen = account.plunderLogs | std::views::drop(account.fetchedPlunderLogs);
    answer.plunderLogs = WithPresentCards(account, {unseen.begin(), unseen.end()});
    account.fetchedPlunderLogs = int32_t(account.plunderLogs.size());
    for (const PlunderLog& log : answer.plunderLogs) answer.stolenMoney += log.GetReasonDetailInfo().stolenGold;
    return eStatus::Success;
}
ANSWERS(PlunderInfo, FetchNewLogs);

/// Those of the last `range` days, the newest first, but of nobody who has left the game: no revenge finds him. They
/// replace the client's, so none is news afterwards.
eStatus ListLogs(Account& account, const ReqPlunder& request, ResPlunderHistory& answer) {
    // The name of ActivityLog serves as the filter for everything; another filter must equal the
    // stored reason exactly.
    const bool wantsAll = request.filter == NameOf(eReason::ActivityLog);
    const DateTime since = account.realm->Now().AddDays(-request.range);
    std::vector<PlunderLog> wanted;
    for (const PlunderLog& log : account.plunderLogs | std::views::reverse) {
        const bool isWanted = log.createdDateTime >= since && (wantsAll || log.reason == request.filter);
        if (isWanted && IsThere(*account.realm, log.attackerUid)) wanted.push_back(log);
    }
    answer.logList = WithPresentCards(account, std::move(wanted));
    account.fetchedPlunderLogs = int32_t(account.plunderLogs.size());
    return eStatus::Success;
}
ANSWERS(PlunderList, ListLogs);

}  // namespace

void TellOfPlunder(Account& victim, const Profile& attacker, eReason reason, ReasonDetail detail,
                   std::optional<DateTime> time) {
    if (!HasLost(victim, reason, detail)) return;
    // Must come after HasLost, which asks whether he was already spared when the blow fell.
    ++victim.Of<FeudLedger>().VisitsToday(victim, reason);
    const std::string& forRaid = detail.stolenEgg ? attacker.eggComment : attacker.goldComment;
    // From somebody he has blocked, the entry and the loss still reach him, but not the words.
    if (!HasBlocked(victim, attacker.uid)) detail.comment = reason == eReason::Raid ? forRaid : attacker.attackComment;
    victim.plunderLogs.push_back({.id = victim.NewId("plunder"),
                                  .playerUid = victim.user.uid,
                                  .attackerUid = attacker.uid,
                                  .attackerNickname = attacker.nick,
                                  .attackerProfile = attacker.CloneWithoutClanInfo(),
                                  .reason = std::string(NameOf(reason)),
                                  .reasonDetail = ToJson(detail),
                                  .createdDateTime = time.value_or(victim.realm->Now()),
                                  .revenged = detail.revenge});
    // The 101st entry pushes out the oldest. All indices shift by one, so fetchedPlunderLogs
    // follows, or an unseen entry would be skipped; it stays at 0 if he has seen none.
    if (victim.plunderLogs.size() > kMostLogs) {
        victim.plunderLogs.erase(victim.plunderLogs.begin());
        victim.fetchedPlunderLogs = std::max(victim.fetchedPlunderLogs - 1, 0);
    }
    const PacketCmd cmd = reason == eReason::Raid ? PacketCmd::PlunderRaid : PacketCmd::PlunderAttack;
    victim.realm->Push(victim.user.uid,
                       Network::Socket::Plunder{{cmd, victim.user.uid},
                                                attacker.uid,
                                                std::string(NameOf(reason)),
                                                std::ranges::any_of(detail.attackInfos, &ReasonAttackInfo::usingShield),
                                                detail.isPerfect,
                                                Saturate<int32_t>(detail.stolenGold)});
}

ReasonDetail HurtDragons(Account& victim, int64_t attackerUid, const std::vector<std::string>& dragons,
                         bool isPerfect) {
    ReasonDetail detail;
    const int32_t deadly = victim.Tables().Get_ConfigInt(ConfigId::AttackDeathCount);
    for (const std::string& id : dragons) {
        DragonInfo* dragon = victim.dragons.Find(id);
        if (!dragon) continue;
        const bool hasFainted = dragon->wasAttackCount >= deadly;  // no shield is spent on it
        const bool isShielded =
            !hasFainted && (IsSpared(victim, eReason::Attacked) || victim.Pay(AssetId::Asset_Shield, 1));
        detail.attackInfos.push_back({id, isShielded});
        if (isShielded || hasFainted) continue;
        // A perfect attack brings the dragon to the deadly count at once, any other adds one blow.
        dragon->wasAttackCount = isPerfect ? deadly : dragon->wasAttackCount + 1;
        dragon->lastAttackerUid = attackerUid;
        // Set by any blow that lands, whatever the parameter says; HasLost reads it as lost
        // health.
        detail.isPerfect = true;
    }
    return detail;
}

std::vector<Profile> AttackersOf(const Account& account) {
    std::vector<std::string> dragons;
    std::vector<PlunderLog> logs;  // the same places
    for (const auto& [id, dragon] : account.dragons) {
        // The oldest entry of that attacker will do, since its card is replaced by the present one
        // below. A dragon whose attacker has dropped out of the log is left out.
        const auto log = std::ranges::find(account.plunderLogs, dragon.lastAttackerUid, &PlunderLog::attackerUid);
        if (dragon.wasAttackCount == 0 || log == account.plunderLogs.end() || !log->attackerProfile) continue;
        dragons.push_back(id);
        logs.push_back(*log);
    }
    std::vector<Profile> attackers;
    for (const PlunderLog& log : WithPresentCards(account, std::move(logs))) {
        attackers.push_back(*log.attackerProfile);
        // The card carries the id of the hurt dragon in evoSetId. Two dragons hurt by the same
        // attacker give two cards.
        attackers.back().evoSetId = dragons[attackers.size() - 1];
    }
    return attackers;
}

ReasonDetail StealGold(Account& victim, int64_t most) {
    // This also rolls the ledger over to a new day, so it must come before feud.gold is read.
    if (IsSpared(victim, eReason::Raid)) return {};
    const int64_t tenth = (victim.Count(AssetId::Asset_Gold) / 10).ToInt64();
    auto& feud = victim.Of<FeudLedger>();
    const int64_t left = std::max<int64_t>(victim.Reward(AssetItemId::Gold, kMostSecondsOfGold).cnt - feud.gold, 0);
    // Half of what is left goes each time: if two hours bring 8,000 and he is rich enough, thieves
    // get 4,000, then 2,000, then 1,000, and never more than the 8,000 together.
    const int64_t gold = std::min({tenth, left / 2, most});
    if (!victim.Pay(AssetId::Asset_Gold, gold)) return {};
    feud.gold += gold;
    feud.robbed = victim.Now();
    return {.stolenGold = gold};
}

std::optional<DragonEggInfo> StealEgg(Account& victim) {
    const auto isUnseen = [](const PlunderLog& log) { return !log.eggStealed && log.GetReasonDetailInfo().stolenEgg; };
    const int64_t unseen = std::ranges::count_if(victim.plunderLogs, isUnseen);
    if (IsSpared(victim, eReason::Raid) || unseen >= kMostUnseenThefts) return std::nullopt;
    DragonEggInfo* taken = nullptr;
    int64_t owned = 0;
    for (auto& [id, egg] : victim.eggs) {
        // Counts protected and better eggs too: one plain egg may go if any other stays behind.
        owned += egg.count;
        const auto* kind = victim.Tables().Get<SubTable_DragonEgg>().Get_Item(egg.tableId);
        const bool isFree = kind && kind->IsPlain() && egg.protectionTime <= victim.Now();
        if (isFree && (!taken || egg.createTime < taken->createTime)) taken = &egg;
    }
    if (owned < 2 || !taken) return std::nullopt;
    // Copied before the stack shrinks, since Remove may leave nothing for `taken` to point at.
    // From a stack of three, two stay and the copy goes with a count of 1.
    DragonEggInfo stolen = *taken;
    if (--taken->count < 1) victim.eggs.Remove(stolen.id);
    stolen.count = 1;
    return stolen;
}

// The time only dates the entry: thief, gold, eggs and team are those of the present. The victim
// must be somebody whom FindPerson finds, as its result is used unchecked.
void PlunderPlayer(Account& victim, eReason reason, std::optional<DateTime> time) {
    const auto thief = FindThief(victim);
    if (!thief) return;
    if (reason == eReason::Raid) {
        // Gold and egg belong to one raid: the count rises only in TellOfPlunder, so the fifth
        // raid can still take both.
        ReasonDetail theft = StealGold(victim);
        theft.stolenEgg = StealEgg(victim);
        return TellOfPlunder(victim, thief->card, reason, theft, time);
    }
    const NetDataPVPDeck deck = DeckOf(*victim.realm, *FindPerson(*victim.realm, victim.user.uid), WorldId::Campaign);
    const auto& team = deck.netDataTeamPreset.netDataCharacter_List;  // what every attacker is shown
    if (team.empty()) return;
    const std::string target = victim.Dice("plundered").Pick(team).characterId;
    TellOfPlunder(victim, thief->card, reason, HurtDragons(victim, thief->card.uid, {target}, false), time);
}
