/*
 * Drives the chat controller against a socket and a web service played by the test, and checks
 * what it sends, shows and gives back to the player. Packets come in through Receive, Say and
 * Whisper, time moves with Advance and Step, and results are read from TakeSent, LinesOf or the
 * screen. TakeSent also empties the record, so its place in a test decides which packets a later
 * check sees. A lost connection is played as Lose, a wait of five seconds and Open, after which
 * the controller joins its channels again and those packets come first.
 */
#include "client/ui/chat/ChatController.h"

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/game/settings/UserSettings.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/ui/chat/ChatMessageItem.h"
#include "client/ui/chat/GTranslateV2.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/social/PopPlayerCard.h"
#include "tests/support/HeardLog.h"
#include "tests/ui/chat/ChatTest.h"

namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;

// Gives one entry as the history of a channel holds it. The entry always names ch7, yet it lands
// on the tab whose history it is put into, as the clan test below shows.
std::string AsHistory(int64_t uid, std::string text) {
    return ToJson(Network::Socket::ChatMessage{{PacketCmd::ChatSend, uid}, "ch7", std::move(text)});
}

std::vector<std::string> TextsOf(const ChatController::Lines& lines) {
    std::vector<std::string> texts;
    for (const auto& line : lines) texts.push_back(line->content.text);
    return texts;
}

struct ChatControllerTest : ChatTest {
    // Sends a line and returns the toast that it causes, or an empty text if none comes. An older
    // toast is closed first, since it could otherwise be taken for the answer.
    std::string ToastAfter(std::string_view text, PacketCmd cmd = PacketCmd::ChatSend) {
        JPop::Instance()->PopMessageRiseClose();
        Step(2);
        Chat()->SendChatMessage(text, cmd, kOther);
        Step(2);
        return JPop::Instance()->IsPopMessageRiseShow() ? TextOf("message") : "";
    }
};

TEST_F(ChatControllerTest, JoinsItsChannelsAndPutsEachHistoryBelowItsNotice) {
    ChangePlayerData().profile.clanId = 42;
    ChangePlayerData().profile.chatBlockedList = {13};
    // The history comes newest first and is shown the other way round. The torn entry and the one
    // of the blocked player 13 have to drop out without stopping the rest.
    Chat()->preClanData = {AsHistory(kOther, "newest"), "torn {", AsHistory(13, "blocked"),
                           AsHistory(kOther, "oldest")};
    Chat()->JoinClanCh();
    // The wish to join does not go out at once but within the next 1.1 seconds. Clan 42 belongs to
    // channel 100042, and until the server confirms it the clan channel stays 0.
    EXPECT_THAT(TakeSent(), IsEmpty());
    Advance(1.1);
    EXPECT_EQ(TakeSent().at(0)["ch"].AsInt(), 100042);
    EXPECT_EQ(Chat()->ClanCh(), 0);
    const ResJoin joined{{PacketCmd::ChatJoin}, 100042, "join", "", "ch100042", "", 1'736'899'200'000};
    Receive(joined);
    // The same answer comes twice, and neither the notice nor the history may be doubled by it.
    Receive(joined);
    EXPECT_THAT(TextsOf(LinesOf(ChatTab::Clan)), ElementsAre(HasSubstr("2025-01-15"), "oldest", "newest"));
    EXPECT_EQ(Chat()->GetChannelName(ChatTab::Clan), "ch100042");
    EXPECT_EQ(Chat()->GetChannelName(ChatTab::Local), "ch_" + Chat()->Rang() + "_3");
}

TEST_F(ChatControllerTest, ALineThatNobodyHearsIsGivenBackAndMayBeSaidAgain) {
    const auto pop = ShowPopup<ChatPop>();
    const auto field = pop->Object().GetComponentsInChildren<InputField>(Search::AlsoInactive).front();
    // The server sends a player's own line back to him, and this echo is what tells the controller
    // that the line was heard.
    const auto hear = [this](const std::string& line) { Say("ch7", line, MyPlayerData().uid); };
    EXPECT_EQ(ToastAfter("Good evening"), "");
    hear("Good evening");
    Advance(6);
    EXPECT_EQ(field->text, "");
    // Without an echo the line returns to the field within 6 seconds, with its double space
    // intact. The second attempt uses the same words and must not be refused as a repetition,
    // because the first was never heard.
    for (int attempt = 0; attempt < 2; ++attempt) {
        EXPECT_EQ(ToastAfter("Hello  there"), "");
        Advance(6);
        EXPECT_EQ(field->text, "Hello  there");
        EXPECT_EQ(TextOf("message"), Text(StringId::Str_Chat_RequireConnect));
    }
    EXPECT_THAT(TakeSent(), testing::SizeIs(3));
    hear("Hello  there");
    // The late echo takes the returned text out of the field again, as long as the player has not
    // touched it.
    EXPECT_EQ(field->text, "") << "it was only slow";
    field->Set("Hello  there");
    hear("Hello  there");
    EXPECT_EQ(field->text, "Hello  there") << "he writes it anew";
}

