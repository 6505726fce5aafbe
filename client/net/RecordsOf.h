#pragma once

/// The commands of the game's server. Who names one includes PacketEnum.h, who only hands it on needs no more than
/// this.
enum class PacketEnum;

/// A command's `Request` and `Answer`. They are only declared here: who fills or reads one includes its header.
template <PacketEnum kPacket> struct RecordsOf;
