/*
 * Covers a dragon's treasure page: the line for one step, the sums over the unlocked steps, and
 * the popup that asks for an upgrade. The tests write levels and items straight into the player's
 * data and then show the views, which read them from there. The failed attempt gets its answer
 * from the fake server, while the one that can't be paid must not send a request. The test of the
 * roles saves pictures to be looked at and expects nothing itself.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/TreasureCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/treasures/CompGUIDragonTreasureDetail.h"
#include "client/ui/treasures/CompGUIPopTreasureUpgrade.h"
#include "client/ui/treasures/DragonTreasureEffectView.h"
#include "client/ui/treasures/TreasureSteps.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

using Row = SubTableItem_TreasureEffect;

struct TreasurePage : ScreenTest {
    static DataEvolutionSet& Legend() {
        return *ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet("uncommon_032");
    }
};

TEST_F(TreasurePage, AStepShowsItsStatsElseItsSkillElseItsBonus) {
    const auto view = Build<DragonTreasureEffectView>();
    const char kText[] = "Str_UI_Word_Info";
    const auto shown = [&](const char* group) {
        return IsShown(std::string("DragonTreasureEffectView/").append(group));
    };

    view->Set(nullptr);
    EXPECT_EQ(TextOf("levelText"), "-");
    EXPECT_FALSE(shown("statObj") || shown("skillObj") || shown("synergyObj"));
    // The row is a temporary that dies with this statement, so Set has to take from it what it
    // shows; a pointer kept by the view would dangle by the next line. The row has both stats and
    // a skill, and the stats win.
    view->Set(&static_cast<const Row&>(Row{.step = 4,
                                           .statType = StatType::Damage,
                                           .statValue = 0.05f,
                                           .holdEffectStatType = StatType::Defense,
                                           .holdEffectStatValue = 1234.5f,
                                           .extraSkill = 2,
                                           .extraSkillDesc = kText}));
    EXPECT_TRUE(shown("statObj") && !shown("skillObj"));
    EXPECT_EQ(TextOf("levelText"), "LV.4");
    // The 0.05 is a share and prints as a percentage, while the hold value below prints as a plain
    // number with a thousands separator.
    EXPECT_EQ(TextOf("equipStatValueText"), "+5%");
    EXPECT_EQ(TextOf("holdStatValueText"), "+1,234.5");
    // With a skill and a synergy in one row, the synergy is shown.
    view->Set(&static_cast<const Row&>(Row{.step = 5, .extraSkill = 2, .synergyLevel = 3, .synergyDesc = kText}));
    EXPECT_TRUE(shown("synergyObj") && !shown("skillObj"));
    EXPECT_EQ(TextOf("synergyLevelText"), "LV.3");
}

TEST_F(TreasurePage, SumsAddUpStatByStatInTheOrderOfTheSteps) {
    const Row rows[] = {{.statType = StatType::Damage, .statValue = 0.01f},
                        {.statType = StatType::Hp, .statValue = 0.02f},
                        {.holdEffectStatType = StatType::Hp, .holdEffectStatValue = 1},
                        {.statType = StatType::Damage, .statValue = 0.03f}};
    const std::vector<const Row*> unlocked{&rows[0], &rows[1], &rows[2], &rows[3]};
    // Damage comes first because the first row has it, and its 0.01 and 0.03 meet in one total of
    // 0.04. The third row has no equip stat and adds nothing here; with false it is the only one
    // that counts.
    const auto equip = CompGUIDragonTreasureDetail::BuildStatTotals(unlocked, true);
    ASSERT_EQ(equip.size(), 2);
    EXPECT_EQ(equip[0].statType, StatType::Damage);
    EXPECT_FLOAT_EQ(equip[0].totalValue, 0.04f);
    EXPECT_FLOAT_EQ(equip[1].totalValue, 0.02f);
    EXPECT_EQ(CompGUIDragonTreasureDetail::BuildStatTotals(unlocked, false).size(), 1);
}

TEST_F(TreasurePage, ADragonOfEachRoleHasRoomForWhatItsTreasureDoes) {
    const auto page = Build<CompGUIDragonTreasureDetail>("\n  anchors = 0.5 0.5 0 0\n  size = 494 528");
    for (const char* id : {"uncommon_032", "uncommon_036", "uncommon_040", "uncommon_042"}) {
        auto& line = *ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
        line.treasureLv = 30;
        // One page serves all four dragons, so Set has to replace whatever the one before has left
        // on it.
        Show(page);
        page->Set(*line.MajorDataCharacter());
        Do("advance 0.2\nswipe 600 250 600 560\nadvance 1");
        SavePicture(fmt::format("treasures/role_{}", id));
        Hide(page);

        line.treasureLv = 25;
        const auto pop = ShowPopup<CompGUIPopTreasureUpgrade>();
        pop->Show(*line.MajorDataCharacter(), {});
        Do("advance 0.5");
        SavePicture(fmt::format("treasures/polish_{}", id));
        pop->Close();
    }
}

TEST_F(TreasurePage, AFailedAttemptStillRefreshesThePageAndClosesTheQuestion) {
    Legend().treasureLv = 12;
    Legend().treasureUpgradeAddProbability = 500;
    int32_t refreshed = 0;
    const auto pop = ShowPopup<CompGUIPopTreasureUpgrade>();
    pop->Show(*Legend().MajorDataCharacter(), {pop, [&] { ++refreshed; }});
    // The added 500 is in hundredths of a percent, which makes 5 points on top of the 67.5 for
    // this level.
    EXPECT_EQ(TextOf("upgradePercentText"), "72.5%(67.5+5)");
    Do("advance 0.5");
    Tap("treasureUpgradeButton");
    EXPECT_EQ(server.Sent<PacketEnum::DragonTreasureUpgrade>().evoSetId, "uncommon_032");
    server.Answer(R"({"dragonTreasureUpgrade":{"evoSetId":"uncommon_032","isSuccess":false}})");
    EXPECT_TRUE(IsShown("bad_obj"));
    EXPECT_FALSE(IsShown("good_obj"));
    // The callback runs once although the attempt failed. The popup then closes without a further
    // tap.
    EXPECT_EQ(refreshed, 1);
    Do("advance 0.5");
    EXPECT_FALSE(IsShown("treasureUpgradeButton"));
}

TEST_F(TreasurePage, WhoCantPayIsToldAndNothingIsSent) {
    Legend().treasureLv = 10;  // the next step wants the treasure itself, too
    // Leaves one 80032 where two are needed, so the cost reads 1/2 and the button looks off. It
    // still takes taps, but a tap must send nothing and leave the popup open.
    ChangePlayerData().Get<SubPlayerData_DragonTreasure>().Apply_TreasureList({{80032, 1}});
    const auto pop = ShowPopup<CompGUIPopTreasureUpgrade>();
    pop->Show(*Legend().MajorDataCharacter(), {});
    EXPECT_EQ(TextOf("upgradeItemText0"), "1/2");
    EXPECT_EQ(ShownAt("treasureUpgradeButton")->GetComponent<Button>()->look, "button_off");
    Do("advance 0.5");
    SavePicture("treasures/lacking");
    Tap("treasureUpgradeButton");
    EXPECT_FALSE(JGameServer::Instance()->IsWait());
    EXPECT_TRUE(IsShown("treasureUpgradeButton"));
}

}  // namespace
