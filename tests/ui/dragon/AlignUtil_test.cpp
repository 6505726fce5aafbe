/*
 * Checks how AlignUtil orders dragon lines, either by a sort type or by the element that they are
 * to meet. The fixture alters lines in the player's own store and collects pointers to them, so
 * the expected lists are compared by address and not by content.
 */
#include "client/ui/dragon/AlignUtil.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/records/NetDataCharacter.h"
#include "tests/ScreenTest.h"

namespace {

struct DragonLists : ScreenTest {
    /// The great dragons of one element, all owned, with a power of their own.
    DataEvolutionSet& Owned(std::string_view attribute, int64_t power) {
        for (auto& [id, line] : store.dataEvolSet_Dic) {
            // A line handed out before is passed over, so two calls with the same element give two
            // different dragons.
            const bool isTaken = std::ranges::count(lines, &line) > 0;
            if (isTaken || line.CharacterType() != CharacterType::Uncommon || line.AttributeId() != attribute) continue;
            line.isHave = true;
            line.TotalPower = power;
            lines.push_back(&line);
            return line;
        }
        throw std::runtime_error("too few dragons");
    }

    SubPlayerData_Character& store = ChangePlayerData().Get<SubPlayerData_Character>();
    AlignUtil::Lines lines;
};

TEST_F(DragonLists, BeginWithTheSelectedThenWithOwnedOnes) {
    const DataEvolutionSet &weak = Owned("Fire", 10), &strong = Owned("Fire", 1000);
    DataEvolutionSet& missing = Owned("Fire", 5000);
    // At 5000 it is the strongest of the three, yet it must come last, behind the owned 1000 and
    // 10.
    missing.isHave = false;
    using enum CharSortingDropType;
    EXPECT_EQ(AlignUtil::ToAlign(lines, PowerDesc), (AlignUtil::Lines{&strong, &weak, &missing}));
    // The selected number lifts even a missing dragon to the front, and the others follow from 10
    // up to 1000.
    EXPECT_EQ(AlignUtil::ToAlign(lines, PowerAsce, nullptr, missing.SubTableItem().evolutionSetNum),
              (AlignUtil::Lines{&missing, &weak, &strong}));
    EXPECT_EQ(AlignUtil::ToAlign(lines, TakeDesc), lines);
}

TEST_F(DragonLists, KeepTheirOrderWhereAllIsEqual) {
    const auto twin = [](int32_t level) {
        return DataEvolutionSet::CreateDetached({.characterId = "uncommon_000", .level = level});
    };
    const auto first = twin(1), second = twin(2), third = twin(3);
    // These are raw pointers, so the three owners above must live as long as the list.
    const AlignUtil::Lines twins{first.get(), second.get(), third.get()};
    using enum CharSortingDropType;
    // The levels differ but must not count here. A descending order that merely reversed the
    // ascending one would turn 1, 2, 3 into 3, 2, 1 and fail.
    for (const auto type : {RarityDesc, RarityAsce, NameAsce, NameDesc, TakeAsce})
        EXPECT_EQ(AlignUtil::ToAlign(twins, type), twins) << NameOf(type);
}

TEST_F(DragonLists, CanBeginWithWhoBeatsAnElement) {
    const DataEvolutionSet &tree = Owned("Tree", 100), &water = Owned("Water", 500), &fire = Owned("Fire", 800);
    const DataEvolutionSet &neutral = Owned("Neutral", 550), &beginner = Owned("Tree", 80);
    // One Tree of 100 goes ahead of all, and the rest follow by power: 800, 550, 500 and 80. The
    // second Tree is not lifted with the first.
    EXPECT_EQ(AlignUtil::ToAlign(lines, "Water"), (AlignUtil::Lines{&tree, &fire, &neutral, &water, &beginner}));
    EXPECT_EQ(AlignUtil::ToAlign(lines, "Neutral"), (AlignUtil::Lines{&neutral, &fire, &water, &tree, &beginner}));
}

}  // namespace
