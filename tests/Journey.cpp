/*
 * Plays the client against the local server as a player would, by taps, swipes and waiting. The
 * helpers end in Do, which runs the script and then, if input is free, lets the Mirror compare the
 * client's data with the server's realm. TearDown compares twice more, for what the last answer
 * has left. TEST_SCREEN chooses the screen's shape, or with "all" takes the pictures in several
 * shapes and looks for cut words after each script.
 */
#include "tests/Journey.h"

#include <cstdio>
#include <cstdlib>
#include <set>

#include <fmt/core.h>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/ContentsPacketUtil.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/MailCommands.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/platform/publisher/sdk/AuthV4.h"
#include "client/platform/publisher/sdk/Configuration.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "engine/canvas/MeantSo.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Frames.h"
#include "engine/drive/Inspection.h"
#include "engine/input/Screen.h"
#include "engine/view/Camera.h"
#include "localserver/host/Faults.h"
#include "localserver/host/GameServer.h"

/// For a look at the screens in another shape: see tests/README.md.
static std::string_view AskedScreen() {
    const char* size = std::getenv("TEST_SCREEN");
    return size ? size : "";
}

static void OpenScreen() {
    const std::string size(AskedScreen());
    // "1280x960" opens a screen of that size; an unset variable and "all" leave the usual one.
    if (size.empty() || size == "all") return;
    int32_t width = 0, height = 0;
    EXPECT_EQ(std::sscanf(size.c_str(), "%dx%d", &width, &height), 2) << "TEST_SCREEN=" << size;
    Draw::Open(width, height);
}

/// What comes and goes between the pictures, too, such as toasts and tips. Each once.
static void LookForCutWords(World& world) {
    // Static, so a finding is told once in the whole run of the program, and not again by each
    // later script or test.
    static std::set<std::string> told;
    const Inspection inspection;
    // Draws a frame while the inspection is alive, without letting time pass.
    world.Step(0);
    for (const std::string& finding : inspection.Findings(PictureFault::Cut)) {
        if (told.insert(finding).second) ADD_FAILURE() << finding;
    }
}

Journey::Journey(std::string pictures, NewPlayer newPlayer) : OnlineTest(newPlayer), _pictures(std::move(pictures)) {
    OpenScreen();
    http.isSlow = [this](const Url& address) {
        const std::string_view path = address.path, game = GameServer::kPrefix;
        // Only the game's own addresses are looked up. What follows the prefix names the packet,
        // and the server's faults say whether its answer is to be late.
        return path.starts_with(game) &&
               server->GetFaults().WillDelay(ContentsPacketUtil::GetPacketType(path.substr(game.size())));
    };
}

void Journey::EnterBattle() {
    QuickStart();
    Do("load GameMain");
    AwaitStage();
}

void Journey::DeclineReview() {
    UserSettings::UpdateReviewFlag(eReviewType::StageClear);
    ChangePlayerData().showReviewType = eReviewType::Max;
    AwaitLink();
    Do("advance 1");
}

void Journey::OpenMenu() {
    Tap("menuButton");
    Do("advance 0.6");
}

void Journey::OpenRoom(std::string_view button) {
    OpenMenu();
    TapAndWait(button);
}

void Journey::OpenStore() {
    ORLIXEnginePlugin::InitPlugin();
    JOrlixIAP::Instance()->OnTableInitialized();
}

void Journey::SignIn() {
    ORLIXEnginePlugin::InitPlugin();
    Configuration::setOrlixCertificationKey(DOduradiraConfig::OrlixCertKey());
    AuthV4::setup({});
    AuthV4::signIn(AuthV4::ProviderType::GUEST, {});
}

std::string Journey::Do(std::string_view script) {
    std::string printed = OnlineTest::Do(script);
    // The cut words are looked for before the mirror, in the state that the script has left.
    if (AskedScreen() == "all") LookForCutWords(world);
    const Ref<JTouchInput> input = JTouchInput::Instance();
    // While input is held, the client may still be in the middle of a change, so the comparison is
    // left for a later script.
    if (input && input->AllowUIInput()) LookIntoMirror();
    return printed;
}

void Journey::LookTwiceIntoTheMirror() {
    // Mirror tells a difference only when two looks in a row have found it, and passes over an
    // answer that it has already seen. So there are two rounds, each with a request of its own
    // before the look.
    for (int answers = 0; answers < 2; ++answers) {
        Ask<PacketEnum::MailInfo>();
        LookIntoMirror();
    }
}

void Journey::TearDown() {
    // Without a player or a server connection there is nothing to compare, and after a fatal
    // failure the state would only add misleading differences.
    if (JPlayerDataManager::IsLoadedMyPlayerData() && JGameServer::Instance() && !HasFatalFailure())
        LookTwiceIntoTheMirror();
}

void Journey::LookIntoMirror() {
    for (const std::string& difference : _mirror.Look(server->GetRealm())) TellDifference(difference);
}

void Journey::Tap(std::string_view path) { Do("click " + std::string(path)); }

void Journey::TapAndWait(std::string_view path, double seconds) {
    // The tap itself goes through Do, so the mirror may look once before the answer and again
    // after the waiting.
    Tap(path);
    AwaitLink();
    Do(fmt::format("advance {}", seconds));
}

void Journey::DragOnto(const Component& dragged, const Component& other) {
    // Both places are read before the finger moves; if the other walks on during the swipe, the
    // finger doesn't follow.
    const Vector2 from = PlaceOf(dragged), to = PlaceOf(other);
    Do(fmt::format("swipe {} {} {} {}", from.x, from.y, to.x, to.y));
}

Vector2 Journey::PlaceOf(const Component& fighter) {
    constexpr Vector2 kFromFeetToMiddle{0, 16};
    const Ref<Camera> camera = JTouchInput::Instance()->raycastCamera;
    // The offset is added after the conversion to units, so it doesn't depend on the camera's
    // zoom: feet seen at (100, 40) are touched at (100, 56).
    return Screen::ToUnits(camera->ToScreen(fighter.Object().Position()).XY()) + kFromFeetToMiddle;
}

void Journey::Picture(const std::string& station) {
    const std::string name = _pictures + "/" + station;
    // With the folder "clan" and the station "door" the usual picture is clan/door.png; "all" adds
    // clan/door-wide.png and clan/door-high.png.
    AskedScreen() == "all" ? SavePictures(name) : SavePicture(name);
}

void Journey::Frame() { ScriptedFrames::Next(world); }
