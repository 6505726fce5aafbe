/*
 * Plays the chat through its real screens against the local server, by taps, typed text and
 * pictures. The fixture sets a country and a nick before it signs in, and most tests then call
 * OpenChat, which waits for both channels before it touches the bar. Say sends through the input
 * field and Hear has the server push a line in another keeper's name; both step the game until the
 * lines have arrived in the tab. Some tests then compare the screen with what the server has kept,
 * after AwaitLink has let the answers come in.
 */
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/chat/ChatPop.h"
#include "client/ui/social/PopPlayerCard.h"
#include "engine/content/Content.h"
#include "engine/device/Clipboard.h"
#include "engine/values/Format.h"
#include "localserver/people/People.h"
#include "tests/Journey.h"
#include "tests/support/HeardLog.h"

namespace {

/// A talk with others, among whom some are played by the server.
struct JourneyChat : Journey {
    explicit JourneyChat(const char* country = "KR") : Journey("chat") {
        std::string config = Content::Read("config/DOduradiraConfig.json").value();
        // The override goes in right behind the opening brace. Its trailing comma keeps the JSON
        // valid because other entries follow.
        config.insert(config.find('{') + 1, Format(R"("overrideCountryCodeOnEditor": "{0}", )", {country}));
        Content::Put("config/DOduradiraConfig.json", config);
        OpenContent(ContentId::Social);
        server->GetRealm().ChangeAll([](Account& account) { account.user.nick = account.profile.nick = "Marigold"; });
        EnterBattle();
        ChangePlayerData().createdCountry = ChangePlayerData().lastConnectionCountry = country;
        SignIn();
    }

    static Ref<ChatController> Chat() { return ChatController::Instance(); }
    static const ChatController::Lines& LinesOf(ChatTab tab) { return Chat()->LinesOf(tab); }

