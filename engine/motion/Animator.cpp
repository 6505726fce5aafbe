/*
 * Decides which clip run plays, which one is seen and which comes next. Play and Queue make runs;
 * Begin puts one into _now, and into _seen too if its clip exists, and remembers in _before the
 * pose to blend from. The queue moves on through a timed Handover or when OnOver reports the end
 * of a run. ShowPose passes the resulting pose to the objects. Handles are changed before runs are
 * stopped, because OnOver compares against them.
 */
#include "engine/motion/Animator.h"

#include <algorithm>

#include "engine/motion/MotionTexts.h"
#include "engine/motion/PosedObjects.h"

using detail::ClipRun;
using detail::ClipText;
using detail::Motion;

COMPONENT(Animator);

namespace {

/// In the own text first. None when neither has it.
template <class Map>
std::optional<typename Map::mapped_type> LookUp(Map ClipText::* map, std::string_view name, const ClipText* own,
                                                std::string_view clips) {
    // Held until the search is done; the result is a copy, so it outlives this text.
    const std::shared_ptr<const ClipText> common = detail::MotionTexts::Clips(clips);
    for (const ClipText* text : {own, common.get()}) {
        if (!text) continue;
        if (const auto found = (text->*map).find(name); found != (text->*map).end()) return found->second;
    }
    return std::nullopt;
}

}  // namespace

/// Begins the first of the queue when its time has come.
class Animator::Handover final : public Motion, public detail::Recycled<Handover> {
public:
    Handover(Animator& animator, float after) : _animator(animator) {
        const bool isReal = IsReal(animator.pace, &animator.Object());
        // Counts from the beginning of the present run, not from the call to Queue. An `after` of
        // 2 queued 1.5 seconds into it, at speed 1, leaves half a second; with no present run it
        // is due at once.
        const double passed = animator._now.Record() ? (Clock(isReal) - animator._beganAt) * animator.speed : after;
        DependOn(animator.PresentLife(), &animator.Object());
        Plan(std::min<double>(passed, after), after);
        Begin(isReal, &animator.speed);
    }

private:
    void OnDue() override {
        // Must end first: BeginQueued leads to AwaitQueue, which stops _handover and may put
        // another in its place.
        End();
        _animator.BeginQueued();
    }
    void OnSetTime(float) override {}
    void OnFinish() override {}

    Animator& _animator;
};

Animator::Animator() = default;

// Its OnDisable is not called if it never got as far as OnEnable.
Animator::~Animator() { DropQueue(); }

void Animator::OnEnable() {
    if (_now.Record()) return;
    if (!start.empty()) Play(start);
    // The list is emptied before the parameters are set again; otherwise Set would find them on
    // already and play nothing. Coming after `start`, their clips replace it.
    for (const auto& [parameter, value] : std::exchange(_set, {})) Set(parameter, value);
}

void Animator::OnDisable() {
    Stop();
    // With _seen empty, the ShowPose below sends an empty pose, which lets go of the clip.
    _now = _seen = {};
    _before = nullptr;
    _set.clear();
    ShowPose();
}

Playing Animator::Play(std::string_view clip, ClipLook look) {
    if (!IsRunning()) return {};
    Playing run = ClipRun::Make(*this, clip, look);
    DropQueue();
    Begin(run);
    return run;
}

Playing Animator::Queue(std::string_view clip, ClipLook look) {
    if (!IsRunning()) return {};
    Playing run = _queue.emplace_back(ClipRun::Make(*this, clip, look));
    // Only the first needs arranging; BeginQueued calls AwaitQueue again for the ones behind it.
    if (_queue.size() == 1) AwaitQueue();
    return run;
}

void Animator::Stop() {
    // The queue goes first, so that OnOver finds no follower to begin when the present run stops.
    DropQueue();
    _now.Stop();
    _seen.Stop();
}

void Animator::Set(std::string_view parameter, float value) {
    const auto change = LookUp(&ClipText::switches, parameter, OwnExtras().text, clips);
    const bool isOn = value >= change.value_or(ClipText::Switch()).least;
    // Only a change plays something. With a least value of 0.5 and clips for both sides, 0.2, 0.7,
    // 0.9 and 0.1 play `on` at 0.7 and `off` at 0.1.
    if (IsSet(parameter) == isOn) return;
    const bool isTrigger = change && change->off.empty() && IsRunning();
    if (!isOn) std::erase_if(_set, [=](const auto& one) { return one.first == parameter; });
    // A trigger is not remembered, so the next call counts as a change again. While this does not
    // run it is kept, for OnEnable to play.
    if (isOn && !isTrigger) _set.emplace_back(parameter, value);
    if (change && (isOn || !isTrigger)) Play(isOn ? change->on : change->off);
}

bool Animator::IsSet(std::string_view parameter) const {
    return std::ranges::count(_set, parameter, &std::pair<std::string, float>::first) > 0;
}

std::string_view Animator::Clip() const { return _now.Record() ? ClipRun::Of(_now).Name() : ""; }

bool Animator::Has(std::string_view clip) const { return Find(clip) != nullptr; }

