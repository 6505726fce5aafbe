/*
 * Checks how routines, coroutines run by a component, wait, end and report errors. What happens is
 * gathered in the string trace: routines add words, Runner adds "disabled", and SaysGoodbye adds
 * "~" when a routine's locals are destroyed. So one string shows the order of events and also
 * whether a stopped routine was cleaned up. A plain Step lasts 0.02 seconds, which turns the times
 * below into frames.
 */
#include "tests/support/Allocations.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

std::string trace;

// As a local of a routine it marks the end of that routine, whether it ran through or was stopped
// in a wait.
struct SaysGoodbye {
    ~SaysGoodbye() { trace += "~"; }
};

class Runner : public Component {
public:
    void OnDisable() override { trace += "disabled"; }

    // The word is taken by value, because the routine lives on after the call that made it.
    Routine CR_Say(std::string word, double after) {
        const SaysGoodbye local;
        co_await Seconds(after);
        trace += word;
    }
    Routine CR_Fail() {
        co_await NextFrame();
        throw std::runtime_error("tripped");
    }
    Routine CR_Outer() { co_await CR_Fail(); }
    Routine CR_Hide() {
        Object().SetActive(false);
        trace += " hidden";
        co_return;
    }
    Routine CR_Nothing() { co_return; }

    FIELDS(Runner);
};
COMPONENT(Runner);

class Routines : public WorldTest {
protected:
    Routines() { trace.clear(); }

    /// How many frames this wait takes.
    template <class MakeWait> int FramesOf(MakeWait makeWait) {
        const int start = Time::Frame();
        // The body runs at once up to its first wait, so a wait that is already over leaves an
        // empty handle and gives 0 frames. The limit of 100 ends the loop for a wait that never
        // comes.
        const RoutineHandle waiting = runner->StartRoutine([&]() -> Routine { co_await makeWait(); });
        while (waiting && Time::Frame() < start + 100) Step();
        return Time::Frame() - start;
    }

    Ref<Runner> runner = Make<Runner>();
};

TEST_F(Routines, WaitsTakeTheirFrames) {
    // Anything with an IsDone can be awaited, and this one is done four frames after it was made.
    struct Download {
        int end = Time::Frame() + 4;
        bool IsDone() const { return Time::Frame() >= end; }
    };
    EXPECT_EQ(FramesOf(NextFrame), 1);
    EXPECT_EQ(FramesOf(EndOfFrame), 1);
    EXPECT_EQ(FramesOf([] { return Seconds(0); }), 1);
    // 0.4f is slightly more than 0.4, and still this must not cost a 21st frame.
    EXPECT_EQ(FramesOf([] { return Seconds(0.4f); }), 20);
    EXPECT_EQ(FramesOf([] { return Until([] { return true; }); }), 0);
    EXPECT_EQ(FramesOf([] { return Download(); }), 4);
    Time::SetSpeed(2);
    EXPECT_EQ(FramesOf([] { return Seconds(0.4); }), 10);
    // At speed 0 game time stands still, so Seconds runs into the limit of 100, while real time
    // and frames go on.
    Time::SetSpeed(0);
    EXPECT_EQ(FramesOf([] { return Seconds(0.4); }), 100);
    EXPECT_EQ(FramesOf([] { return RealSeconds(0.4); }), 20);
    EXPECT_EQ(FramesOf(NextFrame), 1);
}

TEST_F(Routines, UntilGivesItsResultOrTellsOfTheTimeOut) {
    runner->StartRoutine([]() -> Routine {
        // The second function gives the value of the wait once the first one is true.
        trace += co_await Until([] { return Time::Frame() == 2; }, [] { return std::string("result "); });
        trace += co_await UntilOrTimeOut([] { return Time::Frame() == 4; }, 1) ? "came " : "late ";
        // The condition never holds, so the wait gives false after 0.1 seconds.
        trace += co_await UntilOrTimeOut([] { return false; }, 0.1) ? "came" : "late";
    });
    Advance(0.3);
    EXPECT_EQ(trace, "result came late");
}

TEST_F(Routines, TimesThatFallIntoOneFrameComeInTheirOrder) {
    runner->StartRoutine(runner->CR_Say("c", 0.9));
    runner->StartRoutine(runner->CR_Say("a", 0.3));
    runner->StartRoutine(runner->CR_Say("b", 0.3));
    // One long step makes all three due in the same frame. They come by due time, and a and b,
    // which are equal, in the order in which they were started.
    world.Step(1);
    EXPECT_EQ(trace, "a~b~c~");
}

TEST_F(Routines, EndWithTheirComponentBeforeItsOnDisable) {
    const RoutineHandle handle = runner->StartRoutine(runner->CR_Say("never", 0.1));
    runner->SetEnabled(false);
    EXPECT_FALSE(handle);

    HeardLog log;
    // Starting on a disabled component is no exception but an empty handle and a line in the log.
    EXPECT_FALSE(runner->StartRoutine(runner->CR_Nothing()));
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("Runner.CR_Nothing was not started")));
    runner->SetEnabled(true);
    Advance(0.2);
    // The "~" stands first: the waiting routine and its locals are gone before OnDisable runs.
    // Enabling again does not bring it back.
    EXPECT_EQ(trace, "~disabled");
}

