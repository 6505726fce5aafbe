/*
 * Carries applications between players and clans. Each is noted in the player's ledger, with its
 * time, and as a rule in the clan's own list of applicants, so what ends one has to clear both. An
 * open clan takes a player in at once; elsewhere he waits until a leading player accepts or
 * refuses him, or until CatchUp finds that a leading rival has had his time. CatchUp also lets
 * rivals come to the player's clan for the hours gone by. On the ways into a clan here, a player's
 * applications are dropped before he moves.
 */
#include "localserver/people/Applicants.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "engine/values/StableSort.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Followers.h"
#include "localserver/people/People.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"

namespace {

// The first limit is for one player, over all clans he waits for, and the second for one clan.
// Beyond the first a request is turned down, while beyond the second the longest waiting applicant
// is dropped.
constexpr size_t kMostApplications = 5, kMostApplicants = 100;
constexpr int64_t kPatience = 10'000;     // milliseconds
constexpr int64_t kPlacesForPlayers = 3;  // that rivals leave free in an open clan

/// The clans that he has applied to, and when.
struct ClanLedger {
    // By clan. An entry can lack its counterpart in the clan's list, namely when the clan is gone
    // or its leader has blocked him.
    OrderedMap<int64_t, int64_t> applications;
    OrderedMap<int64_t, int64_t> refusals;  // until when he can't apply there again, by clan
    int64_t lastApplicant = 0;              // when a rival has last applied to the clan that he or a rival leads
    // What has already been added to the cap, so that CatchUp raises it only by the difference:
    // from 200 to 300 it adds 100, and from 300 to 0 it takes 300 away.
    int64_t shieldRoom = 0;                 // that his clan's skills give him

    void CatchUp(Account& account) {
        account.KeepWithin(0, lastApplicant);
        account.KeepWithin(kDay, account.profile.clanJoinLimitTimeMs);
        for (auto& [id, time] : applications) account.KeepWithin(0, time);
        for (auto& [id, until] : refusals) account.KeepWithin(kDay, until);
        // This goes first because it may bring him into a clan, and both the coming of applicants
        // and the skill bonus below depend on which clan he is in.
        HearFromLeaders(account);
        ReceiveApplicants(account);
        const auto room = int64_t(SkillBonus(account, ClanSkillEffectType::ShieldMaxBonus).value1);
        if (room != shieldRoom) account.RaiseCap(AssetId::Asset_Shield, room - std::exchange(shieldRoom, room));
    }
    void Welcome(Account& account, ResLogin& answer) const { answer.ingameBuff = BuffsOf(account); }

