#include "localserver/people/ChatLogs.h"

#include <fmt/core.h>

#include "client/net/JsonInText.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/push/Packets.h"
#include "engine/values/Numbers.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int32_t kFirstClanChannel = Network::Socket::Chat::kFirstClanChannel;
constexpr int32_t kLastChannel = Network::Socket::Chat::kLastChannel;
constexpr size_t kKeptLines = 50, kKeptChannels = 200, kMostNames = 5000, kLongestLanguage = 8;

void PutFirst(std::vector<std::string>& lines, const std::string& line) {
    lines.insert(lines.begin(), line);
    if (lines.size() > kKeptLines) lines.pop_back();
}

/// When too many are kept, the one that has been silent for longest is forgotten. Those of clans cost gems, and stay.
void MakeRoomForChannel(Realm& realm) {
    std::vector<std::pair<int64_t, std::string>> kept;  // since when it is silent
    for (const auto& [name, channel] : realm.channels) {
        if (!channel.lines.empty() && !IsClanChannel(name))
            kept.emplace_back(ReadJsonInText<Network::Socket::ChatMessage>(channel.lines.front()).ts, name);
    }
    if (kept.size() >= kKeptChannels) realm.channels.Find(std::ranges::min(kept).second)->lines.clear();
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
        // A forgotten channel's name stays, and anybody can invent names.
        if (!realm.channels.Look(channel) && !IsClanChannel(channel) && realm.channels.size() >= kMostNames)
            return false;
        std::vector<std::string>& lines = realm.channels.Make(channel).lines;
        if (lines.empty()) MakeRoomForChannel(realm);
        PutFirst(lines, line);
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
