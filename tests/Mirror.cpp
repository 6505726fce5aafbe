/*
 * Finds where the client's player data has run apart from what a login at this moment would bring.
 * Look first decides whether a comparison makes sense now, by the time of the last answer and by
 * whether a poll is still due. Then PlayerOfLoginNow builds a second player from the realm, and
 * Comparison walks both along their reflected types, collecting differences by path. Deviations
 * that are expected are left out by path patterns. What one look has found is kept for the next,
 * since only a difference that lasts over two looks is told.
 */
#include "tests/Mirror.h"

#include <algorithm>

#include <fmt/core.h>
#include <fnmatch.h>
#include <gmock/gmock.h>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/Table.h"
#include "client/game/main/CompGameMain.h"
#include "client/net/commands/LoginCommands.h"
#include "localserver/account/Login.h"
#include "localserver/dragons/Merges.h"
#include "localserver/realm/Calendar.h"

namespace {

/// A field that may run apart, and why.
struct Exception {
    const char* path;
    // For the reader of these lists; the comparison goes by the path alone.
    const char* reason;
};

constexpr char kVisit[] = "each login is another visit";
constexpr char kIncome[] = "each login pays for the time since the last answer";
constexpr char kLoginOnly[] = "only a login brings it";
constexpr char kAskedFor[] = "its own screens ask for it";
constexpr char kOwn[] = "the client's own";
constexpr char kMerges[] = "merges on the field are the client's, until its next request that concerns dragons";

constexpr Exception kExceptions[] = {
    {"/createdDateTime", kVisit},
    {"*/timestamp", kVisit},
    {"*/lastAccessTimeMs", kVisit},
    {"*/SubPlayerData_PeriodicReset/*", kVisit},
    {"*/m_isNewUser", kVisit},
    {"*/isFirstLogin", kVisit},

    {"*/stageRewardTime", kIncome},
    {"*/m_stageRewardTime", kIncome},
    {"*/m_lastRewardGapTime", kIncome},
    {"*/m_offLineRewards*", kIncome},
    {"*/SubPlayerData_Asset/*/_count", "CompareAmounts knows how it runs on"},
    {"*/SubPlayerData_Asset/*/lastReflashTime", "CompareAmounts knows how it runs on"},

    {"*/ClientCombineList", kMerges},
    {"*/dataEvolSet_Dic/common_*/level", kMerges},

    {"/weeklyPackage*", kLoginOnly},
    {"*/m_dicInGameBuff/*", "a login brings it, or the next level of an outfit"},
    {"/summonFestivalPackage*", "the next poll brings it"},
    {"*/hotTimeEventList/EventPackage", "the next poll brings it to who has just got a door to the fair"},

    {"*/SubPlayerData_AccumPaymentInfo/*", kAskedFor},
    {"*/SubPlayerData_AttackInfo/*", kAskedFor},
    {"*/SubPlayerData_ClanRaid/*", kAskedFor},
    {"*/SubPlayerData_DailyBoss/*", kAskedFor},
    {"*/SubPlayerData_DealBoss/*", kAskedFor},
    {"*/SubPlayerData_FriendlyPVP/*", kAskedFor},
    {"*/SubPlayerData_NewYearInfo/*", kAskedFor},
    {"*/SubPlayerData_RaidInfo/*", kAskedFor},
    {"*/SubPlayerData_RankingPVP/*", kAskedFor},
    {"*/SubPlayerData_EventPass/detailByPassId*", kAskedFor},
    {"*/m_plunderLogList*", kAskedFor},
    {"*/m_friendList*", kAskedFor},
    {"*/runeIdAndCountList*", "those of the last summons"},
    {"*/SubPlayerData_EventPass/*/redDot/*", "every answer tells redDotByPassId in its place"},

    {"*/SubPlayerData_Action/*", kOwn},
    {"*/m_beforeDragonMasteryLevel", kOwn},
    {"/profile/clanJoinLimitTimeMs", "who leaves a clan counts by the client's clock"},
    {"*/attackerProfileList*", "he goes on to know who has hurt a dragon that is healed"},
    {"/showJumping*", kOwn},
    {"/showReviewType", kOwn},
    {"/jumpingPackageKey", "that of the offer which an answer has just brought"},
};

/// What may run apart once a day has turned since the login, or his time as a newcomer has ended.
constexpr Exception kExceptionsOfOldLogins[] = {
    {"*/m_userType*", kLoginOnly},
    {"*/SubPlayerData_EventPass/activePassList*", kLoginOnly},
    {"*/SubPlayerData_EventPass/passById*", kLoginOnly},
    {"*/m_summonDragonResetTime", kAskedFor},
    {"*/runeSummonInfo/*", kAskedFor},
};

bool IsIn(std::span<const Exception> exceptions, const std::string& path) {
    return std::ranges::any_of(exceptions,
                               [&](const Exception& one) { return fnmatch(one.path, path.c_str(), 0) == 0; });
}

// Numbers the calendar's days, so two times a minute apart still differ if the turn of the day
// lies between them.
int64_t DayOf(DateTime time) { return PeriodOf(Every::Day, time).number; }

/// A missing part and an empty one are the same to every screen.
bool IsEmpty(const Type& type, const void* value) {
    // Goes down through records and optionals. Numbers and texts never count as empty, so a record
    // with a number in it isn't empty even when that is 0. A list counts by its length alone: one
    // empty element makes it not empty.
    const auto isEmpty = [&](const Field& field) { return !field.IsData() || IsEmpty(*field.type, field.In(value)); };
    switch (type.kind) {
        case Type::Kind::Record: return std::ranges::all_of(type.record().fields, isEmpty);
        case Type::Kind::Optional: return type.count(value) == 0 || IsEmpty(*type.element, type.At(value, 0));
        case Type::Kind::List: return type.count(value) == 0;
        case Type::Kind::Map: return type.EntriesOf(value).empty();
        default: return false;
    }
}

/// For some days there are offers and a pass for who is new, or has come back.
bool HasSettledIn(const PlayerData& player) {
    const int64_t end = player.Get<SubPlayerData_GameInfo>().UserTypeEndDate();
    // An end of 0 means that none is set, and such a player has not settled in. The very
    // millisecond of the end already counts as past it.
    return end != 0 && end <= JTimer::Instance()->Get_UTCNow(true).UnixMilliseconds();
}

/// Field by field, down to those that differ.
class Comparison {
public:
    // Here "mine" is what the client holds and "told" what the login brings. The whole comparison
    // runs in the constructor, so the differences are complete as soon as the object exists.
    // Whether the login is old must be known before, since Differ asks for it.
    Comparison(const PlayerData& mine, const PlayerData& told)
        : _isLoginOld(DayOf(mine.createdDateTime) != DayOf(told.createdDateTime) || HasSettledIn(mine)) {
        Compare(kType<PlayerData>, &mine, &told);
        CompareAmounts(mine, told);
    }

