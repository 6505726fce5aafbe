/*
 * Reads orders as text, one to a line, and carries them out on the realm, the storage, the faults
 * and the pushes. CarryOutOne looks the first word up in kOrders, then in kHappenings, and takes
 * it for a kind of fault when neither has it. Handlers draw their typed arguments from Words,
 * which throws when one is missing, malformed or left over. The orders "after" and "in" keep the
 * rest of their line and give it to CarryOut when its time comes.
 */
#include "localserver/Orders.h"

#include <algorithm>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/net/ContentsPacketUtil.h"
#include "client/net/PacketEnum.h"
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
    // The words are views into the line, so its text must outlive this object.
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
        // Cut from the line itself and not joined from words, so inner spacing survives: after
        // "notice 5", the rest of "notice 5 Hello  all" keeps both spaces. The exchange marks all
        // words as taken.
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
    // Written as a negation so that NaN is refused too. The longest delay is one day in seconds.
    if (!(seconds >= 0 && seconds <= kLongestDelay)) words.Refuse();
    return seconds;
}

void AddFault(LocalServer& server, std::string_view verb, Words& words) {
    const auto kinds = NamesOf(Fault::Kind{}).Members();
    const auto kind = std::ranges::find_if(kinds, [&](const auto& one) { return EqualsIgnoringCase(one.name, verb); });
    const auto path = words.Take<std::string>();
    const PacketEnum command = ContentsPacketUtil::GetPacketType(path);
    PushServer& push = server.GetPush();
    // "link" and "push" name no game command but the two fault lists of the push server; with any
    // other path the fault goes to the server's own list.
    Faults* const ofChannel = path == "link" ? &push.linkFaults : path == "push" ? &push.frameFaults : nullptr;
    // An unknown verb ends up here as well, so this must come before kind is dereferenced.
    if (kind == kinds.end() || (command == PacketEnum::None && path != "any" && !ofChannel)) words.Refuse();

    Fault fault{.kind = static_cast<Fault::Kind>(kind->number), .command = command};
    if (fault.kind == Fault::Kind::Delay) fault.seconds = TakeDelay(words);
    if (fault.kind == Fault::Kind::Refuse) fault.status = words.Take<eStatus>();
    // The number of times is optional; without it the default of Fault holds.
    if (!words.IsAtEnd()) fault.times = words.TakeLast<int32_t>();
    if (fault.status == eStatus::Success) words.Refuse();
    (ofChannel ? *ofChannel : server.GetFaults()).Add(fault);
}

/// What happens to every player there is, and not to those who come later.
constexpr std::pair<std::string_view, void (*)(Account&)> kHappenings[] = {
    {"attack", [](Account& victim) { PlunderPlayer(victim, eReason::Attacked); }},
    {"raid", [](Account& victim) { PlunderPlayer(victim, eReason::Raid); }},
    {"invite", CountInvited},
    {"admit", [](Account& account) { MoveToClan(account, 1); }},
    {"expel", [](Account& account) { MoveToClan(account, 0); }},
};

// Takes back "break" and all faults. Clock, flags, events and orders still waiting stay as they
// are.
void Mend(LocalServer& server, Words& words) {
    words.End();
    for (Faults* faults : {&server.GetFaults(), &server.GetPush().linkFaults, &server.GetPush().frameFaults}) {
        faults->Clear();
    }
    server.GetStorage().mostBytes = Storage::kAllBytes;
}

/// Checked here, since what fails for those who come later would let nobody in.
ItemInfo TakeItem(LocalServer& server, Words& words) {
    // Braces evaluate from left to right, so the id is surely taken before the count; arguments in
    // parentheses would have no such order.
    const ItemInfo item{words.Take<int32_t>(), words.TakeLast<int64_t>()};
    if (!server.GetRealm().Tables().Get<SubTable_Item>().ContainsKey(item.itemId) || item.cnt < 1) words.Refuse();
    return item;
}

void Mail(LocalServer& server, Words& words) {
    const ItemInfo item = TakeItem(server, words);
    server.GetRealm().ChangeAll([=](Account& account) { account.Post(MailType::Operator, {item}); });
}

void Give(LocalServer& server, Words& words) {
    const ItemInfo item = TakeItem(server, words);
    server.GetRealm().ChangeAll([=](Account& account) { account.Give(item); });
}

void PutAtStage(LocalServer& server, Words& words) {
    const auto stage = words.TakeLast<int32_t>();
    // The stage before the wanted one must exist in the campaign: for stage 5 there has to be a
    // row for 4.
    if (!server.GetRealm().Tables().Get<SubTable_StageTable>().Get_Stage(WorldId::Campaign, stage - 1)) words.Refuse();
    server.GetRealm().ChangeAll([=](Account& account) { StandAtStage(account, stage); });
}

