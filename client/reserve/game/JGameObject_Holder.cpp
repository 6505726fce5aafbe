/*
 * Three components that switch other objects on and off: by group name or along with their own
 * object, by a time table, and by platform. Each walks a list of entries set up in its fields.
 * Only the time table has running state, which Play resets and OnFrame moves forward.
 */
#include "client/reserve/game/JGameObject_Holder.h"

#include <algorithm>

COMPONENT(JGameObject_Holder);
COMPONENT(JGameObject_SetActive);
COMPONENT(JGameObject_SetActiveByPlatform);

// Several entries may share a name and come back in list order; an unknown name gives an empty
// list.
std::vector<Ref<GameObject>> JGameObject_Holder::Get_GameObjects(std::string_view groupName) const {
    std::vector<Ref<GameObject>> group;
    for (const GameObjectInfo& info : gameObjectInfo_List) {
        if (info.name == groupName) group.push_back(info.go);
    }
    return group;
}

void JGameObject_Holder::SetActive_GameObjects(std::string_view groupName, bool isActive) const {
    for (const Ref<GameObject>& object : Get_GameObjects(groupName)) object->SetActive(isActive);
}

void JGameObject_Holder::SetActive_GameObjects(bool isActive) const {
    for (const GameObjectInfo& info : gameObjectInfo_List) info.go->SetActive(isActive);
}

void JGameObject_Holder::Follow(bool isShown) const {
    for (const GameObjectInfo& info : gameObjectInfo_List) {
        // An entry with antiActive gets the opposite: shown gives true != true, so its object is
        // hidden. Entries without inheritActive are left alone.
        if (info.inheritActive && info.go) info.go->SetActive(isShown != info.antiActive);
    }
}

void JGameObject_SetActive::OnEnable() {
    JPlayableMono::OnEnable();
    if (playOnEnable) Play();
}

// Rewinds each entry and restores its initial state, so it can also be called in the middle of a
// run.
void JGameObject_SetActive::Play() {
    JPlayableMono::Play();
    _allDone = false;
    _startedTime = Now();
    for (GameObjectInfo& info : gameObjectInfo_List) {
        info._next = 0;
        info.gameObject->SetActive(info.initialActive);
    }
}

void JGameObject_SetActive::OnFrame() {
    if (!IsPlaying() || _allDone) return;
    const auto isDone = [](const GameObjectInfo& info) { return info._next >= info.actionInfo_List.size(); };
    // Checked before this frame's actions, so IsAllDone turns true one frame after the last of
    // them.
    _allDone = std::ranges::all_of(gameObjectInfo_List, isDone);
    const double elapsed = Now() - _startedTime;
    for (GameObjectInfo& info : gameObjectInfo_List) {
        // Catches up on all that is due, in order: with on at 0.5 and off at 0.7, a frame at 0.8
        // does both and leaves the object off. An action with a smaller delay behind a larger one
        // would wait for the larger.
        for (; !isDone(info) && info.actionInfo_List[info._next].delay < elapsed; ++info._next)
            info.gameObject->SetActive(info.actionInfo_List[info._next].on);
    }
}

void JGameObject_SetActiveByPlatform::OnEnable() {
    for (const GameObjectInfo& info : gameObjectInfo_List)
        info.gameObject->SetActive(info.platformType == PlatformType::Android);
}
