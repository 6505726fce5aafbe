#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/shop/CompGUIPopEventPackage.h"
#include "engine/Widgets.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

class RewardWindow : public ScreenTest {};

TEST_F(RewardWindow, ScrollsFromTenRewardsOn) {
    CompGUIWindowManager::Create();
    for (const size_t count : {size_t(1), size_t(3), size_t(9), size_t(12)}) {
        CompGUIWindowManager::PopGetReward(
            {.title = "Rewards", .description = "All yours.", .rewards = std::vector<ItemInfo>(count, {10001, 50})});
        Advance(1);
        SavePicture(Format("cards/rewards-{0}", {count}));
        Do("drag mainItemGroup -200 0");
        EXPECT_EQ(ShownAt("mainItemGroup")->GetComponent<ScrollView>()->Position().x > 0, count > 9) << count;
        Tap("confirmButton");
        Advance(0.5);
    }
}

TEST_F(RewardWindow, NamesASingleKindAsItsNumberAsks) {
    CompGUIWindowManager::Create();
    for (const auto& [count, name] : {std::pair(1, "Brave Feather"), std::pair(3, "Brave Feathers")}) {
        CompGUIWindowManager::PopGetReward({.title = "Rewards", .rewards = {{10005, count}}});
        Advance(1);
        EXPECT_EQ(TextOf("nameText"), name);
        Tap("confirmButton");
        Advance(0.5);
    }
}

TEST_F(RewardWindow, OfAnEventsPackagesSaysWhenThereAreNone) {
    const auto open = [](std::string_view category) {
        const auto popup = JPop::Instance()->ShowPopup(JPopupEnum::PopEventPackage).As<CompGUIPopEventPackage>();
        popup->Init(category, JTimer::Instance()->Get_UTCNow() + TimeSpan(30, 0, 0));
        return popup;
    };
    const auto popup = open("Package");  // no category, so it is the event shop's
    Advance(1);
    SavePicture("buy/packages");
    EXPECT_TRUE(IsShown("notEmptyObj"));
    EXPECT_TRUE(IsShown("purse"));
    JPop::Instance()->ClosePopup(popup);

    const auto forMoney = open("package");
    Advance(1);
    SavePicture("buy/packages-for-money");
    EXPECT_FALSE(IsShown("purse"));
    JPop::Instance()->ClosePopup(forMoney);

    open("newuser");  // he has bought them all
    Advance(1);
    SavePicture("buy/no-packages");
    EXPECT_TRUE(IsShown("emptyObj"));
}

}  // namespace
