#include "localserver/people/ChatLogs.h"

#include <set>

#include <fmt/core.h>

#include "client/net/commands/LoginCommands.h"
#include "client/net/push/Packets.h"
#include "engine/values/Numbers.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int32_t kFirstClanChannel = Network::Socket::Chat::kFirstClanChannel;
constexpr int32_t kLastChannel = Network::Socket::Chat::kLastChannel;
constexpr size_t kKeptLines = 50, kManyChannels = 200, kLongestLanguage = 8;

void PutFirst(std::vector<std::string>& lines, const std::string& line) {
    lines.insert(lines.begin(), line);
    if (lines.size() > kKeptLines) lines.pop_back();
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
        PutFirst(realm.channels.Make(channel).lines, line);
        return true;
    });
}

void KeepWhisper(Account& target, const std::string& line) {
    PutFirst(target.chat.whispers, line);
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