/// On their own tab, and never by the key press that sends another.
TEST_F(ChatControllerTest, AllLinesThatNobodyHearsAreGivenBackOneAfterTheOther) {
    const auto pop = ShowPopup<ChatPop>();
    const auto field = pop->Object().GetComponentsInChildren<InputField>(Search::AlsoInactive).front();
    const auto tabs = pop->Object().GetComponentsInChildren<CompGUITabGroup>(Search::AlsoInactive).front();
    const auto textOn = [&](ChatTab tab) {
        tabs->Select_Tab(int32_t(tab));
        return field->text;
    };
    // Goes through the field and its Enter key, as a player would, and returns how many packets
    // were sent since the last look.
    const auto submit = [&](std::string text) {
        field->Select();
        field->Set(std::move(text));
        field->OnKey(Key::Enter);
        return TakeSent().size();
    };
    const auto hear = [this](const std::string& line) { Say("ch7", line, MyPlayerData().uid); };
    submit("one");
    // Four seconds are enough for the next line to get past the cooldown.
    Advance(4);
    submit("two");
    EXPECT_EQ(textOn(ChatTab::Local), "");
    // Now "one" has been unheard for about ten seconds and "two" for six. The player is on the
    // local tab, so both wait for the global one, and the older comes first.
    Advance(6);
    EXPECT_EQ(field->text, "");
    EXPECT_EQ(textOn(ChatTab::Global), "one");
    // Leaving the tab must not use up the returned line, which is there again on the way back.
    EXPECT_EQ(textOn(ChatTab::Local), "");
    EXPECT_EQ(textOn(ChatTab::Global), "one");
    EXPECT_EQ(submit("one"), 1);
    // The key press that sends "one" leaves the field empty. "two" appears only when the tab is
    // opened again, so that another Enter cannot send it by mistake.
    EXPECT_EQ(field->text, "");
    hear("one");
    textOn(ChatTab::Local);
    EXPECT_EQ(textOn(ChatTab::Global), "two");
    Advance(4);
    // Here "two" stood in the field and was replaced by other words, so it counts as given back
    // and does not come a second time.
    EXPECT_EQ(submit("I gave up"), 1);
    hear("I gave up");
    textOn(ChatTab::Local);
    EXPECT_EQ(textOn(ChatTab::Global), "") << "what he has wiped out stays so";
}

TEST_F(ChatControllerTest, WhatWasMeantForAClanIsGivenBackNowhereElse) {
    HeardLog log;
    const auto textAfterOpening = [] {
        const auto pop = ShowPopup<ChatPop>();
        return pop->Object().GetComponentsInChildren<InputField>(Search::AlsoInactive).front()->text;
    };
    const auto close = [this] {
        JPop::Instance()->ClosePopup(JPopupEnum::ChatPop);
        Advance(1);
    };
    // Puts the player into a clan and lets the server confirm its channel, 100042 for clan 42.
    // With 0 he is in no clan and no answer comes.
    const auto enter = [this](int64_t clan) {
        ChangePlayerData().profile.clanId = clan;
        if (clan != 0) Receive(ResJoin{{PacketCmd::ChatJoin}, 100000 + int32_t(clan), "join", "", "ch10000"});
    };
    enter(42);
    textAfterOpening();
    // One line goes to the global tab and one to the clan, and both stay unheard past the 6
    // seconds.
    for (const ChatTab tab : {ChatTab::Global, ChatTab::Clan}) {
        Chat()->chatPop->Object().GetComponentsInChildren<CompGUITabGroup>().front()->Select_Tab(int32_t(tab));
        EXPECT_EQ(ToastAfter(tab == ChatTab::Clan ? "our secret" : "hello"), "");
        Advance(6);
    }
    close();
    enter(0);
    Lose();
    Advance(5);
    Open();
    EXPECT_EQ(textAfterOpening(), "hello");
    close();
    // Opening the chat only shows the line, so it is still there the second time.
    EXPECT_EQ(textAfterOpening(), "hello");
    enter(43);
    Chat()->chatPop->Object().GetComponentsInChildren<CompGUITabGroup>().front()->Select_Tab(int32_t(ChatTab::Clan));
    // The secret was meant for clan 42, and in clan 43 nothing may be handed out, although the
    // clan tab is open again.
    EXPECT_EQ(Chat()->TakeUnsaid(), "");
}

