#pragma once

#include "client/net/records/NetDataPVPDeck.h"
#include "engine/Component.h"

class Button;
class Label;
class RawImage;

class CompGUIRecommandFirendItem : public Component {
public:
    void Set(const HelperFriendInfo& helper);

private:
    Ref<RawImage> iconImage;
    Ref<Label> nameText;

    FIELDS(CompGUIRecommandFirendItem, iconImage, nameText);
};

/// After a boss has fallen: shall those who helped become friends?
class CompGUIPopRequestFriend : public Component {
public:
    void Show(std::vector<HelperFriendInfo> helpers);
    /// Shows it, and goes on when it has closed.
    Routine CR_Offer(std::vector<HelperFriendInfo> helpers);

    void OnAwake() override;

private:
    Routine CR_Send();
    void OnClickClose() { Object().SetActive(false); }

    std::vector<Ref<CompGUIRecommandFirendItem>> itemList;
    Ref<Button> onComfirm;
    std::vector<HelperFriendInfo> friendList;

    FIELDS(CompGUIPopRequestFriend, itemList, onComfirm);
    ACTIONS(CompGUIPopRequestFriend, OnClickClose);
};
