#pragma once

#include "engine/Component.h"

class Button;
class CompGUICharIcon;
class CompGUIView;
class DataCharacter;

/// Shows the dragon that the player has selected on the field, and leads to its window.
class CompBattleUISelectedCharViewer : public Component {
public:
    Ref<const DataCharacter> selectedDataCharacter;  // set it, then say OpenViewer

    void OpenViewer();
    /// It keeps what it shows.
    void CloseViewer() {}

    void OnAwake() override;

private:
    void ShowDetail();

    Ref<CompGUICharIcon> charIcon;
    Ref<CompGUIView> rarityState;  // of a rarity's row
    Ref<Button> goDetailButton;

    FIELDS(CompBattleUISelectedCharViewer, charIcon, rarityState, goDetailButton);
};
