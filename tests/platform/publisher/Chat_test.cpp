/*
 * Checks the chat calls, the events that arrive without a call, and the records that both carry.
 * SdkChat compares each call's text with the expected one, feeds back an answer and reads what the
 * listener notes; events go through its Push() and are matched to handlers by uniqueKey.
 * LocalSdkChat plays a whole conversation against the local SDK, where the order of connecting,
 * creating and leaving a channel decides what succeeds. UnplayedSdkChat only puts load on the
 * handler registry from two threads.
 */
#include "client/platform/publisher/sdk/Chat.h"

#include <thread>

#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/SdkRecords.h"
#include "tests/platform/publisher/SdkTest.h"
#include "tests/support/HeardLog.h"

namespace orlix {
namespace {

using namespace testing;
using LocalSdkChat = LocalSdkTest;
using UnplayedSdkChat = WorldTest;  // no native layer hears the calls

/// A record as the text in which it crosses.
std::string Quoted(const std::string& json) { return JsonTree(json).ToString(); }

class SdkChat : public SdkTest {
protected:
    /// What is heard of an answer that no call has asked for.
    std::string Push(const std::string& method, const std::string& keys) {
        // There is no handler number in this text, so the receiver can be found only by the method
        // and the uniqueKey within keys. The caller passes keys as raw JSON members without a
        // leading comma.
        sdk.later.push_back(R"({"class":"Chat","resultAPI":{},"method":")" + method + "\"," + keys + "}");
        Step();
        return ear.Take();
    }
};

TEST_F(SdkChat, ConnectionAndMembers) {
    // The id 9000000000 does not fit 32 bits, so it comes back unchanged only if ids are read with
    // 64.
    const std::string blocked = R"([{"playerId":9000000000,"blockedTime":"T","blockedTimeMillis":1}])";
    // A row holds the action, the call that it must send, the answer it gets and what the listener
    // then notes. Entries of channelIds are passed on as their JSON text, so the string a keeps
    // its quotes. The first argument of connect must not show up in the call.
    Check({
        {[&] { Chat::connect("not sent", Listener()); }, "Chat.connect", "{}", "ok"},
        {[&] { Chat::reconnect(Listener()); }, "Chat.reconnect", R"({"channelIds":["a"]})", R"(ok ["\"a\""] [])"},
        {[&] { Chat::disconnect(Listener()); }, "Chat.disconnect", "{}", "ok"},
        {[] { EXPECT_FALSE(Chat::isConnected()); }, "Chat.isConnected"},
        {[&] { Chat::getBlockMembers(Listener()); }, "Chat.getBlockMembers", R"({"blockMembers":)" + blocked + "}",
         "ok " + blocked},
        {[&] { Chat::blockMember(7, Listener()); }, R"(Chat.blockMember {"blockPlayerId":7})", "{}", "ok"},
        {[&] { Chat::unblockMember(7, Listener()); }, R"(Chat.unblockMember {"blockPlayerId":7})", "{}", "ok"},
        {[&] { Chat::reportMessage({"c", "m", 7, ReasonType::SPAM, "D"}, Listener()); },
         R"(Chat.reportMessage {"params":)" +
             Quoted(
                 R"({"channelId":"c","messageId":"m","reporteePlayerId":7,"reasonType":"SPAM","reasonDetail":"D"})") +
             "}",
         "{}", "ok"},
        {[&] { Chat::translate({"M"}, Listener()); },
         R"(Chat.translate {"params":)" + Quoted(R"({"message":"M","sourceLanguage":"auto","targetLanguage":null})") +
             "}",
         R"({"translations":{"ko":"K"}})", R"(ok {"translations":{"ko":"K"}})"},
    });
}

