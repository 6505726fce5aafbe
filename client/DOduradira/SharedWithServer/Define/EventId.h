#pragma once

#include <cstdint>

/// The events that code knows by their numbers in the tables.
namespace EventId {
inline constexpr int32_t PassForNewUsers = 2, PassForReturningUsers = 3, AttendanceForReturningUsers = 1120;
// A group gathers symbols or baubles in these.
inline constexpr int32_t DragonHunt = 10000, AttackHunt = 10001, EggHunt = 10002, Tree = 10003;
}  // namespace EventId
