/*
 * Checks how merges of dragons are booked, both those made on the field and those asked for by
 * command. Two dragons of one grade become one of the next. Merges on the field collect in
 * ClientCombineList and travel with whatever command comes next, so they must count even if that
 * command fails.
 */
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/StageCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, MergesOnTheFieldAreBookedAlsoWithARefusedCommand) {
    Order("give 39000 9");
    const auto merge = [this](std::vector<CombineInfo> merges) {
        ChangePlayerData().Get<SubPlayerData_Character>().ClientCombineList = std::move(merges);
        // No fight is open, so the command itself is refused while the merges sent with it are
        // still booked.
        EXPECT_EQ(Ask<FinishStage>()->GetResult(), eStatus::InvalidState);
    };
    merge({{"common_00", 2}, {"common_01", 1}, {"common_00", 1, true}});
    // Of 9, the first merge takes 4 and the last 2, leaving 3. They yield 2 + 1 of the next grade,
    // of which the middle merge turns 2 into one common_02.
    EXPECT_EQ(std::tuple(Has("common_00"), Has("common_01"), Has("common_02")),
              std::tuple(3, 1, 1));  // no clan, no luck
    Order("refuse any InvalidState");
    // Five merges would need 10 dragons, but 3 are left, so one is booked. The other entries, with
    // a count of 0, the last grade, another line or an unknown id, change nothing.
    merge({{"common_00", 5}, {"common_00", 0}, {"common_09", 1}, {"uncommon_000", 1}, {"nobody", 1}});
    EXPECT_EQ(std::tuple(Has("common_00"), Has("common_01")), std::tuple(1, 2));
}

TEST_F(PlayTest, AMergeIsToldAlsoWhenNewDragonsMakeUpForIt) {
    Order("give 39000 2");
    LogInAgain();
    // The client still believes in 2 dragons while the server has 4. After the merge the server
    // has 2, the number it last told, and must tell it again because the client has meanwhile gone
    // down to 0.
    Order("give 39000 2");
    SubPlayerData_Character& dragons = ChangePlayerData().Get<SubPlayerData_Character>();
    DataEvolutionSet& line = *dragons.Get_DataEvolutionSet("common_00");
    line.Apply_Remove_Count(2);
    dragons.ClientCombineList = {{"common_00", 1}};
    ASSERT_EQ(Begin(0), eStatus::Success);
    EXPECT_EQ(std::pair(line.count, Has("common_00")), std::pair(2, 2));
}

TEST_F(PlayTest, TwoOfTheLastGradeMakeARareDragonThatJoinsTheDeckOnce) {
    Order("give 39009 5\nnext merge uncommon_002");
    const auto merge = Ask<DragonMerge>({.evoSetId = "common_09", .count = 1});
    EXPECT_EQ(merge->mergeResultList.at(0).evoSetId, "uncommon_002");
    EXPECT_TRUE(merge->mergeResultList.at(0).isNew && merge->mergeResultList.at(0).isEnter);
    EXPECT_EQ(merge->deckInfo.value().deckSetting.value().back().id, "uncommon_002");
    Order("next merge uncommon_002");
    // The rare dragon is no longer new, so it does not join the deck a second time. Each merge has
    // used 2 of the 5, and the one left is not enough for a third.
    EXPECT_FALSE(Ask<DragonMerge>({.evoSetId = "common_09", .count = 1})->deckInfo);
    EXPECT_EQ(std::pair(Has("common_09"), Has("uncommon_002")), std::pair(1, 1));
    EXPECT_EQ(Ask<DragonMerge>({.evoSetId = "common_09", .count = 1})->GetResult(), eStatus::NotEnough);
    EXPECT_EQ(Ask<DragonMerge>({.evoSetId = "common_08", .count = 1})->GetResult(), eStatus::InvalidDragon);
}

}  // namespace
