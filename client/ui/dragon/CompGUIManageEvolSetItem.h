#pragma once

#include "client/ui/framework/widgets/LookHelpers.h"
#include "engine/layout/LayoutRole.h"
#include "engine/motion/Playing.h"

class CompGUIEvolutionSet;
class CompGUIStateGroup;
class Effect;
class Label;
struct HelperFriendInfo;

/// What opens a closed place of a team.
class CompGUIDeckOpenInfo : public Component {
public:
    void SetCondition(int32_t stars);

private:
    Ref<GameObject> root;
    Ref<Label> openCondtionCnt;

    FIELDS(CompGUIDeckOpenInfo, root, openCondtionCnt);
};

/// Whose dragon a borrowed one is.
class CompGUIManageHelperEvolSetItem : public Component {
public:
    Ref<Label> nickName;
    Ref<GameObject> isRecommanderFriend, isUsing;

    FIELDS(CompGUIManageHelperEvolSetItem, nickName, isRecommanderFriend, isUsing);
};

/// A dragon's card as a place of a team, or as one to choose for it. Its screen fills it.
class CompGUIManageEvolSetItem : public Component, public HasLayoutRole {
public:
    enum class eState { Empty, Normal, NotOpen };

    Ref<CompGUIEvolutionSet> compEvolSet;
    Ref<GameObject> selectMark, teamMark, unusableAttributeGo, unusableEvolSetGo, isHaveGo;
    Ref<Label> unusableEvolSetDescText;
    int32_t index = 0;  // in its list

    eState CurrentState() const { return state; }
    void SetState(eState newState);
    void SetOpenInfo(int32_t count);
    /// None takes the name away.
    void SetHelper(const HelperFriendInfo* helper);
    void SetActiveShake(bool shakes);

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }
    void OnAwake() override;

private:
    Ref<Effect> shakeEffect;
    Ref<CompGUIStateGroup> stateGroup;  // Empty, Normal, NotOpen
    Ref<CompGUIManageHelperEvolSetItem> helperSetting;
    Ref<CompGUIDeckOpenInfo> deckOpenInfo;
    eState state = eState::Empty;
    Playing _shake;

    FIELDS(CompGUIManageEvolSetItem, compEvolSet, selectMark, shakeEffect, teamMark, unusableAttributeGo,
           unusableEvolSetGo, unusableEvolSetDescText, isHaveGo, stateGroup, helperSetting, deckOpenInfo, index, state);
};
NAMES(CompGUIManageEvolSetItem::eState, Empty, Normal, NotOpen);