TEST_F(SdkChat, Channels) {
    // The type is raw JSON because the template serves both sides: the SDK sends a name, while the
    // listener's text shows a number.
    const auto channelOf = [](const std::string& type) {
        return R"({"channelId":"c","type":)" + type + R"(,"owner":"O","channelName":"N","memberCount":1,)" +
               R"("maxMemberCount":2,"regTime":"T","regTimeMillis":3,"chatHistoryAllowed":true})";
    };
    // The text in whole leaves its brace open, so that each row can append further keys; params
    // closes the object in turn.
    const std::string json = channelOf(R"("PUBLIC")"), whole = R"( {"channel":)" + Quoted(json);
    const std::string members = R"([{"playerId":1,"connectedTime":"T","connectedTimeMillis":2}])";
    const std::string page = R"({"size":1,"currentPage":2,"totalElements":3,"totalPages":4})";
    // Built from the same JSON that the rows expect, so a field lost on the way in or out would
    // show in each call made through this channel.
    const auto channel = FromSdk<Channel>(JsonTree::Parse(json));
    const auto params = [](const std::string& record) { return R"("params":)" + Quoted(record) + "}"; };
    // Names of enums must match in case: "PUBLIC" is heard as 2 but "public" as 0, and "Like" as 1
    // but "like" as 0. Without parameters getChannels sends none at all, while a default
    // GetChannelsParams sends all its fields, with a page size of 10. What an answer leaves out is
    // heard as null, false, or an empty text or list.
    Check({
        {[&] { Chat::createChannel({"c", "P", "N", 2, ChannelType::ONE_ON_ONE, true, 7}, Listener()); },
         "Chat.createChannel {" + params(R"({"channelId":"c","password":"P","channelName":"N","maxMemberCount":2,)"
                                         R"("type":"ONE_ON_ONE","chatHistoryAllowed":true,"otherPlayerId":7})"),
         "{}", "ok"},
        {[&] { Chat::enterChannel({"c", "P"}, Listener()); },
         "Chat.enterChannel {" + params(R"({"channelId":"c","password":"P"})"), "{}", "ok"},
        {[&] { Chat::exitChannel("c", Listener()); }, R"(Chat.exitChannel {"channelId":"c"})", "{}", "ok"},
        {[&] { Chat::deleteChannel("c", Listener()); }, R"(Chat.deleteChannel {"channelId":"c"})", "{}", "ok"},
        {[&] { Chat::getChannels(std::nullopt, Listener()); }, "Chat.getChannels", "{}", "ok [] null"},
        {[&] { Chat::getChannels(GetChannelsParams(), Listener()); },
         "Chat.getChannels {" + params(R"({"type":"NONE","channelId":"","channelName":"","sort":"None",)"
                                       R"("pageOrder":"","pageSize":10,"pageNumber":1})"),
         R"({"channels":[)" + json + R"(],"channelPage":)" + page + "}", "ok [" + channelOf("2") + "] " + page},
        {[&] { Chat::getChannelsByUser(Listener()); }, "Chat.getChannelsByUser",
         R"({"channels":[)" + channelOf(R"("public")") + "]}", "ok [" + channelOf("0") + "]"},
        {[&] { Chat::getChannelInfo("c", Listener()); }, R"(Chat.getChannelInfo {"channelId":"c"})",
         R"({"channel":)" + json + R"(,"members":)" + members + "}", "ok " + channelOf("2") + " " + members},
        {[&] { Chat::getChannelMembers("c", Listener()); }, R"(Chat.getChannelMembers {"channelId":"c"})",
         R"({"members":)" + members + "}", "ok " + members},
        {[&] { channel.query({1, 2, "m", "O"}, Listener()); },
         "Chat.ChannelMessageListQuery" + whole + "," +
             params(R"({"prevSize":1,"nextSize":2,"messageId":"m","order":"O"})"),
         R"({"response":{"hasNext":true,"nextMessageId":"n"}})",
         R"(ok {"hasNext":true,"nextMessageId":"n","hasPrev":false,"prevMessageId":"","content":[]})"},
        {[&] { channel.setTranslationEnabled(true, Listener()); },
         "Chat.ChannelSetTranslationEnabled" + whole + R"(,"isEnabled":true})", "{}", "ok"},
        {[&] { channel.addReaction("m", ReactionType::Like, Listener()); },
         "Chat.ChannelAddReaction" + whole + R"(,"messageId":"m","type":"Like"})", R"({"type":"Like"})", "ok 1"},
        {[&] { channel.removeReaction("m", ReactionType::Like, Listener()); },
         "Chat.ChannelRemoveReaction" + whole + R"(,"messageId":"m","type":"Like"})", R"({"type":"like"})", "ok 0"},
    });
}

