#include "client/DOduradira/Util/EncodeUtil.h"
#include "client/reserve/records/ActionRecords.h"
#include "client/reserve/records/CompositeKey.h"
#include "client/reserve/records/NetDataNotice.h"
#include "client/reserve/records/NetDataServerCharacterCombineStats.h"
#include "client/reserve/records/OldSerializableDictionary.h"
#include "client/reserve/records/PlayerRecords.h"
#include "engine/formats/Xml.h"
#include "tests/Game.h"

using OlderRecords = GameTest;

TEST_F(OlderRecords, MergesAreReportedInPercentOfTheKnownCharacters) {
    const char* json = R"({"combineResultDic":{"a":{"charCountDic":{"Spark":1,"Lost":2}},
        "b":{"charCountDic":{"Spark":2,"Blaze":1}},"c":{"charCountDic":{"Blaze":0}}}})";
    JTableManager::SetRootTable(LoadTables({{"Character", Tsv("Id RarityId; Spark Rare; Blaze Epic")}}));
    NetDataServerCharacterCombineStats stats;
    ASSERT_TRUE(FromJson(json, stats));
    const ReportInfo report = stats.GetReportInfo(Tables());
    EXPECT_EQ(report.totalCount, 4);
    EXPECT_EQ(report.rarityChanceDic.At(RarityId::Rare), 75);
    EXPECT_EQ(report.charChanceDic.At("Lost"), 50);
    EXPECT_EQ(stats.combineResultDic["c"].GetReportInfo(Tables()).charChanceDic.At("Blaze"), 0);
}

TEST_F(OlderRecords, ANoticeIsEncodedInTheLanguageAskedFor) {
    const NetDataNotice notice = {.dic = {{"en", "One\r\nTwo"}}};
    const std::string encoded = notice.EncodeMessage("en");
    EXPECT_EQ(EncodeUtil::Decode(encoded, EncodeUtil::StoragePassword(), EncodeUtil::StoragePhase(), true), "One\nTwo");
    EXPECT_EQ(notice.GetMessage("ko"), "Loading...");
    EXPECT_FALSE(notice.CheckMyLanguage("ko"));
}

TEST(OlderRequests, CarryThePlayersDataButNeverHisSessionKey) {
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

TEST(CompositeKey, IsAKeyOfBothParts) {
    using Key = CompositeKey<int32_t, std::string>;
    const OrderedMap<Key, int32_t> map = {{{1, "a"}, 1}, {{1, "b"}, 2}};
    EXPECT_EQ(map.ValueOr({1, "b"}), 2);
    EXPECT_TRUE((Key{0, "z"} < Key{1, "a"} && Key{1, "a"} < Key{1, "b"}));
}

TEST(OldSerializableDictionary, IsCopiedAndComesBackFromItsXml) {
    const OldSerializableDictionary<std::string, int32_t> map({{"b", 1}, {"a", 2}});
    OrderedMap<std::string, int32_t> clone = map.Clone();
    clone["b"] = 3;
    EXPECT_EQ(map.At("b"), 1);

    OldSerializableDictionary<std::string, int32_t> read;
    ASSERT_TRUE(FromXml(ToXml(map), read));
    EXPECT_EQ(read, map);
}
