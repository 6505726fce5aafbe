/*
 * Drives the detail window of a dragon: leafing, its pages, stats, story and treasure, and the
 * buying of levels, skills and awakenings. Tests alter the player's data through Line and Set, and
 * Open hands the window a list of lines and a page to begin with. Purchases show in the player's
 * data before the server has spoken. A test then reads the request with Sent, and some let Answer
 * refuse it to see the purchase taken back.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_AwakenPoint.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/dragon/CompGUIDragonStory.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/widgets/JRepeatButton.h"
#include "engine/widgets/Button.h"
#include "tests/ScreenTest.h"

namespace {

using Window = CompGUIWindow_DragonDetailNew;

/// Of the rich player, whose dragons have levels up to 30, of 30.
struct DragonDetail : ScreenTest {
    DragonDetail() { CompGUIWindowManager::Create(); }

    // Gives the player's own line and not a copy, so what a test changes here is what the window
    // reads.
    static DataEvolutionSet& Line(std::string_view id) {
        return *ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
    }
    /// With others to leaf through.
    Ref<Window> Open(const std::vector<std::string>& lineIds, DragonDock dock = DragonDock::Info) {
        const auto windows = CompGUIWindowManager::Instance();
        const auto window = windows->Get_Window<Window>(WindowId::DragonDetail);
        Window::InitData data{.scrollToDockType = dock};
        for (const std::string& id : lineIds) data.detailDragonList.push_back(&Line(id));
        // The window gets its list before it is brought up, and begins with the first id. It is
        // told a character id, hence the way over the line's best character.
        window->Init(std::move(data), Line(lineIds.front()).Get_BestDataCharacter()->characterId);
        windows->Change_Window(WindowId::DragonDetail);
        Step(30);
        return window;
    }
    static void Set(const char* asset, int64_t count) {
        ChangePlayerData().Get<SubPlayerData_Asset>().UpdateAsset(std::vector<AssetMoneyInfo>{{asset, count}});
    }
};

TEST_F(DragonDetail, LeafsThroughTheListInACircle) {
    Open({"uncommon_035", "common_01", "uncommon_001"});
    SavePictures("dragons/detail");
    const std::string first = TextOf("ribbon/words");
    Tap("rightBtn");
    EXPECT_FALSE(IsShown("helperBtn"));
    EXPECT_FALSE(IsShown("gradeRoot"));
    SavePicture("dragons/detail-hatchling");
    Tap("leftBtn");
    // From the first of three, one step to the left must wrap round to the third, and the step to
    // the right below comes back to the first.
    Tap("leftBtn");
    // The hatchling before had hidden this button, so it has to be shown again for the others.
    EXPECT_TRUE(IsShown("helperBtn"));
    EXPECT_NE(TextOf("ribbon/words"), first);
    Tap("rightBtn");
    EXPECT_EQ(TextOf("ribbon/words"), first);
}

/// Each dragon has the page that fits the one before best.
TEST_F(DragonDetail, KeepsItsPageWhereTheNextDragonHasIt) {
    const std::string young = "uncommon_001", grown = "uncommon_035";
    // Each case names the dragon to open, the page to open it on, the next dragon, and something
    // to be seen on the page expected there. The grown one on its awakening page leads to the
    // young one's evolution page, which is known by enchantBtn. The page for skills is known by
    // totalEnchantLvText instead.
    const std::vector<std::tuple<std::string, DragonDock, std::string, std::string>> cases{
        {young, DragonDock::Evolution, grown, "awakenBtn"},
        {grown, DragonDock::Awaken, young, "enchantBtn"},
        {grown, DragonDock::Treasure, young, "skillDescText"},
        {young, DragonDock::Treasure, grown, "skillDescText"},
        {young, DragonDock::Enchant, grown, "totalEnchantLvText"},
    };
    for (const auto& [first, dock, next, shown] : cases) {
        Open({first, next}, dock);
        Tap("rightBtn");
        EXPECT_TRUE(IsShown(shown)) << shown;
    }
    // Here the page is asked for directly and not reached by leafing, and a grown dragon must
    // still turn evolution into awakening.
    Open({grown}, DragonDock::Evolution);
    EXPECT_TRUE(IsShown("awakenBtn")) << "it has grown since the page was left";
    Tap("detailButton");
    SavePicture("dragons/detail-stats");
    Tap("stat[0]");
    Do("advance 0.5");
    SavePicture("dragons/stats");
    // The popup and the page show the same stat, so their texts must agree to the letter.
    EXPECT_EQ(TextOf("popStats/line[0]/value"), TextOf("stat[0]/detailStats"));
    Tap("popStats/line[11]");
    Do("advance 0.5");
    SavePicture("dragons/stats-dodge");
    // Each step back may close one layer: first the explanation of the tapped line, then the
    // stats, with the dragon's page still there beneath.
    Do("back");
    EXPECT_TRUE(IsShown("popStats"));
    Do("back");
    EXPECT_FALSE(IsShown("popStats"));
    EXPECT_TRUE(IsShown("detailButton"));
}

TEST_F(DragonDetail, ShowsItsPages) {
    Open({"uncommon_001"}, DragonDock::Enchant);
    SavePicture("dragons/enchant");
    Do("click tab[2]");
    SavePicture("dragons/evolution");
    Open({"uncommon_035"});
    SavePicture("dragons/top-level");
    Open({"uncommon_035"}, DragonDock::Awaken);
    SavePicture("dragons/awaken");
    Do("click dragonEvolutionPreViewBtn");
    Do("advance 0.5");
    SavePicture("dragons/preview");
    EXPECT_TRUE(IsShown("current"));
    Do("back");
    // Taken from the player before the window opens, so that the preview has no present form to
    // point out.
    Line("uncommon_001").isHave = false;
    Open({"uncommon_001"});
    Do("click dragonEvolutionPreViewBtn");
    Do("advance 0.5");
    SavePicture("dragons/preview-young");
    EXPECT_FALSE(IsShown("current"));
}

TEST_F(DragonDetail, TellsItsStoryInScenes) {
    // Seven flags, as many as the highest chapter visited below.
    Line("uncommon_035").storyRewards.assign(7, Flag(true));
    Open({"uncommon_035"});
    Do("click dragonStoryBtn");
    Do("advance 0.5");
    SavePictures("dragons/story");
    // The chapters are visited out of order, so a scene has to replace a later one as well as an
    // earlier one.
    for (const int32_t chapter : {7, 1, 4}) {
        Do(fmt::format("click tabGroup/compTabButtonGroup/tab[{}]", chapter));
        Do("advance 0.5");
        SavePicture(fmt::format("dragons/story-{}", chapter));
        EXPECT_TRUE(IsShown(fmt::format("Story_uncommon_035_{}", chapter))) << chapter;
    }
}

/// Such as one that the server has added since this client was built.
TEST_F(DragonDetail, AStoryWithoutScenesShowsItsDragon) {
    const auto window = Open({"uncommon_035"});
    Do("click dragonStoryBtn");
    Do("advance 0.5");
    // Set on the open story directly, since the point is the fallback to the dragon's picture and
    // not the way there.
    window->Object().GetComponentInChildren<CompGUIDragonStory>()->Set(&Line("common_01"));
    EXPECT_FALSE(IsShown("stage/scene"));
    EXPECT_TRUE(IsShown("stage/descStepImg"));
}

TEST_F(DragonDetail, OffersNothingForADragonThatHeLacks) {
    Line("uncommon_035").isHave = false;
    // Its copies and its evolution go too, or the pages could still have something to work with.
    Line("uncommon_035").count = Line("uncommon_035").evolution = 0;
    for (const DragonDock dock : {DragonDock::Info, DragonDock::Enchant, DragonDock::Evolution, DragonDock::Treasure}) {
        const auto window = Open({"uncommon_035"}, dock);
        // The look marks the buttons that offer something to buy or raise. Others, such as those
        // for leafing, may stay usable.
        for (const Ref<Button>& button : window->Object().GetComponentsInChildren<Button>())
            EXPECT_FALSE(button->look == "button_honey" && button->interactable) << button->Object().Path();
    }
    // The loop has ended on the treasure page, which is where this button is.
    Tap("polish");
    EXPECT_FALSE(IsShown("treasureUpgradeButton"));
}

TEST_F(DragonDetail, ATreasureThatShinesItsBrightestCanOnlyBeLookedAt) {
    // Level 30 is the highest, so the page must keep the details and drop the way to polish.
    Line("uncommon_044").treasureLv = 30;
    Open({"uncommon_044"}, DragonDock::Treasure);
    SavePicture("treasures/brightest");
    EXPECT_FALSE(IsShown("polish"));
    Tap("details");
    Do("advance 0.3");
    Tap("treasureGradeListRoot/itemPrototype[0]/skillObj/skillToolTipButton");
    SavePicture("treasures/tool-tip");
    Do("back");
    // The first step back closes the tool tip and leaves the list under it open. One that closed
    // both would fail here.
    EXPECT_TRUE(IsShown("treasureGradeListRoot") && !IsShown("toolTipObj"));
    Do("back");
    EXPECT_FALSE(IsShown("treasureGradeListRoot"));
    EXPECT_TRUE(IsShown("details"));
}

/// What a held button buys is seen at once, and goes to the server together when the gold or the press ends.
TEST_F(DragonDetail, SendsTheLevelsOfOnePressTogether) {
    const DataEvolutionSet& line = Line("uncommon_004");
    // Exactly the price of three levels, so the gold runs out on the third while the button is
    // still held.
    Set(AssetId::Asset_Gold, line.Get_BestDataCharacter()->Get_LevelUpCostTotalAsset(3)->Count().ToInt64());
    Open({line.evolSetId});
    const int32_t before = line.Level();
    Do("hold levelUpBtn 3");
    const auto sent = server.Sent<PacketEnum::DrageonLevelUp>();
    EXPECT_EQ(sent.evoSetId, line.evolSetId);
    EXPECT_EQ(sent.upgradeCount, 3);
    // The levels and the spent gold are visible although the server has not answered yet.
    EXPECT_EQ(line.Level(), before + 3);
    const auto gold = [] { return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_Gold); };
    EXPECT_EQ(gold(), 0);
    // A refusal has to undo both halves of the purchase: the three levels go and the gold returns.
    server.Answer(R"({"status":1})");
    EXPECT_EQ(line.Level(), before);
    EXPECT_GT(gold(), 0);
}

TEST_F(DragonDetail, LevelsBelongToTheDragonThatWasShownWhenTheyWereBought) {
    const auto window = Open({"uncommon_004", "uncommon_001"});
    // The click is raised on the button itself, so no release follows that could end the press.
    // Leafing away has to send the level, under the id of the dragon that was left.
    window->Object().GetComponentInChildren<JRepeatButton>()->onClick.Raise();  // and the finger stays down
    Tap("rightBtn");
    EXPECT_EQ(server.Sent<PacketEnum::DrageonLevelUp>().evoSetId, "uncommon_004");
}

TEST_F(DragonDetail, TrainsOneSkillForAsLongAsItsButtonIsHeld) {
    const DataEvolutionSet& line = Line("uncommon_001");
    Open({line.evolSetId}, DragonDock::Enchant);
    // Index 1 is the second skill, the same number that the template, the request and the list of
    // skills use.
    const int32_t before = line.Get_DataSkill_List()[1]->Level();
    Do("hold template[1]/lesson/train 2");
    const auto sent = server.Sent<PacketEnum::DrageonSkillLevelUp>();
    EXPECT_EQ(sent.index, 1);
    EXPECT_GT(sent.upgradeCount, 2);
    // The level is compared with the count that was sent and not with a fixed number, since the
    // hold decides how many there are. If it sent 5, the skill must stand 5 higher.
    EXPECT_EQ(line.Get_DataSkill_List()[1]->Level(), before + sent.upgradeCount);
    server.Answer(R"({"status":1})");
    EXPECT_EQ(line.Get_DataSkill_List()[1]->Level(), before);
}

/// The grown one has all three, and the young one only the first.
TEST_F(DragonDetail, OffersTheSkillsThatTheDragonHasReachedWhoeverWasShownBefore) {
    Line("uncommon_001").evolution = 1;
    Open({"uncommon_001", "uncommon_035"}, DragonDock::Enchant);
    // With two dragons in the list each tap swaps them, so the young one comes back after the
    // grown one and must have its locks again. The fourth tap ends on the young one, for the
    // picture below.
    for (const bool isGrown : {false, true, false, true}) {
        for (const int32_t skill : {0, 1, 2}) {
            const bool isReached = isGrown || skill == 0;
            EXPECT_EQ(IsShown(fmt::format("template[{}]/lesson", skill)), isReached) << isGrown << skill;
            EXPECT_EQ(IsShown(fmt::format("template[{}]/locked", skill)), !isReached) << isGrown << skill;
        }
        Tap("rightBtn");
    }
    SavePicture("dragons/enchant-young");
}

/// Each copy of it is worth some points, and a dream stone is worth one.
TEST_F(DragonDetail, AwakensForStonesOnlyWhereThePlayerHasAgreed) {
    DataEvolutionSet& line = Line("uncommon_035");
    const int32_t need = Tables().Get<SubTable_Awaken>().Get_Item(line.awaken + 1)->needPoint;
    const int32_t copy =
        Tables().Get<SubTable_AwakenPoint>().Get_ItemByRarity(line.RarityId(), line.AttributeId())->point;
    // What the copies do not cover has to come from stones. If 100 points were needed and 2 copies
    // gave 30 each, 40 stones would be lacking.
    const int32_t lacking = need - copy * line.count;
    ASSERT_GT(lacking, 0);
    // One stone too few: the tap must not even ask, for there is nothing to agree to.
    Set(AssetId::Asset_AwakenStone, lacking - 1);
    Open({line.evolSetId}, DragonDock::Awaken);
    EXPECT_EQ(TextOf("needStonesText"), fmt::format("/{}", lacking));
    Tap("awakenBtn");
    EXPECT_FALSE(IsShown("awakenAskPopup"));

    Set(AssetId::Asset_AwakenStone, lacking);
    Tap("awakenBtn");
    EXPECT_EQ(TextOf("awakenAssetItem/countTmpText"), std::to_string(lacking));
    SavePicture("dragons/awaken-ask");
    // Counted while the question is open, so that a request sent by closing it would show.
    const size_t sent = server.http.requests.size();
    for (const char* close : {"click awakenAskPopup/closeBtn", "back"}) {
        Do(close);
        EXPECT_FALSE(IsShown("awakenAskPopup")) << close;
        EXPECT_EQ(server.http.requests.size(), sent);
        // Opens the question again, both for the next way of closing it and for the agreement
        // after the loop.
        Tap("awakenBtn");
    }
    Tap("comfirmBtn");
    EXPECT_EQ(server.Sent<PacketEnum::DragonAwaken>().evoSetId, line.evolSetId);
}

}  // namespace
