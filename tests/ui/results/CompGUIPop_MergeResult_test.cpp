/*
 * Shows the dragons won by merging, in the popup of the nest and on the board of a chain. The
 * popup reveals its results in turn and reports through two callbacks, one when all are revealed
 * and one when it closes, which the fixture counts. Great() makes results from the player's own
 * lines, and Open() shows them and lets 1.5 seconds pass. The last test covers the popup for a
 * grown mastery.
 */
#include "client/ui/results/CompGUIPop_MergeResult.h"

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/results/CompGUIChainCombineResult.h"
#include "client/ui/results/CompGUIPopDragonMateryResult.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

class MergeResults : public ScreenTest, public Tracked {
protected:
    // Takes the uncommon lines that have a rarity and gives them the counts 1, 2, 3, 1 and so on,
    // from the size before each push.
    static std::vector<DragonGachaResult> Great(size_t count) {
        std::vector<DragonGachaResult> results;
        for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
            if (line.CharacterType() == CharacterType::Uncommon && line.SubTableItem().rarityId != RarityId::None)
                results.push_back({.evoSetId = id, .count = int32_t(results.size() % 3) + 1});
        }
        // Fills up by repeating the list from its start while it grows, so i stays below the size.
        // At least one line must have matched above, or results[0] would not exist.
        for (size_t i = 0; results.size() < count; ++i) results.push_back(results[i]);
        results.resize(count);
        return results;
    }
    Ref<CompGUIPop_MergeResult> Open(std::vector<DragonGachaResult> results,
                                     OrderedMap<std::string, int32_t> stones = {}) {
        const auto pop = ShowPopup<CompGUIPop_MergeResult>();
        // Both callbacks are bound to the fixture, which is why it is Tracked, and count their
        // calls so that a second call would show up too.
        pop->Set(std::move(results), std::move(stones), {this, [this] { ++finished; }}, {this, [this] { ++closed; }});
        Advance(1.5);
        return pop;
    }

    int finished = 0, closed = 0;
};

TEST_F(MergeResults, AreRevealedOneAfterAnother) {
    ChangePlayerData().profile.helperDragonId = "uncommon_000";
    const auto pop = Open(Great(10), {{"uncommon_000", 12}});
    Advance(1.5);
    SavePicture("nest/results-opening");
    EXPECT_FALSE(IsShown("closeRoot"));
    Advance(10);
    SavePicture("nest/results");
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(TextOf("awakenStoneObj/words"), "X12");
    EXPECT_EQ(closed, 0);
    Tap("ok");
    Advance(1);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(pop && pop->IsRunning());
}

TEST_F(MergeResults, LeaveRoomForANameAboveANewDragon) {
    std::vector<DragonGachaResult> results = Great(10);
    results.back().isNew = true;
    Open(std::move(results));
    Tap("skipBtn");
    Advance(1);
    SavePicture("nest/results-new");
}

TEST_F(MergeResults, OfAFullNestFitTheScreenAndCanBeSkipped) {
    std::vector<DragonGachaResult> results = Great(60);
    results[40].isNew = true;
    Open(std::move(results));
    Tap("skipBtn");
    Advance(1);
    SavePicture("nest/results-many");
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(IsShown("closeRoot"));
}

TEST_F(MergeResults, EndWithTheBestAndNewestOnTopIfTheyAreMany) {
    // Twenty single results of one line have to end as one card with X20. In front of it come the
    // new dragon and then the better one, although both were added last.
    std::vector<DragonGachaResult> results(20, {.evoSetId = "uncommon_000", .count = 1});
    results.push_back({.evoSetId = "uncommon_026", .count = 2});
    results.push_back({.evoSetId = "uncommon_027", .count = 1, .isNew = true});
    Open(std::move(results));
    Tap("skipBtn");
    Advance(1);
    SavePicture("nest/results-alike");
    const std::string_view lines[] = {"uncommon_027", "uncommon_026", "uncommon_000"};
    for (size_t i = 0; i < 3; ++i) {
        const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(lines[i]);
        EXPECT_EQ(TextOf(fmt::format("best[{}]/name", i)),
                  line->MajorDataCharacter()->CharSubTableItem().CharacterName());
    }
    EXPECT_TRUE(IsShown("best[0]/card/isNewObj"));
    EXPECT_EQ(TextOf("best[2]/card/countText"), "X20");
    Tap("ok");
    Advance(1);
    // As many results as before, 22, but of a single line, so the second place stays empty.
    Open(std::vector<DragonGachaResult>(22, {.evoSetId = "uncommon_000", .count = 1}));
    Tap("skipBtn");
    Advance(1);
    EXPECT_FALSE(IsShown("best[1]")) << "all are of one line";
}

TEST_F(MergeResults, TellWhoHasOpenedThemWhenTheyCloseEarly) {
    // The popup is closed 1.5 seconds after opening, before the three are revealed: whoever opened
    // it must hear of the closing, but not of an end that was never reached.
    JPop::Instance()->ClosePopup(Open(Great(3)));
    Advance(1);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(finished, 0);
}

TEST_F(MergeResults, OfAChainOpenAllAtOnceAndMarkTheBest) {
    const auto board = Build<CompGUIChainCombineResult>();
    std::vector<DragonGachaResult> results = Great(8);
    // Two of the eight are new, which the number of tags is compared with below.
    results[1].isNew = results[2].isNew = true;
    board->StartRoutine(board->CR_Show(std::move(results)));
    Advance(0.5);
    SavePicture("nest/chain-many-closed");
    Tap("openAllButton");
    Advance(1);
    board->Skip();
    Advance(0.5);
    SavePicture("nest/chain-many-open");
    EXPECT_TRUE(IsShown("got/light")) << "one alone is the dragon of the board";
    EXPECT_EQ(AllShownAt("tag/words").size(), 2) << "which are new";
    Tap("ok");
    EXPECT_FALSE(board->IsRunning());
}

TEST_F(MergeResults, OfAChainAreSeenBeforeAnybodyLeaves) {
    const auto board = Build<CompGUIChainCombineResult>();
    // The same board is shown twice, so nothing may be left over from the first round that lets
    // the second end sooner.
    for (int i = 0; i < 2; ++i) {
        JPop::Instance()->StartRoutine(board->CR_Show(Great(3)));
        Advance(5);
        // Going back takes three steps: the first two lead on to the opened results with their ok
        // button, and the third leaves.
        Do("back\nadvance 0.2");
        EXPECT_TRUE(board->IsRunning());
        Do("back\nadvance 4\nexpect ok");
        EXPECT_TRUE(board->IsRunning());
        Do("back");
        EXPECT_FALSE(board->IsRunning());
    }
}

TEST_F(MergeResults, GrowTheMasteryOfAllDragons) {
    SubPlayerData_GameInfo& progress = ChangePlayerData().Get<SubPlayerData_GameInfo>();
    // The player held level 38 before. Three levels more bring the attack from 19% to 20.5%, a
    // gain of 1.5%.
    progress.Apply_UserInfo({.gameInfo = {.dragonMasteryLevel = 41}});
    ShowPopup<CompGUIPopDragonMateryResult>();
    Advance(1);
    SavePicture("nest/mastery");
    EXPECT_EQ(TextOf("beforeLevelText"), "LV.38");
    EXPECT_EQ(TextOf("attack/after"), "20.5%");
    EXPECT_EQ(TextOf("attack/gain"), "+1.5%");
    EXPECT_FALSE(progress.IsChangeDragonMateryLevel()) << "it would open again and again";
}

}  // namespace
