#pragma once

#include "client/DOduradira/JScriptableSingleton.h"
#include "client/battle/actors/AttackInfo.h"

struct SubTableItem_Character;

/// Computes what a hit does.
class DamageManager : public JScriptableSingleton<DamageManager> {
public:
    /// All 0 when one of them has no member. An ordinary monster's hit has a number to show, but does no damage.
    DamageResultInfo Get_DamageResultInfo(const AttackInfo& attackInfo, CompActor& behitter,
                                          float stageAttributeBouns) const;
    /// Unknown for any other text.
    static DamageAttributeType GetDamageAttributeType(std::string_view attributeId);

private:
    void OnLoad() override;
    /// What the attribute and class of the target make of the damage.
    float AttributeFactor(const AttackInfo& attackInfo, const SubTableItem_Character& target,
                          float stageAttributeBouns) const;
    float AdvantageOf(DamageAttributeType attack, DamageAttributeType target) const;

    std::vector<std::vector<float>> _attributeMatrix;  // a row for each attribute of an attack

    FIELDS(DamageManager);
};
