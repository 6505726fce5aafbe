/*
 * Feeds a server's answer to the code that applies it to a player. Parse reads it by the packet's
 * command; Apply, whose cases are generated from Commands.def, changes a player made anew for each
 * input, and one step of the world follows before that player is cleared. The client around it is
 * built once, when the first usable answer comes.
 */
#include <cstdlib>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/PlayerData.h"
#include "client/net/ContentsPacketUtil.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AllCommands.h"
#include "engine/Component.h"
#include "engine/World.h"
#include "engine/content/Content.h"
#include "engine/drive/Drive.h"
#include "fuzz/Fuzz.h"
#include "tests/RichPlayer.h"
#include "tests/support/TestDevice.h"

namespace {

/// The kernel's services and the real tables, for all inputs.
struct Client {
    Client() {
        Content::Put("scenes/JGameStarter.txt", "NoTitle");
        Scene::Load("Launch");
        DriveScript(world, "wait scene JGameStarter");
        UseRealTables();
    }

    // Made before the world and destroyed after it.
    TestDevice device;
    World world;
};

void Apply(PacketEnum packet, const ResBasic& answer) {
    switch (packet) {
#define COMMAND(Name, number, path, Request, ...) \
    case PacketEnum::Name: return ContentsPacketUtil::Apply(packet, &ChangePlayerData(), Request(), answer);
#include "client/net/Commands.def"
        // A byte can hold a number that no command has.
        default: return;
    }
}

}  // namespace

// The first byte is the command's number, the rest the server's answer, which a new player hears.
FUZZ(Answers) {
    if (input.empty()) return;
    const auto packet = static_cast<PacketEnum>(uint8_t(input[0]));
    const auto [read, answer] = ContentsPacketUtil::Parse(ContentsPacketUtil::GetCommand(packet), input.substr(1));
    // An answer must be there exactly when the text was read and isn't empty.
    if (bool(answer) != (read && !read.isEmpty)) std::abort();
    if (!answer || ContentsPacketUtil::GetCommand(packet).empty()) return;

    static Client client;
    JTimer::Instance()->Set_UTCTime(client.device.clock.UtcNow());
    const auto player = PlayerData::Create({.uid = 1}, JTableManager::RootTable());
    JPlayerDataManager::SetMyPlayerData(player);
    try {
        Apply(packet, *answer);
    } catch (const std::out_of_range&) {  // a time that no calendar has; the sender logs it, and goes on
    }
    client.world.Step(0.02);
    JPlayerDataManager::Clear();

    if (packet != PacketEnum::PlunderInfo) return;
    // The cast rests on Parse having made the answer for this packet's command.
    for (const PlunderLog& log : static_cast<const ResPlunderInfo&>(*answer).plunderLogs) {
        log.GetReason();
        log.GetReasonDetailInfo().GetAttackState();
    }
}
