/*
 * Keeps the latest user record and answers questions about progress from it, or from an empty
 * record until one arrives. Apply_UserInfo replaces the record, then brings the mastery bonus, the
 * end of the speed-up and the reward time into line, and raises its events last. The idle reward
 * is computed on demand from the time of the last payment, the highest cleared stages and the
 * tables, so nothing has to tick; UpdateStageReward pays it and moves that time. Offline rewards,
 * player type, slot spin and plunder logs lie beside the record and have their own setters.
 */
#include "client/data/player/account/SubPlayerData_GameInfo.h"

#include <algorithm>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_DragonMastery.h"
#include "client/data/tables/goods/SubTable_AncientRoad.h"
#include "client/data/tables/system/SubTable_Contents.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/ServerTime.h"
#include "client/net/commands/SlotCommands.h"
#include "engine/objects/PerWorld.h"
#include "engine/values/Numbers.h"
#include "engine/values/Unicode.h"

STORE(SubPlayerData_GameInfo);

namespace {

constexpr int32_t kMaxReviewRequests = 4;
constexpr int kHourOfNewDay = 8;  // UTC

/// Each shard with the ruin whose stage gives its rate.
constexpr std::pair<std::string_view, std::string_view> kShardRuins[] = {
    {AssetId::Asset_RuneShard_Neutral, WorldId::AncientRuin_Neutral},
    {AssetId::Asset_RuneShard_Fire, WorldId::AncientRuin_Fire},
    // As designed: water and tree are crossed.
    {AssetId::Asset_RuneShard_Water, WorldId::AncientRuin_Tree},
    {AssetId::Asset_RuneShard_Tree, WorldId::AncientRuin_Water}};

PerWorld<Event<>> onIncomeChanged;

DateTime Now() { return JTimer::Instance()->Get_UTCNow(); }

// Moving the clock back 8 hours makes the date change at 08:00: 07:30 on the 5th becomes 23:30 on
// the 4th and counts as the 4th.
DateTime GetUserTypeOperationDay(DateTime utc) { return utc.AddHours(-kHourOfNewDay).Date(); }

int32_t NextRewardId(const SubTable_StarRoad& road, int32_t gauge) {
    // Takes the first match, so the rows have to ascend by points. A row whose points equal the
    // gauge still counts as next.
    const auto next = std::ranges::find_if(road, [&](const auto& row) { return row.point >= gauge; });
    return next == road.end() ? -1 : next->id;
}

}  // namespace

// The user record

const GameInfo& SubPlayerData_GameInfo::Progress() const {
    // Static, because callers get references into it that must outlive the call.
    static const GameInfo kNone;
    return m_userInfo ? m_userInfo->gameInfo : kNone;
}

void SubPlayerData_GameInfo::Apply_UserInfo(const User& user) {
    const bool isFirst = !m_userInfo;
    // Income and level are read before the record is replaced, to compare them with the new ones
    // below.
    const float income = GetGPS();
    const int32_t level = DragonMasteryLevel();
    m_userInfo = user;
    // The level at the first record is taken as already told, so it isn't shown as a rise.
    if (isFirst) RefreshDaraonMasteryInfo();
    if (isFirst || DragonMasteryLevel() != level) CalcDragonMasteryStat();
    m_gameSpeedFinishTime = FromServerTime(user.gameInfo.speedUpFinishedTime);
    m_stageRewardTime = FromServerTime(user.gameInfo.stageRewardTime);
    OnChangedUserInfo.Raise();
    if (GetGPS() != income) onIncomeChanged->Raise();
}

void SubPlayerData_GameInfo::CalcDragonMasteryStat() {
    // Cleared first, so a level without a row gives no bonus instead of keeping the previous one.
    _totalStat = {};
    const auto* row = playerData->table->Get<SubTable_DragonMastery>().Get_Item(DragonMasteryLevel());
    if (!row) return;
    _totalStat = row->stat;
    CompCharStatManager::ReflashDragonStat();
}

int32_t SubPlayerData_GameInfo::CampaignId() const { return GetMaxClearStage(WorldId::Campaign); }

bool SubPlayerData_GameInfo::IsOpenEnableReviewPopup() const { return Progress().reviewCount < kMaxReviewRequests; }

int32_t SubPlayerData_GameInfo::GetTeamPresetID(std::string_view teamPresetId) const {
    const int32_t index = Progress().modeDeckInfo.ValueOr(teamPresetId);
    return index >= 0 && index < WorldId::GetMaxDeckCount(teamPresetId) ? index : 0;
}

void SubPlayerData_GameInfo::SetTeamPresetID(std::string_view teamPresetId, int32_t index) {
    int32_t* chosen = m_userInfo ? m_userInfo->gameInfo.modeDeckInfo.Find(teamPresetId) : nullptr;
    if (chosen) *chosen = std::clamp(index, 0, WorldId::GetMaxDeckCount(teamPresetId));
}

