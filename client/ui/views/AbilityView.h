/*
 * Reduces three kinds of datum to one kept ability. A skill or a hold effect passes on the ability
 * inside it, and the Set for abilities stores that and redraws through the subclass's Draw.
 */
#pragma once

#include "client/data/player/dragons/DataHoldEffect.h"
#include "client/data/player/dragons/DataSkill.h"
#include "client/ui/views/CompGUIView.h"

/// Keeps an ability. Null leaves it as it is.
class AbilityView : public CompGUIView,
                    public ISet<const DataAbility*>,
                    public ISet<const DataSkill*>,
                    public ISet<const DataHoldEffect*> {
public:
    void Set(const DataAbility* ability) override {
        if (!ability) return;
        _ability = ability;
        Refresh();
    }
    void Set(const DataSkill* skill) override {
        if (skill) Set(&skill->dataAbility);
    }
    void Set(const DataHoldEffect* effect) override {
        if (effect) Set(&effect->dataAbility);
    }
    void Refresh() override {
        // Before the first Set there is no ability, so an early Refresh draws nothing.
        if (const DataAbility* ability = _ability.Get()) Draw(*ability);
    }

private:
    virtual void Draw(const DataAbility& ability) = 0;

    Ref<const DataAbility> _ability;
};
