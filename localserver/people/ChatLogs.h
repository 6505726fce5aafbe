#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

class Realm;
struct Account;
struct ResLogin;

// What is kept of the chat for the next login: the latest lines of each channel, and each player's whispers. A line is
// the JSON of its message.

/// "ch100042"
std::string ClanChannel(int64_t clanId);
bool IsClanChannel(std::string_view name);
/// Answers its name, "ch7" or with a language "ch_ko_3". None for the channel of a clan that is not his. 0 becomes the
/// number of the one that he has entered last.
std::optional<std::string> EnterChannel(Account& account, int32_t& number, const std::string& language);

/// The newest first, without those of whom he has blocked. Within a Change of the realm.
std::vector<std::string> LinesFor(const Account& account, const std::string& channel);
void KeepLine(Realm& realm, const std::string& channel, const std::string& line);
/// All that he has said in channels, and to others. Within a Change of the realm.
void ForgetLinesOf(Realm& realm, int64_t uid);
void KeepWhisper(Account& target, const std::string& line);

/// His whispers, and the lines of the channels that he has entered last. Within a Change of the realm.
void TellRecentChat(const Account& account, ResLogin& answer);
