#include "localserver/host/GameServer.h"

#include "bench/Bench.h"
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/net/JGameServerWebAync.h"
#include "client/net/JsonInText.h"
#include "client/net/commands/AccountCommands.h"
#include "client/platform/publisher/local/PlayerToken.h"
#include "localserver/LocalServer.h"
#include "localserver/account/Login.h"
#include "tests/localserver/BarePlayer.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestDevice.h"

/// So many rich players, the first of whom is logged in and switches an alarm on and off.
class Crowd {
public:
    explicit Crowd(int64_t players) {
        _realm.Change([&] {
            for (int64_t id = 1; id <= players; ++id) FindOrOpenAccount(_realm, {.playerid = id}, NewPlayer::Rich);
            return true;
        });
        const std::string token = PlayerToken(DOduradiraConfig::OrlixCertKey(), 1);
        const auto login = ReadJsonInText<ResLogin>(Ask("user/login", ToJson(ReqLogin{.playerid = 1, .token = token})));
        _key = login.session_key;
        _uid = login.user->uid;
    }

    void SwitchAlarm() {
        _isOn = !_isOn;
        Keep(Ask("user/set_alarm", ToJson(ReqSetAlarm{{.uid = _uid}, _isOn, 1})).size());
    }

private:
    std::string Ask(const std::string& command, const std::string& body) {
        const std::string hmac =
            JGameServerWebAync::ComputeHmacSha1("POST\n" + (GameServer::kPrefix + command) + "\n" + body);
        const HttpHost::Answer answer = _server.Serve({command, {{"HMAC", hmac}, {"SESSION_KEY", _key}}, body});
        answer.onDelivered();
        if (ReadJsonInText<ResBasic>(answer.body).status != 0) throw std::logic_error(command + " has failed");
        return answer.body;
    }

    const TemporaryFolder _folder;
    Realm _realm{LocalServerSettings::MadeDownloads() + "/files/tables", _folder / "state.db"};
    Faults _faults;
    GameServer _server{_realm, _faults, NewPlayer::Rich};
    std::string _key;
    int64_t _uid = 0;
    bool _isOn = false;
};

BENCH(CommandInACrowd) {
    const TestDevice device;
    Crowd one(1), many(1000);
    Compare(
        {"command among 1,000 rich players, against one alone", 1.5}, [&] { many.SwitchAlarm(); },
        [&] { one.SwitchAlarm(); });
}

/// Who asks among many players and clans waits for little more than a look at each of them.
BENCH(QuestionsInACrowd) {
    constexpr struct {
        std::string_view path, fields;
        double allowed;
    } kQuestions[] = {
        {"clan/info", R"("autoJoin":true,"reqStar":100)", 16},
        {"clan/rankInfo", "", 18},
        {"clan/search", R"("name":"moths")", 16},
        {"clan/mainInfo", R"("id":2)", 6},
        {"clan/getMembers", R"("id":2)", 36},
        {"clan/bossRaidInfo", "", 36},
        {"friend/info", "", 24},
        {"friend/helperFriend", "", 20},
        {"ranking/current_season_list", R"("mode":"Campaign","end":50)", 32},
        {"user_profile/info", R"("targetUid":900001)", 3},
        {"user_profile/change_nick", R"("nickName":"Maple")", 5},
        {"user/alive", "", 2.5},
    };
    const TestDevice device;
    BareServer server(NewPlayer::Rich);
    BarePlayer asker(server, 1), founder(server, 2);
    if (asker.Ask("clan/join", R"("id":2)") != eStatus::Success ||
        founder.Ask("clan/create", R"("name":"Moths","autoJoin":true)") != eStatus::Success)
        throw std::logic_error("There is no clan to copy");
    server.realm.Change([&] {
        const Clan moths = *server.realm.clans.Look(founder.Kept().profile.clanId);
        for (int64_t id = 500'000; id < 502'000; ++id) {
            server.realm.clans.Make(id) = moths;
            server.realm.clans.Find(id)->info.clanId = id;
            Account& copy = server.realm.accounts.Make(id) = founder.Kept();
            copy.user.uid = copy.profile.uid = copy.user.playerid = id;
            copy.profile.clanId = id % 2 == 0 ? id : 2;
            server.realm.clans.Find(id)->info.leaderUid = id;
        }
        return true;
    });
    const auto copyAllCards = [&] {
        std::vector<Profile> cards;
        for (const auto& [uid, account] : server.realm.accounts) cards.push_back(account.profile);
        Keep(cards);
    };
    for (const auto& [path, fields, allowed] : kQuestions)
        Compare(
            {std::string(path) + " among 2,000, against a copy of their cards", allowed},
            [&] { Keep(asker.Ask(path, fields)); }, copyAllCards);
}

/// What they ask for by the minute leaves nothing behind.
BENCH(MemoryOfACrowd) {
    constexpr std::pair<std::string_view, std::string_view> kMinute[] = {
        {"polling/status", ""},
        {"game/runSlot", ""},
        {"mail/receive", R"("isAll":true)"},
        {"friend/info", ""},
        {"game/findAttackTarget", ""},
        {"ranking/current_season_list", R"("mode":"Campaign","end":50)"},
        {"event/newyear/info", ""},
    };
    const TestDevice device;
    BareServer server(NewPlayer::Rich);
    std::vector<BarePlayer> players;
    for (int64_t id = 1; id <= 200; ++id) players.emplace_back(server, id);
    const auto play = [&](int minutes) {
        for (int minute = 0; minute < minutes; ++minute) {
            for (BarePlayer& player : players) {
                for (const auto& [path, fields] : kMinute) player.Ask(path, fields);
                player.Say(R"({"cmd":102})");
                player.TakeHeard();
            }
        }
        return MegabytesInUse();
    };
    const double before = play(3);
    ExpectWithin("megabytes that 200 players add in ten more minutes", play(10) - before, -2, 2);
}
