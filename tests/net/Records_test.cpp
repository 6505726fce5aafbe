/*
 * Turns JSON text into records and back, and checks the small getters that derive a value from a
 * record's fields. Most tests go through Read, which parses and reports a parse error as a test
 * failure; others build a record directly and look at one getter or at the text ToJson makes of
 * it. No player, store or service takes part, so the tests share no state and can run in any
 * order.
 */
#include "client/net/Records.h"

#include <gtest/gtest.h>

#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/records/PlunderLog.h"

// A parse error marks the test as failed but does not stop it, so the record may then hold only
// defaults or part of the input.
template <class T> static T Read(std::string_view json) {
    T record;
    EXPECT_EQ(FromJson(json, record).error, "");
    return record;
}

TEST(Records, ARequestCarriesTheKeysOfItsBasesFirst) {
    EXPECT_EQ(ToJson(ReqCommon{.uid = 12345}), R"({"uid":12345})");
    EXPECT_EQ(ToJson(ReqSkipDealBoss{.count = 2}), R"({"uid":0,"dragonCombines":[],"count":2})");
}

TEST(Records, NoChangeIsToldFromEmpty) {
    // A missing key and an explicit null must read alike. The ranks have no optional around them,
    // so -1 stands for "not sent".
    for (const char* json : {"{}", R"({"user":null,"profile":null,"redDotInfo":null,"timeLimitPackage":null})"}) {
        const auto answer = Read<ResUpdateBasic>(json);
        EXPECT_FALSE(answer.user || answer.profile || answer.redDotInfo || answer.timeLimitPackage) << json;
        EXPECT_EQ(answer.symbolRank, -1);
        EXPECT_EQ(answer.symbolScore, -1);
    }
    const auto answer = Read<ResUpdateBasic>(R"({"user":{},"profile":{},"redDotInfo":{},"timeLimitPackage":{}})");
    // Asserted rather than expected, because the next line dereferences profile.
    ASSERT_TRUE(answer.user && answer.profile && answer.redDotInfo && answer.timeLimitPackage);
    EXPECT_EQ(answer.profile->maxFrameId, 62000);
}

TEST(Records, AFieldThatIsDeclaredAgainHidesItsKeyFromTheCommonPart) {
    // 9000000000 does not fit in 32 bits, so the package ids must be read as 64-bit keys.
    const char* json = R"({"symbolRank":4,"timeLimitPackage":{"9000000000":{"buyCnt":2}},"jumpingPackage":{"1":{}}})";
    const auto login = Read<ResLogin>(json);
    EXPECT_EQ(login.symbolRank, 4);
    EXPECT_EQ(login.timeLimitPackage->At(9000000000).buyCnt, 2);
    // Through the base reference the hidden fields are reached, and they must still look as if the
    // key had never been sent.
    const ResUpdateBasic& common = login;
    EXPECT_EQ(common.symbolRank, -1);
    EXPECT_FALSE(common.timeLimitPackage || common.jumpingPackage);

    const auto offers = Read<ResCanBuyTimeLimitPackage>(json);
    EXPECT_TRUE(offers.timeLimitPackage && !offers.ResUpdateBasic::timeLimitPackage);
}

TEST(Records, CountsBeyondSixtyFourBitsStayExact) {
    // The count is about 1.2e29, past both 64-bit integers and the exact range of a double, so
    // rounding anywhere would change the text.
    const char* json = R"({"name":"Asset_Gold","count":123456789012345678901234567890,"maxCount":0})";
    EXPECT_EQ(ToJson(Read<AssetMoneyInfo>(json)), json);
}

TEST(Records, NamesOfMembersAreReadWhateverTheirCase) {
    EXPECT_EQ(Profile{.state = "friend"}.GetState(), eProfileState::Friend);
    EXPECT_EQ(Profile{.state = "x"}.GetState(), eProfileState::Default);
    EXPECT_EQ(PlunderLog{.reason = "raid"}.GetReason(), eReason::Raid);
    EXPECT_EQ(PlunderLog{}.GetReason(), eReason::None);
}

TEST(Records, AClansLeaderNeverCarriesAClan) {
    const auto member = Read<Profile>(R"({"clanInfo":{"leaderProfile":{"nick":"Ann","clanInfo":{"name":"Loop"}}}})");
    ClanInfo& clan = *member.clanInfo;
    EXPECT_EQ(clan.lv, 1);
    EXPECT_EQ(clan.leaderProfile->nick, "Ann");
    EXPECT_FALSE(clan.leaderProfile->clanInfo);

    // The member given here owns this very clan. The leader must be a copy without its clan, or
    // the two would contain each other.
    clan.SetLeaderProfile(member);
    EXPECT_FALSE(clan.leaderProfile->clanInfo);
    EXPECT_TRUE(member.clanInfo);
}

TEST(Records, UnreadableJsonWithinATextGivesANewRecord) {
    EXPECT_EQ(PlunderLog{.reasonDetail = R"({"stolenGold":5})"}.GetReasonDetailInfo().stolenGold, 5);
    // The last two texts hold a readable stolenGold before the wrong type or the missing brace.
    // The 0 shows that a half-read record is dropped whole.
    for (const char* text : {"", "null", R"({"stolenGold":5,"revenge":[]})", R"({"stolenGold":5)"})
        EXPECT_EQ(PlunderLog{.reasonDetail = text}.GetReasonDetailInfo().stolenGold, 0) << text;
    EXPECT_EQ(Read<ResFinishStage>(R"({"param":"{\"nick\":\"Ann\"}"})").GetInfo<Profile>().nick, "Ann");
}

TEST(Records, AnAttackIsJudgedByItsShields) {
    using enum ReasonDetail::eAttackState;
    const ReasonAttackInfo hit = {}, shielded = {.usingShield = true};
    // With no attacks at all the result is still PerfectAttack; one shield among two attacks is
    // enough for NormalAttack.
    const std::pair<std::vector<ReasonAttackInfo>, ReasonDetail::eAttackState> cases[] = {
        {{}, PerfectAttack},
        {{hit, hit}, PerfectAttack},
        {{hit, shielded}, NormalAttack},
        {{shielded, shielded}, AllShielded}};
    for (const auto& [attacks, state] : cases) EXPECT_EQ(ReasonDetail{.attackInfos = attacks}.GetAttackState(), state);
}

TEST(Records, ASlotRunAddsUpItsRewardsByType) {
    const ResRunSlot run = {.results = {3, 1, 3}, .rewards = {{"Gold", "", 5}, {"Egg", "", 1}, {"Gold", "", 7}}};
    // The result 3 occurs twice, and the two Gold rewards give 5 + 7 = 12. Reward types are
    // compared with their case, unlike the enum names above.
    EXPECT_EQ(run.GetSlotResultCnt(3), 2);
    EXPECT_EQ(run.GetRewardCount("Gold"), 12);
    EXPECT_TRUE(run.IsHaveReward("Egg"));
    EXPECT_FALSE(run.IsHaveReward("egg"));
}
