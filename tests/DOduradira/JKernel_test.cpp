/*
 * Runs the kernel through start, reset, pause, low memory and quitting, and through launches that
 * fail. Most tests call StartServices() and then act on the live kernel, while the launch tests
 * load the Launch scene and let a ScriptedReporter decide how its dependency check ends. Pauses
 * are gathered in a list by a listener, so that their order can be compared. A reset or a quit
 * takes several frames, which is why the tests step or wait before they look.
 */
#include "client/DOduradira/JKernel.h"

#include "client/DOduradira/QvrnLaunchAppWorker.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "client/game/main/JAction.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Frames.h"
#include "tests/Game.h"
#include "tests/support/HeardLog.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Stands in for the crash reporter as long as it lives, through its replacement member. The launch
// waits for check, so a test can complete it, fail it or leave it open.
struct ScriptedReporter final : CrashReporter {
    Task<int32_t> CheckAndFixDependencies() override { return check.Task; }
    void ReportUncaughtExceptionsAsFatal() override { isReporting = true; }

    TaskCompletionSource<int32_t> check;
    bool isReporting = false;
    // Declared last, so that check and isReporting are ready before the reporter can be reached,
    // and still there when it is taken out again.
    Replacement<CrashReporter> replacement{*this};
};

class Kernel : public GameTest {
protected:
    static JKernel& Live() { return *JKernel::Instance(); }

    // Gives the class names in the order in which the components are found below the kernel, which
    // the first test compares with the order of creation.
    static std::vector<std::string> ServiceNames() {
        std::vector<std::string> names;
        for (const auto& service : Live().Object().GetComponentsInChildren<JCoreSingletonBase>()) {
            names.emplace_back(service->Class().Name());
        }
        return names;
    }

    void HearPauses() {
        Live().OnPauseApp.Add(JKernel::Instance(), [this](bool isPaused) { pauses.push_back(isPaused); });
    }

    // Needs HearPauses() beforehand. The game is told of a pause, has two more frames to act on
    // it, and the application quits in the third.
    void ExpectToQuitInThreeFrames() {
        Step(2);
        EXPECT_THAT(pauses, ElementsAre(true));
        EXPECT_FALSE(Application::IsQuitting() || Live().IsApplicationPausing());
        Step();
        EXPECT_TRUE(Application::IsQuitting());
    }

    // The log is heard from before the scene loads, and must hold a single entry that contains the
    // reason. The window itself speaks in general words and offers quitting.
    void ExpectFailureWindow(const std::string& reason) {
        HeardLog log;
        Do("load Launch\nadvance 0.2\nbackground 30\nwait within 1 StartUpFailure/window/quitButton");
        EXPECT_THAT(log.Take(), ElementsAre(HasSubstr(reason)));
        EXPECT_FALSE(Live().IsInitDone());
        Do("expect message.text ~ could not start\nclick quitButton");
        EXPECT_TRUE(Application::IsQuitting());
    }

    std::vector<bool> pauses;
};

TEST_F(Kernel, MakesItsServicesInOrderAndAgainAtAReset) {
    StartServices();
    const std::vector<std::string> names = ServiceNames();
    EXPECT_THAT(names, ElementsAre("FacebookService", "JAction", "JFont", "JCurve", "JTimer", "JStepController",
                                   "JPool", "JTween", "JTouchInput", "JCamera", "JInGameGUICanvas", "JResources",
                                   "JPop", "JAudio", "JLocalNotification", "JScreenCapture", "JGameServer",
                                   "JAnalytics", "JMarketPlatform", "JOrlixIAP"));
    const auto services = Live().Object().GetComponentsInChildren<JCoreSingletonBase>();
    const Ref<GameObject> hud = GameObject::Create("hud");
    // Keeps hud through both scene loads, but not through ResetAll(). A null object must be borne
    // as well.
    Live().DontDestroyOnLoad(hud);
    Live().DontDestroyOnLoad(nullptr);
    Do("load EmptyScene\nload JGameStarter");
    EXPECT_TRUE(hud);
    LogIn();
    world.SetPaused(true);
    world.SetPaused(false);
    // Shrinks the window to 640, yet the original width must still be 1280 after the reset.
    Draw::Open(640, 360);

    Live().ResetAll();
    Reset();
    std::vector<std::string> kept;
    for (const auto& service : services) {
        if (service) kept.emplace_back(service->Class().Name());
    }
    // These four outlive the reset and the others are made anew. The full list is therefore
    // compared without its order.
    EXPECT_THAT(kept, ElementsAre("FacebookService", "JAction", "JLocalNotification", "JScreenCapture"));
    EXPECT_THAT(ServiceNames(), testing::UnorderedElementsAreArray(names));
    EXPECT_TRUE(!hud && JPlayerDataManager::IsNull() && !JTableManager::IsNull() && !Live().IsApplicationPausing());
    EXPECT_EQ(JKernel::Screen().OriginalScreenWidth, 1280);
}

