/*
 * Checks mails that offer a choice of dragons, and mails that expire. A ticket can't be received
 * like other mail but has to be exchanged by PickDragon.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "tests/localserver/ServerCommands.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

TEST_F(ServerCommands, EachTicketGivesOneOfTheDragonsThatItOffers) {
    Order("mail 85001 2");
    const std::string umid = Ask<PacketEnum::MailInfo>()->mailList.at(0).umid;
    EXPECT_EQ(Ask<MailReceive>({.umid = umid})->GetResult(), eStatus::NotExist);
    // The last of these is the dragon's own name, which is refused although 30001 brings that very
    // dragon.
    for (const char* notOffered : {"0", "39000", "uncommon_001"}) {
        EXPECT_EQ(Ask<PickDragon>({.umid = umid, .id = notOffered})->GetResult(), eStatus::InvalidDragon);
    }
    EXPECT_THAT(Ask<PickDragon>({.umid = umid, .id = "30001"})->mailList, SizeIs(1));
    EXPECT_THAT(Ask<PickDragon>({.umid = umid, .id = "30001"})->mailList, IsEmpty());
    EXPECT_EQ(Ask<PickDragon>({.umid = umid, .id = "30001"})->GetResult(), eStatus::NotExist);
    EXPECT_EQ(Dragon("uncommon_001").count, 1);
}

TEST_F(ServerCommands, AGiftExpiresButAPurchaseNever) {
    PayForGems("receipt");
    // After 30 days the gift is gone, and only the 100 gems that were paid for arrive.
    Order("mail 10002 5\nadvance 2592000");
    EXPECT_EQ(Ask<MailReceive>({.isAll = true})->rewardItems, (std::vector<ItemInfo>{{AssetItemId::GemCash, 100}}));
}

}  // namespace
