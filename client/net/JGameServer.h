#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/net/RecordsOf.h"
#include "client/net/Reply.h"

class JGameServerSocket;
class JGameServerWeb;

/// Sends commands to the game's server. Who sends one includes the header of its records.
class JGameServer : public JCoreSingleton<JGameServer> {
public:
    template <PacketEnum kPacket> using RequestOf = typename RecordsOf<kPacket>::Request;
    template <PacketEnum kPacket> using AnswerOf = typename RecordsOf<kPacket>::Answer;

    /// A component that hears every answer to a queued command. The records are of the command's classes.
    struct IPacketListener {
        virtual void OnReceive(PacketEnum packet, const IRequest& request, const ResBasic& answer) = 0;

    protected:
        ~IPacketListener() = default;
    };

    /// The address of the commands, without a closing slash.
    void Init(std::string serverURL);
    const std::string& Uri() const;

    /// Queues a command, and holds input until the queue is empty. An answer, whatever its status, goes to the
    /// executors, `onAnswer` and the listeners; then a refusal is shown, and who awaits the result goes on.
    /// Without a readable answer only the last happens: undo there what must not stay.
    template <PacketEnum kPacket, std::derived_from<RequestOf<kPacket>> Request = RequestOf<kPacket>>
    PendingReply<AnswerOf<kPacket>> Send(Request request = {}, Callback<const AnswerOf<kPacket>&> onAnswer = {}) {
        const auto command = std::make_shared<JGameServerWebAync>(kPacket, std::move(request));
        const auto tell = [onAnswer](const ResBasic& answer) {
            onAnswer(static_cast<const AnswerOf<kPacket>&>(answer));
        };
        command->OnResponse = {this, tell};
        SendWebRequest(command, true);
        return PendingReply<AnswerOf<kPacket>>(command);
    }

    /// Beside the queue. Only the executors and who awaits it hear the answer, and the player notices no failure.
    template <PacketEnum kPacket> PendingReply<AnswerOf<kPacket>> SendAtOnce(RequestOf<kPacket> request) {
        const auto command = std::make_shared<JGameServerWebAync>(kPacket, std::move(request));
        SendWebRequest(command, false);
        return PendingReply<AnswerOf<kPacket>>(command);
    }

    /// It is working off the queue.
    bool IsWait() const;
    /// It can't reach the server, and all that the player does from here on is lost.
    bool StandsStill() const;

    /// Once, however often it is said. One that is added while the listeners are told hears the next answer.
    template <class Listener> void AddListener(Listener* listener) { Add({listener, listener}); }
    void RemoveListener(const IPacketListener* listener);
    /// In the order in which they were added. An error is logged, and the next one told.
    static void InvokeListener(PacketEnum packet, const IRequest& request, const ResBasic& answer);

    void OnDisable() override;

    Ref<JGameServerSocket> socket;  // the push channel

private:
    struct Listening {
        Ref<Component> component;
        IPacketListener* listener;
    };

    void OnCreated() override;
    void SendWebRequest(std::shared_ptr<JGameServerWebAync> command, bool wait);
    void Add(const Listening& listening);
    bool IsListening(const IPacketListener* listener) const;

    Ref<JGameServerWeb> _web;
    std::vector<Listening> _listeners;

    FIELDS(JGameServer);
};
