#include "client/ui/battle/PopPickDragon.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/PacketEnum.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/summon/CompGUIDragonSummon.h"
#include "tests/ScreenTest.h"

namespace {

constexpr int32_t kRareTicket = 85001;

class DragonCards : public ScreenTest, public Tracked {};

TEST_F(DragonCards, SayWhomThePlayerLacksAndHowFarTheOthersAre) {
    auto& dragons = ChangePlayerData().Get<SubPlayerData_Character>();
    dragons.Get_DataEvolutionSet("uncommon_000")->isHave = false;
    dragons.Get_DataEvolutionSet("uncommon_001")->count = 7;
    ShowPopup<PopPickDragon>()->Show({.itemId = kRareTicket}, {});
    Advance(1);
    SavePicture("cards/new");
    EXPECT_TRUE(IsShown("template[0]/body/front/valueGroupObj/awakenStateGroup/Fresh"));
    EXPECT_FALSE(IsShown("template[1]/body/front/valueGroupObj/awakenStateGroup/Fresh"));
    EXPECT_EQ(TextOf("template[1]/body/front/valueGroupObj/awakenStateGroup/copies/currCntText"), "7");
}

TEST_F(DragonCards, OfATicketAreReceivedWithTheirMail) {
    std::optional<size_t> mailsLeft;
    const auto popup = ShowPopup<PopPickDragon>();
    popup->Show({.itemId = kRareTicket, .mail = {.umid = "gift"}},
                {this, [&](const std::vector<MailInfo>& mails) { mailsLeft = mails.size(); }});
    Advance(1);
    SavePictures("cards/offered");
    Tap("btnSummon");
    EXPECT_TRUE(server.http.requests.empty()) << "nobody has been picked";

    Tap("template[1]");
    Tap("template[2]");
    Advance(0.5);
    SavePicture("cards/picked");
    EXPECT_FALSE(IsShown("template[1]/picked"));
    EXPECT_TRUE(IsShown("template[2]/picked"));
    Tap("btnSummon");
    const auto sent = server.Sent<PacketEnum::PickDragon>();
    EXPECT_EQ(sent.umid, "gift");
    EXPECT_EQ(sent.id, "30002");
    server.Answer(R"({"mailList":[{"umid":"other"}]})");
    Advance(0.5);
    EXPECT_EQ(mailsLeft, 1);
}

TEST_F(DragonCards, SayWhatTheyBringInPlaceOfAnotherCopy) {
    auto& line = *ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet("uncommon_000");
    line.evolution = DataEvolutionSet::DRAGON_MAX_EVOLUTION;
    line.awaken = Tables().Get<SubTable_Awaken>().Rows().back().level;
    ShowPopup<PopPickDragon>()->Show({.itemId = kRareTicket}, {});
    Advance(1);
    const std::string promised = TextOf("template[0]/body/front/valueGroupObj/awakenStateGroup/points/awakenStonText");
    Tap("template[0]");
    Tap("btnSummon");
    server.Answer("{}");
    Advance(1);
    EXPECT_EQ(TextOf("awakenStoneObj/words"), "X" + promised);
}

TEST_F(DragonCards, OfATicketWithoutDragonsNeverOpen) {
    const auto popup = ShowPopup<PopPickDragon>();
    popup->Show({.itemId = 1}, {});
    Advance(1);
    EXPECT_FALSE(popup && popup->IsRunning());
}

}  // namespace
