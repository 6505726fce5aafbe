/*
 * Tests the rune window on its own, with a player who owns every rune and a server that answers as
 * each test tells it. The altar, the page to manage runes and the popups for summoning share one
 * window, which the fixture opens and opens again with Enter(). Data is changed through the
 * player's data classes while the window is open, and the tests look at whether it follows.
 * Levels, free summons and offers are also followed to their requests, including what happens
 * after a failed one. The last test needs no window and checks how a sum is placed between two
 * needs.
 */
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/summons/SubTable_RuneMastery.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RuneCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/runes/CompGUIPopRuneSummonResult.h"
#include "client/ui/runes/CompGUIRuneItem.h"
#include "client/ui/runes/CompGUIRuneList.h"
#include "client/ui/runes/CompGUIRuneSummonItem.h"
#include "client/ui/runes/CompGUIRuneSystemMain.h"
#include "client/ui/runes/CompGUIWindow_RuneSystem.h"
#include "client/ui/runes/Runes.h"
#include "tests/ScreenTest.h"

namespace {

using Page = CompGUIRuneSystemMain;
using Window = CompGUIWindow_RuneSystem;

/// Of the rich player, who owns every rune, with two spare copies of each.
struct RuneWindow : ScreenTest {
    RuneWindow() {
        CompGUIWindowManager::Create();
        // The shards pay for raising runes and are given before the window is opened.
        SetShards(10'000'000);
        Enter();
    }

    // Also called a second time by tests that come back to the window, so window always refers to
    // the latest one.
    void Enter() {
        window = ShowWindow<Window>();
        Do("advance 0.5");
    }
    // The parts are looked up below the window at each call, so none is kept from a window that
    // was replaced.
    Ref<Page> Main() const { return window->Object().GetComponentInChildren<Page>(); }
    Ref<CompGUIRuneList> List() const { return window->Object().GetComponentInChildren<CompGUIRuneList>(); }
    template <class T> std::vector<Ref<T>> All() const { return window->Object().GetComponentsInChildren<T>(); }
    void Manage(int32_t slot) {
        Tap(fmt::format("runeSlotItems[{}]/choose", slot));
        Do("advance 1");
    }
    static void SetShards(int64_t count) {
        ChangePlayerData().Get<SubPlayerData_Asset>().UpdateAsset(
            std::vector<AssetMoneyInfo>{{"Asset_RuneShard_Fire", count}});
    }
    static int64_t Shards() { return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue("Asset_RuneShard_Fire"); }
    // The festival is entry 4 with an end counted from now. Closing it applies an empty list,
    // which removes any other boosts as well.
    static void SetFestival(bool isOpen, double seconds = 60) {
        OrderedMap<int64_t, HotTimeEventInfo> boosts;
        if (isOpen) boosts[4].end = JTimer::Instance()->Get_UTCNow(true).AddSeconds(seconds).UnixMilliseconds();
        ChangePlayerData().Get<SubPlayerData_Event>().Apply_HotTimeEventList(boosts);
    }

