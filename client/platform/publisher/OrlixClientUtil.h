#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/// The blacklist, and the records that the publisher's analysts know. Each Send… sends one.
struct OrlixClientUtil {
    /// The SDK tells a banned player so, and the game quits when it asks for that. Nothing before the sign-in.
    static void CheckBlackList();

    static void SendLogTutorial(int64_t playerUid, int64_t playerLevel, int64_t tutorialNum,
                                std::string_view tutorialId);

    /// How far a player has come. The mode says in what, so all of these send the same record.
    static void SendGSLogTutorial(int64_t playerUid, int64_t playerLevel, int64_t modeId, std::string_view modeName,
                                  int64_t subModeId, std::string_view subModeName);
    static constexpr auto SendLogGSGetAttendanceReward = SendGSLogTutorial, SendLogGSGuildJoin = SendGSLogTutorial,
                          SendLogGSRepeatRushCount = SendGSLogTutorial, SendLogGSCombineCount = SendGSLogTutorial,
                          SendLogGSGetLegendaryCharacter = SendGSLogTutorial,
                          SendLogGSGetLegendaryCharacterEvolutionUp = SendGSLogTutorial,
                          SendLogGSAllCharacterBestLevel = SendGSLogTutorial;

    struct BattleEnd {
        int64_t accountid = 0, level = 0, modeid = 0;
        std::string modename;
        int64_t submodeid = 0;
        std::string submodename;
        int64_t gradeid = 0;
        std::string gradename;
        int64_t score = 0, speed = 0;
        std::vector<std::string> teamPresetEvolsetIdArray;
    };
    static void SendLogBattleEnd(const BattleEnd& battle);

    static void SendLogCombineChar(int64_t uid, std::string_view clientVersion, std::string_view tableVersion,
                                   std::string_view costCharId0, std::string_view costCharId1,
                                   std::string_view addCharId);
    static void SendLogAddChar(int64_t orlixPlayerId, int64_t uid, int64_t evolSetNum, std::string_view evolSetId,
                               int64_t addCount);

    struct AssetChange {
        struct Amounts {
            int64_t prev = 0, var = 0, curr = 0;  // before, the difference, after
        };

        int64_t accountId = 0, accountLevel = 0, actionId = 0;
        std::string actionName;
        int32_t itemId = 0;
        std::string itemName;
        int64_t assetId = 0;
        std::string assetName;
        int64_t realCount = 0;
        Amounts amount, free, paid;
    };
    static void SendLogAsset(const AssetChange& change);

    static void SendLogOrlixAdWatchLog(bool isFake, std::string_view eventType, std::string_view adPlacement);
};

struct InviteShare {
    /// Only a line in the log on this platform.
    static void Share(std::string_view text);
};
