/*
 * Builds one constant table of commands from Commands.def and answers every question about a
 * command from it, by number or by path. The list is included several times, each time with
 * another meaning of COMMAND: for the table, for checks at build time and for the names of the
 * enum. The first entry, None, stands in for whatever is not found, so a lookup has no failure to
 * handle.
 */
#include "client/net/ContentsPacketUtil.h"

#include <algorithm>

#include "client/net/PacketEnum.h"
#include "client/net/commands/AllCommands.h"
#include "engine/formats/Json.h"

namespace {

struct Command {
    PacketEnum packet;
    std::string_view path;
    ContentsPacketUtil::Parsed (*parse)(std::string_view body);
    void (*apply)(PlayerData* player, const IRequest& request, const ResBasic& answer);
};

template <class Answer> ContentsPacketUtil::Parsed ParseAs(std::string_view body) {
    auto answer = std::make_shared<Answer>();
    ReadResult read = FromJson(body, *answer);
    // The answer is dropped for unreadable or empty text, but the result of the reading still goes
    // back to the caller.
    if (!read || read.isEmpty) answer.reset();
    return {std::move(read), std::move(answer)};
}

/// `execute` stands for an executor with all its overloads; the one that needs no player makes him.
template <class Request, class Answer>
void RunOwn(auto execute, PlayerData* player, const Request& request, const Answer& answer) {
    // A refused answer goes no further unless its class allows it with kIsAppliedWhenRefused.
    if (answer.GetResult() != eStatus::Success && !Answer::kIsAppliedWhenRefused) return;
    if constexpr (std::is_same_v<Answer, ResLogin>) {
        execute(request, answer);
    } else if (player) {
        execute(*player, request, answer);
    }
}

template <PacketEnum kPacket, auto... kExecutor>
void ApplyAs(PlayerData* player, [[maybe_unused]] const IRequest& request, const ResBasic& answer) {
    using Request = typename RecordsOf<kPacket>::Request;
    using Answer = typename RecordsOf<kPacket>::Answer;
    [[maybe_unused]] const auto& ownAnswer = static_cast<const Answer&>(answer);
    // Runs before the command's own executor, and for a refused answer or a null player too.
    if constexpr (std::is_base_of_v<ResUpdateBasic, Answer>) RequestExecutor_Basic(player, kPacket, ownAnswer);
    (RunOwn(kExecutor, player, static_cast<const Request&>(request), ownAnswer), ...);
}

/// In the order of their numbers.
constexpr Command kCommands[] = {
    {PacketEnum::None, "", ParseAs<ResBasic>, [](PlayerData*, const IRequest&, const ResBasic&) {}},
#define COMMAND(Name, number, path, Request, Answer, ...) \
    {PacketEnum::Name, path, ParseAs<Answer>,             \
     ApplyAs<PacketEnum::Name __VA_OPT__(, [](auto&... arguments) { __VA_ARGS__(arguments...); })>},
#include "client/net/Commands.def"
};

// An empty path finds the entry of None, which stands first, so commands without a path cannot be
// reached this way.
constexpr const Command& CommandAt(std::string_view path) {
    const auto* found = std::ranges::find(kCommands, path, &Command::path);
    return found == std::end(kCommands) ? kCommands[0] : *found;
}

const Command& CommandOf(PacketEnum packet) {
    // A negative number would become a huge one here, so the single comparison below covers both
    // ends.
    const auto number = size_t(packet);
    return kCommands[number < std::size(kCommands) ? number : 0];
}

// CommandOf uses the number as an index, so the numbers must run on without a gap. If command 2 is
// left out, command 3 lands in place 2 and the build stops. A path of size 1 is the empty literal
// with its closing zero, which several commands may share.
#define COMMAND(Name, number, path, ...)                                                                             \
    static_assert(kCommands[number].packet == PacketEnum::Name && kCommands[(number) - 1].packet < PacketEnum::Name, \
                  "a line is missing before " #Name ", or its number is taken");                                     \
    static_assert(sizeof(path) == 1 || CommandAt(path).packet == PacketEnum::Name, "the path of " #Name " is taken");
#include "client/net/Commands.def"

}  // namespace

const EnumNames& NamesOf(PacketEnum) {
    // Names and values come from the same list in the same order, so they match one to one.
    // Neighbouring literals join into one text, such as "None, A, B, __MAX__".
    constexpr std::string_view kMembers =
        "None, "
#define COMMAND(Name, ...) #Name ", "
#include "client/net/Commands.def"
        "__MAX__";
    static const EnumNames names("PacketEnum", kMembers,
                                 {PacketEnum::None,
#define COMMAND(Name, ...) PacketEnum::Name,
#include "client/net/Commands.def"
                                  PacketEnum::__MAX__});
    return names;
}

std::string_view ContentsPacketUtil::GetCommand(PacketEnum packet) { return CommandOf(packet).path; }

PacketEnum ContentsPacketUtil::GetPacketType(std::string_view command) { return CommandAt(command).packet; }

ContentsPacketUtil::Parsed ContentsPacketUtil::Parse(std::string_view command, std::string_view body) {
    return CommandAt(command).parse(body);
}

void ContentsPacketUtil::Apply(PacketEnum packet, PlayerData* player, const IRequest& request, const ResBasic& answer) {
    // A number out of range reaches the entry of None, whose function does nothing.
    CommandOf(packet).apply(player, request, answer);
}
