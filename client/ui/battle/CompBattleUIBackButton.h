#pragma once

#include "engine/Component.h"

class Button;

/// The way out of a battle that has one. Its mode asks the player first.
class CompBattleUIBackButton : public Component {
public:
    Event<> OnBackButtonClicked;

    void OnAwake() override;

private:
    Ref<Button> backButton;

    FIELDS(CompBattleUIBackButton, OnBackButtonClicked, backButton);
};
