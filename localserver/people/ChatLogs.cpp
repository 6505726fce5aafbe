#include "localserver/people/ChatLogs.h"

#include <algorithm>
#include <ranges>
#include <set>

#include <fmt/core.h>

#include "client/net/JsonInText.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/push/Packets.h"
#include "engine/values/Numbers.h"
#include "localserver/people/People.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int32_t kFirstClanChannel = Network::Socket::Chat::kFirstClanChannel;
constexpr int32_t kLastChannel = Network::Socket::Chat::kLastChannel;
constexpr size_t kKeptLines = 50, kManyChannels = 200, kLongestLanguage = 8;

int64_t SpeakerOf(const std::string& line) { return ReadJsonInText<Network::Socket::BasePacket>(line).uid; }

/// The newest first.
void Keep(std::vector<std::string>& lines, const std::string& line) {
    lines.insert(lines.begin(), line);
    lines.resize(std::min(lines.size(), kKeptLines));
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

std::optional<std::string> EnterChannel(Account& account, int32_t& number, const std::string& language) {
    if (number >= kFirstClanChannel) {
        const int64_t clanId = account.profile.clanId;
        return clanId != 0 && clanId == number - kFirstClanChannel ? std::optional(ClanChannel(clanId)) : std::nullopt;
    }
    if (number > kLastChannel || language.size() > kLongestLanguage) return std::nullopt;
    std::string& last = language.empty() ? account.chat.globalChannel : account.chat.localChannel;
    const std::string prefix = language.empty() ? "ch" : fmt::format("ch_{}_", language);
    if (number < 1)
        number = last.starts_with(prefix) ? ParseNumber<int32_t>(last.substr(prefix.size())).value_or(1) : 1;
    return last = fmt::format("{}{}", prefix, number);
}

std::vector<std::string> LinesFor(const Account& account, const std::string& channel) {
    const Realm::Channel* found = account.realm->channels.Look(channel);
    std::vector<std::string> lines = found ? found->lines : std::vector<std::string>();
    if (!account.profile.chatBlockedList.empty())
        std::erase_if(lines, [&](const std::string& line) { return HasBlocked(account, SpeakerOf(line)); });
    return lines;
}

void KeepLine(Realm& realm, const std::string& channel, const std::string& line) {
    realm.Change([&] {
        if (!realm.channels.Look(channel) && realm.channels.size() >= kManyChannels) ForgetChannels(realm);
        Keep(realm.channels.Make(channel).lines, line);
        return true;
    });
}

void ForgetLinesOf(Realm& realm, int64_t uid) {
    const auto isHis = [uid, number = std::to_string(uid)](const std::string& line) {
        return line.find(number) != line.npos && SpeakerOf(line) == uid;
    };
    std::vector<std::string> heardIn;
    for (const auto& [name, channel] : realm.channels) {
        if (std::ranges::any_of(channel.lines, isHis)) heardIn.push_back(name);
    }
    for (const std::string& name : heardIn) std::erase_if(realm.channels.Find(name)->lines, isHis);
    std::vector<int64_t> whisperedTo;
    for (const auto& [listener, account] : realm.accounts) {
        if (std::ranges::any_of(account.chat.whispers, isHis)) whisperedTo.push_back(listener);
    }
    for (const int64_t listener : whisperedTo) {
        Account::ChatState& chat = realm.accounts.Find(listener)->chat;
        const auto unread = chat.whispers | std::views::take(chat.unreadWhispers);
        chat.unreadWhispers -= int32_t(std::ranges::count_if(unread, isHis));
        std::erase_if(chat.whispers, isHis);
        chat.unreadWhispers = std::min(chat.unreadWhispers, int32_t(chat.whispers.size()));
    }
}

void KeepWhisper(Account& target, const std::string& line) {
    Keep(target.chat.whispers, line);
    ++target.chat.unreadWhispers;
}

void TellRecentChat(const Account& account, ResLogin& answer) {
    answer.chatLog = LinesFor(account, account.chat.globalChannel);
    answer.chatLogKr = LinesFor(account, account.chat.localChannel);
    answer.chatLogClan = LinesFor(account, ClanChannel(account.profile.clanId));
    answer.whisper = account.chat.whispers;
    answer.whisperCnt = account.chat.unreadWhispers;
}
