/*
 * Plays through what a player does with his dragons and eggs, in the running client and against a
 * local server in the same process. A test first writes the account in the server's realm, then
 * Begin enters the battle with it, and taps, drags and passing time do the rest. What comes of it
 * is read in three places: the actors on the field (OnField), the client's own count (Owned) and
 * the server's account (Kept). These can differ for a while, so several tests wait for a request
 * or for the end of a hold before they compare them.
 */
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/animation/QVCompController.h"
#include "client/battle/animation/QVCompServantDragon.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/battle/merge/CompBattleDragonCombine.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/JsonInText.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/records/PlunderLog.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/canvas/Canvas.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Shown.h"
#include "engine/input/Screen.h"
#include "engine/math/RectMath.h"
#include "engine/templates/Templates.h"
#include "localserver/account/Standing.h"
#include "tests/Journey.h"

namespace {

/// The player's nest: by taps and drags alone.
class JourneyNest : public Journey {
protected:
    JourneyNest() : Journey("nest") {}

    /// Who owns so many dragons of these lines.
    void Begin(const std::vector<std::pair<std::string, int32_t>>& dragons) {
        // The account is written before the battle is entered, so that the client starts with
        // these dragons. Each named line is replaced as a whole, while lines that aren't named
        // keep what a test granted earlier.
        server->GetRealm().ChangeAll([=](Account& account) {
            for (const auto& [line, count] : dragons) account.dragons[line] = {.evoSetId = line, .count = count};
        });
        EnterBattle();
        // A legendary dragon may come out of any merge, and would have him asked what he thinks of the game.
        for (PrefItemBool& wasAsked : UserSettings::showReviewFlag) wasAsked.SetValue(true);
        // OnField counts living actors only, and tests read it straight after Begin, so the
        // dragons need this time to arrive.
        Do("advance 1.5");
    }

    static Ref<CompBattleController_Main> Battle() { return CompBattleController_Main::Instance(); }
    // An enabled actor may still be on its way in or out, so IsAlive is asked as well. The
    // pointers name objects and not lives: once an actor has despawned, its object can come back
    // as another one, so a list should be taken anew after dragons have left.
    static std::vector<CompActor*> OnField(std::string_view line) {
        std::vector<CompActor*> found;
        for (CompActor* actor : CompActor::Enabled()) {
            if (actor->GetPartyMember()->EvoSetId() == line && actor->IsAlive()) found.push_back(actor);
        }
        return found;
    }
    // This is the client's count, which can run ahead of the server's. The record is used without
    // a check, so the line has to be one that the client's data knows.
    static int32_t Owned(std::string_view line) {
        return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(line)->count;
    }

    /// A finger that goes there, and stays.
    void Touch(TouchPhase phase, Vector2 units) {
        // One call feeds one phase and then lets two frames pass, so that the game acts on it
        // before the test looks. The finger stays down over later calls and any Advance between
        // them, until Ended is fed.
        Input::Feed({.phase = phase, .place = Screen::ToPixels(units)});
        Step(2);
    }

