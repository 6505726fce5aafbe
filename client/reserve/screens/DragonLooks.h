/*
 * Declares two popups, one for looking at a dragon's model and one for previewing an evolution.
 * Each is opened with its subject, a dragon or the id of a line, and closed by switching its
 * object off. Their references are named in FIELDS and their button handlers in ACTIONS.
 */
#pragma once

#include "engine/Component.h"
#include "engine/math/Vector.h"

class CompGUIAssetItemGroup;
class CompGUICharIcon;
class CompGUIEvolProgress;
class DataCharacter;
class Image;
class JShow3DPrefab;
class Label;

/// A dragon at full size, to look at from all sides.
class CompGUIPopModelScoping : public Component {
public:
    // Also switches the popup on, so no separate call to open it is needed.
    void Set(const DataCharacter& dragon);
    void Close() { Object().SetActive(false); }

private:
    Ref<JShow3DPrefab> show3dPrefab;
    // Makes the model a quarter larger along each axis unless the template gives another scale.
    Vector3 jShow3DModelScale{1.25f, 1.25f, 1.25f};

    FIELDS(CompGUIPopModelScoping, show3dPrefab, jShow3DModelScale);
    ACTIONS(CompGUIPopModelScoping, Close);
};

/// A dragon now and after its next step, and what that takes.
class CompGUIPop_DragonEvolution : public Component {
public:
    void Open(std::string_view lineId);
    // Needs the id that Open has stored; does nothing for a line without a major character.
    void Refresh();

private:
    struct CharPanel {
        Ref<CompGUICharIcon> compCharIcon;
        Ref<CompGUIEvolProgress> compEvolProgress;
        FIELDS(CharPanel, compCharIcon, compEvolProgress);
    };
    struct CountItem {
        Ref<Image> iconImage;
        Ref<Label> countText;
        FIELDS(CountItem, iconImage, countText);
    };

    // stepsMore is added to the step of currCharPanel, whichever panel is being drawn.
    void ShowStage(const CharPanel& panel, const DataCharacter& stage, int32_t stepsMore) const;
    void Close() { Object().SetActive(false); }
    void OnTipCloseButtonClicked();

    // Set by Open at run time and therefore not among the FIELDS.
    std::string evolSetId;
    Ref<Label> titleText;
    CharPanel currCharPanel, nextCharPanel;
    // Its icon and its label are both optional, unlike needCountText, which is written without a
    // check.
    CountItem mainCharCountItem;
    Ref<Label> needCountText;
    Ref<CompGUIAssetItemGroup> compCostAssetItemGroup;
    Ref<GameObject> soulStoneTip;

    FIELDS(CompGUIPop_DragonEvolution, titleText, currCharPanel, nextCharPanel, mainCharCountItem, needCountText,
           compCostAssetItemGroup, soulStoneTip);
    ACTIONS(CompGUIPop_DragonEvolution, Close, OnTipCloseButtonClicked);
};