float Animator::Length(std::string_view clip) const {
    const std::shared_ptr<const detail::Clip> found = Find(clip);
    return found ? found->length * FindWeight().time : ClipRun::kMissingLength;
}

std::string Animator::FirstClip() const { return detail::MotionTexts::Clips(clips)->firstClip; }

void Animator::UseClips(std::string_view otherClips) {
    clips = otherClips;
    FindClipsAnew();
    ShowPose();
}

std::shared_ptr<const detail::Clip> Animator::Find(std::string_view clip) const {
    return LookUp(&ClipText::clips, clip, OwnExtras().text, clips).value_or(nullptr);
}

detail::Weight Animator::FindWeight() const {
    const Extras extras = OwnExtras();
    return LookUp(&ClipText::weights, extras.weight, extras.text, clips).value_or(detail::Weight());
}

void Animator::FindClipsAnew() {
    if (_now.Record()) ClipRun::Of(_now).FindClipAnew();
    // The two are often the same run, which needs to be looked up only once.
    if (_seen.Record() && _seen != _now) ClipRun::Of(_seen).FindClipAnew();
    for (const Playing& run : _queue) ClipRun::Of(run).FindClipAnew();
}

void Animator::Begin(Playing run) {
    const Playing replaced = std::exchange(_now, run), seen = _seen;
    if (ClipRun::Of(run).Played()) {
        // What was only just taking over is hardly seen yet.
        if (seen.Record() && (!_before || ClipRun::Of(seen).BlendShare() >= 0.5f)) {
            // Keeps just the clip and the second where it stood: the blend starts from a still
            // pose, and the old run can stop.
            _before = ClipRun::Of(seen).Played();
            _secondBefore = ClipRun::Of(seen).WrittenSecond();
        }
        // Replaced before the old one stops, or OnOver would take that for the seen run and try to
        // keep it going.
        _seen = run;
        seen.Stop();
    } else if (seen == replaced) {
        // The new clip is missing and shows nothing, so an understudy carries on what was seen
        // while the run itself is stopped below.
        KeepSeenGoing();
    }
    replaced.Stop();
    _beganAt = Motion::Clock(Motion::IsReal(pace, &Object()));
    ClipRun::Of(run).Start();
    ShowPose();
}

void Animator::KeepSeenGoing() {
    if (!_seen.Record()) return;
    if (Playing understudy = ClipRun::Of(_seen).StartUnderstudy()) _seen = std::move(understudy);
}

void Animator::AwaitQueue() {
    _handover.Stop();
    if (_queue.empty()) return;
    if (const float after = ClipRun::Of(_queue.front()).After(); after > 0) {
        _handover = Playing(*new Handover(*this, after));
    } else if (!_now) {
        // Begins at once only when nothing plays; otherwise the run in _now has to reach the end
        // of its round, which IsAwaitedAtRoundEnd tells it to report.
        BeginQueued();
    }
}

void Animator::BeginQueued() {
    // The queue must not be empty here. The run leaves it before Begin, so that AwaitQueue looks
    // at the next one.
    const Playing run = std::move(_queue.front());
    _queue.erase(_queue.begin());
    Begin(run);
    AwaitQueue();
}

void Animator::DropQueue() {
    _handover.Stop();
    while (!_queue.empty()) {
        const Playing dropped = std::move(_queue.back());
        // Taken out before it stops, so that OnOver does not find it at the front and arrange for
        // the next.
        _queue.pop_back();
        dropped.Stop();
    }
}

bool Animator::IsAwaitedAtRoundEnd(const ClipRun& run) const {
    return &run == _now.Record() && !_queue.empty() && !_handover;
}

void Animator::OnOver(ClipRun& run) {
    const Playing over(run);
    const bool wasAwaited = !_queue.empty() && _queue.front() == over;
    std::erase(_queue, over);
    if (!IsRunning()) return;
    // Either the run that was waited for is gone, and the new front may have another `after`, or
    // the present one has made room. A pending handover is left to its time.
    if (wasAwaited || (over == _now && !_queue.empty() && !_handover)) return AwaitQueue();
    if (!run.HasEnded() || !run.Played() || run.Played()->then.empty()) return;
    if (over == _now) {
        // Queued clips take precedence over the clip's own `then`.
        if (_queue.empty()) Play(run.Played()->then);
    } else if (over == _seen) {
        KeepSeenGoing();
    }
}

// The result holds bare pointers into _seen and _before, so it must be used before either changes.
detail::Posing Animator::SeenPose() const {
    if (!_seen.Record()) return {};
    const ClipRun& run = ClipRun::Of(_seen);
    return {.now = {run.Played().get(), run.WrittenSecond()},
            .before = {_before.get(), _secondBefore},
            .share = _before ? run.BlendShare() : 1,
            .motion = run.MotionFactor()};
}

void Animator::ShowPose() {
    const detail::Posing posing = SeenPose();
    // Made for the first clip that is seen and kept from then on, since an empty pose has to reach
    // the objects too.
    if (posing.now.clip && !_objects) _objects = std::make_unique<detail::PosedObjects>();
    if (_objects) _objects->Show(posing, _seen, Object());
}
