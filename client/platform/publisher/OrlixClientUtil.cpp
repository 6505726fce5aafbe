/*
 * Builds flat JSON records about play and hands them to the analytics SDK, and asks the SDK
 * whether the player is banned. Each sender fills a fixed set of keys and goes through SendLog,
 * except the one for battles, whose number of keys depends on the team. The category tells the
 * records apart, though two senders share one. What the SDK says to a log is not read; only the
 * blacklist check takes an answer, in a callback.
 */
#include "client/platform/publisher/OrlixClientUtil.h"

#include "client/DOduradira/JKernel.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/sdk/Analytics.h"
#include "engine/base/Log.h"

// The pairs live only until the caller's statement ends, so the tree is made and passed on here
// and the list is not kept.
static void SendLog(std::initializer_list<std::pair<std::string_view, JsonTree>> record) {
    Analytics::sendAnalyticsLog(JsonTree::Object(record));
}

void OrlixClientUtil::CheckBlackList() {
    // Before the SDK's set-up is marked as done, the call returns without asking and without a
    // trace. It does not repeat itself later, so the caller has to come again.
    if (!JMarketPlatform::Lasting().isOrlixInitDone) return;
    AuthV4::checkBlacklist(true, [](const ResultAPI& result, const auto& /*notices*/) {
        // A failure alone does not end the game: the result must also ask for the exit. An error
        // without needExit changes nothing here.
        if (!result.isSuccess() && result.needExit()) JKernel::Instance()->GameQuit();
    });
}

// The number goes under tutorialid and the text under tutorialname, although the parameter for the
// text is called tutorialId.
void OrlixClientUtil::SendLogTutorial(int64_t playerUid, int64_t playerLevel, int64_t tutorialNum,
                                      std::string_view tutorialId) {
    SendLog({{"category", "ruko_tutorial_log"},
             {"serveruid", playerUid},
             {"level", playerLevel},
             {"tutorialid", tutorialNum},
             {"tutorialname", tutorialId}});
}

// The header's other names for this record are pointers to this one function, so a change to its
// keys changes them all.
void OrlixClientUtil::SendGSLogTutorial(int64_t playerUid, int64_t playerLevel, int64_t modeId,
                                        std::string_view modeName, int64_t subModeId, std::string_view subModeName) {
    SendLog({{"category", "velstra_tutorial2_log"},
             {"serveruid", playerUid},
             {"level", playerLevel},
             {"modeid", modeId},
             {"modename", modeName},
             {"submodeid", subModeId},
             {"submodename", subModeName}});
}

void OrlixClientUtil::SendLogBattleEnd(const BattleEnd& battle) {
    JsonTree record = JsonTree::Object({{"category", "velstra_client_score_log"},
                                        {"accountid", battle.accountid},
                                        {"level", battle.level},
                                        {"modeid", battle.modeid},
                                        {"modename", battle.modename},
                                        {"submodeid", battle.submodeid},
                                        {"submodename", battle.submodename},
                                        {"gradeid", battle.gradeid},
                                        {"gradename", battle.gradename},
                                        {"score", battle.score},
                                        {"speed", battle.speed}});
    // Each place in the team has a key of its own, counted from 0: three ids give charId0, charId1
    // and charId2, and an empty team adds none.
    for (size_t i = 0; i < battle.teamPresetEvolsetIdArray.size(); ++i)
        record.Set("charId" + std::to_string(i), battle.teamPresetEvolsetIdArray[i]);
    Analytics::sendAnalyticsLog(record);
}

void OrlixClientUtil::SendLogCombineChar(int64_t uid, std::string_view clientVersion, std::string_view tableVersion,
                                         std::string_view costCharId0, std::string_view costCharId1,
                                         std::string_view addCharId) {
    SendLog({{"category", "tessivel_dragon_compose_log"},
             {"accountId", uid},
             {"clientVersion", clientVersion},
             {"tableVersion", tableVersion},
             {"costCharId0", costCharId0},
             {"costCharId1", costCharId1},
             {"addCharId", addCharId}});
}

// Shares its category with SendLogAsset but fills fewer keys. The set's id goes under assetName
// and the count under amountVar, as there, while channelUid and evolutionSetNum occur only here.
void OrlixClientUtil::SendLogAddChar(int64_t orlixPlayerId, int64_t uid, int64_t evolSetNum, std::string_view evolSetId,
                                     int64_t addCount) {
    SendLog({{"category", "tessivel_asset_var_log"},
             {"channelUid", orlixPlayerId},
             {"accountId", uid},
             {"evolutionSetNum", evolSetNum},
             {"assetName", evolSetId},
             {"amountVar", addCount}});
}

// The amounts are sent as the caller has worked them out: with 100 before and 30 spent, prev is
// 100, var is -30 and curr is 70. The total has keys such as amountPrev, the free and paid parts
// such as amount_free_prev.
void OrlixClientUtil::SendLogAsset(const AssetChange& change) {
    SendLog({{"category", "tessivel_asset_var_log"},
             {"accountId", change.accountId},
             {"accountLevel", change.accountLevel},
             {"actionId", change.actionId},
             {"actionName", change.actionName},
             {"itemId", change.itemId},
             {"itemName", change.itemName},
             {"item2Id", 0},
             {"item2Name", ""},
             {"assetId", change.assetId},
             {"assetName", change.assetName},
             {"realCount", change.realCount},
             {"amountPrev", change.amount.prev},
             {"amountVar", change.amount.var},
             {"amountCurr", change.amount.curr},
             {"amount_free_prev", change.free.prev},
             {"amount_free_var", change.free.var},
             {"amount_free_curr", change.free.curr},
             {"amount_paid_prev", change.paid.prev},
             {"amount_paid_var", change.paid.var},
             {"amount_paid_curr", change.paid.curr},
             {"isEmulator", 0}});
}

void OrlixClientUtil::SendLogOrlixAdWatchLog(bool isFake, std::string_view eventType, std::string_view adPlacement) {
    SendLog({{"category", "orlix_ad_watch_log"},
             {"isFake", isFake},
             {"eventType", eventType},
             {"adPlacement", adPlacement}});
}

void InviteShare::Share(std::string_view) { Log::Info("[InviteShare] iOS runtime only."); }
