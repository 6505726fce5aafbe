#pragma once

#include "engine/Component.h"

class Label;

/// How many hit points a fighter has just lost or won. Its template says how it looks and moves.
class CompInGameGUIHitDamage : public Component {
public:
    void Set_Damage(double damage);

    void OnAwake() override;

private:
    Ref<Label> damageText;  // none: the first label below

    FIELDS(CompInGameGUIHitDamage, damageText);
};

/// A hit in figures, for those who tune fights. It takes the first label below an object of that name for each that its
/// template leaves out, and does without those that are missing.
class CompInGameGUIDamage : public Component {
public:
    void Set_ShotName(std::string_view name) { Write(shotNameText, name); }
    /// They are not shown.
    void Set_DamageRatio(float /*damageRatio*/, float /*dpsRatio*/) { Write(damageRatioText, {}); }
    void Set_Damage(double damage);
    void Set_RealDamage(double damage);

    void OnAwake() override;

private:
    static void Write(const Ref<Label>& label, std::string_view text);

    Ref<Label> shotNameText, damageRatioText, damageText, realDamageText;

    FIELDS(CompInGameGUIDamage, shotNameText, damageRatioText, damageText, realDamageText);
};
