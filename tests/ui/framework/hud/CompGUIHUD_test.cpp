/*
 * Drives the HUD from outside: setter objects built from text say which asset counters it should
 * show, and the tests then read the visible slots back as a short string or tap its buttons and
 * look at the windows that open. The HUD is reached through its static Instance, so setters, hide
 * tags and back actions pile up within a test, and the order in which they are added and taken
 * away matters. Taps come after at least one Step, which gives the new layout a frame.
 */
#include "client/ui/framework/hud/CompGUIHUD.h"

#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/hud/CompGUIHUDItem.h"
#include "engine/canvas/Canvas.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Shown.h"
#include "engine/motion/Animator.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Label.h"
#include "tests/ScreenTest.h"

namespace {

struct HudTest : ScreenTest {
    // The text of excluded comes last and is pasted in as it is, so a caller can append further
    // option lines to it, as the test with widestCount does.
    static Ref<GameObject> Setter(const std::string& ids, const std::string& excluded = "none") {
        return BuildObject("CompGUIHUDSetter\n  optionData.showHudAssetIds = " + ids +
                           "\n  optionData.excludeAddButtonAssetIds = " + excluded);
    }
    // The search passes over inactive objects, so a slot that the HUD has hidden is missing here
    // and from Counters as well.
    static std::vector<Ref<CompGUIHUDItem>> Slots() {
        return CompGUIHUD::Instance()->Object().GetComponentsInChildren<CompGUIHUDItem>();
    }
    /// "Gold+ Gem": those that are shown, and which of them has its plus.
    static std::string Counters() {
        std::string shown;
        for (const Ref<CompGUIHUDItem>& slot : Slots()) {
            // Cuts off the six characters of "Asset_", so "Asset_Gold" becomes "Gold". An id
            // shorter than six characters would make substr throw.
            shown += (shown.empty() ? "" : " ") + slot->GetComponent<CompGUIAssetItem>()->GetAssetID().substr(6);
            if (slot->addButton && slot->addButton->IsActive()) shown += '+';
        }
        return shown;
    }
};

TEST_F(HudTest, FollowsTheLatestSetterThatStillRuns) {
    // Gem is asked for first and yet Gold stands first below: the order of the counters does not
    // come from the setter's list.
    const Ref<GameObject> screen = Setter("Asset_Gem | Asset_Gold");
    EXPECT_EQ(Counters(), "Gold+ Gem+");
    // PvpCoin gets no plus although only Gem is excluded, so a missing plus need not come from the
    // setter.
    const Ref<GameObject> popup = Setter("Asset_Gem | Asset_PvpCoin", "Asset_Gem");
    EXPECT_EQ(Counters(), "PvpCoin Gem");

    // Assigning the whole struct puts the fields not named here back to their defaults, so the
    // asked ids are gone too and the wealth panel hides. Refresh follows because the field is
    // written directly.
    popup->GetComponent<CompGUIHUDSetter>()->optionData = {.showBackButton = false};
    CompGUIHUDSetter::Refresh();
    EXPECT_FALSE(IsShown("wealthPanel") || IsShown("backButton"));

    // Closing the popup hands the HUD back to the screen's setter. Closing the screen then leaves
    // no setter running, and the last look must stay.
    for (const Ref<GameObject>& closed : {popup, screen}) {
        closed->SetActive(false);
        EXPECT_EQ(Counters(), "Gold+ Gem+");
        EXPECT_TRUE(IsShown("backButton"));
    }
}

TEST_F(HudTest, HasACounterForWhateverARoomAsksFor) {
    constexpr std::string_view kAsks = "showHudAssetIds = ";
    int32_t rooms = 0;
    for (const std::string& folder : Content::List("templates")) {
        for (const std::string& file : Content::List("templates/" + folder)) {
            const std::string text = Content::Read(fmt::format("templates/{}/{}", folder, file)).value_or("");
            // Finds the first request in each file; a second one in the same file is not checked.
            const size_t place = text.find(kAsks);
            if (place == text.npos) continue;
            ++rooms;
            const std::string_view line = std::string_view(text).substr(place + kAsks.size());
            // Without a line break after the request, find gives npos and substr takes the rest of
            // the text. The pieces are views into text, which lives until the end of this round.
            for (const std::string_view id : Split(line.substr(0, line.find('\n')), "|"))
                EXPECT_TRUE(CompGUIHUD::Instance()->CounterOf(Trim(id))) << file << " asks for " << id;
        }
    }
    // Without this the test would pass if the folders were empty or the key had been renamed.
    EXPECT_GT(rooms, 0);
}

TEST_F(HudTest, ANumberTakesOnlyTheRoomThatTheScreenLeavesIt) {
    Setter("Asset_Gold");
    const Ref<CompGUIAssetItem> counter = CompGUIHUD::Instance()->CounterOf("Asset_Gold");
    const auto width = [&] {
        Step(2);
        return counter->GetComponent<CompGUIHUDItem>()->count->Object().Size().x;
    };
    const float whole = width();
    // The later setter narrows the number to 40. Once it is switched off, the first setter rules
    // again and the full width must come back exactly.
    const Ref<GameObject> field = Setter("Asset_Gold", "none\n  optionData.widestCount = 40");
    EXPECT_EQ(width(), 40);
    field->SetActive(false);
    EXPECT_EQ(width(), whole);
}

TEST_F(HudTest, IsHiddenWhileAnyTagIsSet) {
    const Ref<CompGUIHUD> hud = CompGUIHUD::Instance();
    // Tags form a set and are not counted: "summon" is added twice but one removal is enough.
    // Removing "unknown" does nothing, so "story" alone keeps the HUD hidden until it goes.
    for (const char* tag : {"summon", "summon", "story"}) hud->AddHideTag(tag);
    for (const char* tag : {"summon", "unknown"}) hud->RemoveHideTag(tag);
    EXPECT_FALSE(hud->ActiveView());
    hud->RemoveHideTag("story");
    EXPECT_TRUE(hud->ActiveView());
}

TEST_F(HudTest, ItsBackButtonCallsOnlyTheLatestAction) {
    const Ref<CompGUIHUD> hud = CompGUIHUD::Instance();
    std::string called;
    const Callback<> first{hud, [&] { called += "1"; }}, second{hud, [&] { called += "2"; }};
    Step();
    // No action is set yet, so this tap must add nothing. The next one reaches the second action,
    // and after its removal the first is in force again, which gives "21".
    Tap("backButton");
    hud->Add_BackButtonEvent(first);
    hud->Add_BackButtonEvent(second);
    Tap("backButton");
    hud->Remove_BackButtonEvent(second);
    Tap("backButton");
    EXPECT_EQ(called, "21");
}

TEST_F(HudTest, APlusLeadsToItsTabOfTheShopOnceThatIsOpen) {
    using enum CompGUIWindow_Shop::TabType;
    CompGUIWindowManager::Create();
    const Ref<CompGUIWindowManager> manager = CompGUIWindowManager::Instance();
    for (const auto& [assetId, tab] : {std::pair{"Asset_GemCash", Key}, {"Asset_Gem", Dia}, {"Asset_Gold", Gold}}) {
        Setter(assetId);
        Step();
        Tap("addButton");
        // Stops the test on a wrong window, because the next line uses the current window as a
        // shop.
        ASSERT_EQ(manager->CurrentWindowId(), WindowId::Shop) << assetId;
        EXPECT_EQ(manager->CurrentWindow().As<CompGUIWindow_Shop>()->tabType, tab) << assetId;
        // Closes the shop so that the next round cannot pass on a window left open by this one.
        manager->Back_Window();
    }

    // No new setter is built, so this is still the plus of Gold, but after LogIn the same tap must
    // open no window.
    LogIn();
    Step();
    Tap("addButton");
    EXPECT_FALSE(manager->IsShow());
}

TEST_F(HudTest, OnlyThePlusOfATicketOpensTheSaleForGems) {
    CompGUIWindowManager::Create();
    for (const std::string assetId : {"Asset_DailyBossTicket", "Asset_DealBossTicket", "Asset_RankingPVPTicket"}) {
        Setter(assetId);
        Step();
        Tap("addButton");
        // The popup is looked for after this answer, since the count it waits for comes from the
        // server.
        server.Answer();  // how many he has bought today
        ShownAt("buyPop")->SetActive(false);
    }
    // The handler is called directly because PvpCoin shows no plus to tap. CounterOf finds its
    // counter although no setter here asks for it.
    CompGUIHUD::Instance()->OnAssetAddButtonClicked(CompGUIHUD::Instance()->CounterOf("Asset_PvpCoin"));
    EXPECT_FALSE(IsShown("buyPop") || CompGUIWindowManager::Instance()->IsShow());
}

TEST_F(HudTest, TheInfoButtonOfACounterFlipsItsFlag) {
    const auto slot = Build<CompGUIHUDItem>(R"( : Animator shown
  animator = .
  addButton.onClick = none
  infoButton -> ShowAssetInfoButtonClicked IsOpen
    size = 40 40)");
    Step();
    // Two taps in a row, so the flag must go on and then off again, not merely be set.
    for (const bool isOpen : {true, false}) {
        Tap("infoButton");
        EXPECT_EQ(slot->GetComponent<Animator>()->IsSet("IsOpen"), isOpen);
    }
}

TEST_F(HudTest, KeepsItsCountersInTheCornerOfAWideScreen) {
    Draw::Open(1560, 720);
    BuildObject("field : Canvas, Image\n  layer = 5\n  picture = bg/valley_far\n  keepsForm = false");
    Setter("Asset_Gold | Asset_Gem | Asset_PvpCoin | Asset_RankingPVPTicket");
    Step(2);
    SavePicture("hud-wide");

    // The far edges of the last slot must lie within 24 of 1560 and 720, the ends of the wide
    // screen.
    const Rect last = Canvas::RectOf(Slots().back()->Object());
    EXPECT_NEAR(last.x + last.width, 1560, 24);
    EXPECT_NEAR(last.y + last.height, 720, 24);
}

}  // namespace
