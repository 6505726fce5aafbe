#pragma once

#include <span>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/Type.h"

namespace detail {

/// One of the values that an event is raised with.
struct Carried {
    const std::type_info* identity;
    const void* value;
};

/// What a template has wired to an event. Unlike other handlers it is copied with its object.
class Wire {
public:
    virtual ~Wire() = default;
    virtual void Call(Tracked& source, std::span<const Carried> carried) const = 0;
};

/// What the Type of an event knows of it.
struct EventShape {
    std::span<const std::type_info* const> carries;
    const AnyCallback::Callee* wireCallee;
};

/// What every Event is made of, whatever it carries.
class AnyEvent {
public:
    AnyEvent() = default;
    AnyEvent(AnyEvent&& other) noexcept : _list(std::exchange(other._list, nullptr)) {}
    AnyEvent& operator=(AnyEvent&& other) noexcept;
    ~AnyEvent() { Release(_list); }

    bool HasHandlers() const;
    /// Takes out all, also what a template wired.
    void Clear() { Release(std::exchange(_list, nullptr)); }
    void RemoveAllOf(const Tracked* owner) const;

    /// Those that were added, of which some may have fallen silent. Good until the next change.
    std::span<const AnyCallback> Handlers() const { return _list ? _list->handlers : std::span<const AnyCallback>(); }
    void AddUntyped(AnyCallback handler) const;
    void AddWire(const EventShape& shape, Tracked& source, std::shared_ptr<Wire> wire) const;
    /// Null for a handler that code has added.
    static const Wire* WireOf(const AnyCallback& handler);

protected:
    /// Raises share it with the event; who changes it meanwhile gets a copy.
    struct List {
        std::vector<AnyCallback> handlers;
        int32_t users = 1;
    };

    /// The handlers as they were when a raise began. They outlive the event, should one of them destroy it.
    class Snapshot {
    public:
        explicit Snapshot(List& list) : _list(list) { ++list.users; }
        Snapshot(const Snapshot&) = delete;
        ~Snapshot() { Release(&_list); }
        auto begin() const { return _list.handlers.cbegin(); }
        auto end() const { return _list.handlers.cend(); }

    private:
        List& _list;
    };

    void RemoveUntyped(const AnyCallback& handler) const;
    static void LogCaught(const AnyCallback& handler);

    mutable List* _list = nullptr;  // listening changes nothing that the event's holder owns

private:
    std::vector<AnyCallback>& HandlersToChange() const;
    static void Release(List* list);
};

}  // namespace detail

/// Tells many. A raise calls those subscribed at its start, in order, without those whose owner has gone meanwhile:
/// adding and removing count from the next raise.
template <class... Args> class Event : public detail::AnyEvent {
public:
    using Handler = Callback<Args...>;

    /// For owners that hear as long as they live. A component that hears while it runs says Listen.
    void Add(const Handler& handler) const { AddUntyped(handler.Untyped()); }
    template <class Owner, class F> void Add(const Owner& owner, F function) const {
        Add(Handler(owner, std::move(function)));
    }

    /// Takes out the latest equal one: same owner and method.
    void Remove(const Handler& handler) const { RemoveUntyped(handler.Untyped()); }

    /// An error ends the raise and reaches the caller.
    void Raise(Args... args) const {
        if (!_list) return;
        for (const detail::AnyCallback& handler : Snapshot(*_list)) {
            if (handler.owner.life.GoesOn()) detail::Call<Args...>(handler, args...);
        }
    }

    /// An error is logged, and the next one called.
    void RaiseGuarded(Args... args) const { RaiseCatching(LogCaught, args...); }

    /// After an error `onCaught(handler)` is called within the `catch`, and then the next one.
    void RaiseCatching(auto onCaught, Args... args) const {
        if (!_list) return;
        for (const detail::AnyCallback& handler : Snapshot(*_list)) {
            try {
                if (handler.owner.life.GoesOn()) detail::Call<Args...>(handler, args...);
            } catch (...) {
                onCaught(handler);
            }
        }
    }
};

template <class... Args> struct TypeOf<Event<Args...>> {
    static void CallWire(const detail::AnyCallback& handler, Args... args) {
        const std::array<detail::Carried, sizeof...(Args)> carried{{{kIdentity<std::remove_cvref_t<Args>>, &args}...}};
        detail::AnyEvent::WireOf(handler)->Call(*static_cast<Tracked*>(handler.owner.target), carried);
    }

    static constexpr std::array<const std::type_info*, sizeof...(Args)> kCarries{
        kIdentity<std::remove_cvref_t<Args>>...};
    static constexpr detail::CalleeOf<Args...> kWireCallee{{kIdentity<detail::Wire>}, CallWire};
    static constexpr detail::EventShape kShape{kCarries, &kWireCallee};
    static constexpr Type kValue{.kind = Type::Kind::Event, .identity = kIdentity<Event<Args...>>, .event = &kShape};
};
