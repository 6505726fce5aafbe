#pragma once

#include "client/net/records/FriendInfo.h"
#include "client/ui/framework/Screen.h"

class ClanCard;
class CompGUIUserProfileItem;

/// The tabs of the friends' window.
enum class FriendTab : int32_t { None = -1, Friend, Search, Request, TimeLine, Length };

/// Another player in a list of that window: a friend, somebody to ask, or somebody who asks.
class ItemFriend : public Component {
public:
    void SetData(FriendTab tab, const FriendInfo& shown);
    const FriendInfo& Info() const { return _info; }
    /// "1234" for who has no name.
    static std::string NameOf(const FriendInfo& player);

    Ref<CompGUIUserProfileItem> profileItem;

private:
    Ref<Label> nicknameText;
    std::vector<Ref<GameObject>> btnGroup;         // by tab: what can be done with him
    std::vector<Ref<GameObject>> btnSendKeyGroup;  // the button that sends a gift, and the mark of a sent one
    Ref<GameObject> btnDelete;
    std::vector<Ref<Image>> hearts;
    Ref<GameObject> timeGroup, starGroup;
    Ref<Label> lastAccessTimeText, starText;
    Ref<ClanCard> clanCard;
    FriendInfo _info;

    FIELDS(ItemFriend, profileItem, nicknameText, btnGroup, btnSendKeyGroup, btnDelete, hearts, timeGroup, starGroup,
           lastAccessTimeText, starText, clanCard);
};
