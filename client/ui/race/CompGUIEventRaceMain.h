#pragma once

#include "client/ui/race/CompGUIWindow_EventRace.h"

class CompGUIScrollPooling;
class EventRaceMainRankItem;
class Label;

/// Where a visit to the derby begins: which race is next, until when its runners can be backed, and the ranking.
class CompGUIEventRaceMain : public CompGUIEventRaceBasic {
public:
    void Open(const std::any& param) override;

private:
    Routine OnReady();
    Routine OnBefore();
    void OnReward() { manager->OpenPopup(CompGUIWindow_EventRace::ePopup::Reward); }
    void OnRoundInfo() { manager->OpenPopup(CompGUIWindow_EventRace::ePopup::Schedule); }
    void RefreshTimer();

    Ref<Label> txtCycle, txtRemainTime, txtStartTime;
    Ref<CompGUIScrollPooling> scrollPooling;
    Ref<EventRaceMainRankItem> myRankingItem;
    RoutineHandle remainTimer;

    FIELDS(CompGUIEventRaceMain, txtCycle, txtRemainTime, txtStartTime, scrollPooling, myRankingItem);
    ACTIONS(CompGUIEventRaceMain, OnReady, OnBefore, OnReward, OnRoundInfo);
};
