#include "localserver/Orders.h"

#include <algorithm>

#include <fmt/core.h>

#include "client/net/ContentsPacketUtil.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"
#include "localserver/LocalServer.h"
#include "localserver/account/Standing.h"
#include "localserver/events/Events.h"
#include "localserver/host/Faults.h"
#include "localserver/host/PushServer.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Friends.h"
#include "localserver/people/Plunder.h"
#include "localserver/realm/Realm.h"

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
    /// The rest of the line, which must not be empty.
    std::string TakeRest() {
        if (IsAtEnd()) Refuse();
        return {_words[std::exchange(_next, _words.size())].data(), _line.data() + _line.size()};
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

double TakeDelay(Words& words) {
    constexpr double kLongestDelay = 86'400;
    const auto seconds = words.Take<double>();
    if (!(seconds >= 0 && seconds <= kLongestDelay)) words.Refuse();
    return seconds;
}

void AddFault(LocalServer& server, std::string_view verb, Words& words) {
    const auto kinds = NamesOf(Fault::Kind{}).Members();
    const auto kind = std::ranges::find_if(kinds, [&](const auto& one) { return EqualsIgnoringCase(one.name, verb); });
    const auto path = words.Take<std::string>();
    const PacketEnum command = ContentsPacketUtil::GetPacketType(path);
    PushServer& push = server.GetPush();
    Faults* const ofChannel = path == "link" ? &push.linkFaults : path == "push" ? &push.frameFaults : nullptr;
    if (kind == kinds.end() || (command == PacketEnum::None && path != "any" && !ofChannel)) words.Refuse();

    Fault fault{.kind = static_cast<Fault::Kind>(kind->number), .command = command};
    if (fault.kind == Fault::Kind::Delay) fault.seconds = TakeDelay(words);
    if (fault.kind == Fault::Kind::Refuse) fault.status = words.Take<eStatus>();
    if (!words.IsAtEnd()) fault.times = words.TakeLast<int32_t>();
    if (fault.status == eStatus::Success) words.Refuse();
    (ofChannel ? *ofChannel : server.GetFaults()).Add(fault);
}

/// Now, and not to those who come later.
void ForEachPlayer(Realm& realm, const std::function<void(Account&)>& work) {
    for (const int64_t uid : realm.Uids()) realm.Change(uid, work);
}

void CarryOutOne(LocalServer& server, Words words) {
    Realm& realm = server.GetRealm();
    const auto verb = words.Take<std::string>();
    if (verb == "mend") {
        words.End();
        for (Faults* faults : {&server.GetFaults(), &server.GetPush().linkFaults, &server.GetPush().frameFaults}) {
            faults->Clear();
        }
    } else if (verb == "in") {
        const double seconds = TakeDelay(words);
        server.Post([&server, order = words.TakeRest()] { CarryOut(server, order); }, seconds);
    } else if (verb == "after") {
        const PacketEnum command = ContentsPacketUtil::GetPacketType(words.Take<std::string>());
        if (command == PacketEnum::None) words.Refuse();
        server.After(command, [&server, order = words.TakeRest()] { CarryOut(server, order); });
    } else if (verb == "quiet") {
        words.End();
        server.Post([&server] { server.GetPush().later = nullptr; });
    } else if (verb == "invite") {
        words.End();
        ForEachPlayer(realm, CountInvited);
    } else if (verb == "admit" || verb == "expel") {
        words.End();
        ForEachPlayer(realm, [&](Account& account) { MoveToClan(account, verb == "admit" ? 1 : 0); });
    } else if (verb == "attack" || verb == "raid") {
        words.End();
        const eReason reason = verb == "raid" ? eReason::Raid : eReason::Attacked;
        ForEachPlayer(realm, [=](Account& victim) { PlunderPlayer(victim, reason); });
    } else if (verb == "mail") {
        const ItemInfo item{words.Take<int32_t>(), words.TakeLast<int64_t>()};
        realm.ChangeAll([=](Account& account) { account.Post(MailType::Operator, {item}); });
    } else if (verb == "stage") {
        realm.ChangeAll([stage = words.TakeLast<int32_t>()](Account& account) { StandAtStage(account, stage); });
    } else if (verb == "give") {
        const ItemInfo item{words.Take<int32_t>(), words.TakeLast<int64_t>()};
        realm.ChangeAll([=](Account& account) { account.Give(item); });
    } else if (verb == "next") {
        const auto subject = words.Take<std::string>(), row = words.TakeLast<std::string>();
        realm.ChangeAll([=](Account& account) { account.nextThrows[subject] = row; });
    } else if (verb == "seed") {
        realm.SetSeed(words.TakeLast<uint64_t>());
    } else if (verb == "close") {
        const auto event = words.TakeLast<std::string>();
        if (!FromName<EventItemType>(event) && !FromName<eHotTime>(event)) words.Refuse();
        realm.Change([&] { return realm.Close(event), true; });
    } else if (verb == "clock") {
        realm.SetTime(words.TakeLast<DateTime>());
    } else if (verb == "advance") {
        realm.SetTime(realm.Now().AddSeconds(words.TakeLast<double>()));
    } else {
        AddFault(server, verb, words);
    }
}

}  // namespace

void CarryOut(LocalServer& server, std::string_view orders) {
    for (const std::string_view line : Split(orders, "\n")) {
        if (!IsBlank(line)) CarryOutOne(server, Words(line));
    }
}
