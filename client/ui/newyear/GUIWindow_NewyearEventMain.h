#pragma once

#include "client/data/player/events/SubPlayerData_NewYearInfo.h"
#include "client/ui/framework/CompGUIWindow.h"

class CompGUIStateGroup;
class Image;
class Label;
class RawImage;
class Slider;

/// The lantern festival's square, with a stall for each of its games and one for its pass. Once a season it says how
/// the contest of the sides has ended, and on which side the player stands now.
class GUIWindow_NewyearEventMain : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::NewyearMain;

    /// Whoever has just asked the server says so before opening it.
    static void SetSkipInitialInfoRequestOnce();

    void Enter(bool isBack) override;

    void OnEnable() override;

private:
    void RefreshUI();
    void UpdateTeamSummary(const NewYearTeamBattleInfo* info) const;
    void UpdateBagSummary(const NewYearBagInfo* info) const;
    void UpdateRemainTexts() const;

    Routine RequestNewyearInfo(bool isBack);
    void TryRefreshInfoAfterSettlementEnd();
    Routine CR_EntryPopups(bool isBack);

    Routine OnClickLuckyPouch();
    Routine OnClickTeamBattle();
    Routine OnClickDragonPass();
    void OnClickShop();

    Ref<Label> eventRangeText, seasonText, teamPercentAText, teamPercentBText, teamMyRankText, teamRemainTimeText,
        bagStepText, bagPercentText, bagActionCountText, bagMyRankText, bagRemainTimeText, passRemainTimeText;
    Ref<Slider> teamProgressSlider, bagProgressSlider;
    Ref<Image> teamRestImage;                                                // the other side's share
    Ref<CompGUIStateGroup> myTeamStateGroup, teamStateGroup, bagStateGroup;  // TeamA, TeamB; Ongoing, Settlement
    Ref<RawImage> imgPouch;
    std::vector<std::string> luckyPouchSprites;  // by step

    int64_t _askedAtEnd = 0;  // the latest season end after which it has asked anew
    bool _isAsking = false;
    RoutineHandle _entryPopups;

    FIELDS(GUIWindow_NewyearEventMain, eventRangeText, seasonText, teamPercentAText, teamPercentBText, teamMyRankText,
           teamRemainTimeText, bagStepText, bagPercentText, bagActionCountText, bagMyRankText, bagRemainTimeText,
           passRemainTimeText, teamProgressSlider, bagProgressSlider, teamRestImage, myTeamStateGroup, teamStateGroup,
           bagStateGroup, imgPouch, luckyPouchSprites);
    ACTIONS(GUIWindow_NewyearEventMain, OnClickLuckyPouch, OnClickTeamBattle, OnClickDragonPass, OnClickShop);
};
