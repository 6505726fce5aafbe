/*
 * Clones a template below its own object, places the clone, fits its size to its anchors on
 * demand, and switches it on last.
 */
#include "client/reserve/framework/CompGUIPrefabInstantiator.h"

#include <algorithm>

#include "client/DOduradira/Util/Scene/TransformExtension.h"

COMPONENT(CompGUIPrefabInstantiator);

Ref<GameObject> CompGUIPrefabInstantiator::Instantiate() {
    const Ref<GameObject> copy = ::Instantiate(prefab, Object());
    SetAnchoredPosition(copy, localAnchoredPosition);
    if (overrideSize) {
        Layout layout = copy->GetLayout();
        // With anchors that span the full 300 of the parent, a copySize of 200 is stored as 200 -
        // 300 * 1 = -100.
        layout.size = copySize - Object().Size() * layout.anchors.Size();
        copy->SetLayout(layout);
    }
    copy->isPlacedByHand = true;
    copy->SetActive(true);
    return copy;
}
