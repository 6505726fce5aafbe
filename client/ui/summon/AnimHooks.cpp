/*
 * Hands the end of an animator's clip on to EndAnimCardReset of the card or the window that sits
 * on parentObj.
 */
#include "client/ui/summon/AnimHooks.h"

#include "client/ui/summon/CompGUIDragonSummon.h"
#include "client/ui/summon/CompGUIWindow_DragonSummon.h"

COMPONENT(AnimHooks);

void AnimHooks::OnSummonAnimFinished() { parentObj->GetComponent<CompGUIDragonSummon>()->EndAnimCardReset(); }
void AnimHooks::OnResetAnimFinished() { parentObj->GetComponent<CompGUIWindow_DragonSummon>()->EndAnimCardReset(); }
