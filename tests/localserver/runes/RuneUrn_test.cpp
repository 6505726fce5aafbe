/*
 * Checks the urn against the chances that the player is shown. For three levels it draws 100000
 * runes, counts them by rune and by rarity, and compares each count with its line of the table.
 */
#include "localserver/runes/RuneUrn.h"

#include <gmock/gmock.h>

#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/data/tables/summons/SubTable_RuneSummonRateView.h"
#include "localserver/realm/Dice.h"
#include "tests/Game.h"

namespace {

/// For each line of the chances that he is shown, at that level.
void ExpectRolledAsShown(const RuneUrn& urn, int32_t level) {
    constexpr int32_t kRolls = 100'000;
    const auto* row = Tables().Get<SubTable_RuneSummonLevel>().Get_Item(std::to_string(level));
    OrderedMap<int32_t, int32_t> rolled;
    // A fixed seed for each level makes every run the same, so the test can't fail by bad luck now
    // and then.
    Dice dice(uint64_t(level) + 1);
    for (int32_t i = 0; i < kRolls; ++i) {
        const SubTableItem_Rune& rune = urn.Draw(dice, row->needCount);
        ++rolled[rune.id];
        ++rolled[int32_t(rune.rarity)];
    }
    for (const auto& line : Tables().Get<SubTable_RuneSummonRateView>()) {
        const double share = line.chances.at(size_t(level)) / 100, expected = share * kRolls;
        // For a chance of 1 percent 1000 are expected, and about 157 more or fewer are allowed.
        const double fiveSigmas = 5 * std::sqrt(expected * (1 - share));
        EXPECT_NEAR(rolled.ValueOr(line.id), expected, fiveSigmas) << line.id << " at level " << level;
    }
}

TEST(Runes, AreRolledAsThePlayerIsShown) {
    const TestPlayer player(kRealTables);
    const RuneUrn urn(Tables());
    for (const int32_t level : {0, 7, 14}) ExpectRolledAsShown(urn, level);
}

}  // namespace
