/*
 * Resets the game in awkward moments and checks that the next run starts as if nothing had
 * happened before. The moments are a crash in play, a download under way, a purchase that holds
 * back the pause, and a stack of open popups. Reset replaces the services, so a test fetches them
 * again through Instance() afterwards instead of keeping an old reference.
 */
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"
#include "tests/DOduradira/Start/TitleTest.h"
#include "tests/support/Allocations.h"

namespace {

class Resetting : public TitleTest {
protected:
    /// Long frames get through the logos sooner.
    void HurryTo(const std::string& button) {
        // Twenty frames of a quarter second pass five seconds of game time.
        for (int frame = 0; frame < 20; ++frame) world.Step(0.25);
        Press(button);
    }

    void PlayAndCrash() {
        Content::Put("tables/News.tsv", "");  // as a download changes the content
        LogIn();
        // From here on things are left standing on purpose: an object that outlives scenes, a
        // spawned copy and a pending alarm. The reset has to clear them away.
        JKernel::Instance()->DontDestroyOnLoad(GameObject::Create("hud"));
        JPool::Instance()->Spawn("Spark");
        JTimer::Instance()->Add_Alram_Noti(1, DateTime::kMin, "Hatched");
        JKernel::Instance()->GameCrash("again");
        Step(3);
    }
};

TEST_F(Resetting, AHundredTimesLeavesNothingBehind) {
    Content::Put("templates/Spark.txt", "Spark : JPoolObject");
    Launch("  titleGoList = elders\n");  // by chance the other dragons could be loaded late
    HurryTo("downloadButton");
    const auto playAndReset = [&](int rounds) {
        for (int round = 0; round < rounds; ++round) {
            // The longest call has 50 rounds, so just round 0 of each call goes on to GameMain;
            // the others crash without waiting for it.
            if (round % 50 == 0) {
                HurryTo("tapToStartButton");
                Do("wait scene GameMain");
            }
            PlayAndCrash();
            Reset();
            // Assigning a new vector also frees the old one's memory, so the test's own record
            // does not count as growth of the heap.
            http.requests = std::vector<HttpRequest>();
            sockets.links.clear();
        }
    };
    for (const int rounds : {3, 50, 50}) playAndReset(rounds);  // until all that is kept for reuse has its size
    const auto before = CountObjects();
    const auto bytes = double(HeapBytes());
    playAndReset(50);
    EXPECT_EQ(CountObjects(), before);
    // 400 bytes over the 50 measured rounds make 8 for each.
    EXPECT_NEAR(double(HeapBytes()), bytes, 400) << "8 bytes a reset";
}

TEST_F(Resetting, InTheMiddleOfADownloadItAsksAgainAndIgnoresLateAnswers) {
    Launch();
    Do("wait downloadButton");
    http.Hold();
    Press("downloadButton");
    Do("advance 0.5\nexpect loadingGauge");
    Reset();
    // The held answers arrive now, when those who asked are gone.
    http.Release();
    HurryTo("downloadButton");
    Do("wait tapToStart");
}

TEST_F(Resetting, InTheMiddleOfAPurchaseItHearsOfTheBackgroundAgain) {
    StartServices();
    // The label is never removed, as when a purchase is cut off. If it outlived the reset, the
    // five seconds in the background would leave no paused time.
    JKernel::Instance()->Add_DisallowOnApplicationPauseLabel("QVIap");
    Reset();
    Do("background 5");
    EXPECT_NE(JKernel::Instance()->ApplicationPausedTime(), DateTime());
}

TEST_F(Resetting, PopupsGoBeforeThePlayerAndLeaveNoLock) {
    StartServices();
    UseRealTables();
    LogIn();
    JPop& pop = *JPop::Instance();
    bool hadPlayer = false;
    pop.ShowPopup(JPopupEnum::Review)->OnClose.Add(JKernel::Instance(), [&] {
        // This runs while the reset closes the popup. The player data must still exist then, and
        // the window opened here must not survive either.
        hadPlayer = !JPlayerDataManager::IsNull();
        JPop::Instance()->PopWindow({.message = "Thank you"});
    });
    pop.PopInput({});
    pop.PopWindow({.canNotCloseWithOtherPopWindow = true});
    pop.PopWaiting();
    pop.PopLoading();
    Step(3);
    Reset();
    Step(3);

    EXPECT_TRUE(hadPlayer);
    EXPECT_FALSE(JPop::Instance()->IsPopWindowShow() || CompGUIPop::IsActivePop());
    EXPECT_TRUE(JTouchInput::Instance()->AllowUIInput() && JTouchInput::Instance()->AllowRayInput());
    // Going back and confirming quits the game, which works only if no left-over popup or lock
    // takes the input.
    Do("back\nadvance 0.5\nclick confirmButton\nadvance 0.5");
    EXPECT_TRUE(Application::IsQuitting());
}

}  // namespace
