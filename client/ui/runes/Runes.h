#pragma once

// What the rune screens know of runes, and of the way of levels on which summons and mastery stand.

#include <algorithm>
#include <string>
#include <vector>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/RuneTypes.h"
#include "client/data/tables/Table.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/views/CompGUIView.h"
#include "engine/values/Numbers.h"

class Effect;
class Gauge;
class SubPlayerData_RuneInfo;
struct RuneItemDto;
struct SubTableItem_Rune;
struct SubTableItem_RuneSummonLevel;

const SubPlayerData_RuneInfo& MyRunes();
/// Null for one that he does not own. Good until the next answer.
const RuneItemDto* FindMyRune(int64_t runeId);
/// Null for one that the tables lack.
const SubTableItem_Rune* FindRuneRow(int64_t runeId);
/// It belongs into this socket of the altar.
bool IsRuneOfSlot(int64_t runeId, int32_t slotIndex);
/// The sum of levels on which the player's mastery stands.
int32_t MyMasteryPoints();
/// What raises runes of this kind; empty for any other item.
std::string_view GetCostAssetId(int64_t costAssetItemId);

/// The six bands of rarities, from 0; -1 for a number below all of them.
int32_t GetParticleIndex(int32_t rarity);
/// The band's name, "Rare"; empty for a number that is no rarity.
std::string GetRarityStateName(RuneRarity rarity);
std::string RarityText(RuneRarity rarity);
std::string OrderText(RuneOrder order);
/// The copies that he has, of those that a merge takes. The last rune of a slot has no merge, so none of 0 are told.
std::string MergeText(const std::string& copies, const SubTableItem_Rune& row);
/// Shows the effect of a rune's band, if there is one.
void ShowBandEffect(const Ref<Effect>& effect, const std::vector<std::string>& effectsByBand,
                    const SubTableItem_Rune* rune);

/// Where a sum stands between the needs of two rows.
struct LevelPlace {
    size_t row = 0;
    int32_t progress = 0, span = 0;
    bool isHighest = false;

    /// Of rows with growing needs; there must be one.
    template <class Row> static LevelPlace Of(const std::vector<const Row*>& rows, int32_t Row::* need, int64_t sum) {
        LevelPlace place;
        while (place.row + 1 < rows.size() && sum >= rows[place.row + 1]->*need) ++place.row;
        const int32_t from = rows[place.row]->*need;
        const int32_t next = rows[std::min(place.row + 1, rows.size() - 1)]->*need;
        place.span = std::max(next - from, 0);
        place.progress = int32_t(std::clamp<int64_t>(sum - from, 0, place.span));
        place.isHighest = sum >= rows.back()->*need;
        return place;
    }
};

/// The number of this level of summons, from 0.
int32_t SummonLevelOf(const std::vector<const SubTableItem_RuneSummonLevel*>& levels, size_t row);
/// That of the highest one that so many summons have reached; there must be one.
int32_t SummonLevelAt(const std::vector<const SubTableItem_RuneSummonLevel*>& levels, int64_t summonCount);

/// A level, and how far it is to the next.
class LevelGauge : public CompGUIView {
public:
    void Refresh() override {}

protected:
    void ShowLevel(int32_t level, const LevelPlace& place);
    /// Without any levels.
    void ShowNoLevel();

    Ref<Label> txtLevel, txtCount;
    Ref<Gauge> slider;

    FIELDS(LevelGauge, txtLevel, txtCount, slider);
};
