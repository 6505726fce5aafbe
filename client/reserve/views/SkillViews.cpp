// What one of the player's skills is, and whether he can raise it.

#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/reserve/views/CompGUISkillInfo.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/RecordView.h"
#include "client/ui/views/SkillOfDragonView.h"

namespace {

using SkillView = RecordView<DataSkill>;

// Both events end in the same Refresh, and Draw chooses the state by isEnableLevelUp, not by which
// event came. The flag must therefore already hold its new value when either event is raised.
class CompGUIViewSkillEnableLevelUpState : public SkillView,
                                           public IDataEventSkill_EnableLevelUp,
                                           public IDataEventSkill_DisableLevelUp {
    void Draw(const DataSkill& skill) override {
        (skill.isEnableLevelUp ? enableLevelUpState : disableLevelUpState).Apply();
    }
    void OnEnableLevelUp(const DataSkill*) override { Refresh(); }
    void OnDisableLevelUp(const DataSkill*) override { Refresh(); }

    GUIState enableLevelUpState, disableLevelUpState;
    FIELDS(CompGUIViewSkillEnableLevelUpState, enableLevelUpState, disableLevelUpState);
};
COMPONENT(CompGUIViewSkillEnableLevelUpState);

/// The step of evolution that brings it, by name.
std::string GradeOf(const DataSkill& skill) {
    // The skill must have its ownerDataCharacter, whose table row leads to the evolution. That row
    // may have no evolution, and the grade is then an empty string.
    const auto* evolution = skill.ownerDataCharacter->CharSubTableItem().EvolutionSubTableItem;
    return evolution ? evolution->EvolutionName() : "";
}

class CompGUIViewSkillGrade : public SkillView {
    void Draw(const DataSkill& skill) override {
        // With useFormat on, the name goes through the template's format, even when GradeOf found
        // no evolution and gave an empty name. Otherwise it is written as it stands.
        gradeNameText->text = useFormat ? localizedFormatter.LocalizedFormat(GradeOf(skill)) : GradeOf(skill);
    }

    Ref<Label> gradeNameText;
    bool useFormat = false;
    LocalizedFormatter localizedFormatter;
    FIELDS(CompGUIViewSkillGrade, gradeNameText, useFormat, localizedFormatter);
};
COMPONENT(CompGUIViewSkillGrade);

/// The grade that a dragon still lacks for a skill; hidden once it has that.
class CompGUIViewSkillUnLockTermsMsg : public SkillOfDragonView {
    void Draw(const DataSkill& skill, const DataCharacter& dragon) override {
        // Two evolutions are compared: that of the dragon passed in and that of the skill's own
        // ownerDataCharacter. With the dragon at index 2 and the owner at 3 the skill is closed
        // and its grade is shown; from index 3 on it is open.
        const bool isOpen = dragon.EvolutionIndex() >= skill.ownerDataCharacter->EvolutionIndex();
        const std::string grade = GradeOf(skill);
        // An open skill must pass a bare empty string, because that is what hides the label. Hence
        // isOpen is tested before useFormat: formatting the empty string could add words of the
        // format and keep the label on screen.
        WriteOrHide(unlockTermsMsgText, isOpen ? "" : useFormat ? localizedFormatter.LocalizedFormat(grade) : grade);
    }

    Ref<Label> unlockTermsMsgText;
    bool useFormat = false;
    LocalizedFormatter localizedFormatter;
    FIELDS(CompGUIViewSkillUnLockTermsMsg, unlockTermsMsgText, useFormat, localizedFormatter);
};
COMPONENT(CompGUIViewSkillUnLockTermsMsg);

/// What several levels at once would cost, and whether they can be had.
class CompGUIViewMultiSkillLevelUp : public SkillOfDragonView, public IDataEventSkill_LevelChanged {
    // Cost and permission are both worked out from the skill in Draw, so a new level needs a full
    // redraw and not just a new number.
    void OnSkillLevelChanged(const DataSkill*) override { Refresh(); }
    void Draw(const DataSkill& skill, const DataCharacter& dragon) override {
        // The same levelCount goes into the cost, the label and the check below, so the three
        // speak of the same step. A count of 10 asks for the cost of ten levels and writes "x10".
        assetGroup->Set(CompGUISkillInfo::CostOf(skill, levelCount));
        Write(levelCountText, Format("x{0:n0}", {levelCount}));
        // Only this group depends on the answer; the cost and the count are written either way.
        Show(moreLevelUpGroup, CompGUISkillInfo::IsEnableLevelUp(skill, dragon, levelCount));
    }

    Ref<CompGUIAssetGroup> assetGroup;
    Ref<GameObject> moreLevelUpGroup;
    Ref<Label> levelCountText;
    int32_t levelCount = 1;
    FIELDS(CompGUIViewMultiSkillLevelUp, assetGroup, moreLevelUpGroup, levelCountText, levelCount);
};
COMPONENT(CompGUIViewMultiSkillLevelUp);

/// A skill in words, which its template or screen gives.
class CompGUIRowSkillInfo : public Component {
public:
    void OnEnable() override { Refresh(); }
    // Copies the fields into the labels and keeps no watch on them. A field changed while the row
    // is enabled stays unseen until Refresh is called again.
    void Refresh() const {
        // Level 3 and the name "Bite" give "LV. 3 Bite".
        Write(skillLevelAndNameText, Format("LV. {0} {1}", {level, skillName}));
        Write(skillDescText, desc);
        Write(needEvolutionNameText, needEvolutionName);
    }

private:
    // The row raises no level itself. It passes the click on, and what follows is up to whoever is
    // wired to the event.
    void OnLevelUpButtonClicked() { onLevelUpButtonClick.Raise(); }

    Ref<Label> skillLevelAndNameText, skillDescText, needEvolutionNameText;
    std::string skillName, desc, needEvolutionName;
    int32_t level = 0;
    Event<> onLevelUpButtonClick;
    FIELDS(CompGUIRowSkillInfo, skillLevelAndNameText, skillDescText, needEvolutionNameText, skillName, desc,
           needEvolutionName, level, onLevelUpButtonClick);
    ACTIONS(CompGUIRowSkillInfo, OnLevelUpButtonClicked);
};
COMPONENT(CompGUIRowSkillInfo);

}  // namespace
