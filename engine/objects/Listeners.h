#pragma once

#include "engine/base/Log.h"
#include "engine/objects/Component.h"

/// Components that are told by the interfaces that they have, running or not, in the order given.
class Listeners {
public:
    Listeners() = default;
    explicit Listeners(std::vector<Ref<Component>> inOrder) : _inOrder(std::move(inOrder)) {}

    /// `Tell(&IBattleEvent_OnStageStop::OnStageStop)`. An error is logged, and the others are told all the same.
    template <class I, class... Args>
    void Tell(void (I::*operation)(Args...), std::type_identity_t<Args>... args) const {
        for (size_t i = 0; i < _inOrder.size(); ++i) {
            Component* component = _inOrder[i].Get();
            I* listener = component ? component->As<I>() : nullptr;
            try {
                if (listener) (listener->*operation)(args...);
            } catch (...) {
                Log::Caught(component->Class().Name(), TypeName(typeid(I)));
            }
        }
    }

    std::span<const Ref<Component>> InOrder() const { return _inOrder; }

private:
    std::vector<Ref<Component>> _inOrder;
};
