#pragma once

#include "client/ui/views/ISet.h"
#include "engine/Component.h"

class Button;
class CompGUIStateGroup;
class CompGUIViewCharSkillGroup;
class DataCharacter;
class JGuiCircleSlider;
class Label;

/// How far a dragon's skills have come together, and the way to take that back.
class CompGUIPop_Detail_Enchant : public Component, public ISet<const DataCharacter*> {
public:
    Event<> OnRefundButtonEvent;

    void Set(const DataCharacter* dragon) override;
    void RefreshSkillLevelUpProgressBar(const DataCharacter& dragon);

private:
    void OnClickRefund() { OnRefundButtonEvent.Raise(); }
    void Close() { Object().SetActive(false); }

    Ref<GameObject> skillGroup;                                // its views take the dragon
    std::vector<Ref<JGuiCircleSlider>> skillCircleSliderList;  // of its skills, in their order
    Ref<Label> enchantTotalValue;
    Ref<CompGUIStateGroup> compAttribute;  // by element

    FIELDS(CompGUIPop_Detail_Enchant, OnRefundButtonEvent, skillGroup, skillCircleSliderList, enchantTotalValue,
           compAttribute);
    ACTIONS(CompGUIPop_Detail_Enchant, OnClickRefund, Close);
};