TEST_F(ChatControllerTest, AsksForNoPlaceInTheChannelOfAClanThatHeHasLeftMeanwhile) {
    for (const int64_t clanNow : {42, 0}) {
        ChangePlayerData().profile.clanId = 42;
        Lose();
        Advance(5);
        // The clan changes while the connection is being opened, after the controller last knew
        // him in clan 42. Only in the round where he is still a member may a packet for channel
        // 100042 go out.
        Open([=] { ChangePlayerData().profile.clanId = clanNow; });
        const std::vector<JsonTree> sent = TakeSent();
        const auto isOfClan = [](const JsonTree& packet) { return packet["ch"].AsInt64() == 100'042; };
        EXPECT_EQ(std::ranges::any_of(sent, isOfClan), clanNow == 42);
    }
}

TEST_F(ChatControllerTest, SortsLinesByTheNameOfTheirChannel) {
    ChangePlayerData().profile.chatBlockedList = {13};
    // An underscore after "ch" or an empty name means the local tab, and a number in the range of
    // the clans means the clan tab. The last number is too large for 64 bits and has to fall back
    // to the global tab instead of failing.
    const std::pair<std::string, ChatTab> cases[] = {{"ch7", ChatTab::Global},
                                                     {"ch_ko_3", ChatTab::Local},
                                                     {"", ChatTab::Local},
                                                     {"ch100042", ChatTab::Clan},
                                                     {"ch99999999999999999999", ChatTab::Global}};
    for (const auto& [channel, tab] : cases) {
        const size_t before = LinesOf(tab).size();
        // The blocked player speaks first, so the count may rise by one only.
        Say(channel, "hidden", 13);
        Say(channel, "seen");
        ASSERT_EQ(LinesOf(tab).size(), before + 1) << channel;
        EXPECT_EQ(LinesOf(tab).back()->content.text, "seen");
    }
    Whisper("psst");
    EXPECT_EQ(Chat()->whisperCnt, 1);
}

TEST_F(ChatControllerTest, OnlyAChannelThatHeCanChangeLooksLikeAButton) {
    ChangePlayerData().profile.clanId = 42;
    ASSERT_TRUE(ShowPopup<ChatPop>());
    Advance(0.5);
    // The second case also shows that the button works again after the first tab has turned it
    // off.
    for (const auto& [tab, canChange] : {std::pair("2", "false"), {"0", "true"}})
        Do(Format("click tab[{0}]\nadvance 0.1\nexpect channelButton.interactable = {1}", {tab, canChange}));
}

TEST_F(ChatControllerTest, APaleRankLiesOnADarkGround) {
    ASSERT_TRUE(ShowPopup<ChatPop>());
    Advance(1);
    for (const int32_t rank : {1, 13, 60, 150, 1500}) {
        ChatMessage line{{PacketCmd::ChatSend, kOther}, "ch7", "I am " + std::to_string(rank)};
        line.nick = "Wren";
        line.rank = rank;
        Receive(line);
        Advance(1);
        const auto rows = Chat()->chatPop->Object().GetComponentsInChildren<ChatMessageItem>();
        // The row is looked up by its rank and not by its position, so the order of the rows does
        // not matter here.
        const auto row = std::ranges::find(rows, rank, [](const auto& it) { return it->Line()->content.rank; });
        ASSERT_NE(row, rows.end());
        const Ref<GameObject> ground = (*row)->Object().Find("header/rankGround");
        // Of these ranks only 13 and 1500 get the ground, while 60 and 150 between them do not, so
        // no single threshold decides it.
        EXPECT_EQ(ground->IsActive(), rank == 13 || rank == 1500) << rank;
    }
    SavePicture("chat/ranks");
}

TEST_F(ChatControllerTest, RefusesWhatMayNotBeSaidInItsOrder) {
    const std::string longest(150, 'a');
    // 150 bytes are just allowed; one more is refused below.
    EXPECT_EQ(ToastAfter(longest), "");
    EXPECT_EQ(TakeSent().at(0)["text"].AsText(), longest);
    // The echo makes the line count as said, which the cooldown and the check for repetition
    // further down rely on.
    Say("ch7", longest, MyPlayerData().uid);
    EXPECT_THAT(ToastAfter("too soon"), HasSubstr("Catch your breath"));
    Advance(5);
    const std::pair<std::string, std::string_view> cases[] = {{longest + "a", StringId::Str_Chat_LimitByte},
                                                              {"see a.b", StringId::Str_Chat_CantSendUrl},
                                                              {longest, StringId::Str_Chat_LimitSameMsg}};
    for (const auto& [text, toast] : cases) EXPECT_EQ(ToastAfter(text), Text(toast));
    EXPECT_THAT(Text(StringId::Str_Chat_LimitByte),
                HasSubstr(std::to_string(Network::Socket::ChatMessage::kMostBytes)));
    ChangePlayerData().chatBlockedAt = device.clock.UtcNow().AddHours(1).UnixMilliseconds();
    // The text is also one byte too long, yet the toast speaks of the ban, so the ban is checked
    // before the length.
    EXPECT_THAT(ToastAfter(longest + "a"), HasSubstr("You cannot chat until 2025-01-15 1"));
    ChangePlayerData().chatBlockedAt = 0;
    // Tags without any words between them leave nothing to say: no toast comes and nothing is
    // sent.
    EXPECT_EQ(ToastAfter("<b></b>"), "");
    EXPECT_THAT(TakeSent(), IsEmpty());
}

TEST_F(ChatControllerTest, AWhisperHasNoCooldownAndIsConfirmed) {
    // No time is advanced between the two, although a second line to a channel would be told to
    // wait.
    for (const char* text : {"one", "two"})
        EXPECT_EQ(ToastAfter(text, PacketCmd::Whisper), Text(StringId::Str_Chat_SuccessSend));
    const auto sent = TakeSent();
    ASSERT_EQ(sent.size(), 2);
    EXPECT_EQ(sent[1]["targetUid"].AsInt64(), kOther);
}

TEST_F(ChatControllerTest, AWhisperOnALostLineStaysWrittenOnTheCard) {
    HeardLog log;
    const auto card = ShowPopup<PopPlayerCard>();
    card->Show({.uid = kOther, .nick = "Wren"});
    Advance(1);
    const auto field = card->Object().GetComponentsInChildren<InputField>().front();
    field->Set("Nice dragons!");
    Lose();
    Tap("sendButton");
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_Chat_RequireConnect));
    EXPECT_EQ(field->text, "Nice dragons!");
    Advance(5);
    Open();
    // Drops the packets of the new connection, so that the whisper is the first one in the next
    // look.
    TakeSent();
    Tap("sendButton");
    EXPECT_EQ(field->text, "");
    EXPECT_EQ(TakeSent().at(0)["text"].AsText(), "Nice dragons!");
}

