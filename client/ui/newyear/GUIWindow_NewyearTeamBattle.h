#pragma once

#include "client/data/player/events/SubPlayerData_NewYearInfo.h"
#include "client/ui/framework/CompGUIWindow.h"

class CompGUIScrollPooling;
class CompGUIStateGroup;
class CompGUIUserProfileItem;
class CompGUI_Item;
class Image;
class Label;
class Slider;

/// The contest of the lantern festival's two sides: who shines brighter, what each may expect, and the rankings.
class GUIWindow_NewyearTeamBattle : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::NewyearTeamBattle;

    void Enter(bool isBack) override;

    void OnEnable() override;

private:
    /// The widgets of one side.
    struct Side {
        Ref<Label> percentText, scoreText, mvpScoreText;
        Ref<CompGUIStateGroup> stateGroup, resultStateGroup;  // My, Enemy; Win, Loose
        Ref<CompGUI_Item> rewardItem;
        Ref<CompGUIUserProfileItem> mvpProfile;
        Ref<CompGUIScrollPooling> scrollPooling;
        FIELDS(Side, percentText, scoreText, mvpScoreText, stateGroup, resultStateGroup, rewardItem, mvpProfile,
               scrollPooling);
    };

    void RefreshUI();
    void ShowSide(const Side& side, NewYearTeamType team, const NewYearTeamBattleInfo* info) const;
    static void ShowReward(const Side& side, bool hasWon);
    static void ShowMvp(const Side& side, const std::vector<NewYearRankerInfo>& rankers,
                        const NewYearTeamBattleInfo* info);
    void UpdateRemainTime() const;
    Routine Co_ScrollToMyRank();

    Side teamA, teamB;
    Ref<Label> remainTimeText;
    Ref<Slider> teamProgressSlider;  // the first side's share
    Ref<Image> teamRestImage;        // the other's

    bool hasScrolledToMyRank = false;

    FIELDS(GUIWindow_NewyearTeamBattle, teamA, teamB, remainTimeText, teamProgressSlider, teamRestImage);
};
