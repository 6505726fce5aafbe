#include "client/net/commands/ClanCommands.h"

#include <algorithm>
#include <set>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/people/SubTable_ClanSkillLevel.h"
#include "client/net/commands/LoginCommands.h"
#include "engine/values/Regex.h"
#include "engine/values/StableSort.h"
#include "engine/values/Unicode.h"
#include "localserver/battles/ClanRaid.h"
#include "localserver/people/ChatLogs.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Followers.h"
#include "localserver/people/Friends.h"
#include "localserver/people/Names.h"
#include "localserver/people/People.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr size_t kMostApplications = 5, kMostApplicants = 100, kMostListed = 50;
constexpr int64_t kPatience = 10'000;     // milliseconds
constexpr int64_t kPlacesForPlayers = 3;  // that rivals leave free in an open clan

bool HasRoom(const Realm& realm, const Clan& clan) { return !WithRoom(realm, {clan}).empty(); }

/// The clans that he has applied to, and when.
struct ClanLedger {
    OrderedMap<int64_t, int64_t> applications;
    OrderedMap<int64_t, int64_t> refusals;  // until when he can't apply there again, by clan
    int64_t lastApplicant = 0;              // when a rival has last applied to the clan that he or a rival leads
    int64_t shieldRoom = 0;                 // that his clan's skills give him

