/*
 * Gathers the places where a party stands: on waking it takes the objects already below it or,
 * where there are none, builds a grid first and then gathers that.
 */
#include "client/battle/actors/QVFormation.h"

COMPONENT(QVFormation);

namespace {

void AddAllBelow(const GameObject& object, std::vector<Ref<GameObject>>& places) {
    for (const auto& child : object.OwnedChildren()) {
        // A parent enters the list before its own children, so indices follow the tree depth
        // first.
        places.emplace_back(*child);
        AddAllBelow(*child, places);
    }
}

}  // namespace

void QVFormation::OnAwake() {
    if (Object().ChildCount() > 0) {
        Reflash();
    } else {
        Create();
    }
}

void QVFormation::Reflash() {
    _formations.clear();
    AddAllBelow(Object(), _formations);
}

void QVFormation::Create() {
    for (const Ref<GameObject>& child : Object().Children()) DestroyNow(child);
    for (int32_t row = 0; row < gridSize.y; ++row) {
        for (int32_t column = 0; column < gridSize.x; ++column) {
            // With gridSize.x 3, row 1 and column 2 give the name "5" at (1, 0, 2).
            const Ref<GameObject> place = GameObject::Create(std::to_string(column + row * gridSize.x), Object());
            place->SetLocalPosition({float(row), 0, float(column)});
        }
    }
    Reflash();
}
