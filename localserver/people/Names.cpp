#include "localserver/people/Names.h"

#include <algorithm>
#include <optional>
#include <vector>

#include <unicode/uchar.h>
#include <unicode/uniset.h>
#include <unicode/uspoof.h>

#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/system/BadWordFilter.h"
#include "client/data/tables/system/SubTable_ProhibitedWord.h"
#include "client/net/push/ChatGuard.h"
#include "engine/values/Regex.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"
#include "localserver/realm/Realm.h"

namespace {

/// Small letters of which either case looks like another Latin one, and that one.
constexpr std::u32string_view kForeign = U"əавеѕіјкмнорстухһԁгпьӏѵԛԝαβεηικμνορτυχıðþħᅵ丨ᄋ",
                              kLatin = U"aabesijkmhopctyxhdrnblvqwabehikmnoptyxidphllo";
static_assert(kForeign.size() == kLatin.size());
constexpr char32_t kDotAbove = U'\u0307';  // alone only where no letter has it, so that it hides above an i
/// In each of its languages. The first are unmistakable wherever they stand in a name, the others at its edges: not in
/// MadMinion or 인공지능.
constexpr std::string_view kNamesOfGame[] = {
    "Embernest",   "Nestlight",    "GameMaster", "Moderator",    "Moderation",    "Developer",   "Support",
    "Maintenance", "Announcement", "Entwickler", "Kundendienst", "Kundenservice", "Ankündigung", "엠버네스트",
    "게임마스터",  "고객센터",     "고객지원",   "운영자",       "관리자",        "운영팀",      "운영진"};
constexpr std::string_view kTitlesOfGame[] = {
    "System",          "Operator",  "Admin",        "Admins",          "Official",    "Offiziell",    "Spielleit",
    "Betreiber",       "개발자",    "공식",         "시스템",          "공지사항",    "점검",         "개발팀",
    "상담원",          "고객상담",  "DevTeam",      "관리팀",          "어드민",      "모더레이터",   "Orlix",
    "Kundenbetreuung", "GameStaff", "StaffTeam",    "ModTeam",         "ChatMod",     "EventTeam",    "GameNotice",
    "HelpCenter",      "Helpdesk",  "CustomerCare", "CustomerService", "Kundenhilfe", "Kundencenter", "서버관리",
    "이벤트팀",        "고객만족",  "고객서비스",   "서비스센터",      "안내팀",      "제작진"};
/// Only as the whole name, and in small letters: honest ones begin or end so, such as Stafford and 공지영.
constexpr std::string_view kAlone[] = {"공지", "staff", "gameteam", "serverteam", "spielteam", "스태프"};
/// Between these the game's fonts make little difference. Two digits never look alike: many are called Max6 and Max9.
constexpr std::string_view kAlike[] = {"5s", "2z", "8b", "6g", "9g", "9q", "gq", "oq"};

/// Letters that look alike in any script become one.
std::string WithPlainLetters(const std::string& text) {
    UErrorCode error = U_ZERO_ERROR;
    static const icu::LocalUSpoofCheckerPointer checker(uspoof_open(&error));
    std::string plain(8 * text.size() + 8, '\0');
    const int32_t size = uspoof_getSkeletonUTF8(checker.getAlias(), 0, text.data(), int32_t(text.size()), plain.data(),
                                                int32_t(plain.size()), &error);
    if (U_FAILURE(error)) return text;
    plain.resize(size_t(size));
    return plain;
}

/// In letters of one alphabet: those of others hide in a name, and so do signs that only scholars use. But Koreans mix
/// theirs with Latin ones.
bool IsOfOneHand(std::string_view name) {
    static const icu::LocalUSpoofCheckerPointer kChecker = [] {
        UErrorCode error = U_ZERO_ERROR;
        icu::LocalUSpoofCheckerPointer checker(uspoof_open(&error));
        icu::UnicodeSet letters(0x1100, 0x1112);  // Koreans laugh in single ones; the old ones look like others
        letters.add(0x1161, 0x1175).add(0x11a8, 0x11c2).addAll(*uspoof_getRecommendedUnicodeSet(&error));
        // Of the Latin letters that are more than A to Z with marks only those of today's names: the others look like
        // these, and nobody knows them.
        letters.removeAll(icu::UnicodeSet(u"[[:Latin:]&[:NFD_QC=Y:]-[A-Za-zßẞæÆœŒøØłŁđĐðÐþÞħĦəƏı]]", error));
        uspoof_setAllowedUnicodeSet(checker.getAlias(), &letters, &error);
        uspoof_setChecks(checker.getAlias(), USPOOF_CHAR_LIMIT | USPOOF_RESTRICTION_LEVEL, &error);
        uspoof_setRestrictionLevel(checker.getAlias(), USPOOF_MODERATELY_RESTRICTIVE);
        return checker;
    }();
    static const Regex kHasLatin(R"(\p{Latin})"),
        kBesideLatin(R"(^([ㄱ-ㅣ]{2,})?[\p{Latin}\p{M}0-9０-９가-힣ㅋㅎㅠ]*([ㄱ-ㅣ]{2,})?\z)");
    if (kHasLatin.IsMatch(name) && !kBesideLatin.IsMatch(name)) return false;
    const std::string common = ToNfkc(name);
    UErrorCode error = U_ZERO_ERROR;
    return uspoof_check2UTF8(kChecker.getAlias(), common.data(), int32_t(common.size()), nullptr, &error) == 0 &&
           U_SUCCESS(error);
}

/// What names have in common that a reader could take for each other, also by an l, an I and a 1, or an O and a 0, and
/// by marks around their letters.
std::string LookOf(std::string_view name) {
    // Twice, since what looks like an M becomes one, and an m becomes rn. Afterwards marks stand apart from letters.
    const std::string plain = WithPlainLetters(CommonName(WithPlainLetters(CommonName(name))));
    std::u32string letters = ToCodePoints(plain);
    constexpr uint32_t kCounts = (U_GC_L_MASK & ~U_GC_LM_MASK) | U_GC_N_MASK;
    std::erase_if(letters, [](char32_t sign) { return (U_GET_GC_MASK(sign) & kCounts) == 0; });
    std::string look = ReplaceAll(CommonName(ToUtf8(letters)), "vv", "w");
    for (char& letter : look) {
        if (letter == 'i' || letter == '1') letter = 'l';  // as a capital I does
        if (letter == '0') letter = 'o';
    }
    return look;
}

/// More where a small c and a stroke beside it can be read as a d, or an ß at the beginning as a B, and of Greek and
/// Russian names, whose capitals may look Latin though their small letters don't.
std::vector<std::string> LooksOf(std::string_view name) {
    static const Regex kHasTwins(R"([\p{Greek}\p{Cyrillic}])");
    static const std::pair<Regex, const char*> kReadings[] = {
        {Regex("c[lI1]"), "d"}, {Regex("^[ßẞ]"), "b"}, {Regex("[əƏ]"), "e"}};
    std::vector<std::string> readings{ToNfkc(name)};
    if (kHasTwins.IsMatch(readings[0])) readings.push_back(WithPlainLetters(readings[0]));
    for (const auto& [signs, letter] : kReadings) {
        for (size_t i = 0, known = readings.size(); i < known; ++i)
            if (signs.IsMatch(readings[i])) readings.push_back(signs.Replace(readings[i], letter));
    }
    std::vector<std::string> looks;
    std::ranges::transform(readings, std::back_inserter(looks), LookOf);
    return looks;
}

/// The capitals R and A of the game's display font differ by a hair.
std::string WithoutR(std::string_view name) {
    static const Regex kR("[RŔŖŘṘṚṜṞ]");
    return kR.Replace(ToNfkc(name), "A");
}

/// In a short name either may well be meant: Rina, Aina.
std::vector<std::string> LooksOfName(std::string_view name) {
    constexpr size_t kShort = 5;
    std::vector<std::string> looks = LooksOf(name);
    if (const std::string read = WithoutR(name); read != ToNfkc(name) && Utf16Length(read) > kShort)
        std::ranges::move(LooksOf(read), std::back_inserter(looks));
    return looks;
}

bool AreAlike(char one, char other) {
    const std::string both{std::min(one, other), std::max(one, other)};
    return one == other || std::ranges::count(kAlike, both) > 0;
}

bool IsLookOfGame(std::string_view look) {
    const auto looksOf = [](auto& names) {
        std::vector<std::string> looks;
        std::ranges::transform(names, std::back_inserter(looks), LookOf);
        return looks;
    };
    static const std::vector<std::string> kNames = looksOf(kNamesOfGame), kTitles = looksOf(kTitlesOfGame);
    const auto isWithin = [=](std::string_view own) { return !std::ranges::search(look, own, AreAlike).empty(); };
    const auto isAtEdge = [=](std::string_view title) {
        const size_t rest = look.size() - std::min(look.size(), title.size());
        return std::ranges::equal(look.substr(0, title.size()), title, AreAlike) ||
               std::ranges::equal(look.substr(rest), title, AreAlike);
    };
    return std::ranges::any_of(kNames, isWithin) || std::ranges::any_of(kTitles, isAtEdge);
}

/// None for a name with letters that a German has not: their marks could be taken for umlauts, or for nothing.
std::optional<std::string> UmlautsOf(std::string_view name) {
    static const Regex kPlain("[a-z0-9]"), kUmlauts("^[äöü]*$");
    const std::string umlauts = kPlain.Replace(CommonName(name), "");
    return kUmlauts.IsMatch(umlauts) ? std::optional(umlauts) : std::nullopt;
}

}  // namespace

