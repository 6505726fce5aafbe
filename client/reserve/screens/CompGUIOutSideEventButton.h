#pragma once

#include "engine/Component.h"

class Button;
class CompBattleUIMenu;
class CompGUIRemainTime;
class Image;
class JNoti;

/// Of the battle menu, for an event outside the game. It opens nothing yet.
class CompGUIOutSideEventButton : public Component {
public:
    void Init(Ref<CompBattleUIMenu> menu, std::string content);

private:
    void OnButtonClicked() {}

    std::string contentId;
    Ref<JNoti> noti;
    Ref<Image> iconImage;
    Ref<Button> button;
    Ref<CompGUIRemainTime> remainTime;
    Ref<CompBattleUIMenu> _battleUiMenu;

    FIELDS(CompGUIOutSideEventButton, contentId, noti, iconImage, button, remainTime);
    ACTIONS(CompGUIOutSideEventButton, OnButtonClicked);
};
