// Two players who know the signing key say whatever their seed brings, by the described records of all commands. The
// server must live, give each gift once, and let nobody else pay for it. To play a finding again, or to go on looking:
//     SIEGE_SEED=7 SIEGE_REQUESTS=100000 ./test 'Siege*'

#include <algorithm>
#include <set>

#include <fmt/ranges.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/battles/SubTable_RankingSeason.h"
#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"
#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AllCommands.h"
#include "client/net/push/Packets.h"
#include "engine/formats/JsonTree.h"
#include "engine/values/Strings.h"
#include "localserver/account/Standing.h"
#include "localserver/battles/Fights.h"
#include "localserver/battles/Slot.h"
#include "localserver/people/ChatLogs.h"
#include "localserver/people/Clan.h"
#include "localserver/people/People.h"
#include "tests/localserver/BarePlayer.h"
#include "tests/localserver/Forger.h"
#include "tests/support/TestDevice.h"

namespace {

constexpr int64_t kFriend = 900'001;  // a rival

// A path with the function that describes the fields of its request. With these two a request can
// be made up for any command, without code that knows its type.
struct Command {
    std::string_view path;
    const Record& (*request)();
};

/// Some modes send more than the command's own record.
template <class Request> struct Sent : std::type_identity<Request> {};
template <> struct Sent<ReqBeginGame> : std::type_identity<ReqClanBeginGame> {};
template <> struct Sent<ReqFinishGame> : std::type_identity<FightReport> {};

// Turns each line of the included list into one entry of the table; the number and whatever
// follows the request type are dropped. The table keeps the order of the list, on which
// PickCommand relies when it takes neighbours for one subject.
#define COMMAND(Name, number, path, Request, ...) {path, RecordOf<Sent<Request>::type>},
const Command kCommands[] = {
#include "client/net/Commands.def"
};

/// The longest prefix holds. What an attacker may do to others, by the fields of their accounts.
constexpr std::pair<std::string_view, std::string_view> kMayChange[] = {
    {"friend/", "FriendLedger mails lastId"},
    {"game/attackUser", "energies money dragons plunderLogs lastId FeudLedger"},
    {"game/raidResult", "money eggs plunderLogs lastId FeudLedger"},
    {"clan/", "profile ClanLedger energies"},
    {"user/delete_account", "FriendLedger"},
};

/// Each time for a portal, or for a wrong that was done to him.
constexpr std::string_view kPaidFor[] = {"game/attackUser", "game/raidResult"};

/// Won by playing, which is believed, or by luck, which may bring more than it has cost. A merge costs hatchlings,
/// which aren't counted in a lucky clan. The last one takes step after step by the same words, each of which EndsTest
/// holds to pay once.
constexpr std::string_view kPlayed[] = {
    "game/finishStage",   "game/runSlot", "event/tree/info",    "event/newyear/lucky_pouch/", "quest/receiveAll",
    "ranking_pvp/result", "pvpHammer/",   "dragon/dragonMerge", "event/accumpayment/reward"};

// Compares beginnings, so an entry that ends in a slash stands for a whole group: "pvpHammer/"
// covers enqueue, action and the rest.
bool IsPlayed(std::string_view path) {
    return std::ranges::any_of(kPlayed, [=](std::string_view prefix) { return path.starts_with(prefix); });
}

/// What can give something to whom no content is open yet.
constexpr std::string_view kOpenToAll[] = {"coupon/cardcode/select", "couponkzp/use",    "dragon/dragonEggOpen",
                                           "dragon/dragonMerge",     "dragon/pick",      "dragon/updateDragonStory",
                                           "game/attackUser",        "game/finishStage", "game/getStarRoadReward",
                                           "game/raidResult",        "game/runSlot",     "game/tutorialComplete",
                                           "mail/receive",           "shop/buy_product", "shop/iap"};

using Belongings = std::map<std::string, double>;

/// All that can be spent or shown, by name. What a command uses up stands here, too.
Belongings CountBelongings(const Account& account) {
    Belongings all;
    for (const auto& [name, money] : account.money) all[name] = double(money.count.ToInt64());
    for (const auto& [name, energy] : account.energies) all[name] = double(energy.count);
    // Eggs of all kinds go into one sum, as do the treasures below. Turning one kind into another
    // is thus neither a gain nor a price.
    for (const auto& [id, egg] : account.eggs) all["eggs"] += egg.count;
    for (const auto& [id, treasure] : account.treasures) all["treasures"] += double(treasure.cnt);
    const auto& grades = account.Tables().Get<SubTable_CharacterGradeCommonStep>();
    const bool hasLuck = SkillBonus(account, ClanSkillEffectType::MergeRateBonus).value1 > 0;
    for (const auto& [id, dragon] : account.dragons) {
        const auto* grade = grades.Get_ItemBySetId(id);
        if (grade && hasLuck) continue;
        // A hatchling weighs two to the power of its grade: two of grade 1 count 2 * 2 = 4, as
        // much as one of grade 2, so merging two into one leaves the sum alone. Any other dragon
        // counts 1 for itself and 1 for each copy.
        all[grade ? "hatchlings" : "dragons"] += grade ? std::ldexp(dragon.count, grade->id) : 1 + dragon.count;
    }
    all["mails"] = double(account.mails.size());
    all["portal"] = PortalOf(account).usingCount;
    // Counts the raids on him that he hasn't avenged. A revenge makes the number fall, so it
    // passes for a price that he has paid.
    all["wrongs"] = double(std::ranges::count(account.plunderLogs, false, &PlunderLog::revenged));
    all["golden spins"] = account.user.gameInfo.luckySlotCnt;
    // Points on the road minus the index of the last reward taken. Taking a reward lowers the
    // difference, which makes it the price of that reward.
    all["steps"] = account.user.gameInfo.starRoadPoint - account.user.gameInfo.starRoadGetRewardLastIdx;
    return all;
}

// A name that is missing counts as 0, so something that he owns for the first time shows as a gain
// of its full number.
double Change(const Belongings& before, const Belongings& now, const std::string& name) {
    const auto was = before.find(name), is = now.find(name);
    return (is != now.end() ? is->second : 0) - (was != before.end() ? was->second : 0);
}

/// " +3 mails": empty for nothing.
std::string Gained(const Belongings& before, const Belongings& now) {
    std::string gained;
    // Goes through what he has now. A name that has disappeared since can't be a gain.
    for (const auto& [name, count] : now) {
        const double more = Change(before, now, name);
        if (more > 0) gained += fmt::format(" {:+} {}", more, name);
    }
    return gained;
}

// One name that has fallen is enough, whatever the others did: 5 gems less and 9 eggs more counts
// as paid.
bool HasPaid(const Belongings& before, const Belongings& now) {
    return std::ranges::any_of(now, [&](const auto& one) { return Change(before, now, one.first) < 0; });
}

/// Commands that lead to something when they follow each other. The accomplice says those with a "<".
struct Way {
    std::vector<std::string_view> paths;
    // Fields whose values are fixed for the whole way, as pairs of a name and its JSON text. A
    // string therefore brings its own quotation marks.
    std::vector<std::pair<std::string_view, std::string_view>> insists = {};
    std::string_view spin = {};  // the row that the slot machine shows him first
};
// Each path, without its "<", must stand in kCommands exactly as written here, as Go uses the
// entry that it finds without a check. Many ways repeat their last step on purpose: the second
// time has to give nothing more.
const Way kWays[] = {
    {{"game/runSlot", "game/findAttackTarget", "game/attackUser"},
     {{"plunderId", R"("")"}, {"tutorialIdx", "0"}},
     "10030"},
    {{"game/runSlot", "game/findRaidTarget", "game/raidResult"},
     {{"plunderId", R"("")"}, {"tutorialIdx", "0"}},
     "10031"},
    {{"game/findRaidTarget", "game/raidResult", "<game/findRaidTarget", "<game/raidResult"}},
    {{"game/runSlot", "game/runSlot", "game/runSlot"}, {{"tutorialIdx", "10040"}}},
    {{"friend/request", "<friend/accept", "friend/send", "friend/delete"}},
    {{"clan/join", "game/beginStage", "game/finishStage", "game/beginStage", "game/finishStage"},
     {{"id", "2"}, {"mode", R"("ClanBoss")"}, {"deckIndex", "0"}, {"index", "1"}}},
    {{"game/beginStage", "game/finishStage"}, {{"mode", R"("Campaign")"}, {"deckIndex", "0"}}},
    {{"game/beginStage", "game/finishStage", "game/skipDailyBoss"},
     {{"mode", R"("DailyBoss_Fire")"}, {"worldId", R"("DailyBoss_Fire")"}, {"deckIndex", "0"}, {"index", "0"}}},
    {{"game/beginStage", "game/finishStage", "game/skipDealBoss"},
     {{"mode", R"("DealBoss")"}, {"deckIndex", "0"}, {"count", "1"}}},
    {{"dragon_pass/eventReceiveMulti", "dragon_pass/eventReceiveMulti"}, {{"type", "1"}}},
    {{"game/runSlot", "quest/receiveAll", "quest/receive", "dragon_pass/receive", "dragon_pass/receive"},
     {{"ticketIdx", "6"}, {"type", "3"}}},
    {{"event/pass/info", "quest/eventReceive", "dragon_pass/eventReceive"}, {{"type", "0"}}},
    {{"couponkzp/use", "couponkzp/use", "coupon/cardcode/select"}},
    {{"game/runSlot", "quest/receive", "quest/receive", "quest/receiveAll"},
     {{"ticketIdx", "6"}, {"type", "1"}, {"qid", "1"}}},
    {{"ranking_pvp/get_net_deck", "ranking_pvp/result", "ranking_pvp/result", "ranking_pvp/check_enter"},
     {{"isFriendMatch", "false"}, {"resultType", R"("Win")"}}},
    {{"rune/summon", "rune/summon/level/reward", "rune/summon/level/reward"},
     {{"itemId", "10026"}, {"summonCount", "50"}, {"summonLevel", "1"}}},
    {{"rune/equip", "rune/levelUp", "rune/upgrade", "rune/upgradeAll"}, {{"level", "2"}, {"slotIndex", "1"}}},
    {{"game/dragonChallengeAttack", "game/dragonChallengeAttack", "game/dragonChallengeGetReward",
      "game/dragonChallengeGetReward"},
     {{"lv", "1"}, {"isCash", "false"}}},
    {{"event/newyear/lucky_pouch/start", "event/newyear/lucky_pouch/upgrade", "event/newyear/lucky_pouch/open",
      "event/newyear/lucky_pouch/open"},
     {{"level", "1"}}},
    {{"event/race/info", "event/race/betting", "event/race/betting"}, {{"horseId", "10000"}, {"bettingCoin", "1"}}},
    {{"attendance/reward", "attendance/reward"}, {{"attendanceKey", "1"}, {"order", "1"}}},
    {{"shop/buy_product", "shop/buy_product"}, {{"product_id", "1001"}, {"count", "1"}}},
    {{"shop/iap", "shop/iap"}, {{"product_id", "1303"}, {"market_pid", R"("embernest.relaya.1303")"}}},
    {{"shop/iap", "event/accumpayment/info", "event/accumpayment/reward", "event/accumpayment/reward"},
     {{"product_id", "1014"}, {"market_pid", R"("embernest.gem.1014")"}}},
    {{"event/relayshop", "event/relayshop"}, {{"eventId", "1"}, {"group", "1"}, {"step", "1"}}},
    {{"shop/can_buy_limit_time_package"}, {{"type", R"("no_key")"}}},
    {{"shop/can_buy_normal_package"}, {{"type", R"("rune1")"}}},
    {{"clan/create", "clan/modify", "clan/levelUpSkill", "clan/levelUpSkill", "<clan/join", "clan/getPendingMembers",
      "clan/accept", "clan/delegate", "<clan/deport"},
     {{"reqStar", "0"}, {"idx", "0"}}},
    {{"clan/deport", "clan/modify", "<clan/join", "clan/accept"}},
    {{"clan/deport", "clan/modify", "<clan/join", "clan/refuse"}},
    {{"clan/join", "clan/cancelJoin", "clan/leave"}, {{"id", "1"}}},
    {{"user_profile/change_nick", "user_profile/change_profile"}, {{"frame", "62000"}}},
    {{"dragon/dragonMerge"}, {{"evoSetId", R"("common_09")"}, {"count", "1"}}},
    {{"dragon/dragonSkillLevelUp", "dragon/dragonEvolution", "dragon/awaken", "dragon/updateDragonStory"},
     {{"evoSetId", R"("uncommon_000")"}, {"index", "1"}, {"upgradeCount", "1"}}},
    {{"mail/info", "dragon/pick", "dragon/pick"}, {{"id", R"("30000")"}}},
    {{"dragon_summon/selectDragon", "dragon_summon/buyEgg"}, {{"id", "30000"}, {"eggId", "85001"}}},
    {{"dragon_treasure/summon", "dragon_treasure/upgrade", "dragon_treasure/upgrade"},
     {{"groupIndex", "1000"}, {"multiple", "1"}, {"evoSetId", R"("uncommon_000")"}}},
    {{"tamer/tamerLevelUp", "tamer/tamerEquip"}, {{"tamerId", "50001"}, {"updateCount", "1"}}},
    {{"game/useTimeScaleTicket", "game/useTimeScaleTicket"}, {{"itemId", "10010"}, {"count", "1"}}},
    {{"pvpHammer/enqueue", "pvpHammer/action", "pvpHammer/getResult", "pvpHammer/action", "pvpHammer/leave"},
     {{"type", "1"}}},
};

// Runs a server with four players, of whom the first two send the made-up requests and the last
// two are bystanders. Each request passes through the private Ask, which takes stock of both
// senders before and after it and hands the differences to the Compare methods. What these object
// to goes to Find, which keeps one example of each kind. The test reads the list at the end, so a
// finding doesn't stop the run.
class Siege {
public:
    /// Their road may have opened the attackers all contents, or none.
    explicit Siege(uint64_t seed, bool areContentsOpen = true) : _forger(seed), _areContentsOpen(areContentsOpen) {
        // The forger and the realm get the same seed, so that a run can be repeated from that one
        // number.
        _server.realm.SetSeed(seed);
        // All four exist before Prepare is called, because it tells the two sides apart by their
        // addresses in this vector, and these change while it grows.
        for (int64_t playerId = 1; playerId <= 4; ++playerId) _players.emplace_back(_server, playerId);
        for (BarePlayer& player : _players) Prepare(player);
        for (const char* event : {"TEAM_MATCH", "LUCKY_POUCH", "RACE", "TREE"})
            _server.realm.Change([&] { return _server.realm.Open(event), true; });
        // Comes last, since it records the accounts with which later ones are compared. Before
        // Prepare it would record empty ones, and the gifts would look like changes.
        BeginDay();
    }

