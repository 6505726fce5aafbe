/*
 * Puts the real tables in place and logs a rich player in by applying a finished answer straight
 * to the client.
 */
#include "tests/RichPlayer.h"

#include "client/DOduradira/JTableManager.h"
#include "client/net/ContentsPacketUtil.h"
#include "client/net/PacketEnum.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/content/Content.h"
#include "engine/device/Clock.h"
#include "tests/RichLogin.h"

void UseRealTables() {
    Content::Mount(Content::InProject("build/made/bundle"));
    Content::Mount(Content::InProject("content/bundle"));
    // Read once for all tests, since nobody can change them.
    static const std::shared_ptr<const Table> kTables = (JTableManager::LoadTable(), JTableManager::RootTable());
    // Done on every call, as an earlier test may have set another root table.
    JTableManager::SetRootTable(kTables);
}

void LogInRichPlayer() {
    UseRealTables();
    JTableManager::SetTableInitProcessDone(true);
    CompGUINumberSimplyManager::Init();
    // No command was sent, hence the null and the empty request.
    ContentsPacketUtil::Apply<PacketEnum::Login>(nullptr, {}, RichLogin(Tables(), Clock::UtcNow()));
}
