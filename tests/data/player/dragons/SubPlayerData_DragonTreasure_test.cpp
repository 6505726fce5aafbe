/*
 * Checks that a list of treasures is merged into those held, and that listeners hear of it only if
 * something changed.
 */
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"

#include "tests/Game.h"

TEST(SubPlayerData_DragonTreasure, TellsOnlyOfAListThatChangesSomething) {
    const TestPlayer player;
    auto& treasures = player.Get<SubPlayerData_DragonTreasure>();
    // Each step starts from what the last one left. Id 0 is dropped, a count of 0 adds no 9, and 7
    // stays when a list leaves it out. A count replaces the old one, 2 becoming 4, and -1 removes
    // the treasure.
    const struct {
        std::vector<ItemInfo> sent, held;
        int told;
    } steps[] = {{{{7, 2}, {3, 1}, {0, 5}}, {{7, 2}, {3, 1}}, 1},
                 {{{3, 1}, {9, 0}}, {{7, 2}, {3, 1}}, 0},
                 {{{7, 4}, {3, 1}}, {{7, 4}, {3, 1}}, 1},
                 {{{7, -1}}, {{3, 1}}, 1}};
    for (const auto& [sent, held, told] : steps) {
        const Heard news(treasures.OnChanged);
        treasures.Apply_TreasureList(sent);
        EXPECT_EQ(treasures.GetAll(), held);
        EXPECT_EQ(news.times, told);
    }
    EXPECT_EQ(treasures.GetCount(7), 0);
    EXPECT_EQ(treasures.TryGetTreasure(3), (ItemInfo{3, 1}));
}
