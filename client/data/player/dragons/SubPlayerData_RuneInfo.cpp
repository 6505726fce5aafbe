/*
 * Holds the server's record of runes, slots, mastery and summons, and derives the bonus from it.
 * The Apply methods replace or merge one part of _runeInfo and then call Publish, which links the
 * table rows, rebuilds the totals and last of all tells the listeners. The totals and _mastery are
 * derived from that record, so a change to it shows in them only after Publish. A part that the
 * server has not sent stays an empty optional, and the readers answer with an empty list or a
 * default instead.
 */
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"

#include <algorithm>

#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/tables/dragons/SubTable_StatType.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/summons/SubTable_RuneMastery.h"
#include "engine/values/Numbers.h"

STORE(SubPlayerData_RuneInfo);

namespace {

// Creates the part on its first entry; the callers ask for it inside their loops, so an empty list
// creates nothing.
template <class Part> Part& Ensure(std::optional<Part>& part) { return part ? *part : part.emplace(); }

std::vector<RuneStatTotal> TotalsOf(const Stat& sums) {
    std::vector<RuneStatTotal> totals;
    for (size_t index = 0; index < Stat::kCount; ++index) {
        const auto type = static_cast<StatType>(index);
        if (const double sum = sums.Get_Value(type); sum != 0) totals.push_back({type, sum});
    }
    return totals;
}

const SubTableItem_StatType* FindStatType(StatType type) {
    const auto* types = FindTable<SubTable_StatType>();
    return types ? types->Get_Item(type) : nullptr;
}

}  // namespace

// The server's record

void SubPlayerData_RuneInfo::Apply_RuneStat(const RuneLoginInfoDto& info) {
    _runeInfo = info;
    // Forgetting the row makes the rebuild in Publish find no earlier level to compare with. It
    // also drops a level-up that still waited to be shown.
    _mastery = {};
    Publish();
}

void SubPlayerData_RuneInfo::Apply_RuneMainInfo(const RuneMainInfoDto& info) {
    if (info.runeSummonInfo) {
        ApplySummonMeta(*info.runeSummonInfo);
        MergeRuneCountList(info.runeSummonInfo->runeIdAndCountList);
    }
    if (info.runeSlotInfo) MergeSlotList(info.runeSlotInfo->slotList);
    Publish();
}

void SubPlayerData_RuneInfo::Apply_SummonInfo(const RuneSummonInfoDto& info) {
    // The comparison must come before ApplySummonMeta, which overwrites the stored count. With 20
    // stored, an answer of 30 adds its runes; the same answer again finds 30 against 30 and adds
    // none.
    if (info.summonCount > SummonCount()) MergeRuneCountList(info.runeIdAndCountList);
    ApplySummonMeta(info);
    Publish();
}

void SubPlayerData_RuneInfo::Apply_MasteryInfo(const RuneMasteryInfoDto& info) {
    _runeInfo.masteryInfo = info;
    // The one caller that lets OnRuneMasteryLevelUp be raised; after the others a new level only
    // waits as pending.
    Publish(true);
}

void SubPlayerData_RuneInfo::Apply_RuneRewardItems(const std::vector<ItemInfo>& items) {
    std::vector<RuneIdAndCountDto> gains;
    for (const ItemInfo& item : items) {
        if (item.itemId > 0) gains.push_back({item.itemId, item.cnt});
    }
    if (gains.empty()) return;
    MergeRuneCountList(gains);
    Publish();
}

void SubPlayerData_RuneInfo::Apply_RuneSlotInfo(const RuneSlotInfoDto& info) {
    if (info.slotList.empty()) return;
    MergeSlotList(info.slotList);
    Publish();
}

void SubPlayerData_RuneInfo::Apply_RuneItemInfo(const RuneItemInfoDto& info) {
    if (info.runeList.empty()) return;
    // An entry replaces the known rune whole, so its count is a new total and not a gain as in
    // MergeRuneCountList.
    for (const RuneItemDto& rune : info.runeList)
        ReplaceOrAdd(Ensure(_runeInfo.runeItemInfo).runeList, rune, &RuneItemDto::id);
    Publish();
}

void SubPlayerData_RuneInfo::Apply_MergedRunes(const RuneItemInfoDto& info) {
    for (const RuneItemDto& rune : info.runeList) {
        // Has to run before Apply_RuneItemInfo, after which no rune would look new. A new rune of
        // level 3 adds 3 points; one already in the list adds none here.
        if (std::ranges::count(RuneList(), rune.id, &RuneItemDto::id) == 0) AddToMastery(rune.lv);
    }
    Apply_RuneItemInfo(info);
}

void SubPlayerData_RuneInfo::MergeSlotList(const std::vector<RuneSlotDto>& slots) {
    for (const RuneSlotDto& slot : slots)
        ReplaceOrAdd(Ensure(_runeInfo.runeSlotInfo).slotList, slot, &RuneSlotDto::idx);
}

