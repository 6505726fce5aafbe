/*
 * Puts a team's place into its state, fills in its helper and the stars that open it, and starts
 * or stops its shake; a panel that the template lacks is skipped.
 */
#include "client/ui/dragon/CompGUIManageEvolSetItem.h"

#include "client/net/records/NetDataPVPDeck.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Effect.h"
#include "engine/values/Format.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIDeckOpenInfo);
COMPONENT(CompGUIManageHelperEvolSetItem);
COMPONENT(CompGUIManageEvolSetItem);

void CompGUIDeckOpenInfo::SetCondition(int32_t stars) { openCondtionCnt->text = FormatValue(stars, "N0"); }

void CompGUIManageEvolSetItem::OnAwake() {
    if (helperSetting) Hide(helperSetting->isRecommanderFriend);
}

void CompGUIManageEvolSetItem::SetState(eState newState) {
    state = newState;
    if (stateGroup) stateGroup->Apply(NameOf(state));
}

void CompGUIManageEvolSetItem::SetOpenInfo(int32_t count) {
    if (deckOpenInfo) deckOpenInfo->SetCondition(count);
}

void CompGUIManageEvolSetItem::SetHelper(const HelperFriendInfo* helper) {
    if (!helperSetting) return;
    // The nickname is a player's own text, so tags in it are shown as typed and not applied.
    helperSetting->nickName->hasMarkup = false;
    helperSetting->nickName->text = helper ? helper->nickName : "";
    Show(helperSetting->isRecommanderFriend, helper && helper->recommandUser);
    Show(helperSetting->isUsing, helper && helper->isUsing);
}

void CompGUIManageEvolSetItem::SetActiveShake(bool shakes) {
    // Stopped first even when it is to shake again, so that no earlier run goes on after its
    // handle is overwritten.
    _shake.Stop();
    if (shakes && shakeEffect) _shake = shakeEffect->Play();
}
