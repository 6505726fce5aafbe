/*
 * Sends a team that other players have hurt through the doors of several modes, and checks who may
 * fight, who must be healed first and who pays. The fixture opens the modes and has one helper for
 * the way to each door. Dragons are hurt on the server, and the client hears of it with its next
 * answer, so each change there is followed by a request. The game's own alarm then decides: its
 * buttons lead to healing, to a fight without the hurt, or back to the campaign.
 */
#include <fmt/core.h>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/main/CompGameMain.h"
#include "client/net/JsonInText.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/modes/CompGUIWindow_DealBoss.h"
#include "client/ui/social/PopPlayerCard.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Shown.h"
#include "engine/math/RectMath.h"
#include "localserver/realm/Calendar.h"
#include "tests/Journey.h"

namespace {

/// With dragons whom other players have hurt.
struct JourneyHurt : Journey {
    // The modes are opened before the battle is entered, so that their buttons are there from the
    // start.
    JourneyHurt() : Journey("hurt", NewPlayer::Rich) {
        for (const char* content : {ContentId::DailyBoss, ContentId::DealBoss, ContentId::DragonLeague,
                                    ContentId::Ranking, ContentId::Clan, ContentId::AncientDungeon})
            OpenContent(content);
        EnterBattle();
        DeclineReview();
    }

    // Between two modes there may be no controller at all, and this is then false, so it can be
    // used as a condition while waiting.
    static bool IsIn(ModeId mode) {
        const auto battle = CompBattleController::Instance();
        return battle && battle->modeId == mode && battle->IsPlaying();
    }
    static std::vector<ActorRef> Team() {
        return CompBattleController::Instance()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon);
    }
    /// All of them. The next answer tells, whatever was asked.
    void Hurt() {
        server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
            // The comparison gives 1 or 0: dragons whose id starts with uncommon are hurt once,
            // and the others are made well. The gold is there so that healing can be paid for.
            for (auto& [id, dragon] : account.dragons) dragon.wasAttackCount = id.starts_with("uncommon");
            account.Give({AssetItemId::Gold, 1'000'000'000});
        });
        Ask<PacketEnum::FrendInfo>();
        Do("advance 0.1");
    }
    void Go(ModeId mode, const std::string& world = WorldId::Campaign) {
        // The old battle is remembered because its mode may be the one asked for. Going from
        // campaign to campaign, a check of the mode alone would be true before anything had
        // changed.
        const auto before = CompBattleController::Instance();
        CompGameMain::Instance()->Change_Mode(mode, {.woridId = world});
        StepUntil([=] {
            const auto battle = CompBattleController::Instance();
            return battle && battle != before && battle->modeId == mode;
        });
        AwaitStage();
    }

    // The doors, up to the button that leads into the fight

