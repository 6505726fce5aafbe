#include "localserver/people/Clan.h"

#include <algorithm>
#include <map>

#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/DOduradira/SharedWithServer/Define/EmblemPart.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/people/SubTable_ClanLevel.h"
#include "client/data/tables/people/SubTable_ClanSkillEffect.h"
#include "client/data/tables/people/SubTable_ClanSkillLevel.h"
#include "client/data/tables/system/eLanguage.h"
#include "client/net/push/Packets.h"
#include "localserver/people/People.h"
#include "localserver/people/Rivals.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"
#include "localserver/realm/Sheet.h"

namespace {

constexpr int32_t kGroupsOfRivals = 15;  // of which the first twelve are the clans
constexpr int64_t kPointsForDeed = 10;   // a stage that a rival clears, or a raid for his clan

constexpr std::array kLanguagesOfNotice = {eLanguage::English, eLanguage::German, eLanguage::Korean};
constexpr size_t kNotices = 3;  // the sheet's first column of them

const std::vector<std::vector<std::string>>& SheetOfClans() {
    static const auto rows = ReadSheet("people/clans.tsv");
    return rows;
}

/// The sheet's, by their ids from 1.
const std::vector<ClanInfo>& ClansOfRivals() {
    static const std::vector<ClanInfo> clans = [] {
        std::vector<ClanInfo> read;
        for (const auto& row : SheetOfClans()) {
            const auto id = int64_t(read.size()) + 1;
            read.push_back(
                {.clanId = id,
                 .name = row[0],
                 .notice = row[kNotices],
                 .emblem = {std::string(kEmblemFlags.kind) + row[1], std::string(kEmblemSymbols.kind) + row[2]},
                 .reqStar = id % 2 == 0 ? 0 : 5 * id,
                 .autoJoin = id % 2 == 0});
        }
        return read;
    }();
    return clans;
}

/// Rivals greet everybody in his own language. What a player has written stays as it is.
std::string NoticeFor(const Account& reader, const ClanInfo& clan) {
    if (IsFounded(clan.clanId) || clan.notice != ClansOfRivals()[size_t(clan.clanId) - 1].notice) return clan.notice;
    const auto language = std::ranges::find(kLanguagesOfNotice, reader.Language());
    const auto column = language != kLanguagesOfNotice.end() ? language - kLanguagesOfNotice.begin() : 0;
    return SheetOfClans()[size_t(clan.clanId) - 1][kNotices + size_t(column)];
}

/// The first in place of one that there is not.
std::string OneOf(const EmblemPart& all, std::string_view wanted) {
    for (int32_t i = 0; i < all.count; ++i) {
        if (all.Name(i) == wanted) return std::string(wanted);
    }
    return all.Name(0);
}

int64_t FirstClanOf(const SubTableItem_BotData& rival) {
    const int64_t id = 1 + rival.id % kGroupsOfRivals;
    return id <= std::ssize(ClansOfRivals()) ? id : 0;
}

/// As it is before a player changes it: led by the strongest, with points for what all have achieved.
Clan MadeFrom(const Realm& realm, const ClanInfo& info) {
    Clan clan{.info = info};
    for (const auto& rival : realm.Tables().Get<SubTable_BotData>()) {
        if (FirstClanOf(rival) != info.clanId) continue;
        clan.rivals.push_back(rival.uid);
        clan.info.leaderUid = rival.uid;  // they stand in the order of their strength
        clan.info.exp += kPointsForDeed * rival.campaignStage;
    }
    return clan;
}

/// For what a rival has done until he has come so far.
int64_t PointsFor(const Progress& progress) { return kPointsForDeed * (progress.stage + progress.raids); }

/// What one of its rivals has brought since they were last counted.
int64_t NewPointsOf(const Realm& realm, const Clan& clan, const SubTableItem_BotData& rival) {
    const DateTime counted = DateTime::FromUnixMilliseconds(clan.countedUntil);
    return PointsFor(ProgressOf(realm, rival)) - PointsFor(ProgressOf(realm, rival, counted));
}

/// What he had brought until then. Who was always there began with what the tables tell of him, and older realms have
/// noted nothing else.
int64_t CountedPointsOf(const Realm& realm, const Clan& clan, const SubTableItem_BotData& rival) {
    if (const int64_t* counted = clan.merits.Find(rival.uid)) return *counted;
    if (FirstClanOf(rival) != clan.info.clanId) return 0;
    const DateTime counted = DateTime::FromUnixMilliseconds(clan.countedUntil);
    return kPointsForDeed * rival.campaignStage + PointsFor(ProgressOf(realm, rival, counted)) -
           PointsFor(ProgressOf(realm, rival, realm.FirstDay()));
}

/// Without those whom the tables have lost.
std::vector<const SubTableItem_BotData*> RivalsIn(const Realm& realm, const Clan& clan) {
    std::vector<const SubTableItem_BotData*> rivals;
    for (const int64_t uid : clan.rivals) {
        const auto* rival = realm.Tables().Get<SubTable_BotData>().Find(&SubTableItem_BotData::uid, uid);
        if (rival) rivals.push_back(rival);
    }
    return rivals;
}

int64_t PointsOf(const Realm& realm, const Clan& clan) {
    int64_t points = clan.info.exp;
    for (const auto* rival : RivalsIn(realm, clan)) points += NewPointsOf(realm, clan, *rival);
    return points;
}

/// Null below the first.
const SubTableItem_ClanLevel* LevelOf(const Realm& realm, const Clan& clan) {
    const SubTableItem_ClanLevel* reached = nullptr;
    for (const auto& level : realm.Tables().Get<SubTable_ClanLevel>()) {
        if (level.needPoint <= clan.info.exp) reached = &level;
    }
    return reached;
}

/// With what its rivals have done since.
Clan AsOfNow(const Realm& realm, Clan clan) {
    for (const auto* rival : RivalsIn(realm, clan)) {
        const int64_t points = NewPointsOf(realm, clan, *rival);
        clan.merits[rival->uid] = CountedPointsOf(realm, clan, *rival) + points;
        clan.info.exp += points;
    }
    clan.countedUntil = realm.Now().UnixMilliseconds();
    return clan;
}

/// While no player has changed it, it knows whatever its level allows.
Clan RivalsOwn(const Realm& realm, const ClanInfo& info) {
    Clan clan = AsOfNow(realm, MadeFrom(realm, info));
    const SubTableItem_ClanLevel* reached = LevelOf(realm, clan);
    for (int32_t id = 1; int32_t& learned : clan.researched) {
        const auto* skill = realm.Tables().Get<SubTable_ClanSkillLevel>().Get_Item(id++);
        const auto isWithinReach = [&](const ClanSkillStep& step) { return reached && step.needLevel <= reached->id; };
        learned = skill ? int32_t(std::ranges::count_if(skill->levels, isWithinReach)) : 0;
    }
    clan.skills = clan.researched;
    return clan;
}

std::map<int64_t, int32_t> PlayersByClan(const Realm& realm) {
    std::map<int64_t, int32_t> players;
    for (const auto& [uid, account] : realm.accounts) ++players[account.profile.clanId];
    return players;
}

/// Looks at each where it is, without a copy of it.
std::vector<int64_t> PointsOfAll(const Realm& realm) {
    std::vector<int64_t> points;
    for (const auto& [id, clan] : realm.clans) {
        if (clan.info.leaderUid != 0) points.push_back(PointsOf(realm, clan));
    }
    for (const ClanInfo& info : ClansOfRivals()) {
        if (!realm.clans.Look(info.clanId)) points.push_back(PointsOf(realm, MadeFrom(realm, info)));
    }
    return points;
}

}  // namespace

