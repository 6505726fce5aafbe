/*
 * Base for views that need two data at once: the skill and the dragon come by separate Set calls,
 * in either order, and Draw waits until both are there.
 */
#pragma once

#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/player/dragons/DataSkill.h"
#include "client/ui/views/CompGUIView.h"

/// A skill, seen by the dragon that is shown.
class SkillOfDragonView : public CompGUIView, public ISet<const DataSkill*>, public ISet<const DataCharacter*> {
public:
    void Set(const DataSkill* skill) override {
        _skill = skill;
        Refresh();
    }
    void Set(const DataCharacter* dragon) override {
        _dragon = dragon;
        Refresh();
    }
    void Refresh() override {
        // With either one null, what was drawn last stays.
        if (_skill && _dragon) Draw(*_skill, *_dragon);
    }

private:
    virtual void Draw(const DataSkill& skill, const DataCharacter& dragon) = 0;

    Ref<const DataSkill> _skill;
    Ref<const DataCharacter> _dragon;
};
