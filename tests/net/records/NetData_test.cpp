/*
 * Checks the lookups that server records make in the tables, the test of a salutation's
 * completeness and the printed form of a conquest. The fixture replaces the root table with a few
 * rows, so each expected value can be read off from them.
 */
#include "client/net/records/NetDataCharacter.h"
#include "client/net/records/NetDataGuildConquest.h"
#include "engine/formats/Json.h"
#include "tests/Game.h"

class NetData : public GameTest {
protected:
    NetData() {
        JTableManager::SetRootTable(LoadTables(
            {{"EvolutionSet", Tsv("EvolutionSetId; Fire; Bare")},
             {"Character", Tsv("Id EvolutionSetId StarCount RarityId; Spark Fire 1 Rare; Blaze Fire 2 Epic")},
             {"TreasureEffect", Tsv("DragonId ExtraSkill SynergyLevel; Fire 2 0; Fire 1 0; Fire 0 3")}}));
    }
};

TEST_F(NetData, ADragonIsTheCharacterOfItsStageOrElseTheFirst) {
    // Fire has no stage 9 and falls back to its first row, Spark. Bare is a known line without
    // characters and Lost is no line at all; both give an empty id.
    const std::tuple<const char*, int32_t, std::string_view> cases[] = {
        {"Fire", 2, "Blaze"}, {"Fire", 9, "Spark"}, {"Bare", 1, ""}, {"Lost", 1, ""}};
    for (const auto& [line, stage, id] : cases)
        EXPECT_EQ((NetDataCharacter{.characterId = line, .evolutionLevel = stage}.GetCharacterID()), id);
}

TEST_F(NetData, ATreasureGivesTheBestOfTheStepsReached) {
    // A level reaches that many rows in table order. Level 2 reaches skills 2 and 1 and keeps the
    // higher, 2; synergy 3 stands in the third row, which 99 reaches.
    const std::array<int32_t, 3> cases[] = {{-1, 0, 0}, {0, 0, 0}, {2, 2, 0}, {99, 2, 3}};
    for (const auto& [level, skill, synergy] : cases) {
        const NetDataCharacter dragon = {.characterId = "Fire", .treasureLV = level};
        EXPECT_EQ(dragon.GetTreasureExtraSkillLevel(), skill) << level;
        EXPECT_EQ(dragon.GetTreasureSynergyLevel(), synergy) << level;
    }
}

TEST_F(NetData, ASalutationNeedsAPlayerAndRealOccasions) {
    EXPECT_FALSE(NetDataGuildMemberSalutation().CheckValue());
    // None and Length are no occasions, so a salutation holding just one of them stays incomplete
    // even with a player.
    for (const SalutationType type : {SalutationType::None, SalutationType::Win, SalutationType::Length}) {
        NetDataGuildMemberSalutation salutation = {.playerUid = 1};
        salutation.SetSalutation(type, "Hail");
        EXPECT_EQ(salutation.CheckValue(), type == SalutationType::Win);
    }
}

TEST_F(NetData, AConquestPrintsWhatItHolds) {
    const char* json = R"({"netDataGuild":{"joinType":2},"dic_Dic_ClearCount":{"1":{"2":{"count_Win":3}}},
        "dic_NetDataGuildMemberSalutation":{"4":{"dic_Salutation":{"2":"Hail"}}}})";
    NetDataGuildConquest season;
    ASSERT_TRUE(FromJson(json, season));
    // Enum numbers are printed by name, also as dictionary keys: joinType 2 reads Lock, and key 2
    // reads Win.
    for (const char* part :
         {"netDataGuild: {{ NetDataGuild }}\nuid: 0\nname: \njoinType: Lock\n", "\ndic_Salutation[Win]: Hail\n",
          "dic_Dic_ClearCount[1][2]: [[ ClearCountInfo ]]\nplayerUid: 0\ncount_Win: 3\n"})
        EXPECT_THAT(season.ToString(), testing::HasSubstr(part));
}
