#pragma once

#include "client/net/records/DragonInfo.h"
#include "engine/Component.h"

class Button;
class CompGUICharIcon;
class CompGUIStateGroup;
class JUI_CanvasGroupAlphaAnimation;
class Label;
class Stack;

/// Merges one group of dragons on the field. CompChainCombineChar fills it.
class CompGUIChainCombineButton : public Component {
public:
    Ref<CompGUIStateGroup> stateGroup;
    std::vector<Ref<CompGUICharIcon>> charIconArray;
    std::vector<Ref<Label>> combineCountTextArray;
    Ref<Button> button;

    FIELDS(CompGUIChainCombineButton, stateGroup, charIconArray, combineCountTextArray, button);
};

/// A dragon face down, until it is opened.
class CompGUIChainCombineResultItem : public Component {
public:
    struct EffectPanel {
        Ref<GameObject> go;
        Ref<CompGUIStateGroup> effectPack;  // Blind, Progress, End
        FIELDS(EffectPanel, go, effectPack);
    };
    struct CharPanel {
        Ref<GameObject> go;
        Ref<CompGUICharIcon> charIcon;
        Ref<CompGUIStateGroup> tagStateGroup;      // New, Old
        Ref<CompGUIStateGroup> messageStateGroup;  // Get, None
        FIELDS(CharPanel, go, charIcon, tagStateGroup, messageStateGroup);
    };

    /// Without a result it is an empty slot.
    void Set(const DragonGachaResult* result);
    void Init();
    /// The first says that this is the dragon of the board.
    void Open(bool getChar, bool getCharDirector);
    /// The effect ends in the next frame.
    void Skip() { isSkip = true; }

    void OnEnable() override;

    std::string evolSetId, charId;
    bool isNewChar = false;
    bool isOpen = false;       // it has begun to open
    bool isConfirmed = false;  // it can be tapped
    bool willGetChar = false, willDirector = false;
    Ref<Button> button;

private:
    Routine CR_Open();

    Ref<JUI_CanvasGroupAlphaAnimation> alphaAnimation;
    EffectPanel effectPanel;
    CharPanel charPanel;
    float charViewStartTime = 4.2f;  // seconds of the effect
    bool isSkip = false;

    FIELDS(CompGUIChainCombineResultItem, alphaAnimation, effectPanel, charPanel, button, charViewStartTime);
};

/// A board of dragons that were merged in one go. All are opened at once; then a tap on one leads to its book.
class CompGUIChainCombineResult : public Component {
public:
    /// Shows them, face down. Goes on when the player has closed the board.
    Routine CR_Show(std::vector<DragonGachaResult> results);
    void Skip();

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnBack();
    void Close();
    void OnButtonClicked(CompGUIChainCombineResultItem& card);
    void OnOpenAllButtonClicked();
    Routine CR_UntilOpen();
    Ref<CompGUIChainCombineResultItem> BestClosed() const;

    Ref<Stack> board;
    std::vector<Ref<CompGUIChainCombineResultItem>> resultItemArray;
    Ref<Button> openAllButton, closeButton;
    Ref<CompGUIStateGroup> steps;  // Closed, Opening, Open

    FIELDS(CompGUIChainCombineResult, board, resultItemArray, openAllButton, closeButton, steps);
};
