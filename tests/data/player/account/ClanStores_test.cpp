/*
 * Checks the clan's stores by handing them server answers as JSON and reading back what they make
 * of them. Most answers both replace the stored record and raise two events, first that the data
 * changed and then that the request ended. The skill tests share one set of tables, in which the
 * levels sent by place lead to effect ids and these to values. The guild tests need no player.
 */
#include <gmock/gmock.h>

#include "client/data/player/account/DataGuild.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/battles/SubPlayerData_ClanRaid.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/records/NetDataGuild.h"
#include "engine/values/BigInt.h"
#include "tests/Game.h"

using testing::ElementsAre;

namespace {

/// The skill at place 2 has no row, and so takes the next one.
class ClanSkills : public testing::Test {
protected:
    void ClanHas(std::string levels) {
        player.Receives<PacketEnum::ClanGetSkillInfo>(R"({"appliedSkills":[)" + levels + "]}");
    }
    using Values = std::optional<std::pair<float, float>>;
    // Empty means that no applied skill has this type, which differs from a pair of zeros.
    Values ValuesOf(ClanSkillEffectType type) const {
        const auto effect = skills.GetActiveSkillEffect(type);
        return effect ? Values({effect->value1, effect->value2}) : std::nullopt;
    }

    TestPlayer player{{
        {"ClanSkillLevel", Tsv("Id LevelEffect1 LevelEffect2 LevelEffect10; 1 11 99 12; 2 21 0 0; 4 41 0 0")},
        {"ClanSkillEffect", Tsv("Id EffectType1 EffectValue1_1 EffectValue1_2 EffectType4 EffectValue4_1; "
                                "11 AutoAttack 1 2 Nonsense 9; 12 AutoAttack 10 20 _ 0; 21 AutoAttack 4 8 autoRAID 3; "
                                "41 SlotMachineMultiplierBonus 2 0 _ 0; 0 AttackAll 1 1 _ 0")},
    }};
    SubPlayerData_ClanSkill& skills = player.Get<SubPlayerData_ClanSkill>();
};

}  // namespace

TEST_F(ClanSkills, EffectsOfOneTypeAreSummed) {
    using enum ClanSkillEffectType;
    ClanHas("1,1");
    EXPECT_EQ(ValuesOf(AutoAttack), Values({5, 10}));
    EXPECT_EQ(ValuesOf(AutoRaid), Values({3, 0}));
    // AutoAttack, AutoRaid and the unknown "Nonsense", which keeps an entry of its own. The
    // table's "autoRAID" shows that case doesn't matter.
    EXPECT_EQ(skills.AppliedSkillEffectValuesAll().size(), 3);

    ClanHas("12");
    // Level 12 is held to 10, the highest, and so reads LevelEffect10.
    EXPECT_EQ(skills.GetAppliedSkillLevel(0), 10);
    EXPECT_EQ(ValuesOf(AutoAttack), Values({10, 20}));
    EXPECT_FALSE(ValuesOf(AutoRaid));

    ClanHas("2,2,0,-1,1");
    // Nothing applies: effect 99 has no row, effect 0 means none although a row 0 exists, levels 0
    // and -1 are no levels, and the fifth place has no skill.
    EXPECT_TRUE(skills.AppliedSkillEffectValuesAll().empty());
}

TEST_F(ClanSkills, TheChangeIsToldBeforeTheEndOfItsRequest) {
    const Heard changed(skills.OnChanged);
    const Heard ended(skills.OnClanSkillAction);
    // This handler was added after the counter, so the current change is already counted. At the
    // second change that gives 2 - 1 = 1 ended request.
    skills.OnChanged.Add(&changed, [&] { EXPECT_EQ(ended.times, std::min(changed.times - 1, 2)); });

    ClanHas("1");
    player.Receives<PacketEnum::ClanLevelUpSkill>(R"({"appliedSkills":[1],"researchingSkills":[3,11],"isDone":true})");
    EXPECT_THAT(skills.ResearchingSkills(), ElementsAre(3, 10));
    EXPECT_EQ(skills.GetResearchingSkillLevel(2) + skills.GetResearchingSkillLevel(-1), 0);
    EXPECT_TRUE(skills.IsDone());

    skills.Reset_ClanSkillInfo();
    EXPECT_FALSE(skills.IsDone() || ValuesOf(ClanSkillEffectType::AutoAttack));
    // The reset is the third change, but it ends no request.
    EXPECT_EQ(changed.times, 3);
    EXPECT_THAT(ended.carried, ElementsAre(std::tuple(ClanSkillActionType::GetInfo, ActionPhase::AfterReceive),
                                           std::tuple(ClanSkillActionType::LevelUp, ActionPhase::AfterReceive)));
}

