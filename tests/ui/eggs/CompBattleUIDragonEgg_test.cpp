#include "client/ui/eggs/CompBattleUIDragonEgg.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/ui/eggs/CompGUIDragonEgg.h"
#include "engine/Widgets.h"
#include "engine/drive/Hand.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

class Basket : public ScreenTest {
protected:
    static void Put(const SubTableItem_DragonEgg& kind, int64_t minutesLeft) {
        const int64_t end = JTimer::Instance()->Get_UTCNow().UnixMilliseconds() + minutesLeft * 60'000;
        ChangePlayerData().Get<SubPlayerData_DragonEgg>().UpdateEggList(
            {{.id = std::string(kind.id), .tableId = std::string(kind.id), .count = 1, .completeTime = end}});
    }
    static void Steal(std::string_view kind) {
        const ReasonDetail detail{.stolenEgg = DragonEggInfo{.tableId = std::string(kind), .count = 1}};
        ChangePlayerData().Get<SubPlayerData_GameInfo>().Insert_PlunderInfo({{.reasonDetail = ToJson(detail)}});
    }
};

TEST_F(Basket, MarksTheBestEggsBest) {
    for (const auto& egg : Tables().Get<SubTable_DragonEgg>())
        EXPECT_EQ(ResourceManager::GetText_DragonEggGrade(egg.grade) == "SS", egg.legendRate == 100) << egg.id;
}

TEST_F(Basket, SaysHowGoodAnEggIsAndHowFarItHasHatched) {
    const auto* kind = Tables().Get<SubTable_DragonEgg>().Get_Item("dragon_egg_fire_05");
    DataDragonEgg egg{.count = 1, .data = kind};
    egg.endTime = JTimer::Instance()->Get_UTCNow() + TimeSpan::FromSeconds(kind->time / 4);
    Build<CompGUIDragonEgg>("\n  size = 76 88")->Init(egg, {});
    Advance(0.1);
    EXPECT_EQ(TextOf("grade"), "SS");
    EXPECT_NEAR(ShownAt("gauge")->GetComponent<Image>()->fill, 0.75f, 0.01f);
}

TEST_F(Basket, HasWhatIsHatchedInReachWhateverElseLiesThere) {
    Build<CompBattleUIDragonEgg>("\n  anchors = 0 0 1 1")->OnBattleAwake();
    const auto& kinds = MyPlayerData().table->Get<SubTable_DragonEgg>();
    for (const auto& kind : kinds) Put(kind, 600);
    for (int thefts = 0; thefts < 2; ++thefts) Steal("dragon_egg_fire_01");
    for (const auto& kind : kinds) {
        Put(kind, 1);
        Advance(0.1);
        JTimer::Instance()->Set_UTCTime(JTimer::Instance()->Get_UTCNow() + TimeSpan::FromSeconds(60));
        Advance(0.1);
        const auto words = AllShownAt("openButton/states/stateText");
        const auto isHatched = [](const Ref<GameObject>& word) {
            return ValueOf(*word, "text") == Text(StringId::Str_Egg_HatchFree);
        };
        const auto hatched = std::ranges::find_if(words, isHatched);
        ASSERT_NE(hatched, words.end());
        EXPECT_TRUE(Hand::Reaches(*(*hatched)->Parent()->Parent())) << kind.id;
        Put(kind, 600);
    }
}

TEST_F(Basket, FoldsUpBeforeTheStagesResult) {
    const auto basket = Build<CompBattleUIDragonEgg>("\n  anchors = 0 0 1 1");
    basket->OnBattleAwake();
    for (const auto& kind : Tables().Get<SubTable_DragonEgg>()) Put(kind, 600);
    Advance(0.1);
    Tap("toggle");
    EXPECT_EQ(AllShownAt("expandedLook").size(), 1);
    basket->OnStageStop();
    EXPECT_EQ(AllShownAt("expandedLook").size(), 0);
}

}  // namespace
