#include "localserver/Orders.h"

#include <algorithm>

#include <fmt/core.h>

#include "client/net/ContentsPacketUtil.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"
#include "localserver/Faults.h"
#include "localserver/LocalServer.h"
#include "localserver/Plunder.h"
#include "localserver/Realm.h"

namespace {

/// The words of one order, taken one by one.
class Words {
public:
    explicit Words(std::string_view line) : _line(line), _words(SplitAtAny(line, " \t\r", EmptyPieces::Drop)) {}

    bool IsAtEnd() const { return _next == _words.size(); }
    template <class T> T Take() {
        T value{};
        if (IsAtEnd() || !ParseValue(_words[_next++], value)) Refuse();
        return value;
    }
    template <class T> T TakeLast() {
        T value = Take<T>();
        End();
        return value;
    }
    void End() const {
        if (!IsAtEnd()) Refuse();
    }
    [[noreturn]] void Refuse() const {
        throw std::runtime_error(fmt::format("\"{}\" is no order: see localserver/Orders.h", _line));
    }

private:
    std::string_view _line;
    std::vector<std::string_view> _words;
    size_t _next = 0;
};

Fault ReadFault(std::string_view verb, Words& words) {
    constexpr double kLongestDelay = 86'400;
    const auto kinds = NamesOf(Fault::Kind{}).Members();
    const auto kind = std::ranges::find_if(kinds, [&](const auto& one) { return EqualsIgnoringCase(one.name, verb); });
    const auto path = words.Take<std::string>();
    const PacketEnum command = ContentsPacketUtil::GetPacketType(path);
    if (kind == kinds.end() || (command == PacketEnum::None && path != "any")) words.Refuse();

    Fault fault{.kind = static_cast<Fault::Kind>(kind->number), .command = command};
    if (fault.kind == Fault::Kind::Delay) fault.seconds = words.Take<double>();
    if (fault.kind == Fault::Kind::Refuse) fault.status = words.Take<eStatus>();
    if (!words.IsAtEnd()) fault.times = words.TakeLast<int32_t>();
    if (!(fault.seconds >= 0 && fault.seconds <= kLongestDelay) || fault.status == eStatus::Success) words.Refuse();
    return fault;
}

void CarryOutOne(LocalServer& server, Words words) {
    Realm& realm = server.GetRealm();
    const auto verb = words.Take<std::string>();
    if (verb == "mend") {
        words.End();
        server.GetFaults().Clear();
    } else if (verb == "attack" || verb == "raid") {
        words.End();
        const eReason reason = verb == "raid" ? eReason::Raid : eReason::Attacked;
        for (const int64_t uid : realm.Uids()) PlunderPlayer(realm, uid, reason);
    } else if (verb == "mail") {
        const ItemInfo item{words.Take<int32_t>(), words.TakeLast<int64_t>()};
        const auto post = [&](Account& account) { account.Post(MailType::Operator, {item}); };
        for (const int64_t uid : realm.Uids()) realm.Change(uid, post);
    } else if (verb == "clock") {
        realm.SetTime(words.TakeLast<DateTime>());
    } else if (verb == "advance") {
        realm.SetTime(realm.Now().AddSeconds(words.TakeLast<double>()));
    } else {
        server.GetFaults().Add(ReadFault(verb, words));
    }
}

}  // namespace

void CarryOut(LocalServer& server, std::string_view orders) {
    for (const std::string_view line : Split(orders, "\n")) {
        if (!IsBlank(line)) CarryOutOne(server, Words(line));
    }
}
