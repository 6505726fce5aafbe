// What an ability does, and the elements. A skill and a hold effect are taken for the ability that they carry.

#include "client/data/player/dragons/DataHoldEffect.h"
#include "client/data/player/dragons/DataSkill.h"
#include "client/ui/framework/Show.h"
#include "client/ui/views/AbilityView.h"

namespace {

/// What it gives now and at its next level.
class CompGUIViewAbilityGrowInfo : public AbilityView, public IDataEventSkill_LevelChanged {
    void Draw(const DataAbility& ability) override {
        Show(currentValue1Text);
        currentValue1Text->text = ability.GetValueText();
        for (const Ref<GameObject>& arrow : nextArrow) Show(arrow, !ability.IsMaxLevel());
        Show(nextValue1Text, !ability.IsMaxLevel());
        nextValue1Text->text = ability.GetNextValueText();
    }
    void OnSkillLevelChanged(const DataSkill*) override { Refresh(); }

    Ref<Label> currentValue1Text, nextValue1Text;
    std::vector<Ref<GameObject>> nextArrow;
    FIELDS(CompGUIViewAbilityGrowInfo, currentValue1Text, nextArrow, nextValue1Text);
};
COMPONENT(CompGUIViewAbilityGrowInfo);

class CompGUIViewAbilityLevel : public AbilityView, public IDataEventSkill_LevelChanged {
    void Draw(const DataAbility& ability) override {
        levelText->text = useFormat ? Format(format, {ability.level}) : FormatValue(ability.level);
    }
    void OnSkillLevelChanged(const DataSkill* skill) override { Set(skill); }

    Ref<Label> levelText;
    bool useFormat = false;
    std::string format = "{0}";
    FIELDS(CompGUIViewAbilityLevel, levelText, useFormat, format);
};
COMPONENT(CompGUIViewAbilityLevel);

}  // namespace
