#pragma once

#include <any>

#include "client/net/commands/RaceCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

class CompGUIAssetItem;
class CompGUIWindow_EventRace;

/// The base of the derby's pages and popups.
class CompGUIEventRaceBasic : public Component {
public:
    virtual void Init(CompGUIWindow_EventRace& window) { manager = window; }
    /// With what its opener hands over; one that it doesn't know changes nothing.
    virtual void Open(const std::any& /*param*/) {}

protected:
    Ref<CompGUIWindow_EventRace> manager;

    FIELDS(CompGUIEventRaceBasic);
};

/// The hatchling derby: players back one of five runners with their coins, and watch the race an hour later.
class CompGUIWindow_EventRace : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::EventRace;
    static constexpr int32_t kFirstRacer = 10000;  // who runs in the first lane; the others follow
    static constexpr size_t kLanes = 5;

    enum class ePage { Main, Play, Result, Review, Select };
    enum class ePopup { Schedule, Reward, Betting, None };

    void Set(ResEventRaceInfo info);
    void ChangePage(ePage page, const std::any& param = {});
    /// None closes them all.
    void OpenPopup(ePopup popup, const std::any& param = {});

    ResEventRaceInfo eventInfo;
    std::optional<ResEventRaceHistoryInfo> historyInfo;  // of this round

    static std::string NameOf(int32_t racer);
    static int64_t PointsOfWin(int32_t coins);

    void OnAwake() override;
    void Enter(bool isBack) override;
    void Exit() override;
    void BackWindow() override;

private:
    void OnClosePopup() { OpenPopup(ePopup::None); }

    std::vector<Ref<CompGUIEventRaceBasic>> racePages, popups;  // by ePage and ePopup
    Ref<CompGUIAssetItem> raceCoin;
    Ref<GameObject> title;
    ePage currentPage = ePage::Main;
    ePopup currentPopup = ePopup::None;

    FIELDS(CompGUIWindow_EventRace, racePages, popups, raceCoin, title);
    ACTIONS(CompGUIWindow_EventRace, OnClosePopup);
};
