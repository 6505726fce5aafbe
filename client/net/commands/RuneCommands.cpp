/*
 * Puts the rune answers into SubPlayerData_RuneInfo. Nearly all overloads go through Apply, which
 * runs their changes inside one update of the store and then announces the action as received.
 * Missing parts are skipped, but the announcement still comes, so whoever waits for the request is
 * not left hanging.
 */
#include "client/net/commands/RuneCommands.h"

#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"

namespace {

/// Tells the changes as one, and then the end of the request.
void Apply(PlayerData& player, RuneActionType type, const auto& change) {
    auto& runes = player.Get<SubPlayerData_RuneInfo>();
    // The change works on the same store that is notified next. The lambdas capture the answer by
    // reference, so they must run before the executor returns and must not be kept.
    runes.InOneUpdate([&] { change(runes); });
    runes.NotifyRuneAction(type, ActionPhase::AfterReceive);
}

}  // namespace

void RequestExecutor_Rune(PlayerData& player, const ReqCommon&, const ResRuneMainInfo& answer) {
    Apply(player, RuneActionType::MainInfo, [&](SubPlayerData_RuneInfo& runes) {
        if (answer.info) runes.Apply_RuneMainInfo(*answer.info);
    });
}

void RequestExecutor_Rune(PlayerData& player, const ReqCommon&, const ResRuneDetailInfo& answer) {
    Apply(player, RuneActionType::DetailInfo, [&](SubPlayerData_RuneInfo& runes) {
        // Three independent parts: any of them may be missing without holding up the others, and
        // listeners get them as one change.
        if (answer.masteryInfo) runes.Apply_MasteryInfo(*answer.masteryInfo);
        if (answer.runeItemInfo) runes.Apply_RuneItemInfo(*answer.runeItemInfo);
        if (answer.runeSlotInfo) runes.Apply_RuneSlotInfo(*answer.runeSlotInfo);
    });
}

void RequestExecutor_Rune(PlayerData& player, const ReqCommon&, const ResRuneMasteryInfo& answer) {
    Apply(player, RuneActionType::MasteryInfo, [&](SubPlayerData_RuneInfo& runes) {
        if (answer.masteryInfo) runes.Apply_MasteryInfo(*answer.masteryInfo);
    });
}

// Also takes a ResRuneSummon, which derives from ResRuneSummonInfo and has no overload of its own.
void RequestExecutor_Rune(PlayerData& player, const ReqCommon&, const ResRuneSummonInfo& answer) {
    Apply(player, RuneActionType::Summon, [&](SubPlayerData_RuneInfo& runes) {
        if (answer.summonInfo) runes.Apply_SummonInfo(*answer.summonInfo);
    });
}

void RequestExecutor_Rune(PlayerData& player, const ReqCommon&, const ResRuneEquip& answer) {
    Apply(player, RuneActionType::Equip, [&](SubPlayerData_RuneInfo& runes) {
        if (answer.runeSlotInfo) runes.Apply_RuneSlotInfo(*answer.runeSlotInfo);
    });
}

void RequestExecutor_Rune(PlayerData& player, const ReqCommon&, const ResRuneLevelUp& answer) {
    Apply(player, RuneActionType::LevelUp, [&](SubPlayerData_RuneInfo& runes) {
        // The rune and the mastery change within one update, so listeners don't see the new level
        // beside the old mastery.
        if (answer.runeItemInfo) runes.Apply_RuneItemInfo(*answer.runeItemInfo);
        if (answer.masteryInfo) runes.Apply_MasteryInfo(*answer.masteryInfo);
    });
}

void RequestExecutor_Rune(PlayerData& player, const ReqCommon&, const ResRuneUpgrade& answer) {
    Apply(player, RuneActionType::Upgrade, [&](SubPlayerData_RuneInfo& runes) {
        // Merged runes go through Apply_MergedRunes rather than Apply_RuneItemInfo as in a
        // level-up, although both take the same type; don't swap them.
        if (answer.runeItemInfo) runes.Apply_MergedRunes(*answer.runeItemInfo);
    });
}

void RequestExecutor_Rune(PlayerData& player, const ReqCommon&, const ResRuneUpgradeAll& answer) {
    Apply(player, RuneActionType::UpgradeAll, [&](SubPlayerData_RuneInfo& runes) {
        if (answer.runeItemInfo) runes.Apply_MergedRunes(*answer.runeItemInfo);
    });
}

void RequestExecutor_Rune(PlayerData& player, const ReqCommon&, const ResRuneSummonLevelReward&) {
    // The answer has nothing of its own to store, so no update is opened and only the end of the
    // request is told. Rewards in the common part are not handled here.
    player.Get<SubPlayerData_RuneInfo>().NotifyRuneAction(RuneActionType::SummonLevelReward, ActionPhase::AfterReceive);
}
