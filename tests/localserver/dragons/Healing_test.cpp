/*
 * Checks that healing a dragon costs gold and that a refused healing changes nothing.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/commands/DragonCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, HealingCostsWhatThePanelSays) {
    Changes([](Account& account) { account.dragons.At("uncommon_000").wasAttackCount = 2; });
    const auto heal = [this] { return Ask<DragonHeal>({.evoSetIds = {"uncommon_000"}}); };
    EXPECT_EQ(heal()->healedDragonList.value().at(0).wasAttackCount, 0);
    // The first healing leaves 200 gold, too little for even one further attack, so the second is
    // refused and the damage stays.
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gold), 2000 - 1800);  // 180 seconds of 10
    Changes([](Account& account) { account.dragons.At("uncommon_000").wasAttackCount = 1; });
    EXPECT_EQ(heal()->GetResult(), eStatus::NotEnoughAsset);
    EXPECT_EQ(Kept().dragons.At("uncommon_000").wasAttackCount, 1);
}

}  // namespace
