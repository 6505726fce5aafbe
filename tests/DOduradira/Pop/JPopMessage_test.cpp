/*
 * Checks the short messages that pass over the screen: how they queue, how long they last, and
 * where they lie. PopMessage and PopMessageRise are two channels, and closing or replacing in one
 * leaves the other as it is. The layout tests measure the drawn rectangles after the message has
 * had time to arrive. The last test covers messages made from a server status, which need the
 * string tables.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/eStatus.h"
#include "client/net/records/PlunderLog.h"
#include "engine/canvas/Canvas.h"
#include "tests/DOduradira/Pop/PopTest.h"

using JPopMessageTest = PopTest;
using enum JPopMessage::SizeType;

TEST_F(JPopMessageTest, QueuedOnesTakeTurnsInRealTimeAndAPlainOneDropsThem) {
    // The game stands still, so the times below can pass in real time alone.
    Time::SetSpeed(0);
    for (const char* text : {"one", "two", "three"}) Pop().PopMessage({.message = text, .queue = true});
    // A queued message lasts about two seconds: at 1.9 the first is still there, at 2.1 the second
    // has followed.
    Do("advance 1.9\nexpect message.text = one\nadvance 0.2\nexpect message.text = two");
    // Not queued, so it replaces "two" at once. After its one second "three" does not come up any
    // more.
    Pop().PopMessage({.message = "now", .sizeType = Mini, .lifeTime = 1});
    Do("expect message.text = now\nadvance 1.1\nexpect no message");
    EXPECT_FALSE(Pop().IsPopMessageShow());
}

TEST_F(JPopMessageTest, StandsStillWhileTheScreenIsCovered) {
    Toast("before");
    Pop().PopLoading();
    // Waits behind the loading overlay. The three seconds neither end "before" nor bring this one
    // on, and it appears when the overlay has gone.
    Pop().PopMessage({.message = "meanwhile"});
    Do("advance 3\nexpect message.text = before");
    Pop().PopLoadingClose();
    Do("advance 0.2\nexpect message.text = meanwhile");

    // The fader covers the screen as well, so the lifetime stands still again.
    Pop().FaderMgr()->FadeIn(JPopFaderMgr::eFadeType::Cloud);
    Do("advance 3\nexpect message.text = meanwhile");
}

TEST_F(JPopMessageTest, ChannelsLeaveEachOtherAloneAndLetTouchesThrough) {
    Pop().PopMessage({.message = "Your egg has hatched!", .bgType = ToastLook::Success});
    Toast("You need 30 more gems.", ToastLook::Fail);
    // The button lies in the screen behind, and the click must reach it past both messages.
    Do("advance 0.3\nexpect no title\nclick shopButton");
    Photograph("toasts");
    Pop().PopMessage({.message = "Bramble has taken 1,200 gold from your nest.",
                      .title = "You were raided!",
                      .sizeType = Social,
                      .plunderLog = std::make_shared<PlunderLog>()});
    Pop().PopMessageRise({.message = "Saved", .sizeType = Mini});
    Do("advance 0.3\nexpect title");
    Photograph("toasts-social");
    // Closes the first channel, and "Saved" in the other one stays.
    Pop().PopMessageClose();
    Do("advance 0.1\nexpect message.text = Saved");
}

TEST_F(JPopMessageTest, HasAnIconUnlessItIsToldOtherwise) {
    Pop().PopMessageRise({.message = "Come back on Monday.", .hasIcon = false});
    Do("advance 0.3\nexpect no mark");
    Photograph("toasts-plain");
    // The missing icon must not carry over from the message before.
    Toast("Saved");
    Do("advance 0.3\nexpect mark");
}

TEST_F(JPopMessageTest, ARaidersFaceLeavesAllWordsInSight) {
    Pop().PopMessage({.message = "Raided your nest and took 94,692 gold.",
                      .title = "Raided by Bramble!",
                      .sizeType = Social,
                      .plunderLog = std::make_shared<PlunderLog>()});
    Do("advance 1");
    const Rect face = Canvas::RectOf(*ShownAt("badge"));
    // The words have to begin more than 4 to the right of the face's edge.
    EXPECT_LT(face.x + face.width + 4, Canvas::RectOf(*ShownAt("message")).x);
}

TEST_F(JPopMessageTest, TheLongestCommentOfAnAttackerLeavesTheLeversOfTheFieldFree) {
    // W is among the widest letters, so 140 of them need about as much room as a comment of this
    // length can.
    Pop().PopMessage({.message = "Attacked your nest, but your shields held.",
                      .title = "Maplewood : \"" + std::string(140, 'W') + '"',
                      .sizeType = Social,
                      .plunderLog = std::make_shared<PlunderLog>()});
    Do("advance 1");
    Photograph("toasts-longest");
    EXPECT_GT(Canvas::RectOf(*ShownAt("message")).y, 150) << "where Spin begins";
}

TEST_F(JPopMessageTest, MakesRoomForTheTitleOfAWindowThatOpens) {
    Toast("Saved");
    Do("advance 0.3");
    // Measures anew at each call, as the message moves: it stands below 520 at first and above 620
    // once the window is open.
    const auto height = [] { return Canvas::RectOf(*ShownAt("message")).y; };
    EXPECT_LT(height(), 520);
    Pop().PopWindow({.message = "Leave the nest?"});
    Do("advance 0.3");
    EXPECT_GT(height(), 620);
}

TEST_F(JPopMessageTest, ErrorToastSaysWhatTheTableHas) {
    Pop().PopMessageRise(eStatus::NotEnoughAsset, "Asset_Nothing");
    EXPECT_FALSE(Pop().IsPopMessageRiseShow()) << "before the download";
    UseRealTables();
    // A status without a text in the table shows nothing, rather than an empty message.
    Pop().PopMessageRise(eStatus(123456));
    EXPECT_FALSE(Pop().IsPopMessageRiseShow());
    Pop().PopMessageRise(eStatus::NotEnoughAsset, "Asset_Nothing");
    // An asset the table does not know is named by its id.
    Do("expect message.text ~ Asset_Nothing\nexpect baseImage_List[2]");
    UserSettings::languageType.SetValue(eLanguage::Korean);
    Pop().PopMessageRise(eStatus::NotEnoughAsset, AssetId::Asset_Gold);
    Do("expect message.text = 골드 수량이 부족해요.");
}
