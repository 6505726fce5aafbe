/*
 * Decides which names and texts are allowed, by patterns of Unicode properties and by the banned
 * words of the tables. IsName builds on IsOneLine, and IsTaken compares names in the form that
 * CommonName gives them. Nothing here changes the realm.
 */
#include "localserver/people/Names.h"

#include <algorithm>

#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/system/BadWordFilter.h"
#include "client/data/tables/system/SubTable_ProhibitedWord.h"
#include "engine/values/Regex.h"
#include "engine/values/Unicode.h"
#include "localserver/realm/Realm.h"

bool IsName(std::string_view name) {
    // Blanks and signs fail, and so does an empty name: "Ann1" passes, "Ann 1" doesn't.
    static const Regex kName(R"(^(?!\p{M})((?!\p{Default_Ignorable_Code_Point})[\p{L}\p{M}\p{Nd}])+\z)");
    // Those of which the game has fonts: all others would look the same.
    static const Regex kDrawn(
        R"(^((?![\x{10000}-\x{10ffff}])[\p{Latin}\p{Greek}\p{Cyrillic}\p{Hangul}\p{Han}\p{Hiragana})"
        R"(\p{Katakana}\p{Bopomofo}\p{Thai}\x{600}-\x{6ff}\p{Common}\p{Inherited}])+\z)");
    return IsOneLine(name) && kName.IsMatch(name) && kDrawn.IsMatch(name);
}

const BadWordFilter& BannedWords(const Realm& realm) {
    // Built at the first call, from that realm's tables, and kept for all later ones.
    static const BadWordFilter kWords(realm.Tables().Get<SubTable_ProhibitedWord>());
    return kWords;
}

bool IsBanned(const Realm& realm, std::string_view text) {
    const BadWordFilter& banned = BannedWords(realm);
    return banned.ContainsBadWord(text) || banned.ContainsHiddenBadWord(text);
}

std::string CommonName(std::string_view name) {
    // NFKC comes before the blanks go, as it turns other kinds of blank into the plain one.
    std::string common = FoldCase(ToNfkc(name));
    std::erase(common, ' ');
    return common;
}

bool IsTaken(const Realm& realm, std::string_view name, int64_t uid) {
    const auto isIt = [wanted = CommonName(name)](std::string_view other) { return CommonName(other) == wanted; };
    // His own name is left out, so he may change its case.
    const auto isOfOther = [&](const auto& one) {
        return one.first != uid && one.second.user.playerid != 0 && isIt(one.second.profile.nick);
    };
    return std::ranges::any_of(realm.accounts, isOfOther) ||
           std::ranges::any_of(realm.Tables().Get<SubTable_BotData>(), isIt, &SubTableItem_BotData::nickname);
}

bool IsSeen(std::string_view text) {
    static const Regex kSeen(R"((?!\p{Default_Ignorable_Code_Point})[^\s\p{Z}\p{Cc}\p{Cf}\x{2800}])");
    return kSeen.IsMatch(text);
}

bool IsOneLine(std::string_view text) {
    // Letters of Myanmar carry up to six.
    static const Regex kBeyond(R"([\r\n\x{202d}\x{202e}]|((?!\p{sc:Myanmar})\p{M}){4}|\p{M}{7})");
    return !kBeyond.IsMatch(text);
}
