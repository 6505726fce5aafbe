/*
 * Declares the messages of three kinds of pass: the dragon pass, the pass of a seasonal event, and
 * the event passes that run side by side. The first two need no pass id, while the last name
 * theirs by passId in each request for a single pass. Only the answers about side-by-side passes
 * have executors here; answers built on ResUpdateBasic also carry the common updates.
 */
#pragma once

#include "client/net/Records.h"

/// As a `type`: each track of a pass, or each kind of its missions.
inline constexpr int32_t kAllOfPass = 99;

// The dragon pass

struct ResDragonPassInfo : ResUpdateBasic {
    // The dragon pass has a single premium track; the event passes below have two, each with its
    // own flag.
    std::vector<int32_t> normalPass, premiumPass;
    int32_t point = 0;
    bool isPremium = false;
    int32_t group = 0;
    int64_t remainTime = 0;
    std::vector<QuestInfo> daily, weekly;
    FIELDS(ResDragonPassInfo, normalPass, premiumPass, point, isPremium, group, remainTime, daily, weekly);
};

struct ReqDragonPassReward : ReqCommon {
    // kAllOfPass as the type stands for each track instead of a single one.
    int32_t idx = 0, type = 0;
    FIELDS(ReqDragonPassReward, idx, type);
};

struct ReqDragonPassMissionReward : ReqCommon {
    // Here the type picks a kind of mission, not a track; kAllOfPass covers each kind.
    int32_t qid = 0, type = 0;
    FIELDS(ReqDragonPassMissionReward, qid, type);
};

struct ResQuestInfo : ResUpdateBasic {
    int32_t point = 0, group = 0, type = 0;
    std::vector<int32_t> normalPass, premiumPass;
    FIELDS(ResQuestInfo, point, group, type, normalPass, premiumPass);
};

// The pass of a seasonal event

struct PassEventInfo {
    FIELDS(PassEventInfo);
};

// Built on ResBasic, not ResUpdateBasic, so it has none of the common update fields such as assets
// or dragons.
struct ResPassEventInfo : ResBasic {
    std::vector<int32_t> normalPass, premiumPass_1, premiumPass_2;
    int32_t point = 0;
    bool isPremium_1 = false, isPremium_2 = false;
    std::vector<QuestInfo> daily;
    FIELDS(ResPassEventInfo, normalPass, premiumPass_1, premiumPass_2, point, isPremium_1, isPremium_2, daily);
};

struct ReqDragonEventPassUnLock : ReqCommon {
    int32_t type = 0;
    FIELDS(ReqDragonEventPassUnLock, type);
};

struct ResEventQuestInfo : ResUpdateBasic {
    int32_t point = 0, group = 0, type = 0;
    std::vector<int32_t> normalPass, premiumPass_1, premiumPass_2;
    // The dragon pass's ResQuestInfo has no such list; this answer brings the missions along with
    // the tracks.
    std::vector<QuestInfo> questInfo;
    FIELDS(ResEventQuestInfo, point, group, type, normalPass, premiumPass_1, premiumPass_2, questInfo);
};

// The event passes that run side by side

struct ResMultiEventPassList : ResBasic {
    // Optional around the vector, so that a missing list can be told from an empty one; the
    // executor applies only a list that is present.
    std::optional<std::vector<MultiEventPassListItemDto>> passList;
    std::optional<MultiEventPassRedDotInfoDtoEx> multiEventPassRedDotInfo;
    FIELDS(ResMultiEventPassList, passList, multiEventPassRedDotInfo);
};

struct ReqMultiEventPassInfo : ReqCommon {
    int64_t passId = 0;
    FIELDS(ReqMultiEventPassInfo, passId);
};

struct ResMultiEventPassInfo : ResBasic {
    /// As the store keeps it; none without a pass.
    std::optional<MultiEventPassDetailDto> Detail() const;

    std::optional<MultiEventPassListItemDto> passInfo;
    std::vector<int32_t> normalPass, premiumPass_1, premiumPass_2;
    // Wider than the 32-bit points of the passes above; keep 64 bits when copying it on.
    int64_t point = 0;
    bool isPremium_1 = false, isPremium_2 = false;
    std::vector<QuestInfo> daily;
    // Goes into the detail of this one pass, whereas multiEventPassRedDotInfo is applied to the
    // store separately.
    std::optional<MultiEventPassRedDotInfoDto> redDot;
    std::optional<MultiEventPassRedDotInfoDtoEx> multiEventPassRedDotInfo;
    FIELDS(ResMultiEventPassInfo, passInfo, normalPass, premiumPass_1, premiumPass_2, point, isPremium_1, isPremium_2,
           daily, redDot, multiEventPassRedDotInfo);
};

struct ReqMultiEventPassReward : ReqCommon {
    int64_t passId = 0;
    int32_t idx = 0, type = 0;
    FIELDS(ReqMultiEventPassReward, passId, idx, type);
};

struct ReqMultiEventPassUnlock : ReqCommon {
    int64_t passId = 0;
    FIELDS(ReqMultiEventPassUnlock, passId);
};

struct ReqMultiEventPassMissionReward : ReqCommon {
    int64_t passId = 0;
    int32_t qid = 0, type = 0;
    FIELDS(ReqMultiEventPassMissionReward, passId, qid, type);
};

struct ResMultiEventPassUpdate : ResUpdateBasic {
    int64_t passId = 0, point = 0;
    int32_t type = 0;
    // Optional, unlike the tracks in ResMultiEventPassInfo, so the store can tell a track that the
    // answer leaves out from one that is now empty.
    std::optional<std::vector<int32_t>> normalPass, premiumPass_1, premiumPass_2;
    std::optional<std::vector<QuestInfo>> questInfo;
    std::optional<MultiEventPassRedDotInfoDto> redDot;
    FIELDS(ResMultiEventPassUpdate, passId, point, type, normalPass, premiumPass_1, premiumPass_2, questInfo, redDot);
};

void RequestExecutor_EventPass(PlayerData& player, const ReqCommon& request, const ResMultiEventPassList& answer);
void RequestExecutor_EventPass(PlayerData& player, const ReqCommon& request, const ResMultiEventPassInfo& answer);
void RequestExecutor_EventPass(PlayerData& player, const ReqCommon& request, const ResMultiEventPassUpdate& answer);
