/*
 * Checks which messages reach listeners and that listeners cannot upset the logging, whether they
 * log, throw or leave during a call or come and go beside another thread. A HeardLog collects the
 * messages for comparison.
 */
#include "engine/base/Log.h"

#include <atomic>
#include <thread>

#include <gmock/gmock.h>

#include "tests/support/HeardLog.h"

namespace {

using testing::ElementsAre;

TEST(Log, TheFilterLetsMoreSevereTypesAndExceptionsPass) {
    HeardLog log;
    Log::SetFilter(LogType::Error);
    Log::Info("a"), Log::Warning("b"), Log::Error("c"), Log::Write(LogType::Exception, "d");
    Log::SetEnabled(false);
    Log::Error("e");
    EXPECT_THAT(log.Take(), ElementsAre("c", "d"));
}

TEST(Log, AListenerMayLogThrowAndLeave) {
    // On "a" it logs, removes itself and throws, all in one call. The other listener must hear
    // neither the echo nor the error, and still get "b".
    struct Unruly : LogListener {
        void OnLog(LogType, std::string_view) override {
            Log::Info("echo");
            Log::RemoveListener(*this);
            throw std::runtime_error("unruly");
        }
    } unruly;
    Log::AddListener(unruly);
    HeardLog log;
    Log::Info("a"), Log::Info("b");
    EXPECT_THAT(log.Take(), ElementsAre("a", "b"));
}

TEST(Log, ListenersComeAndGoWhileOtherThreadsLog) {
    std::atomic<bool> isDone = false;
    std::jthread chatter([&] {
        while (!isDone) Log::Info("chat");
    });
    for (int i = 0; i < 200; ++i) {
        const auto log = std::make_unique<HeardLog>();
        // Every 50th listener stays until it has heard something, so that some surely live while
        // the chatter runs.
        if (i % 50 == 0) {
            while (log->Take().empty()) std::this_thread::yield();
        }
    }
    isDone = true;
}

}  // namespace
