/*
 * Tests two popups, one asking to spend gems and one standing in for an advertisement, and above
 * all the order in which they close: touch input must be free again before the caller is told.
 */
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/reserve/screens/CompGUIPopByJapan.h"
#include "client/reserve/screens/CompGUIPopFakeAd.h"
#include "engine/motion/Animator.h"
#include "tests/ScreenTest.h"

namespace {

struct Payments : ScreenTest {
    Tracked owner;
    std::string ends;

    Callback<> Note(std::string end) {
        // Input is read at the moment of the call, so "bought free" proves that the popup let go
        // first.
        return {&owner,
                [this, end] { ends += end + (JTouchInput::Instance()->AllowRayInput() ? " free " : " held "); }};
    }
};

TEST_F(Payments, AskForGemsAndLetGoBeforeTheyTell) {
    const Ref<CompGUIPopByJapan> pop = Build<CompGUIPopByJapan>();
    const auto ask = [&] {
        pop->Set(*AssetCountable::Create_Asset("Asset_Gem", 1200, MyPlayerData()), "Gem Purse", "Spend them now?",
                 "Buy", Note("bought"), Note("left"));
        EXPECT_EQ(pop->GetComponent<Animator>()->Clip(), "Show");
        Do("advance 0.5");
    };
    ask();
    // Asking again while the popup is open must neither hold input twice nor report twice: one tap
    // then gives one "bought free".
    ask();
    EXPECT_FALSE(JTouchInput::Instance()->AllowRayInput());
    EXPECT_EQ(TextOf("costText"), "1,200");
    SavePictures("pay_gems");
    Tap("confirm");
    ask();
    Tap("cancel");
    EXPECT_EQ(ends, "bought free left free ");
    EXPECT_FALSE(pop->Object().IsActive());
}

TEST_F(Payments, AnAdvertisementCountsDownAndIsLeftWithAQuestion) {
    const Ref<CompGUIPopFakeAd> ad = Build<CompGUIPopFakeAd>();
    ad->onClose = Note("closed");
    ad->Refresh();
    Do("advance 2.5");
    EXPECT_EQ(TextOf("remainTimeText"), "27");
    SavePictures("instead_of_an_ad");
    // Going back opens a question and does not close the advertisement; onClose stays silent until
    // Close.
    Do("back\nadvance 0.5");
    EXPECT_TRUE(JPop::Instance()->IsPopWindowShow());
    JPop::Instance()->PopWindowClose();
    ad->Close();
    EXPECT_EQ(ends, "closed free ");
    EXPECT_FALSE(ad->IsComplete());

    // The same popup is shown again without setting onClose anew, and the second close is still
    // told.
    ad->Object().SetActive(true);
    Do("advance 31");
    EXPECT_TRUE(ad->IsComplete());
    Tap("confirm");
    EXPECT_EQ(ends, "closed free closed free ");
}

}  // namespace
