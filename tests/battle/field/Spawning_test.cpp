/*
 * Plays a campaign stage on a built battle object and checks who is put onto the field, where and
 * when: the player's team, the enemy parties and the boss. Begin stores a layout in Preferences,
 * builds the battle and steps until it plays, so whatever shapes the start, such as that layout or
 * cleared cx and cz, has to be set before it. After that the tests move time on with Step and
 * Advance and read the field through Members, CountOn and PlaceOf.
 */
#include "client/DOduradira/SharedWithServer/Define/EnterBattleCharacterInfo.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/field/CompBattleBgSpeed.h"
#include "client/battle/field/CompBattleBoundingBox.h"
#include "client/battle/field/CompBattleEvilPartySpawn.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompShotBullet.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/motion/JTransNormalTimeTwoPts.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "engine/device/Preferences.h"
#include "engine/formats/Json.h"
#include "tests/ScreenTest.h"
#include "tests/battle/Battles.h"

namespace {

using testing::ElementsAre;
using testing::SizeIs;

class SpawningBattle : public BattleOfOneStage {
public:
    // Only notes the request and hands back an empty Ref, so no actor comes of it; tests read the
    // order and the places from entered instead.
    Ref<CompActor> EnterBattleDragon(const InsertDraonEnterInfo& info) override {
        entered.push_back(info);
        return {};
    }

    std::vector<InsertDraonEnterInfo> entered;

    FIELDS(SpawningBattle);
};
COMPONENT(SpawningBattle);

// The ground test leans on this layout: it finds comboInfoGo as a child by its name, and
// maxCameraSpeed is the upper bound it measures against.
constexpr char kBattle[] = R"(
SpawningBattle : CompBattleGameCamera_SkyAndGround, CompBattleGoodPartySpawn, CompBattleEvilPartySpawn, CompBattleBgSpeed, CompBattleBoundingBox, CompBeHittableManager, CompShotColliderManager
  teamPresetId = Campaign
  uiCanvas
  btnChat = none
  damageMeter = none
  suportDragonList = none
  comboText = none
  comboInfoGo
  maxCombo = 3
  maxCameraSpeed = 15
)";

class SpawningTest : public ScreenTest {
protected:
    // Stores the layout even when none is given, so that one stored earlier under the same key
    // can't shape this battle. It returns void because ASSERT_TRUE can't be used in a function
    // that returns a value.
    void Begin(std::string layout = {}) {
        Preferences::SetString(LayoutKey(), layout);
        battle = BuildObject(kBattle)->GetComponent<SpawningBattle>();
        good = battle->GetComponent<CompBattleGoodPartySpawn>();
        evil = battle->GetComponent<CompBattleEvilPartySpawn>();
        battle->Init("Campaign");
        // The limit of 200 steps lets a battle that never starts fail at the assertion rather than
        // hang the test.
        for (int i = 0; i < 200 && !battle->IsPlaying(); ++i) Step();
        ASSERT_TRUE(battle->IsPlaying());
    }

    static std::shared_ptr<const DataTeamPreset> Team() {
        return MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset("Campaign");
    }
    static std::string LayoutKey() { return "LOCAL_DECK_SETTING_Campaign_" + std::to_string(Team()->index); }

    MemberList Members(AllyFlagsType side) const { return battle->Get_Ally(side)->Get_PartyMember_List(); }
    /// Those who have an actor.
    size_t CountOn(AllyFlagsType side) const {
        // A member can stay on the list after its actor is gone, so the size of the list doesn't
        // tell how many are on the field.
        return std::ranges::count_if(Members(side),
                                     [](const auto& member) { return member->GetCompActor() != nullptr; });
    }
    // Gives x and z in tenths, the unit of the saved layout: 1.2 becomes 12. Rounding takes away
    // the float error of dividing by ten and multiplying again; the height is dropped. The member
    // must have an actor.
    static std::array<float, 2> PlaceOf(const PartyMember& member) {
        const Vector3 place = member.GetCompActor()->Object().Position();
        return {std::round(place.x * 10), std::round(place.z * 10)};
    }

    // Filled by Begin and not to be used before it.
    Ref<SpawningBattle> battle;
    Ref<CompBattleGoodPartySpawn> good;
    Ref<CompBattleEvilPartySpawn> evil;
};

