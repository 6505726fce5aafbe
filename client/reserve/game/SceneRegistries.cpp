/*
 * Backs several scene components that work independently here: a list that objects join and leave,
 * models switched between two looks by id, a container with one copy chosen by path, a row of
 * model copies by slot, and notes. The two that make copies own them and destroy the old one
 * before they put another in its place.
 */
#include "client/reserve/game/SceneRegistries.h"

#include <algorithm>

#include "client/DOduradira/Services/JResources.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Motion.h"
#include "engine/device/Clock.h"
#include "engine/view/Visual.h"

COMPONENT(CompReference);
COMPONENT(CompCollection);
COMPONENT(CompCollectionRegister);
COMPONENT(CompCollectionFigure);
COMPONENT(CompPrefabInstanceContainer);
COMPONENT(CompModelPositionController);
COMPONENT(CompMemo);

void CompCollection::Add(Ref<GameObject> object) {
    _objects.push_back(object);
    onAdd.Raise();
}

void CompCollection::Remove(Ref<GameObject> object) {
    const auto found = std::ranges::find(_objects, object);
    if (found != _objects.end()) _objects.erase(found);
    onRemove.Raise();
}

void CompCollectionFigure::SetActiveModel(std::string_view id, bool isActive) const {
    // The loop doesn't stop at a match, so several items may share an id and change together.
    for (const ModelItem& item : charItemList) {
        if (item.id != id) continue;
        if (item.animator) item.animator->Play(item.stateName, {.blend = 0});
        if (item.activeStateGroup) item.activeStateGroup->Apply(isActive ? "Active" : "Inactive");
        for (const RendererState& look : isActive ? item.activeRendererStateArray : item.inactiveRendererStateArray) {
            const Color grey{look.paramValue, look.paramValue, look.paramValue};
            if (look.renderer) look.renderer->material = std::make_shared<Material>(grey);
        }
    }
}

void CompPrefabInstanceContainer::OnAwake() {
    if (prefabPath.empty()) Refresh("");
}

void CompPrefabInstanceContainer::Refresh(std::string_view path) {
    // An empty path gets past this test even when it is the current one, since OnAwake relies on
    // that to remove an instance the template brought along.
    if (path == prefabPath && !path.empty()) return;
    prefabPath = path;
    if (instance) Destroy(std::exchange(instance, nullptr));
    if (path.empty()) return;
    instance = JResources::Instance()->LoadIfThere(path, Object());
    if (instance && useExpand) instance->SetLayout({.anchors{0, 0, 1, 1}});
}

void CompModelPositionController::Set(int32_t index) {
    modelTemplate->SetActive(false);
    const auto slot = size_t(index);
    // Set(3) on an empty row makes four slots, of which the first three stay empty. The index must
    // not be negative.
    if (slot >= _modelOb.size()) _modelOb.resize(slot + 1);
    if (_modelOb[slot]) Destroy(_modelOb[slot]);
    _modelOb[slot] = Instantiate(modelTemplate, Object());
    // With an offset of -10, slot 0 stands at -10 and slot 2 at -30; the added 1 keeps the first
    // copy away from the origin.
    _modelOb[slot]->SetPosition({float((index + 1) * xOffset), 0, 0});
    _modelOb[slot]->SetActive(true);
}

void CompModelPositionController::Clear() {
    for (const Ref<GameObject>& model : _modelOb) {
        if (model) Destroy(model);
    }
    _modelOb.clear();
}

void CompMemo::CreateNewMemo() {
    MemoItem& memo = memoItemList.emplace_back();
    memo.creatorId = memoCreatorId;
    memo.createDateData = Clock::LocalNow().ToString("yyyy-MM-dd    HH:mm:ss");
}
