/*
 * Checks the chances shown for dragons, first as bare numbers worked out from small tables and
 * then on the screens that list them. The numeric test builds its own tables, while the screen
 * tests build a popup or a single widget, act on it and look at what is shown. Folding has to
 * outlive the panel in which it was done, which is why one test builds the same panel twice.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/tables/summons/DragonOdds.h"
#include "client/reserve/screens/ChanceCharts.h"
#include "client/reserve/screens/MergeChances.h"
#include "client/reserve/screens/ScrollViewController.h"
#include "client/ui/chances/CompGUIPop_GachaRate.h"
#include "tests/ScreenTest.h"
#include "tests/support/Tables.h"

namespace {

using testing::ElementsAre;

TEST(DragonOdds, ElementsShareAGradeEquallyAndDragonsTheirElementByWeight) {
    const auto tables =
        LoadTables({{"EvolutionSet", Tsv("EvolutionSetId EvolutionSetNum GetRate Attribute; A 1 3 Fire; "
                                         "B 2 1 Fire; C 3 5 Water; D 4 0 Tree")},
                    {"DragonSummon", Tsv("Id ItemId AppearRate; 1 1 100; 2 2 100")}});
    // The lines point into the rows of the tables, so the tables have to outlive them.
    DragonLines lines;
    for (const auto& row : tables->Get<SubTable_EvolutionSet>()) lines.push_back(&row);
    // Every element is worth 25 here. Fire splits it 3 to 1 into 18.75 and 6.25, Water's single
    // dragon takes all 25, and Tree's has weight 0 and gets nothing.
    EXPECT_THAT(SharesOfMerge(*tables, lines), ElementsAre(18.75, 6.25, 25, 0));
    // The summon table names only the numbers 1 and 2, with equal rates, so A and B halve Fire's
    // 25 and the others get 0.
    EXPECT_THAT(SharesOfSummon(*tables, lines), ElementsAre(12.5, 12.5, 0, 0));
    lines = {lines[0], lines[1]};
    // An egg knows no elements to share between: the weights 3 and 1 divide the whole 100.
    EXPECT_THAT(SharesOfEgg(*tables, lines), ElementsAre(75, 25));
}

struct ChanceScreens : ScreenTest {
    void Picture(const char* name) { SavePicture(std::string("chances/").append(name)); }
};

TEST_F(ChanceScreens, EachTabOfTheChancesIsMadeWhenItIsFirstShown) {
    ShowPopup<CompGUIPop_GachaRate>();
    Do("advance 0.5");
    Picture("merge");
    EXPECT_EQ(TextOf("tabItems/grades/gradeTitle[0]"), "Legendary 1%");
    Tap("tab[1]");
    Do("advance 0.3");
    Picture("eggs");
    Tap("tab[2]");
    Do("advance 0.3");
    Picture("summon");
}

TEST_F(ChanceScreens, ChartsRememberWhatWasFoldedAway) {
    const auto panel = Build<CompGUICharacterChanceServerResult>();
    panel->Set();
    Do("advance 0.2");
    Picture("charts");
    Tap("compChartItemList[0]/heading");
    // The first panel is put away before the second is built. The second must find the first chart
    // folded and the other one still open.
    panel->Object().SetActive(false);
    const auto again = Build<CompGUICharacterChanceServerResult>();
    again->Set();
    EXPECT_FALSE(IsShown("compChartItemList[0]/grades"));
    EXPECT_TRUE(IsShown("compChartItemList[1]/grades"));
}

TEST_F(ChanceScreens, DragonsWithoutAFixedChanceShareTheRest) {
    const auto chart = Build<CompGUIDragonChanceChartPerRarity>(R"(
  rarityName = Rare
  dragonChanceDataArray = dragon_uncommon_000_0 0 | dragon_uncommon_001_0 0 | dragon_uncommon_002_0 0 | dragon_uncommon_003_0 0
  fixedDragonChanceDataArray = dragon_uncommon_000_0 15)");
    std::vector<float> chances;
    for (const DragonChanceData& dragon : chart->dragonChanceDataArray) chances.push_back(dragon.chance);
    // The fixed dragon keeps its 15 and the three others, given as 0, get 20 each, which makes 75
    // for the grade.
    EXPECT_THAT(chances, ElementsAre(15, 20, 20, 20));
    Picture("grade");
}

TEST_F(ChanceScreens, AGridThatFitsIntoOneLineStandsStill) {
    const auto controller = Build<ScrollViewController>(R"(
  cell : Image x5)");
    const Ref<ScrollView> list = controller->GetComponent<ScrollView>();
    EXPECT_TRUE(list->isVertical);
    // Five cells need a second line. With one detached the remaining four fit into a single line,
    // and Refresh has to notice that and turn the scrolling off.
    controller->Object().Child(0)->SetParent({});
    controller->Refresh();
    EXPECT_FALSE(list->isVertical);
}

}  // namespace
