/*
 * Fills a panel from one dragon: the total skill level, the look of its attribute, the skill views
 * and one circle per skill.
 */
#include "client/reserve/screens/CompGUIPop_Detail_Enchant.h"

#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/LookHelpers.h"

COMPONENT(CompGUIPop_Detail_Enchant);

void CompGUIPop_Detail_Enchant::Set(const DataCharacter* dragon) {
    // Without a dragon or its evolution set, the panel keeps what it showed before.
    if (!dragon || !dragon->DataEvolSet()) return;
    enchantTotalValue->text = FormatValue(dragon->DataEvolSet()->Get_TotalSkillLevel(), "N0");
    compAttribute->Apply(dragon->CharSubTableItem().mainAttributeId);
    Bind<const DataCharacter*>(*skillGroup, dragon);
    RefreshSkillLevelUpProgressBar(*dragon);
}

void CompGUIPop_Detail_Enchant::RefreshSkillLevelUpProgressBar(const DataCharacter& dragon) {
    const auto skills = dragon.EnabledDataSkill_List();
    // Stops at the shorter list; circles beyond the last skill keep their value.
    for (size_t i = 0; i < skills.size() && i < skillCircleSliderList.size(); ++i) {
        const int32_t most = skills[i]->MaxLevel();
        // Level 3 of 5 gives 0.6, and a maximum of 0 gives an empty circle.
        skillCircleSliderList[i]->SetNormalizedValue(most > 0 ? float(skills[i]->Level()) / float(most) : 0);
    }
}
