#include "localserver/people/ChatLogs.h"

#include <algorithm>
#include <map>
#include <set>

#include <fmt/core.h>

#include "client/net/JsonInText.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/push/Packets.h"
#include "engine/values/Numbers.h"
#include "localserver/people/Friends.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int32_t kFirstClanChannel = Network::Socket::Chat::kFirstClanChannel;
constexpr int32_t kLastChannel = Network::Socket::Chat::kLastChannel;
constexpr size_t kKeptLines = 50, kManyChannels = 200, kLongestLanguage = 8;

/// The oldest whisper of who has said most, and of a stranger as long as those fill more than half: neither a flood nor
/// a crowd takes the words of a friend.
std::vector<std::string>::const_iterator LeastMissedWhisper(const Account& target) {
    const std::vector<std::string>& whispers = target.chat.whispers;
    const std::vector<int64_t> friends = FriendsOf(target);
    std::vector<int64_t> speakers;
    std::map<int64_t, size_t> counts;
    size_t ofStrangers = 0;
    const auto isStranger = [&](int64_t uid) { return std::ranges::count(friends, uid) == 0; };
    for (const std::string& line : whispers) {
        speakers.push_back(ReadJsonInText<Network::Socket::BasePacket>(line).uid);
        ++counts[speakers.back()];
        ofStrangers += isStranger(speakers.back());
    }
    size_t found = 0, most = 0;
    for (size_t i = 0; i < speakers.size(); ++i) {
        if (counts[speakers[i]] < most || (ofStrangers > kKeptLines / 2 && !isStranger(speakers[i]))) continue;
        most = counts[speakers[i]];
        found = i;
    }
    return whispers.begin() + int64_t(found);
}

/// Those that no login shows. Anybody can invent channels, but he comes back to two of them only.
void ForgetChannels(Realm& realm) {
    std::set<std::string_view> shown;
    for (const auto& [uid, account] : realm.accounts)
        shown.insert({account.chat.globalChannel, account.chat.localChannel});
    std::vector<std::string> left;
    for (const auto& [name, channel] : realm.channels) {
        if (!shown.contains(name) && !IsClanChannel(name)) left.push_back(name);
    }
    for (const std::string& name : left) realm.channels.Remove(name);
}

eStatus ReadWhispers(Account& account, const ReqCommon&, ResBasic&) {
    account.chat.unreadWhispers = 0;
    return eStatus::Success;
}
ANSWERS(ReadWhisper, ReadWhispers);

}  // namespace

std::string ClanChannel(int64_t clanId) { return fmt::format("ch{}", kFirstClanChannel + clanId); }

bool IsClanChannel(std::string_view name) {
    return ParseNumber<int64_t>(name.substr(std::size("ch") - 1)).value_or(0) >= kFirstClanChannel;
}

std::optional<std::string> EnterChannel(Account& account, int32_t number, const std::string& language) {
    if (number >= kFirstClanChannel) {
        const int64_t clanId = account.profile.clanId;
        return clanId != 0 && clanId == number - kFirstClanChannel ? std::optional(ClanChannel(clanId)) : std::nullopt;
    }
    if (number > kLastChannel || language.size() > kLongestLanguage) return std::nullopt;
    if (language.empty()) return account.chat.globalChannel = fmt::format("ch{}", number);
    return account.chat.localChannel = fmt::format("ch_{}_{}", language, number);
}

void KeepLine(Realm& realm, const std::string& channel, const std::string& line) {
    realm.Change([&] {
        if (!realm.channels.Look(channel) && realm.channels.size() >= kManyChannels) ForgetChannels(realm);
        std::vector<std::string>& lines = realm.channels.Make(channel).lines;
        lines.insert(lines.begin(), line);
        if (lines.size() > kKeptLines) lines.pop_back();
        return true;
    });
}

void KeepWhisper(Account& target, const std::string& line) {
    target.chat.whispers.insert(target.chat.whispers.begin(), line);
    if (target.chat.whispers.size() > kKeptLines) target.chat.whispers.erase(LeastMissedWhisper(target));
    ++target.chat.unreadWhispers;
}

void TellRecentChat(const Account& account, ResLogin& answer) {
    const auto linesOf = [&](const std::string& name) {
        const Realm::Channel* channel = account.realm->channels.Look(name);
        return channel ? channel->lines : std::vector<std::string>();
    };
    answer.chatLog = linesOf(account.chat.globalChannel);
    answer.chatLogKr = linesOf(account.chat.localChannel);
    answer.chatLogClan = linesOf(ClanChannel(account.profile.clanId));
    answer.whisper = account.chat.whispers;
    answer.whisperCnt = account.chat.unreadWhispers;
}
