#include "client/reserve/records/PlayerDataSummary.h"

#include <gmock/gmock.h>

#include "client/data/player/battles/ContentResult.h"
#include "tests/data/player/Dragons.h"

using testing::ElementsAre;
using testing::HasSubstr;

TEST(PlayerDataSummary, ListsEveryLineAndSharesTheCountsOfActions) {
    TextsLoader::Texts tables = DragonTables();
    tables["GoddessCloth"] = Tsv("Id; 1; 2");
    const TestPlayer player(tables, {.uid = 7, .sessionKey = "secret", .createdCountry = "KR"});
    player.Get<SubPlayerData_Character>().UpdateDragon({{.evoSetId = "ember", .level = 6, .count = 4}}, false);
    const PlayerDataSummary summary(*player, 70, "phone", OsType::IOS);
    player.Get<SubPlayerData_Action>().actionCountInfo.countDic["Later"] = 3;

    ASSERT_EQ(summary.evolutionSets.size(), 3);
    const auto& ember = *std::ranges::find(summary.evolutionSets, "ember", &PlayerDataSummary::EvolutionSet::id);
    EXPECT_EQ(std::tuple(ember.count, ember.level, ember.attributeId, ember.rarityId),
              std::tuple(4, 6, "Fire", RarityId::Rare));
    EXPECT_THAT(ember.characterIds, ElementsAre("ember1", "ember3", "ember5"));
    EXPECT_EQ(ember.skills.at(2).id, "scales");
    EXPECT_EQ(summary.goddessCloths.size(), 2);
    EXPECT_THAT(ToJson(summary), AllOf(HasSubstr(R"("uid":7,"OrlixPlayerId":70)"), HasSubstr(R"("countryCode":"KR")"),
                                       HasSubstr(R"("Later":3)"), Not(HasSubstr("secret"))));
}

TEST(ContentResult, MergingKeepsTheFirstValueBeforeAndSumsWhatSucceeded) {
    const ContentResult results[] = {
        {false, {{{"stack", {1, 100}}}}},
        {true, {{{"stack", {10, 5}}}}},
        {true, {{{"stack", {15, 3}}}}, {{{PassType::Battle, {2, 4}}}}},
    };
    const ContentResult merged = ContentResult::Merge(results);
    const auto& stack = merged.stackBonus.changeInfoDic.At("stack");
    EXPECT_EQ(std::tuple(stack.prev, stack.add), std::tuple(10, 8));
    EXPECT_EQ(merged.pass.changeInfoDic.At(PassType::Battle).add, 4);
    EXPECT_TRUE(ContentResult::Merge({}).isSuccess);
}