std::vector<std::string> EmblemOf(std::string_view flag, std::string_view symbol) {
    return {OneOf(kEmblemFlags, flag), OneOf(kEmblemSymbols, symbol)};
}

bool IsLedByRival(const Clan& clan) { return std::ranges::count(clan.rivals, clan.info.leaderUid) > 0; }

std::optional<Clan> FindClan(const Realm& realm, int64_t id) {
    if (const Clan* kept = realm.clans.Look(id)) {
        return kept->info.leaderUid != 0 ? std::optional(AsOfNow(realm, *kept)) : std::nullopt;
    }
    const auto info = std::ranges::find(ClansOfRivals(), id, &ClanInfo::clanId);
    return info != ClansOfRivals().end() ? std::optional(RivalsOwn(realm, *info)) : std::nullopt;
}

std::vector<Clan> AllClans(const Realm& realm) {
    std::vector<Clan> clans;
    for (const auto& [id, clan] : realm.clans) clans.push_back(AsOfNow(realm, clan));
    for (const ClanInfo& info : ClansOfRivals()) {
        if (!realm.clans.Look(info.clanId)) clans.push_back(RivalsOwn(realm, info));
    }
    std::erase_if(clans, [&](const Clan& clan) { return clan.info.leaderUid == 0; });
    return clans;
}

