/*
 * Checks when a component's hooks run and in which order: waking, frames, disabling, destruction,
 * pause and layout. Witness writes each hook into the global told, and Told() hands that log over
 * and empties it, so an expectation covers just what has happened since the call before. A plan
 * set with Once runs inside its hook, after the note is written, which lets a test change the
 * world in the middle of a frame or a teardown. The log outlives every test, so the fixture clears
 * it in its constructor.
 */
#include <functional>

#include "tests/support/Allocations.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

namespace {

using testing::ElementsAre;

// Kept outside the components, so that what they note while being destroyed can still be read when
// they are gone.
std::vector<std::string> told;
Event<int32_t> news;

/// Notes every hook as "object.Hook", and then does what the test has planned for it.
class Witness : public Component {
public:
    void OnAwake() override { Note("Awake"); }
    void OnEnable() override { Note("Enable"); }
    void OnStart() override { Note("Start"); }
    void OnFrame() override { Note("Frame"); }
    void OnLateFrame() override { Note("Late"); }
    void OnDisable() override { Note("Disable"); }
    void OnDestroy() override { Note("Destroy"); }
    void OnPause(bool isPaused) override { Note(isPaused ? "Pause" : "Resume"); }
    void OnResize() override { Note("Resize"); }
    void OnParentChanged() override { Note("Parent"); }

    void ListenToNews() { Listen(news, &Witness::OnNews); }
    // A second plan for the same hook replaces the first one if that has not run yet.
    void Once(std::string hook, std::function<void()> deed) { _plans[std::move(hook)] = std::move(deed); }

private:
    void OnNews(int32_t number) { Note("News" + std::to_string(number)); }
    void Note(const std::string& hook) {
        told.push_back(Object().name + "." + hook);
        // The plan is taken out of the map before it runs. So it runs once, a deed that leads back
        // to the same hook finds nothing to repeat, and the function stays alive in the local node
        // even if the deed destroys this component.
        if (const auto plan = _plans.extract(hook)) plan.mapped()();
    }

    std::map<std::string, std::function<void()>> _plans;
    FIELDS(Witness);
};
COMPONENT(Witness);

// Differs from Witness in nothing but the -1 it is registered with, which puts its frame hooks
// ahead of those of Witness.
class EarlyWitness : public Witness {
    FIELDS(EarlyWitness);
};
COMPONENT(EarlyWitness, -1);

class Components : public WorldTest {
protected:
    Components() { told.clear(); }

