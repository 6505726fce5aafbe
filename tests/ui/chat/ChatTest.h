/*
 * Lets a test speak to the chat as its server: packets go in through a scripted socket, and what
 * the client sends is read back from the same place. The constructor puts the push address into
 * the config before it connects, opens the link, answers both joins and throws away what was sent
 * so far, so a test begins with nothing in TakeSent. Whatever is fed to the socket goes through
 * Hear, so its effects are there when the helper returns.
 */
#pragma once

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/chat/ChatPop.h"
#include "engine/device/ThreadPool.h"
#include "engine/formats/JsonTree.h"
#include "tests/ScreenTest.h"
#include "tests/support/ScriptedSockets.h"

/// The test is the chat's server, too. The player has uid 1 or whatever the rich player has, and sits in channel 7 and
/// in the local channel 3.
class ChatTest : public ScreenTest {
protected:
    using ChatMessage = Network::Socket::ChatMessage;
    using ResJoin = Network::Socket::ResJoin;
    static constexpr int64_t kOther = 4711;

    ChatTest() {
        DOduradiraConfig::Instance().serverItemList = {{eServerType::Local, "", "ws://push.test/of/"}};
        JGameServer::Instance()->socket->Connect();
        Open();
        Receive(ResJoin{{PacketCmd::ChatJoin}, 7, "join", "", "ch7"});
        Receive(ResJoin{{PacketCmd::ChatJoin}, 3, "join", Chat()->Rang(), "ch_en_3"});
        TakeSent();
    }

    static Ref<ChatController> Chat() { return ChatController::Instance(); }
    static const ChatController::Lines& LinesOf(ChatTab tab) { return Chat()->LinesOf(tab); }

    /// The latest attempt succeeds, and its joins have left.
    void Open(const std::function<void()>& beforeJoins = [] {}) {
        sockets.links.back()->Opened();
        Hear();
        // Runs when the client has handled the opening but before the 1.1 that lets its joins
        // leave, so a test can change something in between.
        beforeJoins();
        Advance(1.1);
    }
    void Lose() {
        sockets.links.back()->Ended();
        Hear();
    }
    template <class Packet> void Receive(const Packet& packet) {
        sockets.links.back()->Received(ToJson(packet));
        Hear();
    }
    void Say(std::string channel, std::string text, int64_t uid = kOther) {
        ChatMessage line{{PacketCmd::ChatSend, uid}, std::move(channel), std::move(text)};
        line.nick = "Wren";
        Receive(line);
    }
    void Whisper(std::string text) {
        ChatMessage line{{PacketCmd::Whisper, kOther}, "ch7", std::move(text)};
        line.nick = "Juniper";
        Receive(line);
    }
    /// What has left since the last call, without pings.
    std::vector<JsonTree> TakeSent() {
        std::vector<JsonTree> packets;
        // The exchange empties the outbox, so no packet is returned twice. It reads the newest
        // link; what an earlier link had sent is not included.
        for (const std::string& text : std::exchange(sockets.links.back()->sent, {})) {
            JsonTree packet = JsonTree::Parse(text);
            if (packet["cmd"].AsInt() != int32_t(PacketCmd::Ping)) packets.push_back(std::move(packet));
        }
        return packets;
    }

    ScriptedSockets sockets;

private:
    void Hear() {
        // A failed ASSERT leaves just this helper: the step is skipped and the test itself goes
        // on.
        ASSERT_TRUE(ThreadPool::WaitUntilIdle(10));
        Step();
    }
};
