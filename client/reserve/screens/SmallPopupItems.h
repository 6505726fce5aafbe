#pragma once

// What fills a popup or a row, on an object of its own.

#include "client/net/records/NetDataPVPDeck.h"
#include "client/ui/league/CompGUIUserRankItem.h"

class CompGUITeamPreset;

/// The store's own rankings and achievements. While it is there, the game doesn't count as paused.
class CompGUIJPopWindowItem_GooglePlay : public Component {
public:
    void OnAwake() override;
    void OnDestroy() override;

private:
    Ref<Button> leaderBoardButton, achievementButton;

    FIELDS(CompGUIJPopWindowItem_GooglePlay, leaderBoardButton, achievementButton);
};

/// A player of the league, with his team.
class CompGUIPopRankingPVPUserInfo : public Component {
public:
    void Set(const CompGUIUserRankItem::Data& player, NetDataPVPDeck netDataPVPDeck);

private:
    Ref<Label> rankText, valueText, starPointText;
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<CompGUITeamPreset> compGUITeamPreset;
    NetDataPVPDeck _deck;  // owns the dragons that are shown

    FIELDS(CompGUIPopRankingPVPUserInfo, rankText, valueText, starPointText, profileItem, compGUITeamPreset);
};

/// A reward on the clan's way.
class CompGUIGuildMarathonRewardItem : public Component {
public:
    enum class StateType { Target, ReadyReward, Complete };

    void Init(StateType state, int32_t index);
    /// Its look alone.
    void ChangeState(StateType state) const;

private:
    Ref<CompGUIStateGroup> compStateGroup;
    StateType stateType = StateType::Target;
    int32_t rewardIndex = 0;

    FIELDS(CompGUIGuildMarathonRewardItem, compStateGroup, stateType, rewardIndex);
};
NAMES(CompGUIGuildMarathonRewardItem::StateType, Target, ReadyReward, Complete);
