/*
 * Checks members, parties and sides of a fight as data, without putting an actor on the field:
 * when a member counts as injured or down, how an Ally searches and sums over its parties, and how
 * stats are set and scaled. The last test builds whole parties, one from the player's own deck and
 * one from a record of the net. In both, an entry that the tables do not know is dropped and the
 * others are kept.
 */
#include "client/battle/actors/Ally.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "tests/battle/FightTest.h"
#include "tests/data/player/Dragons.h"
#include "tests/support/HeardLog.h"

class PartyTest : public FightTest {};

TEST_F(PartyTest, TwoAttacksOfOthersKnockADragonOut) {
    const std::shared_ptr<PartyMember> member = Member("ember");
    // The share is attacks / 2 and is not capped, so a third attack gives 1.5. Injury is the state
    // in between: it ends where the knock-out begins.
    const struct {
        int attacks;
        bool isInjured, isKnockedOut;
        float share;
    } kCases[] = {{0, false, false, 0}, {1, true, false, 0.5f}, {2, false, true, 1}, {3, false, true, 1.5f}};
    for (const auto& one : kCases) {
        member->wasAttackCount = one.attacks;
        EXPECT_EQ(member->IsInjuryState(), one.isInjured) << one.attacks;
        EXPECT_EQ(member->IsDeathState(), one.isKnockedOut) << one.attacks;
        EXPECT_EQ(member->WasAttacked_Nor(), one.share);
    }
    // With the tables gone, the limit is still 2.
    JTableManager::Clear();
    EXPECT_EQ(PartyMember::MaxAttackCount(), 2);
}

TEST_F(PartyTest, WhoIsNotYetOrNoLongerAliveCountsAsDownUnlessItIsJustAppearing) {
    Ally ally;
    // A side without parties counts as beaten.
    EXPECT_TRUE(ally.IsAllDeath());
    ally.party_List = {std::make_shared<Party>()};
    const auto member = ally.party_List[0]->partyMember_List.emplace_back(Member("ember"));
    // The statuses are taken from the enum itself, so one added later is expected to count as down
    // until it is named here.
    for (const EnumNames::Member& status : NamesOf(AliveStatus()).Members()) {
        member->aliveStatus = static_cast<AliveStatus>(status.number);
        const bool stands = status.name == "Appearing" || status.name == "Alive";
        EXPECT_EQ(ally.IsAllDeath(), !stands) << status.name;
    }
}

TEST_F(PartyTest, ASideFindsItsMembers) {
    Ally ally;
    EXPECT_EQ(ally.GetMyParty(*Member("ember")), nullptr);
    for (int i = 0; i < 2; ++i) {
        auto party = ally.party_List.emplace_back(std::make_shared<Party>());
        party->partyMember_List = {Member("ember"), Member("common_09")};
    }
    // Both parties hold the same ids, so they can be told apart by the object alone. A member that
    // belongs to neither, as in the next line, yields the first party.
    EXPECT_EQ(ally.GetMyParty(*ally.party_List[1]->partyMember_List[1]), ally.party_List[1]);
    EXPECT_EQ(ally.GetMyParty(*Member("ember")), ally.party_List[0]);

    // The side empties the list it is given, so brook vanishes from it. A single party appends
    // instead, so its one ember makes three.
    MemberList found = {Member("brook")};
    EXPECT_TRUE(ally.Get_PartyMemberList_ByCharacterId("ember", found));
    EXPECT_EQ(found, (MemberList{ally.party_List[0]->partyMember_List[0], ally.party_List[1]->partyMember_List[0]}));
    ally.party_List[0]->Get_PartyMemberList_ByCharacterId("ember", found);
    EXPECT_EQ(found.size(), 3);
    EXPECT_FALSE(ally.Get_PartyMemberList_ByCharacterId("brook", found));
    EXPECT_EQ(ally.Get_PartyMemberCount_ByCharacterType(CharacterType::Common), 2);
    // Both sums run over the four members of the two parties.
    EXPECT_EQ(ally.TotalMaxHp(), 4000);
    EXPECT_EQ(ally.GetTotalBasicStat().Attack, 400);
}

