#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

class BadWordFilter;
class Realm;

// What players and clans may be called, and what they may say.

/// Whether somebody or a clan may be called so: by letters and digits, of which the game draws each.
bool IsName(std::string_view name);
/// Clients ask it, too, but not each is as it was made.
const BadWordFilter& BannedWords(const Realm& realm);
/// Of what others would read: it has a banned word or a link, also behind unseen signs or letters of another alphabet.
bool IsBanned(const Realm& realm, std::string_view text);
/// What names have in common that differ only in case, in blanks, or in the alphabet of letters that look alike.
std::string CommonName(std::string_view name);
/// Tells whether a reader could take another name for this one, also by a mark at a letter. Only umlauts tell German
/// names apart: Schön and Schon.
std::function<bool(std::string_view)> AlikeTo(std::string_view name);
/// Whether it seems to speak for the game, as any name does that has one of the game's. Nobody may be called so.
bool IsOfGame(std::string_view name);
/// Whether somebody else than this player is called so, or nobody may be.
bool IsTaken(const Realm& realm, std::string_view name, int64_t uid);
/// Whether it has anything but blanks and letters that nobody sees.
bool IsSeen(std::string_view text);
/// Nobody can type a line break or a tower of marks, which would take the room of what others say, or turn the
/// writing round.
bool IsOneLine(std::string_view text);
