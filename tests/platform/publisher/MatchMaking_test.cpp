/*
 * Checks what the matchmaking service sends, hears and remembers. The scripted tests hand each
 * call to Check, which compares the JSON that has crossed, answers it, steps a frame and compares
 * what the listener heard. A plain test converts the record from JSON and back without a native
 * layer. The local test follows a request and a group from creation to removal, with the state
 * kept by the local layer between calls.
 */
#include "client/platform/publisher/sdk/MatchMaking.h"

#include "client/platform/publisher/sdk/SdkRecords.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using namespace testing;
using MatchMakingService = SdkTest;
using LocalMatchMaking = LocalSdkTest;

// Both sides are compared as text, so the keys below must stand in the order in which the records
// are written, not just have the right values.
TEST_F(MatchMakingService, CallsAndAnswers) {
    // The object is left open, without its last brace, so that each use can end it differently.
    // The player id 9000000000 does not fit in 32 bits, so a narrowing on the way would show.
    const std::string data =
        R"({"requestPlayerId":9000000000,"requestGameIndex":1,"requestMatchId":2,"requestStatus":"S",)"
        R"("requestTimeUtc":"T","requestPoint":3,"requestExtraData":"E","matchingStatus":"M","matchingId":"I",)"
        R"("matchingType":"Y","matchingPlayerInfoList":[{"playerId":4,"point":5,"extraData":"X"}])";
    const std::string group =
        R"({"groupCode":"G","ownerPlayerId":1,"memberInfoList":[{"playerId":1,"ready":true,"point":2,"extraData":"E"}],)"
        R"("requestGameIndex":3,"requestMatchId":4,"requestStatus":"S","requestTimeUtc":"T","matchingStatus":"M",)"
        R"("matchingId":"I","matchingType":"Y","matchingTeamInfoList":[{"teamIndex":0,"playerInfos":[]}]})";
    // The two braces end the data and the answer around it. The answer has no team list, yet the
    // listener's record is written with both lists, so an empty one is added to the expected text.
    const auto ofOne = [&](std::function<void()> call, const std::string& sent) {
        return Case{call, "MatchMaking." + sent, R"({"matchMakingData":)" + data + "}}",
                    "ok " + data + R"(,"matchingTeamInfoList":[]})"};
    };
    // The group has all its keys in the answer, so the same text must come back unchanged.
    const auto ofGroup = [&](std::function<void()> call, const std::string& sent) {
        return Case{call, "MatchMaking." + sent, R"({"matchMakingGroupData":)" + group + "}", "ok " + group};
    };
    Check({
        ofOne([&] { MatchMaking::requestMatchMaking(1, 2, "E", Listener()); },
              R"(requestMatchMaking {"matchId":1,"point":2,"extraData":"E"})"),
        ofOne([&] { MatchMaking::getRequestingStatus(1, Listener()); }, R"(getRequestingStatus {"matchId":1})"),
        {[&] { MatchMaking::deleteRequesting(1, Listener()); }, R"(MatchMaking.deleteRequesting {"matchId":1})", "{}",
         "ok"},
        {[&] { MatchMaking::leaveGroup(1, Listener()); }, R"(MatchMaking.leaveGroup {"matchId":1})", "{}", "ok"},
        ofGroup([&] { MatchMaking::createGroup(1, 2, "E", Listener()); },
                R"(createGroup {"matchId":1,"point":2,"extraData":"E"})"),
        ofGroup([&] { MatchMaking::joinGroup(1, "G", 2, "E", Listener()); },
                R"(joinGroup {"matchId":1,"groupCode":"G","point":2,"extraData":"E"})"),
        ofGroup([&] { MatchMaking::kickGroupUser(1, 9'000'000'000, Listener()); },
                R"(kickGroupUser {"matchId":1,"targetPlayerId":9000000000})"),
        ofGroup([&] { MatchMaking::getGroupInfoByUser(1, Listener()); }, R"(getGroupInfoByUser {"matchId":1})"),
        ofGroup([&] { MatchMaking::getGroupInfoByGroupCode("G", Listener()); },
                R"(getGroupInfoByGroupCode {"groupCode":"G"})"),
        ofGroup([&] { MatchMaking::updateGroupUser(1, true, 2, "E", Listener()); },
                R"(updateGroupUser {"matchId":1,"ready":true,"point":2,"extraData":"E"})"),
        ofGroup([&] { MatchMaking::requestGroupMatching(1, Listener()); }, R"(requestGroupMatching {"matchId":1})"),
        ofGroup([&] { MatchMaking::deleteGroupMatching(1, Listener()); }, R"(deleteGroupMatching {"matchId":1})"),
    });
}

// The player list decides by being there, even when it is empty: with it the teams are dropped,
// and without it they are kept. An empty list is not written, so teams beside an empty player list
// leave neither.
TEST(MatchMakingData, HasPlayersOrTeamsAndIsWrittenSo) {
    const std::pair<const char*, const char*> cases[] = {
        {"null", "}"},
        {R"({"matchingTeamInfoList":[{}]})", R"(,"matchingTeamInfoList":[{"teamIndex":-1}]})"},
        {R"({"matchingTeamInfoList":[{}],"matchingPlayerInfoList":[]})", "}"},
        {R"({"matchingTeamInfoList":[{}],"matchingPlayerInfoList":[{}]})",
         R"(,"matchingPlayerInfoList":[{"playerId":0,"point":0,"extraData":""}]})"}};
    for (const auto& [json, lists] : cases) {
        // The expected end starts at matchingType, the last key before the lists, so a list too
        // many would fail as well as one missing.
        EXPECT_THAT(ToSdk(FromSdk<MatchMaking::MatchMakingData>(JsonTree::Parse(json))).ToString(),
                    EndsWith(R"("matchingType":"unknown")" + std::string(lists)));
    }
}

// Calls with an empty listener write nothing down, so each Heard holds just the answer under test.
TEST_F(LocalMatchMaking, RemembersARequestAndAGroupUntilTheyAreGivenUp) {
    MatchMaking::requestMatchMaking(1, 50, "", {});
    MatchMaking::getRequestingStatus(1, Listener());
    EXPECT_THAT(Heard(), AllOf(HasSubstr(R"("requestPoint":50)"), HasSubstr("matchingInProgress")));
    // The first deletion finds the request, the second finds nothing and gets error -8.
    for (const char* result : {"ok", "-8/"}) {
        MatchMaking::deleteRequesting(1, Listener());
        EXPECT_THAT(Heard(), StartsWith(result));
    }

    MatchMaking::createGroup(1, 50, "", {});
    MatchMaking::updateGroupUser(1, true, 60, "", {});
    MatchMaking::requestGroupMatching(1, {});
    // The code is the one that the local layer gives to the group created above; a group created
    // earlier in this test could change it.
    MatchMaking::getGroupInfoByGroupCode("group1", Listener());
    EXPECT_THAT(Heard(), AllOf(HasSubstr(R"("ready":true,"point":60)"), HasSubstr("matchingInProgress")));
    MatchMaking::leaveGroup(1, {});
    MatchMaking::getGroupInfoByUser(1, Listener());
    EXPECT_THAT(Heard(), StartsWith("-8/"));
}

}  // namespace
