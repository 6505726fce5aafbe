#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/game/main/CompGameMain.h"
#include "engine/drive/Shown.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Deeds.h"
#include "tests/Journey.h"

namespace {

/// A battle that he enters from the campaign, the commands with which it begins and ends, and what it takes.
struct Way {
    const char* name;
    ModeId mode;
    const char *begin, *finish;
    const char* ticket;
};

const Way kWays[] = {
    {"Attack", ModeId::Attack, "game/findAttackTarget", "game/attackUser", AssetId::Asset_SlotTicket},
    {"Raid", ModeId::Raid, "game/findRaidTarget", "game/raidResult", AssetId::Asset_SlotTicket},
    {"Lair", ModeId::DailyBoss, "game/beginStage", "game/finishStage", AssetId::Asset_DailyBossTicket},
    {"Giant", ModeId::DealBoss, "game/beginStage", "game/finishStage", AssetId::Asset_DealBossTicket},
    {"League", ModeId::RankingPVP, "ranking_pvp/get_net_deck", "ranking_pvp/result", AssetId::Asset_RankingPVPTicket},
};

/// The server fails him at each begin and at each end.
struct JourneyTrouble : Journey, testing::WithParamInterface<Way> {
    JourneyTrouble() : Journey("trouble") {
        Order("stage 60");
        QuickStart();
        server->GetRealm().ChangeAll([](Account& account) {
            account.user.gameInfo.reviewCount = 100;
            account.Give({account.Tables().Get_AssetSubTableItem(GetParam().ticket)->itemId, 100});  // none comes back
        });
        ComeBack();
    }

    void ComeBack() {
        PassTitle();
        Do("load GameMain");
        AwaitStage();
        Do("advance 1.5");
        AwaitStage();
    }

    static bool IsIn(ModeId mode) {
        return CompGameMain::Instance() && CompGameMain::Instance()->modeId == mode &&
               !CompGameMain::Instance()->nowChangeMode && CompBattleController::IsStagePlaying();
    }
    /// Also while the scenes still change: what was garbled may have been asked again by itself.
    static bool IsUnderWay() {
        return CompGameMain::Instance()->modeId == GetParam().mode || CompGameMain::Instance()->nowChangeMode;
    }
    /// A spin lasts until its portal has let him through, or has closed.
    static bool IsSpinning() {
        return CompBattleController_Main::Instance()->GetComponent<CompBattleEggSpawn>()->IsRunningSlot();
    }
    int64_t Tickets() const { return Kept().Count(GetParam().ticket).ToInt64(); }
    /// Grows with each fight that the server has paid for.
    int64_t Earned() const {
        const Account account = Kept();
        int64_t earned = account.Count(AssetId::Asset_PvpCoin).ToInt64();
        for (const Deed deed : {Deed::Attack, Deed::Raid, Deed::DailyDungeonClear, Deed::DealBossDungeonClear})
            earned += account.Done(deed, {.start = DateTime(2000, 1, 1), .end = DateTime(2100, 1, 1)});
        return earned;
    }

    /// Up to the press that asks the server.
    void Start(const std::string& trouble) {
        switch (GetParam().mode) {
            case ModeId::Attack:
            case ModeId::Raid:
                Order(GetParam().mode == ModeId::Attack ? "next slot 10030" : "next slot 10031");
                Order(trouble);
                return Tap("slotMachineButton");
            case ModeId::RankingPVP:
                if (!IsShown("challengeButton")) OpenRoom("rankingPVPButton");
                Do("wait challengeButton");
                AwaitLink();
                Order(trouble);
                return Tap("challengeButton");
            case ModeId::DailyBoss:
                if (!IsShown("buttonPlay")) {
                    OpenRoom("dailyBossButton");
                    Do("click template[0]/go\nadvance 1");
                }
                return StartWithHelpers("buttonPlay", trouble);
            default:
                if (!IsShown("gameBeginButton")) OpenRoom("dealBossButton");
                return StartWithHelpers("gameBeginButton", trouble);
        }
    }
    void StartWithHelpers(const char* button, const std::string& trouble) {
        if (!IsShown("buttonComfirm")) {
            TapAndWait(button, 0.6);
            Do("click buttonAutoSetting\nadvance 0.3");
        }
        Order(trouble);
        Tap("buttonComfirm");
    }

    void Fight() {
        if (GetParam().mode == ModeId::Attack) {
            Do("advance 4");
            const Vector2 place = PlaceOf(*CompActor::Enabled().front());
            Do(fmt::format("tap {} {}\nadvance 1.5", place.x, place.y + 30));
            for (int32_t press = 0; press < 2; ++press) TapOn("m_attackGaugeButton");  // unless he has thrown before
        } else if (GetParam().mode == ModeId::DealBoss || GetParam().mode == ModeId::RankingPVP) {
            CompBattleController& battle = *CompBattleController::Instance();
            battle.stageElapsedTime = battle.stageTimeLimit;
        }
    }

    /// Taps whatever is shown to him on the way. When the server was out of reach, that has led to the very beginning.
    void AwaitWayOn(const std::function<bool()>& isThere) {
        const auto hasLost = [] { return JPlayerDataManager::IsNull(); };
        StepUntil([&] {
            for (const char* button :
                 {"m_hitButton", "m_rewardBtn", "goOn", "onComfirm", "buttonSkip", "buttons/confirmButton"}) {
                if (!hasLost()) TapOn(button);
            }
            return hasLost() || isThere();
        });
        if (!hasLost()) return;
        Do("wait scene EmptyScene");
        ComeBack();
    }
    void TapOn(const char* button) {
        const auto shown = AllShownAt(button);
        if (shown.empty()) return;
        const Vector2 place = Screen::ToUnits(Input::TouchablePartOf(*shown.front()).Center());
        Do(fmt::format("tap {} {}\nadvance 0.5", place.x, place.y));
    }
};

TEST_P(JourneyTrouble, NeverHoldsHimAndEachTicketIsPaidFor) {
    const int64_t tickets = Tickets();
    int32_t paid = 0;
    for (const char* trouble : {"refuse {} Fail", "garble {}", "drop {} 3"}) {
        SCOPED_TRACE(trouble);
        const int64_t earned = Earned();
        const auto hasBegun = [] { return IsIn(GetParam().mode); };
        Start(fmt::format(fmt::runtime(trouble), GetParam().begin));
        if (paid == 0) {
            AwaitLink();  // or he would press once more while the answer is on its way
            // Refused, he stays where he is; a garbled answer may have let him in, and he may win soon.
            for (int32_t second = 0; second < 9 && !hasBegun(); ++second) Do("advance 1");
        } else {
            AwaitWayOn(hasBegun);
        }
        StepUntil([] { return IsUnderWay() || !IsSpinning(); });
        if (!IsUnderWay()) Start("");
        StepUntil(hasBegun);
        Order(fmt::format(fmt::runtime(trouble), GetParam().finish));
        Fight();
        AwaitWayOn([] { return IsIn(ModeId::Campaign); });
        AwaitLink();
        Do("advance 1");
        if (Earned() > earned) ++paid;
    }
    EXPECT_EQ(paid, 2);
    EXPECT_EQ(Tickets(), tickets - 2);
}

INSTANTIATE_TEST_SUITE_P(, JourneyTrouble, testing::ValuesIn(kWays),
                         [](const auto& each) { return std::string(each.param.name); });

}  // namespace
