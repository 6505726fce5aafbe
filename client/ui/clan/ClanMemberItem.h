#pragma once

#include "client/net/records/Profile.h"
#include "client/ui/framework/Screen.h"

class CompGUIStateGroup;
class CompGUIUserProfileItem;

/// A member of a clan, or somebody who wants to be one, with what the leader can do about him.
class ClanMemberItem : public Component, public HasLayoutRole {
public:
    enum class Kind { Member = 1, Master, MasterAccept };

    /// `onGone` tells of who has left the list by the leader's will, `onDelegate` that he leads the clan now.
    void SetData(const Profile& data, Kind kind, Callback<> onDelegate = {}, Callback<int64_t> onGone = {});

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Routine OnClickDeport();
    Routine OnClickDelegate();
    Routine OnClickAccept();
    Routine OnClickRefuse();

    Ref<CompGUIStateGroup> stateGroup;  // by the name of its kind
    Ref<Label> nameText, starText, lastAccessText, contributionText;
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<GameObject> ownMark;  // the player himself

    Profile _profile;
    Callback<> _onDelegate;
    Callback<int64_t> _onGone;

    FIELDS(ClanMemberItem, stateGroup, nameText, starText, lastAccessText, contributionText, profileItem, ownMark);
    ACTIONS(ClanMemberItem, OnClickDeport, OnClickDelegate, OnClickAccept, OnClickRefuse);
};
