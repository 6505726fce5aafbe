#pragma once

#include "engine/Component.h"

class Label;

/// A plain text that stays until the player closes it. It locks no input.
class JPopWarning : public Component {
public:
    void Show(std::string text);
    void Close() { panel->SetActive(false); }

private:
    Ref<GameObject> panel;
    Ref<Label> warningText;

    FIELDS(JPopWarning, panel, warningText);
    ACTIONS(JPopWarning, Close);
};
