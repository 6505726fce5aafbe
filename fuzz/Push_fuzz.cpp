#include <cstdlib>

#include "client/net/push/Packets.h"
#include "engine/formats/Json.h"
#include "fuzz/Fuzz.h"

using namespace Network::Socket;

// Handlers trust that a packet is of the class which its command names, and read all of it.
template <class Record> static void Use(const BasePacket& packet) {
    const auto& record = static_cast<const Record&>(packet);
    const auto again = DeserializePacket(ToJson(record), 0);
    if (!again || again->cmd != packet.cmd || again->uid != packet.uid) std::abort();
    if constexpr (std::is_same_v<Record, ChatMessage>) record.GetText();
}

FUZZ(Push) {
    const auto packet = DeserializePacket(input, 7);
    if (!packet) return;
    switch (packet->cmd) {
#define PACKET(name, number, Record) \
    case PacketCmd::name: return Use<Record>(*packet);
#include "client/net/push/Packets.def"
#undef PACKET
    }
}