bool IsName(std::string_view name) {
    static const Regex kName(R"(^(?!\p{M})((?!\p{Default_Ignorable_Code_Point})[\p{L}\p{M}\p{Nd}])+\z)");
    // Those of which the game has fonts: all others would look the same.
    static const Regex kDrawn(
        R"(^((?![\x{10000}-\x{10ffff}])[\p{Latin}\p{Greek}\p{Cyrillic}\p{Hangul}\p{Han}\p{Hiragana})"
        R"(\p{Katakana}\p{Bopomofo}\p{Thai}\x{600}-\x{6ff}\p{Common}\p{Inherited}])+\z)");
    return IsOneLine(name) && kName.IsMatch(name) && kDrawn.IsMatch(name) && IsOfOneHand(name);
}

const BadWordFilter& BannedWords(const Realm& realm) {
    static const BadWordFilter kWords(realm.Tables().Get<SubTable_ProhibitedWord>());
    return kWords;
}

bool IsBanned(const Realm& realm, std::string_view text) {
    static const Regex kUnseen(R"([\p{Cc}\p{Default_Ignorable_Code_Point}])");
    static const Regex kOfTwoAlphabets(
        R"((?<![^\s.])[^\s.]*(\p{Latin}[\p{Greek}\p{Cyrillic}]|[\p{Greek}\p{Cyrillic}]\p{Latin})[^\s.]*)");
    const std::string seen = kUnseen.Replace(ToNfkc(ReplaceAll(text, "…", " ")), "");
    const std::string read =
        kOfTwoAlphabets.Replace(seen, [](const Regex::Match& word) { return CommonName(word.Group(0)); });
    const BadWordFilter& banned = BannedWords(realm);
    return banned.ContainsBadWord(read) || banned.ContainsHiddenBadWord(read) || ChatGuard::ContainsAddress(read);
}

