#include "localserver/people/Followers.h"

#include <algorithm>
#include <map>

#include "localserver/people/People.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Dice.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int64_t kRemembered = 30 * kDay;
constexpr size_t kFaithful = 5;  // so many stay behind an address from which players come, however many found clans

/// The rivals whom one clan has drawn, or who ask it to take them.
struct Following {
    struct Rival {
        int64_t uid = 0;
        int32_t stars = 0;
    };
    std::vector<Rival> rivals;
    std::string address;   // see Players; empty for rivals without a clan, or when no player is left in theirs
    size_t ofAddress = 0;  // what all clans of that address have
    bool isVisited = false;

    /// Only beside another of the same address it counts by itself.
    size_t CountBeside(const Following& other) const { return address == other.address ? rivals.size() : ofAddress; }
    /// Whether one of them may go to another who has fewer. He won't be drawn back, since he leaves no fewer behind.
    bool CanSpareOneFor(const Following& other) const {
        return address.empty() ||
               CountBeside(other) > std::max(other.CountBeside(*this) + 1, isVisited ? kFaithful : 0);
    }
    /// The higher, the sooner it does.
    auto TurnFor(const Following& other) const { return std::tuple(address.empty(), !isVisited, CountBeside(other)); }
};

/// Of one clan.
struct Players {
    int64_t first = 0, merits = -1;  // who has done most for it. His address is the clan's while a rival leads it
    int64_t latestVisit = 0;
};

/// By clan, and of that one also when it has none.
std::map<int64_t, Following> FollowingsIn(const Realm& realm, int64_t clanId) {
    std::map<int64_t, int64_t> asked;  // clans by rival
    std::map<int64_t, Players> players;
    for (const auto& [id, clan] : realm.clans) {
        for (const int64_t uid : clan.applicants) asked[uid] = id;
    }
    for (const auto& [uid, player] : realm.accounts) {
        auto& [first, merits, latestVisit] = players[player.profile.clanId];
        latestVisit = std::max(latestVisit, player.user.gameInfo.stageRewardTime);
        if (player.profile.clanExp > merits) first = uid, merits = player.profile.clanExp;
    }
    std::map<int64_t, Following> followings{{clanId, {}}};
    for (const Person& rival : Rivals(realm)) {
        const int64_t uid = rival.card.uid, own = rival.card.clanId;
        if (own != 0 && !IsFounded(own)) continue;
        const auto other = asked.find(uid);
        followings[other != asked.end() ? other->second : own].rivals.push_back({uid, rival.stars});
    }
    std::map<std::string, size_t> byAddress;
    for (auto& [id, following] : followings) {
        const Clan* clan = realm.clans.Look(id);
        const auto found = players.find(id);
        if (!clan || found == players.end()) continue;
        following.address = AddressOf(realm, IsLedByRival(*clan) ? found->second.first : clan->info.leaderUid);
        following.isVisited = found->second.latestVisit > realm.Now().UnixMilliseconds() - kAbsence;
        byAddress[following.address] += following.rivals.size();
    }
    for (auto& [id, following] : followings) following.ofAddress = byAddress[following.address];
    return followings;
}

}  // namespace

std::optional<int64_t> PickFollower(Account& member) {
    const int64_t clanId = member.profile.clanId;
    const int32_t needed = FindClan(*member.realm, clanId)->info.reqStar;
    const std::map<int64_t, Following> followings = FollowingsIn(*member.realm, clanId);
    const Following& own = followings.at(clanId);
    std::vector<int64_t> willing;
    std::tuple<bool, decltype(own.TurnFor(own))> first;
    // Of equals the newest goes first, so that a crowd takes nothing from a clan of its address that was there before.
    for (const auto& [id, following] : followings) {
        if (id == clanId || !following.CanSpareOneFor(own)) continue;
        // To whom players have given the lead, he goes last.
        const Clan* clan = following.address.empty() ? nullptr : member.realm->clans.Look(id);
        std::vector<Following::Rival> rivals = following.rivals;
        if (clan && rivals.size() > 1) {
            std::erase_if(rivals, [=](const Following::Rival& one) { return one.uid == clan->info.leaderUid; });
        }
        // Players lose none but the weakest, or another founder would ask for their best.
        if (following.isVisited) rivals = {*std::ranges::min_element(rivals, {}, &Following::Rival::stars)};
        std::vector<int64_t> able;
        for (const Following::Rival& rival : rivals) {
            if (rival.stars >= needed) able.push_back(rival.uid);
        }
        const std::tuple turn(id == 0, following.TurnFor(own));
        if (able.empty() || turn < first) continue;
        willing = std::move(able);
        first = turn;
    }
    return willing.empty() ? std::nullopt : std::optional(member.Dice("applicant").Pick(willing));
}

void AskNoClan(Realm& realm, int64_t rival) {
    for (const auto& [id, clan] : realm.clans) {
        if (std::ranges::count(clan.applicants, rival) > 0) std::erase(ChangeClan(realm, id).applicants, rival);
    }
}

void AskClan(Realm& realm, int64_t clanId, int64_t rival) {
    AskNoClan(realm, rival);
    ChangeClan(realm, clanId).applicants.push_back(rival);
}

void TakeRival(Realm& realm, int64_t clanId, int64_t rival) {
    AskNoClan(realm, rival);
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
    clan.stays = StaysIn(clan);
    for (Clan::Stay& stay : clan.stays) {
        if (stay.rival == rival && stay.until == 0) stay.until = now;
    }
    std::erase_if(clan.stays,
                  [=](const Clan::Stay& stay) { return stay.until != 0 && stay.until < now - kRemembered; });
    std::erase(clan.rivals, rival);
    if (clan.info.leaderUid == rival) HandOver(realm, clan);
}

std::vector<Clan::Stay> StaysIn(const Clan& clan) {
    std::vector<Clan::Stay> stays = clan.stays;
    for (const int64_t uid : clan.rivals) {
        const auto isThere = [uid](const Clan::Stay& stay) { return stay.rival == uid && stay.until == 0; };
        if (std::ranges::none_of(clan.stays, isThere)) stays.push_back({uid});
    }
    return stays;
}
