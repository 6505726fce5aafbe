/*
 * Runs one playing of a clip on a clock that starts anew with each round, and reads the poses of
 * parts from it. Make finds the clip and sets the clock, and Start begins the motion. From then on
 * each due moment goes through OnDue: first the beginning is told, then the events in order, then
 * the round ends and either starts over or finishes. GoTo sets the clock together with the next
 * event, and PlanNext picks the next due moment.
 */
#include "engine/motion/ClipRun.h"

#include <algorithm>

#include "engine/math/Scalars.h"

namespace detail {

Pose Posing::Of(PartKey part, float restingAlpha, float delay) const {
    const Pose pose = At(now, part, restingAlpha, delay);
    return share < 1 ? Pose::Mix(At(before, part, restingAlpha, delay), pose, share) : pose;
}

Pose Posing::At(Moment moment, PartKey part, float restingAlpha, float delay) const {
    const Pose rest{.alpha = restingAlpha};
    if (!moment.clip) return rest;
    const float second = moment.second - delay;
    // A delay can reach back before the start. A loop then shows the end of a round: at 0.1 with a
    // delay of 0.3 and a length of 1, it reads 0.8. Other clips hold their first keys.
    const bool wraps = second < 0 && moment.clip->loops;
    return moment.clip->PoseAt(part, wraps ? Repeat(second, moment.clip->length) : second, motion, rest);
}

ClipRun::ClipRun(Animator& animator, const ClipLook& look, bool isMute)
    : _animator(animator), _look(look), _isMute(isMute), _hasToldBegin(isMute) {
    SetSpeed(look.speed);
    DependOn(animator.PresentLife(), &animator.Object());
}

Playing ClipRun::Make(Animator& animator, std::string_view clip, const ClipLook& look, bool isMute) {
    Playing playing(*new ClipRun(animator, look, isMute));
    ClipRun& run = Of(playing);
    run.Take(clip);
    // A look with 0 times leaves the count to the clip, so Take has to come first.
    if (run._clip) run._roundsLeft = look.times != 0 ? look.times : run._clip->loops ? kForever : 1;
    run.GoTo(Clamp01(look.from) * run._length);
    return playing;
}

void ClipRun::Take(std::string_view clip) {
    const std::shared_ptr<const Clip> found = _animator->Find(clip);
    if (!found) _missingName = std::string(clip);
    if (!found) _roundsLeft = 1;
    _clip = found;
    _weight = _animator->FindWeight();
    _length = _clip ? _clip->length * _weight.time : kMissingLength;
}

void ClipRun::Start() {
    // The clock runs with the speed, so a blend of 0.2 at speed 2 ends at 0.4 on it.
    _blendEnd = Seconds() + _look.blend * _speed;
    Begin(IsReal(_animator->pace, &_animator->Object()), &_animator->speed);
}

Playing ClipRun::StartUnderstudy() const {
    // A playing that is over without having ended shows nothing more. One that ended goes on only
    // if it loops forever or a known clip follows.
    const bool goesOn = !IsOver() || (HasEnded() && _roundsLeft == kForever);
    if (!_clip || (!goesOn && (!HasEnded() || !_animator->Has(_clip->then)))) return {};
    const ClipLook same{.speed = _speed, .blend = 0, .from = _length > 0 ? Time() / _length : 0, .times = _roundsLeft};
    Playing understudy =
        goesOn ? Make(*_animator, _clip->name, same, true) : Make(*_animator, _clip->then, {.blend = 0}, true);
    Of(understudy).Start();
    return understudy;
}

void ClipRun::FindClipAnew() {
    const std::shared_ptr<const Clip> old = _clip;
    const uint64_t told = std::exchange(_told, 0);
    const size_t toldInRound = _nextEvent;
    const double share = _length > 0 ? Seconds() / _length : 0;
    Take(Name());
    GoTo(share * _length);
    if (!old || !_clip) return;

    for (size_t i = 0; i < old->events.size(); ++i) {
        // Bits go by place, and the new clip may order its events differently, so each told one is
        // found again by name.
        const auto same = std::ranges::find(_clip->events, old->events[i].name, &Clip::Cue::name);
        if (told >> i & 1 && same != _clip->events.end()) _told |= uint64_t{1} << (same - _clip->events.begin());
    }
    if (old == _clip) _nextEvent = toldInRound;  // an event of this very moment must not come twice
    PlanNext(share * _length);
}

float ClipRun::BlendShare() const {
    const double left = _blendEnd - Seconds(), whole = _look.blend * _speed;
    return left > 0 && whole > 0 && !HasEnded() ? Clamp01(float(1 - left / whole)) : 1;
}

bool ClipRun::HasTold(std::string_view event) const {
    // A new round does not clear the bits, so an event counts as told from its first time on.
    for (size_t i = 0; _clip && i < _clip->events.size(); ++i) {
        if (_told >> i & 1 && _clip->events[i].name == event) return true;
    }
    return false;
}

void ClipRun::GoTo(double second) {
    // Written so that NaN becomes 0 too. Events before this second are passed over untold; one
    // exactly on it still comes.
    if (!(second > 0)) second = 0;
    _nextEvent = 0;
    while (_clip && _nextEvent < _clip->events.size() && SecondOf(_clip->events[_nextEvent]) < second) ++_nextEvent;
    PlanNext(second);
}

void ClipRun::PlanNext(double second) {
    const bool hasEvent = _clip && _nextEvent < _clip->events.size();
    Plan(second, !_hasToldBegin ? second : hasEvent ? SecondOf(_clip->events[_nextEvent]) : _length);
}

// Each plans what is next before it tells anything, since those who hear may do whatever they like.
void ClipRun::OnDue() {
    const std::shared_ptr<const Clip> kept = _clip;  // they are told its words
    if (!std::exchange(_hasToldBegin, true)) {
        PlanNext(Seconds());
        _animator->onBegin.RaiseGuarded(Name());
    } else if (_clip && _nextEvent < _clip->events.size()) {
        TellNextEvent();
    } else {
        EndRound();
    }
}

void ClipRun::TellNextEvent() {
    const std::string_view name = _clip->events[_nextEvent].name;
    _told |= uint64_t{1} << _nextEvent++;
    PlanNext(Seconds());
    if (_isMute) return;
    _animator->onEvent.RaiseGuarded(name);
    TellEvent();
}

void ClipRun::EndRound() {
    const bool isLast = _roundsLeft == kForever ? _animator->IsAwaitedAtRoundEnd(*this) : --_roundsLeft <= 0;
    if (!isLast) {
        // The clock goes back by a round, and a longer blend has to go on: an end at 0.8 with a
        // length of 0.5 becomes 0.3.
        _blendEnd -= _length;
        return GoTo(0);
    }
    OnFinish();
    End();
}

void ClipRun::OnStep(double) { _animator->ShowPose(); }

void ClipRun::OnSetTime(float second) {
    _blendEnd = 0;
    GoTo(second);
    _animator->ShowPose();
}

void ClipRun::OnFinish() {
    _blendEnd = 0;
    Plan(_length, kNever);
    _animator->ShowPose();
}

void ClipRun::OnOver() {
    if (_animator) _animator->OnOver(*this);
}

}  // namespace detail
