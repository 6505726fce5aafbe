#include <cstdio>

#include <gmock/gmock.h>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JSystemString.h"
#include "client/DOduradira/JTableManager.h"
#include "client/game/settings/UserSettings.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/values/Random.h"
#include "tests/support/HeardLog.h"
#include "tests/support/OnlyLoopback.h"
#include "tests/support/TestDevice.h"

namespace {

/// The engine logs errors and goes on, so a test would pass over them.
class FailOnErrors final : public LogListener {
    void OnLog(LogType type, std::string_view text) override {
        if (type == LogType::Log || type == LogType::Warning || HeardLog::IsAnyListening()) return;
        ADD_FAILURE() << "The log says: " << text;
    }
};

/// No test inherits anything from the one before.
class CleanStart final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        Random::Shared() = Random(0);
        Log::SetEnabled(true);
        Log::SetFilter(LogType::Log);
        Log::SetHandler(nullptr);
        Content::Reset();
        JPlayerDataManager::Clear();
        JTableManager::Clear();
        DOduradiraConfig::Clear();
        JSystemString::Clear();
        UserSettings::audioSetting.Unload();
        _device.emplace();
    }

    void OnTestEnd(const testing::TestInfo&) override {
        Draw::Close();
        _device.reset();
    }

    std::optional<TestDevice> _device;  // so that no test can reach the user's files
};

}  // namespace

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new CleanStart);
    OnlyLoopback onlyLoopback;
    FailOnErrors failOnErrors;
    Log::AddListener(failOnErrors);
    const int result = RUN_ALL_TESTS();
    Log::RemoveListener(failOnErrors);
    if (testing::UnitTest::GetInstance()->test_to_run_count() > 0) return result;
    std::fputs("No test has such a name.\n", stderr);  // a slip in a filter must not look like success
    return 1;
}
