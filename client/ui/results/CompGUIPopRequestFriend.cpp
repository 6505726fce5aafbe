/*
 * Shows the helpers it is given as a list and, once the player confirms, asks the server for
 * friendship with all of them in one request. Show keeps the helpers in friendList, from which
 * both the rows and the later request are built, so it has to run before the confirm button is of
 * use. CR_Offer is for callers that must wait: it ends when the object is hidden, which the close
 * button and an answered request both bring about.
 */
#include "client/ui/results/CompGUIPopRequestFriend.h"

#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/FriendCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"

COMPONENT(CompGUIRecommandFirendItem);
COMPONENT(CompGUIPopRequestFriend);

void CompGUIRecommandFirendItem::Set(const HelperFriendInfo& helper) {
    // A nickname is free text, so markup goes off before it is set and the name appears letter for
    // letter.
    nameText->hasMarkup = false;
    nameText->text = helper.nickName;
    NetDataCharacter dragon = helper.helperDragon.value_or(NetDataCharacter());
    const DataEvolutionSet* line = dragon.GetDataEvoSet(false);
    // A helper without a dragon is given a default one. Where no line or best character comes of
    // it, the icon keeps the picture it had.
    const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
    if (best) iconImage->ShowNamed(JResources::LoadTexture(best->CharSubTableItem().iconName, Object()));
}

void CompGUIPopRequestFriend::OnAwake() {
    onComfirm->onClick.Add(this, [this] { StartRoutine(CR_Send()); });
}

void CompGUIPopRequestFriend::Show(std::vector<HelperFriendInfo> helpers) {
    Object().SetActive(true);
    friendList = std::move(helpers);
    Fill(itemList, friendList, &CompGUIRecommandFirendItem::Set);
}

Routine CompGUIPopRequestFriend::CR_Offer(std::vector<HelperFriendInfo> helpers) {
    Show(std::move(helpers));
    co_await UntilHidden(Ref<GameObject>(Object()));
}

Routine CompGUIPopRequestFriend::CR_Send() {
    ReqRequestFriendList request;
    for (const HelperFriendInfo& helper : friendList) request.targetUids.push_back(helper.uid);
    const auto answer = co_await Ask<PacketEnum::RequestFriendList>(std::move(request));
    if (eStatus(answer->status) == eStatus::FriendLimitReached)
        Toast(Text(StringId::Str_UI_Friend_AlreadyMaxFriend_0), ToastLook::Info, 3);
    // It closes whatever the status was, and this also lets a waiting CR_Offer go on.
    Object().SetActive(false);
}
