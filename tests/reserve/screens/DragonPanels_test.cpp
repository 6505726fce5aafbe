// Panels beside a dragon's pages. No button opens them yet, so these tests do, as an owner would.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/account/SubPlayerData_Friendship.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Friendship.h"
#include "client/game/settings/UserSettings.h"
#include "client/reserve/screens/CompGUIPop_Detail_Enchant.h"
#include "client/reserve/screens/CompGUIPop_Friendship.h"
#include "client/reserve/screens/CompGUIWindow_Extraction.h"
#include "client/reserve/screens/Constellations.h"
#include "client/reserve/screens/DragonBook.h"
#include "client/reserve/screens/DragonLooks.h"
#include "client/reserve/screens/FormationPreview.h"
#include "client/reserve/screens/RefundPanels.h"
#include "client/ui/collection/CompGUIPopStatViewer.h"
#include "client/ui/collection/CompGUIWindow_Collection.h"
#include "client/ui/collection/DetailPopups.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

struct DragonPanels : ScreenTest {
    static DataEvolutionSet& Line(std::string_view id = "uncommon_032") {
        return *ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
    }
    void Picture(const char* name) {
        Advance(0.3);  // until it has opened
        SavePicture(std::string("dragons/panel-").append(name));
    }
};

TEST_F(DragonPanels, FriendshipCountsWhatTheChosenFoodWouldAdd) {
    const auto pop = Build<CompGUIPop_Friendship>();
    pop->InitFriendshipPop(*Line().MajorDataCharacter(), {});
    ChangePlayerData().Get<SubPlayerData_Friendship>().dataFriendshipDic.At("uncommon_032").point = 250;
    pop->InitFriendshipPop(*Line().MajorDataCharacter(), {});
    Do("advance 0.6");
    Picture("friendship");
    Tap("feedAssetList[0]/plus");
    const auto& food = Tables().Get<SubTable_Friendship>().Get_Item("uncommon_032")->feedList[0];
    EXPECT_EQ(TextOf("addPointText"), fmt::format("+ {}", food.point));
    Tap("feedAssetList[0]/minus");
    Tap("feedAssetList[0]/minus");
    EXPECT_EQ(TextOf("addPointText"), "+ 0");
}

TEST_F(DragonPanels, OnlyOneStarIsMarkedAndTheBackKeyClosesPanelByPanel) {
    const auto sky = Build<CompGUIPop_Detail_Constellation>();
    sky->Set({}, *Line("uncommon_044").MajorDataCharacter(), 0);
    Do("advance 1");
    Tap("starGroupList[0]/starItemList[1]");
    Tap("starGroupList[0]/starItemList[2]");
    Do("advance 0.5");
    EXPECT_FALSE(IsShown("starGroupList[0]/starItemList[1]/selectTarget"));
    EXPECT_TRUE(IsShown("starGroupList[0]/starItemList[2]/selectTarget"));
    Picture("constellation");
    Do("back");
    EXPECT_FALSE(IsShown("popStarSelect"));
    Do("back");
    EXPECT_FALSE(IsShown("CompGUIPop_Detail_Constellation"));
}