void LoadDice(LocalServer& server, Words& words) {
    const auto subject = words.Take<std::string>(), row = words.TakeLast<std::string>();
    server.GetRealm().ChangeAll([=](Account& account) { account.nextThrows[subject] = row; });
}

void Quieten(LocalServer& server, Words& words) {
    words.End();
    // This switch belongs to the host's thread, unlike the fault lists, which are used directly.
    server.Post([&server] { server.GetPush().areRivalsQuiet = true; });
}

// The member function is a template argument, so "open" and "close" share one handler that still
// fits the plain function pointers of kOrders.
template <void (Realm::*kSwitch)(std::string_view)> void SwitchEvent(LocalServer& server, Words& words) {
    const auto event = words.TakeLast<std::string>();
    if (!FromName<EventItemType>(event) && !FromName<eHotTime>(event)) words.Refuse();
    Realm& realm = server.GetRealm();
    // The comma drops what the switch answers, and Change gets true.
    realm.Change([&] { return (realm.*kSwitch)(event), true; });
}

/// Calendars reckon with what lies before and after, too.
void SetClock(LocalServer& server, const Words& words, DateTime time) {
    if (time.Year() < 1980 || time.Year() > 2100) words.Refuse();
    server.GetRealm().SetTime(time);
}

void Announce(LocalServer& server, Words& words) {
    const double seconds = TakeDelay(words);
    Realm& realm = server.GetRealm();
    // The delay has to be taken first, since TakeRest uses up the line.
    realm.Change([&] { return realm.Announce(words.TakeRest(), seconds), true; });
}

void SetFlag(LocalServer& server, Words& words) {
    const auto name = words.Take<std::string>();
    const bool isOn = words.TakeLast<int32_t>() != 0;
    Realm& realm = server.GetRealm();
    realm.Change([&] { return realm.SetFlag(name, isOn), true; });
}

void Advance(LocalServer& server, Words& words) {
    // Reckoned from the realm's present time. A negative number turns the clock back, within the
    // years that SetClock admits.
    SetClock(server, words, server.GetRealm().Now().AddSeconds(words.TakeLast<double>()));
}

void OrderAfter(LocalServer& server, Words& words) {
    const PacketEnum command = ContentsPacketUtil::GetPacketType(words.Take<std::string>());
    if (command == PacketEnum::None) words.Refuse();
    // The rest is copied into the closure, as the text that Words looks at may be gone by then. It
    // is read as an order only when it runs.
    server.After(command, [&server, order = words.TakeRest()] { CarryOut(server, order); });
}

void OrderLater(LocalServer& server, Words& words) {
    const double seconds = TakeDelay(words);
    // The rest may be any order, even another delayed one: "in 5 in 5 mend" mends after about ten
    // seconds.
    server.Post([&server, order = words.TakeRest()] { CarryOut(server, order); }, seconds);
}

/// One more is a row here, and a line in Orders.h.
constexpr std::pair<std::string_view, void (*)(LocalServer&, Words&)> kOrders[] = {
    {"break", [](LocalServer& server, Words& words) { server.GetStorage().mostBytes = words.TakeLast<uint32_t>(); }},
    {"mend", Mend},
    {"mail", Mail},
    {"stage", PutAtStage},
    {"give", Give},
    {"next", LoadDice},
    {"seed", [](LocalServer& server, Words& words) { server.GetRealm().SetSeed(words.TakeLast<uint64_t>()); }},
    {"quiet", Quieten},
    {"open", SwitchEvent<&Realm::Open>},
    {"close", SwitchEvent<&Realm::Close>},
    {"notice", Announce},
    {"flag", SetFlag},
    {"clock", [](LocalServer& server, Words& words) { SetClock(server, words, words.TakeLast<DateTime>()); }},
    {"advance", Advance},
    {"after", OrderAfter},
    {"in", OrderLater},
};

void CarryOutOne(LocalServer& server, Words words) {
    const auto verb = words.Take<std::string>();
    const auto isMeant = [&](const auto& row) { return row.first == verb; };
    // Orders and happenings must match in case, while AddFault ignores it.
    if (const auto* order = std::ranges::find_if(kOrders, isMeant); order != std::end(kOrders)) {
        order->second(server, words);
    } else if (const auto* happening = std::ranges::find_if(kHappenings, isMeant); happening != std::end(kHappenings)) {
        words.End();
        // Goes through the players known at this moment and changes each on its own, unlike
        // ChangeAll.
        for (const int64_t uid : server.GetRealm().Uids()) server.GetRealm().Change(uid, happening->second);
    } else {
        AddFault(server, verb, words);
    }
}

}  // namespace

void CarryOut(LocalServer& server, std::string_view orders) {
    // Lines run from top to bottom. The first that throws ends the run, and those above it have
    // already taken effect.
    for (const std::string_view line : Split(orders, "\n")) {
        if (!IsBlank(line)) CarryOutOne(server, Words(line));
    }
}
