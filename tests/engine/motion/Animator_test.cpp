#include <fmt/format.h>

#include "engine/Figure.h"
#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr char kClips[] = R"(
clip rest 1 loop
event 0.5 breath
root x 0:0 1:200/

clip bite 0.8 then rest
event 0.6 swallow
event 0 gape
event 0.2 hit
event 0.8 done

clip open 0.2
root wide 0:0.5 0.2:1/
lid turn 0:0 0.2:90/
lid y 0:0 0.2:-40/
lid alpha 0:1 0.2:0.5/

clip close 0.4
clip nod 0.1
when isOpen open close
when poke nod
when heat from 40 open close
)";

class ClipAudience : public Component {
public:
    std::vector<std::string> heard;

    void Hear(std::string_view what) { heard.emplace_back(what); }
    void Await(Playing playing, std::string name) { StartRoutine(CR_Await(playing, name)); }
    void AwaitEvent(Playing playing, std::string event) { StartRoutine(CR_AwaitEvent(playing, event)); }
    std::string Take() { return fmt::format("{}", fmt::join(std::exchange(heard, {}), ", ")); }

    FIELDS(ClipAudience);

private:
    Routine CR_Await(Playing playing, std::string name) { Hear(name + (co_await playing ? " ended" : " broken off")); }
    Routine CR_AwaitEvent(Playing playing, std::string event) {
        Hear(event + (co_await playing.Until(event) ? " came" : " never came"));
    }
};
COMPONENT(ClipAudience);

class AnimatorTest : public WorldTest {
protected:
    AnimatorTest() {
        Content::Put("clips/chest.txt", kClips);
        animator = MakeAnimator();
    }

    Ref<Animator> MakeAnimator(Ref<GameObject> parent = {}) {
        const Ref<Animator> made = Make<Animator>("chest", parent);
        made->clips = "chest";
        made->onEvent.Add(audience, &ClipAudience::Hear);
        made->onBegin.Add(audience, [this](std::string_view clip) { audience->Hear(fmt::format("<{}>", clip)); });
        return made;
    }

    void Pass(double seconds, int steps) {
        for (int i = 0; i < steps; ++i) world.Step(seconds / steps);
    }

    Ref<ClipAudience> audience = Make<ClipAudience>();
    Ref<Animator> animator;
};

TEST_F(AnimatorTest, TellsTheSameInTheSameOrderWhateverTheSteps) {
    for (const int steps : {1, 3, 150}) {
        const Playing bite = animator->Play("bite");
        audience->AwaitEvent(bite, "hit");
        audience->AwaitEvent(bite, "burp");
        audience->Await(bite, "bite");
        Pass(3, steps);
        EXPECT_EQ(audience->Take(),
                  "<bite>, gape, hit, hit came, swallow, done, burp never came, bite ended, <rest>, "
                  "breath, breath");
        EXPECT_EQ(animator->Clip(), "rest");
        EXPECT_NEAR(animator->Now().Time(), 0.2, 1e-4);

        audience->AwaitEvent(bite, "hit");
        EXPECT_EQ(audience->Take(), "hit came");
    }
}

TEST_F(AnimatorTest, WhatAHandlerStartsElsewhereBeginsAtTheMomentOfTheEvent) {
    const Ref<Animator> earlier = animator;
    animator = MakeAnimator();
    earlier->Play("rest");
    animator->onEvent.Add(audience, [&](std::string_view event) {
        if (event == "hit") earlier->Play("close");
    });
    animator->Play("bite");
    world.Step(0.55);
    EXPECT_EQ(audience->Take(), "<rest>, <bite>, gape, hit, <close>") << "and no breath, which was due later";
    EXPECT_NEAR(earlier->Now().Time(), 0.35, 1e-5);
}

TEST_F(AnimatorTest, WhateverEndsAClipIsToldAlsoToThoseInTheQueue) {
    const std::pair<std::function<void(Playing)>, const char*> cases[] = {
        {[&](Playing) { animator->Play("nod"); }, "next broken off, hit never came, bite broken off, <nod>"},
        {[&](Playing) { animator->Stop(); }, "next broken off, hit never came, bite broken off"},
        {[&](Playing) { animator->SetEnabled(false); }, "next broken off, hit never came, bite broken off"},
        {[&](Playing) { DestroyNow(animator->Object()); }, "next broken off, hit never came, bite broken off"},
        {[](Playing bite) { bite.Stop(); }, "hit never came, bite broken off, <close>"},
        {[](Playing bite) { bite.Finish(); }, "hit never came, bite ended, <close>"},
    };
    for (const auto& [end, told] : cases) {
        animator = MakeAnimator();
        const Playing bite = animator->Play("bite");
        audience->AwaitEvent(bite, "hit");
        audience->Await(bite, "bite");
        audience->Await(animator->Queue("close"), "next");
        Step();
        audience->Take();
        end(bite);
        Step();
        EXPECT_EQ(audience->Take(), told);
        audience->StopAllRoutines();
    }
}

