/*
 * Plays the server: finds the client's latest request to a command's address, remembers that
 * address, and answers there.
 */
#include "tests/TestServer.h"

#include "client/net/ContentsPacketUtil.h"
#include "engine/World.h"

TestServer::TestServer(World& world) : _world(world) {
    JGameServer::Instance()->Init(kUri);
    http.LeaveOpen(kUri);
}

std::string TestServer::BodyOfLatest(PacketEnum packet) {
    _addressToAnswer = kUri + ("/" + std::string(ContentsPacketUtil::GetCommand(packet)));
    // From the back, because the newest request counts.
    for (auto request = http.requests.rbegin(); request != http.requests.rend(); ++request) {
        if (request->url == _addressToAnswer) return request->body;
    }
    ADD_FAILURE() << "nothing was sent to " << _addressToAnswer;
    return {};
}

void TestServer::Answer(std::string json) {
    // Falls back to the bare address, so an answer without a new Sent is not tied to the last
    // command.
    const std::string address = std::exchange(_addressToAnswer, kUri);
    EXPECT_TRUE(http.AnswerOpen(address, {std::move(json)})) << "nothing is on its way to " << address;
    _world.Step(0.02);
}
