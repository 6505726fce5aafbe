/*
 * Builds the command numbers and each command's record types from one list, Commands.def, so that
 * the two can't drift apart.
 */
#pragma once

#include "client/net/RecordsOf.h"
#include "engine/base/Names.h"

enum class PacketEnum {
    None,
#define COMMAND(Name, number, ...) Name = (number),
#include "client/net/Commands.def"
    /* One more than the last entry's number, which needn't be the number of commands. */
    __MAX__
};
const EnumNames& NamesOf(PacketEnum);

#define COMMAND(Name, number, path, Req, Res, ...)   \
    struct Req;                                      \
    struct Res;                                      \
    template <> struct RecordsOf<PacketEnum::Name> { \
        using Request = Req;                         \
        using Answer = Res;                          \
    };
#include "client/net/Commands.def"