bool IsFounded(int64_t id) { return id > std::ssize(ClansOfRivals()); }

Clan& ChangeClan(Realm& realm, int64_t id) {
    if (Clan* kept = realm.clans.Find(id)) return *kept = AsOfNow(realm, std::move(*kept));
    Clan clan = FindClan(realm, id).value();
    return realm.clans.Make(id) = std::move(clan);
}

Clan* LedBy(Account& account, int64_t id) {
    const auto clan = FindClan(*account.realm, account.profile.clanId);
    const bool isLeader = clan && clan->info.clanId == id && clan->info.leaderUid == account.user.uid;
    return isLeader ? &ChangeClan(*account.realm, id) : nullptr;
}

std::vector<Person> MembersOf(const Realm& realm, const Clan& clan) {
    std::vector<int64_t> members;
    for (const auto& [uid, account] : realm.accounts) {
        if (account.profile.clanId == clan.info.clanId) members.push_back(uid);
    }
    std::ranges::copy(clan.rivals, std::back_inserter(members));
    return FindPeople(realm, members);
}

std::vector<Profile> ProfilesOf(const std::vector<Person>& people) {
    std::vector<Profile> profiles;
    for (const Person& person : people) profiles.emplace_back(person.card.CloneWithoutClanInfo()).score = person.stars;
    return profiles;
}

int32_t PlacesIn(const Realm& realm, const Clan& clan) {
    const SubTableItem_ClanLevel* level = LevelOf(realm, clan);
    return level ? level->levelEffectValue : 0;
}

std::vector<Clan> WithRoom(const Realm& realm, std::vector<Clan> clans) {
    std::map<int64_t, int32_t> players = PlayersByClan(realm);
    std::erase_if(clans, [&](const Clan& clan) {
        return !IsLedByRival(clan) && std::ssize(clan.rivals) + players[clan.info.clanId] >= PlacesIn(realm, clan);
    });
    return clans;
}

std::vector<ClanInfo> CardsOf(const Account& reader, const std::vector<Clan>& clans) {
    const Realm& realm = *reader.realm;
    std::map<int64_t, int32_t> players = PlayersByClan(realm);
    const std::vector<int64_t> points = PointsOfAll(realm);
    std::vector<int64_t> uids;
    for (const Clan& clan : clans) uids.push_back(clan.info.leaderUid);
    const std::vector<Person> leaders = FindPeople(realm, uids);
    std::vector<ClanInfo> cards;
    for (const Clan& clan : clans) {
        ClanInfo& card = cards.emplace_back(clan.info);
        card.notice = NoticeFor(reader, clan.info);
        if (const SubTableItem_ClanLevel* level = LevelOf(realm, clan)) card.lv = level->id;
        card.currCnt = int32_t(clan.rivals.size()) + players[card.clanId];
        card.maxCnt = std::max(PlacesIn(realm, clan), card.currCnt + (IsLedByRival(clan) ? 1 : 0));
        card.rank = 1 + std::ranges::count_if(points, [&](int64_t others) { return others > card.exp; });
        const auto isLeader = [&](const Person& person) { return person.card.uid == card.leaderUid; };
        const auto leader = std::ranges::find_if(leaders, isLeader);
        if (leader != leaders.end()) card.SetLeaderProfile(leader->card);
    }
    return cards;
}

ClanInfo CardOf(const Account& reader, const Clan& clan) { return CardsOf(reader, {clan}).front(); }

