/*
 * Follows an error from the log to the panel and on to the viewer. Nothing is shown until
 * EnableEvent() is called, and warnings and asserts do not count as errors even then.
 */
#include "client/DOduradira/Pop/JPopErrorLog.h"

#include <thread>

#include "tests/DOduradira/Pop/PopTest.h"
#include "tests/support/HeardLog.h"

using JPopErrorLogTest = PopTest;

TEST_F(JPopErrorLogTest, ShowsTheLatestErrorOfAnyThreadOnlyToDevelopers) {
    HeardLog log;
    Log::Error("for nobody");
    Do("advance 0.1\nexpect no errorLogText");

    Scene::FindComponent<JPopErrorLog>()->EnableEvent();
    Log::Warning("harmless");
    Log::Write(LogType::Assert, "doubtful");
    Do("advance 0.1\nexpect no errorLogText");

    // Locks touches for the rest of the test, yet the panel's button must work.
    Pop().PopWaiting();
    Log::Error("first");
    // Joined at once, so this error is surely the later one when the panel is drawn.
    std::thread([] { Log::Write(LogType::Exception, "BattleDragon.OnFrame: Label was destroyed"); }).join();
    Do("advance 0.1\nexpect errorLogText.text ~ BattleDragon");
    Photograph("error-panel");
    Do("click showLogButton\nexpect no errorLogText\nexpect logText.text ~ BattleDragon");
    EXPECT_FALSE(Touches().AllowUIInput());
    Pop().PopWaitingClose();
    Photograph("error-viewer");
    Do("click logObj/closeButton\nexpect no logText");
}
