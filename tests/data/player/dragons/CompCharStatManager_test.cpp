/*
 * Checks which dragon lines are reported to the server, and when. Changes from answers or merges
 * wait until the frame ends, when the manager works out the stats and sends the lines whose values
 * differ from those last reported. The tests script the server's reply and read the request back
 * through Reported.
 */
#include "client/data/player/dragons/CompCharStatManager.h"

#include "tests/TestServer.h"
#include "tests/data/player/Dragons.h"

struct ReportedStats : DragonTest {
    ReportedStats() {
        JGameServer::Create()->Init(TestServer::kUri);
        http.On("/dragon/updateStat", "{}");
        dragons.UpdateDragon({{.evoSetId = "ember", .level = 1}, {.evoSetId = "brook", .level = 1}}, true);
        manager = CompCharStatManager::Create();
    }

    /// The lines of which the server hears when this frame ends.
    std::string Reported() {
        http.requests.clear();
        player.Step();
        // Cleared so that a frame without a request gives an empty string, not the lines of the
        // frame before.
        report = {};
        for (const HttpRequest& request : http.requests) EXPECT_TRUE(FromJson(request.body, report));
        std::vector<std::string_view> ids;
        for (const auto& [id, values] : report.dragonStats) ids.push_back(id);
        return Join(ids, " ");
    }

    ScriptedHttp http;
    ReqDragonUpdateStat report;
    Ref<CompCharStatManager> manager;
};

TEST_F(ReportedStats, OnlyWhatHasChangedIsReportedAndOnlyOnce) {
    EXPECT_EQ(ember.TotalPower, 0);
    EXPECT_EQ(Reported(), "brook ember");
    EXPECT_EQ(Reported(), "");
    CompCharStatManager::ReflashDragonStat();
    EXPECT_EQ(Reported(), "");

    ServerSays({.evoSetId = "newer", .level = 2});
    ServerSays({.evoSetId = "brook", .level = 2});
    ServerSays({.evoSetId = "brook", .level = 3});
    EXPECT_EQ(Reported(), "brook");

    // The flag makes the next refresh send both lines though neither has changed, and it is reset
    // once that is done.
    manager->isFixed = true;
    CompCharStatManager::ReflashDragonStat();
    EXPECT_EQ(Reported(), "brook ember");
    EXPECT_FALSE(manager->isFixed);
}

TEST_F(ReportedStats, ALostReportIsMadeUpForWithTheNextOfAll) {
    http.On("/dragon/updateStat", "", 0);
    EXPECT_EQ(Reported(), "brook ember");
    for (int frame = 0; frame < 400; ++frame) player.Step();  // all attempts
    http.On("/dragon/updateStat", "{}");
    // Values from a lost report do not count as known to the server, so both lines go out again
    // though nothing has changed.
    CompCharStatManager::ReflashDragonStat();
    EXPECT_EQ(Reported(), "brook ember");
}

TEST_F(ReportedStats, ARefreshOfOneLineHidesNothingOfARefreshOfAll) {
    Reported();
    ServerSays({.evoSetId = "brook", .level = 1, .skillLv = {1}});
    // This asks for one line after brook's answer asked for all; the narrower request must not
    // replace the wider one.
    ServerSays({.evoSetId = "ember", .level = 2});
    EXPECT_EQ(Reported(), "brook ember");
}

TEST_F(ReportedStats, AnotherHoldEffectReachesAllDragons) {
    Reported();
    ServerSays({.evoSetId = "ember", .level = 1, .evolution = 3});
    EXPECT_EQ(Reported(), "brook ember");
}

TEST_F(ReportedStats, ANewDragonOfALineHasThemAtOnce) {
    Reported();
    common.Apply_Add_Count(1);  // by a merge on the field
    EXPECT_EQ(Reported(), common.evolSetId);
    EXPECT_GT(common.TotalPower, 0);
}

TEST_F(ReportedStats, ValuesAreReportedToTwoDecimals) {
    dragons.DragonTresureHaveStat = {.Dodge = 2.345678, .HitRatio = 0.125};
    Reported();
    const Stat sent = Stat::FromList(report.dragonStats.At("ember"), Stat::Zero);
    // Rounding is for the report alone; the dragon itself keeps 0.125.
    EXPECT_EQ(sent.Dodge, 2.35);
    EXPECT_EQ(sent.HitRatio, 0.13);
    EXPECT_EQ(ember.TotalStat.HitRatio, 0.125);
}