void SubPlayerData_RuneInfo::MergeRuneCountList(const std::vector<RuneIdAndCountDto>& gains) {
    for (const auto& [id, gained] : gains) {
        std::vector<RuneItemDto>& runes = Ensure(_runeInfo.runeItemInfo).runeList;
        if (const auto known = std::ranges::find(runes, id, &RuneItemDto::id); known != runes.end()) {
            // A gain may be negative, but the spare copies stop at 0.
            known->count = std::max<int64_t>(known->count + gained, 0);
        } else {
            // The first copy becomes the rune itself and only the rest are spare: a gain of 3
            // gives level 1 with a count of 2, and one point of mastery.
            runes.push_back({.id = id, .lv = 1, .count = std::max<int64_t>(gained - 1, 0)});
            AddToMastery(1);
        }
    }
}

void SubPlayerData_RuneInfo::AddToMastery(int32_t levels) {
    // Without the server's sum there is nothing to add to; starting one here would make a partial
    // sum look like the whole.
    if (_runeInfo.masteryInfo) _runeInfo.masteryInfo->sumLv += levels;
}

std::span<const RuneItemDto> SubPlayerData_RuneInfo::RuneList() const {
    if (!_runeInfo.runeItemInfo) return {};
    return _runeInfo.runeItemInfo->runeList;
}

std::span<const RuneSlotDto> SubPlayerData_RuneInfo::SlotList() const {
    if (!_runeInfo.runeSlotInfo) return {};
    return _runeInfo.runeSlotInfo->slotList;
}

void SubPlayerData_RuneInfo::Publish(bool allowMasteryLevelUpEvent) {
    // Everything derived is renewed before NotifyChanged, so that a listener reads slots and
    // totals that fit the new record.
    UpdateSlotData();
    RebulidStatTotals(allowMasteryLevelUpEvent);
    NotifyChanged();
}

/// Links runes and slots to their rows. A slot's level and count follow its rune's.
void SubPlayerData_RuneInfo::UpdateSlotData() {
    const auto& rows = playerData->table->Get<SubTable_Rune>();
    if (_runeInfo.runeItemInfo) {
        for (RuneItemDto& rune : _runeInfo.runeItemInfo->runeList) rune.data = rows.Get_Item(rune.id);
    }
    if (!_runeInfo.runeSlotInfo) return;
    const std::span<const RuneItemDto> runes = RuneList();
    for (RuneSlotDto& slot : _runeInfo.runeSlotInfo->slotList) {
        slot.data = rows.Get_Item(slot.runeId);
        const auto rune = std::ranges::find(runes, slot.runeId, &RuneItemDto::id);
        // A slot whose rune is not in the list keeps the level and count that came with it; StatOf
        // falls back on that level.
        if (rune == runes.end()) continue;
        slot.runeLv = rune->lv;
        slot.runeCount = rune->count;
    }
}

// The bonus

double SubPlayerData_RuneInfo::CalcRuneStatValue(float start, float add, int32_t level) {
    // The first level gives the start value alone: start 2 and add 0.5 make 4 at level 5. Levels
    // below 1 count as 1.
    return start + add * float(std::max(level, 1) - 1);
}

void SubPlayerData_RuneInfo::RebulidStatTotals(bool allowMasteryLevelUpEvent) {
    runeStatTotals = TotalsOf(StatOf(*playerData->table, RuneList(), SlotList()));
    // Must precede the sum below, which adds up both lists. The dragons are refreshed last, when
    // _totalStat is complete.
    RebuildRuneMasteryStatTotals(allowMasteryLevelUpEvent);
    _totalStat = {};
    for (const auto& [type, value] : runeStatTotals) _totalStat.Add_Value(type, value);
    for (const auto& [type, value] : runeMasteryStatTotals) _totalStat.Add_Value(type, value);
    CompCharStatManager::ReflashDragonStat();
}

Stat SubPlayerData_RuneInfo::StatOf(const Table& table, std::span<const RuneItemDto> runes,
                                    std::span<const RuneSlotDto> slots) {
    Stat sum;
    const auto& rows = table.Get<SubTable_Rune>();
    // The slots bring the equip effect and the loop after them the hold effect, so an equipped
    // rune counts in both. If they raise the same stat by 20 and 3, the sum gets 23.
    for (const RuneSlotDto& slot : slots) {
        const SubTableItem_Rune* row = rows.Get_Item(slot.runeId);
        const auto rune = std::ranges::find(runes, slot.runeId, &RuneItemDto::id);
        // The rune list has the newer level after a level-up, so it goes before the slot's own
        // copy.
        const int32_t level = rune != runes.end() ? rune->lv : slot.runeLv;
        if (row)
            sum.Add_Value(row->equipStatType,
                          CalcRuneStatValue(row->equipStatStartValue, row->equipStatAddValue, level));
    }
    for (const RuneItemDto& rune : runes) {
        const SubTableItem_Rune* row = rows.Get_Item(rune.id);
        if (!row) continue;
        sum.Add_Value(row->holdEffectStatType,
                      CalcRuneStatValue(row->holdEffectStatStartValue, row->holdEffectStatAddValue, rune.lv));
    }
    return sum;
}

