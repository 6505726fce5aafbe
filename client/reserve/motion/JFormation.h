#pragma once

#include "engine/objects/Component.h"

class JPoolObject;
class JTargetTransform;
class JTargetTransformFollower;
class JTransNormalTimeTwoPts;

/// Hands those who arrive to its free slots. It never frees one.
class JFormation : public Component {
public:
    struct FormationItem {
        Ref<GameObject> positionDummy;
        Ref<JTransNormalTimeTwoPts> enter_DynamicDummy;  // its object has the slot's JTargetTransform
        Ref<JTransNormalTimeTwoPts> idle_DynamicDummy, dismiss_DynamicDummy;
        bool isOccupied = false;

        FIELDS(FormationItem, positionDummy, enter_DynamicDummy, idle_DynamicDummy, dismiss_DynamicDummy, isOccupied);
    };

    Ref<GameObject> enterance;
    bool ascendingOrder = true;
    std::vector<FormationItem> formationItem_list;
    Ref<JTargetTransform> for_FormationIndexOverflow;  // takes all for whom there is no slot

    /// Occupies it; -1 when all are taken.
    int32_t Assign_FormationIndex();
    /// All who follow the target go on to the slot.
    void Enter(Ref<JTargetTransform> target);
    void Enter(Ref<JTargetTransformFollower> follower);

private:
    void TakeSlot(auto bindTo);
    /// For the `onArriveEvent` of a mover below it that carries a target.
    void OnArriveAtEntrance(Ref<JTargetTransform> target) { Enter(target); }

    FIELDS(JFormation, enterance, ascendingOrder, formationItem_list, for_FormationIndexOverflow);
    ACTIONS(JFormation, OnArriveAtEntrance);
};

/// Gives each follower a target of its own: a copy that starts where this object is.
class JTargetTransformInstantiator : public Component {
public:
    Ref<JTargetTransform> template_;
    bool playTemplateOnInstantiate = true;
    Event<> onInstantiate;

    /// Nothing for one without a follower.
    void Instantiate(Ref<JPoolObject> pooledObject);
    void Instantiate(Ref<JTargetTransformFollower> follower);

private:
    /// For the event of a spawner.
    void OnSpawned(Ref<JPoolObject> pooledObject) { Instantiate(pooledObject); }

    FIELDS(JTargetTransformInstantiator, template_, playTemplateOnInstantiate, onInstantiate);
    ACTIONS(JTargetTransformInstantiator, OnSpawned);
};
