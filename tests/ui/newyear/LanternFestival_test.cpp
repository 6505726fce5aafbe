#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/events/SubPlayerData_NewYearInfo.h"
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/newyear/GUIWindow_NewyearEventMain.h"
#include "client/ui/newyear/GUIWindow_NewyearLuckyPouch.h"
#include "tests/ScreenTest.h"

namespace {

class LanternFestival : public ScreenTest {
protected:
    LanternFestival() { CompGUIWindowManager::Create(); }

    SubPlayerData_NewYearInfo& store = ChangePlayerData().Get<SubPlayerData_NewYearInfo>();
};

TEST_F(LanternFestival, APlayerBelowTheEndOfTheRankingSeesHisOwnPlace) {
    store.Apply_BagInfo({.eventId = 10006, .entries = {{7, 1, 90}, {8, 2, 80}}, .myRank = 340}, true);
    ShowWindow<GUIWindow_NewyearLuckyPouch>();
    Do("advance 1");
    EXPECT_EQ(TextOf("myRankingItem/rankText"), "340");
}

/// The server may lag behind, and goes on telling of the old ones.
TEST_F(LanternFestival, AsksOnceForEachSeasonThatHasEnded) {
    const int64_t now = EventUIUtil::GetNowUnixMs();
    store.Apply_TeamBattleInfo({.seasonEndTimeMsUtc = now - 5000}, true);
    store.Apply_BagInfo({.seasonEndTimeMsUtc = now - 2000}, true);
    server.http.On("", "{}");
    ShowWindow<GUIWindow_NewyearEventMain>();
    Do("advance 8");
    const auto isInfo = [](const HttpRequest& it) { return it.url.ends_with("event/newyear/info"); };
    EXPECT_EQ(std::ranges::count_if(server.http.requests, isInfo), 3) << "on entering, and for each season";
}

}  // namespace
