#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/records/Profile.h"
#include "client/ui/framework/Screen.h"

class CompGUIUserProfileItem;

/// A player whose messages aren't shown.
class ChatBlockItem : public Component {
public:
    void SetData(const Profile& blocked);

private:
    /// Unblocks him.
    Routine OnClickCancel();

    Ref<Label> nickText;
    Ref<CompGUIUserProfileItem> profile;
    int64_t _uid = 0;

    FIELDS(ChatBlockItem, nickText, profile);
    ACTIONS(ChatBlockItem, OnClickCancel);
};

/// All of them. Whoever opens it has asked the server.
class PopBlockedlist : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopBlockedlist;

    void Init(std::vector<Profile> blocked);
    /// Once somebody has been unblocked.
    void ShowWhetherEmpty() const;

private:
    Ref<CompElementGroup> list;
    Ref<GameObject> listEmpty;

    FIELDS(PopBlockedlist, list, listEmpty);
};