TEST_F(DragonPanels, ARefundHidesEmptyHeaps) {
    const auto refund = Build<CompGUIAllRefund>();
    const auto gold = [](int64_t count) {
        return AssetList{AssetCountable::Create_Asset(AssetId::Asset_Gold, BigInt(count), MyPlayerData())};
    };
    refund->levelAssets = gold(12'000);
    refund->exceedAssets = gold(0);
    refund->costAssets = gold(500);
    refund->Refresh();
    Do("advance 0.1");
    EXPECT_TRUE(IsShown("levelAssetGroup"));
    EXPECT_FALSE(IsShown("exceedAssetGroup") || IsShown("servantAssetGroup"));
    Picture("refund");
}

TEST_F(DragonPanels, DetailsOfADragonCanBeRead) {
    const DataCharacter& dragon = *Line().Get_BestDataCharacter();
    const auto skills = Build<CompGUIPop_Detail_Enchant>();
    skills->Set(&dragon);
    EXPECT_EQ(TextOf("enchantTotalValue"), std::to_string(Line().Get_TotalSkillLevel()));
    Picture("skills");
    skills->Object().SetActive(false);
    const auto stats = Build<CompGUIPop_Detail_DragonStat>();
    stats->Set(dragon.characterId);
    Picture("stats");
    stats->Object().SetActive(false);
    Build<CompGUIPop_Detail_StatInformation>()->Set(dragon.characterId, StatType::CriticalChance);
    Picture("stat");
}

TEST_F(DragonPanels, TheStatViewerWritesOnlyKnownLinesToAFile) {
    const auto viewer = Build<CompGUIPopStatViewer>();
    Do("advance 0.5\nclick inputField\ntext ../x\nclick save\nclick search");
    EXPECT_EQ(TextOf("logText"), "");
    EXPECT_EQ(viewer->ToLog(), "");
}

TEST_F(DragonPanels, BookAndLooks) {
    const auto book = Build<CompGUIPop_CharBook>();
    Do("advance 0.2");
    Picture("book");
    book->Object().SetActive(false);
    const auto caught = Build<CompGUIPop_CatchConfirm>();
    caught->Refresh(Line().MajorDataCharacter()->characterId);
    Picture("caught");
    caught->Object().SetActive(false);
    const auto evolution = Build<CompGUIPop_DragonEvolution>();
    evolution->Open("uncommon_000");
    Picture("next-star");
    evolution->Object().SetActive(false);
    Build<CompGUIPopModelScoping>()->Set(*Line().Get_BestDataCharacter());
    Do("advance 0.2");
    Picture("model");
}

TEST_F(DragonPanels, AFormationStaysAtItsEnds) {
    const auto selector = Build<CompGUIFormationSelector>(R"(
  compGUIFormation.usePlayerData = true
  compGUIFormation.charIdArray = dragon_uncommon_000_0 | "" | dragon_uncommon_032_0)");
    selector->SetFormationIdArray(3);
    selector->SetCurrentIndex("Formation3_1");
    selector->Refresh();
    EXPECT_EQ(selector->CurrentFormationId(), "Formation3_1");
    for (int32_t i = 0; i < 5; ++i) selector->Prev();
    EXPECT_EQ(selector->CurrentFormationId(), "Formation3_0");
    for (int32_t i = 0; i < 9; ++i) selector->Next();
    EXPECT_EQ(selector->CurrentFormationId(), "Formation3_3");
    Picture("formation");
}

TEST_F(DragonPanels, TheCollectionKeepsItsFilter) {
    CompGUIHUD::Create();
    CompGUIWindowManager::Create();
    ShowWindow<CompGUIWindow_Collection>();
    Do("advance 0.5");
    Picture("collection");
    Tap("order");
    Do("advance 0.3");
    Picture("collection-order");
    Tap("filterPanel/elementGroup/template[2]");
    EXPECT_EQ(UserSettings::characterCollectionFilterType.Value(), CharacterCollectionFilterType::UnActive);
    Do("back");
    Tap("tabGroup/compTabButtonGroup/tab[1]");
    Do("advance 0.3");
    Tap("skinElementGroup/itemPrototype[3]");
    Do("advance 0.3");
    Picture("collection-looks");
    Tap("all");
    Do("advance 0.3");
    Picture("collection-all");
}

TEST_F(DragonPanels, RowsOfExtractionEnterOnceEachTimeThatItOpens) {
    const auto window = Build<CompGUIWindow_Extraction>();
    for (int32_t opening = 0; opening < 2; ++opening) {
        window->Object().SetActive(false);
        window->Object().SetActive(true);
        window->Enter(false);
        Do("advance 0.1");
        const Ref<GameObject> card = ShownAt("scrollPooling/itemPrototype[0]/compEvolSet");
        EXPECT_LT(card->LocalPosition().y, -1);
        window->Refresh();
        Do("advance 0.02");
        EXPECT_EQ(card->LocalPosition().y, 0);
    }
}

TEST_F(DragonPanels, WhoIsChosenTwiceStandsOnceInTheStripOfExtraction) {
    const auto window = Build<CompGUIWindow_Extraction>();
    window->Enter(false);
    EXPECT_TRUE(IsShown("tipGo"));
    window->selectedEvolSetIdList = {"uncommon_000", "uncommon_001", "uncommon_000"};
    window->Refresh();
    Do("advance 0.3");
    Picture("extraction");
    EXPECT_EQ(TextOf("deckItemContainer/template[1]/countText"), "x2");
    Tap("deckItemContainer/template[1]");
    EXPECT_EQ(window->selectedEvolSetIdList, (std::vector<std::string>{"uncommon_001", "uncommon_000"}));
}

}  // namespace
