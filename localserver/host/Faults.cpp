/*
 * Keeps the coming faults in the order in which they were added, and hands each out until its
 * times are used up.
 */
#include "localserver/host/Faults.h"

#include <algorithm>

#include "client/net/PacketEnum.h"

void Faults::Add(const Fault& fault) {
    const std::lock_guard lock(_mutex);
    // From 0 the count in Take would go below zero and never end.
    if (fault.times > 0) _due.push_back(fault);
}

void Faults::Clear() {
    const std::lock_guard lock(_mutex);
    _due.clear();
}

// Callers hold the mutex, also while they use the iterator.
std::vector<Fault>::iterator Faults::OldestFor(PacketEnum command) {
    return std::ranges::find_if(
        _due, [command](const Fault& fault) { return fault.command == command || fault.command == PacketEnum::None; });
}

bool Faults::WillDelay(PacketEnum command) {
    const std::lock_guard lock(_mutex);
    const auto found = OldestFor(command);
    return found != _due.end() && found->kind == Fault::Kind::Delay;
}

std::optional<Fault> Faults::Take(PacketEnum command) {
    const std::lock_guard lock(_mutex);
    const auto found = OldestFor(command);
    if (found == _due.end()) return std::nullopt;
    const Fault fault = *found;
    if (--found->times == 0) _due.erase(found);
    return fault;
}
