#pragma once

#include "client/data/tables/events/SubTable_RacePlay.h"
#include "client/ui/race/CompGUIWindow_EventRace.h"

class CompGUIStateGroup;
class Image;
class Label;
class QVAnimationUI;

/// The live place of a runner, which glides to its slot.
class EventRacePlayRankItem : public Component {
public:
    void Init(bool isMe, std::string name);
    /// `fixedUpdate` puts it there at once.
    void SetRank(int32_t ranking, Ref<GameObject> slot, bool fixedUpdate);

    void OnFrame() override;

private:
    Ref<Label> rankText, nameText;
    Ref<CompGUIStateGroup> stateGroup;  // me, other
    int32_t currentRank = 0;
    Ref<GameObject> targetRt;

    FIELDS(EventRacePlayRankItem, rankText, nameText, stateGroup);
};

/// A race that has been run, from the countdown to the finish. The server's record says who came in when.
class CompGUIEventRacePlay : public CompGUIEventRaceBasic {
public:
    /// How a runner gets on: the share of the way that he has gone after each fifth of his time.
    struct MotionCurve {
        float first = 0.2f, second = 0.4f, third = 0.6f, fourth = 0.8f;
        float Evaluate(float time) const;
        FIELDS(MotionCurve, first, second, third, fourth);
    };
    /// A lane.
    struct DataRace {
        Ref<QVAnimationUI> racer;
        Ref<EventRacePlayRankItem> ui;
        RaceRankingInfo info;
        FIELDS(DataRace, racer, ui);
    };

    void Open(const std::any& param) override;
    void OnFrame() override;

private:
    bool FillLanes();
    void OnClickComplete();
    void OnClickSkip() { isSkip = true; }
    Routine Go();
    Routine CountDown();
    void UpdatRacer(DataRace& lane, float time);
    void UpdateRankingUI(bool fixedUpdate);

    std::vector<MotionCurve> curveList;
    Ref<Label> countDownText;
    Ref<GameObject> goObj, finishObj, beginPos, finishPos, completeButton;
    Ref<GameObject> skipButton;  // there while they run
    std::vector<Ref<GameObject>> rankingUIPos, selectRacer;
    std::vector<DataRace> raceInfoList;
    EventRaceHistoryDetail history;
    std::vector<Ref<QVAnimationUI>> rankingList;  // who is home, the first one first
    float updateTime = 0;
    bool isSkip = false;  // he doesn't wait for the last of them
    RoutineHandle gameCoroutine;

    FIELDS(CompGUIEventRacePlay, curveList, countDownText, goObj, finishObj, beginPos, finishPos, completeButton,
           skipButton, rankingUIPos, selectRacer, raceInfoList);
    ACTIONS(CompGUIEventRacePlay, OnClickComplete, OnClickSkip);
};