    void VisitLair() {
        OpenRoom("dailyBossButton");
        Do("click template[0]/go\nadvance 1");
    }
    void VisitGiant() {
        ShowWindow<CompGUIWindow_DealBoss>();
        Do("wait itemPrototype[0]\nadvance 2");
    }
    void VisitLeague() {
        OpenRoom("rankingPVPButton");
        Do("wait challengeButton\nadvance 1");
    }
    void VisitFriend() {
        ShowPopup<PopPlayerCard>()->Show({.uid = 900'161, .nick = "Wren", .starRoad = 1000});
        Do("advance 1");
    }
    void VisitClan() {
        // The clan is made by a direct request, past the screens that would follow it, so the
        // client logs in again to know itself as a member.
        Ask<PacketEnum::ClanCreate>({.name = "Toastwings",
                                     .autoJoin = true,
                                     .emblemFlag = "UI_ClanEmblem_Flag_1",
                                     .emblemSymbol = "UI_ClanEmblem_Symbol_1"});
        LogInAgain();
        OpenRoom("clanButton");
        Do("wait take\nadvance 0.5\nclick take\nadvance 0.8\nclick closeBtn\nadvance 0.8");
        TapAndWait("tapGroup/compTabButtonGroup/tab[4]");
        TapAndWait("info_obj/closeBtn");
    }
};

TEST_F(JourneyHurt, AllMustBeHealedBeforeTheyAreLedIntoAFight) {
    // Each row holds a mode, the way to its door and the button that starts the fight. Modes with
    // helpers show one more window after the alarm, in which the team is completed.
    const struct {
        ModeId mode;
        void (JourneyHurt::*visit)();
        const char* button;
        bool hasHelpers = false;
    } doors[] = {{ModeId::DailyBoss, &JourneyHurt::VisitLair, "buttonPlay", true},
                 {ModeId::DealBoss, &JourneyHurt::VisitGiant, "gameBeginButton", true},
                 {ModeId::RankingPVP, &JourneyHurt::VisitLeague, "challengeButton"}};
    for (const auto& door : doors) {
        SCOPED_TRACE(NameOf(door.mode));
        (this->*door.visit)();
        // Hurt only once the door stands open, so its window has to change while it is being
        // shown.
        Hurt();
        EXPECT_TRUE(IsShown("wasAttackObj"));
        Tap(door.button);
        // Closing the alarm must leave the player where he is. The same button is then pressed
        // again, and this time the healing is confirmed.
        Do("wait PopAlarm\nadvance 0.6\nclick closeButton\nadvance 1");
        EXPECT_TRUE(IsIn(ModeId::Campaign));
        Tap(door.button);
        Do("wait PopAlarm\nadvance 0.6");
        Tap("PopAlarm/confirmButton");
        if (door.hasHelpers) {
            Do("wait buttonComfirm\nadvance 0.6");
            EXPECT_FALSE(IsShown("wasAttackObj"));
            // Healing before the window of helpers is not enough: whoever is hurt during the
            // choice is asked about a second time.
            Hurt();  // while he chooses
            Do("click buttonAutoSetting\nadvance 0.3\nclick buttonComfirm\nwait PopAlarm\nadvance 0.6");
            Picture("hurt_among_helpers");
            Tap("PopAlarm/confirmButton");
        }
        // The team may take its places after the battle has begun. Without waiting for it, the
        // check of every dragon below would pass on an empty list.
        StepUntil([&] { return IsIn(door.mode) && !Team().empty(); });
        for (const ActorRef& dragon : Team()) EXPECT_TRUE(dragon->GetPartyMember()->IsStanding());
        // Back to the campaign, where the next door is looked for.
        Go(ModeId::Campaign);
    }
}

TEST_F(JourneyHurt, AFriendlyMatchBeginsAtOnce) {
    VisitFriend();
    Hurt();
    Tap("battleButton");
    StepUntil([] { return IsIn(ModeId::FriendPVP) && !Team().empty(); });
}

TEST_F(JourneyHurt, WhoDoesNotPayForHealingRaidsWithThoseWhoAreWell) {
    VisitClan();
    Hurt();
    Do("click gameStartButton\nwait PopAlarm\nadvance 0.6\nclick PopAlarm/closeButton\nadvance 1");
    EXPECT_TRUE(IsIn(ModeId::Campaign)) << "though nobody is well";
    // The members of the second team, index 1, are healed, while all others stay hurt. That leaves
    // a known number who are able to fight.
    const auto preset = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(WorldId::ClanBoss, 1);
    const std::vector<std::string> well = preset->GetEvoSetIdList();
    server->GetRealm().Change(MyPlayerData().uid, [&](Account& account) {
        for (const std::string& id : well) account.dragons.At(id).wasAttackCount = 0;
        // All the gold is paid away, including what Hurt gave, so that confirming the healing
        // later must fail.
        EXPECT_TRUE(account.Pay(AssetId::Asset_Gold, account.Count(AssetId::Asset_Gold)));
    });
    // Brings both changes, the healed dragons and the empty purse, to the client.
    Ask<PacketEnum::FrendInfo>();
    Do("advance 0.1");
    // The last one says yes, but lacks the gold.
    for (const std::string answer : {"back", "click PopAlarm/closeBtn", "click PopAlarm/confirmButton"}) {
        // Three ways out of the alarm, and none of them may start the raid. After 3 seconds the
        // campaign must still be running.
        Do("click gameStartButton\nwait PopAlarm\nadvance 0.6\n" + answer + "\nadvance 3");
        EXPECT_TRUE(IsIn(ModeId::Campaign)) << answer;
    }
    Do("click gameStartButton\nwait PopAlarm\nadvance 0.6");
    Picture("without_them");
    // The closeButton means going without the hurt, unlike the closeBtn tried above, which only
    // shuts the alarm.
    Tap("PopAlarm/closeButton");
    StepUntil([] { return IsIn(ModeId::ClanBoss) && !Team().empty(); });
    Do("advance 3");
    Picture("raid");
    // The hurt may be listed in the team, but only as many as are well may be alive on the field.
    EXPECT_EQ(std::ranges::count_if(Team(), [](const ActorRef& dragon) { return dragon->IsAlive(); }),
              std::ssize(well));
    for (const ActorRef& boss :
         CompBattleController::Instance()->GetCompActorList(AllyFlagsType::Evil, CharacterType::Boss)) {
        // Asked from the side of the bosses: each must find a living enemy in his own group, or he
        // would stand there with nobody to attack.
        EXPECT_TRUE(CompActor::IsEnemyAlive(AllyFlagsType::Evil, boss->GetPartyMember()->groupId)) << "to fight with";
    }
}

TEST_F(JourneyHurt, NobodyPaysForHealingBeforeAFightThatIsRefused) {
    VisitClan();
    // Reads the state of the raid, hurts the team and presses the button. No alarm may appear,
    // because the refusal has to come before any question about healing. The state is returned so
    // that the caller can see why.
    const auto isRefused = [this] {
        const auto raid = Ask<PacketEnum::ClanBossRaidInfo>()->clanRaidInfo.value();
        Hurt();
        Do("click gameStartButton\nadvance 1");
        EXPECT_FALSE(IsShown("PopAlarm"));
        EXPECT_TRUE(IsIn(ModeId::Campaign));
        return raid;
    };
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        // The three fights are entered under the server's own current day, as a ledger of another
        // day would not count for today.
        const int64_t today = account.Today().number;
        EXPECT_TRUE(FromJson(fmt::format(R"({{"RaidLedger":{{"day":{},"fights":3}}}})", today), account.ledgers));
    });
    const DateTime settlement = DateTime::FromUnixMilliseconds(isRefused().settlementTimeMsUtc);
    // The clock is set 60 seconds past the settlement. If that lies 5000 seconds ahead, the order
    // is to advance by 5060.
    Order(fmt::format("advance {}", int64_t((settlement - server->GetRealm().Now()).TotalSeconds()) + 60));
    // Now no fight has been used up, so this second refusal can come only from the time and not
    // from the number of fights.
    EXPECT_EQ(isRefused().playCnt, 0);
}