    /// The player closes what he is told meanwhile: new dragons, and his mastery of them.
    void ReadUntil(const std::function<bool()>& isDone) {
        // The loop goes on while the goal isn't reached or a popup is open. If the goal is reached
        // already and one popup is still open, the wait returns at once, the popup is closed, and
        // the loop ends on the next check.
        const auto isTold = [] {
            return JPop::Instance()->IsOpenPopup(JPopupEnum::DragonNewPoup) ||
                   JPop::Instance()->IsOpenPopup(JPopupEnum::MasteryResult);
        };
        for (int popups = 0; !isDone() || isTold(); ++popups) {
            StepUntil([&] { return isDone() || isTold(); });
            // The wait ended because the goal was reached and nothing is open. A "back" sent now
            // would go to whatever else is on the screen.
            if (!isTold()) break;
            Do("advance 4");
            Picture("told-" + std::to_string(popups));
            Do("back\nadvance 0.3");
        }
        Do("advance 0.3");
    }
    // The battle holds the change of stage while a film or a result is running, so the end of that
    // hold is the end of the merge or hatching. If the hold hasn't begun yet, this returns at
    // once, which is why the film test waits for the film first.
    void AwaitEnd() {
        ReadUntil([] { return !Battle()->HoldChangeStage(); });
    }
    // Takes the path of the egg's slot, such as "template[1]". It taps until the popup layer
    // reports a fade-in and then waits until that is over, so the caller goes on with the outcome
    // and not with the egg.
    void Hatch(const std::string& egg) {
        Do("click " + egg + "/openButton");
        StepUntil([] { return IsShown("draonEggResultPopup"); });
        for (int tap = 0; !JPop::Instance()->IsFadeIn(); ++tap) {
            Do("advance 0.45");
            Picture("hatching-" + std::to_string(tap));
            // The fade may have begun during the 0.45 seconds, and then there is nothing left to
            // tap, so it is asked again.
            if (!JPop::Instance()->IsFadeIn()) Do("click m_button");
        }
        StepUntil([] { return !JPop::Instance()->IsFadeIn(); });
    }
};

TEST_F(JourneyNest, TwoDragonsThatAreDraggedTogetherBecomeOneOfTheNextGrade) {
    // With automatic merging on, the pair could be gone before the finger gets to it.
    UserSettings::useAutoDragonCombine.SetValue(false);
    Begin({{"common_03", 2}, {"common_05", 3}});
    Picture("before");
    const auto pair = OnField("common_03");
    // An assertion that stops the test, because the next lines index into the list.
    ASSERT_EQ(pair.size(), 2u);

    DragOnto(*pair[0], *pair[1]);
    Do("advance 0.05");
    Picture("merging");
    Do("advance 0.25");
    Picture("merged");

    EXPECT_EQ(OnField("common_03").size(), 0u);
    EXPECT_EQ(OnField("common_04").size(), 1u);
    EXPECT_EQ(Owned("common_04"), 1);
    EXPECT_TRUE(IsShown("draonGetNoti")) << "his first of that grade";
    EXPECT_FALSE(Battle()->HoldChangeStage());
    // The client has merged by itself and counts the new dragon already, but the server hasn't
    // been told. Going to the background is what sends it, and once no request is pending the
    // server has to count one too.
    EXPECT_EQ(Kept().dragons["common_04"].count, 0);
    Do("background 5");
    StepUntil([] { return !JGameServer::Instance()->IsWait(); });
    EXPECT_EQ(Kept().dragons["common_04"].count, 1) << "who puts the game away may never come back";
}

TEST_F(JourneyNest, ANewDragonIsAnnouncedBesideTheChatNoLongerThanElsewhere) {
    Begin({});
    JPop::Instance()->ShowPopup(JPopupEnum::ChatPop);
    const auto* dragon = MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter("common_04");
    Battle()->EnterBattleDragon(InsertDraonEnterInfo::AtRandomPlace(dragon, true, true));
    // The notice is seen one second after the dragon has come and must be gone at three, though
    // the chat is open the whole time.
    Do("advance 1\nexpect draonGetNoti");
    Picture("announced-beside-chat");
    Do("advance 2\nexpect no draonGetNoti");
}

/// As often as the login has told, with a clan or without.
TEST_F(JourneyNest, AMergeWithLuckSkipsAGrade) {
    UserSettings::useAutoDragonCombine.SetValue(false);
    Begin({{"common_03", 2}});
    // The server's rate changes after the login, so the client hasn't heard of it and is given the
    // same 100 as a buff below. With both at 100 the luck is certain, and two of common_03 give a
    // common_05 instead of a common_04.
    server->GetRealm().ChangeAll(
        [](Account& account) { EXPECT_TRUE(FromJson(R"({"LuckLedger":{"rate":100}})", account.ledgers)); });
    ChangePlayerData().Get<SubPlayerData_GameInfo>().Apply_InGameBuff({.buffs = {{InGameBuffId::MergeLuckyRate, 100}}});
    const auto pair = OnField("common_03");
    DragOnto(*pair.at(0), *pair.at(1));
    Do("advance 0.5");
    EXPECT_EQ(OnField("common_05").size(), 1u);
}

TEST_F(JourneyNest, TwoOfTheLastGradeBecomeAGreatDragonAfterAFilm) {
    Begin({{"common_09", 2}});
    const auto pair = OnField("common_09");
    ASSERT_EQ(pair.size(), 2u);
    // Counted beforehand, since the account may have great dragons of its own. The merge has to
    // add exactly one.
    const size_t great = Battle()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).size();
    DragOnto(*pair[0], *pair[1]);
    // The film is the sign that the merge is under way. Only from then on does the hold tell
    // anything about its end.
    StepUntil([] { return IsShown("films"); });
    EXPECT_TRUE(Battle()->HoldChangeStage());
    for (const int second : {0, 1, 2}) {
        Do("advance 0.6");
        Picture("film-" + std::to_string(second));
    }
    AwaitEnd();
    Picture("great");