    OrderedMap<std::string, std::string> differences;  // by path

private:
    void Compare(const Type& type, const void* mine, const void* told) {
        switch (type.kind) {
            case Type::Kind::Record: return CompareFields(type, mine, told);
            case Type::Kind::List:
            case Type::Kind::Optional: return CompareLists(type, mine, told);
            case Type::Kind::Map: return CompareMaps(type, mine, told);
            case Type::Kind::Text:
                if (*static_cast<const std::string*>(mine) == *static_cast<const std::string*>(told)) return;
                return Differ(type, mine, told);
            default:
                // Other kinds are compared by their printed form, which spares a case for each of
                // them.
                if (PrintValue(type, mine) != PrintValue(type, told)) Differ(type, mine, told);
        }
    }

    void CompareFields(const Type& type, const void* mine, const void* told) {
        for (const Field& field : type.record().fields) {
            // Fields that aren't data are passed over, here as in IsEmpty.
            if (field.IsData()) Within(field.name, [&] { Compare(*field.type, field.In(mine), field.In(told)); });
        }
    }

    void CompareLists(const Type& type, const void* mine, const void* told) {
        // An optional is treated as a list of at most one element.
        const size_t count = type.count(mine);
        // Must come before the counts are compared: an unset optional and one that holds an empty
        // record have the counts 0 and 1, yet are the same.
        if (IsEmpty(type, mine) && IsEmpty(type, told)) return;
        // With 2 elements against 3 it isn't clear which belong together, so the list is told as a
        // whole.
        if (count != type.count(told)) return Differ(type, mine, told);
        for (size_t i = 0; i < count; ++i) {
            const auto compare = [&] { Compare(*type.element, type.At(mine, i), type.At(told, i)); };
            // An element's index becomes part of the path, as in "/list/0/name"; an optional's
            // content keeps the path of the optional.
            type.kind == Type::Kind::List ? Within(PrintValue(i), compare) : compare();
        }
    }

