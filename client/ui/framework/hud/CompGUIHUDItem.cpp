#include "client/ui/framework/hud/CompGUIHUDItem.h"

#include "client/DOduradira/Util/JNoti.h"
#include "engine/motion/Animator.h"

COMPONENT(CompGUIHUDItem);
COMPONENT(CompGUIHUDTab);

void CompGUIHUDItem::ShowAssetInfoButtonClicked(std::string paramName) {
    if (animator) animator->Set(paramName, !animator->IsSet(paramName));
}
