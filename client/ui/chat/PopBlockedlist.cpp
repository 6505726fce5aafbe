/*
 * Fills a popup with a row for each blocked player, and lets a row lift its block. The rows come
 * from what Init is given, but whether the list is empty after that is read from the player's own
 * chatBlockedList, so a row removes its uid there before it asks the popup to look.
 */
#include "client/ui/chat/PopBlockedlist.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/PlayerData.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ChatCommands.h"
#include "client/ui/views/CompGUIUserProfileItem.h"

COMPONENT(ChatBlockItem);
COMPONENT(PopBlockedlist);

void ChatBlockItem::SetData(const Profile& blocked) {
    _uid = blocked.uid;
    nickText->text = blocked.nick;
    profile->SetData(blocked.nick, blocked);
}

Routine ChatBlockItem::OnClickCancel() {
    if (!co_await Ask<PacketEnum::ChatCancelBlock>({.targetUid = _uid})) co_return;
    // An id that is already gone ends it here, without a second toast.
    if (std::erase(ChangePlayerData().profile.chatBlockedList, _uid) == 0) co_return;
    // The row is only hidden; the list isn't filled again.
    Object().SetActive(false);
    if (const auto popup = Object().GetComponentInParent<PopBlockedlist>()) popup->ShowWhetherEmpty();
    Toast(Text(StringId::Str_ToastMsgChat_ChatUnblocked), ToastLook::Info, 3);
}

void PopBlockedlist::Init(std::vector<Profile> blocked) {
    Show(listEmpty, blocked.empty());
    Fill(list, std::move(blocked), &ChatBlockItem::SetData);
}

void PopBlockedlist::ShowWhetherEmpty() const { Show(listEmpty, MyPlayerData().profile.chatBlockedList.empty()); }
