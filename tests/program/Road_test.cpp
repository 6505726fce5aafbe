// The road of road.drive, with trouble at its stations.

#include <thread>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/MailCommands.h"
#include "engine/content/Content.h"
#include "engine/draw/Memo.h"
#include "engine/drive/Drive.h"
#include "engine/drive/Frames.h"
#include "engine/drive/Shown.h"
#include "tests/OnlineTest.h"
#include "tests/support/Allocations.h"
#include "tests/support/HeardLog.h"

namespace {

enum class Station { Question, Title, Valley, Shop, Purchase, Post, Gems, Attack, End };
NAMES(Station, Question, Title, Valley, Shop, Purchase, Post, Gems, Attack, End);
using enum Station;

constexpr char kWindowButton[] = "buttons/confirmButton";
constexpr char kGemsPlus[] = "money/compGUIHUDItemList[1]/addButton";

/// The lines of a station, without its pictures.
std::vector<std::string> LinesOf(Station station) {
    const std::string road = Files::ReadText(Content::InProject("tests/program/road.drive")).value();
    std::vector<std::string> lines;
    for (const std::string_view line : Split(Split(road, "\n\n").at(size_t(station) + 1), "\n")) {
        if (!line.starts_with("#") && !line.starts_with("picture")) lines.emplace_back(line);
    }
    return lines;
}

class Road : public OnlineTest {
protected:
    Road() {
        StartClient();
        TellClientTheAddress();
    }

    /// From where the player is, up to the beginning of that station.
    void WalkTo(Station goal, std::string_view afterEachLine = {}) {
        for (; _next < goal; _next = Station(int(_next) + 1)) {
            if (_next == Attack) AwaitLink(), Order("attack");
            for (const std::string& line : LinesOf(_next)) {
                Do(line);
                if (!IsShown("StoreSheet")) Do(afterEachLine);  // under which the game holds input
            }
            if (_next == Valley) AwaitStage();
        }
    }

    /// Only what he does first there, whatever comes of it.
    void Begin(Station station) {
        WalkTo(station);
        for (const std::string& line : LinesOf(station)) {
            if (line.starts_with("click")) return void(Do(line));
            if (line == "wait no message") Do(line);
        }
    }

    void AwaitInput() { Do("wait no blockUI\nwait no WaitingGo"); }

    /// Waits for the message window, and gives its text.
    std::string AwaitWindow() {
        Do(std::string("wait within 300 ") + kWindowButton + "\nadvance 1");
        return Do("tree jPopWindow");
    }

    /// From the title or its logos to the main scene, as a player would, who says yes to everything.
    void StartAgain() {
        for (int turn = 0; turn < 1000 && Scene::Name() != "GameMain"; ++turn) {
            for (const char* button : {kWindowButton, "downloadButton", "tapToStartButton"}) {
                if (!AllShownAt(button).empty()) TryToClick(button);
            }
            Do("advance 0.2");
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        Do("expect scene GameMain");
        AwaitMainScene();
        AwaitStage();
        AwaitInput();
    }

    /// He has the gems of a beginner, and those of one pouch if he has paid for it: no more and no fewer.
    void ExpectGems(bool hasPaid) {
        Ask<PacketEnum::MailReceive>({.isAll = true});
        const BigInt gems = hasPaid ? 200 : 100;
        EXPECT_EQ(MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(AssetId::Asset_Gem), gems);
        EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), gems);
        AwaitInput();
        Do(std::string("click ") + kGemsPlus + "\nwait tapGroup");  // so nothing holds his input
    }

private:
    void TryToClick(const std::string& button) {
        try {
            Do("click " + button);
        } catch (const DriveError&) {  // it is covered, or on its way in or out
        }
    }

    Station _next = Question;
};

struct RoadAt : Road, testing::WithParamInterface<Station> {};

TEST_P(RoadAt, AServerThatIsGoneEndsInAWindowAndLosesNothing) {
    const HeardLog failures;
    WalkTo(GetParam());
    server.reset();
    Begin(GetParam());
    AwaitWindow();

    RestartServer();
    Do(std::string("click ") + kWindowButton + "\nwait scene EmptyScene");
    StartAgain();
    ExpectGems(GetParam() >= Purchase);
}

TEST_P(RoadAt, AResetInTheMiddleLosesNothing) {
    Begin(GetParam());
    Reset();
    StartAgain();
    ExpectGems(GetParam() >= Purchase);
}

