#include "bench/Bench.h"
#include "bench/support/SoftwareRenderer.h"
#include "engine/Figure.h"
#include "engine/View.h"
#include "engine/World.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/templates/Templates.h"

namespace {

constexpr double kFrame = 1.0 / 60;
constexpr int kMovers = 2000;

/// As many dragons as foes, each side picked evenly from all its kinds.
void MakeCrowd() {
    BuildObject("eye : Camera\n  orthographicSize = 18\n  position = 0 0 -50\n  background = #93d26d");
    std::vector<std::string> sides[2];
    for (const std::string& name : Content::List("figures")) sides[name.starts_with("dragon")].push_back(name);
    for (size_t i = 0; i < 130; ++i) {
        const Ref<Figure> figure = GameObject::Create("figure")->AddComponent<Figure>();
        figure->Show(sides[i % 2][i * sides[i % 2].size() / 130]);
        figure->Play("move", {.from = float(i % 7) / 7});
        const float scale = 100 / figure->Height();
        figure->Object().SetLocalScale({i % 2 ? scale : -scale, scale, scale});
        figure->Object().SetPosition({float(i % 13) * 4.6f - 28, float(i / 13) * 3.2f - 17, float(i / 13)});
    }
}

struct BareClip {
    virtual ~BareClip() = default;
    [[gnu::noinline]] virtual void Step(float seconds) {
        if ((time += seconds) >= nextEvent) time = 0;
    }
    float time = 0, nextEvent = 2;
};

}  // namespace

BENCH(FigureFilling) {
    World world;
    MakeCrowd();
    world.Step(0.2);
    SoftwareRenderer limit;
    Filling::SetThreads(1);
    Compare({"130 dragons and foes of 100 pixels, filled by one thread", 0.2}, Filling::Whole, [&] { limit.Replay(); });
    Filling::SetThreads(4);
    Compare({"the same by four threads", 0.09}, Filling::Whole, [&] { limit.Replay(); });
    Compare({"the same posed and noted, against a frame", 0.015}, [&] { world.Step(kFrame); }, kFrame);
}

BENCH(MotionClips) {
    World world;
    std::vector<std::unique_ptr<BareClip>> bare;
    for (int i = 0; i < kMovers; ++i) {
        GameObject::Create("figure")->AddComponent<Figure>()->Play("idle", {.from = float(i) / kMovers});
        bare.push_back(std::make_unique<BareClip>());
    }
    Compare(
        {"clip that plays on, unseen", 12.1, kMovers}, [&] { world.Step(kFrame); },
        [&] {
            for (const std::unique_ptr<BareClip>& clip : bare) clip->Step(kFrame);
        });
}

BENCH(MotionChanges) {
    World world;
    std::vector<GameObject*> objects;
    for (int i = 0; i < kMovers; ++i) {
        objects.push_back(GameObject::Create("mover").Get());
        MoveTo(objects.back(), {9, 0, 0}, 1e6);
    }
    Compare(
        {"changed place", 16.3, kMovers}, [&] { world.Step(kFrame); },
        [&] {
            for (GameObject* object : objects) object->SetLocalPosition({1, 2, 3});
        });
}

BENCH(HeavyBattle) {
    Content::Mount(Content::InProject("tests/gallery/content"));
    World world;
    BuildObject("HeavyBattle\n  shotCount = 1000\n  numberCount = 400");
    for (int frame = 0; frame < 600; ++frame) world.Step(kFrame);
    Compare(
        {"136 figures, up to 1,000 shots and 400 numbers, against a frame", 0.15}, [&] { world.Step(kFrame); }, kFrame);
    Filling::SetThreads(4);
    SoftwareRenderer limit;
    Compare({"the same filled by four threads", 0.24}, Filling::Whole, [&] { limit.Replay(); });
    Content::Reset();
}
