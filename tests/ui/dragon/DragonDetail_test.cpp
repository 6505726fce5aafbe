#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/widgets/JRepeatButton.h"
#include "tests/ScreenTest.h"

namespace {

using Window = CompGUIWindow_DragonDetailNew;

/// Of the rich player, whose dragons have levels up to 30, of 30.
struct DragonDetail : ScreenTest {
    DragonDetail() { CompGUIWindowManager::Create(); }

    static DataEvolutionSet& Line(std::string_view id) {
        return *ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
    }
    /// With others to leaf through.
    Ref<Window> Open(const std::vector<std::string>& lineIds, DragonDock dock = DragonDock::Info) {
        const auto windows = CompGUIWindowManager::Instance();
        const auto window = windows->Get_Window<Window>(WindowId::DragonDetail);
        Window::InitData data{.scrollToDockType = dock};
        for (const std::string& id : lineIds) data.detailDragonList.push_back(&Line(id));
        window->Init(std::move(data), Line(lineIds.front()).Get_BestDataCharacter()->characterId);
        windows->Change_Window(WindowId::DragonDetail);
        Step(30);
        return window;
    }
    static void SetGold(int64_t count) {
        ChangePlayerData().Get<SubPlayerData_Asset>().UpdateAsset(
            std::vector<AssetMoneyInfo>{{AssetId::Asset_Gold, count}});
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
    Tap("leftBtn");
    EXPECT_TRUE(IsShown("helperBtn"));
    EXPECT_NE(TextOf("ribbon/words"), first);
    Tap("rightBtn");
    EXPECT_EQ(TextOf("ribbon/words"), first);
}

/// What a held button buys is seen at once, and goes to the server together when the gold or the press ends.
TEST_F(DragonDetail, SendsTheLevelsOfOnePressTogether) {
    const DataEvolutionSet& line = Line("uncommon_004");
    SetGold(line.Get_BestDataCharacter()->Get_LevelUpCostTotalAsset(3)->Count().ToInt64());
    Open({line.evolSetId});
    const int32_t before = line.Level();
    Do("hold levelUpBtn 3");
    const auto sent = server.Sent<PacketEnum::DrageonLevelUp>();
    EXPECT_EQ(sent.evoSetId, line.evolSetId);
    EXPECT_EQ(sent.upgradeCount, 3);
    EXPECT_EQ(line.Level(), before + 3);
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_Gold), 0);
}

TEST_F(DragonDetail, LevelsBelongToTheDragonThatWasShownWhenTheyWereBought) {
    const auto window = Open({"uncommon_004", "uncommon_001"});
    window->Object().GetComponentInChildren<JRepeatButton>()->onClick.Raise();  // and the finger stays down
    Tap("rightBtn");
    EXPECT_EQ(server.Sent<PacketEnum::DrageonLevelUp>().evoSetId, "uncommon_004");
}

}  // namespace