    void Tell(const Account& account, ResUpdateBasic& answer) const {
        const auto clan = FindClan(*account.realm, account.profile.clanId);
        const bool isLeader = clan && clan->info.leaderUid == account.user.uid;
        (*answer.redDotInfo)["ClanJoinList"] = isLeader && !clan->applicants.empty();
    }

private:
    /// A rival takes his time, but refuses nobody.
    void HearFromLeaders(Account& account) {
        // The first clan in the ledger's order whose time is up gets him, and the rest are
        // dropped. Clans that are gone or led by a player are passed over.
        for (const auto& [id, time] : applications) {
            const auto clan = FindClan(*account.realm, id);
            if (!clan || !IsLedByRival(*clan) || account.Now() < time + kPatience) continue;
            // A copy, since DropApplications empties the map that id refers into. For the same
            // reason the loop must not go on afterwards.
            const int64_t joined = id;
            DropApplications(account);
            return MoveToClan(account, joined);
        }
    }
    /// A rival comes for each hour since the last one, also while the player was away, and the first as soon as he has
    /// founded his clan.
    void ReceiveApplicants(Account& account) {
        const Realm& realm = *account.realm;
        const auto clan = FindClan(realm, account.profile.clanId);
        if (!clan || account.Now() < lastApplicant + kHour) return;
        const bool isLedByRival = IsFounded(clan->info.clanId) && IsLedByRival(*clan);
        if (!isLedByRival && clan->info.leaderUid != account.user.uid) return;
        // The hour taken off the founding time brings the first rival at once: for a clan founded
        // at 10:00 and first looked at then, one full hour has passed since 9:00. Looked at first
        // at 12:30 it would get three.
        const int64_t since = std::max(lastApplicant, clan->info.createdTime - kHour);
        const bool isOpen = clan->info.autoJoin || isLedByRival;
        // In a closed clan those who wait count as if they had their places already, so that no
        // more rivals ask than could enter: with 30 places, 20 members and 4 waiting, 6 more may
        // come.
        const int64_t kept = isOpen ? kPlacesForPlayers : std::ssize(clan->applicants);
        const int64_t room = PlacesIn(realm, *clan) - CardOf(account, *clan).currCnt - kept;
        // Set before anybody comes, so what is left over is lost: after two and a half hours two
        // rivals come and the half hour is not carried on, nor are hours for which there was no
        // room.
        lastApplicant = account.Now();
        // Room can be below zero when the clan is nearly full, and then nobody comes.
        for (int64_t coming = std::min((account.Now() - since) / kHour, room); coming > 0; --coming) {
            const auto rival = PickFollower(account);
            if (!rival) return;
            (isOpen ? TakeRival : AskClan)(*account.realm, clan->info.clanId, *rival);
        }
    }

public:
    FIELDS(ClanLedger, applications, refusals, lastApplicant, shieldRoom);
};
LEDGER(ClanLedger);

bool HasRoom(const Realm& realm, const Clan& clan) { return !WithRoom(realm, {clan}).empty(); }

/// Null when he doesn't wait there.
ClanLedger* DropApplicant(Realm& realm, Clan& clan, int64_t applicant) {
    if (std::erase(clan.applicants, applicant) == 0) return nullptr;
    // A rival has no account, so he is struck off the list as well, but the answer is null for him
    // too.
    Account* player = realm.accounts.Find(applicant);
    if (player) player->Of<ClanLedger>().applications.Remove(clan.info.clanId);
    return player ? &player->Of<ClanLedger>() : nullptr;
}

bool IsBlockedByLeader(const Account& account, const Clan& clan) {
    // A leader without an account, as rivals are, blocks nobody.
    const Account* leader = account.realm->accounts.Look(clan.info.leaderUid);
    return leader && HasBlocked(*leader, account.user.uid);
}

/// Whom its leader has blocked applies in vain. Where too many wait, the oldest application makes room.
void Apply(Account& account, Clan& clan) {
    // Noted before the block is looked at, so a blocked player finds the clan among those he waits
    // for like any other, while the leader's list stays without him.
    account.Of<ClanLedger>().applications[clan.info.clanId] = account.Now();
    if (IsBlockedByLeader(account, clan)) return;
    if (clan.applicants.size() >= kMostApplicants) DropApplicant(*account.realm, clan, clan.applicants.front());
    clan.applicants.push_back(account.user.uid);
}

// Whom the clan has expelled, or its leader blocked, is not let in at once even where joining is
// automatic. ApplyTo then treats him as in a closed clan.
bool IsOpenTo(const Account& account, const Clan& clan) {
    return clan.info.autoJoin && std::ranges::count(clan.expelled, account.user.uid) == 0 &&
           !IsBlockedByLeader(account, clan);
}

eStatus ApplyTo(Account& account, const ReqClanJoin& request, ResClanJoin& answer) {
    const auto clan = FindClan(*account.realm, request.id);
    auto& applications = account.Of<ClanLedger>().applications;
    if (!clan) return eStatus::NotExist;
    if (account.profile.clanId != 0) return eStatus::ClanAlreadyJoined;
    if (account.profile.clanJoinLimitTimeMs > account.Now()) return eStatus::NotYet;
    const GameInfo& progress = account.user.gameInfo;
    if (progress.starRoadPoint + progress.ancientRuinPoint < clan->info.reqStar) return eStatus::NotEnoughScore;
    if (!HasRoom(*account.realm, *clan)) return eStatus::ClanLimitCount;
    if (IsOpenTo(account, *clan)) {
        DropApplications(account);
        EnterClan(account, request.id);
        answer.clan = CardOf(account, *clan);
    } else {
        if (applications.Contains(request.id)) return eStatus::ClanPending;
        if (account.Now() < account.Of<ClanLedger>().refusals.ValueOr(request.id)) return eStatus::Locked;
        // Counts only clans that still exist, so an application to one that is gone takes up none
        // of the five.
        if (ApplicationsOf(account).size() >= kMostApplications) {
            answer.message = FormatValue(kMostApplications);
            return eStatus::ClanJoinRequestLimitReached;
        }
        Apply(account, ChangeClan(*account.realm, request.id));
    }
    answer.pendingList = CardsOf(account, ApplicationsOf(account));
    return eStatus::Success;
}
ANSWERS(ClanJoin, ApplyTo);

/// The clan may be gone.
void ForgetApplicant(Realm& realm, int64_t clanId, int64_t uid) {
    if (FindClan(realm, clanId)) std::erase(ChangeClan(realm, clanId).applicants, uid);
}

/// Also what a leader has just refused.
eStatus Withdraw(Account& account, const ReqClanJoin& request, ResClanJoin& answer) {
    if (account.profile.clanId != 0) return eStatus::ClanAlreadyJoined;
    // Without such an application nothing changes, and he still gets Success and his present list.
    if (account.Of<ClanLedger>().applications.Remove(request.id))
        ForgetApplicant(*account.realm, request.id, account.user.uid);
    if (const auto clan = FindClan(*account.realm, request.id)) answer.clan = CardOf(account, *clan);
    answer.pendingList = CardsOf(account, ApplicationsOf(account));
    return eStatus::Success;
}
ANSWERS(ClanCancelJoin, Withdraw);

// To let them in

/// Players before rivals, and of each the latest first.
eStatus ListApplicants(Account& account, const ReqClanJoin& request, ResClanMembers& answer) {
    const Clan* clan = LedBy(account, request.id);
    if (!clan) return eStatus::NoPermission;
    std::vector<int64_t> waiting(clan->applicants.rbegin(), clan->applicants.rend());
    // Applicants are appended as they come, so the reversed list begins with the latest, and the
    // stable sort keeps that order within both groups. Players P1, P2 and rivals R1, R2 who came
    // as P1, R1, P2, R2 are listed as P2, P1, R2, R1.
    StableSort(waiting, [&](int64_t uid) { return account.realm->accounts.Look(uid) == nullptr; });
    answer.members = ProfilesOf(FindPeople(*account.realm, waiting));
    return eStatus::Success;
}
ANSWERS(ClanPendingMembers, ListApplicants);

eStatus Accept(Account& account, const ReqClanEvent& request, ResUpdateBasic&) {
    Clan* clan = LedBy(account, request.id);
    if (!clan) return eStatus::NoPermission;
    const auto person = FindPerson(*account.realm, request.targetUid);
    if (!person || std::ranges::count(clan->applicants, request.targetUid) == 0) {
        // Who no longer waits may have been accepted already, so a repeated request succeeds. If
        // he is in another clan or has withdrawn, the leader learns which by the status.
        const int64_t present = person ? person->card.clanId : 0;
        if (present == request.id) return eStatus::Success;
        return present != 0 ? eStatus::ClanAlreadyJoined : eStatus::NotExistUser;
    }
    if (!HasRoom(*account.realm, *clan)) return eStatus::ClanLimitCount;
    if (Account* player = account.realm->accounts.Find(request.targetUid)) {
        // Being accepted ends the expulsion, so if he leaves later, an open clan will take him
        // without asking again.
        std::erase(clan->expelled, request.targetUid);
        DropApplications(*player);
        MoveToClan(*player, request.id);
    } else {
        TakeRival(*account.realm, request.id, request.targetUid);
    }
    return eStatus::Success;
}
ANSWERS(ClanAccept, Accept);

/// Who is refused can't apply there again for a day.
eStatus Refuse(Account& account, const ReqClanEvent& request, ResUpdateBasic&) {
    Clan* clan = LedBy(account, request.id);
    if (!clan) return eStatus::NoPermission;
    // The lock goes into the applicant's own ledger, where ApplyTo looks for it. A rival, or
    // somebody who doesn't wait here, gets none.
    if (ClanLedger* other = DropApplicant(*account.realm, *clan, request.targetUid))
        other->refusals[request.id] = account.Now() + kDay;
    return eStatus::Success;
}
ANSWERS(ClanRefuse, Refuse);

}  // namespace

std::vector<Clan> ApplicationsOf(const Account& account) {
    std::vector<Clan> clans;
    // Clans that are gone are left out here, though their entries stay in the ledger.
    for (const auto& [id, time] : account.Of<ClanLedger>().applications) {
        if (auto clan = FindClan(*account.realm, id)) clans.push_back(std::move(*clan));
    }
    return clans;
}

void DropApplications(Account& account) {
    // The ledger is emptied first and the loop runs over the old map, which lives until the loop
    // ends.
    for (const auto& [id, time] : std::exchange(account.Of<ClanLedger>().applications, {}))
        ForgetApplicant(*account.realm, id, account.user.uid);
}
