#pragma once

#include <span>

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/battle/shots/CircleColumns.h"
#include "client/battle/shots/HitTargetSet.h"
#include "client/game/motion/JTargetTransform.h"
#include "engine/Component.h"

class CompBeHittable;

/// The element that a search wants; empty for any.
std::string_view AttributeOf(TargetFindType type);

/// Whom a weapon or shot looks for.
struct TargetQuery {
    Vector3 from;
    AllyFlagsType side = AllyFlagsType::Evil;
    TargetFindType type = TargetFindType::Closest;
    const HitTargetSet& excluded;
    std::span<const CharacterType> ignored;
    int32_t group = 0;  // 0: any
};

/// Knows all that can be hit. Once a frame it lists them by side, for all shots and weapons together.
class CompBeHittableManager : public Component {
public:
    using TargetList = std::vector<Ref<CompBeHittable>>;

    /// A circle of a target.
    struct Circle {
        Vector3 position;
        float radius;     // metres
        uint32_t target;  // its place in the list of targets
        uint32_t index;   // this circle's place in the target's own list
    };

    struct Side {
        TargetList targets;
        std::vector<Circle> circles;  // target by target
        CircleColumns columns;
        TargetList homing;  // those that can be chosen
    };

    /// The one of the scene. A second one destroys its own object.
    static Ref<CompBeHittableManager> Instance();

    /// Gives it the next uid.
    void AddEnableCompBeHittableList(CompBeHittable& target);
    /// Takes its uid away.
    void RemoveBeHittableDic(CompBeHittable& target);

    // As they were listed in this frame. The neutral side has none.
    const Side& GetSide(AllyFlagsType side) const;
    const TargetList& GetCompBeHittableListByAllyType(AllyFlagsType side) const { return GetSide(side).targets; }
    const TargetList& GetHomingTargetList(AllyFlagsType side) const { return GetSide(side).homing; }

    /// The point to fly to; null when nobody fits.
    SharedAgent Find(const TargetQuery& query) const;
    CompBeHittable* FindBeHittable(const TargetQuery& query) const;

    void OnAwake() override;
    void OnFrame() override;

private:
    void List(CompBeHittable& target);

    TargetList _enabledCompBeHittable_Dic;  // by rising uids
    int64_t _compBeHittableUidCounter = 0;
    Side _good, _evil, _none;

    FIELDS(CompBeHittableManager);
};
