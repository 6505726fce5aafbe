/*
 * Tests the road on which stars earn rewards: collecting its steps, what they promise and pay, and
 * where they send the player. OpenRoad writes the stars and the last collected gift into the
 * server's accounts and only then enters, so the client starts from them. The tests then tap a
 * step and compare the screen with the tables, the texts or the kept account.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/CompActor.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/goods/SubTable_StarRoad.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Shown.h"
#include "tests/Journey.h"

namespace {

/// The roads of rewards.
struct JourneyNestRoad : Journey {
    JourneyNestRoad() : Journey("nest") {}

    /// With so many stars, and all gifts up to this one collected.
    void OpenRoad(int32_t stars, int32_t lastGift) {
        // Done before EnterBattle, so the login already brings these numbers. The gifts between
        // lastGift and stars are the ones left to collect.
        server->GetRealm().ChangeAll([=](Account& account) {
            account.user.gameInfo.starRoadPoint = stars;
            account.user.gameInfo.starRoadGetRewardLastIdx = lastGift;
        });
        EnterBattle();
        Tap("startRoadButton");
        Do("advance 1");
    }
};

TEST_F(JourneyNestRoad, OneTapCollectsAllStepsAndOpensTheMenusEntries) {
    OpenContent(ContentId::AncientDungeon);
    // 40 stars without a collected gift: the clan's entry stays locked though the stars suffice,
    // because its step has not been taken. The lock must show the gift then.
    server->GetRealm().ChangeAll([](Account& account) { account.user.gameInfo.starRoadPoint = 40; });
    EnterBattle();
    OpenMenu();
    EXPECT_TRUE(IsShown("clanButton/lock"));
    EXPECT_TRUE(IsShown("clanButton/lock/stars/gift")) << "it asks for stars that he has";
    Picture("road-rooms-to-collect");
    Tap("menu/close");
    Do("advance 0.6");
    Tap("startRoadButton");
    Do("advance 1");
    Picture("road");
    TapAndWait("itemPrototype[1]/m_buttons");
    int dragons = 0;  // each comes in by himself, before all gifts lie there
    // Each dragon's window needs time before it can be closed and time for the next one to come
    // in. The loop ends when no further one appears.
    for (; IsShown("facts/closeBtn"); ++dragons) Do("advance 1.2\nclick facts/closeBtn\nadvance 0.8");
    EXPECT_GE(dragons, 3);
    Picture("road-rewards");
    Do("click subButton\nadvance 1");
    Picture("road-collected");
    // The last collected step equals the 40 stars, so the tap on one step has taken all those
    // below it as well.
    EXPECT_EQ(Kept().user.gameInfo.starRoadGetRewardLastIdx, 40);
    Do("click compTabButtonGroup/tab[1]\nadvance 1");
    Picture("road-ancient");
    Do("back\nadvance 1");
    const CompActor *puddle = CompActor::Find_CompActor("uncommon_001"),
                    *sprig = CompActor::Find_CompActor("uncommon_002");
    // Stops the test if either is missing, as the distance below dereferences both.
    ASSERT_TRUE(puddle && sprig) << "they have not joined the fight";
    EXPECT_GT((puddle->Object().Position() - sprig->Object().Position()).Length(), 3) << "they cover each other";
    OpenMenu();
    EXPECT_FALSE(IsShown("clanButton/lock"));
}

TEST_F(JourneyNestRoad, BringsCopiesOfAnOldFriendWhoIsNotNew) {
    // The gifts from 20 to 60 are open. The dragon he already has must be shown with copies and
    // without the sign of a new one.
    OpenRoad(60, 19);
    TapAndWait("itemPrototype[3]/m_buttons");
    Do("expect copiesObj\nexpect no isNewObj\nadvance 1.2\nclick facts/closeBtn\nadvance 0.8");
    Do("swipe 1040 363 200 363\nswipe 1040 363 200 363\nadvance 1");
    Picture("road-frame");
}

TEST_F(JourneyNestRoad, PromisesWhatItThenPays) {
    OpenRoad(36, 35);
    // Builds the line that a step should show from the item's own table, so promise and payment
    // are measured by the same amount.
    const auto promised = [](int32_t item, int64_t count) {
        return "m_buttons/step/m_simpleDesc.text = " + Tables().Get<SubTable_Item>().Get_Item(item)->Amount(count);
    };
    Do("expect itemPrototype[3]/" + promised(AssetItemId::GemFree, 20));
    Do("expect itemPrototype[5]/" + promised(AssetItemId::Gold, 36'000));  // an hour's income
    TapAndWait("itemPrototype[5]/m_buttons");
    Do("expect iconLook/countText.text = 36,000");
    // Goes through the whole road, not just the steps on the screen. An amount above one must be
    // worded without the sign "×".
    for (const SubTableItem_StarRoad& step : Tables().Get<SubTable_StarRoad>()) {
        const auto& [id, count, item] = step.rewards[0];
        if (count > 1 && item->type == eItemType::Asset)
            EXPECT_THAT(item->Amount(count), testing::Not(testing::HasSubstr("×"))) << "its name has no plural";
    }
}

TEST_F(JourneyNestRoad, TheKeeperStandsBetweenTheNumbers) {
    OpenRoad(69, 57);  // halfway from 68 to 70
    Picture("road-halfway");
    const auto centre = [](const Ref<GameObject>& object) { return Canvas::RectOf(*object).Center().x; };
    const auto numbers = AllShownAt("step/m_point");
    // Makes sure that the loop below has numbers to compare with; with none it would pass unseen.
    EXPECT_GT(numbers.size(), 4);
    // Measured from centre to centre, to either side, so the keeper covers none of the numbers
    // shown.
    for (const Ref<GameObject>& number : numbers) EXPECT_GE(std::abs(centre(ShownAt("keeper")) - centre(number)), 59);
}

TEST_F(JourneyNestRoad, ExplainsEachOfAFewRooms) {
    OpenRoad(15, 13);
    TapAndWait("itemPrototype[1]/m_buttons");
    // The name of each text is made from the room's id, and one message must hold the descriptions
    // of both rooms.
    for (const char* room : {ContentId::SlotRatioButton, ContentId::GameEvent})
        Do("expect messageText.text ~ " + Text(Format("Str_Feature{0}_Desc", {room})));
    Picture("road-rooms");
}

TEST_F(JourneyNestRoad, SendsHimToThePostForADragonOfHisChoice) {
    OpenRoad(24, 23);
    TapAndWait("itemPrototype[1]/m_buttons");
    // The description of the choice is set into the sentence about the post, so both texts are
    // checked at once.
    Do("expect messageText.text ~ " + Text(StringId::Str_Caption_LookInPost, Text("Str_PickEpic_Desc")));
    Picture("road-choice");
}

}  // namespace
