/*
 * Checks the saved teams of dragons: when a save is announced, what a clone shares with its
 * source, how entries without a known dragon are treated, what healing costs and which lines pass
 * a filter. A team holds entries by the id of a line and looks the dragons up in the player's
 * store, so its power, injuries and cost follow what the server last said. The entries themselves
 * outlive that store.
 */
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/FilterUtil.h"
#include "tests/data/player/Dragons.h"

using testing::ElementsAre;

struct DragonTeams : DragonTest {
    static DeckInfo Deck(std::vector<DeckSetting> entries) { return {"Campaign", 1, "Mine", std::move(entries)}; }

    // Fetched before anything is saved. A save changes this same object, so the tests read the
    // result through it without asking again.
    std::shared_ptr<const DataTeamPreset> team = dragons.Get_DataTeamPreset("Campaign", 1);
};

TEST_F(DragonTeams, TheBattleHearsOnlyOfAnotherTeam) {
    const Heard saved(dragons.OnApplied_TeamSaved);
    // The last number is the running total of announcements. Moving ember to another place is not
    // another team and stays silent, while a new order is one. The same team again is announced
    // only when forced, and no row is announced with rePlay off, even if forced. The last row has
    // no entries at all, which renames the preset and keeps its members.
    const std::tuple<DeckInfo, bool, bool, int> saves[] = {{Deck({{"ember"}, {"brook"}}), false, true, 0},
                                                           {Deck({{"ember", 3, 1, 1}, {"brook"}}), true, false, 0},
                                                           {Deck({{"brook"}, {"ember"}}), true, false, 1},
                                                           {Deck({{"brook"}, {"ember"}}), true, true, 2},
                                                           {{"Campaign", 1, "Renamed", std::nullopt}, true, false, 3}};
    for (const auto& [deck, rePlay, force, times] : saves) {
        EXPECT_TRUE(dragons.Apply_Save_Team(deck, rePlay, force));
        EXPECT_EQ(saved.times, times);
    }
    EXPECT_EQ(team->name, "Renamed");
    EXPECT_THAT(team->GetEvoSetIdList(), ElementsAre("brook", "ember"));
}

TEST_F(DragonTeams, APresetThatDoesNotExistIsEmptyAndCannotBeSaved) {
    // An index past the end, a negative one and an unknown world are all refused, even with force.
    // Asking for such a preset still gives an object that can be used, with a power of 0, so
    // callers need no null check.
    for (const DeckInfo& deck : {DeckInfo{"ClanBoss", 2}, DeckInfo{"ClanBoss", -2}, DeckInfo{"Moon", 0}}) {
        EXPECT_FALSE(dragons.Apply_Save_Team(deck, true, true));
        EXPECT_EQ(dragons.Get_DataTeamPreset(deck.worldId, deck.deckIdx)->Get_TotalPowerAmount(), 0);
    }
    EXPECT_EQ(dragons.CurrentDataTeamPresetFromMode(), dragons.Get_DataTeamPresetList("Campaign").at(0));
}

TEST_F(DragonTeams, ACloneSharesPlacesButNotMembers) {
    dragons.Apply_Save_Team(Deck({{"ember"}, {"brook"}}), false, false);
    DataTeamPreset edited = team->Clone();
    // ember is a member already, so this adds no second entry and does not move the first: its cx
    // is still 0 at the end.
    edited.Apply_Add("ember", 4, 9, 9);
    edited.Apply_Add("common_09", 2, 1, 0);
    edited.Apply_Remove("brook");
    // The clone has its own list but points to the same entries, so this cz shows up in the saved
    // team too. Whoever edits a clone must replace an entry rather than write to it if the source
    // is to stay as it is.
    edited.EvosetIdList()[0]->cz = 5;
    EXPECT_THAT(edited.GetEvoSetIdList(), ElementsAre("ember", "common_09"));
    EXPECT_THAT(team->GetEvoSetIdList(), ElementsAre("ember", "brook"));
    EXPECT_THAT(team->GetDragonPositionList(), ElementsAre(CharacterPositionInfo{0, 5, "ember"}));
}

TEST_F(DragonTeams, UnknownLinesArePassedOverAndTheInjuredStay) {
    // ember stands here twice and "newer" is in no table. Power is summed for each entry, so ember
    // counts double, whereas the list of lines names it once; the unknown entry adds nothing to
    // either.
    dragons.Apply_Save_Team(Deck({{"newer"}, {"ember"}, {"brook"}, {"ember"}}), false, false);
    ServerSays({.evoSetId = "brook", .level = 1, .wasAttackCount = 1});
    ServerSays({.evoSetId = "ember", .level = 1});
    dragons.ReflashDragonStat(false);
    EXPECT_EQ(team->Get_TotalPowerAmount(), 2 * ember.TotalPower + brook.TotalPower);
    EXPECT_THAT(team->GetDataEvolSetList(), ElementsAre(&ember, &brook));
    EXPECT_THAT(team->GetInjuryDragonList(), ElementsAre("brook"));

    DataTeamPreset edited = team->Clone();
    // Clear leaves the injured in the team, so an emptied team need not be empty.
    edited.Clear();
    EXPECT_THAT(edited.GetEvoSetIdList(), ElementsAre("brook"));
}

