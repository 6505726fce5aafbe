#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/net/records/FriendInfo.h"
#include "client/net/records/PlunderLog.h"

struct ResRunSlot;
struct SlotResult;

enum class UserType { Normal, New, Return };
NAMES(UserType, Normal, New, Return);

/// How far the player has come, and the small things that the server tells beside it. Until the first user record is
/// there, he has reached nothing. Times that are numbers are Unix milliseconds.
class SubPlayerData_GameInfo : public SubPlayerData {
public:
    // The user record

    void Apply_UserInfo(const User& user);
    /// Null before the first; each answer may change what it holds.
    const User* UserInfo() const { return m_userInfo ? &*m_userInfo : nullptr; }
    Event<> OnChangedUserInfo;

    int32_t GetMaxClearStage(std::string_view worldId) const { return Progress().clearStagesInfo.ValueOr(worldId); }
    int32_t CampaignId() const;
    const std::string& LastWorldId() const { return Progress().lastWorldId; }
    int32_t TutorialIdx() const { return Progress().tutorialIdx; }
    int32_t TutorialStep() const { return Progress().tutorialStep; }
    bool IsOpenEnableReviewPopup() const;

    /// 0 when the stored index is none of that mode's decks.
    int32_t GetTeamPresetID(std::string_view teamPresetId) const;
    /// Only for a mode that the server has named.
    void SetTeamPresetID(std::string_view teamPresetId, int32_t index);

    // The roads of rewards, and the contents that they open

    int32_t StarRoadGauge() const { return Progress().starRoadPoint; }
    int32_t AncientRoadGauge() const { return Progress().ancientRuinPoint; }
    int32_t TotalStarGauge() const { return StarRoadGauge() + AncientRoadGauge(); }
    int32_t StarRoadGetRewardLastIdx() const { return Progress().starRoadGetRewardLastIdx; }
    int32_t AncientRoadGetRewardLastIdx() const { return Progress().ancientRuinGetRewardLastIdx; }
    /// The first row that the gauge has not passed, or -1. Type 0 is the star road, any other the ancient one.
    int32_t GetNextStarRoadRewardId(int32_t type) const;

    std::vector<std::string> GetOpenContentsList() const { return Progress().openContents; }
    bool IsOpenContent(std::string_view contentId) const;
    /// The star points that open it; 0 when the road doesn't.
    int32_t GetOpenEnablePoint(std::string_view contentId) const;
    /// He has the stars for it, but hasn't collected it there yet.
    bool WaitsOnStarRoad(std::string_view contentId) const;

    // The mastery of dragons

    int32_t DragonMasteryLevel() const { return Progress().dragonMasteryLevel; }
    int32_t DragonMasteryPoint() const { return Progress().dragonMasteryPoint; }
    /// The last that he has been told of: other answers may come before the rise is shown.
    int32_t BeforeDragonMasteryLevel() const { return m_beforeDragonMasteryLevel; }
    bool IsChangeDragonMateryLevel() const { return DragonMasteryLevel() != m_beforeDragonMasteryLevel; }
    /// Once the rise has been shown.
    void RefreshDaraonMasteryInfo() { m_beforeDragonMasteryLevel = DragonMasteryLevel(); }
    /// Its bonus for every dragon.
    const Stat& TotalStat() const { return _totalStat; }

    // The speed-up

    int32_t ActiveSpeedTicketIdx() const { return Progress().activeSpeedUpTicketIdx; }  // an item id
    bool IsActiveGameSpeedUp() const { return GetGameSpeedUpRemindTime() > TimeSpan(); }
    /// Zero when none runs.
    TimeSpan GetGameSpeedUpRemindTime() const;
    DateTime GetGameSpeepUpFinishTime() const { return m_gameSpeedFinishTime; }

    // The idle reward. A stage that the tables lack earns nothing.

    /// Gold per second, to two decimals.
    float GetGPS() const;
    /// A stage was won, so all gold that tables count in seconds is worth more.
    static const Event<>& OnIncomeChanged();
    /// What that world pays.
    static std::string_view IncomeAsset(std::string_view worldId);
    /// The seconds since it was last paid, up to the config's limit; negative for an earlier time.
    double GetRewardTimeGap(DateTime time) const;
    /// What has accrued by then, by asset id.
    OrderedMap<std::string_view, int64_t> GetRewardValue(DateTime time) const;
    /// The gold of the longest gap.
    int64_t GetMaxRewardValue() const;
    /// Pays it and starts anew. Fractions are lost until the server's next count.
    void UpdateStageReward();
    /// With what has accrued, which is paid now if he needs it for that.
    bool AffordsWithIncome(int64_t gold);

    // The offline reward, from the login until the main mode takes it

    void Apply_OfflineReward(int64_t seconds, std::vector<ItemInfo> rewards);
    void Reset_Apply_OfflineReward() { m_offLineRewards.clear(); }
    /// Hands it out, once.
    std::vector<ItemInfo> UpdateOfflineRewards() { return std::exchange(m_offLineRewards, {}); }
    bool HasOffLineReward() const { return !m_offLineRewards.empty(); }
    TimeSpan GetLastLoginGapTime() const { return m_lastRewardGapTime; }

