/*
 * Tests the widgets that draw dragons as icons: a single icon, a group of them, a state that tells
 * whether the player has a copy, and a section of the book. A test builds a widget from a few
 * lines of template text, changes its fields or the player's records, and calls Refresh. It then
 * reads pictures and texts back by their path on the screen.
 */
#include "client/ui/framework/widgets/CompGUICharIcon.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/reserve/framework/AttributeIcons.h"
#include "client/reserve/framework/DragonTiles.h"
#include "client/reserve/screens/CompGUIPop_CharBookItem.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/content/Content.h"
#include "engine/drive/Shown.h"
#include "engine/widgets/Image.h"
#include "tests/ScreenTest.h"

namespace {

struct DragonIcons : ScreenTest {
    static std::string PictureOf(std::string_view path) { return ShownAt(path)->GetComponent<Image>()->picture; }
    // Returns a reference into the player's own data, so writing count through it is what the
    // widget finds at its next Refresh.
    static DataEvolutionSet& Line(std::string_view id) {
        return *ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
    }
};

TEST_F(DragonIcons, AnIconDrawsItsDragonAndKeepsItForAnUnknownOne) {
    const auto icon = Build<CompGUICharIcon>("\n  countText shown");
    Line("uncommon_026").count = 12;
    icon->Set(*Line("uncommon_026").Get_DataCharacter(6));
    // Set only takes the record; nothing is drawn before Refresh.
    EXPECT_EQ(PictureOf("iconImage"), "");
    // The second round runs with charId "nobody", set at the end of the first, and must still find
    // everything that was drawn for the known dragon.
    for (int i = 0; i < 2; ++i) {
        icon->Refresh();
        EXPECT_EQ(PictureOf("iconImage"), "face/dragon-tree-thistledown-radiant");
        // The three pictures and the count are joined without a separator, so one comparison
        // covers all four.
        EXPECT_EQ(PictureOf("rarityGroup") + PictureOf("starImage") + PictureOf("attributeImage") + TextOf("countText"),
                  "ui/frame_epicstars/7icon/treex12");
        icon->charId = "nobody";
    }
}

TEST_F(DragonIcons, OnlyTheBestStageWearsASkinThatIsNotTheDefault) {
    UseTables({{"Character", "Id\tIconName\nember\ticon/dragon\n"},
               {"CharacterSkin",
                "SkinId\tIconSpriteName\tIsDefaultSkin\nplain\ticon/egg\ttrue\nroyal\ticon/crown\tfalse\n"}});
    const auto icon = Build<CompGUICharIcon>();
    icon->charId = "ember";
    // The first row meets every condition for wearing the skin. Each later row breaks one of them:
    // not the best stage, skins ignored, a default skin, and a skin without a row in the table.
    const std::tuple<std::string, bool, bool, std::string_view> kCases[] = {
        {"royal", true, false, "icon/crown"}, {"royal", false, false, "icon/dragon"},
        {"royal", true, true, "icon/dragon"}, {"plain", true, false, "icon/dragon"},
        {"lost", true, false, "icon/dragon"},
    };
    for (const auto& [skin, isBest, ignoresSkin, picture] : kCases) {
        std::tie(icon->skinId, icon->isBestChar, icon->ignoreSkin) = std::tie(skin, isBest, ignoresSkin);
        icon->Refresh();
        EXPECT_EQ(PictureOf("iconImage"), picture) << skin;
    }
}

TEST_F(DragonIcons, ItsButtonOpensTheBook) {
    Content::Put("templates/dragon/GUIWindow_DragonBookDetail_Prefab.txt", "CompGUIWindow_DragonDetailNew");
    // The manager has to exist before the tap, because the window is opened and looked up through
    // it.
    CompGUIWindowManager::Create();
    Build<CompGUICharIcon>("\n  showBookDetailButton = more\n  more : Button\n    size = 60 60");
    Tap("more");
    EXPECT_EQ(CompGUIWindowManager::Instance()->CurrentWindowId(), WindowId::DragonBookDetail);
}

TEST_F(DragonIcons, AGroupHandsOutRowsOrThePlayersRecords) {
    const auto group = Build<CompGUICharGroup>("\n  template\n    countText shown");
    Line("common_01").count = 7;
    group->Set(std::vector<std::string>{"common_00", "nobody", "common_01"});
    EXPECT_EQ(PictureOf("template[2]/iconImage") + TextOf("template[2]/countText"), "face/dragon-tree-hatchlingx0");
    // Rows alone gave a count of x0 although the player has 7; with usePlayerData the same tile
    // reads the record and shows x7.
    group->usePlayerData = true;
    group->Refresh();
    EXPECT_EQ(TextOf("template[2]/countText"), "x7");
}

TEST_F(DragonIcons, TheStateSaysWhetherThePlayerHasACopy) {
    const auto view = Build<CompGUICharIconState>("\n  stateItemArray x4\n    gameObject_Array x1");
    Line("common_01").count = 0;
    // A record with a count of 0 and an unknown id share look 1, while a missing id has look 2 to
    // itself.
    const std::pair<std::string, std::string> kCases[] = {
        {"common_00", "0"}, {"common_01", "1"}, {"", "2"}, {"x", "1"}};
    for (const auto& [id, look] : kCases) {
        view->Collect(id);
        view->Refresh();
        // The four entries hold objects of the same name, so the parent of the shown one tells
        // which entry is on.
        EXPECT_EQ(ShownAt("gameObject_Array")->Parent(), ShownAt("stateItemArray[" + look + "]")) << id;
    }
}

TEST_F(DragonIcons, ABookSectionListsTheUncommonDragonsOfItsElementByRarity) {
    const auto section = Build<CompGUICharAttributeGroup>("\n  attributeId = Water");
    section->Refresh();
    std::vector<RarityId> rarities;
    for (const auto& item : section->Object().GetComponentsInChildren<CompGUIPop_CharBookItem>()) {
        EXPECT_EQ(item->dataCharacter->CharSubTableItem().mainAttributeId, "Water");
        rarities.push_back(item->dataCharacter->CharSubTableItem().rarityId);
    }
    // An empty list would count as sorted, but at(0) below throws on it, so a section without
    // items can't pass.
    EXPECT_TRUE(std::ranges::is_sorted(rarities));
    EXPECT_EQ(rarities.at(0), RarityId::Rare);
    EXPECT_EQ(PictureOf("attributeIcon"), "icon/water");
}

}  // namespace
