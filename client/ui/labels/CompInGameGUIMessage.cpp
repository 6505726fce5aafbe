/*
 * Takes a message object from the pool and sets its text, lifetime, colour and the object it
 * follows. Create returns null when the pool gives none.
 */
#include "client/ui/labels/CompInGameGUIMessage.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "engine/Widgets.h"

COMPONENT(CompInGameGUIMessage);

Ref<JPoolObject> CompInGameGUIMessage::Create(std::string_view message, Ref<GameObject> over, const Look& look) {
    const Ref<JPoolObject> spawned = JPool::Instance()->Spawn(ResourceManager::GetPoolName_GUIInGameMessage());
    if (spawned) spawned->GetComponent<CompInGameGUIMessage>()->Init(message, over, look);
    return spawned;
}

void CompInGameGUIMessage::Init(std::string_view message, Ref<GameObject> over, const Look& look) {
    _text->text = message;
    GetComponent<JPoolObject>()->SetLifeTime(look.lifeTime);
    const auto color = size_t(look.color);
    // A colour without an entry in the list leaves the background as it was, which on a reused
    // object may be its former colour.
    if (color < _bgColors.size()) _bgImage->color = _bgColors[color];
    GetComponent<JUI_WorldToCanvasCoord>()->Init(over, look.offset, look.layer);
}
