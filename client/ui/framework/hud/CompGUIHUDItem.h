#pragma once

#include "engine/Component.h"

class Animator;
class JNoti;
class Label;

/// One counter of the HUD, beside its CompGUIAssetItem.
class CompGUIHUDItem : public Component {
public:
    Ref<GameObject> addButton;  // may be none
    Ref<Label> count;

    /// Flips a flag of its animator, if it has one.
    void ShowAssetInfoButtonClicked(std::string paramName);

private:
    Ref<Animator> animator;

    FIELDS(CompGUIHUDItem, addButton, count, animator);
    ACTIONS(CompGUIHUDItem, ShowAssetInfoButtonClicked);
};

/// The red dots of a tab in the HUD, to which a window may give their ids.
class CompGUIHUDTab : public Component {
public:
    Ref<JNoti> newNoti, playNoti, upgradeNoti;

    FIELDS(CompGUIHUDTab, newNoti, playNoti, upgradeNoti);
};