TEST_F(AnimatorTest, AQueueHandsOverAtTheEndOfARoundOrAfterItsSeconds) {
    for (const int steps : {1, 190}) {
        audience->Await(animator->Play("rest"), "first");
        audience->Await(animator->Queue("rest", {.speed = 2}), "second");
        audience->Await(animator->Queue("nod", {.times = 2, .after = 1.2f}), "nod");
        const Playing dropped = animator->Queue("bite");
        const Playing last = animator->Queue("close", {.after = 1.5f});
        dropped.Stop();
        Pass(3.8, steps);
        EXPECT_EQ(audience->Take(),
                  "<rest>, breath, first ended, <rest>, breath, breath, second broken off, <nod>, "
                  "nod ended, <close>");
        EXPECT_NEAR(last.Time(), 0.1, 1e-4);
    }
}

TEST_F(AnimatorTest, AClipThatNobodyHasMadeEndsAndChangesNothingThatIsSeen) {
    animator->Play("rest");
    Advance(0.4);
    audience->Take();
    audience->Await(animator->Play("dance", {.times = kForever}), "dance");
    EXPECT_FALSE(animator->Has("dance"));

    Advance(0.28);
    EXPECT_EQ(audience->Take(), "<dance>");
    Advance(0.02);
    EXPECT_EQ(audience->Take(), "dance ended");
    EXPECT_EQ(animator->Clip(), "dance");
    Advance(0.1);
    EXPECT_NEAR(animator->Object().Position().x, 160 / 20, 1e-3);
}

TEST_F(AnimatorTest, MovesObjectsFromWhereTheyRestAndPutsThemBack) {
    animator = MakeAnimator(Make<Canvas>()->Object());
    const Ref<GameObject> deepLid = GameObject::Create("lid", GameObject::Create("box", animator->Object()));
    const Ref<GameObject> lid = GameObject::Create("lid", animator->Object());
    lid->SetLocalPosition({5, 10, 0});
    animator->Object().SetLocalScale({2, 2, 2});
    Time::SetSpeed(0);  // a canvas takes real time

    animator->Play("open");
    EXPECT_EQ(animator->Object().LocalScale(), (Vector3{1, 2, 2}));
    world.Step(5);
    EXPECT_EQ(animator->Object().LocalScale(), (Vector3{2, 2, 2}));
    EXPECT_EQ(lid->LocalPosition(), (Vector3{5, 50, 0}));
    EXPECT_NEAR((lid->LocalRotation() * Vector3::kUp).x, 1, 1e-5);
    EXPECT_EQ(lid->GetComponent<CanvasGroup>()->alpha, 0.5f);
    EXPECT_EQ(deepLid->LocalPosition(), Vector3());

    animator->Play("close", {.blend = 0.2f});
    world.Step(0.05);
    EXPECT_NEAR(lid->LocalPosition().y, 40, 1e-3);

    animator->Object().SetActive(false);
    EXPECT_EQ(lid->LocalPosition(), (Vector3{5, 10, 0}));
    EXPECT_EQ(lid->GetComponent<CanvasGroup>()->alpha, 1);
}

TEST_F(AnimatorTest, TheWorldTakesGameTimeUnlessThePaceSaysOtherwise) {
    Time::SetSpeed(2);
    animator->speed = 0.5f;
    const Playing byGame = animator->Play("rest", {.speed = 3, .from = 0.5f});
    const Ref<Animator> other = MakeAnimator();
    other->pace = Pace::Real;
    const Playing byReal = other->Play("rest");
    world.Step(0.1);
    EXPECT_NEAR(byGame.Time(), 0.8, 1e-5);
    EXPECT_NEAR(byReal.Time(), 0.1, 1e-5);
}

TEST_F(AnimatorTest, StartsWheneverItBeginsToRun) {
    animator->start = "nod";
    for (int i = 0; i < 2; ++i) {
        animator->Object().SetActive(false);
        EXPECT_FALSE(animator->Play("bite"));
        animator->Object().SetActive(true);
        Step();
        EXPECT_EQ(audience->Take(), "<nod>");
    }
}

TEST_F(AnimatorTest, PlaysAnimationsInARow) {
    audience->StartRoutine([this]() -> Routine {
        for (const char* name : {"open", "nod", "close"}) {
            if (!co_await animator->Play(name)) co_return;
        }
        audience->Hear("finished");
    });
    world.Step(0.7);
    EXPECT_EQ(audience->Take(), "<open>, <nod>, <close>, finished");
}

