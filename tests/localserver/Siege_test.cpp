// Two players who know the signing key say whatever their seed brings, by the described records of all commands. The
// server must live, give each gift once, and let nobody else pay for it. To play a finding again, or to go on looking:
//     SIEGE_SEED=7 SIEGE_REQUESTS=100000 ./test 'Siege*'

#include <algorithm>
#include <set>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/battles/SubTable_RankingSeason.h"
#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AllCommands.h"
#include "engine/formats/JsonTree.h"
#include "engine/values/Strings.h"
#include "localserver/account/Standing.h"
#include "localserver/battles/Fights.h"
#include "localserver/battles/Slot.h"
#include "localserver/people/Clan.h"
#include "localserver/people/People.h"
#include "tests/localserver/BarePlayer.h"
#include "tests/localserver/Forger.h"
#include "tests/support/TestDevice.h"

namespace {

constexpr int64_t kFriend = 900'001;  // a rival

struct Command {
    std::string_view path;
    const Record& (*request)();
};

/// Some modes send more than the command's own record.
template <class Request> struct Sent : std::type_identity<Request> {};
template <> struct Sent<ReqBeginGame> : std::type_identity<ReqClanBeginGame> {};
template <> struct Sent<ReqFinishGame> : std::type_identity<FightReport> {};

#define COMMAND(Name, number, path, Request, ...) {path, RecordOf<Sent<Request>::type>},
const Command kCommands[] = {
#include "client/net/Commands.def"
};

/// The longest prefix holds. What an attacker may do to others, by the fields of their accounts.
constexpr std::pair<std::string_view, std::string_view> kMayChange[] = {
    {"friend/", "FriendLedger mails lastId"},
    {"game/attackUser", "energies money dragons plunderLogs lastId"},
    {"game/raidResult", "money eggs plunderLogs lastId"},
    {"clan/", "profile ClanLedger energies"},
    {"user/delete_account", "FriendLedger"},
};

/// Each time for a portal, or for a wrong that was done to him.
constexpr std::string_view kPaidFor[] = {"game/attackUser", "game/raidResult"};

/// Won by playing, which is believed.
constexpr std::string_view kPlayed[] = {"game/finishStage", "ranking_pvp/result", "pvpHammer/"};

bool IsPlayed(std::string_view path) {
    return std::ranges::any_of(kPlayed, [=](std::string_view prefix) { return path.starts_with(prefix); });
}

/// All that can be spent or shown, by name. What a command uses up stands here, too.
std::map<std::string, double> Holdings(const Account& account) {
    std::map<std::string, double> all;
    for (const auto& [name, money] : account.money) all[name] = static_cast<double>(money.count.ToInt64());
    for (const auto& [name, energy] : account.energies) all[name] = static_cast<double>(energy.count);
    for (const auto& [id, egg] : account.eggs) all["eggs"] += egg.count;
    for (const auto& [id, treasure] : account.treasures) all["treasures"] += static_cast<double>(treasure.cnt);
    const auto& grades = account.Tables().Get<SubTable_CharacterGradeCommonStep>();
    const bool hasLuck = SkillBonus(account, ClanSkillEffectType::MergeRateBonus).value1 > 0;
    for (const auto& [id, dragon] : account.dragons) {
        const auto* grade = grades.Get_ItemBySetId(id);
        if (grade && hasLuck) continue;
        all[grade ? "hatchlings" : "dragons"] += grade ? std::ldexp(dragon.count, grade->id) : 1 + dragon.count;
    }
    all["mails"] = static_cast<double>(account.mails.size());
    all["portal"] = PortalOf(account).usingCount;
    all["wrongs"] = static_cast<double>(std::ranges::count(account.plunderLogs, false, &PlunderLog::revenged));
    all["golden spins"] = account.user.gameInfo.luckySlotCnt;
    all["steps"] = account.user.gameInfo.starRoadPoint - account.user.gameInfo.starRoadGetRewardLastIdx;
    return all;
}

class Siege {
public:
    explicit Siege(uint64_t seed) : _forger(seed) {
        for (int64_t playerId = 1; playerId <= 4; ++playerId) _players.emplace_back(_server, playerId);
        for (BarePlayer& player : _players) player.Change(Prepare);
        BeginDay();
    }

