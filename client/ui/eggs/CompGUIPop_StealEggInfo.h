#pragma once

#include "client/ui/framework/CompGUIPop.h"
#include "engine/motion/Playing.h"

class Animator;
class CompElementGroup;
class CompGUIUserProfileItem;
class Label;
class RawImage;
struct PlunderLog;
struct Profile;

/// A thief, his message and the egg that he has taken.
class CompGUI_StealProfileInfo : public Component {
public:
    /// One of three messages stands in for an empty one.
    void Set(const Profile& attackerProfile, std::string_view comment, std::string_view eggId);
    /// To its end, however it goes.
    Playing Goes() const { return _goes; }

private:
    Ref<Label> nickName, message;
    Ref<CompGUIUserProfileItem> compGUIUserProfileItem;
    Ref<Animator> animator;
    Ref<RawImage> eggImg;

    Playing _goes;

    FIELDS(CompGUI_StealProfileInfo, nickName, message, compGUIUserProfileItem, animator, eggImg);
};

/// Presents those who have stolen eggs, one after another.
class CompGUIPop_StealEggInfo : public CompGUIPop {
public:
    /// Ends when the last has gone.
    Routine Show(std::vector<PlunderLog> logs);

private:
    Ref<CompElementGroup> group;
    std::vector<Ref<GameObject>> positions;  // no more are shown

    FIELDS(CompGUIPop_StealEggInfo, group, positions);
};