TEST_F(PartyTest, ANewBasicStatHealsAndKeepsWhatConditionsAdd) {
    const std::shared_ptr<PartyMember> member = Member("ember");
    member->hp = 1;
    member->conditonStat.Attack = 0.5;
    // Attack becomes 40 * (1 + 0.5) = 60: what conditions add is a share of the basic stat and has
    // to survive its replacement. Hp rises from 1 to the new maximum.
    member->SetBasicStat({.Attack = 40, .MaxHp = 200, .StaggerHP = 30});
    EXPECT_EQ(member->hp, 200);
    EXPECT_EQ(member->staggerHP, 30);
    EXPECT_EQ(member->currentStat.Attack, 60);
    // Hp is now 200 of 100, which is held at 1. A maximum of 0 gives 0 instead of a division by
    // zero.
    member->maxHp = 100;
    EXPECT_EQ(member->HpNormal(), 1);
    member->maxHp = 0;
    EXPECT_EQ(member->HpNormal(), 0);
}

TEST_F(PartyTest, EnemiesGrowWithTheirStage) {
    // hp and att are shares on top, so they multiply by 1 + 1 = 2 and 1 + 0.5 = 1.5, while def is
    // added as it stands. baseLevel picks the level whose stat is scaled.
    const SubTableItem_AvilityRate rate{.hp = 1, .def = 7, .att = 0.5, .baseLevel = 20};
    const auto slime = PartyMember::Create_EvilPartyMember("slime", rate);
    const Stat grown = slime->subTableItem->Get_Stat(20);
    EXPECT_EQ(slime->maxHp, grown.MaxHp * 2);
    EXPECT_EQ(slime->basicStat.Attack, grown.Attack * 1.5);
    EXPECT_EQ(slime->basicStat.Defense, grown.Defense + 7);
    EXPECT_EQ(slime->myAlly, AllyFlagsType::Evil);
    EXPECT_EQ(slime->ActorPoolName, "slime_A_Prefab");
}

/// The player's deck, and that of another.
TEST(PartyOfDragons, IsMadeOfThoseThatTheTablesKnow) {
    TestPlayer player(DragonTables());
    auto& dragons = player.Get<SubPlayerData_Character>();
    dragons.UpdateDragon({{.evoSetId = "ember", .level = 4, .evolution = 3, .wasAttackCount = 1}}, true);
    // Written after the update, which has to create the entry first. The 300 hp of the member
    // below come from here.
    dragons.dataEvolSet_Dic.At("ember").TotalStat = {.Attack = 70, .MaxHp = 300};
    DataTeamPreset deck(0, *player);
    deck.Apply_Set(std::vector<DeckSetting>{{.id = "ember"}, {.id = "lost"}});
    const std::shared_ptr<Party> own = Party::Create(deck);
    ASSERT_EQ(own->partyMember_List.size(), 1);
    const PartyMember& ember = *own->partyMember_List[0];
    // The id is that of the evolution line followed by the evolution, "ember" and 3.
    EXPECT_EQ(ember.characterId, "ember3");
    EXPECT_EQ(ember.level, 4);
    EXPECT_EQ(ember.hp, 300);
    EXPECT_TRUE(ember.IsInjuryState());

    NetDataTeamPreset others;
    // The one number in stats becomes Attack. Although no hp is given, the member must still end
    // up with a maximum above 0.
    others.netDataCharacter_List = {{.characterId = "brook", .level = 2, .evolutionLevel = 1, .stats = {55}},
                                    {.characterId = "lost"}};
    HeardLog log;
    const std::shared_ptr<Party> foreign = Party::Create(others);
    ASSERT_EQ(foreign->partyMember_List.size(), 1);
    EXPECT_EQ(foreign->partyMember_List[0]->characterId, "brook1");
    EXPECT_EQ(foreign->partyMember_List[0]->basicStat.Attack, 55);
    EXPECT_GT(foreign->partyMember_List[0]->maxHp, 0);
}
