/*
 * Keeps the rules of every battle world in one table and answers all questions about a world from
 * it. Each getter looks up the row by id through RulesOf and returns one column, so a new world
 * needs only its id and a row here.
 */
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"

#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"

namespace {

// The defaults serve twice: for what a row leaves out, and as the whole answer for an unknown id.
// Changing one alters both.
struct WorldRules {
    std::string_view id;
    ModeId mode = ModeId::Campaign;
    int32_t deckCount = 1;
    std::string_view attribute = AttributeId::Neutral;
    bool restartsOnDeckChange = false;
};

// The order of the rows is the order of GetWorldList. The ancient ruins name an element in their
// ids but leave the attribute neutral; only three daily bosses set another one.
constexpr WorldRules kWorlds[] = {
    {.id = WorldId::Campaign, .deckCount = 4, .restartsOnDeckChange = true},
    {.id = WorldId::DailyBoss_Neutral, .mode = ModeId::DailyBoss},
    {.id = WorldId::DailyBoss_Fire, .mode = ModeId::DailyBoss, .attribute = AttributeId::Fire},
    {.id = WorldId::DailyBoss_Water, .mode = ModeId::DailyBoss, .attribute = AttributeId::Water},
    {.id = WorldId::DailyBoss_Tree, .mode = ModeId::DailyBoss, .attribute = AttributeId::Tree},
    {.id = WorldId::AncientRuin_Neutral, .mode = ModeId::AncientRuin, .restartsOnDeckChange = true},
    {.id = WorldId::AncientRuin_Fire, .mode = ModeId::AncientRuin, .restartsOnDeckChange = true},
    {.id = WorldId::AncientRuin_Water, .mode = ModeId::AncientRuin, .restartsOnDeckChange = true},
    {.id = WorldId::AncientRuin_Tree, .mode = ModeId::AncientRuin, .restartsOnDeckChange = true},
    {.id = WorldId::DealBoss, .mode = ModeId::DealBoss, .deckCount = 4},
    {.id = WorldId::RankingPVP, .mode = ModeId::RankingPVP, .deckCount = 4},
    {.id = WorldId::FriendPVP, .mode = ModeId::Campaign},  // not the mode of its name
    {.id = WorldId::ClanBoss, .mode = ModeId::ClanBoss, .deckCount = 2},
};

WorldRules RulesOf(std::string_view worldId) {
    for (const WorldRules& world : kWorlds) {
        if (world.id == worldId) return world;
    }
    // An unknown or empty id gets the defaults: campaign mode, one deck, neutral, no restart.
    return {};
}

}  // namespace

std::vector<std::string_view> WorldId::GetWorldList() {
    std::vector<std::string_view> ids;
    // The views point to constants that live as long as the program, so callers may keep them.
    for (const WorldRules& world : kWorlds) ids.push_back(world.id);
    return ids;
}

ModeId WorldId::GetModeId(std::string_view worldId) { return RulesOf(worldId).mode; }
int32_t WorldId::GetMaxDeckCount(std::string_view worldId) { return RulesOf(worldId).deckCount; }
std::string_view WorldId::GetAttributeId(std::string_view worldId) { return RulesOf(worldId).attribute; }
bool WorldId::IsRestartDeckChanged(std::string_view worldId) { return RulesOf(worldId).restartsOnDeckChange; }
