#pragma once

#include "client/data/player/ChangeNotifier.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/net/records/RuneInfo.h"

struct SubTableItem_RuneMastery;

enum class RuneActionType {
    None,
    MainInfo,
    DetailInfo,
    Summon,
    SummonLevelReward,
    Equip,
    LevelUp,
    Upgrade,
    UpgradeAll,
    MasteryInfo
};
NAMES(RuneActionType, None, MainInfo, DetailInfo, Summon, SummonLevelReward, Equip, LevelUp, Upgrade, UpgradeAll,
      MasteryInfo);

struct RuneStatTotal {
    StatType statType = StatType::Damage;
    double value = 0;
    bool operator==(const RuneStatTotal&) const = default;
};

struct RuneMasteryLevelUp {
    int32_t oldLevel = 0, newLevel = 0;
    const SubTableItem_RuneMastery* item = nullptr;  // the new level's
};

/// The player's runes, slots, mastery and summons, and the bonus that they give every dragon. A rune's `count` is that
/// of its spare copies. Any answer may move the entries of the lists, so keep ids or copies.
class SubPlayerData_RuneInfo : public SubPlayerData, public ChangeNotifier {
public:
    // Each renews the bonus and tells OnChanged; the last four only when their list brings something.

    /// All of it, at the login. The mastery level that follows is no level-up.
    void Apply_RuneStat(const RuneLoginInfoDto& info);
    void Apply_RuneMainInfo(const RuneMainInfoDto& info);
    /// Its runes are added only when its count of summons has grown, so that none counts twice.
    void Apply_SummonInfo(const RuneSummonInfoDto& info);
    void Apply_MasteryInfo(const RuneMasteryInfoDto& info);
    void Apply_RuneRewardItems(const std::vector<ItemInfo>& items);
    void Apply_RuneSlotInfo(const RuneSlotInfoDto& info);
    void Apply_RuneItemInfo(const RuneItemInfoDto& info);
    /// Those of a merge, of which some may be new.
    void Apply_MergedRunes(const RuneItemInfoDto& info);

    /// Also for None.
    void NotifyRuneAction(RuneActionType type, ActionPhase phase) const { OnRuneAction.Raise(type, phase); }
    Event<RuneActionType, ActionPhase> OnRuneAction;

    /// A part that the server has not told yet is missing, and its list empty.
    const RuneLoginInfoDto& RuneInfo() const { return _runeInfo; }
    std::span<const RuneItemDto> RuneList() const;
    std::span<const RuneSlotDto> SlotList() const;
    const std::optional<RuneMasteryInfoDto>& MasteryInfo() const { return _runeInfo.masteryInfo; }

    // The bonus. The lists are by stat type, and have no zeros.

    const std::vector<RuneStatTotal>& RuneStatTotals() const { return runeStatTotals; }
    const std::vector<RuneStatTotal>& RuneMasteryStatTotals() const { return runeMasteryStatTotals; }
    /// Of both.
    const Stat& TotalStat() const { return _totalStat; }
    static double CalcRuneStatValue(float start, float add, int32_t level);
    /// Of all runes that he has, and of those in their slots once more.
    static Stat StatOf(const Table& table, std::span<const RuneItemDto> runes, std::span<const RuneSlotDto> slots);

    // The mastery

    /// 0 and null until the server has told the points.
    int32_t RuneMasteryLevel() const { return _mastery.level; }
    const SubTableItem_RuneMastery* CurrentRuneMasteryItem() const { return _mastery.item; }
    /// Its id; where that is no number, its place from 1.
    static int32_t GetRuneMasteryLevelValue(const SubTableItem_RuneMastery& row, int32_t index);

    /// With the old level, the new one and its row; not for a level that new runes have brought. TotalStat follows
    /// afterwards.
    Event<int32_t, int32_t, const SubTableItem_RuneMastery*> OnRuneMasteryLevelUp;
    /// A level-up waits here until a screen has shown it.
    bool HasPendingMasteryLevelUp() const { return _mastery.pending.has_value(); }
    std::optional<RuneMasteryLevelUp> TryConsumePendingMasteryLevelUp() { return std::exchange(_mastery.pending, {}); }
    void SetPendingMasteryLevelUp(RuneMasteryLevelUp levelUp) { _mastery.pending = levelUp; }
    void ClearPendingMasteryLevelUp() { _mastery.pending.reset(); }

    // Summons

    /// Takes its numbers, but not its runes, and tells nobody.
    void ApplySummonMeta(const RuneSummonInfoDto& info) { _runeInfo.runeSummonInfo = info; }
    int64_t SummonCount() const { return Summons().summonCount; }
    int32_t SummonRewardLevel() const { return Summons().summonRewardLevel; }
    int32_t FreeCount() const { return Summons().freeCount; }
    int64_t FreeCountExpireDt() const { return Summons().freeCountExpireDt; }
    int32_t MaxFreeCount() const { return Summons().maxFreeCount; }  // below 1: no cap
    int32_t SaleRate() const { return Summons().saleRate; }          // percent off what gems pay

    bool CanUseFreeSummon() const { return FreeCount() > 0; }
    int32_t GetRemainFreeSummonCount() const;
    int32_t GetClampedSaleRate() const;
    /// Rounded down; it saturates.
    int32_t GetDiscountedGemCost(int32_t baseGemCost, int32_t summonCount) const;

    // A bonus in the player's language: "Attack", "+5%", and both.

    static std::string GetStatName(StatType type);
    static std::string GetStatValueText(StatType type, double value);
    static std::string BuildStatText(StatType type, double value);

private:
    struct Mastery {
        int32_t level = 0;
        const SubTableItem_RuneMastery* item = nullptr;  // null: no level is known yet
        std::optional<RuneMasteryLevelUp> pending;
    };

    const RuneSummonInfoDto& Summons() const;
    void MergeSlotList(const std::vector<RuneSlotDto>& slots);
    void MergeRuneCountList(const std::vector<RuneIdAndCountDto>& gains);
    /// For new runes: the server tells the mastery only with the login and a rune's next level.
    void AddToMastery(int32_t levels);
    void UpdateSlotData();
    /// How every change ends.
    void Publish(bool allowMasteryLevelUpEvent = false);
    void RebulidStatTotals(bool allowMasteryLevelUpEvent);
    void RebuildRuneMasteryStatTotals(bool allowMasteryLevelUpEvent);

    RuneLoginInfoDto _runeInfo;
    Mastery _mastery;
    std::vector<RuneStatTotal> runeStatTotals, runeMasteryStatTotals;
    Stat _totalStat;

    FIELDS(SubPlayerData_RuneInfo, _runeInfo);
};
