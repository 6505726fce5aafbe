/*
 * Page that lists the skills of a line and lets clicks raise them, holding the raised levels until
 * they are sent together.
 */
#pragma once

#include "client/ui/dragon/CompGUIDragonDetailBasic.h"
#include "client/ui/dragon/HoldSpend.h"

class CompGUIDeliver;
class CompGUISkillGroup;
class CompGUIStateGroup;
class Effect;

/// Levels for the skills of all stages of a dragon.
class CompGUIDragonEnchant : public CompGUIDragonDetailBasic {
public:
    DragonDock DockType() const override { return DragonDock::Enchant; }
    void Set() override;

    // Held steps would otherwise stay unsent while the page is off.
    void OnDisable() override { RequestEnchant(); }

private:
    void OnClickEnchantButton(Ref<CompGUIDeliver> deliver);  // whose skill is clicked
    void RequestEnchant();

    Ref<CompGUISkillGroup> skillGroup;
    Ref<CompGUIStateGroup> attributeAssetGroup;  // by element
    Ref<Label> totalEnchantLvText;
    std::vector<Ref<Effect>> enchantFX;
    // Levels already applied to the player's data but not yet sent.
    HeldSteps _pending;

    FIELDS(CompGUIDragonEnchant, skillGroup, attributeAssetGroup, totalEnchantLvText, enchantFX);
    ACTIONS(CompGUIDragonEnchant, OnClickEnchantButton, RequestEnchant);
};
