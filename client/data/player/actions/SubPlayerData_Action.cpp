/*
 * Runs a player's actions one at a time or replays a numbered list, and writes and reads the lines
 * of the history. A single action gets its player and time from Init and is then started. A replay
 * first checks the numbers, then skips what lastActionSerialNumber covers, and stops at the first
 * action that is out of time or fails. History lines keep markers with ids, which are turned into
 * words from a table only when the line is shown.
 */
#include "client/data/player/actions/SubPlayerData_Action.h"

#include <algorithm>

#include "client/DOduradira/Util/Extensions/DictionaryExtension.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

STORE(SubPlayerData_Action);

namespace {

// In ticks, to match TimeSpan. A line that is exactly this old is already dropped.
constexpr TimeSpan kLogLife = TimeSpan::FromTicks(14 * TimeSpan::kTicksPerDay);
// Written by StrId_ForActionLog and searched for by Replace_StrId_ForActionLog. Stored lines
// contain it, so a changed text would leave the old lines untranslated.
constexpr std::string_view kStrIdStart = "[strId:";

std::string NameAndCount(const Asset& asset) {
    const std::string name = SubPlayerData_Action::StrId_ForActionLog(asset.SubTableItem().strId_Name);
    const AssetCountable* amount = AsCountable(&asset);
    // An asset that can't be counted gives a null amount and is shown by its name alone, without "
    // x".
    return amount ? name + " x" + amount->Count().ToString() : name;
}

/// Holds a flag up as long as it lives.
struct Raised {
    // The assignment yields the flag itself, so one expression both sets it and binds the
    // reference.
    explicit Raised(bool& raised) : flag(raised = true) {}
    // Lowers the flag on every way out of the scope, early returns included. It sets false and not
    // the earlier value, so two of these on one flag must not be nested.
    ~Raised() { flag = false; }
    bool& flag;
};

}  // namespace

void SubPlayerData_Action::SetInitialData() {
    actionItemResult_List.clear();
    // Starting from the creation time means that a replay refuses an action dated before the
    // player existed.
    lastActionRun_UtcTime = playerData->createdDateTime;
    lastActionRun_Name.clear();
}

ActionResultType SubPlayerData_Action::Run(ActionItem& action, DateTime utc) {
    action.Init(*playerData, utc);
    return action.SystemRun();
}

// Puts back only what was saved: an empty optional leaves the current value as it is. The saved
// values are not cleared, so a second call gives the same state.
void SubPlayerData_Action::RestoreLastRun() {
    if (prevLastActionRun_UtcTime) lastActionRun_UtcTime = *prevLastActionRun_UtcTime;
    if (prevLastActionRun_Name) lastActionRun_Name = *prevLastActionRun_Name;
    isActionRunning = false;
}

void SubPlayerData_Action::Apply_ActionLog(ActionLogType type, DateTime utc, std::string log) {
    // The age is measured against the new line's time, not the clock. With a new line on day 20,
    // one from day 6 goes and one from day 7 stays. The new line is added afterwards and is not
    // tested.
    std::erase_if(actionLogInfo_List, [&](const ActionLogInfo& line) { return utc - line.utcTime >= kLogLife; });
    actionLogInfo_List.push_back({type, utc, std::move(log)});
}

// Replays

RunClientActionResultInfo SubPlayerData_Action::Run_ActionList(const ActionList& actions) {
    using enum RunClientAction_ResultType;
    // Must come first, because front() on an empty list is undefined.
    if (actions.empty()) return {.resultType = Action_Count_is_Zero};
    // After number 10, a list may start at 11 or lower, since older actions are skipped. A start
    // at 12 means that 11 is lost, and nothing is run.
    if (actions.front()->serialNumber > lastActionSerialNumber + 1)
        return {.resultType = CriticalError_Action_is_Missing_and_not_Sequential};
    if (!Check_ActionNumberIsSequential(actions))
        return {.resultType = CriticalError_Action_List_SerialNumber_is_not_Sequential};

    RunClientActionResultInfo result{.isClientActionRun_InServer = true};
    result.resultType = Replay(actions, result);
    return result;
}

