#include "client/ui/social/CompGUIPop_Post.h"

#include <fmt/format.h>

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_post.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/MailCommands.h"
#include "client/ui/shop/Thanks.h"
#include "client/ui/social/MailItems.h"
#include "tests/ScreenTest.h"
#include "tests/support/HeardLog.h"

namespace {

class Mailbox : public ScreenTest {
protected:
    void Open(std::vector<MailInfo> mails) {
        ShowPopup<CompGUIPop_Post>()->setServerData(std::move(mails));
        Advance(1);
    }
    static int32_t FirstItem(eItemType type) {
        return MyPlayerData().table->Get<SubTable_Item>().Find(&SubTableItem_Item::type, type)->id;
    }
    static std::string Reward(eItemType type, int64_t count = 1) {
        return ToJson(std::vector{ItemInfo{FirstItem(type), count}});
    }
    /// The popup that presents one.
    static Ref<CompGUIPop> NewDragon() { return JPop::Instance()->GetOpenPopup(JPopupEnum::DragonNewPoup); }
    std::string ShownToast() { return TextOf("message"); }
};

TEST_F(Mailbox, ShowsEachMailWithItsTextsTimeAndFirstReward) {
    ServerTime("2025-01-15 12:00:00");
    Open({{.typeId = 1010, .items = Reward(eItemType::Asset, 82'400), .title = "Hi", .expireAt = "2025-01-16 18:00:30"},
          {.title = "Clan news", .msg = "Marigold has joined your clan.", .expireAt = "2025-01-15T14:30:30+01:00"},
          {.typeId = 1008, .items = Reward(eItemType::Rune, 3), .expireAt = "2025-01-14 00:00:00"},
          {.typeId = 1000, .items = Reward(eItemType::SelectDragon), .expireAt = "soon"},
          {.typeId = 1006, .items = Reward(eItemType::Asset, 500)}});
    SavePictures("post");

    EXPECT_EQ(TextOf("itemPrototype[0]/titleText"), Text("Str_UI_MailTitle_Attendance"));
    EXPECT_EQ(TextOf("itemPrototype[0]/itemGUI/iconLook/countText"), "X82.4K");
    EXPECT_EQ(TextOf("itemPrototype[1]/contentText"), "Marigold has joined your clan.");
    EXPECT_FALSE(IsShown("itemPrototype[1]/itemGUI"));
    for (const auto& [row, time] : {std::pair{0, "1d 6h"}, {1, "1h 30m"}, {2, "0m"}, {3, "No limit"}})
        EXPECT_EQ(TextOf(fmt::format("itemPrototype[{}]/timeText", row)), time);
}

TEST_F(Mailbox, ReceivesTheTappedMailAndShowsThoseThatAreLeft) {
    Open({{.umid = "a"}, {.umid = "b"}});
    Tap("itemPrototype[1]/receiveButton");
    const ReqReceiveMail sent = server.Sent<PacketEnum::MailReceive>();
    EXPECT_EQ(sent.umid, "b");
    EXPECT_FALSE(sent.isAll);

    server.Answer(fmt::format(R"({{"mailList":[{{"items":{}}}]}})", ToJson(Reward(eItemType::Asset))));
    EXPECT_EQ(ShownToast(), Text(StringId::Str_Post_SuccessGetMail));
    EXPECT_TRUE(IsShown("itemPrototype[0]/itemGUI"));
    EXPECT_FALSE(IsShown("itemPrototype[1]/titleText"));
}

TEST_F(Mailbox, SaysWhichOfItsGoodsHaveBecomeGemsForWantOfRoom) {
    const std::vector<ItemInfo> hamper{{10002, 500}, {20000, 150}, {10010, 3}};
    Open({{.umid = "a", .items = ToJson(hamper)}});
    Tap("itemPrototype[0]/receiveButton");
    server.Answer(R"({"rewardItems":[{"itemId":10002,"cnt":530},{"itemId":20000,"cnt":150}]})");
    EXPECT_EQ(ShownToast(), Text(StringId::Str_SlotMachine_SpeedTicketMax, "Gems", 30));
}

/// An offer had opened above it.
TEST_F(Mailbox, ShowsWhatComesWhileItStandsOpen) {
    Open({});
    GiveThanks("Yours!", true, 1);
    server.Answer(R"({"mailList":[{"title":"Basket"}]})");
    EXPECT_EQ(TextOf("itemPrototype[0]/titleText"), "Basket");
}

TEST_F(Mailbox, KeepsItsMailsWhenTheServerRefuses) {
    Open({{.umid = "a"}});
    for (const auto& [status, reason] : {std::pair{eStatus::Fail, StringId::Str_ToastMsg_ExpiredMail},
                                         {eStatus::CannotUse, StringId::Str_Post_NeedsClan}}) {
        Tap("receiveButton");
        server.Answer(fmt::format(R"({{"status":{}}})", int32_t(status)));
        EXPECT_EQ(ShownToast(), Text(reason));
        EXPECT_TRUE(IsShown("receiveButton"));
    }
}

TEST_F(Mailbox, ReceivesAllOnlyWhenOneNeedsNoPick) {
    const MailInfo ticket{.umid = "ticket", .items = Reward(eItemType::SelectDragon)};
    for (const auto& [mails, refusal] : {std::pair{std::vector<MailInfo>{}, Text(StringId::Str_Post_NotExistMail)},
                                         {{ticket, ticket}, Text(StringId::Str_ToastMsg_CannotReceiveAll)}}) {
        Open(mails);
        Tap("receiveAllButton");
        EXPECT_EQ(ShownToast(), refusal);
        EXPECT_FALSE(JGameServer::Instance()->IsWait());
        JPop::Instance()->ClosePopupAll();
    }

    Open({ticket, {.umid = "gold"}});
    Tap("receiveAllButton");
    const ReqReceiveMail sent = server.Sent<PacketEnum::MailReceive>();
    EXPECT_EQ(sent.umid, "");
    EXPECT_TRUE(sent.isAll);
}

TEST_F(Mailbox, ATicketIsReceivedInThePopupThatPicksADragon) {
    Open({{.umid = "ticket", .items = Reward(eItemType::SelectDragon)}});
    Tap("receiveButton");
    EXPECT_TRUE(JPop::Instance()->IsOpenPopup(JPopupEnum::PopPickDragon));
    EXPECT_FALSE(JGameServer::Instance()->IsWait());
}

TEST_F(Mailbox, StoresRunesAndDeckAtOnceAndRenewsItsListAfterTheNewDragons) {
    const auto& dragons = MyPlayerData().Get<SubPlayerData_Character>();
    const auto spareRunes = [] {
        int64_t sum = 0;
        for (const RuneItemDto& rune : MyPlayerData().Get<SubPlayerData_RuneInfo>().RuneList()) sum += rune.count;
        return sum;
    };
    const int64_t runesBefore = spareRunes();
    Open({{.umid = "a"}});
    Tap("receiveButton");

    ResMailInfo answer;
    answer.rewardItems = {{FirstItem(eItemType::Rune), 3}, {FirstItem(eItemType::Asset), 500}};
    answer.deckInfo = {.worldId = WorldId::Campaign, .deckName = "By post"};
    answer.dragonReceiveInfo = {{.evoSetId = "unknown"}, {.evoSetId = dragons.dataEvolSet_Dic.begin()->first}};
    server.Answer(ToJson(answer));
    EXPECT_EQ(spareRunes(), runesBefore + 3);
    EXPECT_EQ(dragons.Get_DataTeamPreset(WorldId::Campaign, 0)->name, "By post");
    Advance(1);
    EXPECT_TRUE(IsShown("receiveButton"));

    NewDragon()->Close();
    Step(2);
    EXPECT_FALSE(IsShown("receiveButton"));
}

TEST_F(Mailbox, MayBeClosedAndOpenedAgainWhileNewDragonsArePresented) {
    const auto& dragons = MyPlayerData().Get<SubPlayerData_Character>();
    Open({{.umid = "a"}});
    Tap("receiveButton");
    ResMailInfo answer;
    answer.deckInfo = {.worldId = WorldId::Campaign, .deckName = "By post"};
    answer.dragonReceiveInfo = {{.evoSetId = dragons.dataEvolSet_Dic.begin()->first}};
    server.Answer(ToJson(answer));

    JPop::Instance()->ClosePopup(JPopupEnum::Mail);
    Advance(1);
    Open({{.title = "Came meanwhile"}});
    NewDragon()->Close();
    Advance(1);
    EXPECT_EQ(dragons.Get_DataTeamPreset(WorldId::Campaign, 0)->name, "By post");
    EXPECT_EQ(TextOf("itemPrototype/titleText"), "Came meanwhile");
}

TEST(MailItems, AreReadInEveryFormThatTheServerWrites) {
    World world;
    const std::vector<ItemInfo> one{{7, 2}};
    const std::pair<const char*, std::vector<ItemInfo>> kCases[] = {
        {R"([{"itemId":7,"cnt":2},{"itemId":8,"cnt":5000000000}])", {{7, 2}, {8, 5'000'000'000}}},
        {R"( {"itemId":7,"cnt":2})", one},
        {R"("[{\"itemId\":7,\"cnt\":2}]")", one},
        {R"("{\"itemId\":7,\"cnt\":2}")", one},
        {"", {}},
        {" ", {}},
        {"null", {}},
        {R"("null")", {}},
        {"[]", {}}};
    HeardLog log;
    for (const auto& [text, items] : kCases) EXPECT_EQ(ParseItems({.items = text}), items) << text;
    EXPECT_THAT(log.Take(), testing::IsEmpty());

    const MailInfo torn{.umid = "torn", .items = R"([{"itemId":7,"cnt":2},{"item)"};
    EXPECT_THAT(ParseItems(torn), testing::IsEmpty());
    ParseItems(torn);
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("torn")));
}

}  // namespace