    EXPECT_EQ(OnField("common_09").size(), 0u);
    EXPECT_EQ(Owned("common_09"), 0);
    EXPECT_EQ(Battle()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).size(), great + 1);
    EXPECT_FALSE(Battle()->HoldChangeStage());
}

TEST_F(JourneyNest, ClientAndServerAgreeAfterAMergeThatWentWrong) {
    Begin({{"common_09", 2}});
    const auto pair = OnField("common_09");
    // A refused merge changes nothing, so both dragons remain on both sides. With a garbled answer
    // the server has merged them and the client can't read the result, yet it must come down to
    // none as well. The refusal has to come first, because the second round drags the same two
    // actors.
    for (const auto& [fault, left] :
         {std::pair{"refuse dragon/dragonMerge Fail", 2}, {"garble dragon/dragonMerge", 0}}) {
        Order(fault);
        DragOnto(*pair[0], *pair[1]);
        StepUntil([] { return !JGameServer::Instance()->IsWait(); });
        AwaitEnd();
        EXPECT_FALSE(Battle()->HoldChangeStage()) << fault;
        EXPECT_FALSE(Battle()->HoldAutoCombine()) << fault;
        EXPECT_EQ(OnField("common_09").size(), left) << fault;
        EXPECT_EQ(Owned("common_09"), left) << fault;
        EXPECT_EQ(Kept().dragons["common_09"].count, left) << fault;
        while (IsShown("okButton")) Do("click okButton\nadvance 0.5");
    }
}

TEST_F(JourneyNest, WhoHasTooFewForAMergeKeepsNoMoreOnTheField) {
    Begin({{"common_09", 4}});
    // Changed on the server alone and after the client has entered: the client still believes in
    // four and puts four on the field. The merge brings the difference to light, and then the
    // field and the client's count must both go down to the one that the server knows.
    server->GetRealm().ChangeAll([](Account& account) { account.dragons["common_09"].count = 1; });
    const auto pair = OnField("common_09");
    ASSERT_EQ(pair.size(), 4u);
    DragOnto(*pair[0], *pair[1]);
    AwaitEnd();
    Do("advance 0.5");
    EXPECT_EQ(std::pair(OnField("common_09").size(), Owned("common_09")), std::pair(size_t{1}, 1));
}

TEST_F(JourneyNest, NobodyGrowsOrShrinksWhenATwinJoins) {
    // Granted before Begin, so that the two great dragons stand on the field from the start. Begin
    // writes only the line common_00 and leaves them alone.
    server->GetRealm().ChangeAll([](Account& account) {
        for (const int32_t great : {30001, 30002}) account.Grant(great, 1);
    });
    Begin({{"common_00", 2}});
    ASSERT_GE(Battle()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).size(), 2u);
    // Taken while there are two of them. All three, the newcomer included, must then have exactly
    // this size.
    const Vector3 size = OnField("common_00").front()->Object().LocalScale();
    const auto* dragon = MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter("common_00");
    Battle()->EnterBattleDragon(InsertDraonEnterInfo::AtRandomPlace(dragon, true, false));
    StepUntil([] { return OnField("common_00").size() == 3; });
    for (const CompActor* twin : OnField("common_00")) EXPECT_EQ(twin->Object().LocalScale(), size);
}