TimeSpan SubPlayerData_GameInfo::GetGameSpeedUpRemindTime() const {
    return std::max(m_gameSpeedFinishTime - Now(), TimeSpan());
}

// Roads and contents

int32_t SubPlayerData_GameInfo::GetNextStarRoadRewardId(int32_t type) const {
    const Table& table = *playerData->table;
    return type == 0 ? NextRewardId(table.Get<SubTable_StarRoad>(), StarRoadGauge())
                     : NextRewardId(table.Get<SubTable_AncientRoad>(), AncientRoadGauge());
}

bool SubPlayerData_GameInfo::IsOpenContent(std::string_view contentId) const {
    // Comes before the config's switch, so even with all contents open, nothing is open without a
    // user record.
    if (!m_userInfo) return false;
    const std::vector<std::string>& open = Progress().openContents;
    return DOduradiraConfig::AllContentsOpen() || std::ranges::find(open, contentId) != open.end();
}

int32_t SubPlayerData_GameInfo::GetOpenEnablePoint(std::string_view contentId) const {
    const int32_t number = playerData->table->Get<SubTable_Contents>().GetId(contentId);
    if (number == 0) return 0;  // it would match the first empty reward
    for (const SubTableItem_StarRoad& row : playerData->table->Get<SubTable_StarRoad>()) {
        // The rewards hold the content's number, not its text id, hence the lookup above.
        if (std::ranges::count(row.rewards, number, &SubTableItem_StarRoadReward::id) > 0) return row.point;
    }
    return 0;
}

bool SubPlayerData_GameInfo::WaitsOnStarRoad(std::string_view contentId) const {
    const int32_t stars = GetOpenEnablePoint(contentId);
    return stars > 0 && StarRoadGauge() >= stars && !IsOpenContent(contentId);
}

// Idle and offline rewards

float SubPlayerData_GameInfo::GoldPerSec(std::string_view worldId) const {
    const auto* stage = playerData->table->Get<SubTable_StageTable>().Get_Stage(worldId, GetMaxClearStage(worldId));
    return stage ? stage->goldPerSec : 0;
}

int32_t SubPlayerData_GameInfo::RewardLimitMinutes() const {
    return playerData->table->Get_ConfigInt(ConfigId::OfflineRewardTimeLimit);
}

// Rounded only here; what accrues is counted with the exact rate.
float SubPlayerData_GameInfo::GetGPS() const { return float(RoundHalfEven(GoldPerSec(WorldId::Campaign), 2)); }

const Event<>& SubPlayerData_GameInfo::OnIncomeChanged() { return *onIncomeChanged; }

// Any world that isn't one of the four ruins pays gold.
std::string_view SubPlayerData_GameInfo::IncomeAsset(std::string_view worldId) {
    for (const auto& [shard, ruin] : kShardRuins) {
        if (ruin == worldId) return shard;
    }
    return AssetId::Asset_Gold;
}

double SubPlayerData_GameInfo::GetRewardTimeGap(DateTime time) const {
    // With a limit of 600 minutes, a gap of 50,000 seconds counts as 36,000.
    return std::min((time - m_stageRewardTime).TotalSeconds(), RewardLimitMinutes() * 60.0);
}

OrderedMap<std::string_view, int64_t> SubPlayerData_GameInfo::GetRewardValue(DateTime time) const {
    const double gap = GetRewardTimeGap(time);
    const auto earnedIn = [&](std::string_view worldId) { return Saturate<int64_t>(gap * GoldPerSec(worldId)); };
    // Gold is in the map even when it is 0, and AffordsWithIncome relies on finding it. The shards
    // join only once their content is open.
    OrderedMap<std::string_view, int64_t> rewards{{AssetId::Asset_Gold, earnedIn(WorldId::Campaign)}};
    if (!IsOpenContent(ContentId::AncientDungeon)) return rewards;
    for (const auto& [shard, ruin] : kShardRuins) rewards.Add(shard, earnedIn(ruin));
    return rewards;
}

int64_t SubPlayerData_GameInfo::GetMaxRewardValue() const {
    // 2.5 gold per second and a limit of 600 minutes give 90,000.
    return Saturate<int64_t>(GoldPerSec(WorldId::Campaign) * float(RewardLimitMinutes()) * 60);
}

void SubPlayerData_GameInfo::UpdateStageReward() {
    // One reading of the clock serves both the payment and the new start, so no time between them
    // is lost or paid twice.
    const DateTime now = Now();
    for (const auto& [assetId, value] : GetRewardValue(now)) {
        if (auto* asset = playerData->Get<SubPlayerData_Asset>().Find<AssetMoney>(assetId)) asset->Apply_Add(value);
        SubPlayerData_Asset::OnRefresh().Raise(assetId);
    }
    m_stageRewardTime = now;
}