void NameClan(const Realm& realm, const SubTableItem_BotData& rival, Profile& card) {
    const auto name = [&](const Clan& clan) {
        card.clanId = clan.info.clanId;
        card.clanExp = CountedPointsOf(realm, clan, rival) + NewPointsOf(realm, clan, rival);
        card.clanInfo = std::make_shared<ClanInfo>(ClanInfo::CreateLite(card.clanId, clan.info.name, clan.info.emblem));
    };
    for (const auto& [id, clan] : realm.clans) {
        if (std::ranges::count(clan.rivals, rival.uid) > 0) return name(clan);
    }
    const int64_t first = FirstClanOf(rival);
    if (first != 0 && !realm.clans.Look(first)) name({.info = ClansOfRivals()[size_t(first) - 1]});
}

void EnterClan(Account& account, int64_t clanId) {
    account.profile.clanId = FindClan(*account.realm, clanId) ? clanId : 0;
    account.profile.clanExp = 0;
    RenewClanCard(account);
}

void RenewClanCard(Account& account) {
    const auto clan = FindClan(*account.realm, account.profile.clanId);
    account.profile.clanInfo = clan ? std::make_shared<ClanInfo>(CardOf(account, *clan)) : nullptr;
}

void LeaveClan(Account& account) {
    const int64_t id = account.profile.clanId;
    if (id == 0) return;
    EnterClan(account, 0);
    Clan& clan = ChangeClan(*account.realm, id);
    if (clan.info.leaderUid == account.user.uid) ChangeLeader(*account.realm, clan);
}

void ChangeLeader(const Realm& realm, Clan& clan) {
    const std::vector<Person> left = MembersOf(realm, clan);
    const int64_t active = realm.Now().UnixMilliseconds() - kAbsence;
    const auto claim = [=](const Person& person) {
        return std::tuple(person.account != nullptr, person.card.lastAccessTimeMs > active, person.card.clanExp);
    };
    const auto heir = std::ranges::max_element(left, {}, claim);
    clan.info.leaderUid = heir != left.end() ? heir->card.uid : 0;
}

void MoveToClan(Account& account, int64_t clanId) {
    const auto clan = FindClan(*account.realm, clanId != 0 ? clanId : account.profile.clanId);
    if (!clan || clanId == account.profile.clanId) return;
    EnterClan(account, clanId);
    const PacketCmd cmd = clanId != 0 ? PacketCmd::ClanJoin : PacketCmd::ClanKick;
    account.realm->Push(account.user.uid,
                        Network::Socket::ClanEvent{{cmd, account.user.uid}, clan->info.name, clan->info.clanId});
}

void GiveClanPoints(Account& account, int64_t points) {
    if (account.profile.clanId == 0) return;
    account.profile.clanExp += points;
    ChangeClan(*account.realm, account.profile.clanId).info.exp += points;
}

const std::array<int32_t, 3>& SkillsInForce(const Realm& realm, const Clan& clan) {
    return clan.lastResearch == PeriodOf(Every::Day, realm.Now()).number ? clan.skills : clan.researched;
}

ClanSkillInfo SkillsOf(const Realm& realm, const Clan& clan) {
    const auto& applied = SkillsInForce(realm, clan);
    return {.appliedSkills = {applied.begin(), applied.end()},
            .researchingSkills = {clan.researched.begin(), clan.researched.end()},
            .isDone = clan.lastResearch == PeriodOf(Every::Day, realm.Now()).number};
}

ClanSkillEffectValue SkillBonus(const Account& account, ClanSkillEffectType kind) {
    ClanSkillEffectValue sum{.effectType = kind};
    const auto clan = FindClan(*account.realm, account.profile.clanId);
    if (!clan) return sum;
    for (int32_t id = 1; const int32_t level : SkillsInForce(*account.realm, *clan)) {
        const auto* skill = account.Tables().Get<SubTable_ClanSkillLevel>().Get_Item(id++);
        if (!skill || level < 1) continue;
        const int32_t effect = skill->levels[size_t(level) - 1].levelEffect;
        const auto* row = account.Tables().Get<SubTable_ClanSkillEffect>().Get_Item(effect);
        for (const ClanSkillEffectSlot& slot : row ? row->effects : decltype(row->effects)()) {
            if (slot.Type() != kind) continue;
            sum.value1 += slot.effectValue_1;
            sum.value2 += slot.effectValue_2;
        }
    }
    return sum;
}

InGameBuff BuffsOf(const Account& account) {
    return {{{InGameBuffId::MergeLuckyRate, SkillBonus(account, ClanSkillEffectType::MergeRateBonus).value1}}};
}