TEST_F(JourneyNest, AStageThatBeganWithTheNewTeamIsNotBegunAgain) {
    Begin({{"common_02", 2}});
    CompGUIWindowManager::Instance()->Change_Window(WindowId::UncommonDragonManage);
    // The restart is put off until the window closes, but the stage fails first and the next one
    // begins behind the open window. That one has the new team already, so closing the window must
    // not begin it once more.
    Battle()->Reserve_StageRestartOnWindowClosed();
    Battle()->StageFail(StageFailType::TimeOver);
    // Two waits, because the old stage may still be playing right after it has failed. Waiting for
    // IsPlaying alone could be satisfied by that one.
    StepUntil([] { return !Battle()->IsPlaying(); });
    StepUntil([] { return Battle()->IsPlaying(); });
    Advance(1);
    Do("back\nadvance 0.3");
    EXPECT_FALSE(CompGUIWindowManager::Instance()->IsShow());
    EXPECT_TRUE(Battle()->IsPlaying());
}

TEST_F(JourneyNest, HatchlingsArePointedToTheWayOutOnlyWhileTheyLose) {
    server->GetRealm().ChangeAll([](Account& account) { StandAtStage(account, 5); });
    Begin({{"common_02", 20}});
    Battle()->Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    Battle()->SummonBoss();
    const auto bosses = [] { return Battle()->GetCompActorList(AllyFlagsType::Evil, CharacterType::Boss); };
    StepUntil([&] { return !bosses().empty(); });
    // The great dragons are taken out of the fight so that only the hatchlings are left against
    // the boss.
    for (const ActorRef& dragon : Battle()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon)) {
        dragon->GetPartyMember()->hp = 0;
        dragon->SetAliveStatus(AliveStatus::Disappearing);
    }
    // Half of the time is gone. With 95 percent of the boss left, only 5 are done, and at that
    // pace he would be far from beaten at the end, so the hint is expected. With 10 percent left,
    // 90 are done and it has to vanish.
    Battle()->stageElapsedTime = Battle()->stageTimeLimit / 2;
    for (const int32_t percent : {95, 10}) {
        bosses().front()->GetPartyMember()->hp = bosses().front()->GetPartyMember()->maxHp * percent / 100;
        Advance(1.2);
        EXPECT_EQ(IsShown("lostHint"), percent == 95);
    }
}

TEST_F(JourneyNest, AChainMergesAllOfAGradeAtOnce) {
    UserSettings::useAutoDragonCombine.SetValue(false);
    Begin({{"common_02", 20}, {"common_05", 9}});
    EXPECT_TRUE(IsShown("combineButtonGroup/template[0]"));
    EXPECT_FALSE(IsShown("combineButtonGroup/template[1]")) << "nine are too few";
    Do("expect combineCountTextArray.text = x10");  // the largest offer that the field allows
    Tap("combineButtonGroup/tipButton");
    Picture("chain-offer");
    // A tap beside the panel closes it. It is opened again right after, so that the restart below
    // finds it open and has to close it.
    Do("tap 640 300\nadvance 0.1\nexpect no tipPanel");
    Tap("combineButtonGroup/tipButton");
    Battle()->Try_StageRestart();  // with new dragons on the field, as many as before
    StepUntil([] { return !Battle()->IsPlaying(); });
    StepUntil([] { return Battle()->IsPlaying(); });
    Advance(1);
    EXPECT_FALSE(IsShown("tipPanel"));
    // The offer must still work in the new stage: twenty of common_02 merge in pairs and give ten
    // of common_03.
    Tap("combineButtonGroup/template[0]");
    Advance(0.5);
    EXPECT_EQ(Owned("common_03"), 10);
}

TEST_F(JourneyNest, EachGradeOfWhichThereAreEnoughHasItsOffer) {
    UserSettings::useAutoDragonCombine.SetValue(false);
    std::vector<std::pair<std::string, int32_t>> grades;
    // The name is put together from "common_0" and one digit, so this works for grades 0 to 9
    // only.
    for (int grade = 0; grade < 10; ++grade) grades.emplace_back("common_0" + std::to_string(grade), 10);
    Begin(grades);
    Tap("combineButtonGroup/tipButton");
    Advance(0.3);
    Picture("chain-offers");
    // The offers are counted from 0, so the one at 9 is the tenth: one for each of the ten grades.
    EXPECT_TRUE(IsShown("combineButtonGroup/template[9]"));
}

