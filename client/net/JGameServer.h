#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/net/PacketEnum.h"

/// Sends commands to the game's server.
class JGameServer : public JCoreSingleton<JGameServer> {
public:
    template <PacketEnum kPacket> using RequestOf = typename RecordsOf<kPacket>::Request;
    template <PacketEnum kPacket> using OnAnswer = Callback<const typename RecordsOf<kPacket>::Answer&>;

    /// The address of the commands, without a closing slash.
    void Init(std::string serverURL) { _uri = std::move(serverURL); }
    const std::string& Uri() const { return _uri; }

    /// It is working off requests for which the player has to wait.
    bool IsWait() const;
    /// Queues such a request, and calls back whatever the answer's status.
    template <PacketEnum kPacket> void Send(const RequestOf<kPacket>& request, OnAnswer<kPacket> onAnswer);
    /// Beside the queue, and nobody waits for it or hears its answer.
    template <PacketEnum kPacket> void SendAtOnce(const RequestOf<kPacket>& request);

private:
    std::string _uri;

    FIELDS(JGameServer);
};
