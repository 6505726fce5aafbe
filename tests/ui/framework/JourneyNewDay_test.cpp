/*
 * Plays a logged-in account across the turn of a day, the end of a season and the winning of a
 * stage while some screen lies open. Most tests take the visible tree of the front screen as text,
 * leave everything, open the same screen afresh and demand the same text, so that a fresh opening
 * is the measure of what an open screen should have turned to. Each round must end with every
 * window and popup closed, since the next one starts from the field.
 */
#include <regex>

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/drive/Shown.h"
#include "engine/objects/ObjectTree.h"
#include "localserver/events/Fair.h"
#include "tests/ui/events/EventsJourney.h"

namespace {

struct JourneyNewDay : EventsJourney {
    // The clock is set before the login, so the account's first day is 15 January in every test.
    JourneyNewDay() : EventsJourney("new-day") {
        OpenContent(ContentId::Social);
        Do("time 2025-01-15 09:00:00");
        Enter();
    }
    void OpenFair() {
        OpenList();
        TapAndWait("christmasButton");
    }
    void OpenPassInList() {
        OpenList();
        Do("swipe 300 200 300 560\nadvance 2");
        ChooseEvent(kFairPass);
    }
    // Each press may close just one layer, so it goes on until neither a popup nor a window is
    // left.
    void LeaveAll() {
        while (CompGUIPop::IsActivePop() || CompGUIWindowManager::Instance()->IsShow()) Do("back\nadvance 0.6");
    }
    void AwaitNextDay() {
        // The day turns at 08:00 UTC. At 09:00 on the 15th, eight hours less is 01:00 of the 15th,
        // so the end is 08:00 on the 16th. At 07:00 on the 15th it would be 23:00 of the 14th, and
        // the end 08:00 on the 15th.
        const DateTime end = JTimer::Instance()->Get_UTCNow().AddHours(-8).Date().AddDays(1).AddHours(8);
        // The clock is set to 07:59:59, so that the turn happens while the game runs, and not as a
        // jump over it.
        Do("time " + end.AddSeconds(-1).ToString("yyyy-MM-dd HH:mm:ss"));
        Ask<PacketEnum::AttendanceInfo>();
        Do("advance 8");
        AwaitLink();
        // A second request, sent after the turn, gives the server a chance to answer from within
        // the new day.
        Ask<PacketEnum::PollingStatus>();
        Do("advance 15");
    }
    void ReadNotices() {
        // The order counts: each button is looked for once, so a receive button that appears after
        // the confirmation is still found.
        for (const char* button : {"confirmButton", "receiveButton"}) {
            if (IsShown(button)) TapAndWait(button);
        }
    }
    /// The screen in front, but for its clocks, which go on: "1d 23h", "23:59", "1일 23시간".
    static std::string Shown() {
        // A digit, one to six bytes that are no digit, space, slash, comma or dot, then perhaps a
        // space and another digit. "23:59" matches by "3:5". "1,234", "3/10" and "1.5" do not, so
        // amounts and progress stay in the comparison. The Korean sign for day takes three bytes,
        // which is why more than one is allowed.
        static const std::regex kClock(R"(\d[^\d\s/,.]{1,6} ?\d)");
        const auto popups = ObjectTree::Top().GetComponentsInChildren<CompGUIPop>();
        const GameObject& front =
            popups.empty() ? CompGUIWindowManager::Instance()->CurrentWindow()->Object() : popups.back()->Object();
        std::istringstream tree(TreeOf(front));
        std::string shown;
        for (std::string line; std::getline(tree, line);) {
            // A line with a clock is dropped whole, together with any other text on it.
            if (!line.ends_with(" hidden") && !std::regex_search(line, kClock)) shown += line + "\n";
        }
        return shown;
    }
};

TEST_F(JourneyNewDay, TurnsEachOpenScreenToWhatItWouldOpenWith) {
    Ask<PacketEnum::RequestFriend>({.targetUid = 900'161});
    // Changes the account on the server directly, so that the fair has progress to show.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { HangBaubles(account, 10); });
    struct Screen {
        const char* name;
        std::function<void()> open;
        const char* onceADay = nullptr;  // what he presses there
    };
    const Screen screens[] = {
        {"fair", [&] { OpenFair(); }},
        {"pass-of-fair", [&] { OpenFair(), TapAndWait("eventList[2]/button"), TapAndWait("tab[1]"); }},
        {"pass-of-season", [&] { TapAndWait("dragonPassButton"), TapAndWait("tab[1]"); }},
        {"pass-of-many", [&] { OpenPassInList(), TapAndWait("tab[1]"); }},
        {"gifts", [&] { TapAndWait("attendanceButton"); }, "elementGroup/template[0]/receiveButton"},
        {"shop", [&] { TapAndWait("shopButton"); }, "itemPrototype[0]/onBuyBtn"},
        {"friends", [&] { OpenRoom("friendButton"); }, "sendKeyButton"},
        {"hunt", [&] { OpenEvent(kHunt), Do("advance 15"); }},
        {"statue", [&] { Order("next statue crack"), OpenEvent(kStatue); }, "fireButton"},
        {"lairs", [&] { OpenRoom("dailyBossButton"); }},
    };
    for (const auto& [name, open, onceADay] : screens) {
        SCOPED_TRACE(name);
        // Repeated for each screen, because each round ends a day later: the first starts on the
        // 15th, the second on the 16th. What was done for one day does not count for the next.
        HasDone({Deed::Spin, Deed::DragonLevelUp, Deed::Raid, Deed::UnCommonMerge}, 50);
        open();
        // Uses up what the day offers, so that the new day has something to give back.
        if (onceADay) TapAndWait(onceADay, 8);
        const std::string yesterday = Shown();
        AwaitNextDay();
        Picture(name);
        const std::string today = Shown();
        // Without this, a screen that never changes would pass the comparison with its fresh
        // opening.
        EXPECT_NE(today, yesterday);
        LeaveAll();
        open();
        EXPECT_EQ(today, Shown());
        LeaveAll();
    }
}

TEST_F(JourneyNewDay, TurnsTheScreensBelowTheOpenOneWhenHeIsBackThere) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { HangBaubles(account, 10); });
    const std::tuple<const char*, std::function<void()>, const char*, const char*> screens[] = {
        {"fair-below", [&] { OpenFair(); }, "eventList[2]/button", nullptr},
        {"lairs-below", [&] { OpenRoom("dailyBossButton"); }, "template[1]/go", nullptr},
        {"pass-below", [&] { TapAndWait("dragonPassButton"); }, "money/compGUIHUDItemList[1]/addButton", "tab[1]"},
    };
    HasDone({Deed::Spin, Deed::DragonLevelUp, Deed::Raid, Deed::UnCommonMerge}, 50);
    for (const auto& [name, open, further, tab] : screens) {
        SCOPED_TRACE(name);
        // Chooses the tab anew before each reading, so that the returned and the fresh screen are
        // compared on the same page.
        const auto page = [&] {
            if (tab) TapAndWait(tab);
            return Shown();
        };
        open();
        TapAndWait(further);
        // The day turns while another screen lies on top. The one below has to catch up when the
        // back key uncovers it.
        AwaitNextDay();
        Do("back\nadvance 2");
        AwaitLink();
        Do("advance 0.1");
        Picture(name);
        const std::string today = page();
        LeaveAll();
        open();
        EXPECT_EQ(today, page());
        LeaveAll();
    }
}

TEST_F(JourneyNewDay, ClosesTheLairAtWhoseDoorHeStands) {
    Do("time 2025-01-16 09:00:00");  // a Thursday, the day of the fire's lair
    Ask<PacketEnum::AttendanceInfo>();
    OpenRoom("dailyBossButton");
    TapAndWait("template[1]/go");
    Do("expect buttonPlay.look = button_honey");
    // The clock goes from Thursday to Friday while the door stands open. Its button must turn from
    // honey to off without being opened again.
    AwaitNextDay();
    Do("expect buttonPlay.look = button_off");
}

/// Either it turns to the next season, or it says that it is over, and leads out.
TEST_F(JourneyNewDay, NoScreenOutlivesTheSeasonThatItShows) {
    const auto openPouch = [&] {
        // The intro may lie over the event, so it is closed before the pouch is tapped.
        OpenEvent(kFestival);
        while (IsShown("CompGUIPopNewyearTeamBattleIntro")) Do("back\nadvance 1");
        TapAndWait("pouch");
    };
    struct Screen {
        const char *name, *lastDay;
        std::function<void()> open;
        const char* left = nullptr;  // what is gone then; none: it turns to what it would open with
    };
    // The days are in ascending order, so the clock runs forward from one screen to the next. Each
    // is opened at 09:00 on its last day and ends at 08:00 on the following one.
    const Screen screens[] = {
        {"fair", "2025-01-19", [&] { OpenFair(); }, "eventList[0]"},
        {"tree", "2025-02-02", [&] { OpenFair(), TapAndWait("eventList[0]/button"); }, "treeImg"},
        {"derby", "2025-02-16", [&] { OpenFair(), TapAndWait("eventList[1]/button"); }, "racePages"},
        {"pass-of-season", "2025-02-28", [&] { TapAndWait("dragonPassButton"); }, "passCentering"},
        {"pouch", "2025-03-09", openPouch, "btnStart"},
        {"league", "2025-03-16", [&] { OpenRoom("rankingPVPButton"); }},
        {"patrons", "2025-03-23", [&] { OpenEvent(kPatrons); }},
        {"trail", "2025-03-30", [&] { TapAndWait("relayShopbutton"); }},
        {"pass-of-many", "2025-03-31", [&] { OpenPassInList(); }, "passCentering"},
        {"giant", "2025-04-06", [&] { OpenRoom("dealBossButton"); }, "monsterSpineObjs[1]"},
        {"pass-of-fair", "2025-06-30", [&] { OpenFair(), TapAndWait("eventList[2]/button"); }, "passCentering"},
    };
    for (const auto& [name, lastDay, open, left] : screens) {
        SCOPED_TRACE(name);
        Do(fmt::format("time {} 09:00:00", lastDay));
        Ask<PacketEnum::AttendanceInfo>();
        Do("advance 8");
        AwaitLink();
        open();
        // The part must be there first, or its absence after the turn would prove nothing.
        EXPECT_TRUE(!left || IsShown(left));
        AwaitNextDay();
        Picture(std::string(name) + "-over");
        // A notice may lie in front of the screen, and Shown would then read the notice instead.
        ReadNotices();
        if (left) {
            EXPECT_FALSE(IsShown(left));
        } else {
            const std::string now = Shown();
            LeaveAll();
            open();
            EXPECT_EQ(now, Shown());
        }
        LeaveAll();
    }
}

/// The team fights on behind the windows.
TEST_F(JourneyNewDay, ASheetThatLiesOpenWhileAStageIsWonTellsWhatThatHasBrought) {
    DeclineReview();
    auto& battle = *CompBattleController_Main::Instance();
    const std::pair<const char*, std::function<void()>> screens[] = {
        {"road", [&] { TapAndWait("startRoadButton"); }},
        {"dragon", [&] { TapAndWait("dragonButton"), TapAndWait("itemPrototype[0]"); }},
        {"team", [&] { TapAndWait("dragonButton"), TapAndWait("deckButton"); }},
        {"shop", [&] { TapAndWait("shopButton"); }},
        {"gold", [&] { TapAndWait("shopButton"), TapAndWait("tab[2]"); }},
        {"gifts", [&] { TapAndWait("attendanceButton"); }},
        {"pass", [&] { TapAndWait("dragonPassButton"); }},
        {"pass-of-many", [&] { OpenPassInList(); }},
        {"lair", [&] { OpenRoom("dailyBossButton"), TapAndWait("template[0]/go"); }},
        {"wardrobe", [&] { OpenRoom("goddessButton"); }},
        {"summoning", [&] { OpenRoom("dragonSummonButton"); }},
        {"hunt", [&] { OpenRoom("treasureSummonButton"); }},
    };
    for (const auto& [name, open] : screens) {
        SCOPED_TRACE(name);
        open();
        // Noted before the win, since the stage moves on during the steps that follow and the wait
        // needs the old number.
        const int32_t stage = battle.stageIndex;
        battle.StageSuccess();
        StepUntil([&] { return battle.stageIndex > stage; });
        // Hands out goods while the sheet is open. It must show the new amounts without being
        // closed.
        Order("give 10002 7\ngive 10005 4\ngive 10009 2\ngive 10037 2\ngive 20000 3");
        Ask<PacketEnum::FrendInfo>();  // the next answer tells, whatever was asked
        Do("advance 2");
        const std::string now = Shown();
        LeaveAll();
        open();
        // The same wait as before the first reading, so that both texts are taken equally long
        // after the last change.
        Do("advance 2");
        EXPECT_EQ(now, Shown());
        LeaveAll();
    }
}

}  // namespace
