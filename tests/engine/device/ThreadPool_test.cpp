#include "engine/device/ThreadPool.h"

#include <latch>

#include <gmock/gmock.h>

#include "tests/support/HeardLog.h"

namespace {

TEST(ThreadPool, WorkMayWaitForOtherWorkAndMayFail) {
    HeardLog log;
    std::latch allRun(12);
    ThreadPool::Run([] { throw std::runtime_error("tired"); });
    for (int i = 0; i < 12; ++i) ThreadPool::Run([&] { allRun.arrive_and_wait(); });
    ASSERT_TRUE(ThreadPool::WaitUntilIdle(10));
    EXPECT_THAT(log.Take(), testing::ElementsAre("ThreadPool: tired"));
}

}  // namespace
