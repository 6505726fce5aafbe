/*
 * Answers a player's requests about clans: to find one, look into it, leave it, found or lead it,
 * and research its skills. Handlers that only read take copies, such as those from AllClans and
 * FindClan, while those that change a clan reach the realm's own through LedBy or ChangeClan.
 * Refusals come before a clan's contents change. What the player is to see is then put together by
 * an Answer overload; the lists that need an order pass through AnswerInOrder first.
 */
#include "client/net/commands/ClanCommands.h"

#include <algorithm>
#include <set>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/people/SubTable_ClanSkillLevel.h"
#include "engine/values/Regex.h"
#include "engine/values/Unicode.h"
#include "localserver/battles/ClanRaid.h"
#include "localserver/people/Applicants.h"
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

constexpr size_t kMostListed = 50;

// A card without a leader's profile gets no entry in the map, so its clan id is missing there.
void Answer(const Account& reader, const std::vector<Clan>& clans, ResClanListInfo& answer) {
    answer.clanList = CardsOf(reader, clans);
    for (const ClanInfo& clan : answer.clanList) {
        if (clan.leaderProfile) answer.leaderProfileMap[clan.clanId] = *clan.leaderProfile;
    }
}

/// Only the first ones by that order.
void AnswerInOrder(const Account& reader, std::vector<Clan> clans, ResClanListInfo& answer, const auto& order) {
    // Ascending by what order returns, so a caller negates a number to have the greatest first.
    std::ranges::sort(clans, {}, order);
    // The min keeps resize from filling up a short list with empty clans: 12 stay 12, while 80
    // become 50. Cutting before Answer means that cards are made only for what is shown.
    clans.resize(std::min(clans.size(), kMostListed));
    Answer(reader, clans, answer);
}

void Answer(const Account& reader, const Clan& clan, ResClanMainInfo& answer) {
    answer.clan = CardOf(reader, clan);
    answer.leaderProfile = answer.clan->leaderProfile;
}

// To find one

/// Those of his friends, then the newest.
eStatus Recommend(Account& account, const ReqClanListInfo& request, ResClanListInfo& answer) {
    std::vector<Clan> clans = AllClans(*account.realm);
    // autoJoin must be equal, but reqStar is an upper bound: a request with 100 keeps clans that
    // ask for 100 or fewer.
    std::erase_if(clans, [&](const Clan& clan) {
        return clan.info.autoJoin != request.autoJoin || clan.info.reqStar > request.reqStar ||
               clan.info.clanId == account.profile.clanId;
    });
    std::set<int64_t> ofFriends;
    for (const Person& person : FindPeople(*account.realm, FriendsOf(account))) ofFriends.insert(person.card.clanId);
    // False sorts before true, so clans of friends lead. With a friend's clan created at 100 and
    // others at 200 and 300, the order is 100, 300, 200. Full clans go before the cut, or they
    // would use up places in the list.
    AnswerInOrder(account, WithRoom(*account.realm, std::move(clans)), answer, [&](const Clan& clan) {
        return std::tuple(!ofFriends.contains(clan.info.clanId), -clan.info.createdTime, clan.info.clanId);
    });
    return eStatus::Success;
}
ANSWERS(ClanListInfo, Recommend);

