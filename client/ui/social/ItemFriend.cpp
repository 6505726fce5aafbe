/*
 * Fills one row of the friends' window for the tab it stands in; parts that only suit friends are
 * hidden on the other tabs.
 */
#include "client/ui/social/ItemFriend.h"

#include "client/ui/framework/Parts.h"
#include "client/ui/social/ClanCard.h"
#include "client/ui/social/PopFriendly.h"
#include "client/ui/social/PopPlayerCard.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/values/Format.h"

COMPONENT(ItemFriend);

std::string ItemFriend::NameOf(const FriendInfo& player) {
    return player.nickName.empty() ? std::to_string(player.uid) : player.nickName;
}

void ItemFriend::SetData(FriendTab tab, const FriendInfo& shown) {
    // Kept as a copy, because the click handlers read it through Info() long after the caller's
    // list may have changed.
    _info = shown;
    const bool isFriend = tab == FriendTab::Friend;
    // Without a profile the default one supplies the time, score and clan below.
    const Profile profile = shown.profile.value_or(Profile());
    Write(nicknameText, NameOf(shown));
    profileItem->SetData(NameOf(shown), shown.profile);
    ShowOnly(btnGroup, int32_t(tab));
    ShowOnly(btnSendKeyGroup, shown.isSendKey ? 1 : 0);
    Show(btnDelete, isFriend);

    for (const Ref<Image>& heart : hearts) Show(heart->Object().Parent(), isFriend);
    if (isFriend) UpdateHearts(hearts, shown.point);
    Show(timeGroup, isFriend);
    Write(lastAccessTimeText, LastOnlineText(profile.lastAccessTimeMs));
    Show(starGroup, isFriend);
    Write(starText, FormatValue(profile.score, "n0"));
    clanCard->Show(isFriend ? profile.clanInfo.get() : nullptr, tab == FriendTab::Request);
}
