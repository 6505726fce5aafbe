#include "client/DOduradira/Tasks/Task.h"

#include <thread>

#include "client/DOduradira/Tasks/Loggers.h"
#include "client/DOduradira/Tasks/TaskCompletionSource.h"
#include "client/reserve/kernel/EngineThreadDispatcher.h"
#include "engine/device/ThreadPool.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

std::exception_ptr Error(const char* text) { return std::make_exception_ptr(std::runtime_error(text)); }

std::vector<std::string> TextsOf(const std::optional<AggregateException>& errors) {
    std::vector<std::string> texts;
    for (const std::exception_ptr& error : errors.value_or(AggregateException({})).InnerExceptions) {
        try {
            std::rethrow_exception(error);
        } catch (const std::exception& caught) {
            texts.push_back(caught.what());
        }
    }
    return texts;
}

struct TaskTest : WorldTest {
    ~TaskTest() override { Task<>::SetLogger(nullptr); }
    static void Settle() { ASSERT_TRUE(ThreadPool::WaitUntilIdle(60)); }
};

TEST_F(TaskTest, EndsAsItsWorkDoes) {
    CancellationTokenSource source;
    source.Cancel();
    const Task<int> answered = Task<>::Run([] { return 42; });
    const Task<> canceled = Task<>::Run([token = source.Token()] { token.ThrowIfCancellationRequested(); });
    const Task<> unmoved = Task<>::Run([] {}, source.Token());
    const Task<> faulted = Task<>::Run([] { throw std::runtime_error("broken"); });
    Settle();

    EXPECT_EQ(answered.Result(), 42);
    EXPECT_TRUE(answered.IsCompleted() && unmoved.IsCompleted() && canceled.IsCanceled() && faulted.IsFaulted());
    EXPECT_FALSE(canceled.Exception());
    EXPECT_THAT(TextsOf(canceled.GetExceptions(true)), ElementsAre("Operation was canceled.", "Task was canceled"));
    EXPECT_THAT(TextsOf(faulted.Exception()), ElementsAre("broken"));
}

TEST_F(TaskTest, FinishesOnceAndRunsEachContinuationOnceWhoeverComesFirst) {
    constexpr int kRounds = 300;
    std::atomic<int> winners = 0, continued = 0;
    for (int round = 0; round < kRounds; ++round) {
        const TaskCompletionSource<std::string> source;
        const auto count = [&](const Task<std::string>& done) {
            continued += done.Result() == (done.IsCompleted() ? "won" : "");
        };
        source.Task.ContinueWith(count);
        ThreadPool::Run([&, source] { winners += source.TrySetResult("won"); });
        ThreadPool::Run([&, source] { winners += source.TrySetCanceled(); });
        ThreadPool::Run([count, source] { source.Task.ContinueWith(count); });
    }
    Settle();
    EXPECT_EQ(winners, kRounds);
    EXPECT_EQ(continued, 2 * kRounds);
}

TEST_F(TaskTest, ASourceRefusesNoErrorsAndASecondEnd) {
    const TaskCompletionSource<int> source;
    EXPECT_THAT([&] { source.SetExceptions({}); }, ThrowsMessage<std::invalid_argument>("There is no exceptions."));
    EXPECT_THAT(([&] { source.SetExceptions({Error("a"), nullptr}); }),
                ThrowsMessage<std::invalid_argument>("Exception is null."));
    source.SetUnwrappedException(std::make_exception_ptr(AggregateException({Error("a"), Error("b")})));
    EXPECT_THAT([&] { source.SetResult(1); }, ThrowsMessage<std::logic_error>("Task is already completed."));
    EXPECT_THAT(TextsOf(source.Task.Exception()), ElementsAre("a", "b"));
    EXPECT_EQ(source.Task.Result(), 0);
}

