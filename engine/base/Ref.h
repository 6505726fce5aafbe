#pragma once

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>

#include "engine/base/TypeName.h"

/// Thrown by the use of an empty Ref.
class MissingObject : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

namespace detail {

inline constexpr uint32_t kPlaces = 1 << 20;  // memory that is never touched costs nothing
extern uint32_t lives[kPlaces];               // the number of the life that each place has now

/// One life of one Tracked. Nobody lives at place 0, so its number stays 0.
struct Life {
    uint32_t place = 0, number = 1;

    static constexpr Life Endless() { return {0, 0}; }
    bool GoesOn() const { return lives[place] == number; }
    bool operator==(const Life&) const = default;
};

/// What every Ref is made of, for the code that walks described fields.
struct AnyRef {
    void* target = nullptr;
    Life life;
};

[[noreturn]] void ThrowMissing(const std::type_info& type, bool wasDestroyed);

}  // namespace detail

/// Derive from it, and a class can be the target of Refs and the owner of callbacks. Main thread only.
class Tracked {
public:
    Tracked();
    Tracked(const Tracked&) : Tracked() {}  // a copy is somebody else
    Tracked& operator=(const Tracked&) { return *this; }
    ~Tracked();

    detail::Life PresentLife() const { return _life; }

protected:
    /// Empties all Refs to this, and those that are made later, before its memory goes.
    void EndLife() { detail::lives[_life.place] = _life.number + 1; }
    void BeginNextLife() { detail::lives[_life.place] = ++_life.number; }

private:
    detail::Life _life;
};

/// A life that is shorter than its holder's: what a pool lends out is a Ref bound to a lease.
class Lease : public Tracked {
public:
    /// Ends one life and begins the next.
    void End() { BeginNextLife(); }
};

/// Points to something that others own, and knows when that is gone. T may be an interface or still incomplete.
template <class T> class Ref : private detail::AnyRef {
    template <class U> static constexpr bool kTakes = std::is_convertible_v<U*, T*>;

public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U, std::enable_if_t<kTakes<U>, int> = 0> Ref(U& object) : Ref(object, object) {}
    template <class U, std::enable_if_t<kTakes<U>, int> = 0>
    Ref(U* object) : Ref(object, object ? object->PresentLife() : detail::Life{}) {}
    template <class U, std::enable_if_t<kTakes<U>, int> = 0> Ref(const Ref<U>& other) : Ref(other.Get(), other.life) {}
    /// Empty as soon as the present life of `lifeGiver` has ended.
    Ref(T& object, const Tracked& lifeGiver) : Ref(&object, lifeGiver.PresentLife()) {}

    /// False for none and for destroyed; all such are equal.
    explicit operator bool() const { return life.GoesOn(); }
    /// Null when empty. Never keep it beyond the call.
    T* Get() const { return life.GoesOn() ? static_cast<T*>(target) : nullptr; }
    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (!life.GoesOn()) [[unlikely]]
            detail::ThrowMissing(*kIdentity<T>, life.place != 0);
        return static_cast<T*>(target);
    }

    /// Its target as another class or interface; empty when it is none.
    template <class U> Ref<U> As() const {
        U* other = dynamic_cast<U*>(Get());
        return other ? Ref<U>(other, life) : nullptr;
    }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    template <class U> bool operator==(const Ref<U>& other) const { return Get() == other.Get(); }

    detail::Life BoundLife() const { return life; }

private:
    template <class> friend class Ref;
    Ref(T* object, detail::Life bound) : AnyRef{const_cast<std::remove_const_t<T>*>(object), bound} {}
};
