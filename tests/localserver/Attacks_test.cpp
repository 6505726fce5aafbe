// What nobody's client would say. Each attack is answered soundly: nobody gains by it, and nobody else is harmed.

#include <array>
#include <deque>
#include <functional>
#include <ranges>
#include <set>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/battles/SubTable_RankingSeason.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/net/JsonInText.h"
#include "engine/formats/JsonTree.h"
#include "engine/values/Strings.h"
#include "localserver/account/Standing.h"
#include "localserver/dragons/Merges.h"
#include "localserver/people/ChatLogs.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Followers.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"
#include "localserver/people/Plunder.h"
#include "tests/localserver/BarePlayer.h"
#include "tests/support/TestDevice.h"

namespace {

using enum eStatus;

/// $A is the attacker's uid, $V his victim's, $C the attacker's clan, $L the latest entry in the speaker's log, and $S
/// the season of the bosses.
struct Line {
    char who;                  // A or V; w waits for the seconds of `path`
    std::string path, fields;  // without a path a frame on the push channel, or with no fields either he hangs up there
    eStatus status = Success;
};

struct Attack {
    std::string name;
    std::vector<Line> lines;
    std::function<bool(const Account& attacker, const Account& victim)> holds;
    std::function<void(Account& attacker)> given = {};
};

std::string Times(int count, std::string_view item) {
    std::string list;
    for (int i = 0; i < count; ++i) list.append(i == 0 ? "" : ",").append(item);
    return list;
}

/// Of which the first may be others.
std::string Stats(std::string_view value, const std::vector<std::string_view>& first = {}) {
    std::string list;
    for (const std::string_view stat : first) list.append(stat).append(",");
    return R"("dragonStats":{"uncommon_000":[)" + list + Times(26 - int(first.size()), value) + "]}";
}

int64_t Eggs(const Account& account) {
    int64_t eggs = 0;
    for (const auto& [id, egg] : account.eggs) eggs += egg.count;
    return eggs;
}

int32_t Dragons(const Account& account, std::string_view line) { return account.dragons.ValueOr(line).count; }

bool Always(const Account&, const Account&) { return true; }

std::vector<Line> Repeated(int count, const std::vector<Line>& lines, std::vector<Line> after = {}) {
    for (int i = 0; i < count; ++i) after.insert(after.begin(), lines.begin(), lines.end());
    return after;
}

size_t LinesKept(const Account& account, std::string_view channel) {
    const Realm::Channel* kept = account.realm->channels.Look(std::string(channel));
    return kept ? kept->lines.size() : 0;
}

Account& VictimOf(const Account& attacker) { return *attacker.realm->accounts.Find(attacker.user.uid + 1); }

/// Each leads a clan that the same two rivals have applied to.
void LeadTwoClans(Account& attacker) {
    constexpr int64_t kRival = 900'012;  // who is in none
    constexpr int64_t kLost = 7;         // by newer tables
    Realm& realm = *attacker.realm;
    for (const auto& [uid, id] : {std::pair(attacker.user.uid, 1), std::pair(attacker.user.uid + 1, 3)}) {
        EnterClan(*realm.accounts.Find(uid), id);
        Clan& clan = ChangeClan(realm, id);
        clan.info.leaderUid = uid;
        clan.applicants = {kRival, kLost};
    }
}

/// The victim leads a clan that the attacker may apply to, as he may to those of rivals.
void LetHimApply(Account& attacker, int64_t clanId) {
    attacker.user.gameInfo.starRoadPoint = 100;
    EnterClan(VictimOf(attacker), clanId);
    ChangeClan(*attacker.realm, clanId).info.leaderUid = attacker.user.uid + 1;
}

/// In a rival's clan, which answers applicants after a while.
void LeaveOnePlace(Account& attacker) {
    Realm& realm = *attacker.realm;
    Clan& clan = ChangeClan(realm, 9);
    clan.info.reqStar = 0;
    clan.rivals.resize(size_t(CardOf(realm, clan).maxCnt) - 1, clan.rivals.back());
}

std::string Rivals(int count) {
    std::string uids;
    for (int i = 1; i <= count; ++i) uids += std::to_string(900'000 + i) + (i < count ? "," : "");
    return uids;
}

/// The slot machine shows this row next.
auto Spins(std::string row) {
    return [row](Account& account) { account.nextThrows["slot"] = row; };
}

const Line kBefriend[] = {{'A', "friend/request", R"("targetUid":$V)"}, {'V', "friend/accept", R"("targetUid":$A)"}};

const Attack kAttacks[] = {
    {"A team that nobody can reach",
     {{'A', "deck/save_deck",
       R"("deckInfo":{"worldId":"RankingPVP","deckIdx":0,"deckSetting":[{"id":"uncommon_000","cx":-3000}]})"}},
     [](const Account& attacker, const Account&) {
         const NetDataPVPDeck met =
             DeckOf(*attacker.realm, *FindPerson(*attacker.realm, attacker.user.uid), WorldId::RankingPVP);
         return met.netDataTeamPreset.netDataCharacter_List.at(0).cx > 0;
     }},
    {"A team in a heap",
     {{'A', "deck/save_deck",
       R"("deckInfo":{"worldId":"RankingPVP","deckIdx":0,"deckSetting":[{"id":"uncommon_000","cx":90},)"
       R"({"id":"uncommon_001","cx":90},{"id":"uncommon_002","cx":90}]})"}},
     [](const Account& attacker, const Account&) {
         std::set<std::pair<int32_t, int32_t>> places;
         for (const NetDataCharacter& dragon :
              DeckOf(*attacker.realm, *FindPerson(*attacker.realm, attacker.user.uid), WorldId::RankingPVP)
                  .netDataTeamPreset.netDataCharacter_List)
             places.emplace(dragon.cx, dragon.cz);
         return places.size() == 3;
     },
     [](Account& attacker) { attacker.Give({30'001, 1}), attacker.Give({30'002, 1}); }},
    {"Dragons that are said to be stronger than any, without health, or healed by critical blows",
     {{'A', "dragon/updateStat", Stats("\"NaN\"")},
      {'A', "dragon/updateStat", Stats("1e300")},
      {'A', "dragon/updateStat", Stats("1e9")},
      {'A', "dragon/updateStat", Stats("0", {"1", "0", "-1"})},
      {'A', "dragon/updateStat", Stats("0", {"1", "0", "1", "9", "0"})},
      {'V', "game/findAttackTarget", R"("targetUid":0)"},
      {'V', "ranking_pvp/get_net_deck"}},
     [](const Account& attacker, const Account& victim) {
         const auto powerOf = [](const Account& player) {
             return TeamPowerOf(*player.realm, *FindPerson(*player.realm, player.user.uid), WorldId::Campaign);
         };
         return powerOf(attacker) == powerOf(victim);
     }},
    {"A pass by another name",
     {{'A', "dragon_pass/eventReceiveMulti", R"("passId":10000,"idx":0,"type":1)"},
      {'A', "dragon_pass/eventReceiveMulti", R"("passId":10000,"idx":0,"type":1)", AlreadyProcessed},
      {'A', "dragon_pass/eventReceiveMulti", R"("passId":4294977296,"idx":0,"type":1)", BadRequest},
      {'A', "event/pass/multi/info", R"("passId":4294967299)", BadRequest}},
     Always},
    {"A frame as his portrait, and a portrait as his frame",
     {{'A', "user_profile/change_profile", R"("thumb":60100,"frame":60101)", NotExistItem},
      {'A', "user_profile/change_profile", R"("thumb":62001,"frame":62000)", NotExistItem},
      {'A', "user_profile/change_profile", R"("thumb":60101,"frame":62001)"}},
     Always,
     [](Account& attacker) { attacker.profile.profileList = {60100, 60101, 62000, 62001}; }},
    {"Himself as his target",
     {{'A', "game/runSlot"},
      {'A', "game/findAttackTarget", R"("targetUid":$A)", InvalidTarget},
      {'A', "game/findRaidTarget", R"("targetUid":$A)", InvalidTarget},
      {'A', "game/attackUser", R"("targetUid":$A,"evoSetId":["uncommon_000"])", InvalidTarget}},
     Always,
     Spins("10030")},
    {"A target that he has never seen",
     {{'A', "game/runSlot"}, {'A', "game/attackUser", R"("targetUid":0,"evoSetId":["uncommon_000"])", InvalidTarget}},
     Always,
     Spins("10030")},
    {"Whomever he likes as his target",
     {{'A', "game/runSlot"}, {'A', "game/findAttackTarget", R"("targetUid":$V)", InvalidTarget}},
     Always,
     Spins("10030")},
    {"A friend as his target, by a robber who can't be met himself",
     {kBefriend[0],
      kBefriend[1],
      {'A', "game/runSlot"},
      {'A', "game/findAttackTarget", R"("targetUid":$V)", InvalidTarget},
      {'A', "game/findRaidTarget", R"("targetUid":$V)", InvalidTarget}},
     Always,
     [](Account& attacker) {
         std::erase(attacker.user.gameInfo.openContents, ContentId::Social);
         attacker.nextThrows["slot"] = "10030";
     }},
    {"All dragons at once, and some that are none",
     {kBefriend[0],
      kBefriend[1],
      {'A', "game/runSlot"},
      {'A', "game/findAttackTarget", R"("targetUid":$V)"},
      {'A', "game/attackUser",
       R"("targetUid":$V,"isPerfect":true,"evoSetId":["uncommon_000","uncommon_000","uncommon_001",)" +
           Times(50, "\"nobody\"") + "]"}},
     [](const Account&, const Account& victim) {
         const ReasonDetail detail = victim.plunderLogs.at(0).GetReasonDetailInfo();
         return detail.attackInfos.size() == 1 && victim.dragons.At("uncommon_001").wasAttackCount == 0;
     },
     Spins("10030")},
    {"Revenge without a portal, and for a revenge",
     {kBefriend[0],
      kBefriend[1],
      {'V', "game/findRaidTarget", R"("targetUid":$A)"},
      {'V', "game/raidResult", R"("targetUid":$A,"plunderId":"$L")", InvalidTarget},
      {'V', "game/runSlot"},
      {'V', "game/findRaidTarget", R"("targetUid":$A)"},
      {'V', "game/raidResult", R"("targetUid":$A,"plunderId":"$L")"},
      {'A', "game/runSlot"},
      {'A', "game/findRaidTarget", R"("targetUid":$V)"},
      {'A', "game/raidResult", R"("targetUid":$V,"plunderId":"$L")", InvalidTarget}},
     Always,
     [](Account& attacker) {
         attacker.nextThrows["slot"] = VictimOf(attacker).nextThrows["slot"] = "10031";
         PlunderPlayer(VictimOf(attacker), eReason::Raid);
         VictimOf(attacker).plunderLogs.back().attackerUid = attacker.user.uid;
     }},
    {"A friend for one gift after the other",
     {kBefriend[0],
      kBefriend[1],
      {'A', "friend/send", R"("targetUid":$V)"},
      {'A', "friend/delete", R"("targetUid":$V)"},
      kBefriend[0],
      kBefriend[1],
      {'A', "friend/send", R"("targetUid":$V)", GreetLimitReached},
      {'V', "friend/send", R"("targetUid":$A)"}},
     [](const Account& attacker, const Account& victim) {
         return victim.mails.size() == 1 && attacker.mails.size() == 1;
     }},
    {"A rival for one gift after the other",
     {{'A', "friend/request", R"("targetUid":900001)"},
      {'w', "11"},
      {'A', "friend/delete", R"("targetUid":900001)"},
      {'A', "friend/request", R"("targetUid":900001)"},
      {'w', "11"},
      {'A', "friend/info"}},
     [](const Account& attacker, const Account&) { return attacker.mails.size() <= 3; }},
    {"More friends than he may have",
     {{'A', "friend/requestList", R"("targetUids":[)" + Rivals(60) + "]"}, {'w', "11"}, {'A', "friend/info"}},
     [](const Account& attacker, const Account&) { return FriendsOf(attacker).size() == 50; }},
    {"Lessons that he has not had",
     {{'A', "game/tutorialComplete", R"("tutorialIdx":100000,"tutorialStep":11)"},
      {'A', "game/tutorialComplete", R"("tutorialIdx":100100,"tutorialStep":4)"}},
     [](const Account& attacker, const Account&) { return attacker.Count(AssetId::Asset_SlotTicket) == 50; },
     [](Account& account) { account.user.gameInfo.tutorialIdx = 100'000; }},
    {"The egg of a lesson, for all tickets and again",
     {{'A', "game/runSlot", R"("ticketIdx":3,"tutorialIdx":10040)"},
      {'A', "game/runSlot", R"("ticketIdx":0,"tutorialIdx":10040)"}},
     [](const Account& attacker, const Account&) {
         return Eggs(attacker) == 1 && attacker.Count(AssetId::Asset_SlotTicket) == 48;
     },
     [](Account& account) {
         account.user.gameInfo.tutorialIdx = 100'400;
         account.nextThrows["slot"] = "10002";
     }},
    {"Lucky merges without a clan",
     {{'A', "game/getStarRoadReward", R"("dragonCombines":[{"evoSetId":"common_01","count":4,"isLucky":true}])"}},
     [](const Account& attacker, const Account&) {
         return std::pair(Dragons(attacker, "common_02"), Dragons(attacker, "common_03")) == std::pair(4, 0);
     },
     [](Account& account) { account.Give({39001, 8}); }},
    {"One code in several spellings",
     {{'A', "couponkzp/use", R"("code":"HATCHLING")"},
      {'A', "couponkzp/use", R"("code":"hatchling")", AlreadyUsed},
      {'A', "couponkzp/use", R"("code":"HATCHL\u0131NG")", AlreadyUsed}},
     Always},
    {"The missions of the events, through the dragon pass",
     {{'A', "quest/receive", R"("qid":11,"type":3)", BadRequest}, {'A', "quest/receiveAll", R"("type":3)", BadRequest}},
     Always,
     [](Account& account) { account.Did(Deed::Spin, 50); }},
    {"Texts without end",
     {{'A', "clan/create", R"("name":"Moths","emblemFlag":")" + std::string(450'000, 'f') + "\"", BadRequest},
      {'A', "user_profile/connect_facebook", R"("url":")" + std::string(9'000, 'u') + "\"", BadRequest}},
     Always},
    {"A question of 100,000 names",
     {{'A', "friend/requestList", R"("targetUids":[)" + Times(100'000, "900001") + "]", BadRequest}},
     Always},
    {"A log of all times",
     {{'A', "plunder/list", R"("filter":"Raid","range":2147483647)", BadRequest},
      {'A', "plunder/list", R"("filter":"Raid","range":-2147483648)", BadRequest}},
     Always},
    {"Another's secrets",
     {{'V', "user/chat_block", R"("targetUid":$A)"}},
     [](const Account& attacker, const Account& victim) {
         const auto card = FindPerson(*attacker.realm, victim.user.uid)->card;
         return !victim.profile.chatBlockedList.empty() && card.chatBlockedList.empty();
     }},
    {"Requests of one who comes again and again",
     {{'A', "friend/request", R"("targetUid":$V)"}, {'A', "user/delete_account"}, {'V', "friend/info"}},
     [](const Account& attacker, const Account& victim) {
         return StateOf(victim, attacker.user.uid) == eProfileState::Default;
     }},
    {"Too many who ask him to be their friend",
     {{'A', "friend/request", R"("targetUid":$V)"}},
     [](const Account& attacker, const Account& victim) {
         return StateOf(victim, attacker.user.uid) == eProfileState::Accept;
     },
     [](Account& attacker) {
         EXPECT_TRUE(FromJson(R"({"FriendLedger":{"requests":[)" + Rivals(100) + "]}}", VictimOf(attacker).ledgers));
     }},
    {"The best rival's dragon in a beginner's fights",
     {{'A', "friend/request", R"("targetUid":900200)"}, {'w', "11"}, {'A', "friend/helperFriend"}},
     [](const Account& attacker, const Account&) {
         const auto rival = FindPerson(*attacker.realm, 900'200);
         const NetDataCharacter lent = HelperFor(attacker, *rival).value();
         const double power = Stat::FromList(lent.stats, Stat::Zero).Get_PowerAmount(attacker.Tables());
         return FriendsOf(attacker).size() == 1 && power < PowerOfBest(attacker) / 2 && lent.level <= 45;
     },
     [](Account& account) { StandAtStage(account, 45); }},
    {"A photo's address that is none, which all who meet him would be sent",
     {{'A', "user_profile/connect_facebook", R"("url":"http://photos.test/7.png?a=%20b&c")"},
      {'A', "user_profile/connect_facebook", R"("url":"http://photos.test/\u0001\u0001")", BadRequest},
      {'A', "user_profile/connect_facebook", R"("url":"http://photos.test/\"\"")", BadRequest},
      {'A', "user_profile/connect_facebook", R"("url":"file:///etc/hosts")", BadRequest}},
     [](const Account& attacker, const Account&) { return attacker.profile.profileUrl.ends_with("/7.png?a=%20b&c"); }},
    {"A friend who has left the game",
     {kBefriend[0], kBefriend[1], {'V', "user/delete_account"}, {'A', "friend/info"}},
     [](const Account& attacker, const Account&) { return FriendsOf(attacker).empty(); }},
    {"Banned words, which his own client would have kept back",
     {{'A', "user_profile/change_nick", R"("nickName":"OldWanker")", InvalidData},
      {'A', "user_profile/change_comment", R"("type":1,"content":"you wanker")", InvalidData},
      {'A', "clan/create", R"("name":"Wankers")", InvalidData},
      {'A', "clan/create", R"("name":"Moths","notice":"no wankers")", InvalidData},
      {'V', "", R"("cmd":301,"ch":8,"rang":"")"},
      {'A', "", R"("cmd":301,"ch":8,"rang":"")"},
      {'A', "", R"("cmd":303,"ch":"ch8","text":"you wanker")"}},
     [](const Account& attacker, const Account&) {
         const std::vector<std::string>& lines = attacker.realm->channels.Look("ch8")->lines;
         return lines.size() == 1 && lines[0].find("you ******") != std::string::npos;
     }},
    {"Names that nobody can read, and those of others in another writing",
     {{'A', "user_profile/change_nick", R"("nickName":"Maple\u200b")", InvalidData},
      {'A', "user_profile/change_nick", R"("nickName":"\u202eelpaM")", InvalidData},
      {'A', "user_profile/change_nick", R"("nickName":"\u3164\u3164")", InvalidData},
      {'A', "user_profile/change_nick", R"("nickName":"<b>Maple")", InvalidData},
      {'A', "clan/create", R"("name":"Ember\u2060Guard")", InvalidData},
      {'A', "user_profile/change_nick", R"("nickName":"\uff2d\uff41\uff50\uff4c\uff45")", AlreadyExist},
      {'A', "user_profile/change_nick", R"("nickName":"Andre\u0301")"},
      {'V', "user_profile/change_nick", R"("nickName":"Andr\u00e9")", AlreadyExist}},
     Always},
    {"An emblem that there is not",
     {{'A', "clan/create", R"("name":"Lamps","emblemFlag":"<b>","emblemSymbol":"UI_ClanEmblem_Symbol_35")"}},
     [](const Account& attacker, const Account&) {
         return attacker.profile.clanInfo->emblem == EmblemOf("UI_ClanEmblem_Flag_0", "UI_ClanEmblem_Symbol_0");
     },
     [](Account& account) { account.Give({AssetItemId::GemFree, 1000}); }},
    {"A stage that is far beyond his dragons",
     {{'A', "game/beginStage", R"("mode":"Campaign","index":100)"},
      {'A', "game/finishStage", R"("mode":"Campaign","index":100,"success":true)", InvalidState}},
     Always,
     [](Account& account) { account.user.gameInfo.clearStagesInfo[WorldId::Campaign] = 100; }},
    {"A lair's last depth, with a friend who is said to be there three times",
     {{'A', "game/beginStage", R"("mode":"DailyBoss_Neutral","index":39)"},
      {'A', "game/finishStage",
       R"("mode":"DailyBoss_Neutral","index":39,"success":true,"helperUids":[900200,900200,900200])", InvalidState}},
     [](const Account& attacker, const Account&) {
         return attacker.user.gameInfo.clearStagesInfo.ValueOr(WorldId::DailyBoss_Neutral) == 39;
     },
     [](Account& account) {
         StandAtStage(account, 45);
         account.user.gameInfo.clearStagesInfo[WorldId::DailyBoss_Neutral] = 39;
     }},
    {"A clan that nobody leads",
     {{'A', "clan/create", R"("name":"Moths")"},
      {'V', "clan/join", R"("id":$C)"},
      {'A', "clan/leave", R"("id":$C)"},
      {'w', "11"},
      {'V', "clan/getMyPendingClanList"}},
     [](const Account&, const Account& victim) { return victim.profile.clanId == 0; },
     [](Account& account) { account.Give({AssetItemId::GemFree, 1000}); }},
    {"An application that outlives its answer",
     {{'A', "clan/join", R"("id":5)"},
      {'A', "clan/join", R"("id":7)"},
      {'w', "11"},
      {'A', "clan/leave", R"("id":5)", NotExist}},
     [](const Account& attacker, const Account&) {
         return attacker.profile.clanId == 7 && FindClan(*attacker.realm, 5)->applicants.empty();
     },
     [](Account& attacker) { LetHimApply(attacker, 5); }},
    {"The last place of a clan whose rivals choose whom they take",
     {{'A', "clan/join", R"("id":9)"},
      {'V', "clan/join", R"("id":9)"},
      {'w', "11"},
      {'A', "user/alive"},
      {'V', "user/alive"}},
     [](const Account& attacker, const Account& victim) {
         return attacker.profile.clanId == 9 && victim.profile.clanId == 9 &&
                FindClan(*attacker.realm, 9)->applicants.empty();
     },
     LeaveOnePlace},
    {"Back at once into a clan that has expelled him",
     {{'A', "clan/join", R"("id":2)"},
      {'V', "clan/deport", R"("id":2,"targetUid":$A)"},
      {'A', "clan/join", R"("id":2)"}},
     [](const Account& attacker, const Account&) {
         return attacker.profile.clanId == 0 &&
                FindClan(*attacker.realm, 2)->applicants == std::vector{attacker.user.uid};
     },
     [](Account& attacker) { LetHimApply(attacker, 2); }},
    {"A clan that is gone, with somebody who has asked it",
     {{'A', "clan/create", R"("name":"Flames")"},
      {'V', "clan/join", R"("id":$C)"},
      {'A', "clan/leave", R"("id":$C)"},
      {'V', "clan/create", R"("name":"Flames")"},
      {'V', "clan/getMyPendingClanList"}},
     [](const Account& attacker, const Account& victim) {
         const auto isLeft = [](const auto& clan) { return clan.second.info.leaderUid == 0; };
         return victim.profile.clanId != 0 && std::ranges::none_of(attacker.realm->clans, isLeft);
     },
     [](Account& account) {
         account.Give({AssetItemId::GemFree, 1000});
         VictimOf(account).Give({AssetItemId::GemFree, 1000});
     }},
    {"Too many who ask a leader to take them",
     {{'A', "clan/join", R"("id":11)"}},
     [](const Account& attacker, const Account&) {
         const std::vector<int64_t> applicants = FindClan(*attacker.realm, 11)->applicants;
         return applicants.size() == 100 && applicants.back() == attacker.user.uid;
     },
     [](Account& attacker) {
         LetHimApply(attacker, 11);
         for (int64_t rival = 900'001; rival <= 900'100; ++rival)
             ChangeClan(*attacker.realm, 11).applicants.push_back(rival);
     }},
    {"One visit after the other",
     {{'V', "user/alive"}},
     [](const Account&, const Account& victim) {
         const auto hasLost = [](const PlunderLog& log) { return log.GetReasonDetailInfo().stolenGold > 0; };
         return victim.plunderLogs.size() == 10 && std::ranges::count_if(victim.plunderLogs, hasLost) == 5 &&
                victim.Count(AssetId::Asset_Shield) == 15;
     },
     [](Account& attacker) {
         Account& victim = VictimOf(attacker);
         victim.Give({AssetItemId::Gold, 1'000'000});
         victim.money[AssetId::Asset_Shield].count = 20;
         for (int visit = 0; visit < 40; ++visit)
             PlunderPlayer(victim, visit % 2 == 0 ? eReason::Raid : eReason::Attacked);
     }},
    {"A shield for a dragon that has fainted already",
     {{'V', "user/alive"}},
     [](const Account&, const Account& victim) {
         return victim.plunderLogs.empty() && victim.Count(AssetId::Asset_Shield) == 3;
     },
     [](Account& attacker) {
         Account& victim = VictimOf(attacker);
         victim.money[AssetId::Asset_Shield].count = 3;
         for (auto& [id, dragon] : victim.dragons)
             dragon.wasAttackCount = victim.Tables().Get_ConfigInt(ConfigId::AttackDeathCount);
         PlunderPlayer(victim, eReason::Attacked);
     }},
    {"Free healing for ever, since a lesson never ends",
     {{'A', "dragon/dragonHeal", R"("isTutorial":true,"evoSetIds":["uncommon_000"])", NotEnoughAsset}},
     Always,
     [](Account& account) {
         account.user.gameInfo.tutorialIdx = 100'600;
         account.Did(Deed::DealBossDungeonClear);
         account.dragons.Find("uncommon_000")->wasAttackCount = 2;
         account.money[AssetId::Asset_Gold].count = 0;
     }},
    {"A duel with a rival whom the tables have lost",
     {{'A', "pvpHammer/enqueue"}},
     Always,
     [](Account& account) {
         EXPECT_TRUE(FromJson(R"({"DuelLedger":{"unplayed":"duel-1","rival":7}})", account.ledgers));
     }},
    {"One rival for two clans, and one whom the tables have lost",
     {{'A', "clan/accept", R"("id":1,"targetUid":7)", NotExistUser},
      {'A', "clan/accept", R"("id":1,"targetUid":900012)"},
      {'V', "clan/accept", R"("id":3,"targetUid":900012)", ClanAlreadyJoined}},
     Always,
     LeadTwoClans},
    {"A country of 900,000 letters",
     {{'A', "user/login", R"("country":")" + std::string(900'000, 'Z') + "\"", BadRequest}},
     Always},
    {"A whisper from a channel of 60,000 letters",
     {{'A', "", R"("cmd":304,"targetUid":$V,"text":"hi","ch":")" + std::string(60'000, 'C') + "\""}},
     [](const Account&, const Account& victim) { return victim.chat.whispers.at(0).size() < 1000; }},
    {"One line that takes the room of fifty, and others in which nobody sees anything",
     {{'A', "user_profile/change_comment", R"("type":1,"content":"moths!\n\n\n\n")", InvalidData},
      {'A', "", R"("cmd":301,"ch":6,"rang":"")"},
      {'A', "", R"("cmd":303,"ch":"ch6","text":"moths!\n\n\n\n")"},
      {'A', "", R"("cmd":303,"ch":"ch6","text":"m\u0301\u0302\u0303\u0301\u0302\u0303\u0301\u0302\u0303")"},
      {'A', "", R"("cmd":303,"ch":"ch6","text":"\u0e01\u0e49\u0e49\u0e49\u0e49\u0e49\u0e49")"},
      {'A', "", R"("cmd":303,"ch":"ch6","text":"a\u2de0\u2de1\u2de2\u2de3\u2de4\u2de5")"},
      {'A', "", R"("cmd":303,"ch":"ch6","text":"a\u0301\u0301\u0301\u0483\u0301\u0301")"},
      {'A', "", R"("cmd":303,"ch":"ch6","text":"\u3164 \u3164")"},
      {'A', "", R"("cmd":303,"ch":"ch6","text":"\u200b\u2800\u00ad")"},
      {'A', "", R"("cmd":303,"ch":"ch6","text":"an honest ရွှေ့")"}},
     [](const Account& attacker, const Account&) { return LinesKept(attacker, "ch6") == 1; }},
    {"Links in the chat",
     {{'A', "", R"("cmd":304,"targetUid":$V,"text":"embers.example/gems")"},
      {'A', "", R"("cmd":301,"ch":10,"rang":"")"},
      {'A', "", R"("cmd":303,"ch":"ch10","text":"Look at www.embers.example")"}},
     [](const Account& attacker, const Account& victim) {
         return victim.chat.whispers.empty() && LinesKept(attacker, "ch10") == 0;
     }},
    {"Pings that make rivals talk",
     Repeated(1, {{'A', "", R"("cmd":301,"ch":8,"rang":"")"}}, Repeated(80, {{'A', "", R"("cmd":102)"}})),
     [](const Account& attacker, const Account&) { return LinesKept(attacker, "ch8") < 15; }},
    {"What a clan says, for who has left it",
     {{'A', "clan/join", R"("id":2)"},
      {'A', "", R"("cmd":301,"ch":100002,"rang":"")"},
      {'A', "clan/leave", R"("id":2)"},
      {'A', "", R"("cmd":303,"ch":"ch100002","text":"moths!")"}},
     [](const Account& attacker, const Account&) { return LinesKept(attacker, "ch100002") == 0; }},
    {"What the chat hears of who has left the game",
     {{'A', "", R"("cmd":301,"ch":5,"rang":"")"},
      {'A', "user/delete_account"},
      {'A', "", R"("cmd":303,"ch":"ch5","text":"moths!")"}},
     [](const Account& attacker, const Account&) { return LinesKept(attacker, "ch5") == 0; }},
    {"One summon that is told again and again",
     Repeated(
         1, {{'A', "", R"("cmd":301,"ch":4,"rang":"")"}, {'A', "game/runSlot"}},
         Repeated(3, {{'A', "", R"("cmd":303,"ch":"ch4","notiType":3)"},
                      {'A', "",
                       R"("cmd":303,"ch":"ch4","notiType":2,"notiparams":"{\"stringID\":\"Str_Table_CoinChat\"}")"}})),
     [](const Account& attacker, const Account&) { return LinesKept(attacker, "ch4") == 2; },
     [](Account& account) {
         account.user.gameInfo.luckySlotCnt = 1;
         account.nextThrows["slot"] = "20002";
     }},
    {"A summon that never was",
     {{'A', "", R"("cmd":301,"ch":9,"rang":"")"},
      {'A', "",
       R"("cmd":303,"ch":"ch9","notiType":3,"notiparams":"{\"value\":64,\"result\":[{\"evoSetId\":\"uncommon_000\"}]}")"}},
     [](const Account& attacker, const Account&) { return LinesKept(attacker, "ch9") == 0; }},
};

class AttacksTest : public testing::Test {
protected:
    AttacksTest() {
        server.push.later = [](const auto&, double) {};  // with it, rivals speak
    }

    /// Whoever plays knows all contents.
    static void Prepare(Account& account) {
        for (const std::string_view content : ContentId::ToArray())
            account.user.gameInfo.openContents.emplace_back(content);
        account.Give({30001, 1});
    }

    static eStatus Do(BarePlayer& speaker, const std::string& path, const std::string& fields) {
        if (path == "user/login") return speaker.LogIn(ReadJsonInText<ReqLogin>('{' + fields + '}'));
        if (!path.empty()) return speaker.Ask(path, fields);
        fields.empty() ? speaker.HangUp() : speaker.Say('{' + fields + '}');
        return Success;
    }

    std::string SeasonNow() const {
        return std::string(
            server.realm.Tables().Get<SubTable_RankingSeason>().GetCurrentSeasonData(server.realm.Now())->id);
    }

    TestDevice device;
    BareServer server;
};

TEST_F(AttacksTest, AreAnsweredSoundly) {
    int64_t playerId = 0;
    for (const Attack& attack : kAttacks) {
        BarePlayer attacker(server, ++playerId), victim(server, ++playerId);
        attacker.Change(Prepare);
        victim.Change(Prepare);
        if (attack.given) attacker.Change(attack.given);
        int64_t clan = 0;
        for (const Line& line : attack.lines) {
            if (line.who == 'w') {
                device.clock.Advance(std::stod(line.path));
                continue;
            }
            BarePlayer& speaker = line.who == 'A' ? attacker : victim;
            if (attacker.Kept().profile.clanId != 0) clan = attacker.Kept().profile.clanId;
            const auto& logs = speaker.Kept().plunderLogs;
            std::string fields = ReplaceAll(line.fields, "$A", std::to_string(attacker.Uid()));
            fields = ReplaceAll(fields, "$V", std::to_string(victim.Uid()));
            fields = ReplaceAll(fields, "$C", std::to_string(clan));
            fields = ReplaceAll(fields, "$L", logs.empty() ? "" : logs.back().id);
            fields = ReplaceAll(fields, "$S", SeasonNow());
            EXPECT_EQ(Do(speaker, line.path, fields), line.status)
                << attack.name << ": " << line.path << ' ' << fields.substr(0, 100);
        }
        EXPECT_TRUE(attack.holds(attacker.Kept(), victim.Kept())) << attack.name;
    }
}

/// What players have done to the bosses who had just reached that stage of the campaign, and fought with all whom the
/// real client offered them.
struct Fought {
    int32_t stage;
    int64_t damage, points;  // to the giant; in the raid
    int32_t risen;           // how often the giant
};
constexpr Fought kFought[] = {{20, 59'000, 84, 4},
                              {30, 95'000, 96, 5},
                              {60, 350'000, 118, 11},
                              {120, 780'000, 128, 15},
                              {240, 1'800'000, 138, 21}};

TEST_F(AttacksTest, AForgedFightWithABossIsWorthALittleMoreThanAnHonestOne) {
    for (const Fought& honest : kFought) {
        BarePlayer attacker(server, honest.stage);
        attacker.Change(Prepare);
        attacker.Change([&](Account& account) { StandAtStage(account, honest.stage); });
        EXPECT_EQ(attacker.Ask("friend/helperFriend"), Success);
        std::string helpers;
        const JsonTree offered = JsonTree::Parse(attacker.Answer());
        for (const JsonTree& one : offered["recommandFriendList"].Items()) helpers += one["uid"].ToString() + ',';
        helpers.pop_back();
        EXPECT_EQ(attacker.Ask("clan/join", R"("id":2)"), Success);
        const std::string season = R"("seasonId":)" + SeasonNow();
        for (const char* boss : {R"("mode":"DealBoss")", R"("mode":"ClanBoss","index":1)"}) {
            const std::string fight = fmt::format("{},{}", boss, season);
            EXPECT_EQ(attacker.Ask("game/beginStage", fight), Success);
            EXPECT_EQ(attacker.Ask("game/finishStage", fmt::format(R"({},"phase":59,"score":{},"helperUids":[{}])",
                                                                   fight, INT64_MAX, helpers)),
                      Success);
        }
        const JsonTree kept = JsonTree::Parse(ToJson(attacker.Kept().ledgers));
        const double times = double(kept["GiantLedger"]["score"]["score"].AsInt64()) / double(honest.damage);
        EXPECT_TRUE(times > 2.5 && times < 6) << times << " times the damage at stage " << honest.stage;
        const int64_t points = kept["RaidLedger"]["now"]["best"].AsInt64() - honest.points;
        EXPECT_TRUE(points > 10 && points < 35) << points << " more points at stage " << honest.stage;
        const int64_t risen = kept["GiantLedger"]["phase"].AsInt64() - honest.risen;
        EXPECT_TRUE(risen > 3 && risen < 12) << risen << " more lives at stage " << honest.stage;
    }
}

TEST_F(AttacksTest, ReceiptsWithoutEndFillNoMailboxAndBringAllThatTheySay) {
    constexpr int64_t kDays = 3, kADay = 200, kGems = 100;
    BarePlayer forger(server, 1);
    for (int64_t receipt = 0; receipt < kDays * kADay; ++receipt) {
        if (receipt % kADay == 0) device.clock.Advance(86'400);
        const std::string gems = R"("product_id":1010,"market_pid":"embernest.gem.1010","bypass":)";
        EXPECT_EQ(forger.Ask("shop/iap", fmt::format("{}\"{}\"", gems, receipt)), Success);
    }
    EXPECT_LT(forger.Kept().mails.size(), 250);
    const BigInt before = forger.Kept().Count(AssetId::Asset_Gem);
    EXPECT_EQ(forger.Ask("mail/receive", R"("isAll":true)"), Success);
    EXPECT_EQ(forger.Kept().Count(AssetId::Asset_Gem), before + kDays * kADay * kGems);
}

/// What the push server does a little later is done when the test says so.
struct Later {
    explicit Later(PushServer& push) {
        push.later = [this](std::function<void()> work, double) { works.push_back(std::move(work)); };
    }
    void Come() {
        for (const auto& work : std::exchange(works, {})) work();
    }

    std::vector<std::function<void()>> works;
};

TEST_F(AttacksTest, RivalsAnswerAtTheirOwnPaceHoweverManyAsk) {
    constexpr int64_t kAskers = 30;
    Later later(server.push);
    const auto ask = [&](BarePlayer& player, int channel, std::string_view text) {
        player.Say(fmt::format(R"({{"cmd":301,"ch":{},"rang":""}})", channel));
        player.Say(fmt::format(R"({{"cmd":303,"ch":"ch{}","text":"{}"}})", channel, text));
        later.Come();
    };
    BarePlayer listener(server, 1);
    ask(listener, 1, "good morning");
    listener.TakeHeard();
    std::deque<BarePlayer> players;
    for (int64_t asker = 1; asker <= kAskers; ++asker) players.emplace_back(server, 1 + asker);
    for (int round = 0; round < 5; ++round) {
        for (BarePlayer& asker : players) ask(asker, 1, "moths?");
    }
    EXPECT_LT(listener.TakeHeard().size(), kAskers * 5 + 10) << "nobody can block all rivals";

    ask(listener, 2, "is anybody here?");
    EXPECT_EQ(listener.TakeHeard().size(), 3) << "the channel, his question and an answer";
}

/// His only dragon would faint, and he can neither hit back nor pay for it.
TEST_F(AttacksTest, NoPortalLeadsToWhoHasNotMetOtherKeepers) {
    BarePlayer player(server, 1), newcomer(server, 2);
    for (BarePlayer* one : {&player, &newcomer}) {
        one->Change(Prepare);
        one->Change([](Account& account) { StandAtStage(account, 20); });
    }
    const auto finds = [&] {
        bool hasFound = false;
        player.Change([&](Account& account) {
            for (int portal = 0; portal < 60; ++portal)
                hasFound |= PickOpponent(account, "target", WorldId::Campaign).card.uid == newcomer.Uid();
        });
        return hasFound;
    };
    EXPECT_TRUE(finds());
    newcomer.Change([](Account& account) { std::erase(account.user.gameInfo.openContents, ContentId::Social); });
    EXPECT_FALSE(finds());
}

TEST_F(AttacksTest, AClanOfRivalsHasRoomForAllPlayersAndKeepsWhatTheyBringIt) {
    const auto clan = [&] { return *FindClan(server.realm, 4); };
    const Clan before = clan();
    std::vector<BarePlayer> members;
    for (int64_t one = 1; one <= 30; ++one) {
        BarePlayer& member = members.emplace_back(server, one);
        member.Change(Prepare);
        EXPECT_EQ(member.Ask("clan/join", R"("id":4)"), Success) << "who comes after " << one - 1;
        member.Change([](Account& account) { GiveClanPoints(account, 10); });
    }
    EXPECT_EQ(clan().info.exp, before.info.exp + 300);
    for (BarePlayer& member : members) EXPECT_EQ(member.Ask("clan/leave", R"("id":4)"), Success);
    EXPECT_EQ(clan().info.exp, before.info.exp + 300);
    EXPECT_EQ(clan().rivals, before.rivals);
}

TEST_F(AttacksTest, FoundersWhoLeaveTakeNoRivalAlong) {
    constexpr int64_t kFounders = 45;  // more than there are rivals without a clan
    for (int64_t one = 0; one < kFounders; ++one) {
        BarePlayer founder(server, 1 + one);
        founder.Change(Prepare);
        founder.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
        EXPECT_EQ(founder.Ask("clan/create", fmt::format(R"("name":"Moths{}","autoJoin":true)", one)), Success);
        EXPECT_EQ(founder.Ask("user/alive"), Success);
        const int64_t clan = founder.Kept().profile.clanId;
        ASSERT_EQ(FindClan(server.realm, clan)->rivals.size(), 1) << one;
        EXPECT_EQ(founder.Ask("clan/leave", fmt::format(R"("id":{})", clan)), Success);
        EXPECT_TRUE(FindClan(server.realm, clan)) << "he wasn't its last member";
    }
    BarePlayer chooser(server, 1000);
    chooser.Change(Prepare);
    chooser.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
    EXPECT_EQ(chooser.Ask("clan/create", R"("name":"Owls","autoJoin":false)"), Success);
    EXPECT_EQ(chooser.Ask("user/alive"), Success);
    const int64_t owls = chooser.Kept().profile.clanId;
    ASSERT_EQ(FindClan(server.realm, owls)->applicants.size(), 1);
    const int64_t rival = FindClan(server.realm, owls)->applicants.front();
    EXPECT_EQ(chooser.Ask("clan/accept", fmt::format(R"("id":{},"targetUid":{})", owls, rival)), Success);
    EXPECT_THAT(FindClan(server.realm, owls)->rivals, testing::ElementsAre(rival));
}

/// Players who lead clans of their own, and look in once an hour.
struct Founders {
    BareServer& server;
    TestDevice& device;
    std::deque<BarePlayer> all;

    BarePlayer& Found() {
        const int64_t id = std::ssize(all) + 1;
        BarePlayer& founder = all.emplace_back(server, id);
        founder.Change([](Account& account) {
            account.user.gameInfo.openContents.emplace_back(ContentId::Clan);
            account.Give({AssetItemId::GemFree, 1000});
        });
        EXPECT_EQ(founder.Ask("clan/create", fmt::format(R"("name":"Moths{}","autoJoin":true)", id)), Success);
        return founder;
    }
    void Pass(int hours) {
        for (int hour = 0; hour < hours; ++hour) {
            device.clock.Advance(3600);
            for (BarePlayer& founder : all) EXPECT_EQ(founder.Ask("user/alive"), Success);
        }
    }
    Clan ClanOf(const BarePlayer& founder) const { return *FindClan(server.realm, founder.Kept().profile.clanId); }
    int64_t RivalsOf(const BarePlayer& founder) const { return std::ssize(ClanOf(founder).rivals); }
};

constexpr int64_t kMostRivals = 6;  // in an open clan without points

TEST_F(AttacksTest, AClanGrowsByTheHoursThatPass) {
    Founders founders{server, device};
    BarePlayer& founder = founders.Found();
    founders.Pass(1);
    EXPECT_EQ(founders.RivalsOf(founder), 2);
    device.clock.Advance(5 * 3600);
    EXPECT_EQ(founder.Ask("user/alive"), Success);
    EXPECT_EQ(founders.RivalsOf(founder), kMostRivals) << "they come also while he is away";
}

TEST_F(AttacksTest, NoFounderTakesTheRivalsOfAnother) {
    Founders founders{server, device};
    const BarePlayer& first = founders.Found();
    founders.Pass(10);
    EXPECT_EQ(founders.RivalsOf(first), kMostRivals);
    const std::vector<int64_t> rivals = founders.ClanOf(first).rivals;
    for (int later = 0; later < 12; ++later) founders.Found();  // more than there are free rivals for
    founders.Pass(10);
    EXPECT_EQ(founders.ClanOf(first).rivals, rivals);
}

TEST_F(AttacksTest, ARivalWhoLeavesAClanTakesNoneOfItsRaidAlong) {
    Founders founders{server, device};
    BarePlayer& honest = founders.Found();
    founders.Pass(30);
    const auto pointsOf = [](BarePlayer& founder) {
        EXPECT_EQ(founder.Ask("clan/bossRaidInfo"), Success);
        return JsonTree::Parse(founder.Answer())["clanRaidInfo"]["clanScore"].AsInt64();
    };
    const int64_t before = pointsOf(honest);
    EXPECT_GT(before, 0);
    BarePlayer& other = founders.Found();
    server.realm.Change([&] {
        for (const int64_t rival : founders.ClanOf(honest).rivals)
            TakeRival(server.realm, other.Kept().profile.clanId, rival);
        return true;
    });
    EXPECT_EQ(founders.RivalsOf(honest), 0);
    EXPECT_EQ(pointsOf(honest), before);
    EXPECT_EQ(pointsOf(other), 0);
}

TEST_F(AttacksTest, NothingThatHappensToItsMembersTakesRaidPointsFromAClan) {
    Founders founders{server, device};
    BarePlayer& founder = founders.Found();
    BarePlayer& witness = founders.Found();
    founders.Pass(12);
    const int64_t clan = founder.Kept().profile.clanId;
    const auto points = [&] {
        EXPECT_EQ(witness.Ask("clan/bossRaidInfo"), Success);
        const JsonTree raid = JsonTree::Parse(witness.Answer())["clanRaidInfo"];
        for (const JsonTree& entry : raid["clanEntries"].Items()) {
            if (entry["clanId"].AsInt64() == clan) return entry["score"].AsInt64();
        }
        return int64_t{0};
    };
    const auto ask = [&](BarePlayer& player, std::string_view path, int64_t target = 0) {
        EXPECT_EQ(player.Ask(path, fmt::format(R"("id":{},"targetUid":{})", clan, target)), Success) << path;
    };
    std::deque<BarePlayer> members;
    for (int64_t one = 0; one < 3; ++one) {
        BarePlayer& member = members.emplace_back(server, 100 + one);
        member.Change(Prepare);
        member.Change([](Account& account) { StandAtStage(account, 30); });
        ask(founder, "clan/deport", founders.ClanOf(founder).rivals.at(0));
        ask(member, "clan/join");
        for (const char* path : {"game/beginStage", "game/finishStage"}) {
            const std::string fight = R"("mode":"ClanBoss","index":1,"success":true,"score":50,"seasonId":)";
            EXPECT_EQ(member.Ask(path, fight + SeasonNow()), Success);
        }
    }
    const auto rival = [&](size_t index) { return founders.ClanOf(founder).rivals.at(index); };
    const std::pair<std::string, std::function<void()>> events[] = {
        {"a rival is expelled", [&] { ask(founder, "clan/deport", rival(0)); }},
        {"another clan takes one",
         [&] {
             server.realm.Change(
                 [&] { return TakeRival(server.realm, witness.Kept().profile.clanId, rival(0)), true; });
         }},
        {"a player leaves", [&] { ask(members[0], "clan/leave"); }},
        {"a player is expelled", [&] { ask(founder, "clan/deport", members[1].Uid()); }},
        {"a rival leads it", [&] { ask(founder, "clan/delegate", rival(0)); }},
        {"its founder leaves", [&] { ask(founder, "clan/leave"); }},
    };
    int64_t before = points();
    EXPECT_GT(before, 150);
    for (const auto& [event, happen] : events) {
        happen();
        const int64_t now = points();
        EXPECT_GE(now, before) << event;
        before = now;
    }
}

/// Of two who are last side by side one comes back at once and plays on, and the other only after three weeks.
TEST_F(AttacksTest, WhoComesBackLateIsPaidAsTheSeasonHasEnded) {
    BarePlayer prompt(server, 1), late(server, 2);
    const auto fight = [&](BarePlayer& player, int64_t score) {
        for (const char* boss : {R"("mode":"DealBoss")", R"("mode":"ClanBoss","index":1)"}) {
            const std::string season = SeasonNow();
            EXPECT_EQ(player.Ask("game/beginStage", fmt::format(R"({},"seasonId":{})", boss, season)), Success);
            EXPECT_EQ(player.Ask("game/finishStage",
                                 fmt::format(R"({},"seasonId":{},"score":{},"success":true)", boss, season, score)),
                      Success);
        }
    };
    const auto look = [&](BarePlayer& player) {
        EXPECT_EQ(player.Ask("ranking/current_season_list", R"("mode":"DealBoss")"), Success);
        const JsonTree giant = JsonTree::Parse(player.Answer());
        EXPECT_EQ(player.Ask("clan/bossRaidInfo", R"("clanId":2)"), Success);
        const JsonTree raid = JsonTree::Parse(player.Answer())["clanRaidInfo"];
        return std::vector{giant["myPrevRankingInfo"]["rankIndex"].AsInt64(), raid["prevMyRank"].AsInt64(),
                           giant["prevTotalUser"].AsInt64(), raid["prevClanRank"].AsInt64(),
                           raid["prevClanScore"].AsInt64()};
    };
    for (BarePlayer* player : {&prompt, &late}) {
        player->Change(Prepare);
        player->Change([](Account& account) { StandAtStage(account, 30); });
        EXPECT_EQ(player->Ask("clan/join", R"("id":2)"), Success);
        fight(*player, player == &prompt ? 2 : 1);
    }
    std::vector<int64_t> expected;
    for (int week = 0; week < 3; ++week) {
        device.clock.Advance(7 * 86'400);
        const auto told = look(prompt);
        if (week == 0) expected = told;
        fight(prompt, 2);
    }
    for (size_t place = 0; place < 2; ++place) ++expected[place];
    EXPECT_EQ(look(late), expected);
    EXPECT_EQ(look(late), std::vector<int64_t>(5)) << "it is told once";
}

TEST_F(AttacksTest, WhoDissolvesAClanTakesNobodysShareOfItsRaid) {
    Founders founders{server, device};
    BarePlayer& founder = founders.Found();
    founders.Pass(12);
    const Clan clan = founders.ClanOf(founder);
    const auto ask = [&](BarePlayer& player, std::string_view path, int64_t target = 0) {
        EXPECT_EQ(player.Ask(path, fmt::format(R"("id":{},"targetUid":{})", clan.info.clanId, target)), Success);
    };
    BarePlayer honest(server, 100);
    honest.Change(Prepare);
    honest.Change([](Account& account) { StandAtStage(account, 30); });
    ask(honest, "clan/join");
    for (const char* path : {"game/beginStage", "game/finishStage"}) {
        const std::string fight = R"("mode":"ClanBoss","index":1,"success":true,"score":50,"seasonId":)";
        EXPECT_EQ(honest.Ask(path, fight + SeasonNow()), Success);
    }
    ask(founder, "clan/deport", honest.Uid());
    for (const int64_t rival : clan.rivals) ask(founder, "clan/deport", rival);
    ask(founder, "clan/leave");
    EXPECT_FALSE(FindClan(server.realm, clan.info.clanId));
    founders.Found();
    device.clock.Advance(7 * 86'400);
    founders.Found();
    EXPECT_EQ(honest.LogIn(), Success);
    EXPECT_EQ(std::ranges::count(honest.Kept().mails, int32_t(MailType::RaidClan), &::MailInfo::typeId), 1);
}

TEST_F(AttacksTest, OfManyClansTheListsShowThoseThatHeLooksFor) {
    BarePlayer founder(server, 1), friendly(server, 2), newest(server, 3), reader(server, 4);
    const auto found = [&](BarePlayer& player, std::string_view name) {
        player.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
        EXPECT_EQ(player.Ask("clan/create", fmt::format(R"("name":"{}","autoJoin":true)", name)), Success);
        device.clock.Advance(1);
    };
    for (BarePlayer* player : {&founder, &friendly, &newest, &reader}) player->Change(Prepare);
    found(founder, "Moths");
    server.realm.Change([&] {
        const Clan moths = *FindClan(server.realm, founder.Kept().profile.clanId);
        for (int64_t id = 500'000; id < 500'100; ++id) {
            Clan& copy = server.realm.clans.Make(id) = moths;
            copy.info.clanId = id;
            copy.info.name = fmt::format("Ember Guards{}", id);
        }
        return true;
    });
    found(friendly, "Pals");
    found(newest, "Owls");
    EXPECT_EQ(reader.Ask("friend/request", fmt::format(R"("targetUid":{})", friendly.Uid())), Success);
    EXPECT_EQ(friendly.Ask("friend/accept", fmt::format(R"("targetUid":{})", reader.Uid())), Success);
    const auto listed = [&](std::string_view path, std::string_view fields) {
        EXPECT_EQ(reader.Ask(path, fields), Success);
        const JsonTree answer = JsonTree::Parse(reader.Answer());
        std::vector<std::string> names;
        for (const JsonTree& clan : answer["clanList"].Items()) names.push_back(clan["name"].Flattened());
        EXPECT_EQ(names.size(), 50) << path;
        names.resize(3);
        return names;
    };
    EXPECT_THAT(listed("clan/info", R"("autoJoin":true,"reqStar":100)"), testing::ElementsAre("Pals", "Owls", "Moths"));
    EXPECT_EQ(listed("clan/search", R"("name":"Ember Guard")").at(0), "Ember Guard");
    EXPECT_NE(listed("clan/rankInfo", "").at(0), "Moths") << "it has no points";
}

TEST_F(AttacksTest, WhereTooManyWaitForAnAnswerTheOldestMakesRoomAndWhoIsRefusedWaitsADay) {
    const auto join = [&](int64_t playerId) {
        BarePlayer player(server, playerId);
        player.Change(Prepare);
        player.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
        return player;
    };
    BarePlayer first = join(1), leader = join(2), pest = join(3);
    EXPECT_EQ(leader.Ask("clan/create", R"("name":"Moths")"), Success);
    const std::string clan = fmt::format(R"("id":{})", leader.Kept().profile.clanId);
    const auto targeting = [](const BarePlayer& player) { return fmt::format(R"("targetUid":{})", player.Uid()); };
    const auto ask = [&](BarePlayer& player) {
        return std::pair(player.Ask("friend/request", targeting(leader)), player.Ask("clan/join", clan));
    };
    const auto waits = [&](const BarePlayer& player) {
        const std::vector<int64_t> applicants = FindClan(server.realm, leader.Kept().profile.clanId)->applicants;
        return std::pair(StateOf(leader.Kept(), player.Uid()) == eProfileState::Accept,
                         std::ranges::count(applicants, player.Uid()) > 0);
    };
    constexpr std::pair kAsked(Success, Success), kInVain(AlreadyProcessed, Locked);
    constexpr std::pair kBoth(true, true), kNeither(false, false);
    EXPECT_EQ(ask(first), kAsked);
    std::vector<BarePlayer> others;
    for (int64_t one = 0; one < 100; ++one) {
        EXPECT_EQ(waits(first), kBoth) << one;
        others.push_back(join(100 + one));
        EXPECT_EQ(ask(others.back()), kAsked) << one;
    }
    EXPECT_EQ(waits(first), kNeither);
    EXPECT_EQ(waits(others.front()), kBoth);
    EXPECT_EQ(ask(first), kAsked) << "he may try again";
    EXPECT_EQ(waits(first), kBoth);

    BarePlayer& refused = others.back();
    EXPECT_EQ(leader.Ask("friend/refuse", targeting(refused)), Success);
    EXPECT_EQ(leader.Ask("clan/refuse", clan + "," + targeting(refused)), Success);
    EXPECT_EQ(ask(refused), kInVain);
    EXPECT_EQ(waits(refused), kNeither);
    EXPECT_EQ(leader.Ask("user/chat_block", targeting(pest)), Success);
    EXPECT_EQ(ask(pest), kAsked);
    EXPECT_EQ(waits(pest), kNeither) << "whoever is blocked isn't told";
    device.clock.Advance(86'401);
    EXPECT_EQ(refused.Ask("user/alive"), Success);
    EXPECT_EQ(ask(refused), kAsked) << "the leader may have changed his mind";
    EXPECT_EQ(waits(refused), kBoth);
}

TEST_F(AttacksTest, WhoWasExpelledFromAnOpenClanComesBackOnlyIfItsLeaderAcceptsHim) {
    BarePlayer founder(server, 1), member(server, 2);
    for (BarePlayer* player : {&founder, &member}) player->Change(Prepare);
    founder.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
    EXPECT_EQ(founder.Ask("clan/create", R"("name":"Moths","autoJoin":true)"), Success);
    const int64_t clan = founder.Kept().profile.clanId;
    const std::string target = fmt::format(R"("id":{},"targetUid":{})", clan, member.Uid());
    const auto joins = [&] {
        EXPECT_EQ(member.Ask("clan/join", fmt::format(R"("id":{})", clan)), Success);
        return member.Kept().profile.clanId == clan;
    };
    EXPECT_TRUE(joins());
    EXPECT_EQ(founder.Ask("clan/deport", target), Success);
    EXPECT_FALSE(joins());
    EXPECT_EQ(founder.Ask("clan/accept", target), Success);
    EXPECT_EQ(member.Kept().profile.clanId, clan);
}

TEST_F(AttacksTest, WhoHasNoTeamHoldsUpNobody) {
    const auto meets = [](BarePlayer& player, std::string_view path, const std::string& fields) {
        EXPECT_EQ(player.Ask(path, fields), Success);
        const JsonTree answer = JsonTree::Parse(player.Answer());
        const JsonTree& met = answer[path == "ranking_pvp/get_net_deck" ? "targetNetDeck" : "targetUser"];
        return met["netDataTeamPreset"]["netDataCharacter_List"].Items().size();
    };
    BareServer young(NewPlayer::Newcomer);
    for (int64_t id = 1; id < 12; ++id) {
        BarePlayer newcomer(young, id);
        newcomer.Change(
            [](Account& account) { account.user.gameInfo.openContents.push_back(ContentId::DragonLeague); });
        EXPECT_GT(meets(newcomer, "ranking_pvp/get_net_deck", ""), 0) << "another with nothing but a hatchling";
    }

    BarePlayer player(server, 1), empty(server, 2);
    for (BarePlayer* one : {&player, &empty}) one->Change(Prepare);
    const std::string target = fmt::format(R"("targetUid":{})", empty.Uid());
    EXPECT_EQ(player.Ask("friend/request", target), Success);
    EXPECT_EQ(empty.Ask("friend/accept", fmt::format(R"("targetUid":{})", player.Uid())), Success);
    for (const std::string_view world : {WorldId::Campaign, WorldId::RankingPVP}) {
        EXPECT_EQ(empty.Ask("deck/save_deck",
                            fmt::format(R"("deckInfo":{{"worldId":"{}","deckIdx":0,"deckSetting":[]}})", world)),
                  Success);
    }
    EXPECT_GT(meets(player, "game/findAttackTarget", target), 0);
    EXPECT_GT(meets(player, "ranking_pvp/get_net_deck", target + R"(,"isFriendMatch":true)"), 0);

    empty.Change([](Account& account) {
        account.user.gameInfo.lastWorldId = WorldId::AncientRuin_Fire;
        account.DeckInUse()->deckSetting->assign(9, {.id = account.dragons.begin()->first});
    });
    EXPECT_EQ(meets(player, "ranking_pvp/get_net_deck", target + R"(,"isFriendMatch":true)"), 6)
        << "the others would stand beyond the field, where nobody can hit them";
}

TEST_F(AttacksTest, WhoIsAwayKeepsMostOfWhatHeEarnsHoweverRichHisFriendsAre) {
    BarePlayer victim(server, 1), thief(server, 2);
    victim.Change([](Account& account) {
        StandAtStage(account, 40);
        account.Give(account.Reward(AssetItemId::Gold, 1'000'000));
    });
    thief.Change([](Account& account) {
        StandAtStage(account, 200);
        account.energies.At(AssetId::Asset_SlotTicket).count = 1000;
    });
    const std::string target = fmt::format(R"("targetUid":{})", victim.Uid());
    EXPECT_EQ(thief.Ask("friend/request", target), Success);
    EXPECT_EQ(victim.Ask("friend/accept", fmt::format(R"("targetUid":{})", thief.Uid())), Success);
    for (int absence = 0; absence < 3; ++absence) {
        EXPECT_EQ(victim.Ask("user/alive"), Success);
        const BigInt before = victim.Kept().Count(AssetId::Asset_Gold);
        for (int day = 0; day < 2; ++day) {
            device.clock.Advance(86'400);
            for (int raid = 0; raid < 5; ++raid) {
                thief.Change([](Account& account) { account.nextThrows["slot"] = "10031"; });
                EXPECT_EQ(thief.Ask("game/runSlot"), Success);
                EXPECT_EQ(thief.Ask("game/findRaidTarget", target), Success);
                EXPECT_EQ(thief.Ask("game/raidResult", target), Success);
            }
        }
        EXPECT_LT(victim.Kept().Count(AssetId::Asset_Gold), before) << "she has taken some";
        EXPECT_EQ(victim.Ask("user/alive"), Success);
        const BigInt kept = victim.Kept().Count(AssetId::Asset_Gold) - before;
        EXPECT_GT(kept.ToInt64(), victim.Kept().Reward(AssetItemId::Gold, 2 * 3600 - 60).cnt) << absence;
    }
}

TEST_F(AttacksTest, LuckyMergesAreBelievedAsLuckBringsThemAndHardlyWhoChoosesThem) {
    constexpr int32_t kCommon = 39000;  // the first grade's item
    constexpr int32_t kGrades = 9;      // that merge by themselves
    const auto play = [&](int64_t playerId, const std::function<bool(int32_t grade)>& isLucky) {
        BarePlayer player(server, playerId);
        player.Change(Prepare);
        EXPECT_EQ(player.Ask("clan/join", R"("id":2)"), Success);
        std::array<int32_t, kGrades + 1> expected = {};
        player.Change([&](Account& account) {
            ChangeClan(server.realm, 2).researched = {10, 10, 5};
            for (int day = 0; day < 100; ++day) {
                for (const auto& [grade, count] : {std::pair(0, 66), {5, 18}, {8, 2}}) {
                    account.Give({kCommon + grade, count});
                    expected[size_t(grade)] += count;
                }
                for (int32_t grade = 0; grade < kGrades; ++grade) {
                    std::vector<CombineInfo> merges;
                    for (; expected[size_t(grade)] > 1; expected[size_t(grade)] -= 2) {
                        merges.push_back({fmt::format("common_0{}", grade), 1, isLucky(grade)});
                        ++expected[size_t(std::min(grade + (merges.back().isLucky ? 2 : 1), kGrades))];
                    }
                    BookMerges(account, merges);
                }
            }
        });
        return std::pair(player.Kept().dragons.At("common_09").count, expected.back());
    };
    Dice dice(1);
    const auto [honest, said] = play(1, [&](int32_t) { return dice.Chance(4); });
    EXPECT_EQ(honest, said) << "all of it was luck";
    const auto [chosen, wanted] = play(2, [&](int32_t grade) { return grade == 7 || (grade == 5 && dice.Chance(30)); });
    EXPECT_GT(wanted, honest * 3 / 2);
    EXPECT_LT(chosen, honest * 5 / 4);
}

TEST_F(AttacksTest, EachWhoWasInvitedCountsOnceHeHasPlayed) {
    BareServer young(NewPlayer::Newcomer);
    BarePlayer inviter(young, 1);
    std::vector<BarePlayer> guests;
    const auto counted = [&] {
        for (BarePlayer& guest : guests) EXPECT_EQ(guest.Ask("user/alive"), Success);
        EXPECT_EQ(inviter.Ask("friend/info"), Success);
        return JsonTree::Parse(inviter.Answer())["inviteCnt"].AsInt64();
    };
    for (int64_t guest = 2; guest < 6; ++guest) {
        guests.emplace_back(young, guest,
                            ReqLogin{.inviterPlayerId = inviter.Kept().user.friendCode, .isInvited = true});
    }
    EXPECT_EQ(counted(), 0);
    for (BarePlayer& guest : guests) guest.Change(Prepare);
    for (int times = 0; times < 2; ++times) EXPECT_EQ(counted(), std::ssize(guests));
}

TEST_F(AttacksTest, WhoHasManyIdleAccountsAroundHimPlaysAmongRivalsAllTheSame) {
    BarePlayer player(server, 1);
    player.Change(Prepare);
    const auto backers = [&] {
        EXPECT_EQ(player.Ask("event/race/horse/info"), Success);
        return JsonTree::Parse(player.Answer())["horseInfo"].ToString();
    };
    const std::string before = backers();
    const int64_t hour = server.realm.Now().UnixMilliseconds() / 3'600'000;
    const std::string bet = fmt::format(R"({{"DerbyLedger":{{"bets":[{{"hour":{},"racer":10000}}]}}}})", hour);
    for (int one = 0; one < 60; ++one) {
        BarePlayer idler(server, 2 + one);
        idler.Change([&](Account& account) { EXPECT_TRUE(FromJson(bet, account.ledgers)); });
        for (int channel = 1; channel < 10; ++channel) {
            idler.Say(fmt::format(R"({{"cmd":301,"ch":{},"rang":"x{}"}})", channel, one));
            idler.Say(fmt::format(R"({{"cmd":303,"ch":"ch_x{}_{}","text":"moths!"}})", one, channel));
        }
    }
    EXPECT_EQ(backers(), before);
    EXPECT_EQ(std::ranges::count(GroupOf(player.Kept(), 50, player.Kept().realm->Now()), nullptr, &Person::rival), 1);
    EXPECT_EQ(player.Ask("friend/helperFriend"), Success);
    const JsonTree helpers = JsonTree::Parse(player.Answer())["recommandFriendList"];
    EXPECT_GE(std::ranges::count_if(helpers.Items(), [](const auto& it) { return it["uid"].AsInt64() > 900'000; }), 3);
    std::set<int64_t> targets;
    for (int portal = 0; portal < 30; ++portal)
        player.Change([&](Account& it) { targets.insert(PickOpponent(it, "target", WorldId::Campaign).card.uid); });
    EXPECT_GE(std::ranges::count_if(targets, [](int64_t uid) { return uid > 900'000; }), 3);
    EXPECT_LT(server.realm.channels.size(), 400);
}

}  // namespace
