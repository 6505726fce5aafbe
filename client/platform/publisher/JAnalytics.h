#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/values/OrderedMap.h"

class ActionItem;

/// Where the game says what players do. It passes on only the stages that they clear; OrlixClientUtil has the records
/// that can be sent.
class JAnalytics : public JCoreSingleton<JAnalytics> {
public:
    void GameMainStarted() {}
    void StarLoad(int32_t star);
    void FriendlyPVP(bool /*win*/, float /*duration*/, int64_t /*battlePowerDiff*/) {}
    void RankingPVP(bool /*win*/, float /*duration*/, int64_t /*battlePowerDiff*/) {}

    /// "char_id", and for a dragon of the table "char_type" and "char_rarity".
    static OrderedMap<std::string, std::string> Get_Character_EventData(std::string_view characterId);

    /// Of the last action that was reported: a preference, -1 at first.
    static void SaveLastActionSerialNum(int64_t serial);
    static int64_t LoadLastActionSerialNum();
    /// Those that come after it.
    static std::vector<std::shared_ptr<ActionItem>> GetVaildActionItemList(
        std::vector<std::shared_ptr<ActionItem>> actions);

    FIELDS(JAnalytics);
};
