#pragma once

#include <tuple>

#include "engine/base/Fields.h"
#include "engine/base/Ref.h"

class Component;
class ComponentClass;
class GameObject;
class Routine;

/// `COMPONENT(Class);` in its source registers a component class, abstract ones too. `COMPONENT(Class, 5);` runs its
/// OnFrame and OnLateFrame after those with smaller numbers. The source needs the headers of the described fields.
#define COMPONENT(Class, ...) ENGINE_COMPONENT(__COUNTER__, Class, __VA_ARGS__)
#define ENGINE_COMPONENT(number, ...) ENGINE_NUMBERED_COMPONENT(number, __VA_ARGS__)
#define ENGINE_NUMBERED_COMPONENT(number, Class, ...)                                                                \
    [[clang::no_destroy]] static ::ComponentClass componentClass##number(std::type_identity<Class> {} __VA_OPT__(, ) \
                                                                             __VA_ARGS__)

/// `ACTIONS(Class, OnClickSell, OnSelectTab);` names the methods that a template may wire to events.
#define ACTIONS(Class, ...)                                                                           \
    friend class ::ComponentClass;                                                                    \
    using ClassOfActions = Class;                                                                     \
    template <class Self> static std::span<const ::ComponentAction> DescribeActions() {               \
        static constexpr ::ComponentAction kOwnActions[] = {ENGINE_EACH(ENGINE_ACTION, __VA_ARGS__)}; \
        return kOwnActions;                                                                           \
    }                                                                                                 \
    static_assert(true)

#define ENGINE_ACTION(name) ::detail::MakeAction<Self, &Self::name>(#name, &Self::name),

/// A method that a template may wire.
struct ComponentAction {
    /// Asked for each parameter in turn.
    class Arguments {
    public:
        virtual void Fill(const Type& type, void* value) = 0;

    protected:
        ~Arguments() = default;
    };

    std::string_view name;
    std::span<const Type* const> parameters;
    void (*call)(Component& component, Arguments& arguments);  // starts it, if it is a routine
    void (*rehearse)(Arguments& arguments);                    // asks for the parameters, and calls nothing
};

/// The hooks that the engine calls only for classes that have them.
enum class Hook : uint8_t {
    Start,
    Frame,
    LateFrame,
    Pause,
    Resize,
    ParentChanged,
    PointerDown,
    PointerUp,
    PointerClick,
    PointerEnter,
    PointerExit,
    DragBegin,
    Drag,
    DragEnd,
};

namespace detail {

template <class T> inline constinit ComponentClass* classOf = nullptr;

template <class... Parameters>
inline constexpr std::array<const Type*, sizeof...(Parameters)> kParameters{&kType<Parameters>...};

template <class... Parameters> void RehearseAction([[maybe_unused]] ComponentAction::Arguments& arguments) {
    [&](Parameters... values) { (arguments.Fill(kType<Parameters>, &values), ...); }(Parameters()...);
}

template <class Self, auto kMethod, class... Parameters>
void CallAction(Component& component, [[maybe_unused]] ComponentAction::Arguments& arguments) {
    Self& self = static_cast<Self&>(component);
    const auto call = [&](Parameters&... values) {
        (arguments.Fill(kType<Parameters>, &values), ...);
        return (self.*kMethod)(values...);
    };
    std::tuple<Parameters...> values;
    if constexpr (std::is_same_v<decltype(std::apply(call, values)), Routine>) {
        self.StartRoutine(std::apply(call, values));
    } else {
        std::apply(call, values);
    }
}

template <class Self, auto kMethod, class Result, class Class, class... P>
constexpr ComponentAction MakeAction(std::string_view name, Result (Class::*)(P...)) {
    return {name, kParameters<std::remove_cvref_t<P>...>, CallAction<Self, kMethod, std::remove_cvref_t<P>...>,
            RehearseAction<std::remove_cvref_t<P>...>};
}

template <class Self, auto kMethod, class Result, class Class, class... P>
constexpr ComponentAction MakeAction(std::string_view name, Result (Class::*)(P...) const) {
    return MakeAction<Self, kMethod>(name, static_cast<Result (Class::*)(P...)>(nullptr));
}

}  // namespace detail

/// What the engine knows of a component class.
class ComponentClass {
public:
    /// Calls one hook of `components` from `position` on, and keeps `position` at the one that is being called.
    using Loop = void (*)(std::span<Component* const> components, size_t& position);

    template <class T> explicit ComponentClass(std::type_identity<T>, int order = 0);
    ComponentClass(const ComponentClass&) = delete;