TEST_F(SdkChat, ASenderGetsBackWhatHeHasSentOnce) {
    Chat::sendMessage(ChannelSendMessageParams{"c", "M"});
    EXPECT_THAT(sdk.TakeCalls(),
                ElementsAre(R"(Chat.sendMessageWithChannelSendMessageParams {"params":)" +
                            Quoted(R"({"channelId":"c","message":"M","extraData":"","replyMessageId":""})") + "}"));

    // With a listener the message carries a random-looking key of 32 hex digits instead of a
    // handler number, and the answer has to repeat it.
    Chat::sendMessage(DirectSendMessageParams{7, "M", "E"}, Listener());
    const JsonTree call = JsonTree::Parse(sdk.sent.back());
    const std::string params = R"({"toPlayerId":7,"message":"M","extraData":"E"})";
    EXPECT_EQ(call["params"].AsText(), params);
    EXPECT_FALSE(call.Has("handler"));
    EXPECT_THAT(call["uniqueKey"].AsText(), MatchesRegex("[0-9a-f]{32}"));

    const std::string key = R"("uniqueKey":)" + call["uniqueKey"].ToString();
    // The first two answers have the right key, but the wrong method or an event name, and must
    // leave the listener waiting. The third fits: it brings no message, so the one heard is what
    // was kept when sending. The fourth finds the listener used up.
    EXPECT_EQ(Push("sendMessageWithChannelSendMessageParams", key), "");
    EXPECT_EQ(Push("sendMessageWithDirectSendMessageParams", key + R"(,"event":"onDirectMessage")"), "");
    EXPECT_EQ(Push("sendMessageWithDirectSendMessageParams", key), "ok " + params);
    EXPECT_EQ(Push("sendMessageWithDirectSendMessageParams", key), "");
}