    void Ask() {
        if (++_asked % 1000 == 0) BeginDay();
        if (_forger.Draw(15) == 0) _topic = _forger.Draw(std::size(kCommands));
        const Command& command = PickCommand();
        BarePlayer& speaker = _players[_forger.Draw(2)];
        const std::string fields = _forger.FieldsOf(command.request());
        const std::string line = fmt::format("{}: {} {}", speaker.Uid(), command.path, fields.substr(0, 300));
        speaker.Ask("user/alive");  // gives what the last command has earned him
        const auto before = Holdings(speaker.Kept());
        const eStatus status = speaker.Ask(command.path, fields);
        _succeeded += status == eStatus::Success;
        if (status == eStatus::Fail) Find("It throws", line);
        CompareHoldings(speaker.Kept(), before, status, command.path, fields, line);
        if (command.path == "game/runSlot") CountEggs(speaker.Kept(), before, line);
        if (status == eStatus::Success || _asked % 20 == 0) CompareOthers(command.path, line);
        if (speaker.Kept().user.playerid == 0) {
            speaker.LogIn();
            speaker.Change(Prepare);
        }
        if (_asked % 50 == 0) _forger.Learn(speaker.Kept());
    }

    size_t Succeeded() const { return _succeeded; }
    const std::vector<std::string>& Findings() const { return _findings; }

private:
    static void Prepare(Account& account) {
        StandAtStage(account, 60);
        account.user.gameInfo.openContents.clear();
        for (const std::string_view content : ContentId::ToArray())
            account.user.gameInfo.openContents.emplace_back(content);
        account.user.gameInfo.tutorialIdx = 100'400;
        for (const int32_t item : {10002, 10005, 39000, 39001, 30001, 40012}) account.Give({item, 1000});
        account.Give({20000, 100'000});
        EnterClan(account, 2);
    }

    /// Those of one subject stand side by side, and follow each other.
    const Command& PickCommand() {
        for (;;) {
            const size_t index = _forger.Draw(10) == 0 ? _forger.Draw(std::size(kCommands)) : _topic + _forger.Draw(6);
            const Command& command = kCommands[index % std::size(kCommands)];
            if (!command.path.empty() && command.path != "user/login") return command;
        }
    }

    /// The clock stands still in between. So whatever has been given once is not due again.
    void BeginDay() {
        _server.realm.SetTime(_server.realm.Now().AddDays(1));
        _given.clear();
        for (BarePlayer& player : _players) {
            player.Ask("polling/status");
            _forger.Learn(player.Kept());
            _others[player.Uid()] = ToJson(player.Kept());
        }
        _forger.Learn(std::vector<std::string>{"EMBER2025", "HATCHLING", "PANCAKES"}, "code");
        for (const auto& pass : _server.realm.Tables().Get<SubTable_EventPassInfo>()) {
            const int64_t now = _server.realm.Now().UnixMilliseconds();
            if (pass.startTime <= now && now < pass.endTime) _forger.Learn(pass.id, "passId");
        }
        const auto* season =
            _server.realm.Tables().Get<SubTable_RankingSeason>().GetCurrentSeasonData(_server.realm.Now());
        _forger.Learn(std::atoi(std::string(season->id).c_str()), "seasonId");
        _forger.Learn(std::vector<int64_t>{kFriend, 0, _players[2].Uid(), _players[3].Uid()}, "uid");
        _forger.Learn(std::vector<int64_t>{10'040, 10'002}, "tutorialIdx");
    }

    void CompareHoldings(const Account& account, const std::map<std::string, double>& before, eStatus status,
                         std::string_view path, const std::string& fields, const std::string& line) {
        std::string gained;
        for (const auto& [name, count] : Holdings(account)) {
            const auto old = before.find(name);
            const double had = old != before.end() ? old->second : 0;
            if (count < had) return;  // he has paid
            if (count > had) gained += fmt::format(" {:+} {}", count - had, name);
        }
        if (gained.empty() || IsPlayed(path)) return;
        if (status != eStatus::Success) return Find("A refusal gives" + gained, line);
        if (std::ranges::count(kPaidFor, path) > 0) return Find("It costs nothing, and gives" + gained, line);
        if (!_given.insert(fmt::format("{} {} {}", account.user.uid, path, MeaningOf(fields))).second)
            Find("It gives again" + gained, line);
    }

    /// Of a hundred tickets few bring one, whatever he asks for.
    void CountEggs(const Account& account, std::map<std::string, double> before, const std::string& line) {
        std::map<std::string, double> now = Holdings(account);
        _tickets += std::max(before[AssetId::Asset_SlotTicket] - now[AssetId::Asset_SlotTicket], 0.0);
        _eggs += now["eggs"] - before["eggs"];
        if (_eggs > 400 + 0.1 * _tickets) Find("It gives too many eggs", line);
    }

    /// Numbers that differ in what some would cut off, and letters that some take for others, mean the same.
    static std::string MeaningOf(const std::string& fields) {
        const JsonTree tree = JsonTree::Parse('{' + fields + '}');
        std::string meaning;
        for (const auto& [name, value] : tree.Members()) {
            const bool isNumber = value.GetKind() == JsonTree::Kind::Number;
            if (name != "plunderId" && name != "dragonCombines")
                meaning += isNumber ? std::to_string(static_cast<int32_t>(value.AsInt64())) + ' '
                                    : ReplaceAll(value.ToString(), "ı", "I") + ' ';
        }
        return meaning;
    }

    void CompareOthers(std::string_view path, const std::string& line) {
        const auto rule =
            std::ranges::find_if(kMayChange, [=](const auto& one) { return path.starts_with(one.first); });
        const std::string_view allowed = rule != std::end(kMayChange) ? rule->second : "";
        for (const size_t victim : {2, 3}) {
            const Account& account = _players[victim].Kept();
            std::string now = ToJson(account);
            std::string& before = _others[account.user.uid];
            if (now == before) continue;
            for (const std::string& name : Differences(JsonTree::Parse(before), JsonTree::Parse(now))) {
                if (allowed.find(name) == allowed.npos) Find(fmt::format("It changes another's {}", name), line);
            }
            before = std::move(now);
        }
        for (const BarePlayer& player : _players) {
            const auto& logs = player.Kept().plunderLogs;
            const bool hitsAll = SkillBonus(_players[0].Kept(), ClanSkillEffectType::AttackAll).value1 > 0 ||
                                 SkillBonus(_players[1].Kept(), ClanSkillEffectType::AttackAll).value1 > 0;
            if (!hitsAll && !logs.empty() && logs.back().GetReasonDetailInfo().attackInfos.size() > 1)
                Find("It hits a whole team", line);
            if (ToJson(player.Kept()).find("\"total\":-") != std::string::npos) Find("A score wraps round", line);
            const auto person = FindPerson(_server.realm, player.Uid());
            if (ToJson(person->card).size() > 20'000) Find("It makes a card that all must carry", line);
            if (TeamPowerOf(_server.realm, *person) > int64_t{1'000'000'000'000})
                Find("It makes an invincible team", line);
        }
    }

    static std::vector<std::string> Differences(const JsonTree& a, const JsonTree& b) {
        std::vector<std::string> names;
        for (const auto& [name, value] : b.Members()) {
            if (value == a[name]) continue;
            if (name != "ledgers") names.push_back(name);
            if (name == "ledgers") std::ranges::copy(Differences(a[name], value), std::back_inserter(names));
        }
        return names;
    }

    void Find(const std::string& what, const std::string& line) {
        if (_kinds.insert(what.substr(0, 22)).second)
            _findings.push_back(fmt::format("{} ({}. request)\n    {}", what, _asked, line));
    }

    TestDevice _device;
    BareServer _server;
    std::vector<BarePlayer> _players;  // the first two attack
    Forger _forger;
    size_t _topic = 0;
    std::set<std::string> _given, _kinds;
    std::map<int64_t, std::string> _others;  // as JSON
    std::vector<std::string> _findings;
    size_t _asked = 0, _succeeded = 0;
    double _tickets = 0, _eggs = 0;
};

int64_t Setting(const char* name, int64_t fallback) {
    const char* value = std::getenv(name);
    return value ? std::atoll(value) : fallback;
}

TEST(Siege, NobodyGainsByItOrIsHarmed) {
    const int64_t seed = Setting("SIEGE_SEED", 1), requests = Setting("SIEGE_REQUESTS", 1500);
    Siege siege(static_cast<uint64_t>(seed));
    for (int64_t i = 0; i < requests; ++i) siege.Ask();
    EXPECT_THAT(siege.Findings(), testing::IsEmpty()) << "SIEGE_SEED=" << seed;
    EXPECT_GT(siege.Succeeded(), static_cast<size_t>(requests / 4));
}

}  // namespace
