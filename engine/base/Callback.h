#pragma once

#include <array>
#include <cstring>
#include <memory>
#include <utility>

#include "engine/base/Ref.h"

class Routine;

namespace detail {

/// What every Callback is made of, whatever it carries.
struct AnyCallback {
    /// One constant for each kind of callee.
    struct Callee {
        const std::type_info* ownerType;
    };

    AnyRef owner;  // its target is a Tracked
    const Callee* callee = nullptr;
    std::array<void*, 2> pointer{};  // the bytes of a pointer to a method or function
    std::shared_ptr<void> state;     // a lambda, which all copies share

    bool operator==(const AnyCallback& other) const {
        return owner.target == other.owner.target && callee == other.callee && pointer == other.pointer &&
               state == other.state;
    }
};

template <class... Args> struct CalleeOf : AnyCallback::Callee {
    void (*call)(const AnyCallback& callback, Args... args);
};

template <class... Args> void Call(const AnyCallback& callback, std::type_identity_t<Args>... args) {
    static_cast<const CalleeOf<Args...>*>(callback.callee)->call(callback, std::forward<Args>(args)...);
}

}  // namespace detail

/// Something to call later, which falls silent with its owner: `{this, &Class::Method}`, `{this, lambda}` or a plain
/// function. It takes what the callback carries, or nothing. If it is a routine, it is started on its owner.
template <class... Args> class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class Owner, class F> Callback(Owner* owner, F function) {
        if (owner) Bind(*owner, owner->PresentLife(), std::move(function));
    }

    /// Silent as soon as the Ref is empty, so it may be bound to a lease.
    template <class Owner, class F> Callback(const Ref<Owner>& owner, F function) {
        if (owner) Bind(*owner, owner.BoundLife(), std::move(function));
    }

    /// A function, or a lambda that captures nothing.
    template <class F>
        requires(std::is_pointer_v<F> || std::is_empty_v<F>) &&
                (std::is_invocable_v<F, Args...> || std::is_invocable_v<F>)
    Callback(F function) {
        if constexpr (std::is_pointer_v<F>) Store(function);
        _any.owner.life = detail::Life::Endless();
        _any.callee = &kFunction<F>;
    }

    explicit operator bool() const { return _any.owner.life.GoesOn(); }
    bool operator==(const Callback&) const = default;

    /// Does nothing when empty, or when the owner is destroyed.
    void operator()(Args... args) const {
        // On a copy, since the callee may replace this very callback.
        if (*this) detail::Call<Args...>(detail::AnyCallback(_any), std::forward<Args>(args)...);
    }

    const detail::AnyCallback& Untyped() const { return _any; }

private:
    template <class Owner, class Class, class Method>
    void Bind(Owner& owner, detail::Life life, Method Class::* method) {
        // The method's own class where possible, so that it is the same handler when a subclass names it.
        using Holder = std::conditional_t<std::is_base_of_v<Tracked, Class>, Class, Owner>;
        Store(method);
        Own(owner, life, kMethod<Holder, Method Class::*>);
    }

    template <class Owner, class F> void Bind(Owner& owner, detail::Life life, F lambda) {
        _any.state = std::make_shared<F>(std::move(lambda));
        Own(owner, life, kLambda<Owner, F>);
    }

    void Own(const Tracked& owner, detail::Life life, const detail::CalleeOf<Args...>& callee) {
        _any.owner = {const_cast<Tracked*>(&owner), life};
        _any.callee = &callee;
    }

    template <class Pointer> void Store(Pointer pointer) { std::memcpy(_any.pointer.data(), &pointer, sizeof pointer); }

    template <class Pointer> static Pointer Stored(const detail::AnyCallback& any) {
        Pointer pointer{};
        if constexpr (!std::is_empty_v<Pointer>) std::memcpy(&pointer, any.pointer.data(), sizeof pointer);
        return pointer;
    }

    template <class Owner> static Owner& OwnerOf(const detail::AnyCallback& any) {
        return static_cast<Owner&>(*static_cast<Tracked*>(any.owner.target));
    }

    template <class Owner, class Method> static void CallMethod(const detail::AnyCallback& any, Args... args) {
        Owner& owner = OwnerOf<Owner>(any);
        const auto method = Stored<Method>(any);
        const auto call = [&]() -> decltype(auto) {
            if constexpr (std::is_invocable_v<Method, Owner&, Args...>)
                return (owner.*method)(std::forward<Args>(args)...);
            else
                return (owner.*method)();
        };
        if constexpr (std::is_same_v<decltype(call()), Routine>)
            owner.StartRoutine(call());
        else
            call();
    }

    template <class Owner, class F> static void CallLambda(const detail::AnyCallback& any, Args... args) {
        F& lambda = *static_cast<F*>(any.state.get());
        if constexpr (std::is_invocable_v<F&, Args...>) {
            RunLambda(OwnerOf<Owner>(any), lambda, std::forward<Args>(args)...);
        } else {
            RunLambda(OwnerOf<Owner>(any), lambda);
        }
    }

    template <class F, class... Taken> static void RunLambda(auto& owner, F& lambda, Taken&&... taken) {
        if constexpr (std::is_same_v<std::invoke_result_t<F&, Taken...>, Routine>) {
            owner.StartRoutine(lambda, std::forward<Taken>(taken)...);
        } else {
            lambda(std::forward<Taken>(taken)...);
        }
    }

    template <class F> static void CallFunction(const detail::AnyCallback& any, Args... args) {
        if constexpr (std::is_invocable_v<F, Args...>)
            Stored<F>(any)(std::forward<Args>(args)...);
        else
            Stored<F>(any)();
    }

    template <class Owner, class Method>
    static constexpr detail::CalleeOf<Args...> kMethod{{kIdentity<Owner>}, CallMethod<Owner, Method>};
    template <class Owner, class F>
    static constexpr detail::CalleeOf<Args...> kLambda{{kIdentity<Owner>}, CallLambda<Owner, F>};
    template <class F> static constexpr detail::CalleeOf<Args...> kFunction{{kIdentity<F>}, CallFunction<F>};

    detail::AnyCallback _any;
};