TEST_F(ClanSkills, TheSlotMachineAllowsHigherMultiplesWhileHeIsInTheClan) {
    EXPECT_EQ(UserSettings::GetMaxTicketMulIndex(200), 2);
    ClanHas("0,0,1");
    // The third place is skill 4, whose effect 41 adds 2 to the index.
    EXPECT_EQ(UserSettings::GetMaxTicketMulIndex(200), 4);
    skills.Reset_ClanSkillInfo();
    EXPECT_EQ(UserSettings::GetMaxTicketMulIndex(200), 2);
}

TEST(SubPlayerData_ClanRaid, SeasonsTakeTurnsAmongTheStages) {
    const TestPlayer player({{"StageTable", Tsv("Id; 399999; 400000; 400003")}});
    const auto& raid = player.Get<SubPlayerData_ClanRaid>();
    EXPECT_EQ(raid.SubTableItem_Stage()->index, 400000);
    // Season 4 lies three after 400000, and season 9 is back at the start. Season 2 would be
    // 400001, which has no row, and season 0 must not slip down to 399999.
    for (const auto& [season, index] : {std::pair(4, 400003), {9, 400000}, {2, 0}, {0, 0}}) {
        player.Receives<PacketEnum::ClanBossRaidInfo>(R"({"clanRaidInfo":{"seasonId":)" + std::to_string(season) +
                                                      "}}");
        EXPECT_EQ(raid.SubTableItem_Stage() ? raid.SubTableItem_Stage()->index : 0, index) << season;
    }
}

TEST(SubPlayerData_ClanRaid, AnAnswerWithoutARecordEndsTheRequestAndKeepsTheOldOne) {
    const TestPlayer player;
    auto& raid = player.Get<SubPlayerData_ClanRaid>();
    const Heard changed(raid.OnChanged);
    const Heard ended(raid.OnClanBossRaidAction);
    player.Receives<PacketEnum::ClanBossRaidInfo>(R"({"clanRaidInfo":{"myBestScore":70}})");
    player.Receives<PacketEnum::ClanBossRaidInfo>("{}");
    EXPECT_EQ(raid.BestScore(), 70);
    // The empty answer ends its request without announcing a change.
    EXPECT_EQ(std::pair(changed.times, ended.times), std::pair(1, 2));

    raid.Reset_ClanBossRaidInfo();
    EXPECT_FALSE(raid.RaidInfo());
    EXPECT_EQ(changed.times, 2);
}

TEST(SubPlayerData_ClanRaid, PointsGrowWithTheLogarithmOfTheDamage) {
    const std::tuple<std::string, BigInt, int64_t> cases[] = {
        {"1000", 0, 0}, {"1000", 999, 34}, {"1000", 1000, 41}, {"1000", BigInt::Pow(10, 30), 967}, {"0", 999, 34}};
    for (const auto& [softCap, damage, points] : cases) {
        // CalcScore is static and takes no player, so each case sets up one with its own tables.
        const TestPlayer player(
            {{"GameConfig", Tsv("Id Type Value; ClanRaidPointOffset int 500; ClanRaidPointSoftCap int " + softCap)}});
        EXPECT_EQ(SubPlayerData_ClanRaid::CalcScore(damage), points) << damage.ToString();
    }
}

TEST(DataGuild, NeedsANameOfTwoToTenCharactersAndRoom) {
    DataGuild guild;
    guild.Init();
    for (const auto& [name, isValid] :
         {std::pair("용", false), {"ab", true}, {"가나다라마바사아자차", true}, {"abcdefghijk", false}}) {
        guild.name = name;
        EXPECT_EQ(guild.CheckValue(), isValid) << name;
    }
    // The name would do, but without Init there is no room for members.
    EXPECT_FALSE(DataGuild{.name = "Embers"}.CheckValue());
}

TEST(DataGuild, TravelsWithoutItsNoticeAndMembers) {
    const DataGuild guild{7,  "Embers", GuildJoinType::Wait, "Hello", "Secret", GuildStateType::Banned, 3, 2,
                          10, {8, 9}};
    // The count of 2 survives although the list of members stays behind.
    EXPECT_EQ(guild.CreateNetDataGuild().ConvertToDataGuild().ToString(),
              "{{ DataGuildInfo }}\nuid: 7\nname: Embers\njoinType: Wait\nintroduction: Hello\nnotice: "
              "\nstateType: Banned\nguildLevel: 3\nmemberCount: 2\nmemberMaxCount: 10\nmemberList: ");
}
