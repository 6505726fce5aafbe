#pragma once

#include <memory>

#include "client/net/RecordsOf.h"
#include "engine/formats/ReadResult.h"

class PlayerData;
struct IRequest;
struct ResBasic;

/// Ties each command to its path, its answer and its executor.
struct ContentsPacketUtil {
    struct Parsed {
        ReadResult read;
        std::shared_ptr<const ResBasic> response;  // of the command's class; null for an unreadable or empty text
    };

    /// Empty for a command without a path.
    static std::string_view GetCommand(PacketEnum packet);
    /// None for an unknown path. Case matters.
    static PacketEnum GetPacketType(std::string_view command);
    /// The answer to an unknown path is read as a ResBasic. For any thread.
    static Parsed Parse(std::string_view command, std::string_view body);

    /// Runs the common executor, then for status 0 the command's own. Without a player only the login has an own one.
    template <PacketEnum kPacket>
    static void Apply(PlayerData* player, const typename RecordsOf<kPacket>::Request& request,
                      const typename RecordsOf<kPacket>::Answer& answer) {
        Apply(kPacket, player, request, answer);
    }
    /// Apply for who has queued the records: they must be of the command's classes.
    static void Apply(PacketEnum packet, PlayerData* player, const IRequest& request, const ResBasic& answer);
};
