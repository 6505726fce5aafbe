/*
 * Writes damage figures into labels, one component for players in short form and one with two
 * decimals. Labels missing from the template are searched for once in OnAwake; the setters then
 * skip those still missing.
 */
#include "client/ui/labels/CompInGameGUIHitDamage.h"

#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

COMPONENT(CompInGameGUIHitDamage);
COMPONENT(CompInGameGUIDamage);

void CompInGameGUIHitDamage::OnAwake() {
    if (!damageText) damageText = Object().GetComponentInChildren<Label>();
}

void CompInGameGUIHitDamage::Set_Damage(double damage) {
    if (damageText) damageText->text = CompGUINumberSimplyManager::ApplyNumberSimply(Saturate<int64_t>(damage));
}

void CompInGameGUIDamage::OnAwake() {
    // Runs before the search, so it hides a label the template assigned but not one found by name
    // below.
    if (damageRatioText) damageRatioText->Object().SetActive(false);
    const auto bind = [this](Ref<Label>& label, std::string_view name) {
        if (label) return;
        // An inactive part is not found, and its figure is then left out.
        if (const auto part = Object().FindBelow(name, Search::ActiveOnly))
            label = part->GetComponentInChildren<Label>();
    };
    bind(shotNameText, "ShotName");
    bind(damageRatioText, "DamageRatio");
    bind(damageText, "Damage");
    bind(realDamageText, "RealDamage");
}

// Two decimals are kept, so 12.5 reads 12.50.
void CompInGameGUIDamage::Set_Damage(double damage) { Write(damageText, Format("{0:f2}", {damage})); }
void CompInGameGUIDamage::Set_RealDamage(double damage) { Write(realDamageText, Format("{0:f2}", {damage})); }

void CompInGameGUIDamage::Write(const Ref<Label>& label, std::string_view text) {
    if (label) label->text = text;
}