    /// Throws for a class without a COMPONENT line.
    template <class T> static const ComponentClass& Of() { return Registered(detail::classOf<T>, *kIdentity<T>); }
    /// Null when there is none.
    static const ComponentClass* Find(std::string_view name);
    /// In the order in which their hooks run.
    static std::span<const ComponentClass* const> All();

    std::string_view Name() const { return _own.name; }
    uint32_t Index() const { return _index; }
    /// The nearest with a FIELDS line; null for Component itself.
    const ComponentClass* Base() const;
    bool IsA(const ComponentClass& other) const;
    bool IsAbstract() const { return !_make; }
    bool Has(Hook hook) const { return _hooks >> int(hook) & 1; }
    /// `static constexpr bool kIsCanvas = true;` says that what lies below lies flat on the screen.
    bool IsCanvas() const { return _isCanvas; }
    /// `static constexpr bool kIsArranger = true;` says that it may place what lies below.
    bool IsArranger() const { return _isArranger; }
    bool HasPointerHook() const { return _hooks >> int(Hook::PointerDown); }

    /// With those of its bases. Offsets count from the Component: `field.In(&component)`.
    const Record& Fields() const;
    std::span<const ComponentAction> OwnActions() const { return _actions; }
    /// Also among those of its bases. Null when there is none.
    const ComponentAction* FindAction(std::string_view name) const;

private:
    friend class GameObject;
    friend class Hooks;

    static const ComponentClass& Registered(const ComponentClass* registered, const std::type_info& identity);
    template <class T> static constexpr uint32_t HooksOf();
    template <class T, bool kIsLate> static void RunLoop(std::span<Component* const> components, size_t& position);
    void Register();

    uint32_t _index = 0;
    uint32_t _hooks;  // a bit for each Hook
    int _order;
    bool _isCanvas = false, _isArranger = false;
    Component* (*_make)() = nullptr;
    Loop _frameLoop = nullptr, _lateFrameLoop = nullptr;
    ComponentClass* const* _base = nullptr;  // by its place, since it may register later
    const std::type_info* _baseIdentity = nullptr;
    Record _own;
    mutable std::optional<Record> _all;
    std::span<const ComponentAction> _actions;
};

template <class T>
ComponentClass::ComponentClass(std::type_identity<T>, int order) : _hooks(HooksOf<T>()), _order(order) {
    static_assert(std::is_same_v<detail::DescribedClass<T>, T>, "every component class ends with its own FIELDS line");
    detail::Described::AddOwnFields<T>(_own, -detail::OffsetOfBase<T, Component>());
    if constexpr (requires { T::kIsCanvas; }) _isCanvas = T::kIsCanvas;
    if constexpr (requires { T::kIsArranger; }) _isArranger = T::kIsArranger;
    if constexpr (requires { requires std::is_same_v<typename T::ClassOfActions, T>; }) {
        _actions = T::template DescribeActions<T>();
    }
    using Base = detail::DescribedClass<T, T>;
    if constexpr (!std::is_void_v<Base>) {
        _base = &detail::classOf<Base>;
        _baseIdentity = kIdentity<Base>;
    }
    if constexpr (!std::is_abstract_v<T>) {
        _make = []() -> Component* { return new T; };
        if constexpr (HooksOf<T>() >> int(Hook::Frame) & 1) _frameLoop = RunLoop<T, false>;
        if constexpr (HooksOf<T>() >> int(Hook::LateFrame) & 1) _lateFrameLoop = RunLoop<T, true>;
    }
    detail::classOf<T> = this;
    Register();
}

// The type of `&T::OnFrame` names the class that has declared it.
template <class T> constexpr uint32_t ComponentClass::HooksOf() {
    uint32_t hooks = 0, bit = 1;
    const auto note = [&]<class Declaring, class Method>(Method Declaring::*) {
        if (!std::is_same_v<Declaring, Component>) hooks |= bit;
        bit <<= 1;
    };
    const auto noteAll = [&](auto... methods) { (note(methods), ...); };
    noteAll(&T::OnStart, &T::OnFrame, &T::OnLateFrame, &T::OnPause, &T::OnResize, &T::OnParentChanged,
            &T::OnPointerDown, &T::OnPointerUp, &T::OnPointerClick, &T::OnPointerEnter, &T::OnPointerExit,
            &T::OnDragBegin, &T::OnDrag, &T::OnDragEnd);
    return hooks;
}

// The qualified name makes it no virtual call.
template <class T, bool kIsLate>
void ComponentClass::RunLoop(std::span<Component* const> components, size_t& position) {
    for (size_t i = position; i < components.size(); ++i) {
        T* component = static_cast<T*>(components[i]);
        if (!component) continue;
        position = i;
        kIsLate ? component->T::OnLateFrame() : component->T::OnFrame();
    }
}