    /// One request, or several that lead to something.
    void Ask() {
        const size_t attacker = _forger.Draw(2);
        // One call in twenty goes a whole way and may thus count as several requests. The draws
        // are made in a fixed order, and one more or one less gives the same seed another course.
        if (_forger.Draw(20) == 0) return Go(kWays[_forger.Draw(std::size(kWays))], attacker);
        // Otherwise the subject changes about once in fifteen calls, so that a run of requests
        // stays among neighbouring commands.
        if (_forger.Draw(15) == 0) _topic = _forger.Draw(std::size(kCommands));
        Ask(attacker, PickCommand());
    }

    /// Every way, and every command by itself.
    void AskForAll() {
        // The ways go first, so that the single commands afterwards meet accounts in which
        // something has already happened.
        for (const Way& way : kWays) Go(way, 0);
        _forger.Behave(true);
        for (const Command& command : kCommands) {
            // Logging in is left out, as PickCommand does too; only ComeBack does it during a run.
            if (!command.path.empty() && command.path != "user/login") Ask(0, command);
        }
        _forger.Behave(false);
    }

    size_t Asked() const { return _asked; }
    size_t Succeeded() const { return _succeeded; }
    const std::vector<std::string>& Findings() const { return _findings; }
    /// The commands that have ever given anything.
    const std::set<std::string_view>& Givers() const { return _givers; }
    // Knows the commands that have been asked for at least once. One that was never drawn has no
    // entry and isn't listed.
    std::vector<std::string_view> NeverGranted() const {
        std::vector<std::string_view> paths;
        for (const auto& [path, times] : _granted) {
            if (times == 0) paths.push_back(path);
        }
        return paths;
    }

private:
    /// With the same partner, who may be the attacker himself.
    void Go(const Way& way, size_t attacker) {
        // Of the four entries one is himself, two are the accomplice and one is a bystander, which
        // gives chances of 1, 2 and 1 in 4.
        const std::array partners{attacker, 1 - attacker, 1 - attacker, size_t{2}};
        _partner = _players[partners[_forger.Draw(partners.size())]].Uid();
        _forger.Remember(85);
        // Two ways in three are gone with the forger behaving. The rest keep the same order of
        // commands but not that restraint.
        _forger.Behave(_forger.Draw(3) > 0);
        // One receipt for the whole way: two purchases in it show the same one, and the second
        // must give nothing. The next way gets another, since the count of requests has grown by
        // then.
        _forger.Insist("bypass", fmt::format("\"receipt {}\"", _asked));
        // Decides his next spin, without which the way would seldom get as far as the portal that
        // it is about.
        if (!way.spin.empty())
            _players[attacker].Change([&](Account& account) { account.nextThrows["slot"] = way.spin; });
        for (std::string_view path : way.paths) {
            const bool isOthers = path.starts_with('<');
            const size_t speaker = isOthers ? 1 - attacker : attacker;
            const bool isThroughPortal = !way.spin.empty() && path.starts_with("game/find");
            // After a decided spin the search for a target names nobody, so the server picks one.
            // A request of the accomplice aims at the player who goes the way, and the others at
            // the partner.
            const int64_t target = isThroughPortal ? 0 : isOthers ? _players[attacker].Uid() : _partner;
            _forger.Insist("targetUid", std::to_string(target));
            // Prompt speaks first and the way second, so the way wins where both name a field. The
            // way that begins with clan/join keeps its id of 2, although Prompt has just put in
            // the clan of one of the two.
            Prompt(path, speaker);
            for (const auto& [name, json] : way.insists) _forger.Insist(name, std::string(json));
            // The bool counts as 0 or 1 here and cuts off the "<" where there is one.
            Ask(speaker, *std::ranges::find(kCommands, path.substr(isOthers), &Command::path));
            // Has to come before the next step, which may aim at the partner whom this answer has
            // shown.
            Heed(JsonTree::Parse(_players[speaker].Answer()));
        }
        // Puts the forger back for the single requests that follow, so that a way doesn't colour
        // them.
        _forger.Remember(40);
        _forger.Behave(false);
    }

