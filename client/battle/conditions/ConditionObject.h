#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/battle/conditions/ConditionOptions.h"
#include "engine/Component.h"

class JPoolObject;

/// A buff or debuff as its author has set it, shared by all who get it and never changed. It is a template of its own,
/// which others name as `@Guarded`:
///
///     Braced : ConditionObject
///       holdEffect = @BracedMark
///       stateList.0.shieldOption = true 0.04
class ConditionObject : public Component {
public:
    /// What it does at one count of stacks.
    struct State {
        DragonActionLockOption lockOption;
        StatOption statOption;
        ShieldOption shieldOption;
        ImmortalOption immortalOption;
        ImmuneDamageOption immuneDamageOption;
        ImmuneOption immuneOption;
        HealOption healOption;
        ProtectorOption protectorOption;
        RemoveBuff removBuffOption;
        Revive reviveOption;
        DamageOption damageOption;

        FIELDS(State, lockOption, statOption, shieldOption, immortalOption, immuneDamageOption, immuneOption,
               healOption, protectorOption, removBuffOption, reviveOption, damageOption);
    };

    bool isDebuff = false;
    bool useDuration = true;                    // false: it doesn't end by time
    float duration = 5;                         // seconds; with 0 it only works in the moment in which it is applied
    Ref<JPoolObject> holdEffect, masterEffect;  // shown at its bearer and at its caster while it runs
    int32_t sfxIdx = 0;                         // the sound when it is applied; 0 for none
    bool hideTextEffectOnTimeOverlap = false;   // no label when it is only renewed
    bool hideApplyConditionEffect = false;      // no label when it begins
    bool ignoreRotation = false;                // `holdEffect` doesn't turn with its bearer
    bool stackResetTime = true;                 // its time begins again when it is renewed
    std::string nameStrId;                      // without a name it has no labels
    int32_t soundId = 0;                        // nothing reads it
    bool dontRemoveForce = false;               // ignores immunity, and cleansing passes over it
    std::vector<eCharacterClass> excludeClassList;  // who never gets it
    std::vector<State> stateList;                   // for one stack, for two …
    std::string desc;                               // for its authors

    int32_t MaxStack() const { return int32_t(stateList.size()); }
    /// Null outside 1 to MaxStack.
    const State* GetState(int32_t stack) const;
    /// In the player's language.
    std::string GetName() const;
    bool IsStun() const { return MaxStack() > 0 && stateList[0].lockOption.enabled; }
    bool IsRevive() const { return MaxStack() > 0 && stateList[0].reviveOption.enabled; }

    FIELDS(ConditionObject, isDebuff, useDuration, duration, holdEffect, masterEffect, sfxIdx,
           hideTextEffectOnTimeOverlap, hideApplyConditionEffect, ignoreRotation, stackResetTime, nameStrId, soundId,
           dontRemoveForce, excludeClassList, stateList, desc);
};
