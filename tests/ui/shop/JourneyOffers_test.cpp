#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/net/commands/DragonCommands.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "tests/Journey.h"

namespace {

/// What the shop has only for a while.
class JourneyOffers : public Journey {
protected:
    explicit JourneyOffers(const std::string& orders = "stage 30") : Journey("offers") {
        Order(orders);
        EnterBattle();
        ORLIXEnginePlugin::InitPlugin();
        JOrlixIAP::Instance()->OnTableInitialized();
        AwaitStage();
    }

    /// The store's window is answered by itself.
    void Buy(const std::string& button) {
        Tap(button);
        AwaitLink();
        Do("advance 1");
        AwaitLink();
    }
};

TEST_F(JourneyOffers, IsOfferedSpinsWhenTheyRunOut) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        EXPECT_TRUE(account.Pay(AssetId::Asset_SlotTicket, account.Count(AssetId::Asset_SlotTicket)));
    });
    LogInAgain();
    Tap("slotMachineButton");
    AwaitLink();
    Do("advance 0.5");
    Picture("out-of-spins");
}

TEST_F(JourneyOffers, BuysFromTheShopOfPassingOffers) {
    Tap("limitShopButton");
    Do("advance 1");
    Picture("passing-weekly");
    Tap("tab[3]");
    Do("advance 0.5");
    Picture("passing-festival");
    Tap("tab[2]");
    const size_t mails = Kept().mails.size();
    Buy("weeklyProduct[0]/offer/buy");
    Picture("passing-weekly-bought");
    EXPECT_EQ(Kept().mails.size(), mails + 3);
}

/// A third star for Pip, and the shop has what takes him to the fourth.
TEST_F(JourneyOffers, BuysADragonsNextGreatStepAsSoonAsItIsOffered) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        account.dragons["uncommon_000"].evolution = 2;
        account.dragons["uncommon_000"].count = 4;
    });
    LogInAgain();
    AwaitStage();
    Ask<PacketEnum::DragonEvolution>({.evoSetId = "uncommon_000"});
    Do("advance 1.5");
    Picture("jump");
    const size_t mails = Kept().mails.size();
    Buy("jump/buy");
    EXPECT_EQ(Kept().mails.size(), mails + 2);
    EXPECT_FALSE(IsShown("jump/buy"));
}

}  // namespace
