/*
 * Drives all motions through a frame in two passes. StepAll first puts what is due within the
 * frame on a heap and tells it in the order of its moments, while `momentTold` sets back the
 * clocks that others read. Then it brings each motion to the frame's end. Motions that begin or
 * plan anew during the first pass join the same heap; outside of it they wait for the next
 * StepAll. Woken routines may start, stop or change motions at almost any point, so lists are
 * walked by index and motions are held while they call out.
 */
#include "engine/motion/Motion.h"

#include <algorithm>

#include "engine/base/Ahead.h"
#include "engine/base/Log.h"
#include "engine/objects/Scheduler.h"
#include "engine/view/Overlay.h"

namespace detail {
namespace {

/// Sums of frame times and seconds given as float miss by a little; that must not cost a frame.
constexpr double kSlack = 1e-6;

/// Of the happenings that others have caused within one frame.
constexpr int32_t kMostInAFrame = 10'000;

// Entries are not taken out when a motion plans anew. Their `plan` no longer matches then, and
// they are passed over.
struct Happening {
    double moment;
    uint64_t number;
    Playing playing;
    uint32_t plan;
};

// Reversed, because the heap functions keep the greatest in front: so that is the earliest. At
// equal moments the one entered first goes first.
bool IsLater(const Happening& a, const Happening& b) {
    return a.moment != b.moment ? a.moment > b.moment : a.number > b.number;
}

struct Motions {
    std::vector<Motion*> underWay;  // each is held
    std::vector<Happening> agenda;  // a heap, of the present frame
    uint64_t entries = 0;
    std::optional<double> momentTold;  // only within a step
    int32_t caused = 0;
    bool wasEndless = false;  // the last frame
};

[[clang::no_destroy]] constinit Motions motions;

// Moments count frames, so the present frame goes from this number less 1 up to it.
double FrameEnd() { return ::Time::Frame(); }

/// Outside of a step the clocks stand at the end of their frame.
double Now() { return motions.momentTold.value_or(FrameEnd()); }

// NaN fails the comparison and becomes 0; infinity becomes 1e9.
float NotNegative(float number) { return number > 0 ? std::min(number, 1e9f) : 0; }

}  // namespace

bool Motion::IsReal(Pace pace, const GameObject* object) {
    return pace == Pace::ByPlace ? object && Overlay::Above(*object) : pace == Pace::Real;
}

double Motion::Clock(bool isReal) {
    const double early = FrameEnd() - Now();
    return isReal ? ::Time::Unscaled() - early * ::Time::UnscaledDelta() : ::Time::Game() - early * ::Time::Delta();
}

void Motion::StepAll() {
    // Back to the start of the frame, so that what is told counts as within the step.
    motions.momentTold = FrameEnd() - 1;
    std::erase_if(motions.underWay, [](Motion* motion) {
        if (!motion->IsOver()) return motion->Schedule(), false;
        // Gives up the list's hold, which may delete the motion.
        return motion->Release(), true;
    });
    TellHappenings();

    motions.momentTold.reset();
    // OnStep may begin motions and make the list grow, so the size is read each time.
    for (size_t i = 0; i < motions.underWay.size(); ++i) {
        if (i + kStepsAhead < motions.underWay.size()) FetchAhead<sizeof(Motion)>(motions.underWay[i + kStepsAhead]);
        motions.underWay[i]->CompleteStep();
    }
    Scheduler::ResumeWoken();
}

void Motion::TellHappenings() {
    // Higher numbers are given to what happenings cause from here on. Only those count towards the
    // limit, so many motions of their own accord do not reach it.
    const uint64_t lastUncaused = motions.entries;
    motions.caused = 0;
    while (!motions.agenda.empty()) {
        std::ranges::pop_heap(motions.agenda, IsLater);
        const Happening next = std::move(motions.agenda.back());
        motions.agenda.pop_back();
        Motion& motion = *next.playing.Record();
        if (motion.IsOver() || motion._plans != next.plan) continue;
        if (next.number > lastUncaused && ++motions.caused > kMostInAFrame) continue;  // it is still due next frame
        // Must be set before Happen: whatever begins in there takes this as its starting moment.
        motions.momentTold = next.moment;
        motion.Happen();
        Scheduler::ResumeWoken();  // whoever has broken something off is through
    }
    const bool isEndless = motions.caused > kMostInAFrame;
    // The exchange stands first so that it runs each frame. The error is logged once for a run of
    // such frames, not for each.
    if (!std::exchange(motions.wasEndless, isEndless) && isEndless) {
        Log::Error("Clips or changes begin each other without end: after 10,000 the frame goes on");
    }
}

void Motion::StopAll() {
    // Those that Stop causes to begin are added at the end and are stopped too. The holds are
    // released only after that.
    for (size_t i = 0; i < motions.underWay.size(); ++i) motions.underWay[i]->Stop();
    for (Motion* motion : motions.underWay) motion->Release();
    motions = {};
}

void Motion::DependOn(Life life, const GameObject* object) {
    _life = life;
    _object = object;
    // A different number later on means that the object has not stayed shown.
    _showing = object ? object->PresentShowing() : 0;
}

void Motion::Begin(bool isReal, const float* tempo) {
    _state = State::UnderWay;
    _isReal = isReal;
    _tempo = tempo;
    // For the list; StepAll or StopAll releases it. The state is set before Plan, which schedules
    // only what is under way.
    Hold();
    motions.underWay.push_back(this);
    Plan(_seconds, _due);
}

void Motion::TakeStepOf(const Motion& replaced) {
    // Before this frame's step the replaced one still stands at the end of the last frame, so the
    // new one gets a whole frame. After the step both stand at the same moment and nothing
    // changes.
    if (!motions.momentTold) _moment = replaced._moment;
}

double Motion::Seconds() const {
    if (_state != State::UnderWay || !motions.momentTold) return _seconds;
    // At a rate of 0.02, a quarter of a frame after it read 0.5 the clock reads 0.505. It does not
    // pass `_due`, where OnDue has yet to decide what follows.
    return std::min(_due, _seconds + std::max(0.0, *motions.momentTold - _moment) * _rate);
}

void Motion::Plan(double seconds, double due) {
    _seconds = seconds;
    _due = due;
    _moment = Now();
    if (_state == State::UnderWay && motions.momentTold) Schedule();
}

inline void Motion::Schedule() {
    // The tempo is a field of somebody else, so it is read only while that life goes on.
    const float tempo = _tempo && _life.GoesOn() ? NotNegative(*_tempo) : 1;
    _rate = double(_isReal ? ::Time::UnscaledDelta() : ::Time::Delta()) * _speed * tempo;
    // Makes earlier entries in the agenda void.
    ++_plans;
    // With seconds at 0.98, a rate of 0.02 and 1 as due, rounding may leave the sum just short of
    // 1; the slack still lets it happen in this frame. kNever stays infinite and is not entered.
    if (_due * (1 - kSlack) - kSlack <= _seconds + (FrameEnd() - _moment) * _rate) EnterInAgenda();
}

void Motion::EnterInAgenda() {
    const double way = _due - _seconds;
    // With 0.005 seconds to go at a rate of 0.02, it comes a quarter of a frame later. The slack
    // can let it in slightly early, so the moment is held to the frame's end.
    const double moment = way > 0 && _rate > 0 ? std::min(FrameEnd(), _moment + way / _rate) : _moment;
    motions.agenda.push_back({moment, ++motions.entries, Playing(*this), _plans});
    std::ranges::push_heap(motions.agenda, IsLater);
}

void Motion::Happen() {
    if (HasLostSubject()) return Stop();
    // Exactly the second that was planned, so that rounding does not add up over many happenings.
    _seconds = _due;
    _moment = Now();
    try {
        OnDue();
    } catch (...) {
        Log::Caught("Playing");
        Stop();
    }
}

inline void Motion::CompleteStep() {
    if (IsOver()) return;
    if (HasLostSubject()) return Stop();
    // Something put off by the limit waits at `_due` and is entered again next frame.
    _seconds = std::min(_due, _seconds + (FrameEnd() - _moment) * _rate);
    _moment = FrameEnd();
    try {
        OnStep(_seconds);
    } catch (...) {
        Log::Caught("Playing");
        Stop();
    }
}

void Motion::SetTime(float second) {
    // Keeps the motion alive if the call below lets go of the last other Playing.
    const Playing kept(*this);
    OnSetTime(std::min(NotNegative(second), _length));
}

void Motion::SetSpeed(float speed) {
    // Read at the old speed first. Within a step the rest of the frame is planned anew; otherwise
    // the next StepAll takes up the new speed.
    const double seconds = Seconds();
    _speed = NotNegative(speed);
    if (motions.momentTold) Plan(seconds, _due);
}

void Motion::Stop() { Conclude(State::BrokenOff, false); }

void Motion::Finish() {
    const Playing kept(*this);
    // Nothing may fall due any more while it takes the look of its end.
    Plan(Seconds(), kNever);
    OnFinish();
    Conclude(State::Ended, false);
}

void Motion::End() { Conclude(State::Ended, true); }

void Motion::Conclude(State state, bool wakesNow) {
    // Stopping again, or from within OnOver, does nothing, so OnOver comes once.
    if (IsOver()) return;
    const Playing kept(*this);
    // Read while it is still under way, since afterwards Seconds only returns what is stored. The
    // state changes before Wake, so those who are woken find it over.
    _seconds = Seconds();
    _state = state;
    Wake(wakesNow);
    OnOver();
}

void Motion::TellEvent() { Wake(true); }

// A woken routine may end other waits and add its own, so each search begins at the front.
void Motion::Wake(bool wakesNow) {
    for (MotionWait* wait = _waits; wait;) {
        // While it goes on, only waits whose event has been told are woken; its end wakes them
        // all.
        if (!IsOver() && !wait->await_resume()) {
            wait = wait->_next;
            continue;
        }
        // Copied first, because waking may end the routine that the wait belongs to.
        const Waker waker = *wait->_waker;
        wait->Unlink();
        wakesNow ? waker.WakeNow() : waker.WakeSoon();
        wait = _waits;
    }
}

}  // namespace detail
