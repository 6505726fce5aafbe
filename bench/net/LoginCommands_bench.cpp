#include "client/net/LoginCommands.h"

#include "bench/Bench.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/net/ContentsPacketUtil.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "engine/World.h"
#include "engine/content/Content.h"
#include "localserver/RichAccount.h"
#include "tests/support/TestDevice.h"

BENCH(Login) {
    const TestDevice device;
    const World world;
    Content::Mount(Content::InProject("content/bundle"));
    Content::Mount(Content::InProject("build/made/bundle"));
    JTableManager::LoadTable();
    JTimer::Create();
    JMarketPlatform::Create();

    // Each call also frees the player and the dummy of the one before.
    const ResLogin answer = RichAccount(Tables(), JTimer::Instance()->Get_UTCNow());
    const auto apply = [&] { ContentsPacketUtil::Apply<PacketEnum::Login>(nullptr, {}, answer); };
    Compare({"login of a player who owns every dragon applied", 1}, apply, 5e-3);

    JPlayerDataManager::Clear();
    JTableManager::Clear();
}
