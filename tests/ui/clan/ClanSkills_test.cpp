/*
 * Checks two calculations behind the clan skills: how far a clan of a given level may research a
 * skill, and the sentence that describes an effect. The first needs nothing but a filled table
 * row, while the texts need a started game.
 */
#include "client/ui/clan/ClanSkills.h"

#include "client/data/tables/people/SubTable_ClanSkillEffect.h"
#include "client/data/tables/people/SubTable_ClanSkillLevel.h"
#include "tests/OnlineTest.h"

namespace {

TEST(ClanSkillsTest, AClanReachesOnlyLevelsWithoutAGapBelow) {
    SubTableItem_ClanSkillLevel skill;
    // The fourth level needs just 2, but the third below it needs 3. So a clan of level 2 stops at
    // 2, and one of level 3 reaches 4 at once.
    constexpr std::array kNeeds{1, 1, 3, 2, 5, 6, 7, 8, 9, 10};
    for (size_t i = 0; i < kNeeds.size(); ++i) skill.levels[i].needLevel = kNeeds[i];
    for (const auto& [clanLevel, reachable] : {std::pair(-1, 0), {0, 0}, {1, 2}, {2, 2}, {3, 4}, {99, 10}})
        EXPECT_EQ(ClanSkills::GetMaxAvailableLevel(skill, clanLevel), reachable) << clanLevel;
}

struct ClanSkillTextsTest : OnlineTest {
    ClanSkillTextsTest() { QuickStart(); }
};

TEST_F(ClanSkillTextsTest, AnEffectIsDescribedByTheValueThatCounts) {
    struct Case {
        std::string_view type, text;
    };
    for (const auto& [type, text] :
         std::initializer_list<Case>{{"ClanAttendanceBonus", "Daily clan gift: 10 more gems"},
                                     {"AttackBonusReward", "Gold from attacks +5%"},
                                     {"autoattack", "Auto on: attacks play alone"},
                                     {"none", "No bonus yet"},
                                     {"Juggling", ""},
                                     {"", ""}}) {
        SubTableItem_ClanSkillEffect item;
        // Skill level 2 reads effects[1]. The values differ to show which one a type uses: gems
        // take the 10, gold takes the 5.
        item.effects[1] = {.effectType = type, .effectValue_1 = 5, .effectValue_2 = 10};
        EXPECT_EQ(ClanSkills::BuildDescription(&item, 2), text) << type;
        EXPECT_EQ(ClanSkills::BuildDescription(&item, 5), "") << type;
    }
}

}  // namespace