    void CompareMaps(const Type& type, const void* mine, const void* told) {
        // Joins both maps by their printed keys. A key that only one side has leaves the other
        // pointer null, and Differ then tells that side as "nothing". The pointers lead into the
        // two players and hold only as long as those.
        OrderedMap<std::string, std::pair<const void*, const void*>> entries;
        for (const auto& [key, value] : type.EntriesOf(mine)) entries[PrintValue(*type.key, key)].first = value;
        for (const auto& [key, value] : type.EntriesOf(told)) entries[PrintValue(*type.key, key)].second = value;
        for (const auto& [key, values] : entries) {
            const auto& [own, other] = values;
            Within(key, [&] {
                own != nullptr&& other ? Compare(*type.element, own, other) : Differ(*type.element, own, other);
            });
        }
    }

    void Within(std::string_view place, const auto& compare) {
        // All levels share one path. It grows for the time of the call and is cut back afterwards:
        // "/profile" becomes "/profile/clanId" and then "/profile" again, ready for the next
        // field.
        const size_t length = _path.size();
        _path.append("/").append(place);
        compare();
        _path.resize(length);
    }

    void Differ(const Type& type, const void* mine, const void* told) {
        // A missing counterpart comes only from CompareMaps, where at least one side has the
        // entry, so "mine" isn't null here. Only the client's surplus can be excused as over; an
        // entry that just the login brings is a difference.
        if (!told && IsOver(type, mine)) return;
        // The second list counts only for old logins. After a login of today, a difference in
        // those fields is told like any other.
        if (IsIn(kExceptions, _path) || (_isLoginOld && IsIn(kExceptionsOfOldLogins, _path))) return;
        const auto text = [&](const void* value) { return value ? ToJson(type, value) : std::string("nothing"); };
        differences[_path] = fmt::format("he has {}, and a new login brings {}", text(mine), text(told));
    }

    /// An offer or event that no screen shows any more, though the client still knows it.
    bool IsOver(const Type& type, const void* value) const {
        if (type.identity == kIdentity<SpecialProduct>)
            return static_cast<const SpecialProduct*>(value)->openingSec <= _now.UnixMilliseconds();
        if (type.identity == kIdentity<DataHotTimeItem>) return !static_cast<const DataHotTimeItem*>(value)->IsOK(_now);
        return type.identity == kIdentity<DataEventItem> && static_cast<const DataEventItem*>(value)->isWithdrawn;
    }

    void CompareAmounts(const PlayerData& mine, const PlayerData& told);

    const bool _isLoginOld;
    const DateTime _now = JTimer::Instance()->Get_UTCNow(true);
    std::string _path;
};

/// With what has charged and come in since the last answer. That loses a fraction with each fallen enemy, and a part
/// of a second with the answer's way.
void Comparison::CompareAmounts(const PlayerData& mine, const PlayerData& told) {
    const auto& progress = mine.Get<SubPlayerData_GameInfo>();
    const DateTime now = JTimer::Instance()->Get_UTCNow(true);
    // The client's store doesn't hold the income since the last answer, while a login pays it out,
    // so it is added to the client's side. The value for one second later shows how much a second
    // is worth.
    const auto income = progress.GetRewardValue(now), incomeWithNextSecond = progress.GetRewardValue(now.AddSeconds(1));
    const double seconds =
        (now - DateTime::FromUnixMilliseconds(progress.UserInfo()->gameInfo.stageRewardTime)).TotalSeconds();
    // Goes by the rows of the client's table; each asset is compared, also one without income.
    for (const auto& [assetId, row] : mine.table->assetSubTableItem_Dic) {
        const BigInt has = mine.Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(assetId) + income.ValueOr(assetId);
        const BigInt brought = told.Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(assetId);
        // How far the two may lie apart, in either direction. With an income of 100 now and 110 a
        // second later, 4 seconds after the last answer, that is 10 + 20 + 2 = 32: if the client's
        // store has 0 of it, a login may bring from 68 to 132. An asset without income must agree
        // exactly.
        const int64_t lost = income.Contains(assetId) ? incomeWithNextSecond.ValueOr(assetId) -
                                                            income.ValueOr(assetId) + int64_t(5 * seconds) + 2
                                                      : 0;
        if (has > brought + lost || brought > has + lost)
            differences[std::string(assetId)] =
                fmt::format("he has {}, and a new login brings {}", has.ToString(), brought.ToString());
    }
}

/// As it would travel, with the merges of which the server has not heard yet.
std::shared_ptr<const PlayerData> PlayerOfLoginNow(Realm& realm) {
    const PlayerData& mine = MyPlayerData();
    std::string sent;
    ClanSkillInfo skills;
    realm.Change([&] {
        // The realm must have an account for the client's player.
        Account& account = *realm.accounts.Find(mine.uid);
        // Must come before Welcome puts the answer together, or the login would bring the dragons
        // as they were before the merges.
        BookMerges(account, mine.Get<SubPlayerData_Character>().ClientCombineList);
        sent = ToJson(Welcome(account));
        const auto clan = FindClan(realm, account.profile.clanId);
        if (clan) skills = SkillsOf(realm, *clan);
        return false;
    });
    ResLogin answer;
    // The answer goes through JSON and back like a real one, so a field that gets lost on the way
    // shows as a difference, too.
    EXPECT_TRUE(FromJson(sent, answer));
    answer.slotResult.reset();  // it would change a setting

    // Language, country and store are taken over from the client's player, so that they don't show
    // as differences.
    const auto player = MakePlayer(
        {.glang = mine.language, .country = mine.createdCountry, .store = mine.marketPlatformTypeName}, answer);
    FillStores(*player, answer);
    // Not the login brings these, but what the client asks next, unless he has been refused.
    const bool hasAsked = !mine.Get<SubPlayerData_ClanSkill>().AppliedSkills().empty();
    if (hasAsked) player->Get<SubPlayerData_ClanSkill>().Apply_ClanSkillInfo(skills);
    return player;
}

/// The time of the last answer that has told what has changed.
int64_t LastAnswer() {
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    const User* user = player ? player->Get<SubPlayerData_GameInfo>().UserInfo() : nullptr;
    // 0 stands for no player or no user yet, and Look then compares nothing.
    return user ? user->gameInfo.stageRewardTime : 0;
}

}  // namespace

