/*
 * Declares the client's state of the two new year games and the calls that change and read it.
 * Each game is an optional record that also carries the profiles of its ranking; the first answer
 * creates it, and a reset makes it null again. Changes come in through the Apply methods, which
 * report them as a change of the store, while the action event reports the course of a request.
 * Figures such as own score, own rank and gauge percent are derived when an answer is applied, so
 * readers find them ready.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/ChangeNotifier.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/battles/RankerProfiles.h"
#include "client/net/records/NewYearInfo.h"

struct SubTableItem_LunarEvent;

// Tells the listeners of OnNewYearAction which request an event belongs to.
enum class NewYearActionType {
    None,
    Info,
    TeamMatchInfo,
    LuckyPouchInfo,
    LuckyPouchStart,
    LuckyPouchOpen,
    LuckyPouchUpgrade
};
// Repeats the values of the enum, so a new one has to be added in both places.
NAMES(NewYearActionType, None, Info, TeamMatchInfo, LuckyPouchInfo, LuckyPouchStart, LuckyPouchOpen, LuckyPouchUpgrade);

/// A line of a ranking. A rank below 1 is none.
using NewYearRankerInfo = NewYearRankerInfoDto;

/// A group of players, split into two teams that collect points.
struct NewYearTeamBattleInfo : RankerProfiles {
    int64_t eventId = 0;
    int32_t seasonId = 0, groupId = 0, groupSize = 0, teamSize = 0;
    int64_t endTimeMsUtc = 0, seasonStartTimeMsUtc = 0, seasonEndTimeMsUtc = 0, settlementTimeMsUtc = 0;
    // An answer with an unknown team number leaves None here.
    NewYearTeamType myTeam = NewYearTeamType::None;
    // From the player's line in either team's list; 0 when he has none.
    int64_t myScore = 0;
    // The rank in the player's own line, or else the one sent for the game as a whole.
    int32_t myRank = 0;
    int64_t teamAScore = 0, teamBScore = 0;
    int32_t code = 0;  // an eStatus
    std::string lastHistory;
    std::vector<NewYearRankerInfo> teamARankers, teamBRankers;
    FIELDS(NewYearTeamBattleInfo, eventId, seasonId, groupId, groupSize, teamSize, endTimeMsUtc, seasonStartTimeMsUtc,
           seasonEndTimeMsUtc, settlementTimeMsUtc, myTeam, myScore, myRank, teamAScore, teamBScore, code, lastHistory,
           teamARankers, teamBRankers);
};

// What the last opening brought, as Apply_BagOpen records it.
struct NewYearBagOpenResult {
    int32_t step = 0;
    bool success = false;
    int32_t point = 0;  // the gauge afterwards, in whole percent
    std::vector<ItemInfo> rewards;
    FIELDS(NewYearBagOpenResult, step, success, point, rewards);
};

/// The lucky pouch, which is opened and upgraded step by step.
struct NewYearBagInfo : RankerProfiles {
    // Judged by the tries that are left and not by gaugePercent: a gauge of 100 with no tries is
    // not ready.
    bool IsGaugeReady() const { return actionCount > 0; }

    int64_t eventId = 0;
    int32_t seasonId = 0, groupId = 0;
    int64_t startTimeMsUtc = 0, endTimeMsUtc = 0, seasonStartTimeMsUtc = 0, seasonEndTimeMsUtc = 0;
    int64_t settlementTimeMsUtc = 0;
    int32_t step = 0;         // 0: none is started
    float gaugePercent = 0;   // may pass 100
    int32_t actionCount = 0;  // the tries that are left
    // Follows the player's line in `entries`. Without a ranking, winnings from openings are added
    // to it.
    int64_t score = 0;
    int32_t myRank = 0;
    int32_t code = 0;  // an eStatus
    // A copy of the player's line in `entries`, so whoever changes that line must renew it.
    std::optional<NewYearRankerInfo> me;
    std::vector<NewYearRankerInfo> entries;
    // Null until a pouch has been opened; later answers of other kinds leave it alone.
    std::optional<NewYearBagOpenResult> lastOpenResult;
    FIELDS(NewYearBagInfo, eventId, seasonId, groupId, startTimeMsUtc, endTimeMsUtc, seasonStartTimeMsUtc,
           seasonEndTimeMsUtc, settlementTimeMsUtc, step, gaugePercent, actionCount, score, myRank, code, me, entries,
           lastOpenResult);
};

/// The two games of the new year's event.
class SubPlayerData_NewYearInfo : public SubPlayerData, public ChangeNotifier {
public:
    void SetInitialData() override;

    // Each is null until an answer has carried it.
    const NewYearTeamBattleInfo* TeamBattleInfo() const { return teamBattleInfo ? &*teamBattleInfo : nullptr; }
    // The pointers lead into this store. Applying an answer changes the same object in place,
    // whereas a reset or SetInitialData ends its life, so ask again rather than keep one.
    const NewYearBagInfo* BagInfo() const { return bagInfo ? &*bagInfo : nullptr; }
    const Profile* MyProfile() const { return myProfile ? &*myProfile : nullptr; }
    bool HasTeamBattleInfo() const { return teamBattleInfo.has_value(); }
    bool HasBagInfo() const { return bagInfo.has_value(); }

    /// One OnChanged for all its parts.
    void Apply_NewyearInfoOrNotify(const std::optional<NewYearInfoDto>& info);

    // The OrNotify methods raise it with AfterReceive; any other phase has to come from the
    // caller.
    void NotifyNewYearAction(NewYearActionType type, ActionPhase phase) const { OnNewYearAction.Notify(type, phase); }
    ActionEvent<NewYearActionType> OnNewYearAction;

    // The team battle

    int32_t TeamATermsAssetId() const { return Config(ConfigId::LunarEventTeamATermsAsset); }
    // These settings are read from the tables at each call, and a missing one gives 0.
    int32_t TeamAGetPointPerAsset() const { return Config(ConfigId::LunarEventTeamAGetPointPerAsset); }
    int32_t TeamBTermsAssetId() const { return Config(ConfigId::LunarEventTeamBTermsAsset); }
    int32_t TeamBGetPointPerAsset() const { return Config(ConfigId::LunarEventTeamBGetPointPerAsset); }
    int32_t WinnerRewardAssetId() const { return Config(ConfigId::LunarEventWinnerTeamReward); }
    int32_t WinnerRewardCount() const { return Config(ConfigId::LunarEventWinnerTeamRewardCount); }
    int32_t LoserRewardAssetId() const { return Config(ConfigId::LunarEventLoserTeamReward); }
    int32_t LoserRewardCount() const { return Config(ConfigId::LunarEventLoserTeamRewardCount); }

    // 0 for None, and before the first answer.
    int64_t GetTeamScore(NewYearTeamType team) const;
    /// Its share of both scores; 50 while neither has any.
    int32_t GetTeamScorePercent(NewYearTeamType team) const;

    /// Without `replaceRankers` an empty list leaves the stored one.
    void Apply_TeamBattleInfo(const NewYearTeamBattleInfoDto& sent, bool replaceRankers);
    // Replaces the whole state, lists and profiles included, whereas the other overload updates
    // it.
    void Apply_TeamBattleInfo(const NewYearTeamBattleInfo& info);
    void Apply_TeamBattleInfoOrNotify(const std::optional<NewYearTeamBattleInfoDto>& sent, bool replaceRankers,
                                      NewYearActionType type);
    void Reset_TeamBattleInfo();

    // The lucky pouch. A step without a row has no chance and no rewards.

    const SubTableItem_LunarEvent* GetBagStepTableItem(int32_t step) const;
    int32_t GetBagOpenChance(int32_t step) const;
    std::vector<ItemInfo> GetBagSuccessRewards(int32_t step) const;
    std::vector<ItemInfo> GetBagFailRewards(int32_t step) const;
    int32_t GetBagGaugeMaxPoint() const;
    // Not capped, so points above the maximum give more than 100.
    float ConvertBagPointToPercent(int32_t point) const;

    void Apply_BagInfo(const NewYearBagInfoDto& sent, bool replaceRankers);
    void Apply_BagInfo(const NewYearBagInfo& info);
    // This, an opening or an upgrade may come before any Apply_BagInfo; the pouch is then created
    // with the season fields at their defaults.
    void Apply_BagStart(const NewYearBagStartDto& sent);
    /// Where it carries no ranking, the player's score rises by what he has won.
    void Apply_BagOpen(const NewYearBagOpenDto& sent);
    void Apply_BagUpgrade(const NewYearBagUpgradeDto& sent);
    void Apply_BagInfoOrNotify(const std::optional<NewYearBagInfoDto>& sent, bool replaceRankers,
                               NewYearActionType type);
    void Apply_BagStartOrNotify(const std::optional<NewYearBagStartDto>& sent, NewYearActionType type);
    void Apply_BagOpenOrNotify(const std::optional<NewYearBagOpenDto>& sent, NewYearActionType type);
    void Apply_BagUpgradeOrNotify(const std::optional<NewYearBagUpgradeDto>& sent, NewYearActionType type);
    // Also drops the last opening's result, and calls NotifyChanged even if there was no pouch.
    void Reset_BagInfo();

private:
    int32_t Config(std::string_view key) const;
    void SetMyProfile(const std::optional<ProfileDto>& sent);
    void TakeProfiles(RankerProfiles& ranking, const std::vector<ProfileDto>& sent, bool evenEmpty) const;
    // Null when the player has no line; otherwise a pointer into `lines` through which the line
    // can be changed.
    NewYearRankerInfo* FindMyLine(std::vector<NewYearRankerInfo>& lines) const;
    // Has to run before TakeBagRanking and AddBagScore, which both rely on an existing pouch.
    NewYearBagInfo& TakeBagState(int32_t step, int32_t count, int32_t point);
    void TakeBagRanking(const std::vector<NewYearRankerInfoDto>& entries, const std::vector<ProfileDto>& profiles,
                        bool evenEmpty);
    void AddBagScore(const NewYearBagOpenDto& opened);

    std::optional<NewYearTeamBattleInfo> teamBattleInfo;
    std::optional<NewYearBagInfo> bagInfo;
    // Kept apart from the rankings, so that a game whose state is created later still gets it.
    std::optional<Profile> myProfile;

    FIELDS(SubPlayerData_NewYearInfo, teamBattleInfo, bagInfo, myProfile);
};
