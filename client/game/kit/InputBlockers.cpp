/*
 * Turns the enabling and disabling of components into input locks. JDisallowRayInput adds and
 * removes a label at JTouchInput, and JAddGraphicRaycaster enters itself in a list per world,
 * which Covers searches. JIgnoreBlockTouch has no code of its own.
 */
#include "client/game/kit/InputBlockers.h"

#include <algorithm>

#include "client/DOduradira/Services/JTouchInput.h"
#include "engine/canvas/Canvas.h"

COMPONENT(JDisallowRayInput);
COMPONENT(JAddGraphicRaycaster);
COMPONENT(JIgnoreBlockTouch);

namespace {

PerWorld<std::vector<Ref<JAddGraphicRaycaster>>> raycasterList;

}  // namespace

void JDisallowRayInput::OnEnable() {
    // Kept, so that OnDisable removes the same label even if the object has been renamed since.
    _label = Object().name;
    if (!JTouchInput::IsNull()) JTouchInput::Instance()->Add_DisallowRayInputLabel(_label);
}

void JDisallowRayInput::OnDisable() {
    if (!JTouchInput::IsNull()) JTouchInput::Instance()->Remove_DisallowRayInputLabel(_label);
}

void JAddGraphicRaycaster::OnEnable() { raycasterList->push_back(this); }
void JAddGraphicRaycaster::OnDisable() { std::erase(*raycasterList, Ref<JAddGraphicRaycaster>(this)); }

bool JAddGraphicRaycaster::Covers(const GameObject& object) {
    return std::ranges::any_of(*raycasterList, [&](const Ref<JAddGraphicRaycaster>& one) {
        return object.IsWithin(one->raycaster ? one->raycaster->Object() : one->Object());
    });
}