TEST_F(ChatControllerTest, AWhisperThatComesBeforeThePlayersEyesIsRead) {
    ASSERT_TRUE(ShowPopup<ChatPop>());
    Advance(1);
    Whisper("psst");
    EXPECT_TRUE(IsShown("whisperNotiObj"));
    // With the whisper tab open, the first whisper is read and the second arrives before the
    // player's eyes. Once he leaves the tab, no mark may be left.
    Tap("tab[3]");
    server.Answer();
    Whisper("Are you there?");
    server.Answer();
    Tap("tab[0]");
    EXPECT_FALSE(IsShown("whisperNotiObj"));
}

TEST_F(ChatControllerTest, WhatNobodyCanHearIsNotCountedAsSent) {
    HeardLog log;
    Chat()->ChannelType = ChatTab::Clan;
    EXPECT_EQ(ToastAfter("hello"), Text(StringId::Str_Chat_RequireConnect)) << "in no clan";
    Chat()->ChannelType = ChatTab::Global;
    Lose();
    EXPECT_EQ(ToastAfter("hello"), Text(StringId::Str_Chat_RequireConnect));
    Advance(5);
    Open();
    TakeSent();
    // The same word has failed twice by now. Had either attempt been counted, the cooldown or the
    // check for repetition would stop this one.
    EXPECT_EQ(ToastAfter("hello"), "");
    EXPECT_EQ(TakeSent().size(), 1);
}

