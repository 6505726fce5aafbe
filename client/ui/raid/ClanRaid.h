#pragma once

#include "client/ui/framework/Screen.h"
#include "client/ui/raid/ClanRaidUICommonUtil.h"

class CompGUIStateGroup;
class CompGUITeamPreset;
class DataTeamPreset;

/// The clan's raid in its hall: the bosses of the season, how the player and his clan stand, his two teams, and the way
/// into the fight.
class ClanRaid : public Component {
public:
    /// What was seen of a settlement stays in view until the server is asked again.
    void ResetSettlementPin() { _settlementPinned = false; }

    void OnEnable() override;

private:
    void OnClanRaidInfoChanged() const;
    void RefreshTeams() const;
    void RefreshTimeUi();

    void OnClickedOpenDeckPopup(int32_t index);
    void OnGameStartButtonClicked();
    static Routine CR_Begin();
    void OnClickScore() const;
    void OnClickRanking() const;

    // How to fight, on two pages
    void ShowInfoPage(int32_t page) const;
    void OnClickInfoOpen() const;
    void OnClickInfoClose() const { Hide(info_obj); }
    void OnClickInfoLeft() const { ShowInfoPage(0); }
    void OnClickInfoRight() const { ShowInfoPage(1); }

    std::vector<Ref<CompGUITeamPreset>> compGUITeamPreset;  // A, B
    Ref<Label> teamPowerText, remainTimeText, SettlementTimeText;
    Ref<GameObject> timeGroup_obj, settlement_obj;  // while it runs; while its results are counted
    ClanRaidStanding my, clan;
    Ref<Label> myBestScoreText, fightsText;
    std::vector<Ref<GameObject>> bossInfos, recommendDragonInfos;  // by the stage of the season
    Ref<GameObject> info_obj;
    Ref<CompGUIStateGroup> infoStateGroup;  // Page0, Page1
    Ref<Button> btnInfoLeft, btnInfoRight;

    bool _settlementPinned = false;

    FIELDS(ClanRaid, compGUITeamPreset, teamPowerText, remainTimeText, SettlementTimeText, timeGroup_obj,
           settlement_obj, my, clan, myBestScoreText, fightsText, bossInfos, recommendDragonInfos, info_obj,
           infoStateGroup, btnInfoLeft, btnInfoRight);
    ACTIONS(ClanRaid, OnClickedOpenDeckPopup, OnGameStartButtonClicked, OnClickScore, OnClickRanking, OnClickInfoOpen,
            OnClickInfoClose, OnClickInfoLeft, OnClickInfoRight);
};