TEST_F(SpawningTest, DragonsStandWhereTheyStoodAndTheServerIsTold) {
    const std::string first = Team()->EvosetIdList()[0]->id;
    // With the entries' own places cleared, 12 and -34 can only come from the layout in
    // Preferences.
    for (const auto& entry : Team()->EvosetIdList()) entry->cx = entry->cz = 0;
    // The second entry lies at 90 and -90 metres, far outside the field, so a member that took it
    // over unchanged would fail the range check below.
    Begin(R"([{"x":12,"z":-34,"id":")" + first + R"("},{"x":900,"z":-900,"id":"common_01"}])");
    const auto members = Members(AllyFlagsType::Good);
    EXPECT_EQ(members[0]->EvoSetId(), first);
    EXPECT_THAT(PlaceOf(*members[0]), ElementsAre(12, -34));
    EXPECT_EQ(CountOn(AllyFlagsType::Good), members.size());
    for (const auto& member : members) {
        EXPECT_TRUE(member->isUser);
        const auto [x, z] = PlaceOf(*member);
        // These bounds are in tenths as well: x from -10.1 to 7.1 and z from -25.8 to 8.1.
        EXPECT_TRUE(x >= -101 && x <= 71 && z >= -258 && z <= 81) << member->EvoSetId() << " " << x << " " << z;
    }

    // Tenths are cut off, not rounded, when a place is saved: 1.26 is 12.6 tenths and is expected
    // as 12, where rounding would give 13.
    members[0]->GetCompActor()->Object().SetPosition({1.26f, 0, -3.45f});
    Step(2);
    // One request has to reach both stores: the packet to the server and the local layout in
    // Preferences.
    good->RequestSaveDeck(true);
    const auto saved = *server.Sent<PacketEnum::SaveDeck>().deckInfo.deckSetting;
    EXPECT_THAT((std::array{saved[0].cx, saved[0].cz}), ElementsAre(12, -34));
    const std::string layout = Preferences::GetString(LayoutKey());
    // Only the start is compared, as the entries of the other members follow it.
    EXPECT_TRUE(layout.starts_with(R"([{"x":12,"z":-34,"id":")" + first)) << layout.substr(0, 80);
}

TEST_F(SpawningTest, ATeamWithoutPlacesSpreadsOut) {
    for (const auto& entry : Team()->EvosetIdList()) entry->cx = entry->cz = 0;
    Begin();
    std::vector<Vector3> places;
    for (const auto& member : Members(AllyFlagsType::Good)) {
        if (places.size() == Team()->EvosetIdList().size()) break;  // the common ones come later
        const Vector3 place = member->GetCompActor()->Object().Position();
        // Each newcomer is held against all who were placed before, which covers every pair once.
        for (const Vector3& other : places) EXPECT_GT((place - other).Length(), 2) << member->EvoSetId();
        places.push_back(place);
    }
    // Makes sure the loop had at least four members to compare; with one or none it would pass
    // without proving anything.
    EXPECT_GT(places.size(), 3);
}

TEST_F(SpawningTest, NineWhoComeOneByOneFindRoomBesideEachOther) {
    using Field = CompBattleGameCamera_SkyAndGround;
    Begin();
    const FieldArea area = Field::AllayDragonLimmitPosition().OfGroup(CompBattleGoodPartySpawn::kLowerHalf);
    // Each round starts from an empty field, so a choice that differs from call to call is tried
    // twenty times over.
    for (int round = 0; round < 20; ++round) {
        std::vector<Vector3> places;
        while (places.size() < 9) {
            // FreePlace is told only of the places already given, so an early choice mustn't use
            // up the room that the ninth will need.
            const Vector3 place = area.FreePlace(places);
            for (const Vector3& other : places) EXPECT_GT((place - other).Length(), 4) << "metres";
            places.push_back(place);
        }
    }
}

TEST_F(SpawningTest, TheFirstOfATeamLeavesRoomToThoseWhoFollow) {
    std::vector<std::string> followers{"uncommon_001", "uncommon_002", "uncommon_003", "uncommon_004"};
    for (int grade = 1; grade <= 9; ++grade) followers.push_back(fmt::format("common_0{}", grade));
    CompBattleGoodPartySpawn::PositionList layout;  // they fill all but the right end
    for (const std::string& id : followers) {
        const int32_t count = int32_t(layout.size());
        // Fills two columns, 0.6 and 4.9 metres to the right, in rows 4 metres apart. The division
        // is between integers, so counts 2 and 3 both give -250 + 1 * 40 = -210; the thirteenth
        // follower, count 12, ends at -10.
        layout.push_back({count % 2 == 0 ? 6 : 49, -250 + count / 2 * 40, id});
    }
    // Whoever the layout doesn't name now has no place of his own and must find one among the
    // others.
    for (const auto& entry : Team()->EvosetIdList()) entry->cx = entry->cz = 0;
    Begin(ToJson(layout));
    const MemberList team = Members(AllyFlagsType::Good);
    // Shows that the layout was really taken over; otherwise the distances below would say nothing
    // about a crowded field.
    EXPECT_THAT(PlaceOf(*team[1]), ElementsAre(6, -250));
    for (const auto& follower : team) {
        if (follower != team.front())
            EXPECT_GT((follower->position - team.front()->position).Length(), 3) << follower->EvoSetId();
    }
}

TEST_F(SpawningTest, ABrokenLayoutIsNone) {
    // This is well-formed JSON, but z holds text where a number belongs. The layout can't be read,
    // and the team has to enter all the same.
    Begin(R"([{"x":12,"z":"left"}])");
    EXPECT_GT(CountOn(AllyFlagsType::Good), 0);
}

TEST_F(SpawningTest, EnemiesComePartyByPartyUntilTheBossIsCalled) {
    Begin();
    Advance(1.5);
    const MemberList first = Members(AllyFlagsType::Evil);
    EXPECT_EQ(CountOn(AllyFlagsType::Evil), first.size());
    EXPECT_GT(first.size(), 2);
    EXPECT_TRUE(battle->stopStageTime) << "the clock waits for the boss";
    for (int party = 0; party < 6; ++party) {  // some come again
        battle->Kill_Ally(AllyFlagsType::Evil);
        Advance(3);
        // A party that comes a second time must have its health back, not the empty health it died
        // with.
        for (const auto& member : Members(AllyFlagsType::Evil)) EXPECT_EQ(member->hp, member->maxHp);
        EXPECT_GT(CountOn(AllyFlagsType::Evil), 2);
    }

    evil->SpawnBoss();
    Step(2);
    // SpawnBoss clears the field first: two steps later no enemy stands, yet the boss isn't
    // flagged as there. He follows within the next two seconds, and only then does the stage clock
    // run again.
    for (const auto& member : Members(AllyFlagsType::Evil)) EXPECT_FALSE(member->IsStanding());
    EXPECT_FALSE(battle->isBossSpawn);
    Advance(2);
    EXPECT_TRUE(battle->isBossSpawn);
    EXPECT_FALSE(battle->stopStageTime);
    EXPECT_THAT(battle->GetCompActorList(AllyFlagsType::Evil, CharacterType::Boss), SizeIs(1));
}

TEST_F(SpawningTest, TheTutorialsPartyComesOnceAndLeavesTheOthersWhole) {
    Begin();
    Advance(1.5);
    const MemberList before = Members(AllyFlagsType::Evil);
    evil->SetTutorialMonsterSpawnInfo(1);
    // The party on the field loses its actors within the call itself, before any step.
    for (const auto& member : before) EXPECT_FALSE(member->GetCompActor());
    Advance(1.5);
    EXPECT_THAT(Members(AllyFlagsType::Evil), SizeIs(3));
    battle->Kill_Ally(AllyFlagsType::Evil);
    // Ordinary parties follow each other within three seconds, as the test above relies on, so
    // five without a monster show that this one isn't repeated.
    Advance(5);
    EXPECT_EQ(battle->GetCompActorList(AllyFlagsType::Evil, CharacterType::Monster).size(), 0);

    // Ends the tutorial's hold and lets the stage's own parties come again.
    evil->ReflashStageMonster(true);
    Advance(1.5);
    EXPECT_GT(CountOn(AllyFlagsType::Evil), 2);
}

TEST_F(SpawningTest, WhoIsJustAppearingGoesWithHisParty) {
    Begin();
    while (CountOn(AllyFlagsType::Evil) == 0) Step();
    const MemberList appearing = Members(AllyFlagsType::Evil);
    // The loop stopped at the first step that showed an actor. If they were no longer appearing,
    // the test would only repeat the case of a party that stands.
    ASSERT_EQ(appearing.front()->aliveStatus, AliveStatus::Appearing);
    evil->ReflashStageMonster(true);
    // The list was taken before the call, so this looks at the old members and not at any who
    // replace them.
    for (const auto& member : appearing) EXPECT_FALSE(member->GetCompActor());
}

TEST_F(SpawningTest, DragonsWonBehindAWindowEnterWhenItCloses) {
    Begin();
    const auto dragons = Team()->Get_DataCharacter_List();
    std::vector<EnterBattleCharacterInfo> won;
    for (const DataCharacter* dragon : dragons)
        won.push_back(
            {.toBeEnteredIntoBattle = true, .dataCharacter = dragon, .dateTime = JTimer::Instance()->Get_UTCNow()});
    // This one brings a place of its own, which must be kept; the others are given theirs on
    // entering.
    won[1].spawnPosition = {9, 0, 9};
    good->Add_EnterBattleCharacterInfo_For_ShowFromBack(won);

    // In another mode the dragons must stay queued, not get lost: the same ones enter at the next
    // call, once the mode is Campaign.
    battle->modeId = ModeId::DailyBoss;
    good->OnWindowShowStateChanged(false);
    EXPECT_THAT(battle->entered, SizeIs(0)) << "only the main mode takes them in";
    battle->modeId = ModeId::Campaign;
    good->OnWindowShowStateChanged(false);
    ASSERT_THAT(battle->entered, SizeIs(won.size()));
    EXPECT_EQ(battle->entered[1].spawnPosition.x, 9);
    const auto isBetween = [&](size_t index, float low, float high) {
        const float x = battle->entered[index].spawnPosition.x;
        return x >= low && x <= high;
    };
    // Index 1 is left out because its place was given. The others are spread to both sides of the
    // middle: the first to the left, the third to the right, the fourth to the left again but
    // nearer.
    EXPECT_TRUE(isBetween(0, -3, -2) && isBetween(2, 2, 3) && isBetween(3, -2, -1));
    EXPECT_EQ(std::ranges::count_if(battle->entered, &InsertDraonEnterInfo::showPopupIfPossible), 1);

    good->OnWindowShowStateChanged(false);
    EXPECT_THAT(battle->entered, SizeIs(won.size())) << "each once";

    Advance(2);
    battle->entered.clear();
    // No change of a window is reported this time, so OnInitEveryStage and SpawnGoodAlly have to
    // let the waiting dragon in.
    good->Add_EnterBattleCharacterInfo_For_ShowFromBack(std::span(won).first(1));
    good->OnInitEveryStage();
    good->SpawnGoodAlly();
    EXPECT_THAT(battle->entered, SizeIs(1)) << "the window has closed between two stages";
}

TEST_F(SpawningTest, TheGroundRushesPastWhileEnemiesFall) {
    Begin();
    Advance(1.5);
    const auto speed = [&] {
        return battle->GetComponent<CompBattleGameCamera_SkyAndGround>()->GroundFieldCamera()->cameraMover[0]->speed;
    };
    const auto combo = battle->Object().Find("comboInfoGo");
    // Hidden beforehand, so that finding it active later proves that the kills showed it.
    combo->SetActive(false);
    EXPECT_EQ(speed(), 3);
    battle->Kill_Ally(AllyFlagsType::Evil);
    float fastest = 0;
    for (int i = 0; i < 60; ++i) {
        Step();
        // The speed rises and falls again within these steps, so the peak is kept rather than the
        // last value.
        fastest = std::max(fastest, speed());
    }
    EXPECT_GT(fastest, 12) << "three in a row";
    // 15 is the maxCameraSpeed set in kBattle.
    EXPECT_LE(fastest, 15);
    EXPECT_TRUE(combo->IsActive());
    Advance(0.5);
    EXPECT_EQ(speed(), 3);

    Advance(1.5);
    battle->Kill_Ally(AllyFlagsType::Evil);
    // Waits until the rush has begun, so that the battle stops in the middle of it. The ground
    // must then come to rest at 0 and not fall back to its usual 3.
    for (int i = 0; i < 60 && speed() == 3; ++i) Step();
    battle->StopPlaying();
    Advance(2.2);
    EXPECT_EQ(speed(), 0) << "the last kill ends the stage";
}

TEST_F(SpawningTest, ShotsThatLeaveTheFieldAreTakenBack) {
    Begin();
    Advance(1.5);
    battle->Play_AllWeapon(AllyFlagsType::Good);
    const auto& shots = CompShot::EnabledCompShots();
    for (int i = 0; i < 1000 && (shots.empty() || shots.front()->AliveStatus() != AliveStatus::Alive); ++i) Step();
    ASSERT_FALSE(shots.empty());
    const Ref<CompShot> shot = shots.front();
    // Shots are pooled, so the object outlives its use. A changed id tells that it was taken back.
    const auto id = shot->GetComponent<JPoolObject>()->Id();
    const auto staysOutside = [&] {
        for (int i = 0; i < 20; ++i) {
            // Set anew before each step, since the shot goes on flying by itself and could come
            // back into the field.
            shot->compShotBullet->Object().SetPosition({0, 60, 0});
            Step();
        }
        return shot->GetComponent<JPoolObject>()->Id() == id;
    };
    // The tolerant case has to come first: once the shot has been taken back, there is nothing
    // left to try it on.
    shot->ignoreDespawnWhenOutside = true;
    EXPECT_TRUE(staysOutside());
    shot->ignoreDespawnWhenOutside = false;
    EXPECT_FALSE(staysOutside());
}

}  // namespace