TEST_F(Kernel, AsksBeforeItResetsOrQuits) {
    StartServices();
    HearPauses();
    const Ref<JTimer> timer = JTimer::Instance();
    // With true the player is asked first. Declining with subButton must leave the old timer
    // alive.
    Live().ResetAll(true);
    Do("advance 0.5\nclick subButton\nadvance 1");
    EXPECT_TRUE(timer && Time::Speed() == 0);

    Live().ResetAll(true);
    Do("advance 0.5\nclick confirmButton\nwait scene EmptyScene\nwait scene JGameStarter");
    EXPECT_FALSE(timer);

    Live().GameQuitPopWindow();
    Do("advance 0.5\nclick confirmButton");
    // The pause is told some frames after the click, so this steps until it is heard, at most 50
    // times. The three frames are counted from there.
    for (int frame = 0; frame < 50 && pauses.empty(); ++frame) Step();
    ExpectToQuitInThreeFrames();
}

TEST_F(Kernel, LeavesTheGameTimeToReportWhenItsWindowIsClosed) {
    StartServices();
    HearPauses();
    Close(world);
    ExpectToQuitInThreeFrames();
}

TEST_F(Kernel, TheCrashWindowKeepsItsReasonToItselfAndResetsUnanswered) {
    StartServices();
    const Ref<JTimer> timer = JTimer::Instance();
    // The text passed here must not reach the player, who sees the general message from the table.
    // The quit window asked for next must not take the place of this one.
    Live().GameCrash("inner trouble");
    Live().GameQuitPopWindow();
    Do("advance 0.5\nexpect messageText.text = " + Text(StringId::Str_System_Server_Error_RestartGame));
    world.Step(119);
    // Nobody answers. The timer outlives the long wait and these frames, and goes within the next
    // second, when the window resets by itself.
    Step(20);
    EXPECT_TRUE(timer);
    Advance(1);
    EXPECT_FALSE(timer);
}

TEST_F(Kernel, TellsOfAResumeOnlyAfterAMainScene) {
    StartServices();
    HearPauses();
    // While a label is set, a trip to the background is not told, so the list below begins with
    // the two later trips.
    Live().Add_DisallowOnApplicationPauseLabel("OrlixInit");
    Do("background 5");
    EXPECT_FALSE(Live().IsApplicationPausing());
    Live().Remove_DisallowOnApplicationPauseLabel("OrlixInit");

    ServerTime("2025-03-01");
    Do("background 5\nbackground 5");
    // Two pauses without a resume between them, as no main scene has been there yet. The flag must
    // be down all the same.
    EXPECT_THAT(pauses, ElementsAre(true, true));
    EXPECT_FALSE(Live().IsApplicationPausing()) << "or no day would turn in the game that he goes on to";
    EXPECT_EQ(Live().ApplicationPausedTime(), DateTime(2025, 3, 1));

    // From here on a resume follows its pause, which adds true, false to the list, and once more
    // after Reset().
    BuildObject("Main : CompGameMain off");
    Do("background 5");
    Reset();
    Do("background 5");
    EXPECT_THAT(pauses, ElementsAre(true, true, true, false, true, false));
    EXPECT_FALSE(Live().IsApplicationPausing());
}

TEST_F(Kernel, DropsThePoolsOfTheStageBeforeWhenMemoryIsLow) {
    JKernel::RunOnStart();
    // Comes before the services are made, so the handler must do without a pool.
    Do("lowmemory");
    StartServices();
    for (const char* label : {JPool::Label_Previous, JPool::Label_Current}) {
        JPool::Instance()->Create_Pool(Make<JPoolObject>(label), 1, {}, label);
    }
    const Picture unused = Draw::Load("icon/gold", 32);
    // Of the two pools the one labelled as previous goes and the current one stays. The picture is
    // released although this test still holds its handle.
    Do("advance 0.1\nlowmemory\nadvance 0.1");
    EXPECT_TRUE(JPool::Instance()->IsPoolExists("Current") && !JPool::Instance()->IsPoolExists("Previous"));
    EXPECT_FALSE(unused);
}

TEST_F(Kernel, WaitsForTheCrashReporterAndGoesOnWithoutIt) {
    ScriptedReporter reporter;
    Content::Put("scenes/JGameStarter.txt", "NoTitle");
    // The check is still open, so a second later no service has been made.
    Do("load Launch\nadvance 1");
    EXPECT_TRUE(JAction::IsNull());
    HeardLog log;
    // The number is logged and the game starts anyway, without the reporting being switched on.
    reporter.check.SetResult(4);
    Do("wait scene JGameStarter");
    EXPECT_THAT(log.Take(), testing::Contains(HasSubstr("dependencies: 4")));
    EXPECT_FALSE(reporter.isReporting);
}

TEST_F(Kernel, SaysSoWhenTheLaunchFails) {
    ScriptedReporter reporter;
    // The text of the exception must follow the kernel's own line in the same log entry.
    reporter.check.SetException(std::make_exception_ptr(std::runtime_error("no services")));
    ExpectFailureWindow("[JKernel] Qvrn 초기화 실패\nno services");
}

TEST_F(Kernel, SaysSoWhenTheLaunchNeverEnds) {
    // Its check is never completed, so the launch has to give up waiting by itself.
    const ScriptedReporter reporter;
    ExpectFailureWindow("has not answered");
}

TEST_F(Kernel, SaysSoWithoutADataFolder) {
    // "file" is a plain file, so no folder can be made below it.
    device.dataFolder.Put("file", "");
    Application::Info().dataFolder = device.dataFolder.Path() + "/file/folder";
    ExpectFailureWindow("데이터 경로");
    SavePicture("start_up_failure");
}

}  // namespace
