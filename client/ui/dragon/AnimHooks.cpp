/*
 * Passes the end of an animation on to the component on parentObj, which must be of the type each
 * hook names.
 */
#include "client/ui/dragon/AnimHooks.h"

#include "client/ui/dragon/CompGUIDragonSummon.h"
#include "client/ui/dragon/CompGUIWindow_DragonSummon.h"

COMPONENT(AnimHooks);

void AnimHooks::OnSummonAnimFinished() { parentObj->GetComponent<CompGUIDragonSummon>()->EndAnimCardReset(); }
void AnimHooks::OnResetAnimFinished() { parentObj->GetComponent<CompGUIWindow_DragonSummon>()->EndAnimCardReset(); }
