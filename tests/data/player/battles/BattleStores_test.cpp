/*
 * Checks what the battle stores keep of the data they are given: the proposed helpers of a boss,
 * the current target of an attack or raid, and the record of a finished duel. The stores are
 * filled through their Set or Apply calls and then read back. The record is built in one step from
 * the decks of both sides.
 */
#include "client/data/player/battles/BossStores.h"
#include "client/data/player/battles/DataBattleRecord.h"
#include "client/data/player/battles/TargetStores.h"
#include "client/net/commands/PlunderCommands.h"
#include "tests/data/player/Dragons.h"

TEST(BossStore, OffersFriendshipOnlyToProposedHelpers) {
    const TestPlayer player;
    auto& boss = player.Get<SubPlayerData_DailyBoss>();
    EXPECT_FALSE(boss.IsEnableFriendRequest());
    boss.SetHelperDragonList({{.uid = 1}});
    EXPECT_FALSE(boss.IsEnableFriendRequest());
    // A helper counts when recommandUser is set, so of these two just uid 2 can be sent a request.
    boss.SetHelperDragonList({{.uid = 1}, {.uid = 2, .recommandUser = true}});
    ASSERT_EQ(boss.GetFriendRequestUidList().size(), 1);
    EXPECT_EQ(boss.GetFriendRequestUidList()[0].uid, 2);
}

TEST(TargetStore, ANewTargetReplacesTheOldOneButNoTargetDoesNot) {
    const TestPlayer player;
    auto& attack = player.Get<SubPlayerData_AttackInfo>();
    attack.Apply({.targetUser = NetDataPVPDeck{.stageIdx = 3}}, "log7", true);
    // Without a target the whole call is ignored, so the log id and the tutorial flag stay too; a
    // new target replaces all three.
    attack.Apply({}, "", false);
    EXPECT_EQ(std::tuple(attack.StageIdx(), attack.RevengeId(), attack.IsTutorial()), std::tuple(3, "log7", true));
    attack.Apply({.targetUser = NetDataPVPDeck{.stageIdx = 4}}, "", false);
    EXPECT_EQ(std::tuple(attack.StageIdx(), attack.RevengeId(), attack.IsTutorial()), std::tuple(4, "", false));

    auto& raid = player.Get<SubPlayerData_RaidInfo>();
    raid.Apply({.targetUserInfo = NetDataUserBasic{.uid = 9}, .totalGold = 500, .ticketCount = 2}, "log8", false);
    raid.Apply({.totalGold = 1}, "", false);
    EXPECT_EQ(std::tuple(raid.Get()->uid, raid.TicketCnt(), raid.RevengeId()), std::tuple(9, 2, "log8"));
    EXPECT_EQ(raid.RewardGold(), 500);
}

TEST(DataBattleRecord, KeepsBothSidesWithTheStagesThatWereShown) {
    const TestPlayer player(DragonTables());
    const NetDataPVPDeck mine{.userBasic = NetDataUserBasic{.uid = 1, .nickname = "Ann", .starLoadPoint = 40},
                              .netDataTeamPreset = {{{.characterId = "ember", .level = 7, .evolutionLevel = 3},
                                                     {.characterId = "ember", .evolutionLevel = 99}}},
                              .battlePowerAmount = 900};
    const auto record = DataBattleRecord::Create(true, 12.5f, Utc("2025-01-15 12:00"), mine, {});

    const DataBattleRecord::Player& good = record.goodPlayer;
    EXPECT_EQ(std::tuple(good.uid, good.nickName, good.level, good.battlePower), std::tuple(1, "Ann", 40, 900));
    ASSERT_EQ(good.characters.size(), 2);
    EXPECT_EQ(std::tuple(good.characters[0].characterId, good.characters[0].level), std::tuple("ember3", 7));
    // The stage follows from the line and its evolution level: 3 gave ember3 above, while 99 falls
    // back to ember1 and not to the highest stage.
    EXPECT_EQ(good.characters[1].characterId, "ember1");
    EXPECT_TRUE(record.isWin && record.evilPlayer.characters.empty());
}
