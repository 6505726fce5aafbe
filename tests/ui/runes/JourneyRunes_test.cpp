/*
 * Plays through the rune grotto as a player meets it: summoning, reading the chances, setting,
 * raising and merging runes. The first fixture enters from a battle through the menu with gifts
 * that pay for summons, the second with runes and chips instead. Actions are sent over the link,
 * so the tests wait for it before they compare the kept account. Runes that are new or raised can
 * bring a mastery popup, which has to be closed before the next tap.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/records/RuneInfo.h"
#include "client/ui/framework/lists/CompGUIScrollPooling.h"
#include "engine/drive/Shown.h"
#include "tests/Journey.h"

namespace {

/// From the menu down into the grotto of the runes.
class JourneyRunes : public Journey {
protected:
    // The gifts are a parameter because they must be ordered before the battle is entered, which
    // happens here in the base.
    explicit JourneyRunes(std::string_view gifts = "give 10026 32\ngive 10001 2000") : Journey("runes") {
        Order(fmt::format("stage 5\ngive 70019 1\n{}", gifts));
        EnterBattle();
        OpenMenu();
        EXPECT_TRUE(IsShown("runeButton/dot/notiObj"));
        TapAndWait("runeButton");
    }

    // A result has either a skip button or one to leave, so it is looked up after the wait which
    // of them is there. The mastery popup, if there is one, comes after the result has gone.
    void CloseResult() {
        Do("wait emptyTouch\nadvance 0.5");
        Do(IsShown("result/btnSkip") ? "click result/btnSkip\nadvance 0.5" : "click result/leave\nadvance 0.5");
        HearOfMastery();
    }
    /// If new runes have brought a level.
    void HearOfMastery() {
        if (IsShown("afterLevelText")) Do("wait ok\nclick ok\nadvance 0.5");
    }
    RuneLoginInfoDto Runes() const { return Kept().runes; }
    int32_t Summoned() const { return Runes().runeSummonInfo->summonCount; }
    int64_t Has(const char* assetId) const { return Kept().Count(assetId).ToInt64(); }
};

TEST_F(JourneyRunes, SummonsRunesForNothingByTicketAndByGems) {
    Picture("altar-empty");
    Tap("summonButton");
    Do("advance 1");
    Picture("summon-free");
    for (int32_t i = 1; i <= 3; ++i) {
        TapAndWait("free");
        if (i == 1) Picture("summoned-one");
        CloseResult();
        // Closing the result leads back to the altar, so the well is opened again for the next
        // summon.
        Tap("summonButton");
        EXPECT_EQ(Summoned(), i);
    }
    Do("advance 1");
    Picture("summon-tickets");

    Tap("many");
    Do("advance 1");
    Picture("summon-how-many");
    Do("click maxButton\nadvance 0.3\nclick buy");
    AwaitLink();
    Do("advance 0.1");
    Picture("summoned-turning");
    Do("advance 3");
    Picture("summoned-many");
    // Three free summons and 27 by ticket make 30, where the next level begins and the maximum
    // therefore stops. Of 32 tickets 5 are left.
    EXPECT_EQ(std::pair(Summoned(), Has(AssetId::Asset_RuneSummonTicket)), std::pair(30, int64_t{5}));
    CloseResult();

    Picture("altar-reward");
    TapAndWait("runeSummonGauge/take");
    Do("advance 1");
    Picture("altar-rewarded");
    // The reward for the level adds five tickets to the five that were left.
    EXPECT_EQ(Has(AssetId::Asset_RuneSummonTicket), 10);
    Do("back\nadvance 1");

    Tap("summonButton");
    // This takes one of the ten tickets. The nine that remain are too few for the smallest number
    // of many, ten, so the next summon is paid with gems.
    Tap("one");
    AwaitLink();
    CloseResult();
    Tap("summonButton");
    Do("advance 0.5");
    Picture("summon-gems");
    Do("click many\nadvance 0.5\nclick buy");
    AwaitLink();
    Do("wait emptyTouch");
    // 30 and 1 and 10 make 41 summons, and the last ten cost 21 gems each.
    EXPECT_EQ(std::pair(Summoned(), Has(AssetId::Asset_Gem)), std::pair(41, int64_t{2000 - 10 * 21}));
    CloseResult();
}

TEST_F(JourneyRunes, HearsWhatARuneIsGoodForWhileHeHasNone) {
    Tap("runeSlotItems[0]/choose");
    Do("advance 1");
    EXPECT_TRUE(IsShown("noRuneYet"));
    Picture("manage-none");
}

TEST_F(JourneyRunes, ReadsTheChancesAndRewardsOfEachLevel) {
    Tap("summonButton");
    Do("advance 0.5");
    Tap("odds");
    Do("advance 1");
    Picture("chances");
    Tap("nextStateGroup");
    Do("advance 0.5");
    Picture("chances-next");
    Tap("tab[1]");
    Do("advance 1");
    Picture("level-rewards");
}

/// With runes in his bag, and chips to raise them.
struct JourneyRunesInTheBag : JourneyRunes {
    // Replaces the default gifts, so there are no tickets or gems here. Each of the four slots
    // gets two kinds of runes, told apart by the hundreds of their ids: 90110 and 90145 belong to
    // slot 1.
    JourneyRunesInTheBag()
        : JourneyRunes(
              "give 90000 12\ngive 90055 1\ngive 90110 31\ngive 90145 1\ngive 90225 6\ngive 90230 1\n"
              "give 90305 2\ngive 90360 1\ngive 10022 12000000\ngive 10023 16000000\ngive 10024 12000000") {}

    static int64_t Power() {
        const auto& dragons = MyPlayerData().Get<SubPlayerData_Character>();
        return CompCharStatManager::Get_DataCharPowerAmount(dragons.Get_DataEvolutionSet("uncommon_000"));
    }
    void OpenSlot(int32_t slot) {
        Tap(fmt::format("runeSlotItems[{}]/choose", slot));
        Do("advance 1");
    }
    // The rune must be one that he owns, since the search result is used unchecked. It is returned
    // as a copy because the list ends with this call.
    RuneItemDto Rune(int32_t id) const {
        const std::vector<RuneItemDto> runes = Runes().runeItemInfo->runeList;
        return *std::ranges::find(runes, id, &RuneItemDto::id);
    }
    int32_t LevelOf(int32_t id) const { return Rune(id).lv; }
    int64_t CopiesOf(int32_t id) const { return Rune(id).count; }
};

TEST_F(JourneyRunesInTheBag, LooksAtARuneThatHeDoesNotOwn) {
    OpenSlot(2);
    // Two kinds are owned for this slot and stand first, so the third cell is a rune he lacks.
    Tap("runeList/scrollPooling/itemPrototype[2]");
    Do("advance 0.5");
    Picture("manage-unknown");
    EXPECT_FALSE(IsShown("btnRuneEquip"));
}

TEST_F(JourneyRunesInTheBag, SetsFourRunesAndGainsPower) {
    const int64_t before = Power();
    for (int32_t slot = 0; slot < 4; ++slot) {
        OpenSlot(slot);
        Tap("runeList/scrollPooling/itemPrototype[0]");  // the best that he has
        Do("advance 0.5");
        if (slot == 1) Picture("manage");
        TapAndWait("btnRuneEquip");
        // Read from the kept account, to see that the rune went into the slot that was opened and
        // no other.
        EXPECT_EQ(Runes().runeSlotInfo->slotList.at(size_t(slot)).idx, slot);
        Do("advance 2.5");
    }
    EXPECT_GT(Power(), before);
    Picture("manage-set");
    Do("back\nadvance 1");
    Picture("altar");
}

TEST_F(JourneyRunesInTheBag, RaisesARuneByHoldingAndMastersRunes) {
    OpenSlot(1);
    Tap("runeList/scrollPooling/itemPrototype[0]");
    Do("advance 0.5\nhold btnRuneLevelUp 2.5");
    AwaitLink();
    // The raised levels count for the mastery too, whose popup covers the rune until ok is
    // clicked.
    Do("wait ok\nadvance 1");
    Picture("mastered");
    Do("click ok\nadvance 1.5");
    Picture("raised");
    EXPECT_GT(LevelOf(90145), 3);
    Do("hold btnRuneLevelUp 4");
    AwaitLink();
    // The longer press runs into the highest level, 20, and must stop there although chips are
    // left.
    EXPECT_EQ(LevelOf(90145), 20);
    Do("advance 2\nexpect txtLevelUpCost.text ~ /-");
    Picture("raised-highest");
    Tap("btnClose");
    Do("advance 1\nexpect summonButton");
}

TEST_F(JourneyRunesInTheBag, MergesOneRuneOrAll) {
    OpenSlot(1);
    // Looks the list up anew at each call, so that the position after merging is that of the list
    // then on screen.
    const auto place = [] {
        return ShownAt("runeList/scrollPooling")->GetComponent<CompGUIScrollPooling>()->Position();
    };
    const Vector2 before = place();
    TapAndWait("btnUpgrade");
    HearOfMastery();
    Picture("merged-one");
    // The numbers fit five runes for one of the next kind, with the first of a kind not counted as
    // a copy. Of 31 runes 30 are copies and make six, which are one rune and five copies.
    EXPECT_EQ(std::pair(CopiesOf(90110), CopiesOf(90111)), std::pair(int64_t{0}, int64_t{5}));
    TapAndWait("btnUpgradeAll");
    HearOfMastery();
    Do("advance 2");
    Do("expect btnUpgradeAll.look = button_off");
    Picture("merged-all");
    EXPECT_EQ(place(), before);
    // The five copies of 90111 make the first 90112, which has no copies yet.
    EXPECT_EQ(std::pair(CopiesOf(90111), CopiesOf(90112)), std::pair(int64_t{0}, int64_t{0}));
    // The button looks switched off but still takes a tap, which has nothing to merge now.
    Tap("btnUpgradeAll");
    Do("advance 0.5");
    Picture("merged-nothing");
}

}  // namespace
