/*
 * Tests the treasure hunt from three sides: the server's draws against the printed chances, the
 * window with its timed extra hunts, and the popup that reveals the finds. The first test runs the
 * request handler directly on an account and counts what comes out. The others feed the client
 * events or finished results and read the screen, so no draw takes part in them.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/net/commands/TreasureCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/treasures/CompGUIPopTreasureSummonRate.h"
#include "client/ui/treasures/CompGUIPopTreasureSummonResult.h"
#include "engine/drive/Shown.h"
#include "localserver/realm/Answers.h"
#include "tests/OnlineTest.h"
#include "tests/ScreenTest.h"

namespace {

using Hunt = GUIWindow_TreasureSummon;

struct HuntOdds : OnlineTest {};

TEST_F(HuntOdds, AHundredThousandFindsAgreeWithThePrintedChances) {
    constexpr int32_t kThrows = 10'000, kGroup = 1000;
    OpenContent(ContentId::DragonSummon);
    QuickStart();
    Order(fmt::format("give 10037 {}", 10 * kThrows));
    OrderedMap<std::string, int32_t> found;  // by the dragon or the item
    server->GetRealm().Change(MyPlayerData().uid, [&](Account& account) {
        // Ten thousand requests of ten finds make 100,000 draws, as many as the items given above.
        // The request stays the same, so its JSON is built once.
        const std::string request = ToJson(ReqDragonTreasureSummon{.groupIndex = kGroup, .multiple = 10});
        for (int32_t i = 0; i < kThrows; ++i) {
            const AnyAnswer answer = Handler::Run(PacketEnum::DragonTreasureSummon, account, request);
            for (const auto& find : static_cast<const ResDragonTreasureSummon&>(*answer.record).summonResults)
                ++found[find.dragonId.empty() ? std::to_string(find.rewardItems.at(0).itemId) : find.dragonId];
        }
    });
    const auto printed = CompGUIPopTreasureSummonRate::BuildEntries(kGroup);
    EXPECT_EQ(printed.size(), 17);
    for (const auto& entry : printed) {
        const std::string name =
            entry.evolutionSet ? std::string(entry.evolutionSet->evolutionSetId) : std::to_string(entry.itemTable->id);
        const double share = entry.rate / 100, expected = 10 * kThrows * share;
        // The margin is five standard deviations of a binomial count. A chance of 1% gives 1000
        // expected finds, a deviation of about 31.5 and so a margin of about 157.
        EXPECT_NEAR(found.ValueOr(name), expected, 5 * std::sqrt(expected * (1 - share))) << name;
    }
}

struct HuntScreen : ScreenTest {
    HuntScreen() { CompGUIWindowManager::Create(); }
    void Boost(std::string groups, DateTime end = Utc("2025-01-16 14:03:05")) {
        ChangePlayerData().Get<SubPlayerData_Event>().Apply_HotTimeEventList({{9, {end.UnixMilliseconds(), groups}}});
    }
    static std::vector<int32_t> OpenGroups() { return Hunt::GetVisibleGroupIds(MyPlayerData()).ids; }
};

TEST_F(HuntScreen, ABoostMarksHuntsUntilItEnds) {
    Boost(" 3000,x,9000,2000");
    // Group 1000 is open without being named by the boost, and comes first. The others keep the
    // order of the event's text; the leading blank does no harm, while x and 9000 are dropped.
    EXPECT_EQ(OpenGroups(), (std::vector{1000, 3000, 2000}));
    ShowWindow<Hunt>();
    Do("advance 0.5\nclick tab[2]");
    // Hours are not carried over into days.
    EXPECT_EQ(TextOf("dateGroup/words"), "26H 3M 4S");
    Do("click btnOne");
    const auto sent = server.Sent<PacketEnum::DragonTreasureSummon>();
    EXPECT_EQ(std::tuple(sent.groupIndex, sent.ticketItemId, sent.multiple), std::tuple(3000, 10038, 1));
    server.Answer(R"({"summonResults":[]})");
    EXPECT_FALSE(IsShown("item1Root"));

    // This end has already passed. The open window has to drop its countdown and go back to the
    // ordinary hunt without being opened again.
    Boost("3000", Utc("2025-01-15 11:00:00"));
    Do("advance 1.1");
    EXPECT_FALSE(IsShown("dateGroup"));
    EXPECT_EQ(TextOf("ribbon/words"), "Treasure Hunt");
}

TEST_F(HuntScreen, ShowsFindsInTheLandWhereTheyWereDug) {
    const auto pop = ShowPopup<CompGUIPopTreasureSummonResult>();
    const auto land = [&](int32_t group) {
        pop->Set({{.groupIndex = group, .rewardItems = {{80000, 1}}}}, {});
        return std::pair(TextOf("ribbon/words"), ShownAt("night")->GetComponent<Image>()->picture);
    };
    const auto [title, picture] = land(1000);
    const auto [otherTitle, otherPicture] = land(4000);
    EXPECT_EQ(title, "Treasure Hunt");
    EXPECT_NE(title, otherTitle);
    EXPECT_NE(picture, otherPicture);
}

TEST_F(HuntScreen, OnlyTheFirstOfATreasureIsNewAndASkipRevealsAll) {
    const auto find = [](int32_t item) {
        return DragonTreasureSummonResultDto{.rewardItems = {{item, 1}, {10040, 1}}};
    };
    const auto pop = ShowPopup<CompGUIPopTreasureSummonResult>();
    int32_t finished = 0;
    // 80000 is passed as already known, and 80001 is new only the first time it comes. 10039 is
    // polish, which is not marked as new. The last find is empty and must not stop the reveal.
    pop->Set({find(80000), find(80001), find(10039), find(80001), {}}, {80000}, {pop, [&] { ++finished; }});
    const auto isNew = [](int32_t card) { return IsShown(fmt::format("item10[{}]/card/isNewObj", card)); };
    EXPECT_EQ((std::vector{isNew(0), isNew(1), isNew(2), isNew(3)}), (std::vector{false, true, false, false}));
    const auto chest = [](int32_t card) {
        return ShownAt(fmt::format("item10[{}]/shell", card))->GetComponent<Image>()->picture;
    };
    EXPECT_NE(chest(1), chest(2)) << "a treasure and polish in chests of the same look";
    Do("advance 1.1");
    EXPECT_FALSE(IsShown("closeRoot"));
    Tap("skipBtn");
    Do("advance 1");
    EXPECT_TRUE(IsShown("closeRoot"));
    EXPECT_EQ(finished, 1);
    SavePicture("treasures/skipped");
}

}  // namespace
