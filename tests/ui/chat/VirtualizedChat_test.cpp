/*
 * Checks the chat list that keeps rows for the visible part of a tab and gives them other lines as
 * it scrolls. The fixture opens the chat, turns it to the global tab and fills that with thirty
 * lines, far more than fit. The tests then move the view, add lines or translate them, and look at
 * where the view stands and which line a row shows. A step or a short advance follows most
 * changes, because the rows are laid out as the game runs.
 */
#include "client/ui/chat/VirtualizedChat.h"

#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "tests/ui/chat/ChatTest.h"

namespace {

struct VirtualizedChatTest : ChatTest {
    VirtualizedChatTest() {
        ShowPopup<ChatPop>();
        Advance(0.5);
        // The tab is set on the controller and not by a tap, so the list is told by hand to start
        // over.
        Chat()->ChannelType = ChatTab::Global;
        List().Reset();
        for (int32_t i = 0; i < 30; ++i) Say("ch7", "line " + std::to_string(i));
        Advance(0.5);
    }

    VirtualizedChat& List() const { return *ShownList(); }
    static Ref<VirtualizedChat> ShownList() {
        return Chat()->chatPop->Object().FindBelow("chat")->GetComponent<VirtualizedChat>();
    }
    // One unit short of the end still counts, so that rounding in the layout does not matter.
    bool IsAtEnd() const { return List().Position().y >= List().End().y - 1; }
    /// The text of the row that shows that line; empty while there is none.
    std::string Shown(size_t line) const {
        for (const auto& row : List().Object().GetComponentsInChildren<ChatMessageItem>()) {
            // Compares the line itself and not its text, so equal texts are not mixed up and a row
            // that has moved on to another line is not taken for this one.
            if (row->Line() == LinesOf(ChatTab::Global)[line]) return row->Line()->content.GetText();
        }
        return "";
    }
    int32_t Rows() const { return int32_t(List().Object().GetComponentsInChildren<ChatMessageItem>().size()); }
};

TEST_F(VirtualizedChatTest, FollowsTheNewestLineUnlessThePlayerReadsOlderOnes) {
    EXPECT_TRUE(IsAtEnd());
    EXPECT_NE(Shown(LinesOf(ChatTab::Global).size() - 1), "");
    // Thirty lines in fewer than ten rows: the rest have no row at all.
    EXPECT_LT(Rows(), 10);

    // A place above the end, as if he had scrolled up. Another's line must leave it exactly there;
    // his own takes him down.
    List().SetPosition({0, 300});
    Say("ch7", "from another");
    Advance(0.5);
    EXPECT_EQ(List().Position().y, 300);
    Say("ch7", "his own", MyPlayerData().uid);
    Advance(0.5);
    EXPECT_TRUE(IsAtEnd());
}

TEST_F(VirtualizedChatTest, AFloodKeepsThePlayerAtTheEnd) {
    for (int32_t frame = 0; frame < 20; ++frame) {
        // Fed to the socket directly, because Receive would step after each line. Here five arrive
        // within one step, a hundred in all.
        for (int32_t i = 0; i < 5; ++i)
            sockets.links.back()->Received(ToJson(ChatMessage{{PacketCmd::ChatSend, kOther}, "ch7", "again"}));
        ASSERT_TRUE(ThreadPool::WaitUntilIdle(10));
        Step();
    }
    Advance(0.1);
    EXPECT_TRUE(IsAtEnd());
}

TEST_F(VirtualizedChatTest, ALateTranslationReachesItsLineAndMovesThoseBelow) {
    const auto& lines = LinesOf(ChatTab::Global);
    const auto line = lines[lines.size() - 3];
    const float before = List().End().y;
    // Marked as translated while there is no text yet, the state in which a line waits for its
    // translation.
    line->content.isTranslated = true;
    List().RefreshVisible();
    List().SetPosition({0, 0});  // its row shows another by now
    Advance(0.2);
    // 141 characters with a single place to break, so the row has to grow taller than it was.
    line->content.translateText = std::string(100, 'w') + " " + std::string(40, 'w');
    Chat()->chatPop->RefreshChatVisible();
    // The view is still at the top, undisturbed by the translation far below. The first of the
    // thirty has index 1, as one line stood in the tab before them.
    EXPECT_EQ(Shown(1), "line 0");
    List().Reset();
    EXPECT_GT(List().End().y, before + 20);
    EXPECT_EQ(Shown(lines.size() - 3), *line->content.translateText);
}

TEST_F(VirtualizedChatTest, OnlyATranslationOfTheLastLineMovesTheViewToItsEnd) {
    // Counts from the end, beginning with 1: 1 is the last line and 3 the third last.
    const auto translate = [](size_t fromEnd) {
        const auto& lines = LinesOf(ChatTab::Global);
        lines[lines.size() - fromEnd]->content.isTranslated = true;
        lines[lines.size() - fromEnd]->content.translateText = std::string(100, 'w') + " " + std::string(40, 'w');
        Chat()->chatPop->RefreshChatVisible();
    };
    const float before = List().Position().y;
    translate(3);
    EXPECT_EQ(List().Position().y, before);
    // The first translation has pushed the end further down, so the view is put there again before
    // the last line grows.
    List().SetPosition({0, List().End().y});
    translate(1);
    EXPECT_TRUE(IsAtEnd());
}

TEST_F(VirtualizedChatTest, APanelNeverActsOnTheNextLineOfItsRow) {
    Tap("leftItemPrefab[2]/bubble");
    Advance(0.2);
    EXPECT_TRUE(IsShown("chatBlockObj"));
    // Scrolling away gives the row another line. A panel that stayed open would then act on words
    // he had not chosen.
    List().SetPosition({0, 0});
    Advance(0.2);
    EXPECT_FALSE(IsShown("chatBlockObj"));
}

TEST_F(VirtualizedChatTest, ShowsWhatSomebodyHasSummoned) {
    Network::Socket::NotiMessageSpawnDragonResult summon;
    summon.nick = "Tamsin";
    summon.value = 8;
    const auto* legend = MyPlayerData().table->Get<SubTable_EvolutionSet>().Get_ItemList(RarityId::Legendary).front();
    // A real id from the table stands beside one called "unknown"; the sentence expected below
    // speaks of the Legendary dragon alone.
    summon.result = {{std::string(legend->evolutionSetId), 2}, {"unknown", 1}};
    ChatMessage notice{{PacketCmd::ChatSend, kOther}, "ch7"};
    notice.notiType = Network::Socket::NotiType::Message;
    notice.notiparams = R"({"message":"Tamsin tosses a coin."})";
    Receive(notice);
    // The same notice is sent a second time. What notiparams holds depends on notiType, so both
    // are changed together.
    notice.notiType = Network::Socket::NotiType::SpawnDragonResult;
    notice.notiparams = ToJson(summon);
    Receive(notice);
    Advance(0.5);
    SavePicture("chat/summon");
    EXPECT_EQ(TextOf("notiSpawnDragonItemPrefab/bubble/text"), "Tamsin has found a Legendary dragon!");
    EXPECT_EQ(TextOf("txtSpawnDragonValue"), "X<#818DEA>8</color>");
    for (const char* time : {"notiItemPrefab/time", "notiSpawnDragonItemPrefab/time"})
        EXPECT_EQ(TextOf(time), "09:00:00");
}

TEST(ChatMessageItem, TheMultiplierHasItsColour) {
    // The last three cases have no colour: such a value comes back as the bare number, without the
    // X.
    const std::pair<int32_t, const char*> cases[] = {{1, "X<#FFFFFF>1</color>"},
                                                     {64, "X<#B86CFF>64</color>"},
                                                     {128, "X<#FFC03E>128</color>"},
                                                     {3, "3"},
                                                     {0, "0"},
                                                     {256, "256"}};
    for (const auto& [value, text] : cases) EXPECT_EQ(ChatMessageItem::GetSpawnDragonValueColor(value), text);
}

}  // namespace
