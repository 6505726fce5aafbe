#pragma once

#include "client/ui/duel/TamerBattleState.h"

class Button;
class CompElementGroup;
class JShow3DPrefab;
class Label;
class TamerBattleUserProfile;

/// Where a keeper looks for a rival, and sees what the day's wins have brought him.
class TamerBattleMatching : public Component {
public:
    std::shared_ptr<BackLock> backLock;

    void SetData(ResTamerBattleInfo resData, OnTamerBattleState onChangeState);
    void Refresh(const ResTamerBattleInfo& resData);
    void SetReward(int32_t todayYouWin);
    void SetMatchingBtn(bool isOn);
    /// Leaves the queue, and then goes on.
    void OnClose(Callback<> onClosed);

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnPause(bool isPaused) override;

private:
    Routine OnClickMatch();
    Routine CR_AskAgain();
    Routine OnClickCancel();
    void OnJoin(const Network::Socket::ResTamerBattleJoin& packet);
    void OnLeaveResult(const Network::Socket::ResTamerBattleLeaveResult&) {}
    void OnDailyChanged() { StartRoutine(CR_BeginDay()); }
    Routine CR_BeginDay();
    void ShowRemainTime() const;
    void LeaveQueue();

    Ref<TamerBattleUserProfile> profileItem;
    Ref<JShow3DPrefab> modelPrefab;
    Ref<Label> txtNextRewardWinConut, txtRemainTime;
    Ref<CompElementGroup> elementGroup;
    Ref<Button> btnMatching, btnCancelMatching;
    Ref<GameObject> goMatchNoti;  // he is being searched for

    ResTamerBattleInfo resTamerBattleInfo;
    OnTamerBattleState _onChangeState;
    bool isMatching = false;  // from the queue until the game that it leads to has ended
    bool isCancleMatchingApplicatinPause = false;
    bool _isEntering = false, _isLeaving = false;  // until the server has answered
    RoutineHandle _search;

    FIELDS(TamerBattleMatching, profileItem, modelPrefab, txtNextRewardWinConut, txtRemainTime, elementGroup,
           btnMatching, btnCancelMatching, goMatchNoti);
    ACTIONS(TamerBattleMatching, OnClickMatch, OnClickCancel);
};