TEST_F(JourneyNest, AnOfferThatGoesLeavesTheOthersInTheirPlaces) {
    UserSettings::useAutoDragonCombine.SetValue(false);
    std::vector<std::pair<std::string, int32_t>> grades;
    for (int grade = 0; grade < 6; ++grade) grades.emplace_back("common_0" + std::to_string(grade), 10);
    Begin(grades);
    // Both are looked up anew at each call and have to be on the screen. The button and the offer
    // at 4 stand for those that remain when the offer at 5 goes.
    const auto places = [] {
        return std::pair(Canvas::RectOf(*ShownAt("combineButtonGroup/tipButton")),
                         Canvas::RectOf(*ShownAt("combineButtonGroup/template[4]")));
    };
    const auto before = places();
    Tap("combineButtonGroup/template[5]");
    StepUntil([] { return !IsShown("combineButtonGroup/template[5]"); });
    // Leaves the layout a moment in which it could still move, before the places are compared
    // exactly.
    Advance(0.1);
    EXPECT_EQ(places(), before);
}

TEST_F(JourneyNest, AChainOfTheLastGradeGivesABoardOfGreatDragons) {
    Begin({{"common_09", 7}});
    Draw::Open(1560, 720);
    Order("seed 7");  // three different ones: the same again would not come onto the field
    const auto great = [] { return Battle()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).size(); };
    // Seven dragons make three pairs with one left over, so three great dragons are to come on top
    // of this number and one common_09 is to stay.
    const size_t before = great();
    Tap("combineButtonGroup/template[0]");
    StepUntil([] { return IsShown("openAllButton"); });
    Advance(0.3);
    Picture("chain-closed");
    EXPECT_NEAR(Canvas::RectOf(*ShownAt("result/ribbon")).Center().x,
                Canvas::RectOf(*ShownAt("result/night")).Center().x, 1);
    Tap("openAllButton");
    Advance(0.5);
    Tap("skipButton");
    Advance(0.6);
    Picture("chain-open");

    // His book covers the board, which is still there when he comes back.
    Tap("resultItemArray[0]");
    // The battle's own interface is inactive while the book covers it and active again after
    // "back". Waiting for both changes makes sure that the book really was open before the board
    // is looked for.
    StepUntil([] { return !Battle()->IsActiveUI(); });
    Advance(0.5);
    Do("back");
    StepUntil([] { return Battle()->IsActiveUI(); });
    EXPECT_TRUE(Battle()->HoldChangeStage());
    Tap("result/ok");
    AwaitEnd();
    EXPECT_EQ(great(), before + 3);
    EXPECT_EQ(Owned("common_09"), 1);
}

TEST_F(JourneyNest, ManyOfTheLastGradeBecomeGreatDragonsAtOnce) {
    OpenContent(ContentId::Social);
    Begin({{"common_09", 30}});
    // How many of the thirty stand on the field isn't fixed here, so it is counted, and the
    // expected remainder is worked out from it.
    const size_t standing = OnField("common_09").size();
    CompActor& fallen = *OnField("common_09").front();
    Picture("many-before");
    // Each of the two merge buttons is held against the chat bar and the tip button, as all of
    // them share the screen.
    for (const char* button : {"fieldMergeButton", "inventoryMergeButton"}) {
        for (const char* other : {"chatBar", "combineButtonGroup/tipButton"})
            EXPECT_FALSE(Overlaps(Canvas::RectOf(*ShownAt(button)), Canvas::RectOf(*ShownAt(other)))) << button;
    }
    Tap("fieldMergeButton");
    StepUntil([] { return IsShown("films"); });
    Do("advance 1");
    Picture("many-film");
    StepUntil([] { return IsShown("skipBtn"); });
    Do("click skipBtn\nwait ok");
    EXPECT_TRUE(Battle()->HoldChangeStage());
    EXPECT_EQ(OnField("common_09").size(), standing) << "they stay until the player has seen the results";
    // One of the merged dragons dies while the results are still open. Once they are closed it
    // must count as combined all the same, and not as one that fell in the fight.
    fallen.SetAliveStatus(AliveStatus::Disappearing);
    Tap("ok");
    AwaitEnd();
    Picture("many-after");
    EXPECT_EQ(fallen.disappearedReasonType, DisappearedReasonType::Combined);
    // At most twenty take part, and only whole pairs: the division drops an odd one. With 20
    // standing, 10 of the 30 are left. With 15 standing, 14 are used and 16 are left.
    EXPECT_EQ(Owned("common_09"), 30 - int32_t(std::min<size_t>(standing, 20) / 2 * 2));

    Do("click inventoryMergeButton\nadvance 1");
    Picture("inventory");
}