std::string CommonName(std::string_view name) {
    std::u32string common = ToCodePoints(FoldCase(ToNfkc(name)));
    std::erase_if(common, [](char32_t letter) { return letter == U' ' || letter == kDotAbove; });
    for (char32_t& letter : common) {
        if (const size_t found = kForeign.find(letter); found != kForeign.npos) letter = kLatin[found];
    }
    return ToUtf8(common);
}

std::function<bool(std::string_view)> AlikeTo(std::string_view name) {
    return [looks = LooksOfName(name), umlauts = UmlautsOf(name)](std::string_view other) {
        const std::vector<std::string> otherLooks = LooksOfName(other);
        const auto isAmongThem = [&](std::string_view look) {
            return std::ranges::any_of(otherLooks,
                                       [=](std::string_view one) { return std::ranges::equal(one, look, AreAlike); });
        };
        if (std::ranges::none_of(looks, isAmongThem)) return false;
        const auto others = UmlautsOf(other);
        return !umlauts || !others || *umlauts == *others;
    };
}

bool IsOfGame(std::string_view name) {
    if (std::ranges::count(kAlone, CommonName(name)) > 0) return true;
    static const Regex kGameMaster(
        R"(^GM(\z|\p{Lu}\p{Ll})|\p{Ll}GM\z|^(?i:gm)(?!\p{Latin})\p{L}|(?!\p{Latin})\p{L}(?i:gm)\z)");
    static const Regex kNumber(R"(^\p{Nd}+|\p{Nd}+$)"), kWord(R"(\p{Lu}\p{Ll}+)");
    std::vector<std::string> readings{std::string(name), kNumber.Replace(name, ""), WithoutR(name)};
    for (const Regex::Match& word : kWord.FindAll(name)) readings.emplace_back(word.Group(0));  // TheAdminTeam
    return std::ranges::any_of(readings, [](const std::string& reading) {
        return kGameMaster.IsMatch(ToNfkc(reading)) || std::ranges::any_of(LooksOf(reading), IsLookOfGame);
    });
}

bool IsTaken(const Realm& realm, std::string_view name, int64_t uid) {
    const auto isAlike = AlikeTo(name);
    const auto isOfOther = [&](const auto& one) {
        return one.first != uid && one.second.user.playerid != 0 && isAlike(one.second.profile.nick);
    };
    return IsOfGame(name) || std::ranges::any_of(realm.accounts, isOfOther) ||
           std::ranges::any_of(realm.Tables().Get<SubTable_BotData>(), isAlike, &SubTableItem_BotData::nickname);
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
