/*
 * Spreads numbered columns over the four effect slots of a row, so that EffectValue2_1 fills
 * effectValue_1 of the second slot. The effect type stays text and is parsed at each call of Type.
 */
#include "client/data/tables/people/SubTable_ClanSkillEffect.h"

#include "client/DOduradira/SharedWithServer/Define/ClanTypes.h"
#include "client/DOduradira/Util/Extensions/EnumHelper.h"

TABLE(SubTable_ClanSkillEffect, .columns = {{"StrId_Name{1-4}", "effects.strId_Name"},
                                            {"EffectType{1-4}", "effects.effectType"},
                                            {"EffectValue{1-4}_1", "effects.effectValue_1"},
                                            {"EffectValue{1-4}_2", "effects.effectValue_2"}});

ClanSkillEffectType ClanSkillEffectSlot::Type() const {
    return EnumHelper::ParseOrDefault<ClanSkillEffectType>(effectType);
}
