#pragma once

#include "engine/objects/Component.h"

class JAnimatorTriggerGroup;

/// Plays a clip of its object's Animator a while after it is enabled, each time.
class JAnimatorTrigger : public Component {
public:
    float delay = 0;  // seconds of game time; a group sets it
    std::string stateName;
    bool inactiveBeforePlay = false;  // it is not seen until then

    bool IsDrivenByGroup() const { return bool(group); }
    /// Joins this group, or for none the nearest at or above its object.
    void Refresh_Group(Ref<JAnimatorTriggerGroup> newGroup = {});

    void OnAwake() override { Refresh_Group(group); }
    void OnEnable() override;
    void OnParentChanged() override { Refresh_Group(); }
    void OnDestroy() override;

private:
    Routine CR_Play();

    Ref<JAnimatorTriggerGroup> group;
    Ref<GameObject> _parent;  // when it last looked for a group

    FIELDS(JAnimatorTrigger, delay, stateName, inactiveBeforePlay, group);
};

/// Lets its triggers play one after the other, in the order in which they have joined.
class JAnimatorTriggerGroup : public Component {
public:
    float Delay() const { return delay; }
    float Interval() const { return interval; }
    void SetDelay(float seconds) { delay = seconds, Apply(); }
    void SetInterval(float seconds) { interval = seconds, Apply(); }

    void Add_Trigger(Ref<JAnimatorTrigger> trigger);
    /// The others keep their delays until the next Apply.
    void Remove_Trigger(Ref<JAnimatorTrigger> trigger);
    void Apply();

private:
    float delay = 0, interval = 0;
    std::vector<Ref<JAnimatorTrigger>> _triggers;

    FIELDS(JAnimatorTriggerGroup, delay, interval);
};
