/*
 * Checks the player's list of dragon eggs: how answers from the server add, replace and remove
 * eggs, and when an egg counts as complete.
 */
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"

#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "tests/Game.h"

TEST(SubPlayerData_DragonEgg, FollowsTheServer) {
    const TestPlayer player({{"DragonEgg", Tsv("id Time; fire 3600")}});
    const auto& eggs = player.Get<SubPlayerData_DragonEgg>();
    const Heard news(eggs.OnDragonEggChanged);
    // The second "a" replaces the first, which leaves a count of 3, and the egg without an id is
    // dropped. "b" names no table row, so it is kept but has no data.
    player.Receives<PacketEnum::DragonEggOpen>(R"({"dragonEggList":[
        {"id":"a","count":1}, {"id":"b","count":1}, {"id":"","count":1}, {"id":"a","tableId":"fire","count":3}]})");
    EXPECT_EQ(eggs.eggList.size(), 2u);
    EXPECT_EQ(eggs.eggList.At("a").count, 3);
    EXPECT_TRUE(eggs.eggList.At("a").data);
    EXPECT_FALSE(eggs.eggList.At("b").data);

    // A count of 0 removes "b" and does not add "c". The answer after it removes "a" by id alone.
    player.Receives<PacketEnum::DragonEggOpen>(R"({"dragonEggList":[{"id":"b","count":0},{"id":"c","count":0}]})");
    player.Receives<PacketEnum::DragonEggOpen>(R"({"dragonEggRemoveId":"a"})");
    EXPECT_TRUE(eggs.eggList.empty());
    EXPECT_EQ(news.times, 2);
}

TEST(SubPlayerData_DragonEgg, AnEggIsCompleteFromItsEndOn) {
    const TestPlayer player;
    auto& eggs = player.Get<SubPlayerData_DragonEgg>();
    eggs.Apply_AddEgg({.id = "a", .count = 1, .completeTime = Utc("2025-01-15 13:00:00").UnixMilliseconds()}, false);
    const DataDragonEgg& egg = eggs.eggList.At("a");
    // The end itself already counts as complete, and the time left goes on below zero.
    for (const auto& [now, secondsLeft] :
         {std::pair{"2025-01-15 12:59:59", 1}, {"2025-01-15 13:00:00", 0}, {"2025-01-15 13:00:05", -5}}) {
        ServerTime(now);
        EXPECT_EQ(egg.GetRemindTime().TotalSeconds(), secondsLeft);
        EXPECT_EQ(egg.IsComplete(), secondsLeft <= 0) << now;
    }

    // The id belongs to the very egg that is removed, so egg must not be used after this call.
    eggs.RemoveEgg(egg.id, true);
    EXPECT_TRUE(eggs.eggList.empty());
}
