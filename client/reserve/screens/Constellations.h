#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "engine/Component.h"

class Animator;
class CompGUISnapScroll;
class CompGUIWindow_DragonDetailNew;
class DataCharacter;
class Label;

// The stars of the oldest dragons. Nothing on the server lights one yet.

class CompGUIConstellationStarItem : public Component {
public:
    ConstellationType constellationType = ConstellationType::Sun;
    std::string constellationId, starId;  // the second is its own
    int32_t starIndex = 0;
    bool isActive = false;

    void Set(ConstellationType type, int32_t index, std::string_view id);
    void SelectTargetStar(bool active);
    Vector2 GetStarWorldPosition() const { return Object().Position().XY(); }

private:
    Ref<GameObject> selectTarget;

    FIELDS(CompGUIConstellationStarItem, starId, selectTarget);
};

class CompGUIConstellationStarGroup : public Component {
public:
    ConstellationType constellationType = ConstellationType::Sun;
    std::vector<Ref<CompGUIConstellationStarItem>> starItemList;

    void Set(std::string_view id);
    /// On the star itself.
    void StarItemReinforceAnimation(bool isSuccess, std::string_view starId);

private:
    Ref<Animator> reinforceAnimator;  // success, fail
    Ref<Label> groupTitleText;

    FIELDS(CompGUIConstellationStarGroup, constellationType, starItemList, reinforceAnimator, groupTitleText);
};

/// What a star would give, and its price.
class CompGUIConstellationStarSelectConfirm : public Component {
public:
    void PlayAnimationSelectStar(bool isFirst);
    void PlayStarReinforceAnimation(bool isSuccess);

    void OnEnable() override;
    void OnDisable() override;

private:
    void PopStarSelectBackButtonClicked();

    Ref<Animator> animator;  // StarSelected, SelectOtherStarAgain, success, fail
    std::vector<Ref<GameObject>> declaredConstellationStatList,
        upgradeWeaponDescList;  // hidden until somebody fills them

    FIELDS(CompGUIConstellationStarSelectConfirm, animator, declaredConstellationStatList, upgradeWeaponDescList);
};

/// The constellations of a dragon, page by page.
class CompGUIPop_Detail_Constellation : public Component {
public:
    /// Nothing for a dragon that has none.
    void Set(const Ref<CompGUIWindow_DragonDetailNew>& window, const DataCharacter& dragon, int32_t index);
    void OpenPopStarSelectButtonClicked(Ref<CompGUIConstellationStarItem> star);
    void ClosePopStarSelectBackButtonClicked();
    void OpenActiveStarConfirmPop();
    /// As long as a star takes to light up.
    Routine CR_ActiveConstellation() const;

    void OnAwake() override;

private:
    void OnSnap(int32_t index);
    void OnNextButtonClicked() { OnSnap(currConstellationIndex); }
    void RightLeftButtonActive(int32_t index);
    void RefreshSelectTarget(bool isMarked);

    std::vector<Ref<CompGUIConstellationStarGroup>> starGroupList;
    Ref<CompGUIConstellationStarSelectConfirm> popStarSelect;
    Ref<CompGUISnapScroll> snapScroll;
    Ref<GameObject> leftButton, rightButton;
    Ref<Animator> animator;  // IsShow
    float reinforceDurationTime = 1.666f;

    Ref<CompGUIWindow_DragonDetailNew> dragonDetail;
    Ref<CompGUIConstellationStarItem> starItem;  // the chosen one
    std::string evolsetId;
    int32_t currConstellationIndex = 0;

    FIELDS(CompGUIPop_Detail_Constellation, starGroupList, popStarSelect, snapScroll, leftButton, rightButton, animator,
           reinforceDurationTime);
    ACTIONS(CompGUIPop_Detail_Constellation, OpenPopStarSelectButtonClicked, OpenActiveStarConfirmPop,
            OnNextButtonClicked);
};