TEST_F(ChatControllerTest, WhatIsWrittenOnALostLineStaysUntilItCanBeSent) {
    HeardLog log;
    const auto pop = ShowPopup<ChatPop>();
    const auto field = pop->Object().GetComponentsInChildren<InputField>(Search::AlsoInactive).front();
    Lose();
    field->Set("Hello there");
    // Tapping twice proves that a failed attempt neither clears the field nor makes the next one
    // fail for another reason.
    for (int tap = 0; tap < 2; ++tap) {
        field->onSubmit.Raise(field->text);
        Step(2);
        EXPECT_EQ(field->text, "Hello there");
        EXPECT_EQ(TextOf("message"), Text(StringId::Str_Chat_RequireConnect));
    }
    Advance(5);
    Open();
    field->onSubmit.Raise(field->text);
    Step(2);
    EXPECT_EQ(field->text, "");
    // The last packet is the line itself, since the joins of the new connection went out before
    // it.
    EXPECT_EQ(TakeSent().back()["text"].AsText(), "Hello there");
}

TEST_F(ChatControllerTest, AReconnectionRejoinsAndLeavesThePlayerOnHisTab) {
    HeardLog log;
    ASSERT_TRUE(ShowPopup<ChatPop>());
    Advance(1);
    // The joins that follow are for the global channel 7 and the local channel 3, and neither may
    // pull the player away from the clan tab.
    Chat()->ChannelType = ChatTab::Clan;
    Lose();
    Advance(5);
    Open();
    const auto sent = TakeSent();
    ASSERT_GE(sent.size(), 2);
    EXPECT_EQ(sent[0]["ch"].AsInt(), 7);
    EXPECT_EQ(sent[1]["ch"].AsInt(), 3);
    EXPECT_EQ(Chat()->ChannelType, ChatTab::Clan);
}

TEST_F(ChatControllerTest, OnlyTheAnswerToAMoveLeavesTheOldChannel) {
    Chat()->MoveChannel(12);
    // While the move to 12 is pending, an answer for the clan's channel arrives. It must not be
    // mistaken for the answer to the move, or ch7 would be left too early.
    Receive(ResJoin{{PacketCmd::ChatJoin}, 100042, "join", "", "ch100042"});
    EXPECT_EQ(TakeSent().size(), 1) << "nothing but the wish";
    const size_t lines = LinesOf(ChatTab::Global).size();
    Receive(ResJoin{{PacketCmd::ChatJoin}, 12, "join", "", "ch12"});
    EXPECT_EQ(TakeSent().at(0)["chName"].AsText(), "ch7");
    EXPECT_EQ(Chat()->GlobalCh(), 12);
    EXPECT_EQ(LinesOf(ChatTab::Global).size(), lines + 1);

    Chat()->MoveChannel(13);
    TakeSent();
    Receive(ResJoin{{PacketCmd::ChatJoin}, 13, "JOIN_FAIL", "", "", "full"});
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_ToastMsgChatting_FullChannel));
    // The refused move to 13 is over and must be forgotten. An answer for channel 12, where the
    // player already is, therefore makes him leave nothing.
    Receive(ResJoin{{PacketCmd::ChatJoin}, 12, "join", "", "ch12"});
    EXPECT_THAT(TakeSent(), IsEmpty()) << "a rejoin is no move";
    EXPECT_EQ(Chat()->GlobalCh(), 12);
}