    Ref<Window> window;
};

TEST_F(RuneWindow, FitsEveryScreen) {
    SavePictures("runes/rich-altar");
    Tap("help");
    Do("advance 0.3");
    SavePictures("runes/rich-mastery");
    Manage(2);
    SavePictures("runes/rich-manage");
    Do("back\nadvance 1");
    Tap("summonButton");
    SavePictures("runes/rich-well");
    std::vector<RuneIdAndCountDto> runes;
    // Makes 32 runes from two of the four groups: i = 0 gives 90000 once, i = 2 gives 90202 three
    // times and i = 4 gives 90004 twice.
    for (int32_t i = 0; i < 64; i += 2) runes.push_back({90'000 + i % 4 * 100 + i, 1 + i % 3});
    // The runes are handed over before the popup opens, as it shows what it has been given.
    window->SummonResult()->SetRunes(runes);
    window->OpenPopup(Window::ePopup::SummonResult);
    Do("wait emptyTouch\nadvance 2");
    SavePictures("runes/rich-result");
    // A tap on the result would close it, so a drag over it has to be told from a tap.
    Do("swipe 640 300 640 500\nadvance 0.3");
    EXPECT_TRUE(IsShown("emptyTouch")) << "scrolling is no tap";
    EXPECT_GT(window->SummonResult()->Object().GetComponentInChildren<ScrollView>()->Position().y, 0);
}

TEST_F(RuneWindow, ARecycledCellShowsOnlyTheMarksOfItsOwnRune) {
    Manage(1);
    const auto isMarked = [](const CompGUIRuneItem& cell, std::string_view mark) {
        return cell.Object().FindBelow(mark)->IsActive();
    };
    // Jumps far down and back to the start, so that cells are reused for other runes and one that
    // kept its old mark would be found.
    for (const double y : {0, 700, 3000, 350, 0}) {
        List()->Object().GetComponentInChildren<ScrollView>()->SetPosition({0, float(y)});
        Do("advance 0.1");
        for (const auto& cell : List()->Object().GetComponentsInChildren<CompGUIRuneItem>()) {
            const int64_t id = cell->RuneSlot().runeId;
            // Checked in both directions: the mark is on where the ids agree and off everywhere
            // else.
            EXPECT_EQ(isMarked(*cell, "selected"), id == List()->SelectedRuneId()) << id;
            EXPECT_EQ(isMarked(*cell, "equiped"), id == List()->GetEquippedRuneId()) << id;
        }
    }
}

TEST_F(RuneWindow, TheBestOfTheFirstRunesIsInSight) {
    auto& runes = ChangePlayerData().Get<SubPlayerData_RuneInfo>();
    // Takes all runes and slots away from the rich player, who then has no best rune that the list
    // could go to.
    runes.Apply_RuneStat({.runeItemInfo = RuneItemInfoDto(), .runeSlotInfo = RuneSlotInfoDto()});
    Manage(1);
    const auto shown = [this] {
        std::set<int64_t> ids;
        for (const auto& cell : All<CompGUIRuneItem>()) ids.insert(cell->RuneSlot().runeId);
        return ids;
    };
    const int64_t best = 90'115;
    // The best must be out of sight at first, or the check after it would prove nothing.
    EXPECT_FALSE(shown().contains(best));
    // Gives 90101 and 90115 while the page is open. The list has to move to the better one by
    // itself.
    runes.Apply_RuneItemInfo({.runeList = {{.id = best - 14, .lv = 1, .count = 1}, {.id = best, .lv = 1, .count = 1}}});
    Do("advance 0.5");
    EXPECT_TRUE(shown().contains(best));
}

TEST_F(RuneWindow, LevelsThatAreNotSentAreGivenBack) {
    Manage(1);
    const std::string before = TextOf("runeDetail/currentRuneItem/txtLevel");
    const int64_t selected = List()->SelectedRuneId(), shards = Shards();
    // Reads the level in the player's data, which the unsent presses leave alone, while the label
    // already counts them.
    const auto level = [&] { return FindMyRune(selected)->lv; };
    const auto listed = [&] {
        // Finds the cell of the selected rune, which has to be among those in sight because the
        // result is used unchecked.
        const auto cells = List()->Object().GetComponentsInChildren<CompGUIRuneItem>();
        return (*std::ranges::find(cells, selected, [](const auto& cell) { return cell->RuneSlot().runeId; }))->Level();
    };
    // Calls the handler twice without the request that the end of a press makes. The shards are
    // taken at once, the label is two levels ahead, and nothing has been sent.
    Do("call runeDetail OnClickLevelUp\ncall runeDetail OnClickLevelUp");
    EXPECT_LT(Shards(), shards);
    EXPECT_EQ(TextOf("runeDetail/currentRuneItem/txtLevel"), fmt::format("LV.{}", level() + 2));
    // Choosing another rune gives up the unsent levels and has to return their price in full.
    List()->SetSelectedRuneId(selected - 1, true);
    EXPECT_EQ(Shards(), shards);
    List()->SetSelectedRuneId(selected, true);
    EXPECT_EQ(TextOf("runeDetail/currentRuneItem/txtLevel"), before);

    Do("call runeDetail OnClickLevelUp\ncall runeDetail OnClickLevelUp\ncall runeDetail OnRequestLevelUp");
    const auto request = server.Sent<PacketEnum::RuneLevelUp>();
    EXPECT_EQ(std::pair(request.runeId, request.level), std::pair(selected, level() + 2));
    EXPECT_LT(Shards(), shards);
    EXPECT_EQ(listed(), level() + 2);
    // After a refusal shards, cell and label must all return, since all three had run ahead of the
    // server.
    server.Answer(R"({"status":1})");
    EXPECT_EQ(Shards(), shards);
    EXPECT_EQ(listed(), level());
    EXPECT_EQ(TextOf("runeDetail/currentRuneItem/txtLevel"), before);
}

TEST_F(RuneWindow, LeavingInTheMiddleOfATransitionLocksNothing) {
    // Starts the change of page directly and closes the window while it is still moving.
    Main()->ChangeState(Page::State::Manage);
    EXPECT_TRUE(Main()->IsAnim());
    CompGUIWindowManager::Instance()->Close_Window();
    Enter();
    // A transition that was cut off would leave IsAnim() true for good and block later changes, so
    // the new window must begin on the normal page and at rest.
    EXPECT_EQ(std::pair(Main()->state(), Main()->IsAnim()), std::pair(Page::State::Normal, false));
    Tap("manageButton");
    Do("advance 1");
    EXPECT_EQ(Main()->state(), Page::State::Manage);
    Do("back\nadvance 1");
    EXPECT_EQ(Main()->state(), Page::State::Normal);
    // Going back from the runes leads to the altar and must not close the window.
    EXPECT_EQ(CompGUIWindowManager::Instance()->CurrentWindowId(), WindowId::RuneSystem);
}

TEST_F(RuneWindow, ManyAtOnceEndAtTheNextLevel) {
    struct Case {
        int32_t summoned;  // of 30, 90 and 180
        int64_t tickets, gems;
        std::string range;  // empty: he lacks the means
    };
    // The limit is the lower of what can be paid and what the next level needs, but at least ten:
    // from 3 to 30 are 27, and 25 tickets allow 25. From 25 just five are missing, which gives 10.
    // Below ten tickets gems pay, 30 each: 1000 buy 33, and 299 do not buy ten. Beyond the highest
    // level the means alone decide.
    const std::vector<Case> cases{{3, 25, 0, "10/25"},    {25, 25, 0, "10/10"}, {3, 9, 1000, "10/27"},
                                  {90, 9, 1000, "10/33"}, {3, 9, 299, ""},      {100'000, 5000, 0, "10/5000"}};
    for (const auto& [summoned, tickets, gems, range] : cases) {
        ChangePlayerData().Get<SubPlayerData_RuneInfo>().ApplySummonMeta({.summonCount = summoned});
        ChangePlayerData().Get<SubPlayerData_Asset>().UpdateAsset(std::vector<AssetMoneyInfo>{
            {"Asset_RuneSummonTicket", tickets}, {"Asset_GemFree", gems}, {"Asset_GemCash", 0}});
        Tap("summonButton");
        Tap("many");
        // Without the means the choice of a number does not open, and its missing text is compared
        // as an empty one.
        EXPECT_EQ(IsShown("limitCurrText") ? TextOf("limitCurrText") : "", range);
        // The choice lies over the well and needs a step back of its own.
        if (!range.empty()) Do("back");
        Do("back\nadvance 3");
    }
}

TEST_F(RuneWindow, ReachingTheFifthOrEighthLevelOpensAnOffer) {
    const auto summon = [](int32_t count) {
        ChangePlayerData().Get<SubPlayerData_RuneInfo>().Apply_SummonInfo({.summonCount = count});
    };
    // Counts the requests instead of looking at the last one, so that asking twice would be
    // noticed.
    const auto asked = [this] {
        return std::ranges::count_if(server.http.requests, [](const HttpRequest& request) {
            return request.url.find("can_buy_normal_package") != std::string::npos;
        });
    };
    summon(299);
    // A jump from 299 to 450 passes the fifth level without ending on it, and no offer is asked
    // for.
    summon(450);  // from the fourth to the sixth
    EXPECT_EQ(asked(), 0);
    summon(299);
    // The 300th summon reaches the fifth level exactly, and the request names the offer for it.
    summon(300);
    EXPECT_EQ(server.Sent<PacketEnum::CheckPurchasableNormalPackage>().type, "rune1");
    server.Answer(R"({"timeLimitPackage":{"7":{"productId":7,"type":"rune1","state":1}}})");
    EXPECT_TRUE(MyPlayerData().showRunePackage);
    EXPECT_TRUE(MyPlayerData().normalPackage->Contains(7));
    // The offer is known by now, so opening the window again must not ask for it a second time.
    Enter();
    EXPECT_EQ(asked(), 1);
}

TEST_F(RuneWindow, TheFestivalBeginsAndEndsWhileTheWellIsOpen) {
    Tap("summonButton");
    EXPECT_FALSE(IsShown("fair"));
    // Three seconds of festival: seen after 1.2 and gone after 4.2, with the well open all the
    // while.
    SetFestival(true, 3);
    Do("advance 1.2");
    EXPECT_TRUE(IsShown("fair"));
    Do("advance 3");
    EXPECT_FALSE(IsShown("fair"));
}

TEST_F(RuneWindow, AsksOnceForNewFreeSummonsAndAgainOnlyAfterAFailure) {
    const auto asked = [this] {
        return std::ranges::count_if(server.http.requests, [](const HttpRequest& request) {
            return request.url.find("rune/main/info") != std::string::npos;
        });
    };
    auto& runes = ChangePlayerData().Get<SubPlayerData_RuneInfo>();
    RuneSummonInfoDto summons = *runes.RuneInfo().runeSummonInfo;
    // The free summons run out in two seconds. Nothing is asked after one, and after 3.5 the one
    // request has gone out.
    summons.freeCountExpireDt = JTimer::Instance()->Get_UTCNow(true).AddSeconds(2).UnixMilliseconds();
    runes.ApplySummonMeta(summons);
    Do("advance 1");
    EXPECT_EQ(asked(), 0);
    Do("advance 2.5");
    EXPECT_EQ(asked(), 1);
    server.Answer(R"({"status":1})");
    // A failed request is not repeated at once: two seconds later there is still none, and 2.5
    // seconds after that the second has been sent.
    Do("advance 2");
    EXPECT_EQ(asked(), 1);
    Do("advance 2.5");
    EXPECT_EQ(asked(), 2);
    // This time the answer is a good one, and five more seconds must bring no further request.
    server.Answer();
    Do("advance 5");
    EXPECT_EQ(asked(), 2);
}

TEST_F(RuneWindow, OnlyTheRestOfALongResultCanBeSkipped) {
    const auto show = [this](int32_t kinds) {
        std::vector<RuneIdAndCountDto> runes{{1, 1}};  // which the tables lack
        // The counts start at -1 and 0, odd values which must still give a cell each, while rune 1
        // gets none because the tables lack it. So show(3) ends with three cells.
        for (int32_t i = 0; i < kinds; ++i) runes.push_back({90'000 + i, i - 1});
        window->SummonResult()->SetRunes(runes);
        window->OpenPopup(Window::ePopup::SummonResult);
    };
    show(3);
    EXPECT_FALSE(IsShown("btnSkip"));
    Do("advance 2");
    EXPECT_EQ(All<CompGUIRuneSummonItem>().size(), 3);
    // Everything is on show by now, so the button closes the result instead of skipping.
    Tap("btnSkip");
    EXPECT_FALSE(IsShown("result"));

    show(60);
    // Going back has the same two steps as the button: first all 60 appear at once, then the
    // result closes.
    Do("back");
    EXPECT_EQ(All<CompGUIRuneSummonItem>().size(), 60);
    Do("back");
    EXPECT_FALSE(IsShown("result"));

    show(60);
    EXPECT_FALSE(IsShown("btnSkip"));
    Do("wait btnSkip");
    // The button comes while most of the runes are still missing. Fewer than 20 cells show that
    // there is a rest to skip.
    EXPECT_LT(All<CompGUIRuneSummonItem>().size(), 20);
    Tap("btnSkip");
    EXPECT_EQ(All<CompGUIRuneSummonItem>().size(), 60);
    Tap("btnSkip");
    EXPECT_FALSE(IsShown("result"));
}

TEST_F(RuneWindow, TellsOfTheMasteryThatNewRunesHaveBroughtOnceTheyHaveBeenSeen) {
    // With 29 points he is just short of the third level, and the rune summoned below brings him
    // there.
    ChangePlayerData().Get<SubPlayerData_RuneInfo>().Apply_RuneStat({.masteryInfo = RuneMasteryInfoDto{29}});
    const auto told = [] { return IsShown("beforeLevelText"); };
    Tap("summonButton");
    Tap("one");
    server.Answer(R"({"summonInfo":{"summonCount":1,"runeIdAndCountList":[{"id":90000,"count":1}]}})");
    Do("wait emptyTouch");
    // The news has to wait while the new runes are still on screen, and comes once they have been
    // closed.
    EXPECT_FALSE(told());
    Do("back\nadvance 0.5");
    EXPECT_TRUE(told());
    EXPECT_EQ(TextOf("beforeLevelText") + TextOf("afterLevelText"), "LV.2LV.3");
    Do("back\nadvance 0.5");
    // Opening the window again must not tell the same level a second time.
    Enter();
    EXPECT_FALSE(told());
}

TEST(LevelPlace, LiesBetweenTwoNeeds) {
    const std::vector<SubTableItem_RuneMastery> rows{{.needPoint = 5}, {.needPoint = 10}, {.needPoint = 30}};
    struct Case {
        int64_t sum;
        LevelPlace place;
    };
    // Progress and span count from the need of the row: 7 lies 2 above 5, with 5 to go from there
    // to 10, and 15 lies 5 of 20 above 10. A sum below the first need counts as no progress, so -3
    // gives 0 of 5. At the last need the span is 0, which nobody may divide by.
    const std::vector<Case> cases{
        {-3, {0, 0, 5, false}}, {7, {0, 2, 5, false}}, {15, {1, 5, 20, false}}, {30, {2, 0, 0, true}}};
    for (const auto& [sum, expected] : cases) {
        const LevelPlace place = LevelPlace::Of<SubTableItem_RuneMastery>({&rows[0], &rows[1], &rows[2]},
                                                                          &SubTableItem_RuneMastery::needPoint, sum);
        EXPECT_EQ(std::tuple(place.row, place.progress, place.span, place.isHighest),
                  std::tuple(expected.row, expected.progress, expected.span, expected.isHighest))
            << sum;
    }
}

}  // namespace
