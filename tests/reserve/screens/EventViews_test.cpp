/*
 * Checks what a player sees of the event and bingo widgets. A test builds a widget, writes its
 * fields or calls its methods, sometimes sends touches and time through text commands, then reads
 * back labels, states, places or recorded callbacks. Expected strings include digit grouping and
 * date format, so a change of format fails here as well as a change of arithmetic. Where one
 * widget serves several cases or motions, a later step also shows that an earlier one left nothing
 * behind.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/reserve/screens/BingoBoards.h"
#include "client/reserve/screens/CompGUIStackBonus.h"
#include "client/reserve/screens/CompUIPuzzleBlock.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Widgets.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

using EventViews = ScreenTest;

// The points are divided by the price of a pick: 1099 at 1000 gives 1 pick and a rest of 99, shown
// as Full. With 520 at 100 the 5 picks reach the limit of 500 / 100, so the state is Max and the
// rest is 20. A price of 0 must give zeros all round and not a division by zero.
TEST_F(EventViews, APileShowsHowManyPicksItIsWorth) {
    // This is 10^23, beyond 64 bits, so the amounts must stay BigInt up to the text. The product
    // is taken in BigInt because no integer literal could hold it.
    const BigInt huge = BigInt(1'000'000'000'000'000'000) * 100'000;
    const struct {
        BigInt points, pick, most;
        std::string_view rest, picks, mostPicks, state;
        float charge;
    } kCases[] = {
        {0, 100, 500, "0", "0", "5", "Charging", 0},
        {55, 100, 500, "55", "0", "5", "Charging", 0.55f},
        {1099, 1000, 5000, "99", "1", "5", "Full", 1},
        {520, 100, 500, "20", "5", "5", "Max", 1},
        {huge / 3, huge, huge * 2, "33,333,333,333,333,333,333,333", "0", "2", "Charging", 0.3333f},
        {7, 0, 500, "0", "0", "0", "Charging", 0},
    };
    // One pile serves all cases, so a case must replace the whole look of the one before, as when
    // Max is followed by Charging.
    const auto pile = Build<CompGUIStackBonus>();
    pile->Set("gem");
    for (const auto& it : kCases) {
        SCOPED_TRACE(it.points.ToString());
        pile->stackPoint = it.points, pile->pickStackPoint = it.pick, pile->maxPickStackPoint = it.most;
        // The pile was set to gem, so this call names another id; the checks follow the gem call.
        pile->OnStackPointAdded("gold", 0, 1);
        pile->OnStackPointAdded("gem", 0, 1);
        EXPECT_EQ(TextOf("restStackPointTextArray"), it.rest);
        EXPECT_EQ(TextOf("pickableCountText"), it.picks);
        EXPECT_EQ(TextOf("maxPickableCountText"), it.mostPicks);
        EXPECT_EQ(pile->Object().GetComponentInChildren<CompGUIStateGroup>()->SelectedId(), it.state);
        // A third is expected as 0.3333, not 0.33333: the slider gets four decimals, and the float
        // comparison is too strict to let the difference pass.
        EXPECT_FLOAT_EQ(ShownAt("chargingProgressSlider")->GetComponent<Slider>()->Value(), it.charge);
    }
}

/// Its last hour is for the results.
TEST_F(EventViews, ADateIsThatOfTheEventWhichTheServerAnnounced) {
    // The times are milliseconds and the settlement is seconds. The end shown is endTime less 3600
    // seconds, 08:00, while Hide keeps the full 09:00. The expected texts are in UTC.
    const EventInfo event{.eventId = 42,
                          .startTime = 1'772'355'600'000,  // 2026-03-01 09:00
                          .endTime = 1'772'528'400'000,    // two days later
                          .settlementPeriodSecond = 3600};
    ChangePlayerData().Get<SubPlayerData_Event>().Apply_EventList({event});
    // A case with two fields carries the indent of its second line itself, since the text it is
    // joined to indents only the first. The last id was not announced and must give an empty
    // label.
    const std::pair<std::string, std::string> kCases[] = {{"id = 42", "2026-03-01 09:00"},
                                                          {"id = 42\n    dateType = End", "2026-03-03 08:00"},
                                                          {"id = 42\n    dateType = Hide", "2026-03-03 09:00"},
                                                          {"id = 43", ""}};
    for (const auto& [fields, date] : kCases) {
        const Ref<GameObject> page = BuildObject(
            "page : Canvas\n  date : CompGUIEventManagerItemDateTime\n"
            "    viewType = YMDHm\n    " +
            fields + "\n");
        EXPECT_EQ(page->GetComponentInChildren<Label>()->text, date) << fields;
        DestroyNow(page);
    }
}

// The longer axis decides the way and its sign the side: 200 40 is RIGHT, 40 200 is UP. A drag
// must report one move and no tap, or the joined text would differ.
TEST_F(EventViews, ASwipeMovesABlockOnceAndATapChoosesIt) {
    const auto block = Build<CompUIPuzzleBlock>("\n  size = 90 90");
    std::string told;
    block->OnTriedToMove.Add(block, [&](const auto&, auto way) { told += std::string(NameOf(way)) + " "; });
    block->OnTriedToClick.Add(block, [&](const auto&) { told += "tap"; });
    for (const char* way : {"200 40", "-60 30", "40 200", "-40 -60"}) Do("drag CompUIPuzzleBlock " + std::string(way));
    Tap("CompUIPuzzleBlock");
    EXPECT_EQ(told, "RIGHT LEFT UP DOWN tap");
}

TEST_F(EventViews, ABlockOfThePuzzleStandsWhereItsLastMotionHasPutIt) {
    const auto block = Build<CompUIPuzzleBlock>("\n  size = 90 90\n  canvasGroup");
    const Vector3 base{10, 20, 0};
    using enum CompUIPuzzleBlock::Direction;
    block->DirectionShake(base, 30, UP, 1, CurveType::Linear);
    block->DirectionShake(base, 30, UP, 0.2f, CurveType::Linear);
    block->Transparent(1, 0, 1);
    block->ScaleShake(2, 1, CurveType::Linear);
    // Half a second is past the end of the 0.2 second shake but only midway through the motions of
    // one second.
    Do("advance 0.5");
    EXPECT_EQ(block->Object().LocalPosition(), base) << "the first shake goes on";
    block->Move({}, base, 1, CurveType::Linear);
    // A duration of 0 must put the block at its goal and also end the slower Move just started
    // towards base. The fade and the scale below follow the same rule.
    block->Move({}, {50, 0, 0}, 0, CurveType::Linear);
    block->Transparent(1, 0.25f, 0);
    block->ScaleShake(2, 0, CurveType::Linear);
    // The second look comes 0.8 seconds after the first fade began, when it would still be
    // running. An old motion that was not stopped would overwrite the alpha, scale or place by
    // then.
    for (const char* later : {"advance 0", "advance 0.3"}) {
        Do(later);
        EXPECT_EQ(block->Object().LocalPosition(), Vector3(50, 0, 0)) << later;
        EXPECT_EQ(block->Object().LocalScale(), Vector3::kOne) << later;
        EXPECT_EQ(block->Object().GetComponentInChildren<CanvasGroup>()->alpha, 0.25f) << later;
    }
}

TEST_F(EventViews, AFullLineOfTheClansBoardLightsUpWithItsBonus) {
    const auto board = Build<CompGUIGuildBingoBoard>();
    board->SetActiveBingoLine(BingoLineType::Horizontal, 1, true);
    board->SetActiveBingoLineBonus(BingoLineType::Vertical, 4, true);
    // Length is no line of the board, so this call must light nothing; the list below has just two
    // entries.
    board->SetActiveBingoLine(BingoLineType::Length, 7, true);
    std::vector<std::string> lit;
    for (const auto& look : board->Object().GetComponentsInChildren<CompGUIStateGroup>()) {
        if (look->SelectedId() == "Bingo") lit.push_back(look->Object().Path());
    }
    EXPECT_THAT(
        lit, testing::ElementsAre(testing::EndsWith("horizontalLineArray"), testing::HasSubstr("verticalBonusArray")));
    const auto cells = board->Object().GetComponentsInChildren<CompGUIGuildBingoCell>();
    EXPECT_EQ(board->GetIndex(cells.at(7)), 7);
    // A null cell has no index and gives -1.
    EXPECT_EQ(board->GetIndex({}), -1);
}

}  // namespace
