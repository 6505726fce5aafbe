#pragma once

#include <limits>

#include "engine/motion/Playing.h"
#include "engine/objects/GameObject.h"

namespace detail {

/// What a Playing refers to. A subclass says when something happens next, in its own seconds, and what happens then.
/// A step goes through the happenings of all motions in the order of their moments, so its length changes nothing.
class Motion {
public:
    Motion(const Motion&) = delete;

    /// What the World calls once a frame, and at its end.
    static void StepAll();
    static void StopAll();

    /// Whether it follows real time. Without an object it is in the world.
    static bool IsReal(Pace pace, const GameObject* object);
    /// The game's or the real clock at the moment that is being told.
    static double Clock(bool isReal);

    bool IsOver() const { return _state >= State::Ended; }
    bool HasEnded() const { return _state == State::Ended; }
    bool HasLostSubject() const { return !_life.GoesOn() || (_showing && _object->PresentShowing() != _showing); }
    virtual bool HasTold(std::string_view /*event*/) const { return false; }

    virtual float Time() const { return float(Seconds()); }
    float Length() const { return _length; }
    void SetTime(float second);
    void SetSpeed(float speed);
    void Stop();
    void Finish();

    void Hold() { ++_holders; }
    void Release() {
        if (--_holders == 0) delete this;
    }

protected:
    static constexpr double kNever = std::numeric_limits<double>::infinity();

    Motion() = default;
    virtual ~Motion() = default;

    /// It is broken off when this life ends, and when the object, which must last as long, is hidden from now on.
    void DependOn(Life life, const GameObject* object);
    /// From the present moment on. `tempo` is somebody's field that it goes by, besides its own speed.
    void Begin(bool isReal, const float* tempo = nullptr);
    /// After Begin: it gets this frame's step, if the one that it replaces has not had that yet.
    void TakeStepOf(const Motion& replaced);
    double Seconds() const;
    /// Sets its own clock, and the second on it at which OnDue is called.
    void Plan(double seconds, double due);
    /// Wakes those who wait for an event that HasTold now knows.
    void TellEvent();
    /// Its own end, from OnDue.
    void End();

    /// Plans anew or ends.
    virtual void OnDue() = 0;
    /// Once a frame, when its clock stands at the frame's end.
    virtual void OnStep(double /*seconds*/) {}
    virtual void OnSetTime(float second) = 0;
    /// Takes the look of its end.
    virtual void OnFinish() = 0;
    /// For whatever reason. Those who were woken at once have gone on already.
    virtual void OnOver() {}

    float _length = 0, _speed = 1;

private:
    friend class MotionWait;
    enum class State : uint8_t { ToCome, UnderWay, Ended, BrokenOff };

    static void TellHappenings();
    void Schedule();
    void EnterInAgenda();
    void Happen();
    void CompleteStep();
    void Conclude(State state, bool wakesNow);
    void Wake(bool wakesNow);

    State _state = State::ToCome;
    bool _isReal = false;
    int32_t _holders = 0;
    uint32_t _plans = 0;  // tells its latest entry in the agenda from earlier ones
    Life _life = Life::Endless();
    const GameObject* _object = nullptr;
    uint32_t _showing = 0;  // of the object that must stay shown; 0: there is none
    const float* _tempo = nullptr;
    double _seconds = 0, _due = kNever;
    double _moment = 0;  // at which its clock read `_seconds`; moments count frames
    double _rate = 0;    // its seconds in the present frame
    MotionWait* _waits = nullptr;
};

/// Gives a class a list of free records, so that starting one asks for no memory.
template <class T> class Recycled {
public:
    static void* operator new(size_t) { return free ? std::exchange(free, free->next) : ::operator new(sizeof(T)); }
    static void operator delete(void* record) { free = ::new (record) Free{free}; }

private:
    struct Free {
        Free* next;
    };
    static inline constinit Free* free = nullptr;
};

}  // namespace detail