std::vector<std::string> Mirror::Look(Realm& realm) {
    const int64_t answer = LastAnswer();
    // The order matters. Without a player, IsPollAwaited must not be asked, since it reads his
    // data. It comes before the check for a new answer because it keeps track of the player and
    // the day, which it should do at every such look.
    if (answer == 0 || IsPollAwaited() || answer == _lastAnswer) return {};
    // Set only when a comparison follows. An answer that was passed over because of a poll can
    // still be looked at later.
    _lastAnswer = answer;

    std::vector<std::string> findings;
    std::set<std::string> seen;
    const auto told = PlayerOfLoginNow(realm);
    for (const auto& [path, difference] : Comparison(MyPlayerData(), *told).differences) {
        // A path found in looks 1, 2 and 3 is only remembered in the first, told in the second and
        // silent in the third. It enters _told just when it is told, so a passing difference
        // doesn't use up its one report.
        if (_seen.contains(path) && _told.insert(path).second) findings.push_back(path + ": " + difference);
        seen.insert(path);
    }
    // Replaced and not added to, so a path that is missing from one look has to be found twice in
    // a row again.
    _seen = std::move(seen);
    return findings;
}

bool Mirror::IsPollAwaited() {
    constexpr double kUntilThePoll = 70;  // seconds, also when the first request has been refused
    const double now = Time::Game();
    // Where a script has logged somebody else in, the poll on its way may still tell of the former.
    const int64_t uid = MyPlayerData().uid, former = std::exchange(_uid, uid);
    // At the first look there is no former player, and so no replacement.
    if (former != 0 && former != uid) _replaced = now;
    // With a replacement at second 100, nothing is compared before second 170.
    if (_replaced && now < *_replaced + kUntilThePoll) return true;

    const int64_t today = DayOf(JTimer::Instance()->Get_UTCNow(true));
    // The day is noted before the return below, so that a turn is dated from the look that first
    // sees it.
    if (std::exchange(_day, today) != today) _turned = now;
    if (DayOf(MyPlayerData().createdDateTime) == today) return false;  // his login has told him

    const Ref<CompGameMain> main = CompGameMain::Instance();
    // No main battle counts as idle, too.
    const bool isIdleMode = !main || main->modeId == ModeId::Campaign || main->modeId == ModeId::AncientRuin;
    // In the other modes the wait starts anew with each look. If the day turns at second 200 and
    // such a mode is last seen at 500, the poll is awaited until 570.
    if (!isIdleMode) _turned = now;
    return now < _turned + kUntilThePoll;
}
