/*
 * Plays friend matches and a practice match through the whole game, from the server's answer to
 * the result screen. The fixture enters the main battle and asks for one pair of decks. The friend
 * matches hand these to the ranking data before the mode changes, while the practice match loads
 * its scene by hand and sets the opponent itself. Every test ends by waiting until the duel is
 * gone and an ordinary stage plays again.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/duels/CompBattleController_FriendlyPVP.h"
#include "client/battle/duels/CompBattleController_PVP.h"
#include "client/data/player/battles/SubPlayerData_FriendlyPVP.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/main/CompGameMain.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RankingCommands.h"
#include "tests/Journey.h"

namespace {

using Side = AllyFlagsType;

/// Matches that count for nothing, against a rival of the tables.
struct JourneyDuels : Journey {
    // The decks are asked for once the battle is entered, and the rival's name is changed in this
    // copy before any match begins, so the pictures show it. Its size tag is opened and never
    // closed.
    JourneyDuels() : Journey("duels", NewPlayer::Rich) {
        EnterBattle();
        DeclineReview();
        decks = *Ask<PacketEnum::RankingPVPNetDeck>({.targetUid = 900'060, .isFriendMatch = true});
        decks.targetNetDeck->userBasic->nickname = "<size=90>Wren";
    }

    // Begin has to come before the change of mode, which carries no decks itself. The wait ends
    // only in the state InBattle, so that callers find both teams on the field.
    void BeginFriendMatch() {
        ChangePlayerData().Get<SubPlayerData_RankingPVP>().Begin(*decks.playerNetDeck, *decks.targetNetDeck, {});
        CompGameMain::Instance()->Change_Mode(ModeId::FriendPVP, {.woridId = "FriendPVP"});
        StepUntil([] { return Duel() && Duel()->State() == CompBattleController_PVP::StateType::InBattle; });
    }
    static Ref<CompBattleController_PVP> Duel() {
        return CompBattleController::Instance().As<CompBattleController_PVP>();
    }
    static const Party& Team(Side side) {
        return *CompBattleController::Instance()->Get_Ally(side)->party_List.front();
    }

    // Adds up the health in the decks as they were sent, before the match changes anything, for
    // comparison with the health of the teams on the field.
    static double HealthOf(const NetDataPVPDeck& deck) {
        double health = 0;
        for (const NetDataCharacter& dragon : deck.Get_NetDataCharacterList())
            health += Stat::FromList(dragon.stats, Stat::Zero).MaxHp;
        return health;
    }

    ResRankingPVPDeck decks;
};

TEST_F(JourneyDuels, TheWeakerTeamIsLiftedAndATieGoesToThePlayer) {
    const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(WorldId::RankingPVP);
    EXPECT_NEAR(double(decks.playerNetDeck->battlePowerAmount) / double(team->Get_TotalPowerAmount()), 1, 0.01);

    BeginFriendMatch();
    Picture("friend");
    // If the player's deck has 8 times the rival's health, the ratio on the field must be below 2,
    // yet still above 1: the lift narrows the gap without turning it round.
    const double before = HealthOf(*decks.playerNetDeck) / HealthOf(*decks.targetNetDeck);
    const double now = Team(Side::Good).TotalMaxHp() / Team(Side::Evil).TotalMaxHp();
    EXPECT_LT(now, before / 4);
    EXPECT_GT(now, 1);

    // Both teams are left with exactly half, so neither is ahead when the time runs out in the
    // next step, and StageFailType::None shows that the player has won.
    for (const Side side : {Side::Good, Side::Evil}) {
        for (const auto& member : Team(side).partyMember_List) member->hp = member->maxHp / 2;
    }
    Duel()->stageElapsedTime = Duel()->stageTimeLimit;
    StepUntil([] { return !Duel()->IsPlaying(); });
    EXPECT_EQ(Duel()->stageFailType, StageFailType::None);
    Do("wait goOn\nadvance 2.6");
    Picture("friend_result");
    Tap("goOn");
    StepUntil([] { return !Duel() && CompBattleController::IsStagePlaying(); });
}

TEST_F(JourneyDuels, ATeamThatIsMissingLeadsBack) {
    ChangePlayerData().Get<SubPlayerData_RankingPVP>().Begin(*decks.playerNetDeck, {}, {});
    CompGameMain::Instance()->Change_Mode(ModeId::FriendPVP, {.woridId = "FriendPVP"});
    // The mode must be seen to change first. Until then the campaign's stage is still playing
    // without a duel, and the next wait would be over before anything had happened.
    StepUntil([] { return CompGameMain::Instance()->modeId == ModeId::FriendPVP; });
    StepUntil([] { return !Duel() && CompBattleController::IsStagePlaying(); });
}

TEST_F(JourneyDuels, APracticeGoesOnWithTheNextTeamAndIsNoted) {
    auto& practice = ChangePlayerData().Get<SubPlayerData_FriendlyPVP>();
    practice.opponentNetDataPVPDeck = decks.targetNetDeck;
    CompGameMain::Instance()->StartRoutine([]() -> Routine {
        co_await JResources::Instance()->UnloadScene();
        co_await JResources::Instance()->LoadScene("Scene_FriendlyPVP");
    });
    const auto practiceMode = [] { return CompBattleController::Instance().As<CompBattleController_FriendlyPVP>(); };
    StepUntil([&] { return bool(practiceMode()); });
    const auto battle = practiceMode();
    // Two teams make two rounds: the fall of the first brings round 2 with the second, and only
    // then does killing the other side end the match with a win.
    battle->_teamPresetId_List = {"RankingPVP", "Campaign"};
    battle->Init("Campaign");
    StepUntil([&] { return battle->IsPlaying(); });
    Do("advance 3");
    battle->Kill_Ally(Side::Good);
    StepUntil([&] { return battle->RoundNum() == 2; });
    Do("advance 2");
    Picture("practice");
    EXPECT_TRUE(battle->IsPlaying());
    Do("advance 3");
    battle->Kill_Ally(Side::Evil);
    Do("wait goOn\nadvance 1");
    Picture("practice_result");
    EXPECT_TRUE(practice.dataBattleRecord_List.back().isWin);
    Tap("goOn");
    StepUntil([&] { return !practiceMode() && CompBattleController::IsStagePlaying(); });
}

}  // namespace
