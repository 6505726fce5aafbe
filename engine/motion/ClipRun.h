#pragma once

#include "engine/motion/Animator.h"
#include "engine/motion/ClipText.h"
#include "engine/motion/Motion.h"

namespace detail {

/// What an animator shows at one moment. Nothing is computed before somebody asks for a part.
struct Posing {
    struct Moment {
        const Clip* clip = nullptr;
        float second = 0;  // of the clip as it is written
    };

    Moment now, before;
    float share = 1;  // of `now`
    float motion = 1;

    Pose Of(PartKey part, float restingAlpha = 1, float delay = 0) const;

private:
    Pose At(Moment moment, PartKey part, float restingAlpha, float delay) const;
};

/// One playing of one clip. Its clock counts the present round, stretched by the figure's weight.
class ClipRun final : public Motion, public Recycled<ClipRun> {
public:
    static constexpr float kMissingLength = 0.3f;

    /// Still to come. A mute one tells nothing and is only seen.
    static Playing Make(Animator& animator, std::string_view clip, const ClipLook& look, bool isMute = false);
    static ClipRun& Of(const Playing& playing) { return static_cast<ClipRun&>(*playing.Record()); }

    void Start();
    /// A mute one that shows what this would have gone on to show. Empty if that stands still.
    Playing StartUnderstudy() const;
    void FindClipAnew();

    const std::shared_ptr<const Clip>& Played() const { return _clip; }  // null for a missing one
    std::string_view Name() const { return _clip ? _clip->name : _missingName; }
    float After() const { return _look.after; }
    float MotionFactor() const { return _weight.motion; }
    float WrittenSecond() const { return Time() / _weight.time; }
    /// How far it has taken over from what was seen before.
    float BlendShare() const;

    bool HasTold(std::string_view event) const override;

private:
    ClipRun(Animator& animator, const ClipLook& look, bool isMute);

    void Take(std::string_view clip);
    double SecondOf(const Clip::Cue& event) const { return event.second * _weight.time; }
    void GoTo(double second);
    void PlanNext(double second);
    void TellNextEvent();
    void EndRound();

    void OnDue() override;
    void OnStep(double) override;
    void OnSetTime(float second) override;
    void OnFinish() override;
    void OnOver() override;

    Ref<Animator> _animator;
    ClipLook _look;
    std::shared_ptr<const Clip> _clip;
    std::string _missingName;
    Weight _weight;
    int32_t _roundsLeft = 1;  // with the present one; or kForever
    size_t _nextEvent = 0;
    uint64_t _told = 0;    // a bit for each of the clip's events
    double _blendEnd = 0;  // on its clock
    bool _isMute, _hasToldBegin;
};

}  // namespace detail
