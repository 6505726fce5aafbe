#include "bench/Bench.h"
#include "bench/support/RichGame.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/battles/TargetStores.h"
#include "client/game/main/CompGameMain.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/PlunderCommands.h"

namespace {

template <PacketEnum kPacket> auto AnswerTo(RichGame& game) {
    const auto asked = JGameServer::Instance()->Send<kPacket>();
    game.LongestFrame(1);
    return asked.await_resume();
}

/// Four changes each time.
void GoRound(RichGame& game, int32_t times) {
    for (int32_t i = 0; i < times; ++i) {
        for (const ModeId mode : {ModeId::DealBoss, ModeId::Campaign, ModeId::Attack, ModeId::Raid}) {
            CompGameMain::Instance()->Change_Mode(mode, {.woridId = std::string(NameOf(mode))});
            const auto isThere = [=] {
                return CompGameMain::Instance()->modeId == mode && !CompGameMain::Instance()->nowChangeMode &&
                       CompBattleController::IsStagePlaying();
            };
            while (!isThere()) game.Frame();
        }
    }
}

}  // namespace

BENCH(ModeChanges) {
    RichGame game;
    game.EnterBattle();
    ChangePlayerData().Get<SubPlayerData_AttackInfo>().Apply(*AnswerTo<PacketEnum::FindAttackTarget>(game), "", false);
    ChangePlayerData().Get<SubPlayerData_RaidInfo>().Apply(*AnswerTo<PacketEnum::FindRaidTarget>(game), "", false);
    GoRound(game, 5);  // what is kept once it has been drawn
    const double before = MegabytesInUse();
    GoRound(game, 50);
    ExpectWithin("megabytes that two hundred changes of mode leave behind", MegabytesInUse() - before, -10, 2);
}
