#pragma once

#include <deque>
#include <functional>

#include "localserver/account/NewPlayer.h"
#include "localserver/host/Faults.h"
#include "localserver/host/HttpHost.h"
#include "localserver/realm/Answers.h"

/// All that lies between a request and its handler: signature, token, session, repetitions and faults.
/// On the host's thread.
///
/// The client asks again when it has got no readable answer, and sends its next queued command only after that. All
/// attempts at a command carry the same COMMAND_ID, and the latest answers are kept for them: a line may lose one after
/// it has left here. It may also bring a request long after its next attempt, to which nobody listens any more: of many
/// the numbers are kept. Without one each request is a command of its own.
/// A login tells the state of its moment. So it is repeated no longer than a client goes on trying, and then done anew,
/// which gives nothing twice: a device may sleep between two attempts. Once he has played on, perhaps on another
/// device, it is refused.
class GameServer {
public:
    static constexpr char kPrefix[] = "/game/";

    /// Throws without the secrets "hmacKey" and "orlixCertKey".
    GameServer(Realm& realm, Faults& faults, NewPlayer newPlayer);

    HttpHost::Answer Serve(const HttpHost::Request& request);
    /// Whether it carries the key of that player's latest login.
    bool IsFrom(int64_t uid, const HttpHost::Request& request) const;
    /// He has logged in on another device than before.
    std::function<void(int64_t uid)> onMoved;

private:
    struct Outcome {
        AnyAnswer answer;
        int64_t uid = 0;
        std::string command;          // empty: nothing is another attempt at it
        std::optional<Account> told;  // what the client knows once it has this answer; none when that has left whole
    };
    using SharedOutcome = std::shared_ptr<Outcome>;

    /// Ends with the server. The player's next login gives it a new key.
    struct Session {
        std::string key, device;
        Account known;                        // to the client; nobody until it has heard the login
        std::vector<SharedOutcome> outcomes;  // of its queue, the latest first
        std::deque<std::string> done;         // the commands before those, also of his sessions before, likewise

        /// Null for another command.
        SharedOutcome OutcomeOf(const std::string& command) const;
        bool HasDone(const std::string& command) const;
        void Keep(const SharedOutcome& outcome);
    };

    /// A `refusal` takes the place of running the command, unless it has run already.
    SharedOutcome Decide(PacketEnum packet, const HttpHost::Request& request,
                         std::optional<eStatus> refusal = std::nullopt);
    SharedOutcome LogIn(const HttpHost::Request& message, const std::string& command);
    /// The client that has sent this login has played on since.
    bool IsFollowed(const std::string& login) const;
    /// Null for one that is new.
    SharedOutcome LoginOf(const std::string& command) const;
    /// What a login has told that nobody has heard, this one tells again.
    SharedOutcome Admit(const ReqLogin& request, const std::string& command, SharedOutcome unheard);
    void Begin(const SharedOutcome& login, const std::string& device);
    SharedOutcome Run(PacketEnum packet, const std::string& body, int64_t uid, const Session& session);
    SharedOutcome Refusal(eStatus status, int64_t uid = 0, std::string message = {}) const;
    static const ResLogin& AsLogin(const Outcome& outcome);
    void NoteDelivery(const SharedOutcome& outcome);

    Realm& _realm;
    Faults& _faults;
    const NewPlayer _newPlayer;
    const std::string _signingKey, _publishersKey;
    OrderedMap<int64_t, Session> _sessions;  // by uid
};
