#include <set>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/shop/BuyPopups.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Shown.h"
#include "engine/objects/ObjectTree.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "tests/ui/events/EventsJourney.h"

namespace {

/// Those that come to the player at their moment, and so lie on no shelf.
constexpr std::pair<eProductCategory, const char*> kOffered[] = {
    {eProductCategory::none, "another shot at the statue"},
    {eProductCategory::relayA, "step by step on the pedlar's trail"},
    {eProductCategory::surprise, "when something is missing, or a dragon grows"},
    {eProductCategory::continue_key, "when the spins run out"},
    {eProductCategory::timelimitpackage, "each weekend, and with the level of the runes"},
    {eProductCategory::festival_pack, "while more is summoned"},
    {eProductCategory::returnuser, "to who comes back"},
    {eProductCategory::dragonpass, "in the pass that it opens"},
    {eProductCategory::eventpass0, "in the pass that it opens"},
    {eProductCategory::eventpass1, "in the pass that it opens"},
    {eProductCategory::eventshop, "as the packages of a week"},
    {eProductCategory::eventcoin, "as the packages of a week"},
    {eProductCategory::package, "as the packages of a week"},
};

/// A player who has come far looks at every shelf to which a button leads.
struct JourneyShelves : EventsJourney {
    JourneyShelves() : EventsJourney("shelves") { Enter(); }

    void Look() {
        for (int32_t side = 0; side < 2; ++side) {
            for (const auto& label : ObjectTree::Top().GetComponentsInChildren<Label>()) seen.insert(label->text);
            if (side == 0) Do("swipe 1100 360 300 360\nadvance 1");
        }
    }
    void LookInside(const std::string& button, const std::string& way = {}) {
        TapAndWait(button);
        if (!way.empty()) Do(way);
        Look();
        Leave();
    }
    void Leave() {
        Do("back\nadvance 0.6\nback\nadvance 0.6");
        if (IsShown("buttons/confirmButton")) Do("back\nadvance 0.6");  // it has asked whether he wants to leave
    }

    std::set<std::string> seen;
};

TEST_F(JourneyShelves, HoldEachWareThatIsNotOfferedAtItsMoment) {
    TapAndWait("shopButton");
    for (const char* tab : {"tab[0]", "tab[1]", "tab[2]", "tab[3]", "tab[4]"}) {
        Tap(tab);
        Do("advance 0.5");
        Picture(tab);
        Look();
    }
    Do("back\nadvance 1");
    LookInside("cherryButton");
    LookInside("newUserPackageButton");
    OpenMenu();
    LookInside("rankingPVPButton", "wait shopButton\nadvance 1\nclick shopButton\nadvance 0.6");
    OpenMenu();
    LookInside("treasureSummonButton", "wait btnShop\nadvance 1\nclick btnShop\nadvance 0.6");
    OpenList();
    LookInside("christmasButton",
               "wait eventList[0]/button\nclick eventList[0]/button\nwait treeImg\nadvance 1\nclick shop\n"
               "advance 0.5");

    for (const SubTableItem_Product& ware : Tables().Get<SubTable_Product>()) {
        EXPECT_EQ(ware.Name().find('{'), std::string::npos) << ware.Name();
        const bool isOffered =
            std::ranges::count(kOffered, ware.category, [](const auto& one) { return one.first; }) > 0;
        if (!isOffered && ware.required_product_id == 0)
            EXPECT_TRUE(seen.contains(Text(ware.str_name))) << ware.manage_name << " lies on no shelf";
    }
}

TEST_F(JourneyShelves, TheQuestionHowManyHasRoomForEachName) {
    using enum eProductCategory;
    for (const eProductCategory stall : {lunarcoinshop, cherrycoinshop, ornamentshop, PVPCoin, treasureshardshop}) {
        for (const DataShopItem* ware : MyPlayerData().Get<SubPlayerData_Shop>().GetItemList(stall)) {
            const auto question = ShowPopup<PopBuyWithAssetMinMax>();
            question->Show({.item = ware}, {});
            Do("advance 0.6");
            EXPECT_EQ(Do("inspect"), "");
            JPop::Instance()->ClosePopup(question);
            Do("advance 0.5");
        }
    }
}

/// A way to a shop, a price there, the question that it opens, and what it costs.
struct Shop {
    const char *name, *way, *price, *buy, *spent;
};
constexpr Shop kShops[] = {
    {"gold", "click shopButton\nadvance 1\nclick tab[2]", "itemPrototype[1]/onBuyBtn", "confirmButton",
     AssetId::Asset_Gem},
    {"blossoms", "click cherryButton", "itemPrototype[0]/onBuyBtn", "buy", AssetId::Asset_CherryCoin},
    {"league", "click menuButton\nadvance 1\nclick rankingPVPButton\nwait shopButton\nadvance 1\nclick shopButton",
     "itemPrototype[2]/onBuyBtn", "PopBuyWithAssetMinMax/buy", AssetId::Asset_PvpCoin},
    {"treasures", "click menuButton\nadvance 1\nclick treasureSummonButton\nwait btnShop\nadvance 1\nclick btnShop",
     "itemPrototype[0]/onBuyBtn", "buy", AssetId::Asset_TreasureShard},
};

TEST_F(JourneyShelves, SellAtTheFirstCalmTapAndNothingToADoubleOne) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        Gains gains;
        for (const Shop& shop : kShops) account.Grant(shop.spent, 1000, gains);
    });
    LogInAgain();
    for (const auto& [name, way, price, buy, spent] : kShops) {
        SCOPED_TRACE(name);
        Do(fmt::format("{}\nadvance 2", way));
        const BigInt before = Kept().Count(spent);
        const Vector2 place = Canvas::RectOf(*ShownAt(price)).Center();
        for (const float pause : {0.05f, 0.15f, 0.3f}) {
            Do(fmt::format("tap {0} {1}\nadvance {2}\ntap {0} {1}\nadvance 1", place.x, place.y, pause));
            Picture(name);
            Do(fmt::format("expect {}\nback\nadvance 1", buy));
            EXPECT_EQ(Kept().Count(spent), before);
        }
        Do(fmt::format("click {}\nadvance 0.6", price));
        TapAndWait(buy);
        EXPECT_LT(Kept().Count(spent), before);
        Leave();
    }
}

/// These have no button there on purpose, or only at their moment.
constexpr std::pair<std::string_view, const char*> kHiddenButtons[] = {
    {"dpsButton", "once a boss stands there"},
    {"returnUserPackageButton", "for who comes back"},
};

TEST_F(JourneyShelves, TheMenuHidesNoWayFromWhoHasComeFar) {
    OpenMenu();
    const Record& described = ComponentClass::Of<CompBattleUIMenu>().Fields();
    std::vector<std::string> hidden;
    for (const auto& button :
         CompBattleUIMenu::OfMainMode()->Object().GetComponentsInChildren<Button>(Search::AlsoInactive)) {
        const std::string& name = button->Object().name;
        const bool waits = std::ranges::count(kHiddenButtons, name, [](auto& one) { return one.first; }) > 0;
        if (described.Find(name) && !waits && !button->Object().IsActiveInHierarchy()) hidden.push_back(name);
    }
    EXPECT_THAT(hidden, testing::IsEmpty());
}

}  // namespace
