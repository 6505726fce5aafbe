#include <random>

#include "engine/Effect.h"
#include "engine/Figure.h"
#include "tests/support/Seen.h"
#include "tests/support/WorldTest.h"

namespace {

/// Lets figures play, queue, stop, hide and destroy each other, from handlers, woken routines and between frames.
class MotionMischief : public Component {
public:
    int waits = 0, deeds = 0;

    void OnFrame() override {
        _deedsLeft = 30;
        MaybeAct();
    }

    void MaybeAct() {
        if (_isCalm || _deedsLeft == 0 || Below(3) == 0) return;
        --_deedsLeft, ++deeds;
        Ref<Figure>& place = _figures[Below(std::size(_figures))];
        if (!place) place = MakeFigure();
        Below(2) ? Start(*place) : Disturb(*place);
    }

    /// Loops would never end by themselves.
    void CalmDown() {
        _isCalm = true;
        for (const Ref<Figure>& figure : _figures) {
            if (figure) figure->Stop();
        }
        Time::SetSpeed(1);
    }

    FIELDS(MotionMischief);

private:
    size_t Below(size_t count) { return _random() % count; }
    template <class T> T OneOf(std::initializer_list<T> all) { return all.begin()[Below(all.size())]; }

    Ref<Figure> MakeFigure() {
        const Ref<Figure> figure = GameObject::Create("figure")->AddComponent<Figure>();
        figure->onEvent.Add(this, &MotionMischief::MaybeAct);
        figure->onBegin.Add(this, &MotionMischief::MaybeAct);
        return figure;
    }

    void Start(Figure& figure) {
        const char* clip = OneOf({"attack", "skill", "die", "idle", "spawn", "unknown"});
        const ClipLook look{.speed = OneOf({1.f, 4.f}),
                            .from = OneOf({0.f, 0.f, 0.5f, 1.f}),
                            .times = OneOf({0, 0, 2, kForever}),
                            .after = OneOf({0.f, 0.f, 0.4f})};
        Playing& started = _started[Below(std::size(_started))];
        switch (Below(7)) {
            case 0:
            case 1: started = figure.Play(clip, look); break;
            case 2:
            case 3: started = figure.Queue(clip, look); break;
            case 4: started = MoveTo(figure.Object(), {float(Below(9)), 0, 0}, OneOf({0.f, 0.2f})); break;
            case 5: started = Tween({&figure, [this](float) { MaybeAct(); }}, 0.05f); break;
            default: started = ShowEffect(OneOf({"hit", "coins"}), figure.Part("head"), {.goal = figure.Object()});
        }
        StartRoutine(CR_Await(started, OneOf({"hit", "cast", "gone", "first"})));
    }

    void Disturb(Figure& figure) {
        const Playing started = _started[Below(std::size(_started))];
        switch (Below(12)) {
            case 0: return started.Stop();
            case 1: return started.Finish();
            case 2: return started.SetTime(OneOf({0.f, 0.34f, 9.f}));
            case 3: return started.SetSpeed(OneOf({0.5f, 3.f}));
            case 4: return figure.Show(OneOf({"slime-fire", "boss-hydra", ""}));
            case 5: return figure.Object().SetActive(false);
            case 6: return Below(2) ? DestroyNow(figure.Object()) : Destroy(figure.Object());
            case 7: return Time::SetSpeed(OneOf({0.f, 1.f, 1.f, 2.5f}));
            default: return figure.Object().SetActive(true);
        }
    }

    Routine CR_Await(Playing playing, std::string event) {
        ++waits;
        if (!co_await playing.Until(event)) EXPECT_FALSE(playing);
        EXPECT_LE(playing.Time(), playing.Length() + 1e-5f);
        MaybeAct();
        co_await playing;
        EXPECT_FALSE(playing);
        --waits;
        MaybeAct();
    }

    std::mt19937 _random{7};
    Ref<Figure> _figures[6];
    Playing _started[12];
    int _deedsLeft = 0;  // in this frame
    bool _isCalm = false;
};
COMPONENT(MotionMischief);

using MotionTest = WorldTest;

TEST_F(MotionTest, EveryEndIsToldWhateverHandlersDoToEachOther) {
    MakeFrontCamera();
    const Ref<MotionMischief> mischief = Make<MotionMischief>();
    for (int frame = 0; frame < 20'000; ++frame) {
        world.Step(frame % 37 == 0 ? 3 : kFrame);
        mischief->MaybeAct();
    }
    EXPECT_GT(mischief->deeds, 50'000);

    mischief->CalmDown();
    world.Step(10);
    EXPECT_EQ(mischief->waits, 0);
}

}  // namespace
