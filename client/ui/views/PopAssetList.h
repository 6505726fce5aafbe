#pragma once

#include "engine/Component.h"

class Button;
class CompElementGroup;

/// All that the player owns of the assets that are worth listing. It lies hidden in its screen until Show.
class PopAssetList : public Component {
public:
    void Show();

    void OnAwake() override;

private:
    Ref<CompElementGroup> elementGroup;
    Ref<Button> closeButton;

    FIELDS(PopAssetList, elementGroup, closeButton);
};
