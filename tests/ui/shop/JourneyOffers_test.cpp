#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Shown.h"
#include "tests/Journey.h"

namespace {

/// What the shop has only for a while.
class JourneyOffers : public Journey {
protected:
    explicit JourneyOffers(const std::string& orders = "stage 30") : Journey("offers") {
        Order(orders);
        EnterBattle();
        OpenStore();
        AwaitQuiet();
    }
    /// Until the menu has asked for his opinion of the game, and he has none.
    void AwaitQuiet() {
        Do("advance 1.5");
        AwaitStage();
    }

    void Buy(const std::string& button) {
        Tap(button);
        AgreeToPay();
        AwaitLink();
        Do("advance 1");
        AwaitLink();
    }
};

TEST_F(JourneyOffers, IsOfferedSpinsWhenTheyRunOut) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        EXPECT_TRUE(account.Pay(AssetId::Asset_SlotTicket, account.Count(AssetId::Asset_SlotTicket) - 3));
    });
    LogInAgain();
    AwaitQuiet();
    constexpr int32_t kFour = 2;  // tickets a spin
    UserSettings::slotMachineMultiple.SetValue(kFour);
    TapAndWait("slotMachineButton", 0.5);
    Picture("out-of-spins");
    Do("expect TXT_Bonus.text = X1.8");  // as many spins from the shelf would cost
    EXPECT_EQ(UserSettings::slotMachineMultiple.Value(), kFour);
    Do("back\nadvance 0.5");
    Tap("limitShopButton");
    Do("advance 1");
    Picture("passing-spins");

    Do("back\nadvance 0.5");
    TapAndWait("slotMachineButton", 0.5);
    Buy("price/buy");
    Picture("spins-in-the-post");
    TapAndWait("receiveAllButton");
    EXPECT_EQ(Kept().Count(AssetId::Asset_SlotTicket), 203);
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
    Do("advance 4");  // the thanks lie over the names until then
    Picture("passing-weekly-bought");
    EXPECT_EQ(Kept().mails.size(), mails + 3);

    Tap("tab[3]");
    for (int32_t i = 0; i < 2; ++i) {
        Do("advance 0.5\nexpect no soldOut");
        Buy("summonFestivalProduct[0]/offer/price/buy");
    }
    Do("expect soldOut\nadvance 4");
    Picture("passing-festival-bought");
    Tap("tab[2]");
    Do("advance 0.5\nexpect no soldOut");
}

TEST_F(JourneyOffers, ThePackagesOfTheWeekAreStallsOnlyDuringTheFair) {
    Do("expect eventPackageButton/words.text = " + Text(StringId::Str_Caption_Stalls));
    Order("close RACE");
    LogInAgain();
    Do("advance 1.1\nexpect eventPackageButton/words.text = " + Text(StringId::Str_Caption_Offer));
}

/// For newcomers, and for who has been away.
TEST_F(JourneyOffers, BuysPackagesForWhomTheyAreMeant) {
    const auto buyFrom = [&](const std::string& button, int64_t product) {
        TapAndWait(button);
        Picture(button);
        Buy("itemPrototype[0]/onBuyBtn");
        EXPECT_TRUE(Kept().purchases.Contains(product));
        Do("advance 4");
        Picture(button + "-next");  // the first has made room for the second
    };
    buyFrom("newUserPackageButton", 1110);
    Order("advance 3000000");
    LogInAgain();
    AwaitQuiet();
    buyFrom("returnUserPackageButton", 1120);
}

/// The next offer has come under his finger, and before that the store's own question.
TEST_F(JourneyOffers, SellsNothingToTapsThatFollowWithoutALook) {
    TapAndWait("newUserPackageButton");
    const Rect buy = Canvas::RectOf(*ShownAt("itemPrototype[0]/onBuyBtn"));
    const std::string tap = fmt::format("tap {} {}\nadvance 0.5\n", buy.Center().x, buy.Center().y);
    Do(tap + tap + tap);
    EXPECT_TRUE(Kept().purchases.empty());
    AgreeToPay();
    AwaitLink();
    Do(tap + tap + tap);  // the store may ask again
    EXPECT_EQ(Kept().purchases.size(), 1);
}

/// As the grotto does at the fifth level of its summons.
TEST_F(JourneyOffers, IsOfferedRunesOverTheBattle) {
    const auto offers = Ask<PacketEnum::CheckPurchasableNormalPackage>({.type = "rune1"});
    ChangePlayerData().normalPackage = offers->timeLimitPackage;
    ChangePlayerData().showRunePackage = true;
    Do("advance 1.6");
    Picture("runes");
    Buy("price/buy");
    EXPECT_FALSE(IsShown("price/buy"));
    EXPECT_EQ(MyPlayerData().normalPackage->At(1143).state, 100);
}

/// The store may take longer than the shop stays open.
TEST_F(JourneyOffers, CountsAPurchaseThatEndsAfterItsShopHasClosed) {
    Tap("limitShopButton");
    Do("advance 1");
    LocalSdk::Inject("IAPV4.purchase", {.delay = 3});
    Tap("weeklyProduct[0]/offer/buy");
    AgreeToPay();
    Do("advance 1");
    JPop::Instance()->ClosePopupAll();
    EXPECT_EQ(MyPlayerData().weeklyPackage->At(1140).buyCnt, 0);
    Do("advance 4");
    AwaitLink();
    Do("advance 1");
    EXPECT_EQ(MyPlayerData().weeklyPackage->At(1140).buyCnt, 1);
}

/// A third star for Pip, and the shop has what takes him to the fourth.
TEST_F(JourneyOffers, BuysADragonsNextGreatStepAsSoonAsItIsOffered) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        account.dragons["uncommon_000"].evolution = 2;
        account.dragons["uncommon_000"].count = 4;
    });
    LogInAgain();
    AwaitQuiet();
    Ask<PacketEnum::DragonEvolution>({.evoSetId = "uncommon_000"});
    Do("advance 1.5");
    Picture("jump");
    const size_t mails = Kept().mails.size();
    Do("back\nadvance 0.5");
    Tap("limitShopButton");
    Do("advance 1");
    Tap("tab[6]");
    Do("advance 0.5");
    Picture("passing-growth");
    Buy("jump/buy");
    EXPECT_EQ(Kept().mails.size(), mails + 2);
    EXPECT_FALSE(IsShown("jump/buy"));
}

/// Whoever raises a dragon hears of a line that he lacks.
TEST_F(JourneyOffers, BuysADragonOverTheBattle) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        account.dragons["uncommon_000"].evolution = 1;
        account.dragons["uncommon_000"].count = 4;
    });
    LogInAgain();
    AwaitQuiet();
    Ask<PacketEnum::DragonEvolution>({.evoSetId = "uncommon_000"});
    Do("advance 1.5");
    Picture("newcomer");
    Do("expect goods/row/dragons/charPanel/charIcon/iconImage.color = 1 1 1 1");
    const size_t mails = Kept().mails.size();
    Buy("jump/buy");
    EXPECT_GT(Kept().mails.size(), mails);
    EXPECT_FALSE(IsShown("jump/buy"));
    EXPECT_EQ(MyPlayerData().jumpingPackage->At(1133).state, 100);
}

}  // namespace