    void OpenChat() {
        // Both channel numbers are above 0 only once the joins have been answered; until then
        // there is no room to speak in.
        StepUntil([] { return Chat()->GlobalCh() > 0 && Chat()->LocalCh() > 0; });
        Tap("chatBar");
        Do("advance 0.6");
        Tap("linkButton");
        Do("wait messageInputField\nadvance 2.5");  // until nobody says any more that he is linked
    }
    void ChooseTab(ChatTab tab) {
        Tap("tab[" + std::to_string(int(tab)) + "]");
        Do("advance 0.3");
    }
    /// And until others have spoken, so many lines in all.
    void Say(const std::string& text, ChatTab tab, size_t lines) {
        Do("click messageInputField\ntext " + text);
        Tap("sendButton");
        const size_t before = LinesOf(tab).size();
        StepUntil([&] { return LinesOf(tab).size() >= before + lines; });
        Do("advance 0.5");
    }
    /// Another keeper speaks, as he would from his own device.
    void Hear(ChatTab tab, std::string text) {
        Network::Socket::ChatMessage line{{PacketCmd::ChatSend}, Chat()->GetChannelName(tab), std::move(text)};
        Realm& realm = server->GetRealm();
        const int64_t uid = MyPlayerData().uid;
        // Counted before the push, so that a line which arrives at once still ends the wait below.
        const size_t before = LinesOf(tab).size();
        // The speaker is the last of Everybody, and the card is read within the same Change that
        // pushes the line, so both see one state of the realm. The time comes from the realm's
        // clock, too, which tests move about, and not from the machine's.
        realm.Change([&] {
            const auto rival = Everybody(realm).back();
            line.uid = rival.card.uid;
            line.nick = rival.card.nick;
            line.country = rival.card.country;
            line.currProfileId = rival.card.currProfileId;
            line.currFrameId = rival.card.currFrameId;
            line.starRoad = rival.stars;
            line.ts = realm.Now().UnixMilliseconds();
            realm.Push(uid, line);
            return true;
        });
        StepUntil([&] { return LinesOf(tab).size() > before; });
    }
};

TEST_F(JourneyChat, AsksEveryoneAndIsAnswered) {
    StepUntil([] { return Chat()->LocalCh() > 0; });
    Tap("chatBar");
    Do("advance 0.6");
    Picture("guest");
    Tap("linkButton");
    Do("wait messageInputField\nadvance 2.5");
    Picture("quiet");
    // Two lines are awaited, his own and one answer, which is why the last line must not be his.
    Say("How do I beat the frog?", ChatTab::Local, 2);
    EXPECT_FALSE(LinesOf(ChatTab::Local).back()->isMine);
    ChooseTab(ChatTab::Global);
    Say("Is anybody awake?", ChatTab::Global, 2);
    Picture("answered");
    Do("drag grip 0 200\nadvance 0.3");
    Picture("drawn-up");
    Tap("closeBtn");
    Do("advance 0.5");
    Picture("ticker");
}

/// The line breaks before his own words have come back to him.
TEST_F(JourneyChat, HearsAfterABreakWhatWasSaidMeanwhile) {
    HeardLog log;
    OpenChat();
    const ChatController::Lines& lines = LinesOf(ChatTab::Local);
    Hear(ChatTab::Local, "Before");
    // The lines are held by reference, so the count has to be noted now to be compared after the
    // break.
    const size_t before = lines.size();
    Order("quiet\ndrop push");
    Say("Anybody here?", ChatTab::Local, 1);
    // Exactly one more: neither "Before" nor his own words may stand there twice once the line is
    // up again.
    EXPECT_EQ(lines.size(), before + 1);
    EXPECT_EQ(lines.back()->content.text, "Anybody here?");
    EXPECT_FALSE(JPop::Instance()->IsPopMessageRiseShow());
    // Looked at once more after a longer while, so that a late message counts as well. The field
    // must be empty, which means that his words were not handed back to him as unsent.
    Do("advance 6\nexpect messageInputField.text =");
    EXPECT_FALSE(JPop::Instance()->IsPopMessageRiseShow());
}

/// Where nobody speaks Korean, there is no local tab.
struct JourneyChatAbroad : JourneyChat {
    // Sets the country in the config and in the player's data alike; the rest is as in
    // JourneyChat.
    JourneyChatAbroad() : JourneyChat("GB") {}
};

TEST_F(JourneyChatAbroad, ReadsEveryScriptAndHasWhatIsForeignTranslated) {
    OpenChat();
    Hear(ChatTab::Global, "火のドラゴンを育てている人はいますか？");
    Hear(ChatTab::Global, "هل من أحد هنا يربي تنانين النار؟");
    Hear(ChatTab::Global,
         "Mein Drache hat den Briefkasten gefressen. Er sagt, der war schon offen, und es war nur Werbung darin.");
    Hear(ChatTab::Global, "오늘 용 알이 세 개나 나왔어요! 🥚🥚🥚");
    Do("advance 0.5");
    Picture("scripts");
    // Rows count from 0, so [3] is the fourth line heard, the Korean one. It is also the last of
    // the tab, which is why back() is asked below.
    Tap("leftItemPrefab[3]/bubble/beside/translateBtnObj");
    StepUntil([] { return LinesOf(ChatTab::Global).back()->content.translateText.has_value(); });
    // The language of the answer is not fixed here: an English or a German wording will do, and so
    // will the line as it was said.
    EXPECT_THAT(LinesOf(ChatTab::Global).back()->content.GetText(),
                testing::AnyOf("I got three dragon eggs today! 🥚🥚🥚", "Drei Dracheneier an einem Tag! 🥚🥚🥚",
                               "오늘 용 알이 세 개나 나왔어요! 🥚🥚🥚"));
    Do("advance 0.5");
    Picture("translated");
}

TEST_F(JourneyChat, CopiesReportsAndBlocksWhatAnotherSays) {
    OpenChat();
    Hear(ChatTab::Local, "Your dragons smell of <b>cabbage</b>!");
    // Noted while the rude line is surely the last one, to be compared with the block list later.
    const int64_t rude = LinesOf(ChatTab::Local).back()->content.uid;
    Do("advance 0.5");
    const auto openPanel = [this] {
        Tap("leftItemPrefab/bubble");
        Do("advance 1");
    };
    openPanel();
    Picture("panel");
    Tap("copyButton");
    // Compared with the text that the chat keeps and not with the literal above, so this holds
    // whatever becomes of the tags on the way.
    EXPECT_EQ(Clipboard::Text(), LinesOf(ChatTab::Local).back()->content.text);
    openPanel();
    Tap("reportButton");
    Do("advance 0.6");
    Picture("report");
    Tap("confirmButton");
    AwaitLink();
    openPanel();
    Tap("blockButton");
    Do("advance 0.6");
    Tap("confirmButton");
    AwaitLink();
    // The list as the server keeps it: this one uid and no other.
    EXPECT_EQ(Kept().profile.chatBlockedList, std::vector{rude});
    Do("advance 2.5");
    // The first tap opens the list and the second must close it again, which the check shows. The
    // third opens it for the rest of the test.
    TapAndWait("blockListButton", 0.6);
    TapAndWait("blockListButton", 0.6);
    EXPECT_FALSE(JPop::Instance()->IsOpenPopup(JPopupEnum::PopBlockedlist));
    TapAndWait("blockListButton", 0.6);
    Picture("blocked");
    Tap("cancelButton");
    AwaitLink();
    EXPECT_TRUE(Kept().profile.chatBlockedList.empty());
    Picture("nobody_blocked");
    TapAndWait("ChatPop/closeBtn", 0.6);
    EXPECT_FALSE(CompGUIPop::IsActivePop()) << "its veil would bar the game";
}

TEST_F(JourneyChat, MovesToAnotherChannel) {
    OpenChat();
    Tap("channelButton");
    Do("advance 0.6");
    // Two taps on plus have to lead to channel 3. Nothing has moved before btnConfirm, so the test
    // waits for LocalCh before it reads the name.
    Tap("btnPlus");
    Tap("btnPlus");
    Do("advance 0.5");
    Picture("channel");
    Tap("btnConfirm");
    StepUntil([] { return Chat()->LocalCh() == 3; });
    Do("advance 0.5\nexpect currChnnelName.text = CH ko 3");
    Say("Hello, channel three!", ChatTab::Local, 1);
    Picture("moved");
}

TEST_F(JourneyChat, LooksAtAPlayersCardAndWhispersToHim) {
    OpenChat();
    Hear(ChatTab::Local, "Good morning, everybody!");
    Do("advance 0.5");
    Tap("leftItemPrefab/profile");
    StepUntil([] { return JPop::Instance()->IsOpenPopup<PopPlayerCard>(); });
    Do("advance 1");
    Picture("card");
    // The path starts at the card because the chat beneath has a messageInputField of its own.
    Do("click PopPlayerCard/inputObj/messageInputField\ntext Nice dragons!");
    Tap("PopPlayerCard/inputObj/sendButton");
    Do("advance 0.3");
    Tap("PopPlayerCard/closeBtn");
    // The card is closed by now and the whisper tab is not open, so what comes in stays unread,
    // first in the chat and then on the notice outside it.
    StepUntil([] { return Chat()->whisperCnt > 0; });
    Do("advance 2.5");
    Picture("unread");
    Do("back\nadvance 0.6\nexpect chatNoti");
    Picture("unread_outside");
    Tap("chatBar");
    Do("advance 0.6");
    ChooseTab(ChatTab::Whisper);
    AwaitLink();
    Do("advance 0.5");
    Picture("whisper");
    // Opening the tab is what marks the whispers as read. AwaitLink comes first, since this looks
    // at the server's count and not at the client's.
    EXPECT_EQ(Kept().chat.unreadWhispers, 0);
}

}  // namespace