/// The shortest name that fits comes first: that is the very one, if there is any.
eStatus Search(Account& account, const ReqClanSearch& request, ResClanListInfo& answer) {
    std::vector<Clan> clans = AllClans(*account.realm);
    // Both names pass through CommonName, so they are compared in the same form. If the wanted one
    // comes out empty, it is found in every name, and the shortest names of all are listed.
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
    // The id settles ties, so clans with equal exp keep their order from one request to the next.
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

eStatus ListMembers(Account& account, const ReqClanJoin& request, ResClanMembers& answer) {
    const auto clan = FindClan(*account.realm, request.id);
    if (!clan) return eStatus::NotExist;
    answer.members = ProfilesOf(MembersOf(*account.realm, *clan));
    // With greater, true comes before false: a leader with a score of 10 stands above a member
    // with 900. The others follow from the highest score down.
    std::ranges::sort(answer.members, std::greater(), [&](const Profile& member) {
        return std::pair(member.uid == clan->info.leaderUid, member.score);
    });
    return eStatus::Success;
}
ANSWERS(ClanMembers, ListMembers);

// To join and to leave

eStatus ListApplications(Account& account, const ReqCommon&, ResClanListInfo& answer) {
    Answer(account, ApplicationsOf(account), answer);
    return eStatus::Success;
}
ANSWERS(ClanPendingList, ListApplications);

/// Also who has just been expelled.
eStatus Leave(Account& account, const ReqClanJoin& request, ResUpdateBasic&) {
    const int64_t present = account.profile.clanId;
    // An id other than his present clan's is refused, so a late request cannot take him out of a
    // clan he has joined since. Without a clan he gets Success, but no new time limit.
    if (request.id == 0 || (present != 0 && present != request.id)) return eStatus::NotExist;
    if (present == 0) return eStatus::Success;
    LeaveClan(account);
    // FoundClan refuses him until this time has come.
    account.profile.clanJoinLimitTimeMs = account.Now() + kDay;
    return eStatus::Success;
}
ANSWERS(ClanLeave, Leave);

// To lead one

/// Without markup; "<3" and ">_<" are none. And nothing that is banned.
bool IsPlain(const Realm& realm, std::string_view text) {
    // A tag needs a letter, a slash or # right after the bracket, and a closing bracket later:
    // "<b>", "</b>" and "<#f00>" match, while "a <b" does not.
    static const Regex kTag("<[a-zA-Z/#][^>]*>");
    return !kTag.IsMatch(text) && IsOneLine(text) && !IsBanned(realm, text);
}

// Serves both founding and modifying. The notice is taken as it comes, so callers check it with
// IsPlain first. The name is left alone, and a negative reqStar becomes 0.
template <class Request> void Describe(ClanInfo& info, const Request& request) {
    info.notice = request.notice;
    info.autoJoin = request.autoJoin;
    info.reqStar = std::max(request.reqStar, 0);
    info.emblem = EmblemOf(request.emblemFlag, request.emblemSymbol);
}

/// With what was said there. But whoever has raided for one is still to be paid for it.
void ForgetClansWithoutMembers(Realm& realm) {
    const std::set<int64_t> stillRaid = ClansWhoseRaidCounts(realm);
    // The ids are gathered first, because removing clans inside the loop would change the map it
    // walks through.
    std::vector<int64_t> left;
    for (const auto& [id, clan] : realm.clans) {
        if (clan.info.leaderUid == 0 && !stillRaid.contains(id)) left.push_back(id);
    }
    for (const int64_t id : left) {
        realm.channels.Remove(ClanChannel(id));
        realm.clans.Remove(id);
    }
}

// Everything that can be refused is checked before Pay, so that no gems are spent on a clan that
// is not founded.
eStatus FoundClan(Account& account, const ReqClanCreate& request, ResClanMainInfo& answer) {
    if (account.profile.clanId != 0) return eStatus::ClanAlreadyJoined;
    if (account.profile.clanJoinLimitTimeMs > account.Now()) return eStatus::NotYet;
    // The same normalized form is checked, compared and stored.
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
    // This replaces the whole info, so it must come before Describe, whose notice, emblem and
    // conditions it would otherwise wipe out.
    info = {.clanId = id, .leaderUid = account.user.uid, .name = name, .createdTime = account.Now()};
    Describe(info, request);
    DropApplications(account);
    EnterClan(account, id);
    // Looked up anew after EnterClan, so that the card already has its founder as a member.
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

/// Also who has just left by himself.
eStatus Deport(Account& account, const ReqClanEvent& request, ResBasic&) {
    Clan* clan = LedBy(account, request.id);
    if (!clan || request.targetUid == account.user.uid) return eStatus::NoPermission;
    // Does nothing when the target is not one of this clan's rivals, so it needs no check whether
    // he is a rival or a player.
    DropRival(*account.realm, request.id, request.targetUid);
    Account* player = account.realm->accounts.Find(request.targetUid);
    // A rival has no account and is done with here. A player who is no longer in this clan is not
    // put among the expelled either.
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
    // The new leader may be a player or a rival, but must be a member already, or the clan would
    // be led from outside.
    if (!std::ranges::any_of(MembersOf(*account.realm, *clan), isHe)) return eStatus::NotExistUser;
    clan->info.leaderUid = request.targetUid;
    // Whoever leads a clan no longer stands among the applicants of another.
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
    // An unknown clan is no error here: the answer keeps its defaults.
    if (clan) Answer(account, *clan, answer);
    return eStatus::Success;
}
ANSWERS(ClanGetSkillInfo, DescribeSkills);

eStatus Research(Account& account, const ReqClanLevelUpSkill& request, ResClanSkillInfo& answer) {
    // The table counts from 1, the request from 0: idx 0 reads item 1.
    const auto* skill = account.Tables().Get<SubTable_ClanSkillLevel>().Get_Item(request.idx + 1);
    // Any member may research, not only the leader.
    if (request.id != account.profile.clanId || !FindClan(*account.realm, request.id)) return eStatus::NoPermission;
    Clan* clan = &ChangeClan(*account.realm, request.id);
    if (!skill || request.idx < 0 || request.idx >= std::ssize(clan->researched)) return eStatus::BadRequest;
    // One research a day for the whole clan, whichever skill it was and whoever asked.
    if (clan->lastResearch == account.Today().number) return eStatus::AlreadyProcessed;
    int32_t& level = clan->researched[size_t(request.idx)];
    // The present level is also the index of the next one's entry: at level 0 levels[0] is
    // required, and with 5 entries level 5 is the last.
    if (level >= std::ssize(skill->levels)) return eStatus::ExceedLimit;
    if (CardOf(account, *clan).lv < skill->levels[size_t(level)].needLevel) return eStatus::NotEnough;
    // Must come before ++level, which changes researched itself. With researched at {2, 0, 0} and
    // idx 0, skills stays {2, 0, 0} for today while researched becomes {3, 0, 0}. Nothing is lost,
    // since earlier research is from another day and already in force.
    clan->skills = clan->researched;
    clan->lastResearch = account.Today().number;
    ++level;
    Answer(account, *clan, answer);
    return eStatus::Success;
}
ANSWERS(ClanLevelUpSkill, Research);

}  // namespace
