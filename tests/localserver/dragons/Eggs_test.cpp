/*
 * Checks what opening eggs costs and when a stack of them disappears. Eggs lie in stacks with
 * their own ids; a stack is opened whole, for gems as long as it has not hatched and for nothing
 * later.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/commands/DragonCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, AnEggCostsWhatItsPanelSaysUntilItHasHatched) {
    Order("give 40012 2\ngive 40012 1");
    std::vector<std::string> eggs;
    // Two gifts of the same egg make two stacks. Their ids are collected first, because opening a
    // stack removes it.
    for (const auto& [id, egg] : Kept().eggs) eggs.push_back(id);
    const auto early = Ask<DragonEggOpen>({.id = eggs.at(0)});
    EXPECT_EQ(early->dragonOpenList.size(), 2);
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), 100 - 7 * 2);  // an hour, and a block more
    Order("advance 3600");
    EXPECT_EQ(Ask<DragonEggOpen>({.id = eggs.at(1)})->dragonEggRemoveId, eggs.at(1));
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), 100 - 7 * 2);
    EXPECT_EQ(Ask<DragonEggOpen>({.id = eggs.at(1)})->GetResult(), eStatus::NotExist);
}

TEST_F(PlayTest, EggsThatThievesHaveLeftOfAStackStayWhenHeHasSeenTheTheft) {
    Order("give 40012 2");
    const std::string id = Kept().eggs.begin()->first;
    EXPECT_EQ(Ask<DragonEggOpen>({.id = id, .fakeEgg = true})->dragonEggRemoveId, "");
    EXPECT_TRUE(Kept().eggs.Contains(id));
}

}  // namespace
