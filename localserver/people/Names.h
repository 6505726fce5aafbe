#pragma once

#include <cstdint>
#include <string>
#include <string_view>

class BadWordFilter;
class Realm;

// What players and clans may be called, and what they may say.

/// Whether somebody or a clan may be called so: by letters and digits, of which the game draws each.
bool IsName(std::string_view name);
/// Clients keep these back, too, but somebody may have changed his.
const BadWordFilter& BannedWords(const Realm& realm);
/// Of what others would read: it has a banned word.
bool IsBanned(const Realm& realm, std::string_view text);
/// What names have in common that differ only in case and blanks.
std::string CommonName(std::string_view name);
/// Whether somebody else than this player is called so.
bool IsTaken(const Realm& realm, std::string_view name, int64_t uid);
/// Whether it has anything but blanks and letters that nobody sees.
bool IsSeen(std::string_view text);
/// Without what nobody types by chance: line breaks and towers of marks, which would take the room of what others say,
/// and signs that turn the writing round.
bool IsOneLine(std::string_view text);