TEST(DragonTeamOfAFormerLogin, HasItsEntriesButNoDragons) {
    std::shared_ptr<const DataTeamPreset> kept;
    {
        const TestPlayer player(DragonTables());
        auto& dragons = player.Get<SubPlayerData_Character>();
        dragons.Apply_Save_Team({"Campaign", 0, "Mine", std::vector<DeckSetting>{{"ember"}}}, false, false);
        dragons.UpdateDragon({{.evoSetId = "ember", .wasAttackCount = 1}}, false);
        kept = dragons.Get_DataTeamPreset("Campaign");
        // Shows that there was something to heal while the player lived, so the cost of 0 below
        // comes from the missing dragons and not from healthy ones.
        ASSERT_TRUE(kept->HasInjuryDragon());
    }
    EXPECT_THAT(kept->GetEvoSetIdList(), ElementsAre("ember"));
    EXPECT_THAT(kept->Clone().Get_DataCharacter_List(), testing::IsEmpty());
    EXPECT_EQ(kept->GetRecoveryCost(), 0);
}

TEST(DragonHealing, CostsMoreForTheKnockedOut) {
    const TestPlayer player(kRealTables);
    auto& dragons = player.Get<SubPlayerData_Character>();
    player.Get<SubPlayerData_GameInfo>().Apply_UserInfo({.gameInfo = {.clearStagesInfo = {{"Campaign", 20}}}});
    // The price is the gold earned in so many seconds, cut to a whole number. It is cut for each
    // dragon before the sum, as cutting the sum instead could give one more.
    const auto goldFor = [&](std::string_view config) {
        const float goldPerSecond = player.Get<SubPlayerData_GameInfo>().GetGPS();
        return int64_t(goldPerSecond * float(player->table->Get_ConfigInt(config)));
    };
    DataTeamPreset team(0, *player);
    team.Apply_Set(std::vector<DeckSetting>{{"uncommon_000"}, {"uncommon_001"}, {"uncommon_002"}});
    EXPECT_EQ(team.GetRecoveryCost(), 0);

    const int32_t knockOut = player->table->Get_ConfigInt("AttackDeathCount");
    // One attack below the limit is an injury, reaching it is a knock-out, and the third dragon
    // was not attacked and costs nothing.
    dragons.UpdateDragon({{.evoSetId = "uncommon_000", .wasAttackCount = knockOut - 1},
                          {.evoSetId = "uncommon_001", .wasAttackCount = knockOut}},
                         false);
    // Without an income both prices would be 0 and the sum below would prove nothing. The cleared
    // stage above provides that income.
    ASSERT_LT(goldFor("InjuryCost"), goldFor("DyingCost"));
    EXPECT_EQ(team.GetRecoveryCost(), goldFor("InjuryCost") + goldFor("DyingCost"));
}

TEST_F(DragonTeams, Filters) {
    using enum EvolSetFilterType;
    using Group = EvolSetFilterGroup;
    using Lines = std::vector<const DataEvolutionSet*>;
    dragons.Apply_Save_Team(Deck({{"ember"}, {"brook"}}), false, false);
    ServerSays({.evoSetId = "ember", .evolution = 5});
    ServerSays({.evoSetId = "common_09"});
    const Lines all = {&common, &brook, &ember};
    // ember and brook are in the team, ember and common_09 are owned. Have with WithoutTeam thus
    // drops ember for the team and brook for not being owned, which leaves common. The order is
    // compared as well: OnlyTeam puts ember before brook, unlike the list that went in.
    const std::tuple<Group, EvolSetFilterType, Lines> cases[] = {{Group::All, OnlyTeam, {&ember, &brook}},
                                                                 {Group::NotHave, OnlyTeam, {&brook}},
                                                                 {Group::Common, OnlyTeam, {}},
                                                                 {Group::Have, WithoutTeam, {&common}},
                                                                 {Group::All, Water, {&brook}},
                                                                 {Group::All, Attacker, {}},
                                                                 {Group::UnCommon, Tanker, {&ember}},
                                                                 {Group::All, Length, all}};
    for (const auto& [group, filter, passed] : cases) {
        EXPECT_EQ(FilterUtil::ToFilter(all, group, filter, *team), passed) << NameOf(group) << NameOf(filter);
    }
    EXPECT_EQ(FilterUtil::GetFilterCount(Tanker, all, *team), 2);
    // As a filter Length lets everything through, but as a count it gives 0.
    EXPECT_EQ(FilterUtil::GetFilterCount(Length, all, *team), 0);
    EXPECT_EQ(FilterUtil::GetFilterCount(All, *team), 1);
    EXPECT_EQ(FilterUtil::GetFilterCount(OnlyTeam, *team), 2);
}
