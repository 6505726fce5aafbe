/*
 * Plays three ways by which a new dragon reaches the player: straight from the post, by a ticket
 * of choice, and from the shop. Goods are ordered from the server and fetched through the mail,
 * and the tests compare how many dragons of a kind he owns before and after. OpenMail is the step
 * that the first two share.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "tests/Journey.h"

namespace {

/// New dragons, by every way on which one comes.
struct JourneyCards : Journey {
    JourneyCards() : Journey("cards") { EnterBattle(); }

    /// The first of its kind is no copy.
    static int32_t Owned(std::string_view id) {
        // An owned line with 2 spare copies counts as 3, so the first dragon and later ones both
        // raise the number by one.
        const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
        return line->isHave ? 1 + line->count : 0;
    }
    void OpenMail() {
        // The mail that was just ordered is opened after the running request has ended.
        StepUntil([] { return !JGameServer::Instance()->IsWait(); });
        Do("click mailButton\nwait receiveButton\nadvance 1\nclick receiveButton");
    }
};

TEST_F(JourneyCards, ADragonFromThePostMakesAnEntrance) {
    Order("mail 30001 1");
    OpenMail();
    Do("wait called\nadvance 2");
    Picture("from_the_post");
    Do("click facts/closeBtn\nadvance 1");
    EXPECT_FALSE(JPop::Instance()->IsOpenPopup(JPopupEnum::DragonNewPoup));
    EXPECT_GT(Owned("uncommon_001"), 0);
}

TEST_F(JourneyCards, ATicketBringsTheDragonOfHisChoice) {
    const int32_t before = Owned("uncommon_002");
    Order("mail 85001 1");
    OpenMail();
    Do("wait btnSummon\nadvance 1\nclick template[2]\nadvance 0.3");
    Picture("ticket");
    Do("click btnSummon\nwait no btnSummon");
    EXPECT_EQ(Owned("uncommon_002"), before + 1);
}

TEST_F(JourneyCards, TheShopSellsDragonsInFrontOfTheirCards) {
    const int32_t before = Owned("uncommon_000");
    Order("give 10001 5000");
    // The new login lets the client learn what the server has given him before he goes shopping.
    LogInAgain();
    Do("click money/compGUIHUDItemList[1]/addButton\nwait tapGroup\nadvance 1\nclick tab[3]\nadvance 1");
    Picture("shop");
    TapAndWait("itemPrototype[3]/onBuyBtn");
    // What was bought comes by post, so the number rises after the mail has been received.
    Tap("postButton");
    Do("wait receiveButton\nadvance 1\nclick receiveButton\nwait called\nadvance 3");
    Picture("bought");
    EXPECT_EQ(Owned("uncommon_000"), before + 3);
}

}  // namespace
