#pragma once

#include "client/battle/actors/ActorRef.h"
#include "engine/Component.h"

class ConditionObject;
class SynergyConditionObject;

/// Lets the names of new conditions float over their bearers, one after another. A battle's scene has one; without it
/// there are no names.
class CompConditionUISystem : public Component {
public:
    /// Nothing for a condition without a name.
    static void AddItem(CompActor& actor, const ConditionObject& condition, int32_t stack, bool isImmune);
    static void AddItem(CompActor& actor, const SynergyConditionObject& synergy);

    void OnAwake() override;
    void OnFrame() override;

private:
    struct UIItemData {
        std::string desc;
        std::string_view state;  // the clip of its label
        float timer = 0;         // seconds that it has been shown
        bool isShown = false;
    };

    struct Queue {
        ActorRef actor;
        std::vector<UIItemData> items;
    };

    void Add(CompActor& actor, UIItemData item);
    static void ShowFirst(Queue& queue);
    static void Show(const CompActor& actor, const UIItemData& item);

    std::vector<Queue> _queues, _idleQueues;  // emptied ones, whose memory the next ones get

    FIELDS(CompConditionUISystem);
};
