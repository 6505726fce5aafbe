/*
 * Checks what the tamer's outfits bring: more gold from spins, a portrait, and the right to buy a
 * variant. The outfits are taken from the game's own tables, so the expected values follow the
 * data.
 */
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/net/commands/TamerCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

using EffectsTest = PlayTest;

TEST_F(EffectsTest, OutfitsAddToTheGoldOfASpin) {
    Order("stage 30");
    const int32_t before = GoldOfAJackpot();
    const auto& outfit = Tables().Get<SubTable_GoddessCloth>().Rows().back();
    Changes([&](Account& account) { account.tamers[outfit.id] = {outfit.id, outfit.maxLevel}; });
    // The bonus is a percentage per level: 0.5 at level 20 would add 10 percent. The tolerance of
    // 2 leaves room for rounding.
    EXPECT_NEAR(GoldOfAJackpot(), before * (1 + double{outfit.holeValuePerLv} * outfit.maxLevel / 100), 2);
}

TEST_F(EffectsTest, AnOutfitComesWithItsPortrait) {
    const auto& outfit = Tables().Get<SubTable_GoddessCloth>().Rows()[1];
    const auto hasPortrait = [&] {
        return std::ranges::count(MyPlayerData().profile.profileList, outfit.rewardProfileIconId) > 0;
    };
    Order("stage 200\ngive 10005 15000");
    EXPECT_FALSE(hasPortrait());
    // Raising an outfit that he does not own yet is how he buys it.
    EXPECT_TRUE(Ask<TamerLevelUp>({.tamerId = outfit.id, .updateCount = 1}));
    EXPECT_TRUE(hasPortrait());
}

TEST_F(EffectsTest, AnOutfitThatVariesAnotherIsSoldToWhoHasThatOne) {
    const auto& outfit = Tables().Get<SubTable_GoddessCloth>().Rows().back();
    Order("stage 210\ngive 10005 15000");
    // Refused although he has the stage and the means; the same call succeeds once he owns the
    // outfit named by mainId.
    EXPECT_FALSE(Ask<TamerLevelUp>({.tamerId = outfit.id, .updateCount = 1}));
    EXPECT_TRUE(Ask<TamerLevelUp>({.tamerId = outfit.mainId, .updateCount = 1}));
    EXPECT_TRUE(Ask<TamerLevelUp>({.tamerId = outfit.id, .updateCount = 1}));
}

}  // namespace
