/*
 * Checks that forcing the log alive works from the worst state, disabled and filtered, and can be
 * repeated.
 */
#include "client/reserve/util/EngineLogRestore.h"

#include <gmock/gmock.h>

TEST(EngineLogRestore, ArmsASilencedLogAndWrapsItsHandlerOnce) {
    struct Lines : LogHandler, std::vector<std::string> {
        void Write(LogType, std::string_view text) override { emplace_back(text); }
    };
    const auto lines = std::make_shared<Lines>();
    const auto usual = Log::Handler();
    Log::SetHandler(lines);
    Log::SetEnabled(false);
    Log::SetFilter(LogType::Error);

    EngineLogRestore::ForceConsoleAlive();
    const auto wrapper = Log::Handler();
    EngineLogRestore::ForceConsoleAlive();

    EXPECT_TRUE(wrapper != lines && Log::Handler() == wrapper);
    // The second call writes one more line, not two, so the wrapper was not wrapped again.
    EXPECT_THAT(*lines, testing::ElementsAre("[LoggerGuard] armed", "[LoggerGuard] armed"));
    // The handler is global and would outlive this test.
    Log::SetHandler(usual);
}