TEST_F(AnimatorTest, PlaysAStateWithANextState) {
    audience->StartRoutine([this]() -> Routine {
        animator->Play("open");
        if (co_await animator->Queue("bite")) animator->Play("close");
    });
    world.Step(1.1);
    EXPECT_EQ(audience->Take(), "<open>, <bite>, gape, hit, swallow, done, <close>")
        << "in place of what follows a bite";
}

TEST_F(AnimatorTest, FlagsPlayTheirChangesAndTriggersEachTime) {
    for (const auto& [flag, isOn] : std::vector<std::pair<const char*, bool>>{{"isOpen", false},
                                                                              {"isOpen", true},
                                                                              {"isOpen", true},
                                                                              {"poke", true},
                                                                              {"poke", true},
                                                                              {"poke", false},
                                                                              {"other", true},
                                                                              {"isOpen", false}}) {
        animator->Set(flag, isOn);
        Step();
    }
    EXPECT_EQ(audience->Take(), "<open>, <nod>, <nod>, <close>");

    animator->Object().SetActive(false);
    animator->Set("isOpen");
    animator->Object().SetActive(true);
    EXPECT_EQ(animator->Clip(), "open");
}

TEST_F(AnimatorTest, NumbersPlayWhereTheyPassTheirLeastValue) {
    for (const float heat : {39.f, 40.f, 60.f, 1.f, 0.f}) {
        animator->Set("heat", heat);
        Step();
    }
    EXPECT_EQ(audience->Take(), "<open>, <close>");

    animator->Object().SetActive(false);
    animator->Set("heat", 50);
    animator->Object().SetActive(true);
    EXPECT_EQ(animator->Clip(), "open");
}

TEST_F(AnimatorTest, ServesAsATimeline) {
    const Playing timeline = animator->Play("bite");
    audience->AwaitEvent(timeline, "swallow");
    Step();
    timeline.SetTime(timeline.Length() / 2);
    timeline.SetSpeed(0);
    world.Step(5);
    EXPECT_EQ(timeline.Time(), 0.4f);
    timeline.SetSpeed(1);
    world.Step(0.3);
    EXPECT_EQ(audience->Take(), "<bite>, gape, swallow, swallow came");
}

TEST_F(AnimatorTest, ClipsThatBeginEachOtherAtOnceDoNotHoldUpTheFrame) {
    const Ref<Animator> other = MakeAnimator();
    const Ref<Animator> bystander = MakeAnimator();
    const std::function<void()> traps[] = {
        [&] { animator->onEvent.Add(audience, [&] { animator->Play("bite"); }); },
        [&] { animator->onBegin.Add(audience, [&] { animator->Play("bite"); }); },
        [&] {
            animator->onEvent.Add(audience, [&] { other->Play("bite"); });
            other->onEvent.Add(audience, [&] { animator->Play("bite"); });
        },
        [] { Content::Put("clips/chest.txt", "clip bite 0 then chew\nclip chew 0 then bite\nclip rest 1"); },
    };
    for (const auto& setTrap : traps) {
        HeardLog log;
        setTrap();
        animator->Play("bite");
        const Playing calm = bystander->Play("rest");
        Step(3);
        EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("begin each other")));
        EXPECT_GT(calm.Time(), 0.03);

        for (const Ref<Animator>& trapped : {animator, other}) {
            trapped->onEvent.Clear();
            trapped->onBegin.Clear();
            trapped->Stop();
        }
        Step();
    }
}

TEST_F(AnimatorTest, ABrokenClipIsLoggedOnceAndReplacedByOneThatEnds) {
    const std::pair<const char*, const char*> cases[] = {
        {"clip bad soon", ":3: the clip's length is a number from 0 to 100000, not \"soon\""},
        {"clip bad 0 loop", ":3: a loop needs a length"},
        {"clip bad 1 loop then good", ":3: \"then\" is a word too many"},
        {"clip bad 9\nevent 10 late\nevent 11 later", ":4: the event's second is a number from 0 to 9, not \"10\""},
        {"clip bad 9\nhead twist 0:1", ":4: a channel is x, y, turn, wide, tall or alpha, not \"twist\""},
        {"clip bad 9\nhead x 2:1 1:0", ":4: the key's second is a number from 2 to 100000, not \"1\""},
        {"clip bad 9\nhead x 2:NaN", ":4: the key's value is a number from -100000 to 100000, not \"NaN\""},
        {"clip bad 9\nhead x", ":4: a key is missing"},
    };
    for (const auto& [lines, why] : cases) {
        HeardLog log;
        Content::Put("clips/chest.txt", fmt::format("# chest\nclip good 1\n{}\nclip fine 1", lines));
        audience->Await(animator->Play("bad"), "bad");
        Advance(0.3);
        EXPECT_EQ(audience->Take(), "<bad>, bad ended");
        EXPECT_TRUE(animator->Has("good") && animator->Has("fine"));
        EXPECT_THAT(log.Take(), ElementsAre(std::string("clips/chest.txt") + why));
    }
}

}  // namespace
