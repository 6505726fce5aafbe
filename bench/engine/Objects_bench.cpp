#include <coroutine>
#include <utility>

#include "bench/Bench.h"
#include "engine/Component.h"
#include "engine/World.h"

namespace {

constexpr double kFrame = 0.02;

struct IHit {
    virtual ~IHit() = default;
    virtual void OnHit(int32_t damage) = 0;
};

// A class of its own for each kind, as in a battle.
#define WALKER(kind)                                                     \
    class Walker##kind : public Component, public IHit {                 \
    public:                                                              \
        void OnFrame() override { way += speed * (kind + 1); }           \
        void OnHit(int32_t damage) override { health -= damage + kind; } \
        float way = 0, speed = 1;                                        \
        int32_t health = 100;                                            \
        std::string title = "walker";                                    \
        Ref<GameObject> goal;                                            \
        FIELDS(Walker##kind, way, speed, health, title, goal);           \
    };                                                                   \
    COMPONENT(Walker##kind)
// clang-format off
WALKER(0); WALKER(1); WALKER(2); WALKER(3); WALKER(4); WALKER(5); WALKER(6); WALKER(7); WALKER(8); WALKER(9);
WALKER(10); WALKER(11); WALKER(12); WALKER(13); WALKER(14); WALKER(15); WALKER(16); WALKER(17); WALKER(18); WALKER(19);
// clang-format on

Ref<Component> AddWalker(GameObject& object, int kind) {
    return object.AddComponent(*ComponentClass::Find("Walker" + std::to_string(kind % 20)));
}

std::vector<Ref<Component>> MakeWalkers(int count) {
    std::vector<Ref<Component>> walkers;
    for (int i = 0; i < count; ++i) walkers.push_back(AddWalker(*GameObject::Create("walker"), i));
    return walkers;
}

template <class T> std::vector<T*> Pointers(const std::vector<Ref<Component>>& refs) {
    std::vector<T*> pointers;
    for (const Ref<Component>& ref : refs) pointers.push_back(ref->As<T>());
    return pointers;
}

/// What the bare loops make and copy: as large as an object and a walker, and nothing else.
struct BareObject {
    std::byte room[sizeof(GameObject)]{};
};
struct BareWalker {
    std::byte room[sizeof(Component)]{};
    float way = 0, speed = 1;
    int32_t health = 100;
    std::string title = "walker";
    void* goal = nullptr;
};

struct BareRoutine {
    struct promise_type {
        BareRoutine get_return_object() { return {std::coroutine_handle<promise_type>::from_promise(*this)}; }
        std::suspend_never initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() {}
    };
    std::coroutine_handle<> frame;
};

int64_t steps = 0;

BareRoutine StepBare() {
    for (;; ++steps) co_await std::suspend_always();
}

Routine CR_Step() {
    for (;; ++steps) co_await NextFrame();
}

Routine CR_Sleep() { co_await Seconds(1e9); }

BENCH(Hooks) {
    World world;
    const auto walkers = Pointers<Component>(MakeWalkers(8000));
    Compare(
        {"OnFrame, 8,000 objects of 20 classes", 0.625, 8000}, [&] { world.Step(kFrame); },
        [&] {
            for (Component* walker : walkers) walker->OnFrame();
        });
}

BENCH(Routines) {
    World world;
    std::vector<BareRoutine> bare;
    for (int i = 0; i < 10'000; ++i) bare.push_back(StepBare());
    const auto resumeBare = [&] {
        for (const BareRoutine& routine : bare) routine.frame.resume();
    };
    const Ref<Component> owner = MakeWalkers(1)[0];

    for (int i = 0; i < 10'000; ++i) owner->StartRoutine(CR_Sleep());
    Compare({"frame with 10,000 routines that wait for a time", 0.05}, [&] { world.Step(kFrame); }, resumeBare);

    owner->StopAllRoutines();
    for (int i = 0; i < 10'000; ++i) owner->StartRoutine(CR_Step());
    Compare({"routine resumed, 10,000 in a frame", 4.875, 10'000}, [&] { world.Step(kFrame); }, resumeBare);
    for (const BareRoutine& routine : bare) routine.frame.destroy();
}

/// The least that can know when its target is gone: a number to compare with that of the target's place.
template <class T> struct BareHandle {
    T* target;
    uint32_t place, number;
};

BENCH(Refs) {
    World world;
    std::vector<Ref<Walker0>> refs;
    std::vector<BareHandle<Walker0>> handles;
    std::vector<uint32_t> numbers;
    for (uint32_t i = 0; i < 8000; ++i) {
        refs.push_back(GameObject::Create("walker")->AddComponent<Walker0>());
        handles.push_back({refs.back().Get(), i, i});
        numbers.push_back(i);
    }
    Compare(
        {"use of a Ref", 1.5, 8000},
        [&] {
            for (const Ref<Walker0>& ref : refs) --ref->health;
        },
        [&] {
            for (const BareHandle<Walker0>& handle : handles) {
                if (numbers[handle.place] == handle.number) --handle.target->health;
            }
        });
}

BENCH(Places) {
    World world;
    std::vector<GameObject*> leaves;
    for (int i = 0; i < 1000; ++i) {
        Ref<GameObject> object;
        for (int depth = 0; depth < 5; ++depth) object = GameObject::Create("link", object);
        leaves.push_back(object.Get());
    }
    const std::vector<Vector3> plain(leaves.size());
    const auto sum = [](const auto& all, auto place) {
        return [&all, place] {
            Vector3 total;
            for (const auto& one : all) total += place(one);
            Keep(total);
        };
    };
    Compare({"world position read, four parents deep", 6.75, 1000},
            sum(leaves, [](GameObject* leaf) { return leaf->Position(); }),
            sum(plain, [](Vector3 place) { return place; }));
}

BENCH(Events) {
    World world;
    const auto walkers = MakeWalkers(12);
    std::vector<BareHandle<IHit>> handles;
    std::vector<uint32_t> numbers;
    for (IHit* walker : Pointers<IHit>(walkers)) {
        handles.push_back({walker, uint32_t(numbers.size()), uint32_t(numbers.size())});
        numbers.push_back(handles.back().number);
    }
    const auto callAll = [&] {
        for (int i = 0; i < 100; ++i) {
            for (const BareHandle<IHit>& handle : handles) {
                if (numbers[handle.place] == handle.number) handle.target->OnHit(1);
            }
        }
    };
    const Listeners listeners(walkers);
    Compare(
        {"event told to 12 listeners", 1.5, 100},
        [&] {
            for (int i = 0; i < 100; ++i) listeners.Tell(&IHit::OnHit, 1);
        },
        callAll);
}

BENCH(Making) {
    World world;
    Compare(
        {"object with one component made and freed", 4.375, 1000},
        [&] {
            for (int i = 0; i < 1000; ++i) {
                const Ref<GameObject> object = GameObject::Create("walker");
                object->AddComponent<Walker0>();
                Destroy(object);
            }
            world.Step(kFrame);
        },
        [] {
            std::vector<std::pair<std::unique_ptr<BareObject>, std::unique_ptr<BareWalker>>> made(1000);
            for (auto& one : made) one = {std::make_unique<BareObject>(), std::make_unique<BareWalker>()};
            Keep(made);
        });
}

BENCH(Copying) {
    World world;
    const Ref<GameObject> original = GameObject::Create("walker");
    for (int kind = 0; kind < 10; ++kind) AddWalker(*original, kind);
    const std::vector<BareWalker> bareOriginal(10);
    Compare(
        {"object with ten components copied and freed", 1.75, 100},
        [&] {
            for (int i = 0; i < 100; ++i) DestroyNow(Instantiate(original));
            world.Step(kFrame);
        },
        [&] {
            std::vector<std::pair<std::unique_ptr<BareObject>, std::vector<std::unique_ptr<BareWalker>>>> made(100);
            for (auto& [object, walkers] : made) {
                object = std::make_unique<BareObject>();
                walkers.reserve(10);
                for (const BareWalker& walker : bareOriginal) walkers.push_back(std::make_unique<BareWalker>(walker));
            }
            Keep(made);
        });
}

}  // namespace
