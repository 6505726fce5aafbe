/*
 * Plays one visit to the wardrobe from the battle screen. One outfit is refused, another is
 * unlocked, raised by a long press and worn, and each of these last steps needs the one before it.
 * The account that Kept() returns is compared along the way with what the player has on screen.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "tests/Journey.h"

namespace {

/// Through the keeper's wardrobe.
struct JourneyOffersOutfits : Journey {
    JourneyOffersOutfits() : Journey("offers") {
        Order("stage 60\ngive 10005 15000");
        EnterBattle();
        Do("advance 1.5");
        AwaitStage();
        OpenRoom("goddessButton");
    }
};

TEST_F(JourneyOffersOutfits, UnlocksRaisesAndWearsOne) {
    Picture("wardrobe");
    TapAndWait("totalAbilityGroup/template[3]/buy", 0.5);
    Picture("outfit-out-of-reach");
    Do("expect message.text = " + Text("Str_ErrorString_752"));
    TapAndWait("totalAbilityGroup/template[1]/buy", 0.5);
    EXPECT_EQ(Kept().tamers.ValueOr(50001).level, 1);

    Tap("totalAbilityGroup/template[1]/choose");
    Do("advance 1");
    Picture("outfit");
    Do("hold levelUpBtn 3");
    // The held button ends in a request, so the kept level is read after the link is quiet.
    AwaitLink();
    Do("advance 1");
    Picture("outfit-raised");
    const int32_t level = Kept().tamers.ValueOr(50001).level;
    EXPECT_GT(level, 5);
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_GoddessCloth>().Get_DataCloth(50001)->level, level);

    TapAndWait("equipBtn", 0.5);
    Picture("outfit-worn");
    EXPECT_EQ(Kept().user.gameInfo.equipTamer, 50001);
    Do("back\nadvance 1\nback\nadvance 1.5");
    Picture("outfit-on-the-field");
}

}  // namespace