    void CatchUp(Account& account) {
        account.KeepWithin(0, lastApplicant);
        account.KeepWithin(kDay, account.profile.clanJoinLimitTimeMs);
        for (auto& [id, time] : applications) account.KeepWithin(0, time);
        for (auto& [id, until] : refusals) account.KeepWithin(kDay, until);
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
        for (const auto& [id, time] : applications) {
            const auto clan = FindClan(*account.realm, id);
            if (!clan || !IsLedByRival(*clan) || account.Now() < time + kPatience) continue;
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
        const int64_t since = std::max(lastApplicant, clan->info.createdTime - kHour);
        const bool isOpen = clan->info.autoJoin || isLedByRival;
        const int64_t kept = isOpen ? kPlacesForPlayers : std::ssize(clan->applicants);
        const int64_t room = PlacesIn(realm, *clan) - CardOf(account, *clan).currCnt - kept;
        lastApplicant = account.Now();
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

/// The clan that he leads, to change it. Null when he leads none, or another.
Clan* LedBy(Account& account, int64_t id) {
    const auto clan = FindClan(*account.realm, account.profile.clanId);
    const bool isLeader = clan && clan->info.clanId == id && clan->info.leaderUid == account.user.uid;
    return isLeader ? &ChangeClan(*account.realm, id) : nullptr;
}

void Answer(const Account& reader, const std::vector<Clan>& clans, ResClanListInfo& answer) {
    answer.clanList = CardsOf(reader, clans);
    for (const ClanInfo& clan : answer.clanList) {
        if (clan.leaderProfile) answer.leaderProfileMap[clan.clanId] = *clan.leaderProfile;
    }
}

/// Only the first ones by that order.
void AnswerInOrder(const Account& reader, std::vector<Clan> clans, ResClanListInfo& answer, const auto& order) {
    std::ranges::sort(clans, {}, order);
    clans.resize(std::min(clans.size(), kMostListed));
    Answer(reader, clans, answer);
}

void Answer(const Account& reader, const Clan& clan, ResClanMainInfo& answer) {
    answer.clan = CardOf(reader, clan);
    answer.leaderProfile = answer.clan->leaderProfile;
}

std::vector<Clan> Applications(const Account& account) {
    std::vector<Clan> clans;
    for (const auto& [id, time] : account.Of<ClanLedger>().applications) {
        if (auto clan = FindClan(*account.realm, id)) clans.push_back(std::move(*clan));
    }
    return clans;
}

// To find one

/// Those of his friends, then the newest.
eStatus Recommend(Account& account, const ReqClanListInfo& request, ResClanListInfo& answer) {
    std::vector<Clan> clans = AllClans(*account.realm);
    std::erase_if(clans, [&](const Clan& clan) {
        return clan.info.autoJoin != request.autoJoin || clan.info.reqStar > request.reqStar ||
               clan.info.clanId == account.profile.clanId;
    });
    std::set<int64_t> ofFriends;
    for (const Person& person : FindPeople(*account.realm, FriendsOf(account))) ofFriends.insert(person.card.clanId);
    AnswerInOrder(account, WithRoom(*account.realm, std::move(clans)), answer, [&](const Clan& clan) {
        return std::tuple(!ofFriends.contains(clan.info.clanId), -clan.info.createdTime, clan.info.clanId);
    });
    return eStatus::Success;
}
ANSWERS(ClanListInfo, Recommend);

/// The shortest name that fits comes first: that is the very one, if there is any.
eStatus Search(Account& account, const ReqClanSearch& request, ResClanListInfo& answer) {
    std::vector<Clan> clans = AllClans(*account.realm);
    std::erase_if(clans, [wanted = CommonName(request.name)](const Clan& clan) {
        return CommonName(clan.info.name).find(wanted) == std::string::npos;
    });
    AnswerInOrder(account, std::move(clans), answer, [](const Clan& clan) {
        return std::tuple(clan.info.name.size(), clan.info.createdTime, clan.info.clanId);
    });
    return eStatus::Success;
}
ANSWERS(ClanSearch, Search);

eStatus Rank(Account& account, const ReqCommon&, ResClanListInfo& answer) {
    AnswerInOrder(account, AllClans(*account.realm), answer,
                  [](const Clan& clan) { return std::pair(-clan.info.exp, clan.info.clanId); });
    return eStatus::Success;
}
ANSWERS(ClanRank, Rank);

eStatus DescribeClan(Account& account, const ReqClanJoin& request, ResClanMainInfo& answer) {
    const auto clan = FindClan(*account.realm, request.id);
    if (!clan) return eStatus::NotExist;
    Answer(account, *clan, answer);
    return eStatus::Success;
}
ANSWERS(ClanMainInfo, DescribeClan);

std::vector<Profile> ProfilesOf(const std::vector<Person>& people) {
    std::vector<Profile> profiles;
    for (const Person& person : people) profiles.emplace_back(person.card.CloneWithoutClanInfo()).score = person.stars;
    return profiles;
}

eStatus ListMembers(Account& account, const ReqClanJoin& request, ResClanMembers& answer) {
    const auto clan = FindClan(*account.realm, request.id);
    if (!clan) return eStatus::NotExist;
    answer.members = ProfilesOf(MembersOf(*account.realm, *clan));
    std::ranges::sort(answer.members, std::greater(), [&](const Profile& member) {
        return std::pair(member.uid == clan->info.leaderUid, member.score);
    });
    return eStatus::Success;
}
ANSWERS(ClanMembers, ListMembers);

// To join and to leave

/// Null when he doesn't wait there.
ClanLedger* DropApplicant(Realm& realm, Clan& clan, int64_t applicant) {
    if (std::erase(clan.applicants, applicant) == 0) return nullptr;
    Account* player = realm.accounts.Find(applicant);
    if (player) player->Of<ClanLedger>().applications.Remove(clan.info.clanId);
    return player ? &player->Of<ClanLedger>() : nullptr;
}

bool IsBlockedByLeader(const Account& account, const Clan& clan) {
    const Account* leader = account.realm->accounts.Look(clan.info.leaderUid);
    return leader && HasBlocked(*leader, account.user.uid);
}

/// Whom its leader has blocked applies in vain. Where too many wait, the oldest application makes room.
void Apply(Account& account, Clan& clan) {
    account.Of<ClanLedger>().applications[clan.info.clanId] = account.Now();
    if (IsBlockedByLeader(account, clan)) return;
    if (clan.applicants.size() >= kMostApplicants) DropApplicant(*account.realm, clan, clan.applicants.front());
    clan.applicants.push_back(account.user.uid);
}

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
        if (Applications(account).size() >= kMostApplications) {
            answer.message = FormatValue(kMostApplications);
            return eStatus::ClanJoinRequestLimitReached;
        }
        Apply(account, ChangeClan(*account.realm, request.id));
    }
    answer.pendingList = CardsOf(account, Applications(account));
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
    if (account.Of<ClanLedger>().applications.Remove(request.id))
        ForgetApplicant(*account.realm, request.id, account.user.uid);
    if (const auto clan = FindClan(*account.realm, request.id)) answer.clan = CardOf(account, *clan);
    answer.pendingList = CardsOf(account, Applications(account));
    return eStatus::Success;
}
ANSWERS(ClanCancelJoin, Withdraw);

eStatus ListApplications(Account& account, const ReqCommon&, ResClanListInfo& answer) {
    Answer(account, Applications(account), answer);
    return eStatus::Success;
}
ANSWERS(ClanPendingList, ListApplications);

/// Also who has just been expelled.
eStatus Leave(Account& account, const ReqClanJoin& request, ResUpdateBasic&) {
    const int64_t present = account.profile.clanId;
    if (request.id == 0 || (present != 0 && present != request.id)) return eStatus::NotExist;
    if (present == 0) return eStatus::Success;
    LeaveClan(account);
    account.profile.clanJoinLimitTimeMs = account.Now() + kDay;
    return eStatus::Success;
}
ANSWERS(ClanLeave, Leave);

// To lead one

/// Without markup; "<3" and ">_<" are none. And nothing that is banned.
bool IsPlain(const Realm& realm, std::string_view text) {
    static const Regex kTag("<[a-zA-Z/#][^>]*>");
    return !kTag.IsMatch(text) && IsOneLine(text) && !IsBanned(realm, text);
}

template <class Request> void Describe(ClanInfo& info, const Request& request) {
    info.notice = request.notice;
    info.autoJoin = request.autoJoin;
    info.reqStar = std::max(request.reqStar, 0);
    info.emblem = EmblemOf(request.emblemFlag, request.emblemSymbol);
}

/// With what was said there. But whoever has raided for one is still to be paid for it.
void ForgetClansWithoutMembers(Realm& realm) {
    const std::set<int64_t> stillRaid = ClansWhoseRaidCounts(realm);
    std::vector<int64_t> left;
    for (const auto& [id, clan] : realm.clans) {
        if (clan.info.leaderUid == 0 && !stillRaid.contains(id)) left.push_back(id);
    }
    for (const int64_t id : left) {
        realm.channels.Remove(ClanChannel(id));
        realm.clans.Remove(id);
    }
}

eStatus FoundClan(Account& account, const ReqClanCreate& request, ResClanMainInfo& answer) {
    if (account.profile.clanId != 0) return eStatus::ClanAlreadyJoined;
    if (account.profile.clanJoinLimitTimeMs > account.Now()) return eStatus::NotYet;
    const std::string name = ToNfc(request.name);
    if (!IsName(name) || IsBanned(*account.realm, name) || !IsPlain(*account.realm, request.notice))
        return eStatus::InvalidData;
    const auto nameOf = [](const Clan& clan) { return CommonName(clan.info.name); };
    if (std::ranges::count(AllClans(*account.realm), CommonName(name), nameOf) > 0) return eStatus::AlreadyExist;
    const int32_t price = account.Tables().Get_ConfigInt(ConfigId::ClanCreateCost);
    if (!account.Pay(AssetId::Asset_Gem, price)) return Lacks(AssetId::Asset_Gem, answer);
    ForgetClansWithoutMembers(*account.realm);
    const int64_t id = account.realm->NewNumber();
    ClanInfo& info = account.realm->clans.Make(id).info;
    info = {.clanId = id, .leaderUid = account.user.uid, .name = name, .createdTime = account.Now()};
    Describe(info, request);
    DropApplications(account);
    EnterClan(account, id);
    Answer(account, *FindClan(*account.realm, id), answer);
    return eStatus::Success;
}
ANSWERS(ClanCreate, FoundClan);

eStatus Modify(Account& account, const ReqClanModify& request, ResClanMainInfo& answer) {
    Clan* clan = LedBy(account, request.id);
    if (!clan) return eStatus::NoPermission;
    if (!IsPlain(*account.realm, request.notice)) return eStatus::InvalidData;
    Describe(clan->info, request);
    Answer(account, *clan, answer);
    return eStatus::Success;
}
ANSWERS(ClanModify, Modify);

/// Players before rivals, and of each the latest first.
eStatus ListApplicants(Account& account, const ReqClanJoin& request, ResClanMembers& answer) {
    const Clan* clan = LedBy(account, request.id);
    if (!clan) return eStatus::NoPermission;
    std::vector<int64_t> waiting(clan->applicants.rbegin(), clan->applicants.rend());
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
        const int64_t present = person ? person->card.clanId : 0;
        if (present == request.id) return eStatus::Success;
        return present != 0 ? eStatus::ClanAlreadyJoined : eStatus::NotExistUser;
    }
    if (!HasRoom(*account.realm, *clan)) return eStatus::ClanLimitCount;
    if (Account* player = account.realm->accounts.Find(request.targetUid)) {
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
    if (ClanLedger* other = DropApplicant(*account.realm, *clan, request.targetUid))
        other->refusals[request.id] = account.Now() + kDay;
    return eStatus::Success;
}
ANSWERS(ClanRefuse, Refuse);

/// Also who has just left by himself.
eStatus Deport(Account& account, const ReqClanEvent& request, ResBasic&) {
    Clan* clan = LedBy(account, request.id);
    if (!clan || request.targetUid == account.user.uid) return eStatus::NoPermission;
    DropRival(*account.realm, request.id, request.targetUid);
    Account* player = account.realm->accounts.Find(request.targetUid);
    if (!player || player->profile.clanId != request.id) return eStatus::Success;
    clan->expelled.push_back(request.targetUid);
    MoveToClan(*player, 0);
    return eStatus::Success;
}
ANSWERS(ClanDeport, Deport);

eStatus Delegate(Account& account, const ReqClanEvent& request, ResBasic&) {
    Clan* clan = LedBy(account, request.id);
    if (!clan) return eStatus::NoPermission;
    const auto isHe = [&](const Person& person) { return person.card.uid == request.targetUid; };
    if (!std::ranges::any_of(MembersOf(*account.realm, *clan), isHe)) return eStatus::NotExistUser;
    clan->info.leaderUid = request.targetUid;
    AskNoClan(*account.realm, request.targetUid);
    return eStatus::Success;
}
ANSWERS(ClanDelegate, Delegate);

// What it learns

void Answer(const Account& account, const Clan& clan, ResClanSkillInfo& answer) {
    ClanSkillInfo skills = SkillsOf(*account.realm, clan);
    answer.appliedSkills = std::move(skills.appliedSkills);
    answer.researchingSkills = std::move(skills.researchingSkills);
    answer.isDone = skills.isDone;
}

eStatus DescribeSkills(Account& account, const ReqClanGetSkillInfo& request, ResClanSkillInfo& answer) {
    const auto clan = FindClan(*account.realm, request.id);
    if (clan) Answer(account, *clan, answer);
    return eStatus::Success;
}
ANSWERS(ClanGetSkillInfo, DescribeSkills);

eStatus Research(Account& account, const ReqClanLevelUpSkill& request, ResClanSkillInfo& answer) {
    const auto* skill = account.Tables().Get<SubTable_ClanSkillLevel>().Get_Item(request.idx + 1);
    if (request.id != account.profile.clanId || !FindClan(*account.realm, request.id)) return eStatus::NoPermission;
    Clan* clan = &ChangeClan(*account.realm, request.id);
    if (!skill || request.idx < 0 || request.idx >= std::ssize(clan->researched)) return eStatus::BadRequest;
    if (clan->lastResearch == account.Today().number) return eStatus::AlreadyProcessed;
    int32_t& level = clan->researched[size_t(request.idx)];
    if (level >= std::ssize(skill->levels)) return eStatus::ExceedLimit;
    if (CardOf(account, *clan).lv < skill->levels[size_t(level)].needLevel) return eStatus::NotEnough;
    clan->skills = clan->researched;
    clan->lastResearch = account.Today().number;
    ++level;
    Answer(account, *clan, answer);
    return eStatus::Success;
}
ANSWERS(ClanLevelUpSkill, Research);

}  // namespace

void DropApplications(Account& account) {
    for (const auto& [id, time] : std::exchange(account.Of<ClanLedger>().applications, {}))
        ForgetApplicant(*account.realm, id, account.user.uid);
}
