/*
 * Checks which log lines reach the server and when, and when LogUtil writes at all. Lines written
 * to the shared Log are gathered by the logger component, which uploads them while the world is
 * stepped; the subclass catches the payload there and parses it back. The LogUtil test reads what
 * was written from a HeardLog instead.
 */
#include "client/DOduradira/Util/Logging/RemoteLogger.h"

#include <thread>

#include "client/DOduradira/Util/Logging/LogUtil.h"
#include "engine/device/Application.h"
#include "engine/formats/Json.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

class OverheardRemoteLogger : public RemoteLogger {
public:
    std::vector<LogPayload> uploads;

    void Upload(std::string payload) override { EXPECT_TRUE(FromJson(payload, uploads.emplace_back())); }

    FIELDS(OverheardRemoteLogger);
};
COMPONENT(OverheardRemoteLogger);

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class RemoteLoggerTest : public WorldTest {
protected:
    HeardLog log;
    Ref<OverheardRemoteLogger> logger = Make<OverheardRemoteLogger>();
};

TEST_F(RemoteLoggerTest, AnErrorOfAnyThreadTakesTheLastLinesWithIt) {
    for (int line = 1; line <= 59; ++line) Log::Info(std::to_string(line));
    Log::Warning("passed over");
    Log::Write(LogType::Assert, "doubt");
    Step();
    EXPECT_THAT(logger->uploads, IsEmpty());

    // join ends the thread before the Step, so the error is surely there when the logger looks.
    std::thread([] { Log::Error("trouble"); }).join();
    Step();

    ASSERT_EQ(logger->uploads.size(), 1u);
    const std::vector<LogData>& lines = logger->uploads[0].logs;
    // Gathered are 59 infos, the assert and the error, 61 in all, since the warning is left out.
    // The last 50 are the error, the assert and 48 infos, which start at 12.
    ASSERT_EQ(lines.size(), 50u);
    EXPECT_THAT(lines[0], FieldsAre("Log", "12", "", "2025-01-15 12:00:00"));
    EXPECT_THAT(lines[48], FieldsAre("Assert", "doubt", "", testing::_));
    EXPECT_THAT(lines[49], FieldsAre("Error", "trouble", HasSubstr("tests+0x"), testing::_));
    EXPECT_THAT(lines[49].stackTrace, testing::Not(HasSubstr("/")));
}

// The same message is sent once. Uploads lie five seconds apart: second goes at once, while third
// comes two seconds later and must wait about three more. After ten uploads the logger is silent,
// though the loop adds twelve new messages to the three already sent.
TEST_F(RemoteLoggerTest, NoFloodOfErrorsFloodsTheServer) {
    Log::Error("again");
    Advance(6);
    Log::Error("again");
    Step();
    EXPECT_EQ(logger->uploads.size(), 1u);

    Log::Error("second");
    Advance(2);
    Log::Error("third");
    Advance(2.9);
    EXPECT_EQ(logger->uploads.size(), 2u);
    Advance(0.2);
    EXPECT_EQ(logger->uploads.size(), 3u);

    for (int error = 0; error < 12; ++error) {
        Log::Error(std::to_string(error));
        Advance(6);
    }
    EXPECT_EQ(logger->uploads.size(), 10u);
}

using LogUtilTest = WorldTest;

TEST_F(LogUtilTest, IsSilentInAPlayersClient) {
    HeardLog log;
    LogUtil::Log("unheard");
    LogUtil::Force(true);
    LogUtil::Log(1.5f);
    // An exception gives two lines, one that contains its text and one that is just the text.
    LogUtil::LogException(std::runtime_error("twice"));
    LogUtil::Force(false);
    LogUtil::LogError("unheard");
    EXPECT_THAT(log.Take(), ElementsAre("1.5", HasSubstr("twice"), "twice"));

    Application::Info().isDevelopmentBuild = true;
    EXPECT_TRUE(LogUtil::LogEnable());
    // A yes is remembered, so the changed flag counts only after ResetCachedEnable; the no from
    // before did not stick.
    Application::Info().isDevelopmentBuild = false;
    EXPECT_TRUE(LogUtil::LogEnable());
    LogUtil::ResetCachedEnable();
    EXPECT_FALSE(LogUtil::LogEnable());
}

}  // namespace