TEST_F(SdkChat, EachEventReachesItsOwnCallback) {
    std::string callback;
    // Wraps a listener so that it also notes which slot was called. Args are deduced from the
    // slot, which lets one helper fill callbacks of different signatures.
    const auto named = [&]<class... Args>(const char* name, Callback<Args...>& slot) {
        const Callback<Args...> listener = Listener();
        slot = {&ear, [&callback, name, listener](Args... args) { callback = name, listener(args...); }};
    };
    ConnectionHandler connection;
    ChannelHandler channel;
    UserHandler user;
    named("connected", connection.OnConnected), named("started", connection.OnReconnectStarted);
    named("again", connection.OnReconnected), named("gone", connection.OnDisconnected);
    named("entered", channel.OnEnteredMember), named("exited", channel.OnExitedMember);
    named("deleted", channel.OnDeletedChannel), named("notice", channel.OnNoticeMessage);
    named("message", channel.OnChannelMessage), named("added", channel.OnAddReaction);
    named("removed", channel.OnRemoveReaction), named("whisper", user.OnDirectMessage);
    named("personal", user.OnNoticeMessage);
    Chat::addConnectionHandler("k", connection);
    Chat::addChannelHandler("k", channel);
    Chat::addUserHandler("k", user);
    // These two handlers hold a single callback that is not wrapped by named, so their rows below
    // expect an empty callback name.
    Chat::addDirectMessageHandler("k", {Listener()});
    Chat::addCustomDataHandler("k", {Listener()});

    // The keys begin with a comma because they are appended to the event's name. Each text in
    // heard is only searched for, so an empty one accepts anything and the callback column does
    // the checking. The row with onDirectMessage under Channel expects no callback, as that event
    // belongs to other kinds. The unknown reaction "Love" is heard as 0.
    const struct {
        std::string kind, event, keys, callback, heard;
    } cases[] = {
        {"Connection", "onConnected", "", "connected", ""},
        {"Connection", "onReconnectStarted", "", "started", ""},
        {"Connection", "onReconnected", R"(,"failChannelIds":[1])", "again", R"(ok [] ["1"])"},
        {"Connection", "onDisconnected", "", "gone", ""},
        {"Channel", "onEnteredMember", R"(,"member":{"playerId":7})", "entered", R"("playerId":7)"},
        {"Channel", "onExitedMember", R"(,"member":{"playerId":7})", "exited", R"("playerId":7)"},
        {"Channel", "onDeletedChannel", R"(,"channel":{"channelId":"c"})", "deleted", R"("channelId":"c")"},
        {"Channel", "onNoticeMessage", R"(,"message":{"from":"F"})", "notice", R"("from":"F")"},
        {"Channel", "onChannelMessage", R"(,"message":{"from":7,"to":"c"})", "message", R"("to":"c")"},
        {"Channel", "onAddReaction", R"(,"reaction":{"type":"Like"})", "added", R"("reactionType":1)"},
        {"Channel", "onRemoveReaction", R"(,"reaction":{"type":"Love"})", "removed", R"("reactionType":0)"},
        {"Channel", "onDirectMessage", "", "", ""},
        {"User", "onDirectMessage", R"(,"message":{"to":7})", "whisper", R"("to":7)"},
        {"User", "onNoticeMessage", R"(,"message":{"from":"F"})", "personal", R"("from":"F")"},
        {"DirectMessage", "onDirectMessage", R"(,"message":{"to":7})", "", R"("to":7)"},
        {"CustomData", "onCustomData", R"(,"data":"D")", "", R"("D")"},
    };
    for (const auto& each : cases) {
        // All five kinds are registered under the same key "k", so this also shows that their keys
        // do not collide.
        const std::string keys = R"("uniqueKey":"k","event":")" + each.event + '"' + each.keys;
        EXPECT_THAT(Push("add" + each.kind + "Listener", keys), HasSubstr(each.heard)) << each.event;
        // The exchange clears the name, or a row that calls nothing could pass with the name left
        // by the row before.
        EXPECT_EQ(std::exchange(callback, ""), each.callback) << each.event;
    }

    // Drops the calls made by the add functions, so that the list below holds the removals alone.
    sdk.TakeCalls();
    for (const auto remove : {Chat::removeConnectionHandler, Chat::removeChannelHandler, Chat::removeUserHandler,
                              Chat::removeDirectMessageHandler, Chat::removeCustomDataHandler})
        remove("k");
    EXPECT_THAT(sdk.TakeCalls(), ElementsAre(R"(Chat.removeConnectionListener {"uniqueKey":"k"})",
                                             R"(Chat.removeChannelListener {"uniqueKey":"k"})",
                                             R"(Chat.removeUserListener {"uniqueKey":"k"})",
                                             R"(Chat.removeDirectMessageListener {"uniqueKey":"k"})",
                                             R"(Chat.removeCustomDataHandler {"uniqueKey":"k"})"));
}

TEST_F(SdkChat, AHandlerIsReplacedAndRemovedByItsKey) {
    HeardLog log;
    const std::string event = R"("event":"onCustomData","data":"D")", keyed = event + R"(,"uniqueKey":"k")";
    Chat::addCustomDataHandler("k", {[] { ADD_FAILURE(); }});
    // This handler removes itself while it runs, so it has to outlive its own entry in the
    // registry.
    Chat::addCustomDataHandler("k", {{&ear, [] { Chat::removeCustomDataHandler("k"); }}});
    // Without a key the event only logs a line. The first keyed event runs the second handler,
    // which removes itself, so the next event and the removal after it find nothing and log that.
    // The last removal is not sent: three calls go out, two to add and one to remove.
    Push("addCustomDataListener", event);
    Push("addCustomDataListener", keyed);
    Push("addCustomDataListener", keyed);
    Chat::removeCustomDataHandler("k");

    EXPECT_THAT(sdk.TakeCalls(), ElementsAre(R"(Chat.addCustomDataListener {"uniqueKey":"k"})", StartsWith("Chat.add"),
                                             StartsWith("Chat.remove")));
    EXPECT_THAT(log.Take(), ElementsAre(EndsWith("handleEventForCustomDataHandler uniqueKey is null."),
                                        EndsWith("handleEventForCustomDataHandler customDataHandler not exist"),
                                        EndsWith("removeCustomDataHandler uniqueKey not exist. k")));
}

