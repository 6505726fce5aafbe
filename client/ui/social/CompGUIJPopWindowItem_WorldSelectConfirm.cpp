/*
 * Loads the window's content from a prefab, gives it the world's id and hands it to JPop, with
 * onStart as the confirm callback and onReselect as the sub one.
 */
#include "client/ui/social/CompGUIJPopWindowItem_WorldSelectConfirm.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Pop/JPopItems.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIJPopWindowItem_WorldSelectConfirm);

void CompGUIJPopWindowItem_WorldSelectConfirm::Create(std::string world, Callback<> onReselect, Callback<> onStart,
                                                      float lifeTime) {
    const auto view =
        JResources::Instance()->Load(ResourceManager::GetPrefabPath_GUIJPopWindowItem_WorldSelectConfirm());
    // Without the prefab no window opens, and neither callback is passed on.
    if (!view) return;
    // The view carries two components: this one takes the id, and its JPopWindowItem goes to the
    // window.
    view->GetComponent<CompGUIJPopWindowItem_WorldSelectConfirm>()->worldId = std::move(world);
    JPop::Instance()->PopWindow({.onConfirm = std::move(onStart),
                                 .onSub = std::move(onReselect),
                                 .lifeTime = lifeTime,
                                 .customItem = view->GetComponent<JPopWindowItem>()});
}
