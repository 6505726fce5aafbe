/*
 * Pins down the lookups that turn ids into game rules: world names into mode, deck count,
 * attribute and restart rule, attribute names into dominance and order, and server names or type
 * pairs into server entries. The tests share no fixture or state, and call the lookups directly.
 * Unknown, empty or wrongly cased names are mixed in with the good ones, so the fallback values
 * are fixed as well.
 */
#include <gmock/gmock.h>

#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/PhysicalServerId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"

TEST(WorldId, KnowsTheRulesOfEachKindOfWorld) {
    const struct {
        std::string_view world;
        ModeId mode;
        int32_t decks;
        std::string_view attribute;
        bool restarts;
    } cases[] = {
        {"Campaign", ModeId::Campaign, 4, "Neutral", true},
        {"DailyBoss_Water", ModeId::DailyBoss, 1, "Water", false},
        {"AncientRuin_Fire", ModeId::AncientRuin, 1, "Neutral", true},
        {"RankingPVP", ModeId::RankingPVP, 4, "Neutral", false},
        {"ClanBoss", ModeId::ClanBoss, 2, "Neutral", false},
        {"FriendPVP", ModeId::Campaign, 1, "Neutral", false},
        {"TotalAncientStage", ModeId::Campaign, 1, "Neutral", false},
        {"campaign", ModeId::Campaign, 1, "Neutral", false},
        {"", ModeId::Campaign, 1, "Neutral", false},
    };
    // Campaign mode alone does not identify the Campaign world: FriendPVP, TotalAncientStage,
    // lower-case campaign and the empty name give that mode too, but with one deck instead of
    // four.
    for (const auto& [world, mode, decks, attribute, restarts] : cases) {
        SCOPED_TRACE(world);
        EXPECT_EQ(WorldId::GetModeId(world), mode);
        EXPECT_EQ(WorldId::GetMaxDeckCount(world), decks);
        EXPECT_EQ(WorldId::GetAttributeId(world), attribute);
        EXPECT_EQ(WorldId::IsRestartDeckChanged(world), restarts);
    }
    const auto worlds = WorldId::GetWorldList();
    ASSERT_EQ(worlds.size(), 13u);
    EXPECT_EQ(worlds.front(), "Campaign");
    EXPECT_EQ(worlds.back(), "ClanBoss");
}

TEST(AttributeId, ThreeElementsBeatEachOtherInARingAndNeutralOnlyItself) {
    // Collected in loop order, attacker first, so the final list proves both the wins and the
    // absence of others. The lower-case fire and tree must add nothing.
    std::vector<std::string> wins;
    for (const std::string attacker : {"Neutral", "Fire", "Water", "Tree", "fire"}) {
        for (const std::string hit : {"Neutral", "Fire", "Water", "Tree", "tree"}) {
            if (!AttributeId::IsDominate(attacker, hit)) continue;
            wins.push_back(attacker + ">" + hit);
            // GetRecessive goes back from the beaten attribute to its winner, except that Neutral
            // gives an empty id although it dominates itself.
            EXPECT_EQ(AttributeId::GetRecessive(hit), hit == "Neutral" ? "" : attacker);
        }
    }
    EXPECT_THAT(wins, testing::ElementsAre("Neutral>Neutral", "Fire>Tree", "Water>Fire", "Tree>Water"));
}

TEST(AttributeId, OrdersEndAtBothSides) {
    const std::pair<int32_t, std::string_view> cases[] = {
        {-1, ""}, {0, "Neutral"}, {1, "Fire"}, {2, "Water"}, {3, "Tree"}};
    for (const auto& [order, id] : cases) {
        EXPECT_EQ(AttributeId::GetAttributeByOrderId(order), id);
        EXPECT_EQ(AttributeId::GetAttributeOrder(id), order);
    }
    // Kept out of the table because the way back differs: the empty id has order -1, not 4.
    EXPECT_EQ(AttributeId::GetAttributeByOrderId(4), "");
}

TEST(PhysicalServerId, FindsOnlyTheDevelopmentServer) {
    using namespace PhysicalServerId;
    EXPECT_EQ(Get_PhysicalServerInfo("Dev")->name, "dev");
    for (const char* name : {"Qa", "dev", ""}) EXPECT_FALSE(Get_PhysicalServerInfo(name)) << name;
    EXPECT_FALSE(Get_PhysicalServerInfo(ServerCodeType::DEV, MarketPlatformType::Google));
    EXPECT_THAT(Get_ServerCode_MarketplatformType(PhysicalServerIdType::Dev),
                testing::Pair(std::nullopt, MarketPlatformType::Unified));
}

TEST(IdLists, EachConstantHoldsItsOwnName) {
    EXPECT_STREQ(ConfigId::RefreshActionMinLimit, "RefreshActionMinLimit");
    EXPECT_STREQ(StringId::Str_SysTem_TutorialScrollDesc, "Str_SysTem_TutorialScrollDesc");
}
