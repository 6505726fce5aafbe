#include "client/DOduradira/Util/EncodeUtil.h"
#include "client/net/older/ActionRecords.h"
#include "client/net/older/NetDataGuildConquest.h"
#include "client/net/older/NetDataNotice.h"
#include "client/net/older/NetDataServerCharacterCombineStats.h"
#include "client/net/older/PlayerRecords.h"
#include "client/net/records/NetDataCharacter.h"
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
    const std::tuple<const char*, int32_t, std::string_view> cases[] = {
        {"Fire", 2, "Blaze"}, {"Fire", 9, "Spark"}, {"Bare", 1, ""}, {"Lost", 1, ""}};
    for (const auto& [line, stage, id] : cases)
        EXPECT_EQ((NetDataCharacter{.characterId = line, .evolutionLevel = stage}.GetCharacterID()), id);
}

TEST_F(NetData, ATreasureGivesTheBestOfTheStepsReached) {
    const std::array<int32_t, 3> cases[] = {{-1, 0, 0}, {0, 0, 0}, {2, 2, 0}, {99, 2, 3}};
    for (const auto& [level, skill, synergy] : cases) {
        const NetDataCharacter dragon = {.characterId = "Fire", .treasureLV = level};
        EXPECT_EQ(dragon.GetTreasureExtraSkillLevel(), skill) << level;
        EXPECT_EQ(dragon.GetTreasureSynergyLevel(), synergy) << level;
    }
}

TEST_F(NetData, MergesAreReportedInPercentOfTheKnownCharacters) {
    const char* json = R"({"combineResultDic":{"a":{"charCountDic":{"Spark":1,"Lost":2}},
        "b":{"charCountDic":{"Spark":2,"Blaze":1}},"c":{"charCountDic":{"Blaze":0}}}})";
    NetDataServerCharacterCombineStats stats;
    ASSERT_TRUE(FromJson(json, stats));
    const ReportInfo report = stats.GetReportInfo(Tables());
    EXPECT_EQ(report.totalCount, 4);
    EXPECT_EQ(report.rarityChanceDic.At(RarityId::Rare), 75);
    EXPECT_EQ(report.charChanceDic.At("Lost"), 50);
    EXPECT_EQ(stats.combineResultDic["c"].GetReportInfo(Tables()).charChanceDic.At("Blaze"), 0);
}

TEST_F(NetData, ANoticeIsEncodedInTheLanguageAskedFor) {
    const NetDataNotice notice = {.dic = {{"en", "One\r\nTwo"}}};
    const std::string encoded = notice.EncodeMessage("en");
    EXPECT_EQ(EncodeUtil::Decode(encoded, EncodeUtil::StoragePassword(), EncodeUtil::StoragePhase(), true), "One\nTwo");
    EXPECT_EQ(notice.GetMessage("ko"), "Loading...");
    EXPECT_FALSE(notice.CheckMyLanguage("ko"));
}

TEST_F(NetData, ASalutationNeedsAPlayerAndRealOccasions) {
    EXPECT_FALSE(NetDataGuildMemberSalutation().CheckValue());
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
    for (const char* part :
         {"netDataGuild: {{ NetDataGuild }}\nuid: 0\nname: \njoinType: Lock\n", "\ndic_Salutation[Win]: Hail\n",
          "dic_Dic_ClearCount[1][2]: [[ ClearCountInfo ]]\nplayerUid: 0\ncount_Win: 3\n"})
        EXPECT_THAT(season.ToString(), testing::HasSubstr(part));
}

TEST(OlderRecords, CarryThePlayersDataButNeverHisSessionKey) {
    const TestPlayer player({}, {.uid = 7, .sessionKey = "secret"});
    const auto action = std::make_shared<ClientActionItem>();
    action->Init(*player, Utc("2025-01-15 12:00"));
    const std::string json =
        ToJson(ActionRequestInfo{.actionItemList = {action}, .playerData_for_Test = player->shared_from_this()});
    EXPECT_THAT(json, testing::Not(testing::HasSubstr("secret")));

    ActionRequestInfo read;
    ASSERT_TRUE(FromJson(json, read));
    EXPECT_EQ(read.actionItemList.at(0)->actionDateTime, action->actionDateTime);
    EXPECT_EQ(read.playerData_for_Test->uid, 7);

    GetPlayerDragonEggRequest request;
    ASSERT_TRUE(FromJson(R"({"actionType":2,"eggToUpdate":{"endTime":"2025-01-15T12:01:00Z"}})", request));
    EXPECT_EQ(request.actionType, DragonEggActionType::Modify);
    EXPECT_EQ(request.eggToUpdate->GetRemindTime(), TimeSpan::FromSeconds(60));
}
