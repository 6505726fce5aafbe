/*
 * Checks calls that wait for game time, for a frame or for the end of an animator's clip. The
 * tests step the world by hand and read the order of events from said, to which each callback made
 * by Say adds its letter. A call is held in a record that is used again after it has stopped, so
 * handles to it can go stale.
 */
#include "client/DOduradira/Util/Scene/DelayedCall.h"

#include "engine/motion/Animator.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

namespace {

struct DelayedCallTest : WorldTest {
    Callback<> Say(char letter) {
        return {owner, [this, letter] { said += letter; }};
    }

    Ref<GameObject> owner = GameObject::Create("owner");
    std::string said;
};

}  // namespace

TEST_F(DelayedCallTest, CallsOnceWhenItsGameTimeHasPassed) {
    DelayedCall::Call(0.05f, Say('b'));
    DelayedCall::CallOneFrame(Say('a'));
    // A dot closes each step: the frame call comes in the second step and the call after 0.05
    // seconds in the fourth.
    for (int frame = 0; frame < 5; ++frame) Step(), said += '.';
    EXPECT_EQ(said, ".a..b..");

    // With game time at rest even a frame call waits. Dispose then drops it, so c stays out when
    // time runs again.
    Time::SetSpeed(0);
    DelayedCall::CallOneFrame(Say('c'));
    Step(5);
    DelayedCall::Dispose();
    Time::SetSpeed(1);
    Step(5);
    EXPECT_EQ(said, ".a..b..");
}

TEST_F(DelayedCallTest, AnOldHandleCantStopALaterCall) {
    const Ref<DelayedCallObject> stopped = DelayedCall::CallOneFrame(Say('a'));
    const DelayedCallObject* record = stopped.Get();
    stopped->Stop();
    // The stopped record is used again at once, so the old Ref must notice, and stopping through
    // it must not touch b.
    EXPECT_EQ(DelayedCall::CallOneFrame(Say('b')).Get(), record);
    DelayedCall::Stop(stopped);
    Step(3);
    EXPECT_EQ(said, "b");
}

TEST_F(DelayedCallTest, CallbacksMayFailStopAndScheduleWithoutHoldingOthersUp) {
    HeardLog log;
    const auto earlier = DelayedCall::Call(1, Say('x'));
    DelayedCall::CallOneFrame([] { throw std::runtime_error("broken"); });
    DelayedCall::CallOneFrame({owner, [&] {
                                   earlier->Stop();
                                   // Scheduled from within a callback, b waits for the next step.
                                   DelayedCall::CallOneFrame(Say('b'));
                               }});
    DelayedCall::CallOneFrame(Say('a'));
    Step(2);
    EXPECT_EQ(said, "a");
    Step();
    EXPECT_EQ(said, "ab");
    Advance(2);
    EXPECT_EQ(said, "ab");
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("broken")));
}

TEST_F(DelayedCallTest, AClipIsOverWhenItEndsLoopsIsReplacedOrLosesItsAnimator) {
    const auto ending = Make<Animator>(), looping = Make<Animator>(), replaced = Make<Animator>(),
               lost = Make<Animator>();
    for (const auto& animator : {ending, replaced, lost}) animator->Play("open");
    // A looping clip counts as over after its first round, which takes twice as long at half
    // speed; hence o comes after e.
    looping->Play("open", {.speed = 0.5f, .times = kForever});
    DelayedCall::WaitComplete(looping, Say('o'));
    DelayedCall::WaitComplete(ending, "open", Say('e'));
    DelayedCall::WaitComplete(replaced, Say('r'));
    DelayedCall::WaitComplete(lost, Say('l'));
    Step(2);
    EXPECT_EQ(said, "");
    replaced->Play("close");
    // The callback hangs on owner, not on the animator, so it is still heard.
    DestroyNow(lost->Object());
    Step();
    EXPECT_EQ(said, "rl");
    Advance(0.4);
    EXPECT_EQ(said, "rle");
    Advance(0.4);
    EXPECT_EQ(said, "rleo");
}
