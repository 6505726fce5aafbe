/*
 * Answers the questions that the rune screens share: which runes the player owns, what the tables
 * say of them, how rarities fall into bands, and where a sum stands on the way of levels. Lookups
 * that find nothing give null, 0 or an empty text, and ShowBandEffect builds on that by showing
 * nothing. LevelGauge turns a LevelPlace into text and a bar.
 */
#include "client/ui/runes/Runes.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/ui/framework/Screen.h"
#include "engine/Effect.h"
#include "engine/widgets/Gauge.h"

COMPONENT(LevelGauge);

const SubPlayerData_RuneInfo& MyRunes() { return MyPlayerData().Get<SubPlayerData_RuneInfo>(); }

const RuneItemDto* FindMyRune(int64_t runeId) {
    const std::span<const RuneItemDto> runes = MyRunes().RuneList();
    const auto found = std::ranges::find(runes, runeId, &RuneItemDto::id);
    // Points into the player's own list, so it must not be kept beyond the next change of it.
    return runeId > 0 && found != runes.end() ? &*found : nullptr;
}

const SubTableItem_Rune* FindRuneRow(int64_t runeId) {
    return runeId > 0 ? Tables().Get<SubTable_Rune>().Get_Item(int32_t(runeId)) : nullptr;
}

bool IsRuneOfSlot(int64_t runeId, int32_t slotIndex) {
    const SubTableItem_Rune* row = FindRuneRow(runeId);
    return row && int32_t(row->slotIndex) == slotIndex;
}

int32_t MyMasteryPoints() {
    const auto& mastery = MyRunes().MasteryInfo();
    // The mastery info may be absent, which counts as 0 points.
    return mastery ? mastery->sumLv : 0;
}

std::string_view GetCostAssetId(int64_t costAssetItemId) {
    constexpr int64_t kFirstShard = 10022;
    constexpr std::string_view kShards[] = {AssetId::Asset_RuneShard_Neutral, AssetId::Asset_RuneShard_Fire,
                                            AssetId::Asset_RuneShard_Water, AssetId::Asset_RuneShard_Tree};
    const int64_t index = costAssetItemId - kFirstShard;
    // 10024 gives index 2, the water shard; 10026 gives 4, past the end, and so an empty id.
    return index >= 0 && index < std::ssize(kShards) ? kShards[index] : "";
}

int32_t GetParticleIndex(int32_t rarity) {
    constexpr int32_t kRaritiesOfABand = 3, kHighestBand = 5;
    // Three rarities share a band: 7 / 3 is 2. Anything from 15 up stays in band 5.
    return rarity < 0 ? -1 : std::min(rarity / kRaritiesOfABand, kHighestBand);
}

std::string GetRarityStateName(RuneRarity rarity) {
    // Grades within a band differ by the number at the end, so "Rare2" becomes "Rare". A value
    // without a name is all digits and ends up empty.
    std::string name = FormatValue(rarity);
    while (!name.empty() && name.back() >= '0' && name.back() <= '9') name.pop_back();
    return name;
}

std::string RarityText(RuneRarity rarity) { return Text(Format("Str_UI_Rune_Rarity_{0}", {int32_t(rarity)})); }

std::string OrderText(RuneOrder order) { return Text(Format("Str_UI_Rune_Oder_{0}", {int32_t(order)})); }

std::string MergeText(const std::string& copies, const SubTableItem_Rune& row) {
    return row.advanceCount > 0 ? Format("{0}/{1}", {copies, row.advanceCount}) : copies;
}

void ShowBandEffect(const Ref<Effect>& effect, const std::vector<std::string>& effectsByBand,
                    const SubTableItem_Rune* rune) {
    const int32_t band = rune ? GetParticleIndex(int32_t(rune->rarity)) : -1;
    // A null rune has become band -1 here, and a list shorter than the bands is allowed; both
    // leave the effect untouched.
    if (!effect || band < 0 || band >= std::ssize(effectsByBand)) return;
    effect->effect = effectsByBand[size_t(band)];
    Show(effect);
}

int32_t SummonLevelOf(const std::vector<const SubTableItem_RuneSummonLevel*>& levels, size_t row) {
    // The number comes from the row's id; if that can't be read as one, its place in the list
    // stands in.
    return ParseNumber<int32_t>(levels[row]->id).value_or(int32_t(row));
}

int32_t SummonLevelAt(const std::vector<const SubTableItem_RuneSummonLevel*>& levels, int64_t summonCount) {
    return SummonLevelOf(levels, LevelPlace::Of(levels, &SubTableItem_RuneSummonLevel::needCount, summonCount).row);
}

void LevelGauge::ShowLevel(int32_t level, const LevelPlace& place) {
    txtLevel->text = FormatValue(level);
    txtCount->text = place.isHighest ? "MAX" : Format("{0}/{1}", {place.progress, place.span});
    // With needs of 0, 10 and 30, a sum of 15 has gone 5 of 20, a quarter of the bar. A span of 0
    // counts as full, which also keeps it from being divided by.
    slider->value = place.isHighest || place.span == 0 ? 1 : float(place.progress) / float(place.span);
}

void LevelGauge::ShowNoLevel() {
    txtLevel->text = "1";
    txtCount->text = "0/0";
    slider->value = 0;
}
