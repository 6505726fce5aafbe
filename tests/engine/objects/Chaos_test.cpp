#include <random>

#include "engine/objects/ObjectTree.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

// Hooks, handlers and routines that do anything to anybody. Each component checks that it is told a sound story,
// and the sanitizers watch the memory.

namespace {

class Imp;

struct Chaos {
    std::mt19937 chance{2026};
    std::vector<Ref<Imp>> imps;  // some of them lent
    std::vector<RoutineHandle> routines;
    Event<int32_t> rumour;
    int deedsLeft = 0;  // in this frame, since deeds cause deeds
    int alive = 0, localsAlive = 0;

    size_t Below(size_t count) { return chance() % count; }
    template <class T> T AnyOf(const std::vector<T>& all) { return all.empty() ? T() : all[Below(all.size())]; }
};

Chaos* chaos = nullptr;

struct Local {
    Local() { ++chaos->localsAlive; }
    ~Local() { --chaos->localsAlive; }
};

class Imp : public Component {
public:
    Imp() { ++chaos->alive; }
    ~Imp() override {
        --chaos->alive;
        EXPECT_EQ(_isAwake, _isDestroyed);
    }

    void OnAwake() override {
        EXPECT_FALSE(std::exchange(_isAwake, true));
        chaos->imps.push_back(this);
        Act();
    }
    void OnEnable() override {
        EXPECT_TRUE(_isAwake && !_isDestroyed && IsRunning());
        EXPECT_FALSE(std::exchange(isOn, true));
        Listen(chaos->rumour, &Imp::OnRumour);
        Act();
    }
    void OnStart() override {
        EXPECT_TRUE(isOn);
        EXPECT_FALSE(std::exchange(_hasStarted, true));
        Act();
    }
    void OnFrame() override {
        EXPECT_TRUE(isOn && _hasStarted && IsRunning());
        EXPECT_NE(std::exchange(_lastFrame, Time::Frame()), Time::Frame());
        if (chaos->Below(8) == 0) Act();
    }
    void OnLateFrame() override {
        EXPECT_TRUE(isOn && _hasStarted && IsRunning());
        if (chaos->Below(16) == 0) Act();
    }
    void OnParentChanged() override { Act(); }
    void OnDisable() override {
        EXPECT_TRUE(std::exchange(isOn, false));
        EXPECT_FALSE(_isDestroyed);
        _lease.End();
        Act();
    }
    void OnDestroy() override {
        EXPECT_TRUE(_isAwake && !isOn);
        EXPECT_FALSE(std::exchange(_isDestroyed, true));
        Act();
    }

    void Act();
    bool isOn = false;

private:
    void OnRumour() {
        EXPECT_TRUE(isOn);
        if (chaos->Below(20) == 0) Act();
    }
    void Grow(Imp& other);
    Routine CR_Live(int32_t depth);

    Ref<Imp> buddy;
    Lease _lease;
    bool _isAwake = false, _hasStarted = false, _isDestroyed = false;
    int _lastFrame = -1;
    FIELDS(Imp, buddy);
};
COMPONENT(Imp);

void Imp::Act() {
    if (chaos->deedsLeft <= 0 || chaos->Below(3) == 0) return;
    --chaos->deedsLeft;
    const Ref<Imp> other = chaos->Below(4) == 0 ? this : chaos->AnyOf(chaos->imps);  // may be gone, and then throws
    switch (chaos->Below(20)) {
        case 0: return DestroyNow(other->Object());
        case 1: return chaos->Below(2) ? DestroyNow(other) : Destroy(other);
        case 2: return Destroy(other->Object());
        case 3: return other->Object().SetActive(false);
        case 4: return other->SetEnabled(false);
        case 5:
        case 6: return other->SetEnabled(true), other->Object().SetActive(true);
        case 7: return Object().SetParent(other->Object(), true);
        case 8: return other->Object().SetParent(nullptr), Object().SetSiblingIndex(0);
        case 9: return chaos->imps.emplace_back(*this, _lease), void(buddy = other);
        case 10: return chaos->rumour.Raise(0);
        case 11: return chaos->AnyOf(chaos->routines).Stop();
        case 12: return other->StopAllRoutines();
        case 13: throw std::runtime_error("mischief");
        case 14:
        case 15: return chaos->routines.push_back(other->StartRoutine(CR_Live(0)));
        default: return Grow(*other);
    }
}

void Imp::Grow(Imp& other) {
    if (chaos->alive > 120) return;
    switch (chaos->Below(4)) {
        case 0: Instantiate(Object(), other.Object()); break;
        case 1: other.Object().AddComponent<Imp>(); break;
        case 2: BuildObject("Imp\n  buddy\n    buddy = .", other.Object()); break;
        default: GameObject::Create("imp", other.Object())->AddComponent<Imp>();
    }
}

Routine Imp::CR_Live(int32_t depth) {
    const Local local;
    for (int step = 0; step < 4; ++step) {
        Act();
        switch (chaos->Below(6)) {
            case 0: co_await NextFrame(); break;
            case 1: co_await Seconds(0.05); break;
            case 2: co_await EndOfFrame(); break;
            case 3: co_await chaos->AnyOf(chaos->routines); break;
            case 4: co_await Until([this] { return Act(), chaos->Below(2) == 0; }); break;
            default:
                if (depth < 2) co_await chaos->AnyOf(chaos->imps)->CR_Live(depth + 1);
        }
    }
}

void ExpectSettled(const GameObject& object) {
    for (const auto& component : object.OwnedComponents())
        EXPECT_EQ(component->As<Imp>()->isOn, component->IsRunning());
    for (const auto& child : object.OwnedChildren()) {
        EXPECT_EQ(child->IsActiveInHierarchy(), child->IsActive() && object.IsActiveInHierarchy());
        EXPECT_TRUE(Ref<GameObject>(*child));
        ExpectSettled(*child);
    }
}

TEST(Chaos, TwentyThousandFramesOfMischiefLeaveEverythingSound) {
    Chaos state;
    chaos = &state;
    HeardLog log;
    {
        World world;
        for (int frame = 0; frame < 20'000 && !HasFailure(); ++frame) {
            state.deedsLeft = 20;
            if (frame % 5 == 0) GameObject::Create("imp")->AddComponent<Imp>();
            if (state.alive > 150) DestroyNow(ObjectTree::Top().Child(0));
            world.Step(0.02);
            ExpectSettled(ObjectTree::Top());
            std::erase_if(state.routines, [](RoutineHandle routine) { return !routine; });
            if (frame % 4 == 0) std::erase(state.imps, nullptr);
            log.Take();
        }
        state.deedsLeft = 1000;
    }
    EXPECT_EQ(state.alive, 0);
    EXPECT_EQ(state.localsAlive, 0);
}

}  // namespace
