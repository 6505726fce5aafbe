#pragma once

#include "client/ui/dragon/CompGUIDragonDetailBasic.h"
#include "client/ui/dragon/HoldSpend.h"

class Animator;
class Button;
class CompGUIAssetGroup;
class CompGUIStateGroup;
class Effect;
class Image;
class JRepeatButton;
class Label;

/// What a dragon can do, and levels for gold.
class CompGUIDragonInfo : public CompGUIDragonDetailBasic {
public:
    /// A sentence for who lacks the dragon.
    static std::string WhereToFind(const DataEvolutionSet& line);

    DragonDock DockType() const override { return DragonDock::Info; }
    void Set() override;
    /// A click raises up to a hundred levels instead of one.
    void SetLevelupMultiple(bool flag);

    void OnAwake() override;
    void OnDisable() override;

private:
    struct SkillSet {
        Ref<Image> image;
        Ref<Label> name;
        Ref<Button> button;
        Ref<GameObject> lockObj, selectObj, rootObj;
        FIELDS(SkillSet, image, name, button, lockObj, selectObj, rootObj);
    };

    void OnClickSkill(int32_t index);
    void OnClickMultiple() { SetLevelupMultiple(!checkLevelupMultiple); }
    void OnClickLevelUp();
    void OnRequestLevelUp();

    void ShowSkills();
    void ShowLevelUp();
    int32_t LevelsOfClick() const;

    std::vector<SkillSet> skillSetList;  // the attack, the passive skill and the special one
    Ref<CompGUIAssetGroup> costItemGroup;
    Ref<Label> skillDescText;
    std::vector<Ref<GameObject>> descTypeObjs;  // for a skill that is used, and for the passive one
    Ref<GameObject> holdEffectGroup;
    Ref<JRepeatButton> levelUpBtn;
    std::vector<Ref<Animator>> multiTweens;  // they move while many levels are raised at once
    Ref<Button> levelUpMultypleBtn;
    Ref<Label> levelUpMultipleText;
    Ref<CompGUIStateGroup> levelUpMultypleState;                 // On, Off
    Ref<GameObject> levelUpBtnRoot, maxLevelRoot, strangerRoot;  // the last for a dragon whom the player lacks
    Ref<Label> whereToFindText;
    std::vector<Ref<Effect>> levelUpFxs;

    bool checkLevelupMultiple = false;
    HeldSteps _pending;

    FIELDS(CompGUIDragonInfo, skillSetList, costItemGroup, skillDescText, descTypeObjs, holdEffectGroup, levelUpBtn,
           multiTweens, levelUpMultypleBtn, levelUpMultipleText, levelUpMultypleState, levelUpBtnRoot, maxLevelRoot,
           strangerRoot, whereToFindText, levelUpFxs);
    ACTIONS(CompGUIDragonInfo, OnClickSkill, OnClickMultiple);
};