TEST_F(Routines, StoppedAtWorkGoesOnToItsNextWait) {
    runner->StartRoutine([this]() -> Routine {
        const SaysGoodbye local;
        // CR_Hide disables the component that runs this very routine. Code that is running can't
        // be cut off, so both go on until NextFrame, and there the locals are destroyed: "~" comes
        // last here.
        co_await runner->CR_Hide();
        trace += " answered";
        co_await NextFrame();
        trace += " too far";
    });
    Step(2);
    EXPECT_EQ(trace, "disabled hidden answered~");
}

TEST_F(Routines, AQuestionMayStopItsOwnRoutine) {
    runner->StartRoutine([this]() -> Routine {
        const SaysGoodbye local;
        // The condition stops the routine that is asking it and then answers true. The answer no
        // longer counts, and the routine does not go on.
        co_await Until([&] { return Time::Frame() == 2 && (runner->StopAllRoutines(), true); });
        trace += "too far";
    });
    Step(3);
    EXPECT_EQ(trace, "~");
}

TEST_F(Routines, StopByNameLeavesTheOthers) {
    runner->StartRoutine(runner->CR_Say("a", 0.1));
    const RoutineHandle other = runner->StartRoutine([]() -> Routine { co_await Seconds(1); });
    runner->StartRoutine(runner->CR_Say("b", 0.1));
    // Stops both routines made by CR_Say, each of which leaves a "~". The lambda has another name
    // and stays.
    runner->StopRoutines("CR_Say");
    Advance(0.2);
    EXPECT_EQ(trace, "~~");
    EXPECT_TRUE(other);
}

TEST_F(Routines, ErrorsReachTheAwaitingRoutineOrTheLog) {
    HeardLog log;
    // The error of CR_Fail passes through the co_await into CR_Outer. Nothing catches it there, so
    // the log names CR_Outer, the routine that was started.
    runner->StartRoutine(runner->CR_Outer());
    runner->StartRoutine([]() -> Routine {
        try {
            // The frame is asked first, so that the empty Ref is not touched until the step. What
            // the condition throws comes out of the co_await, where the catch receives it, and
            // nothing is logged.
            co_await Until([] { return Time::Frame() > 0 && Ref<Runner>()->IsRunning(); });
        } catch (const MissingObject& error) {
            trace += error.what();
        }
    });
    Step();
    EXPECT_THAT(log.Take(), ElementsAre("Runner.CR_Outer: tripped"));
    EXPECT_EQ(trace, "Runner is not set");
}

TEST_F(Routines, AHandleIsAwaitedUntilTheFrameInWhichItEndsHowever) {
    const Ref<Runner> other = Make<Runner>();
    const RoutineHandle waiting =
        runner->StartRoutine([other]() -> Routine { co_await other->StartRoutine(other->CR_Say("never", 9)); });
    // Destroys the component whose routine is awaited. The handle then counts as ended, and the
    // waiting routine finishes in the same step.
    Destroy(other->Object());
    Step();
    EXPECT_FALSE(waiting);
}

TEST_F(Routines, AMethodOfADestroyedComponentCountsAsEnded) {
    const Ref<Runner> other = Make<Runner>();
    runner->StartRoutine([other]() -> Routine {
        co_await other->CR_Say("never", 9);
        trace += "on";
    });
    // A method of other, but run by runner, so it is not stopped when other is disabled.
    const RoutineHandle borrowed = runner->StartRoutine(other->CR_Say("never", 9));
    DestroyNow(other->Object());
    Step();
    // First other's OnDisable, then the "~" of the awaited method, whose caller goes on, and last
    // the "~" of the borrowed one.
    EXPECT_EQ(trace, "disabled~on~");
    EXPECT_FALSE(borrowed);
}

TEST_F(Routines, ALambdaKeepsItsCapturesUnlessItWasCalled) {
    const Callback<int> handler(runner, [word = std::string(30, 'x')](int count) -> Routine {
        co_await NextFrame();
        trace += word.substr(0, size_t(count));
    });
    // The called copy of the handler is gone at the end of this line, but the routine reads its
    // captured word a frame later, so the routine must hold the captures itself.
    Callback<int>{handler}(3);
    Step();
    EXPECT_EQ(trace, "xxx");
    // Called on the spot, the lambda is a temporary that would be gone before its routine, which
    // is why this is refused.
    EXPECT_THROW(runner->StartRoutine([]() -> Routine { co_return; }()), std::logic_error);
}

TEST_F(Routines, ManyInARowDoNotGrowTheStack) {
    // If each finished call resumed its caller from a deeper level, 200,000 of them would overflow
    // the stack. None of them waits, so the whole routine is over when StartRoutine returns.
    EXPECT_FALSE(runner->StartRoutine([this]() -> Routine {
        for (int i = 0; i < 200'000; ++i) co_await runner->CR_Nothing();
    }));
}

TEST_F(Routines, StartingWaitingAndStoppingAllocateNothingOnceWarm) {
    runner->StartRoutine([this]() -> Routine {
        for (;;) {
            runner->StartRoutine(runner->CR_Say("", 1e9)).Stop();
            co_await runner->StartRoutine(runner->CR_Say("", 0.03));
            co_await EndOfFrame();
            // Each round adds two "~"; clearing keeps the string from growing, so it needs no new
            // memory while the allocations are counted.
            trace.clear();
        }
    });
    // These steps fill whatever is reused later, before the counting starts.
    Step(20);
    EXPECT_EQ(CountAllocations([&] { Step(500); }), 0);
}

}  // namespace
