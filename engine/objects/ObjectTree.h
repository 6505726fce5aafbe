#pragma once

#include "engine/objects/Component.h"

/// The one tree that holds all objects: how they are copied, and how they end. For the engine's own systems.
class ObjectTree {
public:
    /// The unseen parent of the objects that have none.
    static GameObject& Top();
    /// The parent of objects that are only there to be copied. It lies outside the tree, and nothing on it wakes.
    static GameObject& Shelf();

    /// An asleep twin of the whole tree.
    static GameObject& Copy(const GameObject& original, GameObject& parent);

    static void End(GameObject& object);
    static void End(Component& component);
    /// Ends what Destroy has named.
    static void EndDoomed();
    /// Gives back the memory of all that has ended. Never while a hook or routine is at work.
    static void FreeEnded();
    static void EndAll();

private:
    static std::unique_ptr<GameObject> MakeTwins(const GameObject& original);
    static void MarkDying(GameObject& object, std::vector<Component*>& components);
    static void TellEnd(GameObject& object);
    static void EndLives(GameObject& object);
};

namespace detail {

/// The components that a change concerns, noted before the first hook is called. Hooks make such lists again, so all
/// share one stack, which stops allocating once it has grown.
class ConcernedComponents {
public:
    ConcernedComponents() : _first(Stack().size()) {}
    ConcernedComponents(const ConcernedComponents&) = delete;
    ~ConcernedComponents() { Stack().resize(_first); }

    static std::vector<Component*>& Stack() {
        [[clang::no_destroy]] static constinit std::vector<Component*> stack;
        return stack;
    }

    template <class F> void ForEach(F call) const {
        for (size_t i = _first, end = Stack().size(); i < end; ++i) call(*Stack()[i]);
    }

private:
    size_t _first;
};

}  // namespace detail
