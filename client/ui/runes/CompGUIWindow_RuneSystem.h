#pragma once

#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/runes/CompGUIRuneSystemBasic.h"

class Button;
class CompGUIPopRuneSummonResult;
class PopBuyWithRuneTicket;
struct SubTableItem_RuneSummonLevel;

/// The grotto of the runes: a page, and the popups that lie in it. All of them read the player's runes and the levels
/// here, and hear when the festival of summons begins and ends.
class CompGUIWindow_RuneSystem : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::RuneSystem;
    enum class ePage { Main };
    enum class ePopup { Summon, SummonResult, None };

    void ChangePage(ePage page);
    /// The others stay as they are; None hides them all.
    void OpenPopup(ePopup popup);
    Ref<CompGUIPopRuneSummonResult> SummonResult() const;

    bool IsRuneSummonFestivalActive() const { return isRuneSummonFestivalActive; }
    /// Also at each entry.
    Event<bool> OnRuneSummonFestivalStateChanged;

    // In the order of what they need
    std::vector<const SubTableItem_RuneSummonLevel*> runeSummonLevels;
    std::vector<const SubTableItem_RuneMastery*> runeMasteryLevels;

    Ref<PopBuyWithRuneTicket> buyPop;

    void Enter(bool isBack) override;
    void Exit() override;
    void BackWindow() override;

private:
    void ReadLevels();
    void ShowShopButton() const;
    void OnRuneInfoChanged();
    void OnRuneAction(RuneActionType action, ActionPhase phase);
    void TellOfMastery() const;
    void RefreshRuneSummonFestivalState(bool forceNotify);
    Routine CR_WatchRuneSummonFestivalState();
    void OnClickLImitShopBtn();

    std::vector<Ref<CompGUIRuneSystemBasic>> pages, popups;  // by ePage and ePopup
    Ref<Button> shopBtn;

    ePopup currentPopup = ePopup::None;
    bool isRuneSummonFestivalActive = false;

    FIELDS(CompGUIWindow_RuneSystem, buyPop, pages, popups, shopBtn);
    ACTIONS(CompGUIWindow_RuneSystem, OnClickLImitShopBtn);
};
NAMES(CompGUIWindow_RuneSystem::ePage, Main);
NAMES(CompGUIWindow_RuneSystem::ePopup, Summon, SummonResult, None);
