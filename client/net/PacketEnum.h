#pragma once

#include "engine/base/Names.h"

/// The commands of the game's server.
enum class PacketEnum {
    None,
#define COMMAND(Name, number, ...) Name = (number),
#include "client/net/Commands.def"
    __MAX__
};
const EnumNames& NamesOf(PacketEnum);

/// A command's `Request` and `Answer`. They are only declared here: who fills or reads one includes its header.
template <PacketEnum kPacket> struct RecordsOf;

#define COMMAND(Name, number, path, Req, Res, ...)   \
    struct Req;                                      \
    struct Res;                                      \
    template <> struct RecordsOf<PacketEnum::Name> { \
        using Request = Req;                         \
        using Answer = Res;                          \
    };
#include "client/net/Commands.def"
