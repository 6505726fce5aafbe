#pragma once

#include "client/data/player/ChangeNotifier.h"
#include "client/data/player/PlayerData.h"
#include "client/net/records/EventPassInfo.h"

struct SubTableItem_EventPassInfo;
struct SubTableItem_EventPassReward;

enum class EventPassActionType { None, LoginList, List, Info };
NAMES(EventPassActionType, None, LoginList, List, Info);

/// The passes that run side by side, and what the player has reached in those that he has opened.
class SubPlayerData_EventPass : public SubPlayerData, public ChangeNotifier {
public:
    using Pass = MultiEventPassListItemDto;
    using RedDot = MultiEventPassRedDotInfoDto;
    using StepStates = std::optional<std::vector<int32_t>>;

    void SetInitialData() override;

    /// In the server's order.
    const std::vector<Pass>& ActivePassList() const { return activePassList; }
    bool HasAnyActivePass() const { return !activePassList.empty(); }
    bool HasAnyActivePassRedDot() const;
    // Null when there is none. A new list frees them, so copy them or ask again after each answer.
    const Pass* GetPass(int64_t passId) const { return passById.Find(passId); }
    const MultiEventPassDetailDto* GetPassDetail(int64_t passId) const { return detailByPassId.Find(passId); }
    /// From the last lists of red dots alone; before the first, from the pass's detail or else its entry.
    RedDot GetRedDot(int64_t passId) const;

    const SubTableItem_EventPassInfo* GetPassTable(int64_t passId) const;
    /// By id.
    std::vector<const SubTableItem_EventPassReward*> GetRewardRows(int64_t passId) const;

    /// Drops the details of the passes that it doesn't name.
    void Apply_MultiPassList(const std::vector<Pass>& passes);
    /// Tells nobody.
    void Apply_MultiPassRedDotInfo(const MultiEventPassRedDotInfoDtoEx& redDots);
    void Apply_MultiPassInfo(MultiEventPassDetailDto detail);
    void Apply_MultiPassInfoOrNotify(const std::optional<MultiEventPassDetailDto>& detail, EventPassActionType type);
    /// What is not given stays, and so do the quests that are not named.
    void Apply_MultiPassProgress(int64_t passId, int64_t point, const StepStates& normalPass,
                                 const StepStates& premiumPass1, const StepStates& premiumPass2,
                                 const std::optional<std::vector<QuestInfo>>& quests,
                                 const std::optional<RedDot>& redDot);

    void NotifyEventPassAction(EventPassActionType type, ActionPhase phase) const {
        OnEventPassAction.Notify(type, phase);
    }
    ActionEvent<EventPassActionType> OnEventPassAction;

private:
    Pass* FindListed(int64_t passId);

    std::vector<Pass> activePassList;
    OrderedMap<int64_t, Pass> passById;  // also those of which only a detail has come
    OrderedMap<int64_t, MultiEventPassDetailDto> detailByPassId;
    OrderedMap<int64_t, RedDot> redDotByPassId;
    bool hasAuthoritativeRedDotList = false;

    FIELDS(SubPlayerData_EventPass, activePassList, passById, detailByPassId, redDotByPassId,
           hasAuthoritativeRedDotList);
};