TEST_F(JourneyNest, DragonsMergeByThemselvesOnceThatIsOpen) {
    OpenContent(ContentId::AutoMerge);
    Begin({{"common_00", 4}, {"common_02", 1}});
    // The merges run on from grade to grade: four of common_00 give two of common_01, these give
    // one common_02, and with the one he had already that makes a pair for a single common_03.
    StepUntil([] { return Owned("common_03") == 1; });
    Do("advance 0.3");
    Picture("by-themselves");
    EXPECT_EQ(OnField("common_03").size(), 1u);

    // The server hears of it with the next request for dragons.
    EXPECT_EQ(Kept().dragons["common_00"].count, 4);
    // What is asked for doesn't matter here, as Begin gave him no common_09. The request is there
    // to bring the server the merges that the client has made by itself.
    Ask<PacketEnum::DragonMerge>({.evoSetId = "common_09", .count = 1});
    EXPECT_EQ(Kept().dragons["common_00"].count, 0);
    EXPECT_EQ(Kept().dragons["common_03"].count, 1);
}

TEST_F(JourneyNest, SomeDragonsBringClonesOrAServantWithThem) {
    constexpr int32_t kTempo = 30019, kSolstice = 30040;
    server->GetRealm().ChangeAll([](Account& account) {
        for (const int32_t dragon : {kTempo, kSolstice}) account.Give({dragon, 1});
        for (const char* line : {"uncommon_019", "uncommon_040"}) account.dragons[line].evolution = 4;
    });
    Order("stage 30");
    Begin({});
    DeclineReview();
    EXPECT_EQ(OnField("echo").size(), 2u);
    // The servant is no actor of its own but a component below the dragon's object, so OnField
    // can't find it and the children are searched.
    const auto servant = OnField("uncommon_040").at(0)->Object().GetComponentInChildren<QVCompServantDragon>();
    ASSERT_TRUE(servant);
    StepUntil([&] { return servant->IsPlayingState("attack"); });
    Advance(0.2);
    Picture("clones");
    DragOnto(*OnField("echo")[0], *OnField("echo")[1]);  // they can't merge
    Advance(0.5);
    EXPECT_EQ(OnField("echo").size(), 2u);
}

TEST_F(JourneyNest, EggsHatchWithAFewTaps) {
    server->GetRealm().ChangeAll([](Account& account) {
        constexpr int64_t kMinute = 60'000;
        // Times are in milliseconds. An egg with 0 minutes left is ready at once, while 72 minutes
        // put its end 4,320,000 ahead of the server's clock.
        const auto add = [&](std::string id, int32_t count, int32_t minutesLeft) {
            account.eggs[id] = {.id = id,
                                .tableId = "dragon_egg_" + id,
                                .count = count,
                                .createTime = account.Now() - kMinute,
                                .completeTime = account.Now() + minutesLeft * kMinute};
        };
        add("fire_05", 1, 0);
        add("fire_01", 3, 0);
        add("water_03", 1, 72);
        account.Give({10001, 500});
    });
    Begin({});
    UserSettings::UpdateReviewFlag(eReviewType::LegendDragon_Egg);
    Picture("basket");
    Do("click toggle\nadvance 0.2");
    Picture("basket-open");
    Tap("toggle");
    const auto great = [] { return Battle()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).size(); };
    const size_t before = great();

    Hatch("template[1]");
    AwaitEnd();
    Picture("hatched");
    EXPECT_EQ(great(), before + 1);

    Hatch("template[0]");
    ReadUntil([] { return IsShown("closeRoot/ok"); });
    Picture("hatched-three");
    // Three eggs at once end on a board of results. While it is open, none of its dragons has
    // joined the field, so the number is still that of the single egg before.
    EXPECT_EQ(great(), before + 1);
    Tap("ok");
    AwaitEnd();
    EXPECT_EQ(Kept().eggs.size(), 1u);

    // Two of the three kinds are used up, so the first slot now holds the egg that isn't ready.
    // Its button doesn't hatch it at once but leads to a choice, and that is why Hatch isn't used
    // here.
    Do("click template[0]/openButton\nadvance 0.5");
    Picture("egg-open");
    Tap("m_buttons");
    StepUntil([] { return IsShown("draonEggResultPopup"); });
    EXPECT_LT(Kept().money["Asset_Gem"].count, 500) << "to open it early costs gems";
}