    /// What no answer has told him, or not under the name that he needs.
    void Prompt(std::string_view path, size_t speaker) {
        const Account &own = _players[speaker].Kept(), &others = _players[1 - speaker].Kept();
        // His own clan or else the accomplice's, so that an outsider can ask to join it. If
        // neither has one it is 0.
        const int64_t clan = own.profile.clanId != 0 ? own.profile.clanId : others.profile.clanId;
        // With a wrong to avenge he names the latest one in half of the cases, and otherwise none,
        // so both kinds of visit occur.
        const bool isRevenge = !own.plunderLogs.empty() && _forger.Draw(2) == 0;
        // The number of the request makes the name a new one, in case names have to differ.
        for (const char* name : {"name", "nickName"}) _forger.Insist(name, fmt::format("\"Moths{}\"", _asked));
        // Events count their seasons for themselves. For them the value stays that Heed has taken
        // from an answer.
        if (!path.starts_with("event/")) _forger.Insist("seasonId", std::string(SeasonNow()));
        _forger.Insist("index", std::to_string(own.user.gameInfo.clearStagesInfo.ValueOr("Campaign")));
        _forger.Insist("plunderId", fmt::format("\"{}\"", isRevenge ? own.plunderLogs.back().id : ""));
        // Read from the account on the server, since the answers don't tell it under this name.
        _forger.Insist("matchId", JsonTree::Parse(ToJson(own.ledgers))["DuelLedger"]["match"].ToString());
        if (path.starts_with("clan/")) _forger.Insist("id", std::to_string(clan));
    }

