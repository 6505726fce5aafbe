/*
 * Opens the chat and taps its sheet of manners: a second tap during the slide changes nothing, a
 * later one reverses it.
 */
#include "client/ui/chat/BottomSheetController.h"

#include "tests/ui/chat/ChatTest.h"

namespace {

TEST_F(ChatTest, TheMannersSlideUpAndDownButNotTwiceAtOnce) {
    ASSERT_TRUE(ShowPopup<ChatPop>());
    Advance(0.5);
    Tap("manners/sheet");
    EXPECT_TRUE(IsShown("iconDown"));
    Tap("manners/sheet");
    EXPECT_TRUE(IsShown("iconDown"));
    Advance(1);
    SavePicture("chat/manners");
    Tap("manners/sheet");
    EXPECT_TRUE(IsShown("iconUp"));
}

}  // namespace