TEST_F(TaskTest, ThenWaitsOnlyForAnInnerTaskWithAResult) {
    const TaskCompletionSource<int> first, inner;
    const Task<> never;
    const Task<int> doubled = first.Task.Then([](int number) { return 2 * number; });
    const Task<int> chained = doubled.Then([inner](int) { return inner.Task; });
    const Task<> dropped = doubled.Then([never](int) { return never; });
    const Task<Task<>> kept = dropped.Then([never](int, int) { return never; }, 1, 2);
    const Task<bool> judged = chained.ContinueWithNewResult([](const Task<int>& done) { return done.Result() == 7; });
    const Task<int> prepared = chained.ContinueWithNewResult(Task<int>([] { return 5; }));

    first.SetResult(21);
    Settle();
    EXPECT_EQ(doubled.Result(), 42);
    EXPECT_EQ(kept.Result(), never);
    EXPECT_FALSE(chained.IsDone() || prepared.IsDone());

    inner.SetResult(7);
    Settle();
    EXPECT_TRUE(judged.Result());
    EXPECT_EQ(prepared.Result(), 5);
}

TEST_F(TaskTest, AChainPassesOnHowItHasFailed) {
    const Task<> start = Task<>::FromResult();
    const Task<int> canceled = start.Then([] { return Task<>::FromCancel<int>(); });
    const Task<int> faulted = start.Then([] { return Task<>::FromError<int>(Error("inner")); });
    const Task<int> unlaunched =
        Task<>::FromResult(1).Then([](int) -> Task<int> { throw std::runtime_error("launch"); });
    Settle();
    EXPECT_TRUE(canceled.IsCanceled());
    EXPECT_THAT(TextsOf(faulted.Exception()), ElementsAre("inner"));
    EXPECT_THAT(TextsOf(unlaunched.Exception()), ElementsAre("launch"));
}

TEST_F(TaskTest, TheDispatcherRunsWorkOnTheMainThreadAndStopsAtAnError) {
    EXPECT_THROW(EngineThreadDispatcher::Instance(), std::logic_error);
    Make<EngineThreadDispatcher>();
    const auto dispatcher = EngineThreadDispatcher::Instance()->Shared();
    std::string ran;
    dispatcher->BeginInvoke([&] { ran += "at once"; });
    std::thread([&] {
        dispatcher->BeginInvoke([&] { ran += ", first"; });
        dispatcher->BeginInvoke([] { throw std::runtime_error("broken"); });
    }).join();
    const Task<> handed = TaskExtensions::ThenInvoke(Task<>::FromResult(std::string(", last")), dispatcher,
                                                     [&](const auto& done) { ran += done.Result(); });
    Settle();
    EXPECT_TRUE(handed.IsCompleted());
    EXPECT_EQ(ran, "at once");

    HeardLog log;
    Step();
    EXPECT_EQ(ran, "at once, first");
    Step();
    EXPECT_EQ(ran, "at once, first, last");
}

TEST_F(TaskTest, TheEngineLoggerTellsOfFaultsInTheNextFrame) {
    Task<>::SetLogger(std::make_shared<EngineLogger>(Make<EngineThreadDispatcher>()->Shared()));
    Task<>::Run([] { throw NotLoggedException("quiet"); });
    Task<>::Run([] { throw TaskCanceledException(); });
    Task<>::Run([] { throw std::runtime_error("loud"); });
    Settle();
    HeardLog log;
    Step(3);
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("loud")));
}

TEST_F(TaskTest, ALoggerThatFailsLeavesNoTaskRunning) {
    const auto asleep = GameObject::CreateAsleep("asleep")->AddComponent<EngineThreadDispatcher>();
    Task<>::SetLogger(std::make_shared<EngineLogger>(asleep->Shared()));
    HeardLog log;
    const Task<> task = Task<>::Run([] { throw std::runtime_error("broken"); });
    Settle();
    EXPECT_TRUE(task.IsFaulted());
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("Engine thread is null")));
}

}  // namespace
