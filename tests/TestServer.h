#pragma once

#include <gtest/gtest.h>

#include "client/net/JGameServer.h"
#include "engine/formats/Json.h"
#include "tests/support/ScriptedHttp.h"

class World;

/// The game's server, played by the test: `EXPECT_EQ(server.Sent<PacketEnum::MailReceive>().umid, "b");`, then
/// `server.Answer(R"({"mailList":[]})");`. A command stays on its way until then. Make it when the services run.
class TestServer {
public:
    static constexpr char kUri[] = "http://game.test";

    explicit TestServer(World& world);

    /// The latest of this command; the test fails when there is none. Include the header of its records.
    template <PacketEnum kPacket, class Request = JGameServer::RequestOf<kPacket>> Request Sent() {
        Request request;
        EXPECT_TRUE(FromJson(BodyOfLatest(kPacket), request));
        return request;
    }
    /// To the command that Sent has just read, else to the oldest on its way. The client has heard it on return.
    void Answer(std::string json = "{}");

    ScriptedHttp http;  // its rules go before Answer

private:
    std::string BodyOfLatest(PacketEnum packet);

    World& _world;
    std::string _addressToAnswer = kUri;
};
