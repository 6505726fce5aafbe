/*
 * Holds what the server has told of the payment event and offers it to screens as read-only
 * pointers, conversions and reward lists. Listeners have two channels: the ChangeNotifier base
 * tells of new data, and OnAccumPaymentAction tells how far a request has come. Until the first
 * full answer there is no record, and the methods about the player's own rank work with rank 0.
 */
#pragma once

#include "client/data/player/ChangeNotifier.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/battles/RankerProfiles.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/net/records/AccumPaymentInfo.h"

struct SubTableItem_PayEventRankReward;
struct SubTableItem_PayEventStep;

// Goes to listeners along with the phase, so that one event can serve several kinds of request.
enum class AccumPaymentActionType { None, Info, Reward };
NAMES(AccumPaymentActionType, None, Info, Reward);

using AccumPaymentRankerInfo = RankerInfoDto;

// The rankers' profiles sit in the base and are set through SetProfiles; FIELDS names only the
// members declared here.
struct AccumPaymentEventInfo : RankerProfiles {
    int64_t eventId = 0;
    int32_t seasonId = 0;
    int64_t startTimeMsUtc = 0, endTimeMsUtc = 0, seasonStartTimeMsUtc = 0, seasonEndTimeMsUtc = 0;
    int64_t settlementTimeMsUtc = 0;
    int32_t myRank = 0;  // below 1: none
    int32_t myScore = 0, point = 0;
    // Steps start at 1, so 0 means that none has been taken.
    int32_t rewardedStep = 0;  // the last that was taken
    int32_t code = 0;          // an eStatus
    std::vector<AccumPaymentRankerInfo> entries;
    FIELDS(AccumPaymentEventInfo, eventId, seasonId, startTimeMsUtc, endTimeMsUtc, seasonStartTimeMsUtc,
           seasonEndTimeMsUtc, settlementTimeMsUtc, myRank, myScore, point, rewardedStep, code, entries);
};

/// The event in which purchases earn points, and these a row of rewards and a rank.
class SubPlayerData_AccumPaymentInfo : public SubPlayerData, public ChangeNotifier {
public:
    void SetInitialData() override;

    // Each is null until an answer has carried it.
    const AccumPaymentEventInfo* EventInfo() const { return eventInfo ? &*eventInfo : nullptr; }
    // Reading doesn't use it up: it stays until the next reward answer replaces it or
    // SetInitialData clears it.
    const AccumPaymentRewardDto* LastRewardInfo() const { return lastRewardInfo ? &*lastRewardInfo : nullptr; }
    bool HasEventInfo() const { return eventInfo.has_value(); }

    /// The amount that earns one point; at least 1.
    int32_t PointConversion() const;
    // Rounds down, and gives 0 for an amount below 1.
    int32_t ConvertPayAmountToPoint(int64_t amount) const;
    // The smallest amount that earns these points: at 1000 per point, 3 points give 3000, while
    // 2999 would convert back to only 2.
    int64_t ConvertPointToPayAmount(int32_t point) const;

    // Null for a step below 1. The row belongs to the table, so the caller must not free it.
    const SubTableItem_PayEventStep* GetStepTableItem(int32_t step) const;
    /// By id.
    std::vector<const SubTableItem_PayEventStep*> GetStepTableItems() const;
    // Empty when the step has no row, so callers can loop over it without a check.
    std::vector<ItemInfo> GetStepRewards(int32_t step) const;

    /// By first rank, last rank and id.
    std::vector<const SubTableItem_PayEventRankReward*> GetRankRewardTableItems() const;
    /// The first of these that covers the rank, or null.
    const SubTableItem_PayEventRankReward* GetRankRewardTableItem(int32_t rank) const;
    std::vector<ItemInfo> GetRankRewards(int32_t rank) const;
    // Before the first full answer this looks up rank 0, as it does for a player whose myRank is
    // 0.
    const SubTableItem_PayEventRankReward* GetMyRankRewardTableItem() const { return GetRankRewardTableItem(MyRank()); }
    std::vector<ItemInfo> GetMyRankRewards() const { return GetRankRewards(MyRank()); }

    void Apply_AccumPaymentInfo(const AccumPaymentInfoDto& sent);
    void Apply_AccumPaymentReward(const AccumPaymentRewardDto& sent);
    // For an answer that may have come without data; the type is only passed on to the listeners
    // and doesn't affect what is stored.
    void Apply_AccumPaymentInfoOrNotify(const std::optional<AccumPaymentInfoDto>& sent, AccumPaymentActionType type);
    void Apply_AccumPaymentRewardOrNotify(const std::optional<AccumPaymentRewardDto>& sent,
                                          AccumPaymentActionType type);

    // The two OrNotify methods call this with AfterReceive; it is public, so the sender of a
    // request can announce other phases.
    void NotifyAccumPaymentAction(AccumPaymentActionType type, ActionPhase phase) const {
        OnAccumPaymentAction.Notify(type, phase);
    }
    ActionEvent<AccumPaymentActionType> OnAccumPaymentAction;

private:
    int32_t MyRank() const { return eventInfo ? eventInfo->myRank : 0; }

    // Optional, so that "no answer yet" differs from an answer whose values are all zero.
    std::optional<AccumPaymentEventInfo> eventInfo;
    std::optional<AccumPaymentRewardDto> lastRewardInfo;

    FIELDS(SubPlayerData_AccumPaymentInfo, eventInfo, lastRewardInfo);
};
