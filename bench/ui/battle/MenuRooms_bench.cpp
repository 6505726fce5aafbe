/*
 * Opens every room of the battle menu three times in one running game and reports the slowest
 * first opening and the slowest reopening. SecondsToOpen presses the button, takes the longest
 * frame and closes the room again, so that the next one starts from the bare battle. As the game
 * is shared, a later room profits from whatever earlier ones have loaded.
 */
#include <algorithm>

#include "bench/Bench.h"
#include "bench/support/RichGame.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/objects/ObjectTree.h"
#include "engine/widgets/Button.h"

namespace {

constexpr const char* kRooms[] = {"settingButton",    "mailButton",           "attendanceButton",   "leaderBoardButton",
                                  "clanButton",       "dailyBossButton",      "dealBossButton",     "rankingPVPButton",
                                  "shopButton",       "dragonPassButton",     "dragonButton",       "friendButton",
                                  "labButton",        "goddessButton",        "startRoadButton",    "profileButton",
                                  "relayShopbutton",  "treasureSummonButton", "dragonSummonButton", "limitShopButton",
                                  "modeChangeButton", "runeButton",           "assetListButton",    "cherryButton",
                                  "collectionButton"};

struct Slowest {
    std::string room;
    double seconds = 0;

    void Note(const char* other, double itsSeconds) {
        // Of equal times the earlier room stays.
        if (itsSeconds > seconds) *this = {other, itsSeconds};
    }
};

/// The longest frame until all has come to rest.
double SecondsToOpen(RichGame& game, const Button& button) {
    // The click is raised directly, so the button need not be within reach of a tap.
    button.onClick.Raise();
    const double longest = game.LongestFrame(60);
    // A room may be a popup or a window, so both kinds are closed.
    JPop::Instance()->ClosePopupAll();
    CompGUIWindowManager::Instance()->Close_Window();
    // The frames of closing are run but not counted.
    game.LongestFrame(30);
    return longest;
}

}  // namespace

BENCH(MenuRooms) {
    RichGame game;
    game.EnterBattle();
    const auto menu = ObjectTree::Top().GetComponentInChildren<CompBattleUIMenu>(Search::AlsoInactive);
    Slowest first, again;
    for (const char* room : kRooms) {
        const Ref<Button> button = menu->Object().FindBelow(room)->GetComponent<Button>();
        first.Note(room, SecondsToOpen(game, *button));
        // The better of two openings counts, so a chance delay must strike both to matter: 12 ms
        // and 7 ms give 7 ms.
        again.Note(room, std::min({SecondsToOpen(game, *button), SecondsToOpen(game, *button)}));
    }
    CompareTaken({"menu's slowest room to open, " + first.room, 1}, {first.seconds}, 0.05);
    CompareTaken({"slowest to open again, " + again.room, 1}, {again.seconds}, 0.008);
}
