#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/league/RankingBoard.h"
#include "client/ui/modes/BattleEntry.h"

class CompGUIPop_RankingReward_Receive;
class CompGUIStateGroup;
class CompGUITeamPreset;
class CompGUITextAnim;
class CompGUIViewRankRangeRowGroup;
class CompGUI_ItemBasic;
class Label;

/// The giant of the season: who has done most to it, and the way into its fight.
class CompGUIWindow_DealBoss : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::DealBoss;

    bool isOpenPopDeckInfo = false;  // nothing reads it

    void Enter(bool isBack) override;
    void BeginDay() override;
    /// From the prizes, or from the window.
    void BackWindow() override;

    void OnAwake() override;

private:
    Routine CR_BeginDay();
    /// Of the present season; 0 between two.
    static int32_t BossId();
    static BattleEntry Entry();

    void SetDeckInfo();
    Routine Request_RankingInfo();
    void ShowRanking(const ResRankingBasic& ranking);

    void OpenHelperPopup();
    Routine OnGameStartClicked(std::vector<HelperFriendInfo> helpers);
    Routine OnImmediateSuccessButtonClicked();
    void OnPopDeckInfoTeamEditButtonClicked();
    void OnRankRewardButtonClicked();
    void OnCloseRewardsClicked();

    RoutineHandle _question;                          // after the ranking, on its way
    int64_t _rank = 0, _players = 0;                  // in it
    Ref<CompGUIStateGroup> immediateClearStateGroup;  // NotReady, Cleared, NeverCleared
    Ref<CompGUIStateGroup> attributeStateGroup;       // by AttributeId
    Ref<CompGUI_ItemBasic> rewardItem;
    RankingBoard board;
    Ref<CompGUITeamPreset> compGUITeamPreset;
    Ref<GameObject> rankRewardPanel;
    Ref<CompGUIViewRankRangeRowGroup> rankRewardPopup;
    Ref<Label> teamPresetName;
    Ref<CompGUITextAnim> teamPresetPower;
    Ref<GameObject> notTheBest;                                           // while a much stronger team could be made
    std::vector<Ref<GameObject>> monsterSpineObjs, recommendDragonInfos;  // by the number of the boss
    Ref<CompGUIPop_RankingReward_Receive> popRankRewardReceive;

    FIELDS(CompGUIWindow_DealBoss, immediateClearStateGroup, attributeStateGroup, rewardItem, board, compGUITeamPreset,
           rankRewardPanel, rankRewardPopup, teamPresetName, teamPresetPower, notTheBest, monsterSpineObjs,
           recommendDragonInfos, popRankRewardReceive);
    ACTIONS(CompGUIWindow_DealBoss, OpenHelperPopup, OnImmediateSuccessButtonClicked,
            OnPopDeckInfoTeamEditButtonClicked, OnRankRewardButtonClicked, OnCloseRewardsClicked);
};
