#pragma once

#include "client/net/JGameServer.h"
#include "localserver/LocalServer.h"
#include "localserver/realm/Realm.h"
#include "tests/Game.h"

struct ReqLogin;

/// The real client and a local server in one process, with real sockets between them. Both follow the device's clock,
/// which moves with `Do` but not with `Step` or `Ask`. Begin with ColdStart or, for a tenth of the time, QuickStart.
class OnlineTest : public GameTest {
protected:
    explicit OnlineTest(NewPlayer newPlayer = NewPlayer::Beginner);

    /// From the program's first frame to the start button, with the download.
    void ReachTitle();
    /// From there, or from a reset, to the start button's press.
    void PressStart();
    /// From there until the loading screen has gone.
    void AwaitMainScene();
    /// All three, and on until the main scene takes input.
    void ColdStart();
    /// It dies between two frames: only files and saved preferences are left.
    void KillClient();
    /// And a new one runs up to the start button.
    void KillAndRelaunch();
    /// Without title, download, sign-in and main scene: the services run, and the player has logged in.
    void QuickStart();
    /// From the title's first frame, also after a reset.
    void PassTitle();
    /// That login once more.
    void LogInAgain();
    /// Its request, or that of another of the publisher's players.
    static ReqLogin LoginOf(int64_t playerId = 1001);

    /// Runs frames while the other threads work. The test fails if it does not come true.
    void StepUntil(const std::function<bool()>& isTrue);
    /// Until the push channel is open, and no command is on its way.
    void AwaitLink();
    /// On a busy machine the client knows of a new link before the server does, whose news would be lost.
    void AwaitServer() const;
    /// And until the battle's stage is being played. Notices of the login are closed unread.
    void AwaitStage();

    /// Runs frames until the command has ended. Include the header of its records.
    template <PacketEnum kPacket,
              std::derived_from<JGameServer::RequestOf<kPacket>> Request = JGameServer::RequestOf<kPacket>>
    auto Ask(Request request = {}) {
        const auto pending = JGameServer::Instance()->Send<kPacket>(std::move(request));
        StepUntilDone(pending.Command());
        return pending.await_resume();
    }

    /// What otherwise opens with a player's progress, such as a room of the menu. For all who are there; before the
    /// first has come, for whoever comes.
    void OpenContent(const char* contentId);

    /// Lines of localserver/Orders.h: "drop shop/iap 2", "mail 10002 50", "attack".
    void Order(std::string_view orders);
    /// What the server keeps of the player who is logged in.
    Account Kept() const;
    /// The services must run.
    void TellClientTheAddress() const;
    /// Another one, with the same state file. The client knows its address, but its session is gone.
    void RestartServer();

    const LocalServerSettings settings;
    std::unique_ptr<LocalServer> server;

private:
    /// Of all waits above.
    virtual void Frame() { Step(); }
    /// The other threads get some real seconds for it, and the game the frames of a minute, however slow they are.
    bool BecomesTrue(const std::function<bool()>& isTrue);
    void StepUntilDone(const JGameServerWebAync& command);
};
