#include <cstdlib>

#include "client/net/ContentsPacketUtil.h"
#include "client/net/PlunderCommands.h"
#include "fuzz/Fuzz.h"

// The first byte is the command's number, the rest the server's answer.
FUZZ(Answers) {
    if (input.empty()) return;
    const auto packet = static_cast<PacketEnum>(static_cast<uint8_t>(input[0]));
    const auto [read, answer] = ContentsPacketUtil::Parse(ContentsPacketUtil::GetCommand(packet), input.substr(1));
    if (bool(answer) != (read && !read.isEmpty)) std::abort();

    if (!answer || packet != PacketEnum::PlunderInfo) return;
    for (const PlunderLog& log : static_cast<const ResPlunderInfo&>(*answer).plunderLogs) {
        log.GetReason();
        log.GetReasonDetailInfo().GetAttackState();
    }
}
