#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/goods/Asset.h"

enum class RunClientAction_ResultType {
    None,
    Success,
    Action_Count_is_Zero,
    TableVersion_Mismatch,
    CriticalError_Action_List_SerialNumber_is_not_Sequential,
    CriticalError_Action_is_Missing_and_not_Sequential,
    CriticalError_Action_Time,
    CriticalError_Action_Run,
    CriticalError_PlayerDataStringCompareError
};
NAMES(RunClientAction_ResultType, None, Success, Action_Count_is_Zero, TableVersion_Mismatch,
      CriticalError_Action_List_SerialNumber_is_not_Sequential, CriticalError_Action_is_Missing_and_not_Sequential,
      CriticalError_Action_Time, CriticalError_Action_Run, CriticalError_PlayerDataStringCompareError);

/// How far a replay has come. A number is -1 for no action.
struct RunClientActionResultInfo {
    bool isClientActionRun_InServer = false;
    RunClientAction_ResultType resultType = RunClientAction_ResultType::None;
    ActionResultType actionResultType = ActionResultType::Success;
    std::string runErrorActionType, runErrorActionMessage;
    int64_t currentSerialNumber = -1, startedSerialNumber = -1, lastSuccessSerialNumber = -1;
    std::string neededTableVersion;
};

/// Numbers, runs and replays the player's actions, and keeps their history.
class SubPlayerData_Action : public SubPlayerData {
public:
    enum class ActionLogType { Action, Shop };

    struct ActionCountGroup {
        OrderedMap<std::string, int64_t> countDic;  // by the name of the action's class
        FIELDS(ActionCountGroup, countDic);
    };

    /// A line of the history. It holds ids in place of words, so that it can be shown in any language.
    struct ActionLogInfo {
        ActionLogType actionLogType = ActionLogType::Action;
        DateTime utcTime;
        std::string log;
        FIELDS(ActionLogInfo, actionLogType, utcTime, log);
    };

    void SetInitialData() override;

    ActionResultType Run(ActionItem& action, DateTime utc);
    /// After an action that has not succeeded.
    void RestoreLastRun();
    DateTime LastActionRun_LocalTime() const { return playerData->ToLocalTime(lastActionRun_UtcTime); }
    bool IsWaitingResponse() const { return _isWaitingResponse && !isAcionSimulating; }
    void SetIsWaitingResponse(bool isWaiting) { _isWaitingResponse = isWaiting; }

    void Apply_AddActionCount(const ActionItem& action) { ++actionCountInfo.countDic[action.ActionTypeName()]; }
    /// Drops the lines that are fourteen days older than this one, or more.
    void Apply_ActionLog(ActionLogType type, DateTime utc, std::string log);
    /// Drops all results, whatever the number.
    void Remove_ActionItem_byActionSerialNumber(int64_t) { actionItemResult_List.clear(); }

    // Replays, of actions that carry their own numbers and times

    /// Runs those after the last recorded one, up to the first that fails. It records none of them.
    RunClientActionResultInfo Run_ActionList(const ActionList& actions);
    static bool Check_ActionNumberIsSequential(const ActionList& actions);
    /// One action for each number, the first that has it, in their order. None when a number is missing.
    static std::optional<ActionList> Merge_ActionLists(std::span<const ActionList> lists);

    // The lines of the history

    static std::string StrId_ForActionLog(std::string_view strId);
    /// "[strId:Title] : [strId:Gold] x5, [strId:Gem] x1"
    static std::string Create_ActionLogForAsset(std::string_view titleStrId, const AssetList& assets);
    static std::string Create_ActionLogForAsset(std::string_view titleStrId, const Asset& asset);
    /// In words, and in one line.
    static std::string Replace_StrId_ForActionLog(const Table& table, std::string_view log);
    static std::string Get_ActionLogString(const Table& table, const ActionLogInfo& info, int32_t utcOffsetMin);

    int64_t lastActionSerialNumber = 0;
    DateTime lastActionRun_UtcTime;
    std::string lastActionRun_Name;
    int32_t lastActionFrameCount = 0;
    std::vector<ActionLogInfo> actionLogInfo_List;  // oldest first
    ActionCountGroup actionCountInfo;
    ActionList actionItemResult_List;
    std::optional<DateTime> prevLastActionRun_UtcTime;  // these two are what RestoreLastRun puts back
    std::optional<std::string> prevLastActionRun_Name;
    bool isActionRunning = false;
    bool check_isUpdatedFarthestStage = false;
    bool isAcionSimulating = false;  // during a replay

private:
    RunClientAction_ResultType Replay(const ActionList& actions, RunClientActionResultInfo& result);

    bool _isWaitingResponse = false;
    FIELDS(SubPlayerData_Action, lastActionSerialNumber, lastActionRun_UtcTime, lastActionRun_Name,
           lastActionFrameCount, actionLogInfo_List, actionCountInfo);
};
NAMES(SubPlayerData_Action::ActionLogType, Action, Shop);
