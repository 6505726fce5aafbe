/*
 * Compares the dragon stats that the server computes from a stored account with those that the
 * client shows.
 */
#include "localserver/dragons/Stats.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "tests/OnlineTest.h"

namespace {

/// Who has come far, and whose belongings strengthen each dragon.
struct FarPlayer : OnlineTest {
    using enum PacketEnum;

    // Every test starts with the rich account already set up by QuickStart.
    FarPlayer() : OnlineTest(NewPlayer::Rich) { QuickStart(); }
};

TEST_F(FarPlayer, MeetsOthersWithWhatHisClientWorksOutAndNotWithWhatItSays) {
    // The client reports a million for each stat. Had the server adopted it, the comparison below
    // would fail, since it allows a difference of 0.000001.
    Ask<UpdateDragonStat>({.dragonStats = {{"uncommon_000", std::vector<double>(Stat::kCount, 1e6)}}});
    const Account player = Kept();
    const DragonStats stats(player);
    for (const auto& [id, dragon] : player.dragons) {
        const auto line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
        EXPECT_THAT(stats.Of(dragon).ToStat(), testing::Pointwise(testing::DoubleNear(1e-6), line->TotalStat.ToStat()))
            << id;
    }
}

}  // namespace
