#pragma once

#include "engine/Component.h"

class Button;
class Label;

/// Tells the player that the game can't start, and lets him quit. It needs no service and no table.
class StartUpFailure : public Component {
public:
    /// The reason goes into the log only.
    static void Show(std::string_view reason);

    void OnAwake() override;
    void OnFrame() override;

private:
    void OnClickQuit();

    Ref<Label> title, message;
    Ref<Button> quitButton;

    FIELDS(StartUpFailure, title, message, quitButton);
    ACTIONS(StartUpFailure, OnClickQuit);
};
