#include "client/DOduradira/Services/JSuddenPopTrigger.h"

#include "client/DOduradira/Pop/JPop.h"
#include "tests/Game.h"
#include "tests/support/HeardLog.h"

namespace {

class JSuddenPopTriggerTest : public GameTest {
protected:
    JSuddenPopTriggerTest() {
        StartServices();
        LogIn();
        trigger = JSuddenPopTrigger::Create();
    }
    void Add(std::string id) {
        trigger->Add(id, {trigger, [this, id] { opened += id; }});
    }

    Ref<JSuddenPopTrigger> trigger;
    std::string opened;
};

TEST_F(JSuddenPopTriggerTest, OpensOneAtATimeFromTheEleventhQuietFrameOn) {
    Add("a"), Add("b");
    Step(4);
    JPop::Instance()->PopWaiting();
    Step(20);
    JPop::Instance()->PopWaitingClose(true);
    Step(10);
    EXPECT_EQ(opened, "");
    Step(1);
    EXPECT_EQ(opened, "a");

    Step(20);
    Add("a");
    Step();
    trigger->Done("a");
    Step();
    EXPECT_EQ(opened, "aab");
}

TEST_F(JSuddenPopTriggerTest, ALabelHoldsAllBackButABrokenPopupDoesNot) {
    HeardLog log;
    trigger->Add("broken", [] { throw std::runtime_error("no such offer"); });
    trigger->Add("orphan", nullptr);
    Add("a");
    trigger->Add_DisallowLabel(JSuddenPopTrigger::EnterGameNotYet);
    Step(20);
    EXPECT_EQ(trigger->SuddenPopAddedCount(), 3);

    trigger->Remove_AllDisallowLabel();
    Step(13);
    EXPECT_EQ(opened, "a");
    EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("no such offer")));
}

TEST_F(JSuddenPopTriggerTest, NothingThatWasKeptForTheSessionOutlastsAReset) {
    Add("a");
    const Ref<GameObject> kept = BuildObject("JDontDestroyOnload");
    Do("load EmptyScene\nload JGameStarter");
    EXPECT_TRUE(kept);

    Reset();
    EXPECT_FALSE(kept);
    EXPECT_EQ(JSuddenPopTrigger::Create()->SuddenPopAddedCount(), 0);
}

}  // namespace
