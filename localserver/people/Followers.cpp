/*
 * Moves rivals in and out of clans and keeps their applications. PickFollower finds one who could
 * apply, AskClan enters him as an applicant, and TakeRival makes him a member after withdrawing
 * his applications and dropping him from the realm's kept clans. Stays record when he was where:
 * until is 0 while he is there, and DropRival closes it.
 */
#include "localserver/people/Followers.h"

#include <algorithm>
#include <set>

#include "localserver/people/People.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Dice.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int64_t kRemembered = 30 * kDay;

}  // namespace

// The member must be in a clan that exists, as its required stars are read without a check.
std::optional<int64_t> PickFollower(Account& member) {
    const Realm& realm = *member.realm;
    std::set<int64_t> joined, bound;  // clans that players have joined, and the rivals who ask those to take them
    for (const auto& [uid, player] : realm.accounts) joined.insert(player.profile.clanId);
    for (const auto& [id, clan] : realm.clans) {
        if (joined.contains(id)) bound.insert(clan.applicants.begin(), clan.applicants.end());
    }
    const int32_t needed = FindClan(realm, member.profile.clanId)->info.reqStar;
    std::vector<int64_t> free;
    for (const Person& rival : Rivals(realm)) {
        const int64_t clan = rival.card.clanId;
        // Free is also a rival in a founded clan that no player belongs to any more. Those in the
        // rivals' own clans are left there.
        const bool isFree = clan == 0 || (IsFounded(clan) && !joined.contains(clan));
        if (isFree && !bound.contains(rival.card.uid) && rival.stars >= needed) free.push_back(rival.card.uid);
    }
    return free.empty() ? std::nullopt : std::optional(member.Dice("applicant").Pick(free));
}

void AskNoClan(Realm& realm, int64_t rival) {
    for (const auto& [id, clan] : realm.clans) {
        if (std::ranges::count(clan.applicants, rival) > 0) std::erase(ChangeClan(realm, id).applicants, rival);
    }
}

void AskClan(Realm& realm, int64_t clanId, int64_t rival) {
    // Withdrawing first keeps him in one list at most, and only once if he asks the same clan
    // again.
    AskNoClan(realm, rival);
    ChangeClan(realm, clanId).applicants.push_back(rival);
}

void TakeRival(Realm& realm, int64_t clanId, int64_t rival) {
    AskNoClan(realm, rival);
    // Comes before his new entry, as the loop also passes the clan he is to join.
    for (const auto& [id, clan] : realm.clans) DropRival(realm, id, rival);
    Clan& clan = ChangeClan(realm, clanId);
    clan.rivals.push_back(rival);
    clan.merits[rival] = 0;
    clan.stays.push_back({rival, realm.Now().UnixMilliseconds()});
}

void DropRival(Realm& realm, int64_t clanId, int64_t rival) {
    if (const Clan* clan = realm.clans.Look(clanId); !clan || std::ranges::count(clan->rivals, rival) == 0) return;
    Clan& clan = ChangeClan(realm, clanId);
    const int64_t now = realm.Now().UnixMilliseconds();
    // Writes out stays that were only implied, or there would be no open one to close for a rival
    // who was always there.
    clan.stays = StaysIn(clan);
    for (Clan::Stay& stay : clan.stays) {
        if (stay.rival == rival && stay.until == 0) stay.until = now;
    }
    // Open stays have until 0, which would look older than any bound, so that is tested first.
    std::erase_if(clan.stays,
                  [=](const Clan::Stay& stay) { return stay.until != 0 && stay.until < now - kRemembered; });
    std::erase(clan.rivals, rival);
    // He is already out of rivals, so he cannot be chosen to follow himself.
    if (clan.info.leaderUid == rival) ChangeLeader(realm, clan);
}

// With rivals 7 and 8 and only an open stay of 7, it adds {8, 0, 0}: there from the beginning and
// still.
std::vector<Clan::Stay> StaysIn(const Clan& clan) {
    std::vector<Clan::Stay> stays = clan.stays;
    for (const int64_t uid : clan.rivals) {
        const auto isThere = [uid](const Clan::Stay& stay) { return stay.rival == uid && stay.until == 0; };
        if (std::ranges::none_of(clan.stays, isThere)) stays.push_back({uid});
    }
    return stays;
}