bool SubPlayerData_GameInfo::AffordsWithIncome(int64_t gold) {
    const auto& assets = playerData->Get<SubPlayerData_Asset>();
    // His own gold is tried first, so that the income goes on accruing when it isn't needed.
    if (assets.IsEnoughAsset(AssetId::Asset_Gold, gold)) return true;
    const auto income = GetRewardValue(Now());
    // For a price of 100 with 30 accrued, he needs 70 of his own.
    if (!assets.IsEnoughAsset(AssetId::Asset_Gold, gold - income.At(AssetId::Asset_Gold))) return false;
    // Pays all that has accrued, shards included, not just the missing gold.
    UpdateStageReward();
    return true;
}

void SubPlayerData_GameInfo::Apply_OfflineReward(int64_t seconds, std::vector<ItemInfo> rewards) {
    m_offLineRewards = std::move(rewards);
    // A number of seconds too large for 32 bits is capped instead of wrapping round.
    m_lastRewardGapTime = TimeSpan::FromSeconds(Saturate<int32_t>(seconds));
}

// New and returning players

void SubPlayerData_GameInfo::Apply_UserType(std::string_view text, int64_t startDate, int64_t endDate) {
    using enum ::UserType;
    const std::string lower = ToLower(text);
    m_userType = lower == "new" ? New : lower == "return" ? Return : Normal;
    // Zero dates make GetUserTypeCurrentDay return 0 for a Normal player.
    m_userTypeStartDate = m_userType == Normal ? 0 : startDate;
    m_userTypeEndDate = m_userType == Normal ? 0 : endDate;
}

int32_t SubPlayerData_GameInfo::GetUserTypeCurrentDay() const {
    if (m_userTypeStartDate <= 0 || m_userTypeStartDate >= m_userTypeEndDate) return 0;
    const DateTime firstDay = GetUserTypeOperationDay(FromServerTime(m_userTypeStartDate));
    // A period that starts on the 5th at 09:00 is in day 1 until 08:00 on the 6th, when day 2
    // begins. The lower bound gives 1 if the clock is still before the start.
    return std::max((GetUserTypeOperationDay(Now()) - firstDay).Days() + 1, 1);
}

// The slot machine and the summon

void SubPlayerData_GameInfo::SetRunSlotInfo(const SlotResult& result) {
    // Rebuilt in the form of a live spin's answer, so that GetRunSlotInfo has one type for both.
    const auto spin = std::make_shared<ResRunSlot>();
    spin->results = result.slot;
    spin->tableId = result.tableId;
    spin->rewards = result.rewards;
    spin->usingTicketCount = result.usingCount;
    SetRunSlotInfo(spin);
    // The setting holds an index that stands for the number of tickets, not the number itself.
    UserSettings::slotMachineMultiple.SetValue(QVCommon::GetIndex(result.usingCount));
}

void SubPlayerData_GameInfo::SetLuckyChanceEventInfo(int32_t ticket, int32_t gauge) {
    m_luckyChangeTicket = ticket;
    m_luckyChangeTicketGauge = gauge;
}

void SubPlayerData_GameInfo::SetSummonDragonNextResetTime(int64_t time) {
    m_summonDragonResetTime = FromServerTime(time);
}

// Plunder

void SubPlayerData_GameInfo::Apply_PlunderInfo(std::vector<PlunderLog> logs) {
    m_plunderLogList = std::move(logs);
    // The logs are replaced first, so a listener that asks GetPlunderEggData sees the new thefts.
    playerData->Get<SubPlayerData_DragonEgg>().OnDragonEggChanged.Raise();
}

void SubPlayerData_GameInfo::Insert_PlunderInfo(const std::vector<PlunderLog>& logs) {
    // Inserted in reverse: A and B put before X give B, A, X.
    m_plunderLogList.insert(m_plunderLogList.begin(), logs.rbegin(), logs.rend());
    playerData->Get<SubPlayerData_DragonEgg>().OnDragonEggChanged.Raise();
}

void SubPlayerData_GameInfo::Update_PlanderInfoRevenge(std::string_view id) {
    // An unknown id changes nothing.
    const auto log = std::ranges::find(m_plunderLogList, id, &PlunderLog::id);
    if (log != m_plunderLogList.end()) log->revenged = true;
}

void SubPlayerData_GameInfo::RemoveFakeEgg() {
    for (PlunderLog& log : m_plunderLogList) log.eggStealed = true;
}

std::vector<PlunderLog> SubPlayerData_GameInfo::GetPlunderEggData() const {
    std::vector<PlunderLog> thefts;
    for (const PlunderLog& log : m_plunderLogList) {
        // A set eggStealed means that the egg is dealt with; whether one was stolen at all comes
        // from the log's details.
        if (!log.eggStealed && log.GetReasonDetailInfo().stolenEgg) thefts.push_back(log);
    }
    return thefts;
}