TEST_F(ChatControllerTest, TranslatesALineAndKeepsItPlain) {
    DOduradiraConfig::Instance().translationUrl = "http://words.test";
    server.http.On("/language/translate/v2?key=only-for-test",
                   R"({"data":{"translations":[{"translatedText":"&lt;b&gt;It&#39;s &amp;lt;fine&lt;/b&gt;"}]}})");
    Say("ch7", "Na gut");
    const auto line = LinesOf(ChatTab::Global).back();
    // Without this flag the line would go on showing its original words.
    line->content.isTranslated = true;
    UserSettings::languageType.SetValue(eLanguage::Korean);
    Chat()->Translate(line);
    Step(2);
    // The answer is decoded exactly once and then loses its tags: it first becomes "<b>It's
    // &lt;fine</b>" and then "It's &lt;fine". A second decoding would turn the rest into a
    // bracket.
    EXPECT_EQ(line->content.GetText(), "It's &lt;fine");
    EXPECT_THAT(server.http.requests.back().body, HasSubstr(R"("target":"ko","source":"","format":"text"})"));
    EXPECT_THROW(GTranslateV2::ReadAnswer("no json"), std::runtime_error);

    HeardLog log(HeardLog::kOnlyErrors);
    server.http.On("/language/translate", R"({"error":"What is Brrm?"})", 400);
    Say("ch7", "Brrm");
    const auto odd = LinesOf(ChatTab::Global).back();
    odd->content.isTranslated = true;
    Chat()->Translate(odd);
    Step(2);
    // If the service refuses, the player keeps the original and gets a toast.
    EXPECT_EQ(odd->content.GetText(), "Brrm");
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_ToastMsgChat_NoTranslation));
    // The service repeats the player's word in its error, and the log has to show an ellipsis in
    // its place.
    EXPECT_THAT(log.Take(), ElementsAre(EndsWith("\n{\"error\":\"What is …?\"}"))) << "what he says is no log's matter";
}

TEST_F(ChatControllerTest, TranslatesIntoTheLanguageThatThePlayerReads) {
    const HeardLog log;
    DOduradiraConfig::Instance().translationUrl = "http://words.test";
    server.http.On("/language/translate", "{}");
    JMarketPlatform::SetCountryCode("NL");
    // The controller is removed after the country is set, so that the next one starts with it.
    Destroy(Chat()->Object());
    Step();
    const struct {
        SystemLanguage ofDevice;
        const char *chosen, *target;
    } cases[] = {{SystemLanguage::German, nullptr, "de"},
                 {SystemLanguage::Unknown, nullptr, "nl"},
                 {SystemLanguage::Unknown, "English", "en"},
                 {SystemLanguage::Unknown, "ChineseSimplified", "nl"}};
    // The language of the device decides first, and an unknown one falls back to the country, here
    // Dutch. A chosen language goes before the country, but one that cannot be matched does not.
    // The choice stays stored from one case to the next, so the cases without one have to come
    // first.
    for (const auto& [ofDevice, chosen, target] : cases) {
        device.facts.language = ofDevice;
        if (chosen) Preferences::SetString("languageType", chosen);
        Chat()->Translate(std::make_shared<MessageData>());
        Step();
        EXPECT_THAT(server.http.requests.back().body, HasSubstr(Format(R"("target":"{0}")", {target})));
    }
}

TEST(ChatTexts, CountriesHaveOneLanguage) {
    // Codes may have two or three letters, in either case and with spaces around them. Unknown or
    // empty ones give the fallback passed as the second argument.
    const std::pair<const char*, const char*> cases[] = {{"KR", "ko"}, {"usa", "en"},  {"BE", "nl"},  {"ETC", "en"},
                                                         {"", "en"},   {" fr ", "fr"}, {"JPN", "ja"}, {"X", "en"}};
    for (const auto& [country, language] : cases)
        EXPECT_EQ(ChatController::LanguageCodeFromCountry(country, "en"), language) << country;
    EXPECT_EQ(ChatController::LocaleTagFromCountry("BRA", "en"), "pt-BR");
}

TEST(ChatTexts, HistoryMayBeWrapped) {
    // Writing the object as a JSON string wraps it in quotes once, and doing it again wraps it
    // twice. All forms have to lead back to the same object, also with a byte order mark in front
    // or a zero width space behind.
    const std::string plain = R"({"text":"hi"})", once = ToJson(plain), twice = ToJson(once);
    for (const std::string& entry : {plain, once, twice, "\ufeff " + plain + "\u200b"}) {
        ChatController::ChatMessage message;
        EXPECT_TRUE(ChatController::TryToChatMessage(entry, message)) << entry;
        EXPECT_EQ(message.text, "hi");
    }
    EXPECT_EQ(ChatController::NormalizeJsonObjectString(once), plain);
    // Some of these are valid JSON, but none is an object, so each gives false and an empty text
    // instead of an exception.
    for (const char* entry : {"", " ", "[]", "\"", "\"x\"", "null"}) {
        ChatController::ChatMessage message;
        EXPECT_FALSE(ChatController::TryToChatMessage(entry, message)) << entry;
        EXPECT_EQ(ChatController::NormalizeJsonObjectString(entry), "");
    }
}

}  // namespace