TEST_F(JourneyHurt, ReadsHowToHealThemWhileHeSpins) {
    Hurt();
    Do("wait recoveryButton");
    Order("next slot 10038");  // of his shields none is missing, which a second banner says
    Tap("slotMachineButton");
    Do("wait subSlotResult\nadvance 0.5");
    Picture("spin");
    // The place of the banner is taken while it is showing. Every hint about healing on the screen
    // is compared with it, and none may cover any part of it.
    const Rect banner = Canvas::RectOf(*ShownAt("subSlotResult/items[0]"));
    for (const Ref<GameObject>& hint : AllShownAt("recovery")) EXPECT_FALSE(Overlaps(Canvas::RectOf(*hint), banner));
}

TEST_F(JourneyHurt, WhoLiesInTheNestFightsAgainOnceHeIsHealed) {
    // True when every dragon has fallen and has an object of the nest assigned to him. Falling
    // alone is not enough, since the nest comes later.
    const auto lie = [] {
        return std::ranges::none_of(Team(), [](const ActorRef& dragon) {
            return dragon->GetPartyMember()->IsStanding() ||
                   dragon->GetPartyMember()->JpoDragonDetailId == JPoolObject::kNoId;
        });
    };
    // Being alive is not enough either: each must have taken up his weapon again.
    const auto stand = [] {
        return std::ranges::all_of(
            Team(), [](const ActorRef& dragon) { return dragon->IsAlive() && dragon->IsPlayingWeapon(); });
    };
    // The campaign and a ruin are run through the same steps, since both keep the fallen in a
    // nest.
    for (const auto& [mode, world] :
         {std::pair(ModeId::Campaign, WorldId::Campaign), {ModeId::AncientRuin, WorldId::AncientRuin_Fire}}) {
        SCOPED_TRACE(world);
        Go(mode, world);
        Hurt();
        StepUntil(lie);
        Do("advance 4");
        Picture(std::string(world));
        std::vector<std::string> team;
        // The ids are gathered from the team on the field, so one request heals everybody who lies
        // there.
        for (const ActorRef& dragon : Team()) team.emplace_back(dragon->GetPartyMember()->EvoSetId());
        EXPECT_TRUE(Ask<PacketEnum::DragonHeal>({.evoSetIds = team}));
        StepUntil(stand);
    }
}

}  // namespace