// A removal that finds no handler logs a line. The log can stay empty over 3000 rounds on each
// thread only if neither loses the other's entry, although they use different keys.
TEST_F(UnplayedSdkChat, HandlersComeAndGoOnAnyThread) {
    HeardLog log;
    const auto comeAndGo = [](const char* key) {
        for (int32_t i = 0; i < 3000; ++i) {
            Chat::addCustomDataHandler(key, {});
            Chat::removeCustomDataHandler(key);
        }
    };
    std::jthread other(comeAndGo, "other");
    comeAndGo("own");
    // Without this the other thread could still be logging when the log is read, since a jthread
    // joins by itself only at the end of its scope.
    other.join();
    EXPECT_THAT(log.Take(), IsEmpty()) << "each has found its handler";
}

TEST(SdkChatRecords, PassOverWhatTheyDoNotKnow) {
    // Reads a record and writes it back, so the result shows which entries survived and which
    // fields were filled with defaults.
    const auto rewritten = [](const std::string& json) {
        return ToSdk(FromSdk<ChannelMessageListQueryResponse>(JsonTree::Parse(json))).ToString();
    };
    EXPECT_THAT(rewritten("{}"), EndsWith(R"("prevMessageId":"","content":null})"));
    EXPECT_THAT(rewritten(R"({"content":[{}]})"), EndsWith(R"("replyExtraData":""}]})"));
    // A bad entry costs only itself: the text "2" and the null drop out while 1 and 3 stay. "Love"
    // is not a known reaction, and "None" has a number where a list belongs, so both vanish whole.
    EXPECT_THAT(
        rewritten(R"({"content":[{"mentionedPlayerIds":[1,"2"],"reactions":{"Like":[3,null],"Love":[4],"None":5}}]})"),
        EndsWith(R"("mentionedPlayerIds":[1],"reactions":{"Like":[3]}}]})"));
    EXPECT_THAT(DebugText(EnterChannelParams{"c", "sesame"}), Not(HasSubstr("sesame")));
}

TEST_F(LocalSdkChat, EchoesAndKeepsWhatIsSaidInAChannel) {
    const auto say = [&](const char* text) {
        Chat::sendMessage(ChannelSendMessageParams{"c", text}, Listener());
        return Heard();
    };
    // Nothing is connected yet, so this fails, and it uses up no message id: the three messages
    // sent later are numbered from 1.
    EXPECT_THAT(say("unheard"), StartsWith("-5/"));
    // Both callbacks write into the same ear as the answers, so an echo shows up as a second line
    // after the ok.
    Chat::addChannelHandler("k", {.OnExitedMember = Listener(), .OnChannelMessage = Listener()});
    Chat::connect({});
    Chat::createChannel({.channelId = "c", .password = "P", .chatHistoryAllowed = true}, {});
    for (const char* text : {"one", "two", "three"}) EXPECT_THAT(say(text), ContainsRegex("^ok .*\n.*\"to\":\"c\""));

    const Channel channel{"c"};
    // The id "3" belongs to "three". A query for 2 earlier messages then returns "two" and "three"
    // with the reaction, and names "1" as the one that is left before them.
    channel.addReaction("3", ReactionType::Like, {});
    channel.query({.prevSize = 2}, Listener());
    EXPECT_THAT(Heard(), ContainsRegex(R"("hasPrev":true,"prevMessageId":"1".*two.*three.*Like)"));
    Chat::getChannels(GetChannelsParams(), Listener());
    EXPECT_THAT(Heard(), ContainsRegex(R"("channelId":"c".*"totalElements":1,"totalPages":1)"));

    // Both calls are heard together: the ok of leaving, the event about the member who left, and
    // the refusal of the wrong password. Because entering has failed, the next message is refused
    // as well.
    Chat::exitChannel("c", Listener());
    Chat::enterChannel({"c", "wrong"}, Listener());
    EXPECT_THAT(Heard(), ContainsRegex("^ok\n.\"channelId\":\"c\".*\n-1/"));
    EXPECT_THAT(say("outside"), StartsWith("-1/"));
}

}  // namespace
}  // namespace orlix
