#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/values/OrderedMap.h"

class ActionItem;

/// Where the game says what players do. It passes on only the stages that they clear; OrlixClientUtil has the records
/// that can be sent.
class JAnalytics : public JCoreSingleton<JAnalytics> {
public:
    void GameMainStarted(const Event<>& onWindowShow);
    void StarLoad(int32_t star);
    void FriendlyPVP(bool /*win*/, float /*duration*/, int64_t /*battlePowerDiff*/) {}
    void RankingPVP(bool /*win*/, float /*duration*/, int64_t /*battlePowerDiff*/) {}

    // What it hears by itself
    void OnCompGUIWindowManagerShow() {}
    void SubPlayerData_Basic_OnApplied_Level() {}
    void SubPlayerData_Character_OnApplied_UncommonCombineCount(std::string_view /*characterId*/) {}
    void OnConfirmedPendingPurchasedProduct(const std::string& /*definitionId*/) {}

    // What nobody says yet
    void RankingPVPFinishSeason(std::string_view /*leagueId*/, int32_t /*winCount*/, int32_t /*loseCount*/) {}
    void WorldBossSuccess() {}
    void EventDungeonSuccess() {}
    void BingoDungeonSuccess() {}
    void EggBoost() {}
    void ShowAds() {}
    void SendInvaildDealBossDps() {}
    void AssetEgg_Debuff() {}
    void SendLogGSGetLegendaryCharacter() {}
    void SubPlayerData_EventDungeon_BestDealAmountChanged() {}
    void SubPlayerData_DealBoss_BestDealAmountChanged() {}
    void SubPlayerData_SearchDragon_OnApplied_Catch() {}
    void SubPlayerData_SearchDragon_OnApplied_TamingSuccess() {}
    void SubPlayerData_Campaign_Fail() {}
    void SubPlayerData_Campaign_Comeback() {}
    void SubPlayerData_DailyBoss_Success() {}
    void SubPlayerData_DailyBoss_Fail() {}
    void OnRequestBeforeSendAction() {}
    void SendLog() {}
    void OnResponseAfterServerAction() {}
    void SendOrlixCombineDragonLog() {}
    void SendOrlixBattleEndLog() {}
    void SendOrlixDragonLog() {}
    void SendOrlixAssetLog() {}

    /// "char_id", and for a dragon of the table "char_type" and "char_rarity".
    static OrderedMap<std::string, std::string> Get_Character_EventData(std::string_view characterId);

    /// Of the last action that was reported: a preference, -1 at first.
    static void SaveLastActionSerialNum(int64_t serial);
    static int64_t LoadLastActionSerialNum();
    /// Those that come after it.
    static std::vector<std::shared_ptr<ActionItem>> GetVaildActionItemList(
        std::vector<std::shared_ptr<ActionItem>> actions);

protected:
    void OnCreated() override;

private:
    void HearPlayerData();

    FIELDS(JAnalytics);
};
