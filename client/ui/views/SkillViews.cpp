// What one of the player's skills is, and whether he can raise it.

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/RecordView.h"
#include "client/ui/views/SkillOfDragonView.h"

namespace {

using SkillView = RecordView<DataSkill>;

// Shows how far a skill is raised by one of four looks. The tests run from the strongest down and
// the first that holds wins, so a skill at its maximum shows that even where its limit is reached
// too. Only below both does the cost decide.
class CompGUIViewSkillLevelState : public SkillView, public IDataEventSkill_LevelChanged {
    void Draw(const DataSkill& skill) override {
        (skill.IsMaxLevel()            ? maxState
         : skill.IsLimitLevel()        ? limitState
         : skill.IsEnoughLevelUpCost() ? normalState
                                       : disableState)
            .Apply();
    }
    // Draws the kept skill again; the one in the event is not looked at.
    void OnSkillLevelChanged(const DataSkill*) override { Refresh(); }

    GUIState limitState, maxState, normalState, disableState;
    GUIState lockState;  // never chosen
    FIELDS(CompGUIViewSkillLevelState, lockState, limitState, maxState, normalState, disableState);
};
COMPONENT(CompGUIViewSkillLevelState);

/// Whether the dragon that is shown has the skill already, or only a later stage of it.
class CompGUIViewSkillAppliedState : public SkillOfDragonView {
    void Draw(const DataSkill& skill, const DataCharacter& dragon) override {
        // The owner stands for the evolution stage that the skill belongs to. With the owner at
        // index 2, a dragon at index 1 gets disableState and one at 2 or 3 gets enableState,
        // provided that the owner's evolution set exists and is marked as had.
        const DataCharacter& owner = *skill.ownerDataCharacter;
        const bool isApplied =
            owner.DataEvolSet() && owner.DataEvolSet()->isHave && dragon.EvolutionIndex() >= owner.EvolutionIndex();
        (isApplied ? enableState : disableState).Apply();
    }

    GUIState enableState, disableState;
    FIELDS(CompGUIViewSkillAppliedState, enableState, disableState);
};
COMPONENT(CompGUIViewSkillAppliedState);

class CompGUIViewSkillLevelUpCostGroup : public SkillView, public IDataEventSkill_LevelChanged {
    // Null is dropped before it reaches the base, which would forget the kept skill. So a later
    // Refresh still draws the cost of the last one.
    void Set(const DataSkill* skill) override {
        if (skill) SkillView::Set(skill);
    }
    void Draw(const DataSkill& skill) override { assetGroup->Set(skill.Get_LevelUpCostAsset()); }
    // Goes through Set rather than Refresh, so the skill in the event becomes the kept one.
    void OnSkillLevelChanged(const DataSkill* skill) override { Set(skill); }

    Ref<CompGUIAssetGroup> assetGroup;
    FIELDS(CompGUIViewSkillLevelUpCostGroup, assetGroup);
};
COMPONENT(CompGUIViewSkillLevelUpCostGroup);

// Either part may be left out of the layout; what is there gets filled.
class CompGUIViewSkillName : public SkillView {
    void Draw(const DataSkill& skill) override {
        if (icon) icon->picture = ResourceManager::Get_Sprite(skill.subTableItem->icon);
        if (nameText) nameText->text = skill.StrName();
    }

    Ref<Label> nameText;
    Ref<Image> icon;
    FIELDS(CompGUIViewSkillName, nameText, icon);
};
COMPONENT(CompGUIViewSkillName);

class CompGUIViewSkillStar : public SkillView {
    void Draw(const DataSkill& skill) override {
        // The star is that of the dragon that owns the skill, so the skill must have an owner.
        const SubTableItem_Character& owner = skill.ownerDataCharacter->CharSubTableItem();
        starImage->picture = ResourceManager::GetSprite_Star(owner, !isUseCommonStar);
    }

    Ref<Image> starImage;
    bool isUseCommonStar = false;
    FIELDS(CompGUIViewSkillStar, starImage, isUseCommonStar);
};
COMPONENT(CompGUIViewSkillStar);

}  // namespace