    // New and returning players

    void Apply_NewUser(bool isNew) { m_isNewUser = isNew; }
    bool IsNewUser() const { return m_isNewUser; }
    /// "new" or "return" in any case; all else is Normal, which has no dates.
    void Apply_UserType(std::string_view text, int64_t startDate, int64_t endDate);
    ::UserType UserType() const { return m_userType; }
    int64_t UserTypeStartDate() const { return m_userTypeStartDate; }
    int64_t UserTypeEndDate() const { return m_userTypeEndDate; }
    /// From 1, and it turns at 08:00 UTC. 0 without a period.
    int32_t GetUserTypeCurrentDay() const;

    // The slot machine

    /// The spin that was never shown. Its number of tickets becomes the player's setting.
    void SetRunSlotInfo(const SlotResult& result);
    void SetRunSlotInfo(std::shared_ptr<const ResRunSlot> spin) { m_runSlotInfo = std::move(spin); }
    void ResetRunSlotInfo() { m_runSlotInfo.reset(); }
    std::shared_ptr<const ResRunSlot> GetRunSlotInfo() const { return m_runSlotInfo; }

    void SetLuckyChanceEventInfo(int32_t ticket, int32_t gauge);
    int32_t LuckySlotChargingCnt() const { return m_luckyChangeTicket; }
    int32_t LuckySlotChargingGauge() const { return m_luckyChangeTicketGauge; }
    int32_t LuckySlotCnt() const { return Progress().luckySlotCnt; }

    // The attacks that he has suffered. The first two raise the egg store's event.

    void Apply_PlunderInfo(std::vector<PlunderLog> logs);
    /// The last one given ends up first.
    void Insert_PlunderInfo(const std::vector<PlunderLog>& logs);
    void Update_PlanderInfoRevenge(std::string_view id);
    /// Marks the eggs of all logs as dealt with.
    void RemoveFakeEgg();
    /// Newest first.
    const std::vector<PlunderLog>& PlunderLogList() const { return m_plunderLogList; }
    /// Those with a stolen egg that is not dealt with yet.
    std::vector<PlunderLog> GetPlunderEggData() const;
    bool ShowedPlunderHistory = false;

    // Kept as they come

    void Apply_InGameBuff(const InGameBuff& buff) { m_dicInGameBuff = buff.buffs; }
    double GetInGameBuffValue(std::string_view key) const { return m_dicInGameBuff.ValueOr(key); }
    void Apply_RedDot(OrderedMap<std::string, bool> redDots) { m_dicRedDotinfo = std::move(redDots); }
    bool IsRedDot(std::string_view key) const { return m_dicRedDotinfo.ValueOr(key); }
    void Apply_FriendList(std::vector<FriendInfo> friends) { m_friendList = std::move(friends); }
    const std::vector<FriendInfo>& FriendList() const { return m_friendList; }
    void SetRanking(int32_t rank) { m_ranking = rank; }
    int32_t GetRanking() const { return m_ranking; }
    void SetSummonDragonNextResetTime(int64_t time);
    DateTime SummonDragonResetTime() const { return m_summonDragonResetTime; }

private:
    const GameInfo& Progress() const;
    void CalcDragonMasteryStat();
    float GoldPerSec(std::string_view worldId) const;
    int32_t RewardLimitMinutes() const;

    std::optional<User> m_userInfo;
    DateTime m_stageRewardTime;  // since when the idle reward accrues
    DateTime m_gameSpeedFinishTime;
    TimeSpan m_lastRewardGapTime;
    int32_t m_luckyChangeTicket = 0, m_luckyChangeTicketGauge = 0;
    int32_t m_ranking = 0;
    bool m_isNewUser = false;
    ::UserType m_userType = ::UserType::Normal;
    int64_t m_userTypeStartDate = 0, m_userTypeEndDate = 0;
    std::vector<ItemInfo> m_offLineRewards;
    OrderedMap<std::string, double> m_dicInGameBuff;
    OrderedMap<std::string, bool> m_dicRedDotinfo;
    std::vector<PlunderLog> m_plunderLogList;
    std::vector<FriendInfo> m_friendList;
    DateTime m_summonDragonResetTime;
    int32_t m_beforeDragonMasteryLevel = 0;
    std::shared_ptr<const ResRunSlot> m_runSlotInfo;
    Stat _totalStat;

    FIELDS(SubPlayerData_GameInfo, m_userInfo, m_stageRewardTime, m_gameSpeedFinishTime, m_lastRewardGapTime,
           m_luckyChangeTicket, m_luckyChangeTicketGauge, m_ranking, m_isNewUser, m_userType, m_userTypeStartDate,
           m_userTypeEndDate, m_offLineRewards, m_dicInGameBuff, m_dicRedDotinfo, m_plunderLogList, m_friendList,
           m_summonDragonResetTime, m_beforeDragonMasteryLevel, ShowedPlunderHistory);
};