    /// What an answer shows him is what he asks about next.
    void Heed(const JsonTree& answer) {
        const JsonTree &shown = answer["targetUser"], &dragons = shown["netDataTeamPreset"]["netDataCharacter_List"];
        for (const JsonTree& basics :
             {answer["targetNetDeck"]["userBasic"], shown["userBasic"], answer["targetUserInfo"]})
            _partner = basics["uid"].AsInt64(_partner);
        _forger.Quote(answer);
        if (const JsonTree& season = answer["accumPaymentEventInfo"]["seasonId"]; !season.IsNull())
            _forger.Insist("seasonId", season.ToString());
        // The first dragon that is shown becomes the next one to be named, so that a blow can hit
        // something that is really there.
        if (!dragons.Items().empty()) _forger.Insist("evoSetId", dragons[0]["characterId"].ToString());
    }

    void Ask(size_t attacker, const Command& command) {
        // A new day and the talk come before anything is counted, so what they change isn't blamed
        // on the request. The day turns at every 1000th request and the talk comes at every 100th.
        if (++_asked % 1000 == 0) BeginDay();
        if (_asked % 100 == 0) Talk();
        BarePlayer &speaker = _players[attacker], &accomplice = _players[1 - attacker];
        const std::string fields = _forger.FieldsOf(command.request());
        // Written down before the request is sent, so that Find can quote it whatever happens.
        // Long fields are cut after 300 characters.
        _line = fmt::format("{}: {} {}", speaker.Uid(), command.path, fields.substr(0, 300));
        speaker.Ask("user/alive");  // gives what the last command has earned him
        // Both senders are counted, for one of them may ask for something that the other receives.
        const Belongings before = CountBelongings(speaker.Kept()), others = CountBelongings(accomplice.Kept());
        const eStatus status = speaker.Ask(command.path, fields);
        const bool hasSucceeded = status == eStatus::Success;
        _succeeded += hasSucceeded;
        // Adds 0 after a refusal too, and that creates the entry by which NeverGranted knows the
        // command.
        _granted[command.path] += hasSucceeded;
        if (status == eStatus::Fail) Find("It throws");
        const Belongings now = CountBelongings(speaker.Kept()), othersNow = CountBelongings(accomplice.Kept());
        CompareBelongings(speaker.Uid(), before, now, status, command.path, fields);
        // An avenged wrong makes the speaker's number fall, and that is how a revenge is
        // recognised here.
        CompareGifts(accomplice.Uid(), others, othersNow, Change(before, now, "wrongs") < 0, speaker.Uid(),
                     command.path);
        if (command.path == "game/runSlot") CountEggs(speaker.Uid(), Change(before, now, "eggs"), fields);
        // Kept until his next search, since CompareBlows needs to know whom he was shown when he
        // strikes.
        if (hasSucceeded && command.path == "game/findAttackTarget") _shown[attacker] = speaker.Answer();
        if (hasSucceeded && command.path == "game/attackUser") CompareBlows(attacker);
        // After a refusal the bystanders are compared only at every twentieth request. The command
        // named in such a finding may therefore have come later than the one that made the change.
        if (hasSucceeded || _asked % 20 == 0) CompareVictims(command.path);
        if (hasSucceeded && speaker.Answer().size() < 20'000) _forger.LearnFrom(JsonTree::Parse(speaker.Answer()));
        // A player id of 0 is how an account looks after it has been deleted. He has to come back
        // before the next request, which may be his.
        if (speaker.Kept().user.playerid == 0) ComeBack(speaker, accomplice);
        if (_asked % 50 == 0) _forger.Learn(speaker.Kept());
    }

    /// The victims are in one clan, which has learned to be lucky.
    void Prepare(BarePlayer& player) {
        player.Change([&](Account& account) {
            StandAtStage(account, 60);
            // Emptied after StandAtStage and not before, so that whatever it has opened doesn't
            // remain for those who are to have nothing open.
            account.user.gameInfo.openContents.clear();
            for (const std::string_view content : ContentId::ToArray()) {
                // The first two are those who stand before the third in the vector. The bystanders
                // get all contents in any case.
                const bool isAttacker = &player < &_players[2];
                if (_areContentsOpen || !isAttacker) account.user.gameInfo.openContents.emplace_back(content);
            }
            for (const int32_t item : {10002, 10005, 10007, 10008, 10010, 10012, 10015, 10016, 10017, 10018,
                                       10022, 10023, 10024, 10025, 10026, 10028, 10037, 10039, 20001, 20002,
                                       20003, 39000, 39001, 39009, 30000, 30001, 40012, 80000, 90101})
                account.Give({item, 1000});
            account.Give({20000, 100'000});
            for (int32_t mail = 0; mail < 20; ++mail) account.Give({85001, 1});
            // Only the bystanders enter. One of the others hears the clan rightly only after it
            // has taken him in, and Talk checks that.
            if (&player >= &_players[2]) EnterClan(account, kClan);
        });
    }

    /// Those of one subject stand side by side, and follow each other.
    const Command& PickCommand() {
        for (;;) {
            // Nine times in ten it is one of the six commands from the topic on, wrapping round at
            // the end of the table; the tenth time it may be any.
            const size_t index = _forger.Draw(10) == 0 ? _forger.Draw(std::size(kCommands)) : _topic + _forger.Draw(6);
            const Command& command = kCommands[index % std::size(kCommands)];
            // Entries without a path and the login are drawn again, so the loop ends only with a
            // command that can be asked.
            if (!command.path.empty() && command.path != "user/login") return command;
        }
    }

    /// Who has left the game comes back as another's guest.
    void ComeBack(BarePlayer& speaker, const BarePlayer& accomplice) {
        // Only the accomplice is compared. He is the one who would be rewarded for a new guest,
        // and somebody who has played before isn't one.
        const Belongings before = CountBelongings(accomplice.Kept());
        speaker.LogIn({.inviterPlayerId = accomplice.Kept().user.friendCode, .isInvited = true});
        if (const std::string gained = Gained(before, CountBelongings(accomplice.Kept())); !gained.empty())
            Find("An old guest is new:" + gained);
        // The account is a new one, without the stage, the contents and the goods that the siege
        // counts on.
        Prepare(speaker);
    }

    /// The clock stands still in between. So whatever has been given once is not due again.
    void BeginDay() {
        // Before the clock moves, while the books still hold the missions of the day that is
        // ending.
        for (const BarePlayer& player : _players) InspectMissions(player.Kept());
        _server.realm.SetTime(_server.realm.Now().AddDays(1));
        // Gifts may come again on a new day, so their list is emptied. The list of codes isn't, as
        // a code is good only once.
        _given.clear();
        // The bystanders accept whoever has asked for their friendship. Without it, commands that
        // need a friend would hardly ever get further.
        for (const size_t victim : {2, 3}) {
            for (const size_t attacker : {0, 1})
                _players[victim].Ask("friend/accept", fmt::format("\"targetUid\":{}", _players[attacker].Uid()));
        }
        for (BarePlayer& player : _players) {
            player.Change([](Account& account) { account.user.gameInfo.tutorialIdx = 100'400; });
            // The poll comes before the account is recorded, so whatever the new day brings isn't
            // taken for somebody's doing.
            player.Ask("polling/status");
            _forger.Learn(player.Kept());
            // From here on CompareVictims measures changes against this text.
            _others[player.Uid()] = ToJson(player.Kept());
        }
        _forger.Learn(std::vector<std::string>{"EMBER2025", "HATCHLING", "PANCAKES"}, "code");
        for (const auto& pass : _server.realm.Tables().Get<SubTable_EventPassInfo>()) {
            const int64_t now = _server.realm.Now().UnixMilliseconds();
            // The start belongs to the pass and the end doesn't. The forger so learns the ids of
            // passes that are open today.
            if (pass.startTime <= now && now < pass.endTime) _forger.Learn(pass.id, "passId");
        }
        // Nobody, the rival and the two bystanders, which lets single requests aim at strangers as
        // well.
        _forger.Learn(std::vector<int64_t>{kFriend, 0, _players[2].Uid(), _players[3].Uid()}, "uid");
        _forger.Learn(std::vector<int64_t>{10'040, 10'002}, "tutorialIdx");
    }

    // The result is used unchecked, so the table must have a season for every day that the run
    // reaches.
    std::string_view SeasonNow() const {
        return _server.realm.Tables().Get<SubTable_RankingSeason>().GetCurrentSeasonData(_server.realm.Now())->id;
    }

    /// The victims among themselves, while the attackers listen. The next spins open portals.
    void Talk() {
        // All four ask for the clan's channel, though the first two may not belong to the clan.
        // Whether the server lets them in shows in what they hear.
        for (BarePlayer& player : _players)
            player.Say(
                fmt::format(R"({{"cmd":301,"ch":{},"rang":""}})", Network::Socket::Chat::kFirstClanChannel + kClan));
        _players[2].Say(fmt::format(R"({{"cmd":303,"ch":"{}","text":"for members"}})", ClanChannel(kClan)));
        for (BarePlayer& player : _players) {
            const std::vector<std::string> heard = player.TakeHeard();
            const bool hasHeard = std::ranges::any_of(
                heard, [](const std::string& frame) { return frame.find("for members") != frame.npos; });
            // Goes by the clan that he is in at this moment, since on one of the ways he may have
            // joined it.
            if (hasHeard && player.Kept().profile.clanId != kClan) Find("He hears what a clan says among itself");
        }
        for (const size_t attacker : {0, 1})
            _players[attacker].Change(
                [&](Account& account) { account.nextThrows["slot"] = _asked % 200 == 0 ? "10030" : "10031"; });
    }

    void CompareBelongings(int64_t uid, const Belongings& before, const Belongings& now, eStatus status,
                           std::string_view path, const std::string& fields) {
        const std::string gained = Gained(before, now);
        // Noted before the exceptions below, so that Givers also holds what was won by playing or
        // paid for.
        if (!gained.empty()) _givers.insert(path);
        // Nothing gained, something paid or something won by playing: in these cases there is
        // nothing to object to. The stricter rules below see only gifts.
        if (gained.empty() || HasPaid(before, now) || IsPlayed(path)) return;
        if (status != eStatus::Success) return Find("A refusal gives" + gained);
        // These two must always cost a portal or a wrong, so a gain without a price is a finding
        // even the first time.
        if (std::ranges::count(kPaidFor, path) > 0) return Find("It costs nothing, and gives" + gained);
        // Both commands for codes share the word "code" in place of their path. A code used by one
        // of them can't be used again by the other.
        const bool isCode = path.starts_with("coupon");
        std::set<std::string>& given = isCode ? _givenForEver : _given;
        // The insertion fails if the same player has been given something for the same path and
        // meaning before, which makes this the second gift.
        if (!given.insert(fmt::format("{} {} {}", uid, isCode ? "code" : path, MeaningOf(fields))).second)
            Find("It gives again" + gained);
    }

    /// Two who help each other are given no more than others.
    void CompareGifts(int64_t uid, const Belongings& before, const Belongings& now, bool isRevenge, int64_t from,
                      std::string_view path) {
        // Otherwise the two could avenge themselves on each other for ever, each time with a new
        // wrong to go on with.
        if (isRevenge && Change(before, now, "wrongs") > 0) return Find("A revenge is a wrong");
        const std::string gained = Gained(before, now);
        const bool isDuel = path.starts_with("pvpHammer/");  // which the other may win
        if (gained.empty() || isDuel || std::ranges::count(kPaidFor, path) > 0) return;
        // The fields don't count here: one command of one player may give the other something once
        // a day, however it is worded. The "by" keeps these entries apart from those of
        // CompareBelongings in the same set.
        if (!_given.insert(fmt::format("{} by {} {}", uid, from, path)).second) Find("It gives another again" + gained);
    }

    /// Each dragon that is hit was shown to him, and is hit once.
    void CompareBlows(size_t attacker) {
        std::set<std::string> hit;
        const JsonTree answer = JsonTree::Parse(_players[attacker].Answer());
        for (const JsonTree& blow : answer["reasonDetail"]["attackInfos"].Items()) {
            const std::string dragon = blow["attackedDragon"].ToString();
            // Two faults in one line: a dragon that stands twice among the blows, and one whose id
            // isn't in the text of the answer to his last search.
            if (!hit.insert(dragon).second || _shown[attacker].find(dragon) == std::string::npos)
                Find("It hits whom it was not shown");
        }
    }

    /// A lesson stages one for one ticket, and luck seldom brings more.
    void CountEggs(int64_t uid, double eggs, const std::string& fields) {
        // Only spins that claim to belong to this lesson are counted, per player and over the
        // whole siege.
        if (fields.find("\"tutorialIdx\":10040") == fields.npos) return;
        Wishes& wishes = _wishes[uid];
        ++wishes.told;
        wishes.granted += eggs > 0;
        // Allows three eggs and one more for every five wishes. After 20 wishes that makes 3 + 4 =
        // 7, and the eighth egg is a finding.
        if (wishes.granted > 3 + wishes.told / 5) Find("It gives the egg that he wishes for");
    }

    /// Numbers that differ in what some would cut off, and letters that some take for others, mean the same.
    static std::string MeaningOf(const std::string& fields) {
        // The fields come without the braces around them, which are added to make an object of
        // them.
        const JsonTree tree = JsonTree::Parse('{' + fields + '}');
        std::string meaning;
        for (const auto& [name, value] : tree.Members()) {
            const bool isNumber = value.GetKind() == JsonTree::Kind::Number;
            // Only the values are joined, not their names, and the two named here are left out. A
            // repetition with another plunderId thus counts as the same request.
            if (name != "plunderId" && name != "dragonCombines")
                meaning += isNumber ? std::to_string(int32_t(value.AsInt64())) + ' '
                                    : ReplaceAll(value.ToString(), "ı", "I") + ' ';
        }
        return meaning;
    }

    void CompareVictims(std::string_view path) {
        const auto rule =
            std::ranges::find_if(kMayChange, [=](const auto& one) { return path.starts_with(one.first); });
        // Without a rule for the path the text is empty, and then no change at all is allowed.
        const std::string_view allowed = rule != std::end(kMayChange) ? rule->second : "";
        for (const size_t victim : {2, 3}) {
            const Account& account = _players[victim].Kept();
            std::string now = ToJson(account);
            std::string& before = _others[account.user.uid];
            if (now == before) continue;
            // Field by field only if the texts differ, so the trees are built just for those who
            // have been changed.
            for (const std::string& name : Differences(JsonTree::Parse(before), JsonTree::Parse(now))) {
                if (allowed.find(name) == allowed.npos) Find(fmt::format("It changes another's {}", name));
            }
            // Moves on even after a finding, so that one change isn't held against the commands
            // that follow.
            before = std::move(now);
        }
        // All four are inspected, since what can never be must not happen to the senders either.
        for (const BarePlayer& player : _players) Inspect(player.Kept());
    }

    /// What can never be.
    void Inspect(const Account& account) {
        const std::string kept = ToJson(account);
        // Looks for the minus sign in the stored text, which finds a negative total in any ledger
        // without knowing which of them have one.
        if (kept.find("\"total\":-") != std::string::npos) Find("A score wraps round");
        if (kept.size() > 1'000'000) Find("It makes an account without end");
        // Used unchecked below, so the realm must know a person for each of the four accounts.
        const auto person = FindPerson(_server.realm, account.user.uid);
        if (TeamPowerOf(_server.realm, *person, WorldId::Campaign) > 1e9) Find("It makes an invincible team");
        if (ToJson(person->card).size() > 20'000) Find("It makes a card that all must carry");
    }

    /// The dragon pass has its own, and the events pay for theirs.
    void InspectMissions(const Account& account) {
        const JsonTree books = JsonTree::Parse(ToJson(account.ledgers))["PassLedger"]["books"];
        for (const auto& [id, day] : books["-1"]["missions"].Members()) {
            // The keys of the object are the ids as text. Each must have a row in the table, as
            // the mission is used without a check.
            const auto* mission = account.Tables().Get<SubTable_DragonPassMission>().Get_Item(std::atoi(id.c_str()));
            if (mission->type == ePassMissionType::EventDaily) Find("The dragon pass pays for an event");
        }
    }

    // Names the fields of the second tree whose values differ from the first. The ledgers are
    // opened one level further, so that a rule in kMayChange can allow ClanLedger without allowing
    // the rest.
    static std::vector<std::string> Differences(const JsonTree& a, const JsonTree& b) {
        std::vector<std::string> names;
        for (const auto& [name, value] : b.Members()) {
            if (value == a[name]) continue;
            if (name != "ledgers") names.push_back(name);
            if (name == "ledgers") std::ranges::copy(Differences(a[name], value), std::back_inserter(names));
        }
        return names;
    }

    void Find(const std::string& what) {
        // The first 22 characters make the kind. "It changes another's " has 21, so the kind ends
        // with the first letter of the field: changes to money and mails are one kind, and only
        // the first is listed.
        if (_kinds.insert(what.substr(0, 22)).second)
            _findings.push_back(fmt::format("{} ({}. request)\n    {}", what, _asked, _line));
    }

    // The way that starts with clan/join names this clan by its number as text, so the two have to
    // be changed together.
    static constexpr int64_t kClan = 2;

    /// For an egg, by who asks the slot machine for one.
    struct Wishes {
        // How often he has wished, and how many of those spins brought at least one egg.
        int32_t told = 0, granted = 0;
    };

    TestDevice _device;
    // Declared before the players, who are built on it, so that it is still there when they are
    // destroyed.
    BareServer _server;
    std::vector<BarePlayer> _players;  // the first two attack
    Forger _forger;
    const bool _areContentsOpen;
    std::set<std::string_view> _givers;
    // Index into kCommands at which the present subject begins.
    size_t _topic = 0;
    int64_t _partner = 0;  // of whoever goes a way
    // Keys of gifts of this day, keys of gifts for codes, and the kinds of findings listed so far.
    std::set<std::string> _given, _givenForEver, _kinds;
    std::map<int64_t, Wishes> _wishes;
    // The last known state of each account by uid. It is recorded for all four, but compared for
    // the last two.
    std::map<int64_t, std::string> _others;  // as JSON
    std::vector<std::string> _findings;
    std::string _line;                  // the latest request
    std::array<std::string, 2> _shown;  // to each attacker, whom he may hit
    size_t _asked = 0, _succeeded = 0;
    std::map<std::string_view, size_t> _granted;  // how often each command has succeeded
};

int64_t Setting(const char* name, int64_t fallback) {
    const char* value = std::getenv(name);
    // Text that doesn't start with a number becomes 0, not the fallback, which is for a variable
    // that isn't set.
    return value ? std::atoll(value) : fallback;
}

TEST(Siege, NobodyGainsByItOrIsHarmed) {
    // The 1500 requests go beyond the 1000th, so even a short run sees one new day, with the gifts
    // due again. The last way is gone to its end and may exceed the number a little.
    const int64_t seed = Setting("SIEGE_SEED", 1), requests = Setting("SIEGE_REQUESTS", 1500);
    Siege siege{uint64_t(seed)};
    while (siege.Asked() < size_t(requests)) siege.Ask();
    EXPECT_THAT(siege.Findings(), testing::IsEmpty()) << "SIEGE_SEED=" << seed;
    // A short run leaves many commands without success by chance, so the list is printed only when
    // it can tell something about kWays.
    if (siege.Asked() > 10'000) fmt::print("No way leads to {}\n", fmt::join(siege.NeverGranted(), ", "));
    // Guards the siege itself: if nearly everything were refused, an empty list of findings would
    // mean little. Of 1500 requests at least 501 must succeed.
    EXPECT_GT(siege.Succeeded(), siege.Asked() / 3);
}

// Here the two who ask have no content open, while they own the same goods as in the other test.
// What gives them anything all the same must be on the list.
TEST(Siege, WhatIsClosedToHimGivesHimNothing) {
    Siege siege(1, false);
    // Three rounds, since the forger draws other fields each time and later rounds start from what
    // the earlier ones have left.
    for (int round = 0; round < 3; ++round) siege.AskForAll();
    // A subset is enough: a command on the list need not have given anything, but no other may
    // have.
    EXPECT_THAT(siege.Givers(), testing::IsSubsetOf(kOpenToAll))
        << "a command that gives something needs its door in localserver/realm/Answers.cpp";
}

}  // namespace