INSTANTIATE_TEST_SUITE_P(Road, RoadAt, testing::Values(Question, Title, Valley, Purchase, Post, Gems),
                         [](const auto& station) { return std::string(NameOf(station.param)); });

TEST_F(Road, NeitherPausesNorLowMemoryLeadAstray) { WalkTo(End, "lowmemory\nbackground 0.01\nwait no blockUI"); }

TEST_F(Road, AfterAnHourInTheBackgroundItStartsAnewAndHasLostNothing) {
    WalkTo(Post);
    Do("background 3600\nadvance 1");
    StartAgain();
    ExpectGems(true);
}

TEST_F(Road, AServerWithAnotherKeyLetsNobodyIn) {
    WalkTo(Valley);
    {
        Secrets others{"hmacKey = another\norlixCertKey = another"};
        const Replacement<Secrets> asSecrets(others);
        RestartServer();
    }
    Begin(Valley);
    EXPECT_THAT(AwaitWindow(), testing::HasSubstr(Text("Str_ErrorString_406")));
    EXPECT_THAT(server->GetRealm().Uids(), testing::IsEmpty());
}

TEST_F(Road, ANewDayBringsTheDailyGiftBack) {
    const std::string openSpins = std::string("click ") + kGemsPlus + "\nadvance 1\nclick tab[0]\nadvance 1\n";
    WalkTo(Shop);
    Do(openSpins + "click itemPrototype[0]/onBuyBtn\nwait itemPrototype[0]/nameText.text = Handful of Spins");
    AwaitInput();
    Do("back");

    Do("background 71900\nadvance 1");  // from noon to shortly before 08:00
    StartAgain();
    Do("advance 120");
    // The new day is asked for beside the queue, so no input waits for its answer.
    StepUntil([] { return MyPlayerData().Get<SubPlayerData_Shop>().HasFreeItem(eProductCategory::key); });
    AwaitInput();
    Do(openSpins + "expect itemPrototype[0]/nameText.text = Morning Spins");
}

TEST_F(Road, ADiskThatIsFullDuringTheDownloadEndsInAWindow) {
    const HeardLog failures;
    WalkTo(Title);
    device.disk.freeBytes = 1'000'000;
    Begin(Title);
    AwaitWindow();

    device.disk.freeBytes = INT64_MAX;
    StartAgain();
    ExpectGems(false);
}

TEST_F(Road, ADiskThatIsFullDuringThePurchaseTakesNoMoneyForNothing) {
    const HeardLog failures;
    WalkTo(Purchase);
    device.disk.freeBytes = 0;
    Begin(Purchase);
    Do("wait message.text = " + Text(StringId::Str_FailBuyProduction_UnknownExcuse));
    EXPECT_THAT(Kept().mails, testing::IsEmpty());

    device.disk.freeBytes = INT64_MAX;
    Reset();
    StartAgain();
    ExpectGems(false);
}

TEST_F(Road, AnHourOfPlayLeavesMemoryWhereItWas) {
    WalkTo(End);
    const auto play = [&](int minutes) {
        for (int minute = 0; minute < minutes; minute += 5) {
            Order("mail 10002 5");
            AwaitInput();
            Do(std::string("click ") + kGemsPlus + "\nadvance 0.5\nclick tab[2]\nclick tab[0]");
            Do("click postButton\nwait receiveButton\nadvance 0.5\nclick receiveButton\nwait no receiveButton");
            AwaitInput();
            Do("back\nadvance 0.5\nback");
            for (int second = 0; second < 300; ++second) {
                ScriptedFrames::Next(world, 1);
                std::this_thread::sleep_for(std::chrono::milliseconds(1));  // for the server
            }
        }
    };
    // Without the measures of texts, which are swept only every few thousand: the gold's counter has a new one often.
    // The least of some moments, since a request may be on its way.
    const auto bytesInUse = [&] {
        size_t least = SIZE_MAX;
        for (int moment = 0; moment < 20; ++moment) {
            detail::ForgetMemos();
            Do("advance 0.2");
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            least = std::min(least, HeapBytes());
        }
        return double(least);
    };
    play(15);
    const double before = bytesInUse();
    const auto objects = CountObjects();
    play(60);
    EXPECT_LT(bytesInUse() - before, 128'000) << "more than the caches of pictures come and go";
    const auto later = CountObjects();  // what is made at its first need stays
    EXPECT_LT(later.first, objects.first + 30);
    EXPECT_LT(later.second, objects.second + 30);
}

}  // namespace