/// He has all of them already.
TEST_F(JourneyNest, AHatchlingThatGoesHomeShinesOnceItHasBeenPresented) {
    server->GetRealm().ChangeAll([](Account& account) {
        // He gets one of every line that can come out of an egg, so whatever hatches is one he has
        // already.
        for (const auto& line : account.Tables().Get<SubTable_EvolutionSet>()) {
            if (line.eggGroup > 0) account.Grant(line.evolutionSetNum, 1);
        }
        account.eggs["egg"] = {.id = "egg", .tableId = "dragon_egg_fire_05", .count = 1, .createTime = 1};
    });
    Begin({});
    Hatch("template[0]");
    // Half a second after the hatchling has been closed the reward is to be seen, and one second
    // later it must be gone.
    Do("advance 4\nback\nadvance 0.5\nexpect Reward");
    Picture("goes-home");
    Do("advance 1\nexpect no Reward");
}

/// The answers are lost for longer than the client tries.
TEST_F(JourneyNest, WhatHatchedWithoutAnAnswerIsShownAtTheNextStartOnly) {
    server->GetRealm().ChangeAll([](Account& account) {
        account.eggs["egg"] = {.id = "egg", .tableId = "dragon_egg_fire_05", .count = 3, .createTime = 1};
    });
    Begin({});
    Order("drop dragon/dragonEggOpen 100");
    Do("click template[0]/openButton");
    // The request does reach the server, which opens the eggs; only the answers are dropped. The
    // wait is for the server's account, since the client can't know.
    StepUntil([this] { return Kept().eggs.empty(); });
    const auto startAgain = [this] {
        // The fault is lifted before the new login, so that it can't reach into the next session.
        Order("mend");
        LogInAgain();
        Do("load GameMain");
    };
    startAgain();
    StepUntil([] { return IsShown("CompGUIPop_MergeResult"); });
    while (IsShown("CompGUIPop_MergeResult")) {  // it stops at each new one
        Do("advance 3");
        Picture("egg-next-start");
        Do("back\nadvance 1");
    }
    startAgain();
    // Battle() may be null while the scene loads, so it is checked first. Waiting until the stage
    // plays gives the popup its chance to come, or its absence would prove nothing.
    StepUntil([] { return Battle() && Battle()->IsPlaying(); });
    EXPECT_FALSE(IsShown("CompGUIPop_MergeResult"));
}

