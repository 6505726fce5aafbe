/*
 * Checks which treasures a hunt can give, how heavily each weighs, and how dragons and their
 * treasure items find each other. Each test appends its own rows to the fixed tables of WithHunt.
 * Weights then runs the rules for group 1000 at a fixed day, so the result does not depend on the
 * real date.
 */
#include "client/data/tables/summons/TreasureRules.h"

#include "tests/support/Tables.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

/// Four dragons, of whom one is still unheard of and one is special; the essence is item 10039.
std::shared_ptr<const Table> WithHunt(std::string_view rows) {
    // The opening time of "future" is in milliseconds and falls in 2100, long after the day that
    // Weights uses. Type 1 marks "odd" as the special one.
    return LoadTables(
        {{"EvolutionSet", Tsv("EvolutionSetId OpenTime Type; ember _ 0; brook _ 0; "
                              "future 4102444800000 0; odd _ 1")},
         {"Item", Tsv("Id Type; 501 10; 502 10; 503 10; 504 10; 10039 0")},
         {"TreasureSummonGroup",
          Tsv(std::string("Id GroupIndex DragonId SummonProbability ItemId_0 ItemCount_0 ItemId_1 ItemCount_1; ")
                  .append(rows))}});
}

// By default the player owns none of these dragons.
std::vector<std::pair<int32_t, int64_t>> Weights(const Table& tables, std::string_view owned = "") {
    std::vector<std::pair<int32_t, int64_t>> weights;
    const auto owns = [&](std::string_view dragon) { return dragon == owned; };
    for (const TreasureOutcome& one : TreasureOutcomes(tables, 1000, owns, DateTime(2025, 1, 15)))
        weights.emplace_back(one.id, one.weight);
    return weights;
}

TEST(TreasureRules, TheEssenceHasItsChanceAndAllOthersShareTheRest) {
    // Row 2 is in group 2000 and must not appear. The chances 1 and 900 of the dragons play no
    // part: both weigh the same.
    const std::string dragons = "9 1000 brook 1 502 1 0 0; 4 1000 ember 900 501 1 0 0; 2 2000 ember 1 501 1 0 0";
    const struct {
        const char* essence;
        std::vector<std::pair<int32_t, int64_t>> weights;
    } cases[] = {{"", {{4, 1}, {9, 1}}},
                 {"; 1 1000 0 2500 10039 3 0 0", {{1, 5000}, {4, 7500}, {9, 7500}}},
                 {"; 1 1000 _ 12000 10039 3 0 0", {{1, 20000}, {4, 0}, {9, 0}}},
                 {"; 1 1000 _ -5 10039 3 0 0", {{1, 0}, {4, 10000}, {9, 10000}}}};
    for (const auto& [essence, weights] : cases) EXPECT_EQ(Weights(*WithHunt(dragons + essence)), weights) << essence;
}

TEST(TreasureRules, ASpecialOrFutureDragonIsFoundOnlyByItsOwner) {
    // "lost" is in no table of dragons, and row 4 has a reward with count 0. Row 5 counts because
    // its second slot is filled.
    const auto tables = WithHunt(
        "1 1000 odd 1 504 1 0 0; 2 1000 future 1 503 1 0 0; 3 1000 lost 1 501 1 0 0; "
        "4 1000 ember 1 501 0 0 0; 5 1000 ember 1 0 0 501 1");
    EXPECT_THAT(Weights(*tables), ElementsAre(Pair(5, 1)));  // without a reward there is nothing to find
    EXPECT_THAT(Weights(*tables, "odd"), ElementsAre(Pair(1, 1), Pair(5, 1)));
    EXPECT_THAT(Weights(*tables, "future"), ElementsAre(Pair(2, 1), Pair(5, 1)));
    EXPECT_THAT(Weights(*WithHunt("1 1000 odd 1 504 1 0 0")), IsEmpty());
}

TEST(TreasureRules, ADragonAndItsTreasureFindEachOtherByTheSmallestRow) {
    const auto tables = WithHunt(
        "9 1000 ember 1 501 1 0 0; 4 2000 ember 1 502 1 0 0; 1 1000 _ 1 10039 1 0 0; "
        "2 1000 lost 1 503 1 0 0");
    // Ember has rows 9 and 4, and the smaller id wins, even from another group. Blanks around the
    // name are ignored.
    EXPECT_EQ(TryGetTreasureItemId(*tables, " ember "), 502);
    EXPECT_EQ(TryGetTreasureItemId(*tables, "0"), 0);
    EXPECT_EQ(TryGetTreasureDragonId(*tables, 501), "ember");
    // Item 503 leads to a dragon that does not exist and 10039 to a row without one; both give an
    // empty name.
    EXPECT_EQ(TryGetTreasureDragonId(*tables, 503), "");
    EXPECT_EQ(TryGetTreasureDragonId(*tables, 10039), "");
}

}  // namespace