RunClientAction_ResultType SubPlayerData_Action::Replay(const ActionList& actions, RunClientActionResultInfo& result) {
    const Raised simulating(isAcionSimulating);
    for (const std::shared_ptr<ActionItem>& action : actions) {
        // Already recorded, so running it again would apply it twice. If the whole list is
        // skipped, the answer is Success and the numbers in the result stay -1.
        if (action->serialNumber <= lastActionSerialNumber) continue;
        action->Contract(*playerData);
        result.currentSerialNumber = action->serialNumber;
        // Set once, so it keeps the first action that was not skipped, while currentSerialNumber
        // moves on and names the failing one after an error.
        if (result.startedSerialNumber == -1) result.startedSerialNumber = action->serialNumber;

        // Time may stand still but not run backwards: an action with the same time as the last run
        // passes.
        if (lastActionRun_UtcTime > action->actionDateTime) {
            result.runErrorActionType = action->ActionTypeName();
            result.runErrorActionMessage = Format(
                "diff:{0}, lastActionRun_Name:{1},  lastActionRun_UtcTime:{2}, p_ActionItem_List[i].actionDateTime:{3}",
                {(lastActionRun_UtcTime - action->actionDateTime).TotalSeconds(), lastActionRun_Name,
                 lastActionRun_UtcTime, action->actionDateTime});
            return RunClientAction_ResultType::CriticalError_Action_Time;
        }
        if (action->SystemRun() != ActionResultType::Success) {
            result.runErrorActionType = action->ActionTypeName();
            result.actionResultType = action->actionResultType;
            return RunClientAction_ResultType::CriticalError_Action_Run;
        }
        // Reached only after a success, so on a failure at 13 this still says 12.
        result.lastSuccessSerialNumber = action->serialNumber;
    }
    return RunClientAction_ResultType::Success;
}

bool SubPlayerData_Action::Check_ActionNumberIsSequential(const ActionList& actions) {
    const auto isGap = [](const auto& one, const auto& next) { return next->serialNumber != one->serialNumber + 1; };
    // Looks for the first neighbours that don't differ by exactly one, so a repeated number counts
    // as a gap too. Lists of none or one pass.
    return std::ranges::adjacent_find(actions, isGap) == actions.end();
}

std::optional<ActionList> SubPlayerData_Action::Merge_ActionLists(std::span<const ActionList> lists) {
    OrderedMap<int64_t, std::shared_ptr<ActionItem>> byNumber;
    for (const ActionList& list : lists) {
        // Add keeps the entry that is there, so for a number in two lists the earlier list wins.
        for (const std::shared_ptr<ActionItem>& action : list) byNumber.Add(action->serialNumber, action);
    }
    ActionList merged;
    ToList(byNumber, merged);
    // The lists may come in any order, and the check below compares neighbours. {4, 5} and {3, 4}
    // give 3, 4, 5, while {3} and {5} give none. No lists at all give an empty list, not none.
    std::ranges::sort(merged, {}, &ActionItem::serialNumber);
    if (!Check_ActionNumberIsSequential(merged)) return std::nullopt;
    return merged;
}

// The lines of the history

std::string SubPlayerData_Action::StrId_ForActionLog(std::string_view strId) {
    return Format("{0}{1}]", {kStrIdStart, strId});
}

std::string SubPlayerData_Action::Create_ActionLogForAsset(std::string_view titleStrId, const AssetList& assets) {
    std::vector<std::string> entries;
    for (const std::shared_ptr<Asset>& asset : assets) {
        // Null entries are left out, so they leave no stray comma.
        if (asset) entries.push_back(NameAndCount(*asset));
    }
    return StrId_ForActionLog(titleStrId) + " : " + Join(entries, ", ");
}

std::string SubPlayerData_Action::Create_ActionLogForAsset(std::string_view titleStrId, const Asset& asset) {
    return StrId_ForActionLog(titleStrId) + " : " + NameAndCount(asset);
}

std::string SubPlayerData_Action::Replace_StrId_ForActionLog(const Table& table, std::string_view log) {
    std::string words;
    while (true) {
        const size_t start = log.find(kStrIdStart);
        // When no marker is left, start is npos, this search then finds nothing either, and the
        // one test below ends the loop. A marker without its bracket ends it too and stays in the
        // text as it is.
        const size_t end = log.find(']', start);
        if (end == std::string_view::npos) break;
        const size_t idStart = start + kStrIdStart.size();
        // Takes the text before the marker and then the word for its id, or "..." when the table
        // has none. "[strId:Gold] x5" becomes the word for Gold followed by " x5".
        words.append(log, 0, start).append(table.Get_StringOr(log.substr(idStart, end - idStart), "..."));
        log.remove_prefix(end + 1);
    }
    // Line breaks are replaced last, so those that came in with the table's words go as well.
    return ReplaceAll(words.append(log), "\n", " ");
}

std::string SubPlayerData_Action::Get_ActionLogString(const Table& table, const ActionLogInfo& info,
                                                      int32_t utcOffsetMin) {
    const DateTime local = TimeUtil::ToLocalTime_ByUtcOffsetMin(info.utcTime, utcOffsetMin);
    return Format("[{0}] {1}", {local.ToString("MM/dd hh:mm"), Replace_StrId_ForActionLog(table, info.log)});
}