    // Called without using the result, it drops what the setup has noted.
    static std::vector<std::string> Told() { return std::exchange(told, {}); }
    // The object is switched off before the component is added, because on an active object
    // AddComponent would bring OnAwake and OnEnable at once.
    static Ref<Witness> MakeHidden(std::string name, Ref<GameObject> parent = {}) {
        const Ref<GameObject> object = GameObject::Create(std::move(name), parent);
        object->SetActive(false);
        return object->AddComponent<Witness>();
    }
};

TEST_F(Components, LiveALifeInOrder) {
    const Ref<Witness> a = Make<Witness>("a");
    EXPECT_THAT(Told(), ElementsAre("a.Awake", "a.Enable"));
    Step();
    EXPECT_THAT(Told(), ElementsAre("a.Start", "a.Frame", "a.Late"));
    a->SetEnabled(false);
    Step();
    a->SetEnabled(true);
    // Destroy takes effect late: the next step still runs a's Frame and Late, and Disable and
    // Destroy follow. Start does not come a second time after the component was enabled again.
    Destroy(a);
    Step();
    EXPECT_THAT(Told(), ElementsAre("a.Disable", "a.Enable", "a.Frame", "a.Late", "a.Disable", "a.Destroy"));
    EXPECT_FALSE(a);
}

TEST_F(Components, WakeWhenTheirObjectIsFirstActiveEvenIfDisabled) {
    const Ref<Witness> a = MakeHidden("a"), never = MakeHidden("never");
    a->SetEnabled(false);
    a->Object().SetActive(true);
    // This one has never been awake, so it goes without Disable or Destroy. The other has a
    // disabled component on an active object, which brings Awake but no Enable.
    DestroyNow(never->Object());
    EXPECT_THAT(Told(), ElementsAre("a.Awake"));
}

TEST_F(Components, OneThatIsHiddenBeforeItsFirstFrameNeverStarts) {
    // OnStart waits for the step, and by then the object is hidden.
    Make<Witness>("a")->Object().SetActive(false);
    Step();
    EXPECT_THAT(Told(), ElementsAre("a.Awake", "a.Enable", "a.Disable"));
}

TEST_F(Components, NewcomersStartBeforeDrawingAndGetOnFrameFromTheNextFrame) {
    const Ref<Witness> a = Make<Witness>("a"), b = MakeHidden("b"), c = MakeHidden("c");
    // b is shown while the frame hooks run, so it misses OnFrame but still gets Start before the
    // late hooks. c is shown later still, within a.Late, and gets Start and Late at the end of the
    // same step.
    a->Once("Frame", [&] { b->Object().SetActive(true); });
    a->Once("Late", [&] { c->Object().SetActive(true); });
    Told();
    Step();
    EXPECT_THAT(Told(), ElementsAre("a.Start", "a.Frame", "b.Awake", "b.Enable", "b.Start", "a.Late", "c.Awake",
                                    "c.Enable", "b.Late", "c.Start", "c.Late"));
}

TEST_F(Components, ClassesRunByTheirNumbers) {
    // Made in the opposite order to the expected one, so that the order of creation can't pass for
    // the order of the numbers.
    Make<Witness>("a"), Make<EarlyWitness>("early");
    Step();
    Told();
    Step();
    EXPECT_THAT(Told(), ElementsAre("early.Frame", "a.Frame", "early.Late", "a.Late"));
}

TEST_F(Components, AllFlagsAreSetBeforeTheFirstHookAndAHookMayFlipThemBack) {
    const Ref<Witness> parent = MakeHidden("parent"), child = Make<Witness>("child", parent->Object());
    // When the parent's first hook runs, the child already counts as active, though none of its
    // own hooks has been called. As the parent hides the tree again here, the child gets neither
    // Awake nor Enable.
    parent->Once("Enable", [&] {
        EXPECT_TRUE(child->Object().IsActiveInHierarchy());
        parent->Object().SetActive(false);
    });
    parent->Object().SetActive(true);
    EXPECT_THAT(Told(), ElementsAre("parent.Awake", "parent.Enable", "parent.Disable"));
}

TEST_F(Components, ATreeIsDisabledWholeBeforeItIsDestroyedAndNothingWakesBelowIt) {
    const Ref<Witness> parent = Make<Witness>("parent"), child = Make<Witness>("child", parent->Object());
    const Ref<GameObject> outsider = GameObject::Create("outsider"), chest = GameObject::Create("chest");
    // Gives the chest's copy a Child(0), a place two levels below the dying parent.
    GameObject::Create("drawer", chest);
    Ref<Witness> late;
    parent->Once("Disable", [&] {
        // Added to a tree that is already going down: it is destroyed along with it and leaves no
        // note, not even Awake.
        late = Make<Witness>("late", parent->Object());
        // From here on objects are moved across the border of the dying tree: child out of it,
        // outsider straight into it, and outsider into a drawer that was copied into it. None of
        // this changes who dies: child goes and outsider stays.
        child->Object().SetParent(outsider);
        outsider->SetParent(parent->Object());
        outsider->SetParent(Instantiate(chest, parent->Object())->Child(0));
    });
    Told();
    DestroyNow(parent->Object());
    EXPECT_THAT(Told(), ElementsAre("parent.Disable", "child.Disable", "parent.Destroy", "child.Destroy"));
    EXPECT_FALSE(parent || child || late);
    EXPECT_TRUE(outsider);
}

TEST_F(Components, AnErrorIsLoggedWithItsClassAndTheFrameGoesOn) {
    const Ref<Witness> a = Make<Witness>("a"), b = Make<Witness>("b"), gone = Make<Witness>("gone");
    DestroyNow(gone);
    // The Ref is empty since DestroyNow, so using it throws within a's OnFrame, and the message
    // tells that the object was destroyed.
    a->Once("Frame", [&] { gone->SetEnabled(true); });
    // An int is no std::exception and has no text to log, hence "an unknown error". b still gets
    // Frame and Late afterwards.
    b->Once("Start", [] { throw 7; });
    Told();
    HeardLog log;
    Step();
    EXPECT_THAT(log.Take(), ElementsAre("Witness.OnStart: an unknown error", "Witness.OnFrame: Witness was destroyed"));
    EXPECT_THAT(Told(), ElementsAre("a.Start", "b.Start", "a.Frame", "b.Frame", "a.Late", "b.Late"));
}

TEST_F(Components, ListenOnceAndUntilOnDisable) {
    const Ref<Witness> a = MakeHidden("a");
    // Listening needs an enabled component, and a hidden one is refused with an exception.
    EXPECT_THROW(a->ListenToNews(), std::logic_error);
    a->Object().SetActive(true);
    // Listening twice counts once: news 1 is noted a single time.
    a->ListenToNews(), a->ListenToNews();
    // Raised from within OnDisable, news 2 is already unheard.
    a->Once("Disable", [] { news.Raise(2); });
    Told();

    news.Raise(1);
    a->SetEnabled(false), a->SetEnabled(true);
    // Enabling does not bring the listening back, so 3 is missed, and 4 is heard after the new
    // call to ListenToNews.
    news.Raise(3);
    a->ListenToNews();
    news.Raise(4);
    EXPECT_THAT(Told(), ElementsAre("a.News1", "a.Disable", "a.Enable", "a.News4"));
}

TEST_F(Components, HearOfPauseSizeAndParentOnlyWhileTheyRun) {
    const Ref<GameObject> frame = GameObject::Create("frame");
    const Ref<Witness> a = Make<Witness>("a"), hidden = MakeHidden("hidden");
    Step();
    Told();
    for (const Ref<Witness>& one : {a, hidden}) {
        // Anchors that span the whole parent tie the size to the parent's, so the frame's new size
        // below reaches a.
        one->Object().SetLayout({.anchors = {0, 0, 1, 1}});
        one->Object().SetParent(frame);
    }
    // The repeated true changes nothing, so a single Pause is noted.
    world.SetPaused(true), world.SetPaused(true), world.SetPaused(false);
    frame->SetLayout({.size = {10, 10}});
    // Two steps are needed, since Resize comes between the Late of the first and the Frame of the
    // second, and just once for all the layout changes.
    Step(2);
    EXPECT_THAT(Told(),
                ElementsAre("a.Parent", "a.Pause", "a.Resume", "a.Frame", "a.Late", "a.Resize", "a.Frame", "a.Late"));
}

TEST(World, ItsEndDestroysEverything) {
    Ref<Witness> a;
    {
        World world;
        a = GameObject::Create("a")->AddComponent<Witness>();
        // An object made while the world is ending gets no hooks: nothing of "late" appears in the
        // log.
        a->Once("Destroy", [] { GameObject::Create("late")->AddComponent<Witness>(); });
        told.clear();
    }
    EXPECT_THAT(told, ElementsAre("a.Disable", "a.Destroy"));
    EXPECT_FALSE(a);
}

class Pooled : public Component {
public:
    // Listening ends with each disabling, so it has to be renewed here. OnFrame serves as the
    // answer to news as well, so raising news moves the object too.
    void OnEnable() override { Listen(news, &Pooled::OnFrame); }
    void OnFrame() override { Object().SetPosition(Object().Position() + Vector3::kUp); }
    FIELDS(Pooled);
};
COMPONENT(Pooled);

TEST_F(Components, ASteadyFrameAllocatesNothingEvenWithSpawning) {
    const Ref<GameObject> pooled = Make<Pooled>()->Object();
    Make<Pooled>("child", pooled);
    const auto play = [&] {
        for (int frame = 0; frame < 30; ++frame) {
            // Hidden in rounds 0, 3, 6 and so on, which makes ten rounds of hiding and showing,
            // each with its child and its listening.
            pooled->SetActive(frame % 3 != 0);
            news.Raise(frame);
            Step();
        }
    };
    // The first run lets the containers grow to their size, and the second is the one that is
    // counted.
    play();
    EXPECT_EQ(CountAllocations(play), 0);
}

}  // namespace
