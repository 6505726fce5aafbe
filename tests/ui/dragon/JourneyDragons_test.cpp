/*
 * Plays the dragon rooms against a server: levels, evolution, skills, story, healing, the album
 * and the summoning circle. Orders and changes to the realm prepare the account on the server, and
 * a new login brings them to the client. Most tests then tap, wait for the link and compare what
 * the server has kept, so that a change seen merely on the screen does not pass. The last fixture
 * cuts the connection during a draw and looks for its result at the next start.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/summons/SubTable_DragonSummon.h"
#include "client/net/PacketEnum.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/summon/CompGUIWindow_DragonSummon.h"
#include "engine/canvas/Canvas.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Shown.h"
#include "engine/formats/Json.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "tests/Journey.h"

namespace {

/// The way from the battle to the dragons, and what the player does there.
class JourneyDragons : public Journey {
protected:
    JourneyDragons() : Journey("dragons") {
        Order("stage 30\ngive 10000 10000000");
        EnterBattle();
        ChangePlayerData().showReviewType = eReviewType::Max;  // asked already
    }

    // The card is searched for by its dragon, since its place depends on how the list is sorted.
    // The dragon has to be among the cards for the search to end.
    void OpenDragon() {
        Tap("dragonButton");
        Do("advance 0.6");
        int32_t place = 0;
        while (ShownAt(fmt::format("itemPrototype[{}]", place))
                   ->GetComponentInChildren<CompGUIEvolutionSet>()
                   ->evolSetId != kDragon)
            ++place;
        Tap(fmt::format("itemPrototype[{}]", place));
        Do("advance 1");
    }
    /// The server has sold it to him, and he comes back.
    void GiveCopies(int32_t count) {
        // The order wants the number of the item, which the table gives for the dragon's id.
        const int64_t item = Tables().Get<SubTable_EvolutionSet>().Get_Item(kDragon)->evolutionSetNum;
        Order(fmt::format("give {} {}", item, count));
        LogInAgain();
    }
    /// The second one while the first one's effect plays.
    void TapTwice(const std::string& button) {
        // The spot is measured before the first tap, because the effect may change what is shown
        // there. The second tap then goes to that spot and not to a button by name, as a finger
        // would.
        const Vector2 place = Screen::ToUnits(Input::TouchablePartOf(*ShownAt(button)).Center());
        Tap(button);
        AwaitLink();
        Do(fmt::format("advance 1.1\ntap {} {}", place.x, place.y));
        AwaitLink();
    }
    // Read from the account that the server keeps and not from the client's data. Call it again
    // after a change, for it is a copy.
    DragonInfo Dragon() const { return *Kept().dragons.Find(kDragon); }

    static constexpr char kDragon[] = "uncommon_000";
};

TEST_F(JourneyDragons, RaisesTheLevelsOfADragonByHolding) {
    OpenDragon();
    Picture("journey-info");
    const int32_t before = Dragon().level;
    Do("hold levelUpBtn 2");
    AwaitLink();
    // One hold has to buy several levels: from level 1 it must get beyond 4.
    EXPECT_GT(Dragon().level, before + 3);
    Tap("levelUpMultypleBtn");
    Do("advance 0.5");
    Picture("journey-levels");
    Tap("levelUpBtn");
    AwaitLink();
    Picture("journey-highest");
    EXPECT_TRUE(IsShown("maxLevelRoot"));

    // A wider screen moves the hero, and the effect has to start at the same left edge as he does.
    Draw::Open(1560, 720);
    Do("advance 0.5");
    EXPECT_EQ(Canvas::RectOf(*ShownAt("levelled")).x, Canvas::RectOf(*ShownAt("hero")).x) << "it sparkles elsewhere";
}

TEST_F(JourneyDragons, EvolvesADragonUntilItAwakens) {
    // Enough copies for all the stars and for the awakening after them.
    GiveCopies(500);
    OpenDragon();
    const int32_t stars = Dragon().evolution;
    Tap("tab[2]");
    for (int32_t star = stars + 1; star <= DataEvolutionSet::DRAGON_MAX_EVOLUTION; ++star) {
        TapTwice("enchantBtn");
        if (star == stars + 1) Picture("journey-evolving");
        if (star == DataEvolutionSet::DRAGON_MAX_EVOLUTION) Picture("journey-fully-grown");
        Do("wait ok");
        Do("advance 1");
        if (star == stars + 1) Picture("journey-evolved");
        // Two taps may raise one star and no more. From 2 stars the first round must end at 3,
        // since a second purchase during the effect would make it 4.
        EXPECT_EQ(Dragon().evolution, star);
        Tap("ok");
        Do("advance 1");
    }
    // The popup is not certain to come, so it is closed just when it is there, before it can cover
    // the button for awakening.
    if (JPop::Instance()->IsOpenPopup()) Do("back\nadvance 1");  // all that growing has raised the mastery, too
    Picture("journey-awaken");
    TapTwice("awakenBtn");
    Do("wait ok");
    Do("advance 1");
    Picture("journey-awakened");
    EXPECT_EQ(Dragon().awaken, 1);
    Tap("ok");
}

TEST_F(JourneyDragons, TrainsEachOfItsSkills) {
    Order("give 10016 5000");
    // Skills open with evolution, so the dragon is grown on the server before the login that makes
    // the client read it.
    server->GetRealm().ChangeAll([](Account& account) { account.dragons[kDragon].evolution = 5; });
    LogInAgain();
    OpenDragon();
    Tap("tab[1]");
    Do("advance 1");
    Picture("journey-train");
    // Kept from before the training, so each skill is compared with its own level and must rise by
    // exactly one.
    const std::vector<int32_t> before = Dragon().skillLv;
    for (size_t skill = 0; skill < before.size(); ++skill) {
        TapAndWait(fmt::format("template[{}]/lesson/train", skill));
        EXPECT_EQ(Dragon().skillLv.at(skill), before[skill] + 1) << skill;
    }
    // Places count from 0, so the number of skills is the first place that must stay empty:
    // template[3] if there are three.
    EXPECT_FALSE(IsShown(fmt::format("template[{}]", before.size()))) << "it has more than the server knows";
}

TEST_F(JourneyDragons, ReadsItsStoryForAReward) {
    OpenDragon();
    Tap("dragonStoryBtn");
    Do("advance 0.5");
    Picture("journey-story");
    // Counted after the story has opened and before its first chapter is tapped, so the gems can
    // be put down to the chapter.
    const int64_t before = Kept().Count(AssetId::Asset_Gem).ToInt64();
    TapAndWait("tabGroup/compTabButtonGroup/tab[1]");
    Picture("journey-reward");
    EXPECT_GT(Kept().Count(AssetId::Asset_Gem).ToInt64(), before);
}

TEST_F(JourneyDragons, HealsADragonAndLendsAnother) {
    OpenDragon();
    EXPECT_FALSE(IsShown("recoveryRoot"));
    // The wound is set on the server, and the client hears of it through the attack that is
    // ordered next. The wait ends when the client's own line counts as dead.
    server->GetRealm().Change(MyPlayerData().uid,
                              [](Account& account) { account.dragons.Find(kDragon)->wasAttackCount = 1; });
    Order("attack");
    StepUntil(
        [] { return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(kDragon)->IsDeathState(); });
    AwaitLink();
    Do("advance 8");  // the news of the attack lies over the dragon
    Picture("journey-hurt");
    Tap("plate/detailButton");
    // The healing panel has to give way to the stats, and stepping back must bring it up again for
    // the tap below.
    EXPECT_FALSE(IsShown("recoveryRoot")) << "it lies on the stats";
    Do("back");
    Tap("recoveryRoot/recoveryButton");
    AwaitLink();
    EXPECT_FALSE(IsShown("recoveryRoot"));
    EXPECT_EQ(Dragon().wasAttackCount, 0);
    // Leafs on to another dragon, so that the helper kept by the server must differ from the one
    // that was healed.
    Tap("rightBtn");
    TapAndWait("helperBtn", 0.5);
    Picture("journey-helper");
    EXPECT_NE(Kept().profile.helperDragonId, kDragon);
}

TEST_F(JourneyDragons, LeafsThroughTheAlbumAndLooksAtAStranger) {
    OpenRoom("collectionButton");
    Picture("journey-album");
    Tap("evolutionElementGroup/itemPrototype[14]");
    Do("advance 0.3");
    Picture("journey-stranger");
    Tap("detailButton");
    Do("advance 1");
    Picture("journey-page-of-a-stranger");
    // One step back has to lead from the stranger's page to the album and not out to the battle.
    Do("back");
    Do("advance 0.6");
    EXPECT_TRUE(IsShown("evolutionElementGroup"));
}

/// To the summoning circle, with gems.
class JourneySummons : public JourneyDragons {
protected:
    // The base has already entered the battle by now. The gems are given first, then the login
    // fetches them, and the circle is opened last, since a login would leave the room.
    JourneySummons() {
        Order("give 10001 100000");
        LogInAgain();
        OpenRoom("dragonSummonButton");
    }
};

TEST_F(JourneySummons, SummonsThreeDragonsUntilOthersCome) {
    Picture("summon");
    for (int32_t i = 0; i < 3; ++i) {
        TapAndWait("summonBtnState");
        if (i == 0) {
            Picture("summon-reel");
            // The reel is still at work here, and the picked card may appear after it.
            Do("wait confettiObj\nexpect no picked");  // which would lie in the shade
        }
        Do("wait closeBtn\nadvance 6");  // a legend's entrance can't be cut short
        if (i == 0) Picture("summon-new");
        Tap("closeBtn");
        Do("advance 1");
        if (i == 0) Picture("summon-second");
    }
    // After the third summon the offer to draw others has to come by itself.
    Do("wait multipleBtnObj\nadvance 2");
    Picture("summon-again");
    TapAndWait("multipleBtnObj");
    Picture("summon-double");
}

TEST_F(JourneySummons, RedrawsAsFastAsHeTapsForTicketsButOnceForGems) {
    constexpr auto kTicket = AssetId::Asset_SummonListChangeTicket;
    Order(fmt::format("give {} 2", Tables().Get_AssetSubTableItem(kTicket)->itemId));
    LogInAgain();
    Do("advance 1");
    // Measured once, so that the quick taps hit the same spot whatever the redraw does to its
    // button.
    const Vector2 place = Canvas::RectOf(*ShownAt("redraw")).Center();
    const auto tap = [&](double pause) { Do(fmt::format("tap {} {}\nadvance {}", place.x, place.y, pause)); };
    // Counted before the tickets are spent, so the sum at the end also proves that redrawing with
    // tickets took no gems.
    const BigInt gems = Kept().Count(AssetId::Asset_Gem);
    // The count begins at 2 although there are 2 tickets, so the first tap must cost none. The
    // next two leave 1 and 0.
    for (int32_t left = 2; left >= 0; --left) {
        tap(1.2);
        EXPECT_EQ(Kept().Count(kTicket).ToInt64(), left);
    }
    Do("advance 2");
    // Ten taps a tenth of a second apart must cost the price of one redraw, so those that follow
    // the first may not buy again.
    for (int32_t taps = 0; taps < 10; ++taps) tap(0.1);
    EXPECT_EQ(gems - Kept().Count(AssetId::Asset_Gem), Tables().Get_ConfigInt(ConfigId::SummonListUpdateGemCost));
}

TEST_F(JourneySummons, WhoLeavesWhileTheReelSpinsSeesHisDragonLaterAndOthersAfterTheLast) {
    TapAndWait("summonBtnState");
    // Logs in while the reel is still spinning, after the server has granted the dragon. Its
    // result has to be shown once the main scene is loaded.
    LogInAgain();
    Do("load GameMain");
    StepUntil([] { return IsShown("CompGUIPop_MergeResult"); });
    Do("advance 6\nback\nadvance 1");
    AwaitStage();
    // Asked of the server directly, these two complete the three draws without their scenes. The
    // room must then go on to the offer by itself.
    for (int32_t i = 0; i < 2; ++i) EXPECT_TRUE(Ask<PacketEnum::DragonSummon>());
    OpenRoom("dragonSummonButton");
    Do("wait within 10 multipleBtnObj");
}

TEST_F(JourneySummons, IsOfferedGemsWhenTheyRunOut) {
    server->GetRealm().ChangeAll([](Account& account) {
        // Tickets are paid away as well as gems, since a redraw could otherwise use them and never
        // show its price in red.
        for (const char* asset : {AssetId::Asset_Gem, AssetId::Asset_SummonListChangeTicket})
            EXPECT_TRUE(account.Pay(asset, account.Count(asset)));
    });
    LogInAgain();
    OpenStore();
    // Done twice, because an offer that was turned down has to come again at the next attempt.
    for (int32_t attempt = 0; attempt < 2; ++attempt) {
        TapAndWait("summonBtnState");
        Do("wait price/buy\nadvance 0.5");
        if (attempt == 0) Picture("summon-no-gems");
        Do("back\nadvance 0.5");
    }
    Do("expect resetCostText.color = 1 0 0 1\nexpect summonCostText.color = 1 0 0 1");
    Order("give 10001 100000");
    LogInAgain();
    // With gems in hand both prices must go back from red to white.
    Do("advance 0.5\nexpect resetCostText.color = 1 1 1 1\nexpect summonCostText.color = 1 1 1 1");
}

TEST_F(JourneySummons, WishesForALegendAndSpendsShards) {
    Tap("choose");
    Do("advance 0.5");
    Picture("summon-wish");
    Tap("template[0]");
    AwaitLink();
    Do("back");
    EXPECT_TRUE(IsShown("selectDragonImage"));

    // The first row of the table serves as the wish. The answer names it twice, by its item as the
    // wish and by its row as the one drawn, so that the two match.
    const SubTableItem_DragonSummon& wished = *Tables().Get<SubTable_DragonSummon>().begin();
    ResDragonSummonInfo granted;
    granted.multiple = 1;
    granted.selectDragonId = wished.itemId;
    granted.summonIdList = {wished.id};
    const auto circle =
        CompGUIWindowManager::Instance()->Get_Window<CompGUIWindow_DragonSummon>(WindowId::DragonSummon);
    // The draw is handed to the window by hand, for the server's would depend on luck.
    circle->SetData(granted, false);
    Do("advance 1");
    Picture("summon-wished");
    EXPECT_TRUE(IsShown("Wished"));
    Order(fmt::format("give {} 500", Tables().Get_AssetSubTableItem(AssetId::Asset_SummonShard)->itemId));
    LogInAgain();
    TapAndWait("shardButton", 3);
    Picture("summon-shards");
    Tap("itemPrototype[2]");
    AwaitLink();
    // Of 500 shards 260 are left, so this item has cost 240.
    EXPECT_EQ(Kept().Count(AssetId::Asset_SummonShard), 260);
    Do("expect itemPrototype[2]/price.picture = ui/button_off\nadvance 3");
    Picture("summon-sold-out");
}

/// The phone dies in a tunnel.
struct JourneyTunnel : Journey {
    // Built on the plain journey, as the test prepares the account and then starts the game cold,
    // without entering the battle first.
    JourneyTunnel() : Journey("dragons") {}
};

TEST_F(JourneyTunnel, WhatWasPaidForThereIsShownAtTheNextStart) {
    Order("stage 30\ngive 70019 1\ngive 10001 5000\ngive 10037 5\nnext slot 20001");
    // Edited before the cold start, so that the client reads the changed account when it first
    // loads.
    server->GetRealm().ChangeAll([](Account& account) {
        account.user.gameInfo.luckySlotCnt = 1;
        account.user.gameInfo.starRoadGetRewardLastIdx = 19;  // the next gift is a dragon
    });
    ColdStart();
    DeclineReview();
    // Each row names the button of a room, the commands that draw there, and what must be on the
    // screen at the next start.
    const std::tuple<const char*, const char*, const char*> draws[] = {
        {"", "click slotMachineButton", "CompGUIPop_MergeResult"},  // which is golden
        {"startRoadButton", "click itemPrototype[3]/m_buttons", "CompGUIPop_MergeResult"},
        {"dragonSummonButton", "click summonBtnState", "CompGUIPop_MergeResult"},
        {"treasureSummonButton", "click btnOne", "presents"},
        {"runeButton", "click summonButton\nadvance 1\nclick free", "presents"},
    };
    // Joins what a draw can change on the server into one text: runes, dragons, gems and tickets.
    // A difference between two such texts tells that the draw has been booked, without asking what
    // came out.
    const auto holdings = [this] {
        const Account kept = Kept();
        return ToJson(kept.runes) + ToJson(kept.dragons) + kept.Count(AssetId::Asset_Gem).ToString() +
               kept.Count(AssetId::Asset_TreasureSummonTicket_0).ToString();
    };
    for (const auto& [room, draw, shown] : draws) {
        SCOPED_TRACE(room);
        const bool isOnField = !*room;
        if (!isOnField) IsShown(room) ? Tap(room) : OpenRoom(room);
        Do("advance 1");
        const std::string before = holdings();
        // The link is broken after the room is open and the holdings are noted, so that the draw
        // itself is what suffers.
        Order("drop any 100");
        Do(draw);
        // The server's account is watched here, since the client may not get to hear of the draw.
        // Killing the game sooner could leave nothing to show later.
        StepUntil([&] { return holdings() != before; });
        // Mended before the relaunch, which needs the link to load the account.
        Order("mend");
        KillAndRelaunch();
        PressStart();
        AwaitMainScene();
        StepUntil([result = shown] { return IsShown(result); });
        Do("advance 3");
        Picture(fmt::format("next-start-{}", room));
        // The result is closed and the stage awaited, so that the next draw begins from the battle
        // again.
        JPop::Instance()->PopWindowClose();
        AwaitStage();
    }
}

}  // namespace
