#pragma once

#include "client/ui/race/CompGUIWindow_EventRace.h"
#include "engine/layout/LayoutRole.h"

class CompGUIScrollPooling;
class CompGUIStateGroup;
class Image;
class Label;
class QVAnimationUI;

/// A place of the race, with its runner on the podium.
class EventRaceResultRankItem : public Component {
public:
    void Set(int32_t id, int32_t ranking, int32_t battingCnt, Ref<QVAnimationUI> racer, bool isMe);

private:
    Ref<Label> rankText, nameText, battingCntText, rewardCount_1;
    Ref<Image> rewardIcon_1;
    Ref<GameObject> isMyObj, spineRoot;

    FIELDS(EventRaceResultRankItem, rankText, nameText, battingCntText, rewardCount_1, rewardIcon_1, isMyObj,
           spineRoot);
};

/// Who came in when, and what the player's runner has won him.
class CompGUIEventRaceResult : public CompGUIEventRaceBasic, public HasLayoutRole {
public:
    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }
    void Open(const std::any& param) override;

private:
    void OnClickOk() { manager->ChangePage(CompGUIWindow_EventRace::ePage::Main); }
    void ShowOwnResult(const EventRaceHistoryDetail& history);

    std::vector<Ref<QVAnimationUI>> racerUIAnim;             // by lane
    std::vector<Ref<EventRaceResultRankItem>> rankingItems;  // by place
    Ref<Label> myRankingText, myBattingUserText, myBattingMaxUserText, myBattingCoinText, myPointText;
    Ref<GameObject> firework_eff;

    FIELDS(CompGUIEventRaceResult, racerUIAnim, rankingItems, myRankingText, myBattingUserText, myBattingMaxUserText,
           myBattingCoinText, myPointText, firework_eff);
    ACTIONS(CompGUIEventRaceResult, OnClickOk);
};

/// A past race, which can be watched again.
class EventRaceReviewItem : public Component {
public:
    struct RankInfo {
        Ref<Label> rankText, nameText;
        Ref<CompGUIStateGroup> stateGroup;  // me, other
        FIELDS(RankInfo, rankText, nameText, stateGroup);
    };

    void Set(EventRaceHistoryDetail shown, int32_t cycle, Callback<EventRaceHistoryDetail> onClickItem);

private:
    void OnClickReplay() { onClickFunc(history); }

    Ref<Label> cicleText;
    std::vector<RankInfo> rankingList;  // by place
    EventRaceHistoryDetail history;
    Callback<EventRaceHistoryDetail> onClickFunc;

    FIELDS(EventRaceReviewItem, cicleText, rankingList);
    ACTIONS(EventRaceReviewItem, OnClickReplay);
};

/// The races of the day.
class CompGUIEventRaceReview : public CompGUIEventRaceBasic {
public:
    void Open(const std::any& param) override;

private:
    void OnClickReplay(EventRaceHistoryDetail history) {
        manager->ChangePage(CompGUIWindow_EventRace::ePage::Play, history);
    }

    Ref<CompGUIScrollPooling> scrollPooling;
    Ref<GameObject> emptyObj;

    FIELDS(CompGUIEventRaceReview, scrollPooling, emptyObj);
};
