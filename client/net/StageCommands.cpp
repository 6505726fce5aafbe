/*
 * Raises an event when the star road reward's answer is applied; the handler itself reads neither
 * record.
 */
#include "client/net/StageCommands.h"

#include "engine/objects/PerWorld.h"

static PerWorld<Event<>> onStarRoadReward;

const Event<>& OnStarRoadRewardApplied() { return *onStarRoadReward; }

void RequestExecutor_GetStarRoadReward(PlayerData&, const ReqGetStarRoadReward&, const ResStarRoadReward&) {
    onStarRoadReward->Raise();
}
