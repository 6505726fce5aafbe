#pragma once

#include <array>

#include "client/net/records/ClanSkillInfo.h"
#include "client/net/records/Profile.h"
#include "engine/values/OrderedMap.h"

class Realm;
enum class ClanSkillEffectType;
struct Account;
struct ClanSkillEffectValue;
struct InGameBuff;
struct Person;
struct SubTableItem_BotData;

/// Twelve clans belong to rivals and stand in clans.tsv. One is kept once a player has founded or changed it. Which
/// players are members stands in their cards.
struct Clan {
    struct Stay {
        int64_t rival = 0, since = 0, until = 0;  // until 0: he is still there
        FIELDS(Stay, rival, since, until);
    };

    ClanInfo info;                    // without counts, level, rank and leader's card: see CardOf
    std::vector<int64_t> rivals;      // those of its members whom the server plays
    std::vector<int64_t> applicants;  // players and rivals
    std::vector<int64_t> expelled;    // players who come back only if its leader accepts them
    std::array<int32_t, 3> skills = {}, researched = {};
    int64_t lastResearch = 0;             // the number of its day
    int64_t countedUntil = 0;             // the time to which its points hold what its rivals have done
    OrderedMap<int64_t, int64_t> merits;  // what each of them had brought by then; who was always there may be missing
    std::vector<Stay> stays;              // see StaysIn; of who was always there it may be missing
    FIELDS(Clan, info, rivals, applicants, expelled, skills, researched, lastResearch, countedUntil, merits, stays);
};

// All within a Change of the realm.

/// The ids of an emblem's parts, as screens can draw them.
std::vector<std::string> EmblemOf(std::string_view flag, std::string_view symbol);

bool IsLedByRival(const Clan& clan);
/// None also when the last of its members has left it.
std::optional<Clan> FindClan(const Realm& realm, int64_t id);
std::vector<Clan> AllClans(const Realm& realm);
/// By a player, while others are the rivals' own.
bool IsFounded(int64_t id);
/// To change it. It must exist.
Clan& ChangeClan(Realm& realm, int64_t id);
/// The clan that he leads, to change it. Null when he leads none, or another.
Clan* LedBy(Account& account, int64_t id);
std::vector<Person> MembersOf(const Realm& realm, const Clan& clan);
/// Their cards, as a clan's lists show them.
std::vector<Profile> ProfilesOf(const std::vector<Person>& people);
/// By its level.
int32_t PlacesIn(const Realm& realm, const Clan& clan);
/// Only those that have a place for one more.
std::vector<Clan> WithRoom(const Realm& realm, std::vector<Clan> clans);
/// Whole, as his screens show it. A rival who leads finds a place for one more whenever there is none left.
ClanInfo CardOf(const Account& reader, const Clan& clan);
/// In their order. For many it takes little longer than for one.
std::vector<ClanInfo> CardsOf(const Account& reader, const std::vector<Clan>& clans);
/// Writes onto a rival's card his clan, as others than its members know it, and what he has brought it.
void NameClan(const Realm& realm, const SubTableItem_BotData& rival, Profile& card);

/// He becomes a member of that clan, or with 0 leaves his, which keeps what he has brought it.
void EnterClan(Account& account, int64_t clanId);
/// EnterClan by the will of others, so he hears of it at once.
void MoveToClan(Account& account, int64_t clanId);
/// If he has led it, another one does.
void LeaveClan(Account& account);
/// To the player who has done most, or to such a rival when no player is left. Without any the clan is no more.
void ChangeLeader(const Realm& realm, Clan& clan);
/// His own card shows his clan as it is now.
void RenewClanCard(Account& account);
/// To his clan, and to his own merits in it.
void GiveClanPoints(Account& account, int64_t points);

/// The levels that are in force: what was researched on a day is so from the next one on.
const std::array<int32_t, 3>& SkillsInForce(const Realm& realm, const Clan& clan);
/// What the client is to know of that.
ClanSkillInfo SkillsOf(const Realm& realm, const Clan& clan);
/// What these give him of that kind, all together.
ClanSkillEffectValue SkillBonus(const Account& account, ClanSkillEffectType kind);
/// What of it he plays with on the field.
InGameBuff BuffsOf(const Account& account);
