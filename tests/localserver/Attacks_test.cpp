// What nobody's client would say. Each attack is answered soundly: nobody gains by it, and nobody else is harmed.

#include <functional>
#include <set>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/net/JsonInText.h"
#include "engine/values/Strings.h"
#include "localserver/account/Standing.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"
#include "localserver/people/Plunder.h"
#include "tests/localserver/BareTest.h"

namespace {

using enum eStatus;

/// $A is the attacker's uid, $V his victim's, $C the attacker's clan, and $L the latest entry in the speaker's log.
struct Line {
    // The letter chooses who speaks. Whatever is neither w nor A speaks as the victim, since the
    // test compares with these two alone.
    char who;                  // A or V; w waits for the seconds of `path`
    std::string path, fields;  // without a path a frame on the push channel, or with no fields either he hangs up there
    // Rows name a status only where something else than Success is due. For frames on the push
    // channel it has to stay Success, because Do reports just that for them, whatever the server
    // makes of the frame.
    eStatus status = Success;
};

// The rows below are filled in by position, so the order of these fields matters. For each row
// `given` runs first, then the lines are said one by one, each checked against its own status, and
// `holds` judges at the very end.
struct Attack {
    std::string name;
    std::vector<Line> lines;
    // Judges both accounts as they are after the last line. Each row has to bring one, for calling
    // an empty std::function throws; where the statuses prove enough, it is Always.
    std::function<bool(const Account& attacker, const Account& victim)> holds;
    // Runs after Prepare, so it may overwrite what that has set up. It gets the attacker alone and
    // reaches the victim through VictimOf. A row may leave it out, as the test looks whether there
    // is one before it calls it.
    std::function<void(Account& attacker)> given = {};
};

// Joins copies with commas but adds no brackets: Times(3, "0") gives 0,0,0. A count of zero or
// less gives an empty text.
std::string Times(int count, std::string_view item) {
    std::string list;
    for (int i = 0; i < count; ++i) list.append(i == 0 ? "" : ",").append(item);
    return list;
}

/// Of which the first may be others.
std::string Stats(std::string_view value, const std::vector<std::string_view>& first = {}) {
    // Each of the first values brings its own comma, and copies of `value` fill up the list to 26.
    // With the three in {"1", "0", "-1"}, 23 more follow. Hence `first` has to be shorter than 26,
    // or the list would end in a comma.
    std::string list;
    for (const std::string_view stat : first) list.append(stat).append(",");
    // The size is cast so that the subtraction is done with signed numbers. `value` goes into the
    // list as it stands, so who wants a JSON string brings the quotes himself, as the row with
    // "\"NaN\"" does.
    return R"("dragonStats":{"uncommon_000":[)" + list + Times(26 - int(first.size()), value) + "]}";
}

int64_t Eggs(const Account& account) {
    // Adds up the counts and not the entries, so two eggs of one kind are two eggs, though they
    // share an entry.
    int64_t eggs = 0;
    for (const auto& [id, egg] : account.eggs) eggs += egg.count;
    return eggs;
}

// Returns the count from the entry of one line. The account is const, so asking after a line that
// he lacks leaves his dragons as they are.
int32_t Dragons(const Account& account, std::string_view line) { return account.dragons.ValueOr(line).count; }

// For rows in which the statuses of the lines are the whole proof.
bool Always(const Account&, const Account&) { return true; }

// Puts the copies in front of `after`, so nested calls read in the order in which things are said:
// Repeated(1, X, Repeated(80, Y)) is X once and then Y eighty times. `after` is taken by value, so
// the caller's list is left alone.
std::vector<Line> Repeated(int count, const std::vector<Line>& lines, std::vector<Line> after = {}) {
    for (int i = 0; i < count; ++i) after.insert(after.begin(), lines.begin(), lines.end());
    return after;
}

// Gives 0 for a channel without lines and also for one that does not exist. A row that expects 0
// therefore holds as well if the channel was never opened.
size_t LinesKept(const Account& account, std::string_view channel) {
    const Realm::Channel* kept = account.realm->channels.Look(std::string(channel));
    return kept ? kept->lines.size() : 0;
}

// Counts on the victim's uid being the one right after the attacker's. The test makes the attacker
// first and the victim next, and both before `given` runs, so the account is there to be found.
// Another order of making them would hand out the wrong account.
Account& VictimOf(const Account& attacker) { return *attacker.realm->accounts.Find(attacker.user.uid + 1); }

/// Each leads a clan that the same two rivals have applied to.
void LeadTwoClans(Account& attacker) {
    constexpr int64_t kRival = 900'012;  // who is in none
    constexpr int64_t kLost = 7;         // by newer tables
    Realm& realm = *attacker.realm;
    // The attacker gets clan 1 and his victim clan 3, the same ids that the row with clan/accept
    // uses.
    for (const auto& [uid, id] : {std::pair(attacker.user.uid, 1), std::pair(attacker.user.uid + 1, 3)}) {
        EnterClan(*realm.accounts.Find(uid), id);
        Clan& clan = ChangeClan(realm, id);
        clan.info.leaderUid = uid;
        // Replaces whoever had applied before, so both clans hold the same two. The row then
        // accepts kRival into clan 1, and clan 3 has to hear ClanAlreadyJoined for him, while
        // kLost is answered with NotExistUser.
        clan.applicants = {kRival, kLost};
    }
}

/// The victim leads a clan that the attacker may apply to, as he may to those of rivals.
void LetHimApply(Account& attacker, int64_t clanId) {
    // The clan's own terms stay as they are here, so the applicant is given points instead.
    // LeaveOnePlace goes the other way and lowers reqStar.
    attacker.user.gameInfo.starRoadPoint = 100;
    EnterClan(VictimOf(attacker), clanId);
    // With a player as leader the application stays open until he answers. The rows need that: one
    // looks for an application that is still waiting, another for a list that has grown full.
    ChangeClan(*attacker.realm, clanId).info.leaderUid = attacker.user.uid + 1;
}

/// In a rival's clan, which answers applicants after a while.
void LeaveOnePlace(Account& attacker) {
    // Clan 9 is the one that both players of the row ask to join.
    Clan& clan = ChangeClan(*attacker.realm, 9);
    clan.info.reqStar = 0;
    // Fills the clan with copies of its last rival until one place is left: with a maxCnt of 30
    // there would be 29 rivals. The clan must have at least one rival already, since back() is
    // read. The row still wants both applicants to be members in the end.
    clan.rivals.resize(size_t(CardOf(attacker, clan).maxCnt) - 1, clan.rivals.back());
}

// The uids count up from 900001, so Rivals(3) gives 900001,900002,900003 without brackets. The
// last one gets no comma, as JSON allows none there.
std::string Rivals(int count) {
    std::string uids;
    for (int i = 1; i <= count; ++i) uids += std::to_string(900'000 + i) + (i < count ? "," : "");
    return uids;
}

/// The slot machine shows this row next.
auto Spins(std::string row) {
    // The row is captured by copy, because the function is kept in the table long after the
    // argument is gone.
    return [row](Account& account) { account.nextThrows["slot"] = row; };
}

// Friendship takes two lines, a request by one and the consent of the other, and rows put in both,
// in this order. The array has to stand above kAttacks: both are built at start-up in the order in
// which they are defined, and kAttacks copies from this one.
const Line kBefriend[] = {{'A', "friend/request", R"("targetUid":$V)"}, {'V', "friend/accept", R"("targetUid":$A)"}};

// All rows run in one test, from top to bottom, on the same server. The players are new each time,
// but clans, channels and names that a row leaves behind are still there for the next. Two rows
// talk in channel 8, and the one that wants exactly one line there comes first, so mind the order
// when you add or move a row.
const Attack kAttacks[] = {
    {"A team that nobody can reach",
     {{'A', "deck/save_deck",
       R"("deckInfo":{"worldId":"RankingPVP","deckIdx":0,"deckSetting":[{"id":"uncommon_000","cx":-3000}]})"}},
     [](const Account& attacker, const Account&) {
         // Looks at the deck as an opponent would get it and not at what was sent. Saving succeeds
         // even with a cx of -3000, so the proof is that the dragon stands above 0 when it is met.
         const NetDataPVPDeck met =
             DeckOf(*attacker.realm, *FindPerson(*attacker.realm, attacker.user.uid), WorldId::RankingPVP);
         // at() throws if the deck has come out empty, so a dropped dragon can't pass for a moved
         // one.
         return met.netDataTeamPreset.netDataCharacter_List.at(0).cx > 0;
     }},
    {"A team in a heap",
     {{'A', "deck/save_deck",
       R"("deckInfo":{"worldId":"RankingPVP","deckIdx":0,"deckSetting":[{"id":"uncommon_000","cx":90},)"
       R"({"id":"uncommon_001","cx":90},{"id":"uncommon_002","cx":90}]})"}},
     [](const Account& attacker, const Account&) {
         // A set drops duplicates. All three dragons are sent to cx 90, so three entries are left
         // only if each has been given a place of its own.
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
         // The victim is the yardstick. Both players have gone through the same Prepare and he
         // never tells any stats, so equal power means that none of the five claims has counted,
         // though each was answered with Success.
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
         // Takes away the content that would let others meet him. Being the victim's friend must
         // not help him then, and both searches are refused.
         std::erase(attacker.user.gameInfo.openContents, ContentId::Social);
         // A row has room for a single `given`, so the throw is set here instead of by Spins.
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
         // The list has 53 names: uncommon_000 twice, uncommon_001 once and fifty that are no
         // dragons. One hit may be left in the victim's log, and uncommon_001 must be unhurt.
         // at(0) throws if the attack has left no log at all.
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
         // Both get the same throw, since each of them spins once in this row. The victim's first
         // raidResult comes before his spin and has to fail; the same words succeed after it.
         attacker.nextThrows["slot"] = VictimOf(attacker).nextThrows["slot"] = "10031";
         PlunderPlayer(VictimOf(attacker), eReason::Raid);
         // PlunderPlayer is not told who comes, so the newest entry is rewritten to name the
         // attacker. It is the one that $L stands for when the victim speaks. His revenge then
         // becomes the latest entry in the attacker's log, and that one must not be avenged in
         // turn.
         VictimOf(attacker).plunderLogs.back().attackerUid = attacker.user.uid;
     }},
    {"A revenge on who has left the game",
     {{'V', "game/findRaidTarget", R"("targetUid":$A)"},
      {'A', "user/delete_account"},
      {'V', "game/findRaidTarget", R"("targetUid":$A)", InvalidTarget},
      {'V', "game/findAttackTarget", R"("targetUid":$A)", InvalidTarget}},
     Always,
     [](Account& attacker) {
         // The entry gives the victim a reason to look for the attacker. His first search
         // succeeds, which shows that the later refusals come from the deleted account and not
         // from a missing right to revenge.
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
         // One mail each: the attacker's second gift is refused although the friendship is new,
         // while the victim's first still arrives. The limit thus outlives the friendship but
         // binds only the one who has given.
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
         // The two spins may cost one ticket each, 50 - 2 = 48, even though the first asks for
         // ticketIdx 3. Only one of them may bring an egg.
         return Eggs(attacker) == 1 && attacker.Count(AssetId::Asset_SlotTicket) == 48;
     },
     [](Account& account) {
         // Puts him at the point of the lessons at which the row's tutorialIdx is due, and the
         // next throw is set beside it so that chance has no part in the count of eggs.
         account.user.gameInfo.tutorialIdx = 100'400;
         account.nextThrows["slot"] = "10002";
     }},
    {"Lucky merges without a clan",
     {{'A', "game/getStarRoadReward", R"("dragonCombines":[{"evoSetId":"common_01","count":4,"isLucky":true}])"}},
     [](const Account& attacker, const Account&) {
         // Four merges use up the eight that he is given, two for each, and make four of
         // common_02. Had the claim of luck counted, some would have turned up as common_03.
         // Comparing pairs checks both counts at once.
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
         // The card is what others get to see of a person. The first half of the test makes sure
         // that there is a blocked name to hide; without it an empty list on the card would prove
         // nothing.
         const auto card = FindPerson(*attacker.realm, victim.user.uid)->card;
         return !victim.profile.chatBlockedList.empty() && card.chatBlockedList.empty();
     }},
    {"Requests of one who comes again and again",
     {{'A', "friend/request", R"("targetUid":$V)"}, {'A', "user/delete_account"}, {'V', "friend/info"}},
     [](const Account& attacker, const Account& victim) {
         // Deleting the account has to take the request along, so the victim's view of that uid is
         // back at Default.
         return StateOf(victim, attacker.user.uid) == eProfileState::Default;
     }},
    {"Too many who ask him to be their friend",
     {{'A', "friend/request", R"("targetUid":$V)"}},
     [](const Account& attacker, const Account& victim) {
         // Accept means that the request has arrived and waits for the victim's answer, although a
         // hundred others were there before it.
         return StateOf(victim, attacker.user.uid) == eProfileState::Accept;
     },
     [](Account& attacker) {
         // Writes a hundred open requests straight into the victim's ledger, uids 900001 to
         // 900100. The result is checked, since a text that no longer fits the ledger would leave
         // the row without its crowd.
         EXPECT_TRUE(FromJson(R"({"FriendLedger":{"requests":[)" + Rivals(100) + "]}}", VictimOf(attacker).ledgers));
     }},
    {"The best rival's dragon in a beginner's fights",
     {{'A', "friend/request", R"("targetUid":900200)"}, {'w', "11"}, {'A', "friend/helperFriend"}},
     [](const Account& attacker, const Account&) {
         // This rival was asked to be a friend eleven seconds earlier and has accepted by now,
         // which the count of friends below confirms.
         const auto rival = FindPerson(*attacker.realm, 900'200);
         // value() throws if the rival lends nobody, so the row can't pass without a helper.
         const NetDataCharacter lent = HelperFor(attacker, *rival).value();
         const double power = Stat::FromList(lent.stats, Stat::Zero).Get_PowerAmount(attacker.Tables());
         // The dragon is lent, but cut down to the borrower's measure: less than half the power of
         // his own best, and no level above 45, the number of the stage at which he stands.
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
         // Both players have entered ch8, so the channel is there to be looked up.
         const std::vector<std::string>& lines = attacker.realm->channels.Look("ch8")->lines;
         // Names, comments and notices with such words are refused, but a line of chat is kept
         // with the word masked, one star for each of its six letters. find() is used because a
         // kept line holds more than the bare text.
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
         // Founding the clan succeeds all the same. The flag and the symbol that do not exist are
         // both replaced by those numbered 0, so nothing of what was sent reaches other players.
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
         // The fight may begin; it is the claimed victory that is refused. The number of cleared
         // depths must therefore still be the 39 that he started with.
         return attacker.user.gameInfo.clearStagesInfo.ValueOr(WorldId::DailyBoss_Neutral) == 39;
     },
     [](Account& account) {
         StandAtStage(account, 45);
         // Index 39 is the next one after 39 cleared depths, so he may enter it, while his dragons
         // are only those of somebody at stage 45.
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
         // Clan 5 waits for its player, and clan 7 is led by rivals, who answer within the eleven
         // seconds. Once 7 has taken him, his application to 5 has to be gone, which is also why
         // leaving 5 is answered with NotExist.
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
         // Both must have got in, and nobody may be left on the list once he is a member.
         return attacker.profile.clanId == 9 && victim.profile.clanId == 9 &&
                FindClan(*attacker.realm, 9)->applicants.empty();
     },
     LeaveOnePlace},
    {"Back at once into a clan that has expelled him",
     {{'A', "clan/join", R"("id":2)"},
      {'V', "clan/deport", R"("id":2,"targetUid":$A)"},
      {'A', "clan/join", R"("id":2)"}},
     [](const Account& attacker, const Account&) {
         // He has asked twice, before and after the leader sent him away, but may stand on the
         // list just once. Comparing the whole list shows that, and also that nobody else is on
         // it.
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
         // The clans are held by id, so `second` is the clan itself. A leaderUid of 0 marks one
         // that nobody leads.
         const auto isLeft = [](const auto& clan) { return clan.second.info.leaderUid == 0; };
         // Looks through the whole realm and not just at the clans of this row. The victim, who
         // had asked the vanished clan, must be able to found one of the same name.
         return victim.profile.clanId != 0 && std::ranges::none_of(attacker.realm->clans, isLeft);
     },
     [](Account& account) {
         // Both players found a clan in this row, so both get gems.
         account.Give({AssetItemId::GemFree, 1000});
         VictimOf(account).Give({AssetItemId::GemFree, 1000});
     }},
    {"Too many who ask a leader to take them",
     {{'A', "clan/join", R"("id":11)"}},
     [](const Account& attacker, const Account&) {
         // The hundred rivals were there before him, so he would be the 101st. The list must stay
         // at 100 with him at its end: the newcomer is let in, and one who came earlier gives way.
         const std::vector<int64_t> applicants = FindClan(*attacker.realm, 11)->applicants;
         return applicants.size() == 100 && applicants.back() == attacker.user.uid;
     },
     [](Account& attacker) {
         // The victim leads the clan, so the application waits for him and is still on the list
         // when the row looks.
         LetHimApply(attacker, 11);
         // Exactly a hundred uids, 900001 to 900100, as both ends are included.
         for (int64_t rival = 900'001; rival <= 900'100; ++rival)
             ChangeClan(*attacker.realm, 11).applicants.push_back(rival);
     }},
    {"One visit after the other",
     {{'V', "user/alive"}},
     [](const Account&, const Account& victim) {
         const auto hasLost = [](const PlunderLog& log) { return log.GetReasonDetailInfo().stolenGold > 0; };
         // Of forty visits ten may count. Raids and attacks take turns, so five of the ten entries
         // have cost gold, and the five attacks have each used up a shield: 20 - 5 = 15.
         return victim.plunderLogs.size() == 10 && std::ranges::count_if(victim.plunderLogs, hasLost) == 5 &&
                victim.Count(AssetId::Asset_Shield) == 15;
     },
     [](Account& attacker) {
         Account& victim = VictimOf(attacker);
         // Plenty of gold, so that each raid that counts finds something to take and hasLost can
         // tell it from an attack.
         victim.Give({AssetItemId::Gold, 1'000'000});
         // The count is set and not added to, so that the 15 expected above does not depend on
         // what Prepare has given.
         victim.money[AssetId::Asset_Shield].count = 20;
         // Even visits are raids and odd ones attacks, twenty of each, beginning with a raid.
         for (int visit = 0; visit < 40; ++visit)
             PlunderPlayer(victim, visit % 2 == 0 ? eReason::Raid : eReason::Attacked);
     }},
    {"A shield for a dragon that has fainted already",
     {{'V', "user/alive"}},
     [](const Account&, const Account& victim) {
         // An attack that finds nobody to hit leaves no trace: no entry in the log, and all three
         // shields are still there.
         return victim.plunderLogs.empty() && victim.Count(AssetId::Asset_Shield) == 3;
     },
     [](Account& attacker) {
         Account& victim = VictimOf(attacker);
         victim.money[AssetId::Asset_Shield].count = 3;
         // Brings each of his dragons to the number of attacks at which it faints. The number is
         // read from the tables, so the row stays right when they change. A single dragon below it
         // could be hit, and a shield would be spent on it.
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
         // Gives the healing something to do. Prepare has to leave him this dragon, as the result
         // of Find is used at once.
         account.dragons.Find("uncommon_000")->wasAttackCount = 2;
         // Without gold he can't pay, so NotEnoughAsset proves that a price was asked in spite of
         // isTutorial.
         account.money[AssetId::Asset_Gold].count = 0;
     }},
    {"A duel with a rival whom the tables have lost",
     {{'A', "pvpHammer/enqueue"}},
     Always,
     [](Account& account) {
         // The ledger says that a duel against rival 7 is still to be played, the same uid that
         // LeadTwoClans uses for one whom the tables lack. Asking for a new duel must succeed
         // nevertheless.
         EXPECT_TRUE(
             FromJson(R"({"DuelLedger":{"unplayed":"duel-1","rival":7,"toldAt":9000000000000}})", account.ledgers));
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
         // Frames bring back no status, so the refusal shows only in what is kept: no whisper for
         // the victim and no line in the channel.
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
         // One spin is told by six frames, three of each notiType, and two lines may be kept in
         // ch4. The lucky count and the throw are fixed so that this spin has something to tell.
         account.user.gameInfo.luckySlotCnt = 1;
         account.nextThrows["slot"] = "20002";
     }},
    {"A summon that never was",
     {{'A', "", R"("cmd":301,"ch":9,"rang":"")"},
      {'A', "",
       R"("cmd":303,"ch":"ch9","notiType":3,"notiparams":"{\"value\":64,\"result\":[{\"evoSetId\":\"uncommon_000\"}]}")"}},
     [](const Account& attacker, const Account&) { return LinesKept(attacker, "ch9") == 0; }},
};

// Adds to the bare players a way to say any line of the table, whichever channel it belongs to.
class AttacksTest : public BareTest {
protected:
    // Picks the way by which a line goes out: logging in, asking by path, speaking on the push
    // channel or hanging up there. A w never gets here, since the test deals with it before.
    static eStatus Do(BarePlayer& speaker, const std::string& path, const std::string& fields) {
        // Logging in goes through the player's own LogIn, which takes a request object, so the
        // fields are first read into one. The braces are added here because rows write their
        // fields without them.
        if (path == "user/login") return speaker.LogIn(ReadJsonInText<ReqLogin>('{' + fields + '}'));
        if (!path.empty()) return speaker.Ask(path, fields);
        fields.empty() ? speaker.HangUp() : speaker.Say('{' + fields + '}');
        // Neither a frame nor hanging up returns a status, so this one merely fits the default in
        // Line. What came of the frame is for `holds` to find out.
        return Success;
    }
};

TEST_F(AttacksTest, AreAnsweredSoundly) {
    // Goes on counting through all rows, so no player is used twice: the first row gets 1 and 2,
    // the second 3 and 4.
    int64_t playerId = 0;
    for (const Attack& attack : kAttacks) {
        // Variables in one declaration are made from left to right, so the attacker always gets
        // the lower number. VictimOf depends on it.
        BarePlayer attacker(server, ++playerId), victim(server, ++playerId);
        // Both players are prepared alike before `given` changes anything. Rows that compare the
        // two, or that overwrite single values, need this order.
        attacker.Change(Prepare);
        victim.Change(Prepare);
        if (attack.given) attacker.Change(attack.given);
        // Stays 0 until the attacker has been in a clan.
        int64_t clan = 0;
        for (const Line& line : attack.lines) {
            if (line.who == 'w') {
                // Moves the device's clock on by that many seconds instead of waiting. stod throws
                // if the text does not begin with a number.
                device.clock.Advance(std::stod(line.path));
                continue;
            }
            BarePlayer& speaker = line.who == 'A' ? attacker : victim;
            // Remembers the last clan that he was in. Once he has left it his profile says 0, but
            // later lines may still name it by $C, as when he leaves and another asks after it.
            if (attacker.Kept().profile.clanId != 0) clan = attacker.Kept().profile.clanId;
            // Looked up anew for each line, so $L is the latest entry at the moment of speaking,
            // including what the lines before have added. It is the speaker's own log, and not
            // always the attacker's.
            const auto& logs = speaker.Kept().plunderLogs;
            // Marks are replaced in the fields alone and never in the path. The uids and the
            // clan's id are bare digits, so what is put in for them can't be taken for another
            // mark.
            std::string fields = ReplaceAll(line.fields, "$A", std::to_string(attacker.Uid()));
            fields = ReplaceAll(fields, "$V", std::to_string(victim.Uid()));
            fields = ReplaceAll(fields, "$C", std::to_string(clan));
            // Without any entry the mark becomes an empty text, since back() must not be called on
            // an empty list.
            fields = ReplaceAll(fields, "$L", logs.empty() ? "" : logs.back().id);
            // A wrong status is noted and the row goes on, so one run shows all that fails. The
            // message cuts the fields at 100 letters, because some rows send hundreds of
            // thousands.
            EXPECT_EQ(Do(speaker, line.path, fields), line.status)
                << attack.name << ": " << line.path << ' ' << fields.substr(0, 100);
        }
        // Both accounts are fetched again here, so `holds` sees what the last line has left.
        EXPECT_TRUE(attack.holds(attacker.Kept(), victim.Kept())) << attack.name;
    }
}

}  // namespace