TEST_F(JourneyNest, AStolenEggSaysWhoHasTakenIt) {
    Begin({});
    EXPECT_TRUE(IsShown("emptyGroup"));
    const auto theft = [](std::string thief, std::string words, std::string egg) {
        const ReasonDetail detail{.comment = std::move(words),
                                  .stolenEgg = DragonEggInfo{.id = egg, .tableId = egg, .count = 1}};
        // The details travel as JSON text inside the record, so the client has to parse them a
        // second time to learn of the egg and the words.
        return PlunderLog{.id = thief,
                          .attackerProfile = Profile{.nick = thief},
                          .reason = "Attacked",
                          .reasonDetail = ToJson(detail)};
    };
    // Put into the client's data directly, without a request to the server. The two records differ
    // in their id, which is the thief's name.
    ChangePlayerData().Get<SubPlayerData_GameInfo>().Insert_PlunderInfo(
        {theft("Wren", "", "dragon_egg_fire_03"), theft("Marigold", "So <b>warm</b>!", "dragon_egg_water_04")});
    Do("advance 0.2");
    Picture("stolen");
    EXPECT_TRUE(IsShown("emptyGroup")) << "they are his no more";
    Tap("template[0]/openButton");
    StepUntil([] { return IsShown("popupStealEggInfo"); });
    Do("advance 1.2");
    Picture("thieves");
    // Nothing is tapped here: the popup closes by itself after it has shown the thieves, and the
    // slot with the button goes with it.
    StepUntil([] { return !IsShown("popupStealEggInfo"); });
    Do("advance 0.1\nexpect no template/openButton");
}

TEST_F(JourneyNest, AHeldDragonShowsItsTwinsAndMoreAboutItself) {
    UserSettings::useAutoDragonCombine.SetValue(false);
    Begin({{"common_03", 3}, {"common_05", 2}});
    const auto drag = Battle()->GetComponent<CompBattleDrag>();
    const auto twins = OnField("common_03");
    const Vector2 start = PlaceOf(*twins[0]);
    const Vector3 before = twins[0]->Object().Position();
    const Heard holds(drag->OnCompActorHold), ends(drag->OnCompActorUnHold);

    // The first move takes the dragon up, and its twin shows itself. Only when the finger then
    // rests for 0.9 seconds is the hold reported, once, and the next move ends it.
    Touch(TouchPhase::Began, start);
    Touch(TouchPhase::Moved, start + Vector2{60, 40});
    EXPECT_EQ(drag->SelectedCompActorUid(), twins[0]->CompActorUid());
    EXPECT_NE(twins[0]->Object().Position(), before);
    EXPECT_EQ(twins[0]->AnimationController()->GetCurrentStateName(), "held");
    EXPECT_EQ(twins[1]->AnimationController()->GetCurrentStateName(), "win");
    Picture("twins");
    Advance(0.9);
    EXPECT_EQ(holds.times, 1);
    Picture("held");
    Touch(TouchPhase::Moved, start + Vector2{120, 40});
    EXPECT_EQ(ends.times, 1);
    Touch(TouchPhase::Moved, start);  // where he was, no twin stands in his way
    Touch(TouchPhase::Ended, start);
    Step();
    EXPECT_EQ(drag->SelectedCompActorUid(), ActorUid::None);
    EXPECT_EQ(OnField("common_03").size(), 3u);
}

TEST_F(JourneyNest, TheCallOfTheBossTakesTheHeldDragonOutOfThePlayersHand) {
    Begin({{"common_03", 1}});
    const auto drag = Battle()->GetComponent<CompBattleDrag>();
    const CompActor& dragon = *OnField("common_03").front();
    const Vector2 start = PlaceOf(dragon);
    Touch(TouchPhase::Began, start);
    Touch(TouchPhase::Moved, start + Vector2{60, 40});
    ASSERT_EQ(drag->SelectedCompActorUid(), dragon.CompActorUid());
    Battle()->Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    Battle()->SummonBoss();
    // The finger is still down and moves on after the boss was called. This further move must not
    // pick the dragon up again.
    Touch(TouchPhase::Moved, start + Vector2{120, 40});
    EXPECT_EQ(drag->SelectedCompActorUid(), ActorUid::None);
}

TEST_F(JourneyNest, NoDragonIsDraggedFromBehindTheMenu) {
    Begin({{"common_03", 1}});
    const Vector2 start = PlaceOf(*OnField("common_03").front());
    Do("click menuButton\nadvance 0.5");
    // The same touch and the same way of the finger as in the test before, where they do take up
    // the dragon. The place is measured before the menu opens, so only the menu can keep it from
    // being taken.
    Touch(TouchPhase::Began, start);
    Touch(TouchPhase::Moved, start + Vector2{60, 40});
    EXPECT_EQ(Battle()->GetComponent<CompBattleDrag>()->SelectedCompActorUid(), ActorUid::None);
}

}  // namespace
