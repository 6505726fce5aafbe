/*
 * Exercises WaitForSignal with routines started on a bare component. Wait hands back a handle that
 * reads true while its routine runs. The tests raise signals, let time pass where it matters, and
 * then look at the handle and at which kind of signal was used up.
 */
#include "client/DOduradira/Util/WaitForSignal.h"

#include "tests/support/WorldTest.h"

namespace {

class SignalWaiter : public Component {
    FIELDS(SignalWaiter);
};
COMPONENT(SignalWaiter);

struct WaitForSignalTest : WorldTest {
    RoutineHandle Wait(float timeout, bool reset) {
        return Make<SignalWaiter>()->StartRoutine(signal.Wait(timeout, reset));
    }
    WaitForSignal signal;
};

TEST_F(WaitForSignalTest, UsesUpTheLatestPendingSignalAtOnce) {
    signal.FalseSignal();
    signal.Signal();
    EXPECT_FALSE(Wait(5, false));
    EXPECT_TRUE(signal.WasTrueSignal());
    EXPECT_FALSE(signal.HasSignal());
}

TEST_F(WaitForSignalTest, AfterAResetItWaitsForTheNextOneHoweverLong) {
    signal.TrueSignal();
    const RoutineHandle waiting = Wait(0, true);
    Advance(10);
    EXPECT_TRUE(waiting);
    signal.FalseSignal();
    Step();
    EXPECT_FALSE(waiting);
    EXPECT_TRUE(signal.WasFalseSignal());
}

TEST_F(WaitForSignalTest, TimesOutOnlyBeyondItsGameTime) {
    signal.Signal();
    // Uses up the signal just raised; otherwise the next wait would end at once.
    Wait(0, false);
    const RoutineHandle waiting = Wait(1, false);
    // Five seconds at speed 0 add no game time, and the next step reaches exactly 1, which is not
    // yet beyond the timeout.
    Time::SetSpeed(0);
    world.Step(5);
    Time::SetSpeed(1);
    world.Step(1);
    EXPECT_TRUE(waiting);
    Step();
    EXPECT_FALSE(waiting);
    EXPECT_FALSE(signal.WasTrueSignal() || signal.WasFalseSignal());
}

}  // namespace
