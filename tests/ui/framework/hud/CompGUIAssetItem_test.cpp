/*
 * Checks the counters, groups, icons and panels that show what a player owns. Most tests build a
 * view from a few template lines, change the player's record or hand the view an amount, and read
 * the label. A counter redraws by itself if its template asks for that. Otherwise it keeps its old
 * text until it is refreshed or switched on again, so the order of change, refresh and reading
 * matters.
 */
#include "client/ui/framework/hud/CompGUIAssetItem.h"

#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/reserve/framework/AssetGroups.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "engine/Widgets.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"

namespace {

/// Writes what it is handed on its label.
class AssetWitness : public Label, public ISet<bool>, public ISet<SharedAsset>, public ISet<SharedCountable> {
public:
    // The last call wins, so the text also tells which of the three kinds of value a view was
    // handed last.
    void Set(bool isOn) override { text = isOn ? "yes" : "no"; }
    void Set(SharedAsset asset) override { text = asset->assetId; }
    void Set(SharedCountable asset) override { text = asset->Count().ToString(); }

    FIELDS(AssetWitness);
};
COMPONENT(AssetWitness);

struct AssetItemTest : ScreenTest {
    // The player's own record, to be changed in place. The id must exist, as the result of the
    // search is used unasked.
    static AssetCountable& Own(std::string_view id) { return *ChangePlayerData().Get<SubPlayerData_Asset>().Find(id); }

