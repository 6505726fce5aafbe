#pragma once

#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "engine/Component.h"

class Button;
class Label;
struct SubTableItem_TreasureEffect;

/// What one step of a treasure gives: a pair of stats, a special skill or a set bonus. Sums of several look the same.
class DragonTreasureEffectView : public Component {
public:
    /// Null for none, which shows dashes.
    void Set(const SubTableItem_TreasureEffect* row);
    /// What a treasure of this level has, among the steps of its dragon.
    void SetLevel(const std::vector<const SubTableItem_TreasureEffect*>& steps, int32_t level);
    /// A treasure that was never raised.
    void SetNoneEffect(int32_t level);
    void Clear();

    void SetSkillSummary(int32_t level, std::string_view descStringId);
    void SetSynergySummary(int32_t level, std::string_view descStringId);
    void SetEquipStatSummary(StatType statType, float totalValue);
    void SetHoldStatSummary(StatType statType, float totalValue);

    // Only one of them is seen, as the row is. Without an action it can't be pressed.
    void BindStatToolTipButton(const Callback<>& onClick, bool visible) const;
    void BindSkillToolTipButton(const Callback<>& onClick, bool visible) const;
    void BindSynergyToolTipButton(const Callback<>& onClick, bool visible) const;

    static std::string FormatLevelText(int32_t level);

private:
    struct StatLabels {
        Ref<GameObject> object;
        Ref<Label> name, value;
        void Set(StatType type, float amount) const;
        void SetTexts(std::string nameText, std::string valueText) const;
    };
    StatLabels Equip() const { return {equipStatObj, equipStatNameText, equipStatValueText}; }
    StatLabels Hold() const { return {holdStatObj, holdStatNameText, holdStatValueText}; }

    Ref<Label> levelText;
    Ref<GameObject> statObj;
    Ref<GameObject> equipStatObj;
    Ref<Label> equipStatNameText, equipStatValueText;
    Ref<GameObject> holdStatObj;
    Ref<Label> holdStatNameText, holdStatValueText;
    Ref<GameObject> skillObj;
    Ref<Label> skillLevelText, skillDescText;
    Ref<GameObject> synergyObj;
    Ref<Label> synergyLevelText, synergyDescText;
    Ref<Button> statToolTipButton, skillToolTipButton, synergyToolTipButton;  // the first is the stats themselves

    FIELDS(DragonTreasureEffectView, levelText, statObj, equipStatObj, equipStatNameText, equipStatValueText,
           holdStatObj, holdStatNameText, holdStatValueText, skillObj, skillLevelText, skillDescText, synergyObj,
           synergyLevelText, synergyDescText, statToolTipButton, skillToolTipButton, synergyToolTipButton);
};
