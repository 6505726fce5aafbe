#pragma once

#include "engine/Component.h"

class Button;
class CompActor;
class CompGUICharIcon;
class CompGUIStateGroup;
class CompGUIView;
class DataCharacter;
class Image;
class QVCompDragon;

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

/// A card of one great dragon on the field, which says whether it has fallen.
class CompGUIUnConnomDragonInfo : public Component {
public:
    Event<QVCompDragon&> OnClickEvent;

    void SetCompActor(Ref<CompActor> actor, Callback<QVCompDragon&> onClick);

    void OnAwake() override;
    void OnFrame() override;

private:
    void OnClick();

    Ref<Image> m_dragonImg;
    Ref<Button> m_button;
    Ref<CompGUIStateGroup> m_state;  // Normal, Die
    Ref<CompActor> m_compActor;
    Ref<QVCompDragon> m_dragon;

    FIELDS(CompGUIUnConnomDragonInfo, m_dragonImg, m_button, m_state);
};