    Ref<CompGUIAssetItem> Counter(const std::string& assetId, const std::string& lines = "") {
        const auto object =
            BuildObject("CompGUIAssetItem\n  setDataOnAwake = true\n  assetId = " + assetId + "\n" + lines);
        // Lets the counter wake and take its first amount before a test touches it.
        Step();
        return object->GetComponent<CompGUIAssetItem>();
    }
    static Ref<Label> CountOf(const Ref<CompGUIAssetItem>& item) {
        return item->Object().Find("countTmpText")->GetComponent<Label>();
    }
};

TEST_F(AssetItemTest, ShowsAnAmountInItsFormat) {
    // The same 1,234,567 is written in full for gems and shortened to 1.23M for gold. A format of
    // its own puts an x in front, unless the table's format is switched on as well, which then
    // wins.
    const struct {
        std::string assetId, lines, shown;
    } cases[] = {
        {"Asset_Gem", "", "1,234,567"},
        {"Asset_Gold", "", "1.23M"},
        {"Asset_Gem", "  countFormat = x{0}", "x1,234,567"},
        {"Asset_Gem", "  countFormat = x{0}\n  useCountTableFormat = true", "1,234,567"},
        {"Asset_Gold", "  useCountTextAnim = true", "1.23M"},
    };
    for (const auto& [assetId, lines, shown] : cases) {
        const Ref<CompGUIAssetItem> item = Counter(assetId, lines);
        item->SetAndRefresh(assetId, 1'234'567);
        // An unknown asset must leave the counter as it was, so the amount set before it is what
        // is read.
        item->SetAndRefresh("NoSuchAsset", 1);
        // Gives the counting animation of the last case time to arrive at its final number.
        Advance(0.3);
        EXPECT_EQ(CountOf(item)->text, shown) << lines;
    }
}

TEST_F(AssetItemTest, LeavesOutWhatStillFliesToIt) {
    const Ref<CompGUIAssetItem> item = Counter("Asset_PvpCoin", "  refreshOnCountChanged = true");
    Own("Asset_PvpCoin").Apply_Set(1'000);
    // What is still flying is taken off the shown number, not off the record: 1,000 less 300 is
    // 700. It stays taken off when the record changes, so 900 shows as 600, until the opposite
    // amount ends it.
    item->AddOnItsWay(300);
    EXPECT_EQ(CountOf(item)->text, "700");
    Own("Asset_PvpCoin").Apply_Set(900);
    EXPECT_EQ(CountOf(item)->text, "600");
    item->AddOnItsWay(-300);
    EXPECT_EQ(CountOf(item)->text, "900");
}

// The template lines name no picture and no colour, so what is expected here has to come from the
// asset.
TEST_F(AssetItemTest, TakesItsPicturesFromTheAssetsRow) {
    const Ref<CompGUIAssetItem> item = Counter("Asset_PvpCoin", "  ground : Image\n  bgImage = ground");
    const Ref<Image> ground = item->Object().Find("ground")->GetComponent<Image>();
    EXPECT_EQ(item->Object().Find("iconImage")->GetComponent<Image>()->picture, "icon/coin_arena");
    EXPECT_EQ(ground->picture, "ui/frame_none");
    EXPECT_EQ(ground->color, Color::Hex(0xfff4dc));
}

// These counters do not follow changes, so all three still say 1 after the records have turned to
// 2. Naming the coins redraws the one that is visible, then a call without a name redraws the
// feathers too. The hidden one is passed over both times and catches up when it is switched on.
TEST_F(AssetItemTest, RedrawsOnlyTheRunningCountersOfTheAssetThatIsNamed) {
    for (const char* id : {"Asset_PvpCoin", "Asset_BraveStone"}) Own(id).Apply_Set(1);
    const auto coins = Counter("Asset_PvpCoin"), feathers = Counter("Asset_BraveStone"),
               hidden = Counter("Asset_PvpCoin");
    hidden->Object().SetActive(false);
    for (const char* id : {"Asset_PvpCoin", "Asset_BraveStone"}) Own(id).Apply_Set(2);
    const auto counts = [&] { return CountOf(coins)->text + CountOf(feathers)->text + CountOf(hidden)->text; };

    EXPECT_EQ(counts(), "111");
    CompGUIAssetItem::RefreshAll("Asset_PvpCoin");
    EXPECT_EQ(counts(), "211");
    CompGUIAssetItem::RefreshAll();
    EXPECT_EQ(counts(), "221");
    hidden->Object().SetActive(true);
    EXPECT_EQ(counts(), "222");
}

// A gem counter adds up three records: 1 and 1 and 10 make 12. While it is hidden, the free gems
// rise to 20, which would make 31, but the label keeps its old text.
TEST_F(AssetItemTest, FollowsTheCompanionsOfACurrency) {
    for (const char* id : {"Asset_Gem", "Asset_GemFree", "Asset_GemCash"}) Own(id).Apply_Set(1);
    const Ref<CompGUIAssetItem> item = Counter("Asset_Gem", "  refreshOnCountChanged = true");
    Own("Asset_GemCash").Apply_Set(10);
    EXPECT_EQ(CountOf(item)->text, "12");

    item->Object().SetActive(false);
    Own("Asset_GemFree").Apply_Set(20);
    EXPECT_EQ(CountOf(item)->text, "12");
}

TEST_F(AssetItemTest, FlashesForAChangeButNotForAnotherAssetAndAlwaysComesToRest) {
    const auto item = Counter("Asset_Gem", "  refreshOnCountChanged = true\n  usingChangedAnimation = true");
    const Ref<Label> count = CountOf(item);
    const auto isAtRest = [&] { return count->color == Color{} && count->Object().LocalScale() == Vector3::kOne; };
    // The number changes here because the asset does, which must not look like a gain.
    item->SetAndRefresh(MyPlayerData().Get<SubPlayerData_Asset>().GetAsset("Asset_PvpCoin"));
    Advance(0.3);
    EXPECT_TRUE(isAtRest());

    for (const bool isHiddenMeanwhile : {false, true}) {
        // The second change comes 0.3 after the first, and the flash is still running 0.3 after
        // that.
        for (int i = 0; i < 2; ++i) Own("Asset_PvpCoin").Apply_Add(1), Advance(0.3);
        EXPECT_FALSE(isAtRest());
        // Switching the item off stops the flash halfway. Colour and size must be back at once, or
        // it would return tinted or enlarged.
        isHiddenMeanwhile ? item->Object().SetActive(false) : Advance(1);
        EXPECT_TRUE(isAtRest()) << isHiddenMeanwhile;
    }
}

TEST_F(AssetItemTest, ShowsTheMaximumAndTheWaitOnlyOfWhatRecharges) {
    auto& spins = static_cast<AssetEnergy&>(Own("Asset_SlotTicket"));
    spins.Apply_Set(BigInt(4));
    spins.timeBuff = 0;
    // Half a minute has gone by and 00:02:30 is left, so one spin takes three minutes. A minute
    // later it is 00:01:30. The patterns allow a second or two less, because the clock runs on
    // during the steps.
    spins.lastReflashTime = Utc("2025-01-15 12:00:00");
    ServerTime("2025-01-15 12:00:30");
    const Ref<CompGUIAssetItem> item = Counter("Asset_SlotTicket", R"(  slash : AssetWitness
  most : Label
  wait : Label
  slashObj = slash
  countMaxTmpText = most
  charginTimeText = wait)");
    EXPECT_EQ(TextOf("slash") + " " + TextOf("most"), "yes " + spins.MaxCount().ToString());
    EXPECT_THAT(TextOf("wait"), testing::MatchesRegex(R"(\(00:02:(29|30)\))"));
    ServerTime("2025-01-15 12:01:30");
    Advance(1.1);
    EXPECT_THAT(TextOf("wait"), testing::MatchesRegex(R"(\(00:01:(28|29|30)\))"));

    // Gems do not recharge, so the same item must put away the slash and the wait that it showed
    // for the spins.
    item->SetAndRefresh("Asset_Gem", 5);
    EXPECT_EQ(TextOf("slash"), "no");
    EXPECT_FALSE(IsShown("wait"));
}

TEST_F(AssetItemTest, AGroupShowsExactlyItsAssets) {
    const auto group = BuildObject("CompGUIAssetItemGroup")->GetComponent<CompGUIAssetItemGroup>();
    group->SetAndRefresh({"Asset_Gem", "Asset_Gold", "Asset_PvpCoin"}, {1, 2, 3});
    // Two assets follow three in another order. A leftover third item or an old amount would show
    // up in the joined text.
    group->SetAndRefresh({"Asset_Gold", "Asset_Gem"}, {7, 8});

    std::string shown;
    for (const auto& item : group->Object().GetComponentsInChildren<CompGUIAssetItem>())
        shown += item->GetAssetID() + CountOf(item)->text;
    EXPECT_EQ(shown, "Asset_Gold7Asset_Gem8");
}

TEST_F(AssetItemTest, AssetsAreHandedToTheViewsOfAnElement) {
    const auto group = BuildObject("CompGUIAssetGroup\n  assetIconGroup\n    template : AssetWitness")
                           ->GetComponent<CompGUIAssetGroup>();
    // Asking before any asset was handed over gives nothing, as does asking later for one that is
    // not in the group.
    EXPECT_FALSE(group->Get_AssetElement("Asset_Gem"));
    group->Set(
        AssetCountable::CreateAssetList(std::array{"Asset_Gold", "Asset_Gem"}, std::array{1, 2}, MyPlayerData()));
    // The group hands over the asset last, so the witness shows an id. The single view below ends
    // with the countable, so it shows 77.
    EXPECT_EQ(group->Get_AssetElement("Asset_Gem")->GetComponent<Label>()->text, "Asset_Gem");
    EXPECT_FALSE(group->Get_AssetElement("Asset_PvpCoin"));

    Own("Asset_PvpCoin").Apply_Set(77);
    BuildObject("holding : CompGUIAsset, AssetWitness\n  assetId = Asset_PvpCoin");
    Step();
    EXPECT_EQ(TextOf("holding"), "77");
}

TEST_F(AssetItemTest, TheInfoPanelTurnsBetweenHoldingsAndTheirDescription) {
    const auto panel = Build<CompGUIAssetInfoPanel>(R"(
  holdings : Label
  description : Label
  stateGroup.items = HaveAsset: holdings | AssetInfo: description
  turnButton -> DescriptionOnButtonClicked
    size = 40 40)");
    const auto shown = [&] {
        // The panel is told to show the side that it names itself, so this reads its state after a
        // tap as well as after Set, which leads back to the holdings.
        panel->StateGroup(panel->IsDescription());
        return std::pair(IsShown("holdings"), IsShown("description"));
    };
    Step();
    Tap("turnButton");
    EXPECT_EQ(shown(), std::pair(false, true));
    panel->Set();
    EXPECT_EQ(shown(), std::pair(true, false));
}

TEST_F(AssetItemTest, TheSmallIconShowsCountsOfAnyWidth) {
    const auto icon = BuildObject("CompGUIAssetIcon")->GetComponent<CompGUIAssetIcon>();
    // Five billion is more than 32 bits can hold. The icon writes it in full, without commas and
    // without the shortening that the counter uses for gold.
    Own("Asset_Gold").Apply_Set(int64_t{5'000'000'000});
    icon->Collect("Asset_Gold");
    icon->Refresh();
    EXPECT_EQ(TextOf("countText"), "5000000000");
}

}  // namespace
