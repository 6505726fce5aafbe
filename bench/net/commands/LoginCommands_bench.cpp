#include "client/net/commands/LoginCommands.h"

#include <chrono>
#include <thread>

#include "bench/Bench.h"
#include "bench/support/BareJson.h"
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/net/ContentsPacketUtil.h"
#include "client/net/JGameServerWebAync.h"
#include "client/net/PacketEnum.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/local/PlayerToken.h"
#include "engine/Component.h"
#include "engine/World.h"
#include "engine/formats/Json.h"
#include "localserver/LocalServer.h"
#include "localserver/host/Faults.h"
#include "tests/RichLogin.h"
#include "tests/RichPlayer.h"
#include "tests/support/TestDevice.h"

BENCH(Login) {
    const TestDevice device;
    const World world;
    UseRealTables();
    JTimer::Create();
    JMarketPlatform::Create();

    const ResLogin answer = RichLogin(Tables(), JTimer::Instance()->Get_UTCNow());
    const std::string text = ToJson(answer);
    const auto read = [&] { Keep(ContentsPacketUtil::Parse("user/login", text).response->status); };
    Compare({"login of a player who owns every dragon read", 2}, read, VisitingEveryValue(text));

    // Each call also frees the player and the dummy of the one before.
    const auto apply = [&] { ContentsPacketUtil::Apply<PacketEnum::Login>(nullptr, {}, answer); };
    const auto copy = [&] { Keep(ResLogin(answer)); };
    Compare({"login of a player who owns every dragon applied, against a copy", 150}, apply, copy);

    JPlayerDataManager::Clear();
    JTableManager::Clear();
}

static double SecondsOf(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// By the wall's clock, so that waiting counts too: from signing to the answer read, with a server that takes 5 ms.
BENCH(LoginOnTheWire) {
    constexpr int32_t kLogins = 31;
    const TestDevice device;
    World world;
    JTimer::Create();
    const LocalServer server({.newPlayer = NewPlayer::Rich});
    server.GetFaults().Add({.kind = Fault::Kind::Delay, .times = kLogins, .seconds = 0.005});

    const std::string token = PlayerToken(DOduradiraConfig::OrlixCertKey(), 1);
    std::vector<double> longestOfEach;
    while (longestOfEach.size() < kLogins) {
        JGameServerWebAync login(PacketEnum::Login, ReqLogin{.playerid = 1, .token = token});
        const std::string uri = "http://" + server.Address() + "/game";
        double longest = SecondsOf([&] { JTimer::Instance()->StartRoutine(login.Send(uri)); });
        while (!login.IsDone()) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            longest = std::max(longest, SecondsOf([&] { world.Step(0.001); }));
        }
        if (!login.Response() || login.Response()->status != 0) throw std::logic_error("The login has failed");
        longestOfEach.push_back(longest);
    }
    CompareTaken({"longest hold of the main thread by that login on real sockets", 1}, longestOfEach, 1e-3);
}
