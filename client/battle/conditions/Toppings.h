#pragma once

#include "client/battle/actors/ActorTypes.h"
#include "client/battle/conditions/ToppingOptions.h"
#include "engine/Component.h"

class BattleToppingObject;
class ConditionObject;

/// An extra rule for one fighter: when it gets a condition. A template of its own. No battle follows it yet.
class ActorToppingObject : public Component {
public:
    /// One value for the place in a description that is about this.
    struct DescParam {
        virtual ~DescParam() = default;
        virtual std::string GetParamStr(const ActorToppingObject& topping) const = 0;
    };

    Ref<ActorToppingObject> source;  // nothing reads it
    bool isInit = false;
    TimeOption timeOption{{true}};
    HpRatioOption hpRatioOption;
    KillOption killOption;
    ChanceOption chanceOption;
    Ref<ConditionObject> conditionObject;
    int32_t addStack = 1;
    Ref<BattleToppingObject> battleToppingObject;

    void OnEnable() override;

    FIELDS(ActorToppingObject, source, isInit, timeOption, hpRatioOption, killOption, chanceOption, conditionObject,
           addStack, battleToppingObject);
};

/// An extra rule for a battle: who gets an actor's topping. A template of its own. No battle follows it yet.
class BattleToppingObject : public Component {
public:
    struct DescParam {
        virtual ~DescParam() = default;
        virtual std::string GetParamStr(const BattleToppingObject& topping) const = 0;
    };

    enum class ActorStateType { Alive, All };
    enum class OverlapType { None, Override, Accumulate };
    enum class StringFormatType { Table, Custom };

    struct TableStringFormatter {
        std::string stringId;

        FIELDS(TableStringFormatter, stringId);
    };

    struct CustomStringFormatter {
        std::string format = "{0}";

        FIELDS(CustomStringFormatter, format);
    };

    TimeOption timeOption{{true}};
    ActorStateType stateType = ActorStateType::Alive;
    AllyRelationType allyRelationType = AllyRelationType::Our;
    AttributeOption attributeOption;
    SortOption sortOption;
    TargetCountOption targetCountOption;
    ChanceOption chanceOption;
    OverlapType overlapType = OverlapType::None;
    Ref<ActorToppingObject> actorToppingObject;

    StringFormatType stringFormatType = StringFormatType::Table;  // which of these is its description
    TableStringFormatter tableStringFormatter;
    CustomStringFormatter customStringFormatter;
    std::vector<Ref<DescParam>> descParamList;  // fill its places

    std::string GetDesc() const;

    void OnEnable() override { timeOption.Begin(); }

    FIELDS(BattleToppingObject, timeOption, stateType, allyRelationType, attributeOption, sortOption, targetCountOption,
           chanceOption, overlapType, actorToppingObject, stringFormatType, tableStringFormatter, customStringFormatter,
           descParamList);
};
NAMES(BattleToppingObject::ActorStateType, Alive, All);
NAMES(BattleToppingObject::OverlapType, None, Override, Accumulate);
NAMES(BattleToppingObject::StringFormatType, Table, Custom);
