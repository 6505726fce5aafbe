#pragma once

#include <mutex>

#include "client/net/RecordsOf.h"
#include "client/net/eStatus.h"

/// Something that goes wrong with a command, because somebody wants to see what the client makes of it.
struct Fault {
    enum class Kind {
        Delay,   // the answer is late
        Drop,    // the command runs, and the connection ends without an answer
        Cut,     // or in the middle of it
        Garble,  // or the answer is no JSON
        Repeat,  // the request arrives twice
        Refuse,  // the command does not run
    };

    Kind kind = Kind::Drop;
    PacketEnum command{};            // None: any
    int32_t times = 1;               // each attempt counts
    double seconds = 1;              // of a delay
    eStatus status = eStatus::Fail;  // of a refusal
};
NAMES(Fault::Kind, Delay, Drop, Cut, Garble, Repeat, Refuse);

/// Those that are still to come. For any thread.
class Faults {
public:
    void Add(const Fault& fault);
    void Clear();
    /// The oldest that fits, which is then due once less.
    std::optional<Fault> Take(PacketEnum command);
    /// Whether that is a delay.
    bool WillDelay(PacketEnum command);

private:
    std::vector<Fault>::iterator OldestFor(PacketEnum command);

    std::mutex _mutex;  // guards all below
    std::vector<Fault> _due;
};
