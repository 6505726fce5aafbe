#pragma once

#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/league/RankingBoard.h"

class CompGUIPopDeckSettingPVP;
class CompGUIPop_RankingReward_Receive;
class CompGUIRankingPVPCoin;
class CompGUIRankingPVPReward;
class CompGUIStateGroup;
class CompGUITabGroup;
class CompGUITeamPreset;
class CompGUITextAnim;
class Image;
class Label;

/// The league: the season's ranking, the player's standing, his team, and the way to the next match.
class CompGUIWindow_RankingPVP : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::RankingPVP;

    /// As the server has answered at the door or after a match. Without it, the window asks.
    ResRankingPVPBasic rankingRes;

    /// After a match, whose reward has been shown. When a season has ended meanwhile, the window asks for more.
    void TakeStanding(const ResRankingPVPBasic& answer);
    void SetActivePopBattleRecord(bool active) const;

    void OnEnable() override;
    void Enter(bool isBack) override;
    void ReEnter() override { Enter(false); }
    void BeginDay() override;

private:
    Routine CR_BeginDay();
    void Knock();
    Routine CR_Knock();
    void ShowAll();
    void ShowLeague() const;
    void SetDeckInfo() const;
    void AnnounceSeason();
    void ShowBoard(const ResRankingPVPBasic& ranking);

    void OnTabSelected(int32_t index);
    Routine CR_Ranking(bool ofLastSeason);
    void OnTeamEditButtonClicked();
    void OnChallengeButtonClicked();
    Routine CR_Match();
    void OnCoinShopButtonClicked() const;
    void OnRankRewardInfoButtonClicked() const;
    void OnOpenLeagueInfoButtonClicked() const;
    void OnBattleRecordButtonClicked() const { SetActivePopBattleRecord(!popBattleRecord->IsActive()); }
    void OnGetRankRewardButtonClicked() const;

    Ref<Label> txtRemainTime, txtLeagueName, currentScore;
    Ref<Image> imgStartTrophy, imgNextTrophy, imgGrade;
    std::vector<Ref<Label>> txtTargetScores;  // the marks of the way to the next group of leagues
    std::vector<Ref<Image>> imgProgressBars;  // the ways between them
    Ref<CompGUITabGroup> tabGroup;            // this season, the last one
    RankingBoard board;
    Ref<CompGUITeamPreset> compGUITeamPreset;
    Ref<Label> teamPresetName;
    Ref<CompGUITextAnim> teamPresetPower;
    Ref<GameObject> notTheBest;  // while a much stronger team could be made
    Ref<CompGUIPopDeckSettingPVP> deckSettingPopup;
    Ref<GameObject> popLeagueInfo, popBattleRecord;
    Ref<CompGUIScrollPooling> recordList;
    Ref<CompGUIRankingPVPReward> popRankReward;
    Ref<CompGUIRankingPVPCoin> popPVPCoin;
    Ref<CompGUIPop_RankingReward_Receive> popRankRewardReceive;
    RoutineHandle _knock;    // on its way
    bool _hasMatch = false;  // or looks for one

    FIELDS(CompGUIWindow_RankingPVP, txtRemainTime, txtLeagueName, currentScore, imgStartTrophy, imgNextTrophy,
           imgGrade, txtTargetScores, imgProgressBars, tabGroup, board, compGUITeamPreset, teamPresetName,
           teamPresetPower, notTheBest, deckSettingPopup, popLeagueInfo, popBattleRecord, recordList, popRankReward,
           popPVPCoin, popRankRewardReceive);
    ACTIONS(CompGUIWindow_RankingPVP, OnTabSelected, OnTeamEditButtonClicked, OnChallengeButtonClicked,
            OnCoinShopButtonClicked, OnRankRewardInfoButtonClicked, OnOpenLeagueInfoButtonClicked,
            OnBattleRecordButtonClicked, OnGetRankRewardButtonClicked);
};
