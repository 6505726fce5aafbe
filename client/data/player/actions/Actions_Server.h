/*
 * Describes ten server actions as plain data: the inputs that a static Run fills in, the results
 * and reasons for failing, and the log of the run. SubPlayerData_Action takes them as ActionItem
 * and starts them through SystemRun. A static Run hides an inherited Run of the same name when it
 * is called on the derived type, which is why the two structs that override the virtual one
 * declare both.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/battles/ContentResult.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/data/player/goods/Asset.h"
#include "client/net/records/NetDataGuildConquest.h"

// What the server has decided. A static Run makes the action, runs it, and answers it with its result and its log.

struct ServerActionItem_Attack : ServerActionItem {
    // Both ids start empty, and the static Run has no arguments for them.
    struct Log : ActionLog {
        std::string shopItemId, transactionId;
    };
    static ServerActionItem_Attack Run(PlayerData& player, DateTime utc);
};

/// It can't take the law off a player who was created in Japan.
struct ServerActionItem_ChangeCreatedJapanLaw : ServerActionItem {
    struct Log : ActionLog {
        // Two values and not one, so that the log also shows a run that changed nothing.
        bool prevJapanLaw = false, currJapanLaw = false;
    };
    bool isOn = false;
    static ServerActionItem_ChangeCreatedJapanLaw Run(PlayerData& player, DateTime utc, bool isOn);
    ActionResultType Run(PlayerData& player) override;
};

struct ServerActionItem_Event_Add : ServerActionItem {
    std::string eventItemId;
    // The static Run stores both ends of the period as given, without comparing them.
    DateTime startDateTime, endDateTime;
    static ServerActionItem_Event_Add Run(PlayerData& player, DateTime utc, std::string eventItemId,
                                          DateTime startDateTime, DateTime endDateTime);
};

struct ServerActionItem_GuildConquest_GetRankResult : ServerActionItem {
    // No reason is listed, so failType can only be the zero value that its initialiser gives it.
    enum class FailType {};
    struct Log : ActionLog {};
    std::string worldId, contentId, seasonId;
    int64_t totalCount = 0, rankNum = 0;
    DateTime seasonLocalTime, seasonUtcTime;
    FailType failType = {};
    static ServerActionItem_GuildConquest_GetRankResult Run(PlayerData& player, DateTime utc, std::string worldId,
                                                            std::string contentId, std::string seasonId,
                                                            int64_t totalCount, int64_t rankNum,
                                                            DateTime seasonLocalTime, DateTime seasonUtcTime);
};

struct ServerActionItem_GuildConquest_Match : ServerActionItem {
    // The first entry is also the value of a fresh failType. An action that has not failed
    // therefore reads AlreadyMatchSameSeason, and failType means something only after a failure.
    // Moving the entries changes that default.
    enum class FailType { AlreadyMatchSameSeason, NotExistUserBasic, NotMatchCount };
    // Empty until the static Run fills it, so it must be tested before it is read on an action
    // that was made in another way.
    std::optional<NetDataGuildConquest> netDataGuildConquest;
    FailType failType = {};
    static ServerActionItem_GuildConquest_Match Run(PlayerData& player, DateTime utc,
                                                    NetDataGuildConquest netDataGuildConquest);
};

struct ServerActionItem_Guild_Boss_End : ServerActionItem {
    // With one entry, failType reads NotEnoughTicketCount even on a fresh action, so the result of
    // the run has to be looked at first.
    enum class FailType { NotEnoughTicketCount };
    struct Log : ActionLog {
        // The log has room for the row and the column, but not for cellIndex or clearPhase, which
        // stay on the action.
        int32_t rowIndex = 0, colIndex = 0;
    };
    int32_t cellIndex = 0, rowIndex = 0, colIndex = 0, clearPhase = 0;
    FailType failType = {};
    // From here to the end of the fields nothing is an argument of the static Run. These start at
    // zero or empty and are no inputs.
    int32_t prevGuildContributionLevel = 0;
    int64_t prevGuildContributionExp = 0, addedGuildContributionExp = 0;
    AssetList addedGuildRewardAssets;
    ContentResult contentResult;
    std::vector<std::string> teamPresetEvolsetIdList;
    static ServerActionItem_Guild_Boss_End Run(PlayerData& player, DateTime utc, int32_t cellIndex, int32_t rowIndex,
                                               int32_t colIndex, int32_t clearPhase);
};

struct ServerActionItem_LogIn_RefreshConnection : ServerActionItem {
    DateTime connectionDateTime;
    bool isLogin = false;
    static ServerActionItem_LogIn_RefreshConnection Run(PlayerData& player, DateTime utc, DateTime connectionDateTime,
                                                        bool isLogin);
};

struct ServerActionItem_Nickname_ByAdmin : ServerActionItem {
    struct Log : ActionLog {
        // The old name has a place only here. The action itself knows just the new one, so after
        // the run the log is where the old name is found.
        std::string prevNickname, currNickname, adminId, reason;
    };
    std::string nickname, adminId, reason;
    static ServerActionItem_Nickname_ByAdmin Run(PlayerData& player, DateTime utc, std::string nickname,
                                                 std::string adminId, std::string reason);
    ActionResultType Run(PlayerData& player) override;
};

struct ServerActionItem_RankingPVP_DailySeasonReset : ServerActionItem {
    // Repeats the five fields of the action under the same names and types. A field added to one
    // of the two has to be added to the other as well if the log is to show it.
    struct Log : ActionLog {
        int32_t prevDailySeasonRankIndex = 0, prevDailySeasonRookieRankIndex = 0;
        DataRankingPVPSeason prevDataSeason, newDataSeason;
        bool isNewEnter = false;
    };
    int32_t prevDailySeasonRankIndex = 0, prevDailySeasonRookieRankIndex = 0;
    DataRankingPVPSeason prevDataSeason, newDataSeason;
    bool isNewEnter = false;
    static ServerActionItem_RankingPVP_DailySeasonReset Run(PlayerData& player, DateTime utc,
                                                            int32_t prevDailySeasonRankIndex,
                                                            int32_t prevDailySeasonRookieRankIndex,
                                                            DataRankingPVPSeason prevDataSeason,
                                                            DataRankingPVPSeason newDataSeason, bool isNewEnter);
};

struct ServerActionItem_SlotGacha : ServerActionItem {
    // One constant list shared by all actions of this type. For code that picks by index, the
    // order matters: index 0 is Energy and index 3, the last, is DragonEgg.
    static constexpr eSlotItem EtcRandomList[] = {eSlotItem::Energy, eSlotItem::Attack, eSlotItem::Shield,
                                                  eSlotItem::DragonEgg};
    int32_t randomSeed = 0;
};