void SubPlayerData_RuneInfo::RebuildRuneMasteryStatTotals(bool allowMasteryLevelUpEvent) {
    const auto levels =
        playerData->table->Get<SubTable_RuneMastery>().LevelsUpTo(MasteryInfo() ? MasteryInfo()->sumLv : 0);
    // No points are known, or too few for the first level. The reset also clears a waiting
    // level-up.
    if (!MasteryInfo() || levels.empty()) {
        runeMasteryStatTotals.clear();
        _mastery = {};
        return;
    }
    const SubTableItem_RuneMastery& row = *levels.back();
    runeMasteryStatTotals = TotalsOf(row.stat);

    const Mastery before = _mastery;
    // The index serves only when the id is no number: with five levels reached it is 4, and the
    // fallback gives 5.
    _mastery.level = GetRuneMasteryLevelValue(row, int32_t(levels.size()) - 1);
    _mastery.item = &row;
    // The first level known is taken quietly, as is one that is equal or lower.
    if (!before.item || before.level >= _mastery.level) return;
    // Stored before the event is raised, so that a handler can already consume it, and stored even
    // when no event follows.
    SetPendingMasteryLevelUp({before.level, _mastery.level, &row});
    if (allowMasteryLevelUpEvent) OnRuneMasteryLevelUp.Raise(before.level, _mastery.level, &row);
}

int32_t SubPlayerData_RuneInfo::GetRuneMasteryLevelValue(const SubTableItem_RuneMastery& row, int32_t index) {
    return ParseNumber<int32_t>(row.id).value_or(index + 1);
}

// Summons

const RuneSummonInfoDto& SubPlayerData_RuneInfo::Summons() const {
    // One shared default lets the getters return plain values and references before the server has
    // told any summons.
    static const RuneSummonInfoDto kNone;
    return _runeInfo.runeSummonInfo ? *_runeInfo.runeSummonInfo : kNone;
}

int32_t SubPlayerData_RuneInfo::GetRemainFreeSummonCount() const {
    // A cap of 0 becomes INT32_MAX, which also keeps the upper bound of the clamp above its lower
    // one. With 7 free and a cap of 5 the answer is 5.
    return std::clamp(FreeCount(), 0, MaxFreeCount() > 0 ? MaxFreeCount() : INT32_MAX);
}

int32_t SubPlayerData_RuneInfo::GetClampedSaleRate() const { return std::clamp(SaleRate(), 0, 100); }

int32_t SubPlayerData_RuneInfo::GetDiscountedGemCost(int32_t baseGemCost, int32_t summonCount) const {
    if (baseGemCost <= 0 || summonCount <= 0) return 0;
    // The limit leaves room for the factor of up to 100 in the next line.
    const int64_t fullPrice = std::min(int64_t{baseGemCost} * summonCount, INT64_MAX / 100);
    // Rounds once, on the whole price: 11 summons at 30 gems with 15 percent off make 330 * 85 /
    // 100 = 280.
    return Saturate<int32_t>(fullPrice * (100 - GetClampedSaleRate()) / 100);
}

// Texts

std::string SubPlayerData_RuneInfo::GetStatName(StatType type) {
    const SubTableItem_StatType* row = FindStatType(type);
    return row ? Text(row->strName) : FormatValue(type);
}

std::string SubPlayerData_RuneInfo::GetStatValueText(StatType type, double value) {
    // These two are kept as fractions, so 0.05 is shown as 5; other stats are shown as they are
    // and never ask the table for a format.
    const bool isPercent = type == StatType::Damage || type == StatType::Hp;
    const double shown = isPercent ? value * 100 : value;
    const SubTableItem_StatType* row = isPercent ? FindStatType(type) : nullptr;
    std::string text = row && !row->strFormat.empty() ? Text(row->strFormat, shown) : FormatValue(shown, "#,0.##");
    // The table's format may bring its own sign, so a plus is added only where the text has none:
    // 1234.5 of a plain stat becomes "+1,234.5".
    if (value > 0 && !text.empty() && text[0] != '+' && text[0] != '-') text.insert(0, "+");
    return text;
}

std::string SubPlayerData_RuneInfo::BuildStatText(StatType type, double value) {
    const std::string name = GetStatName(type);
    return (name.empty() ? "" : name + " ") + GetStatValueText(type, value);
}
