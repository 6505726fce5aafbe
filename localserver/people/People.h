#pragma once

#include <string_view>

#include "client/net/records/NetDataPVPDeck.h"
#include "client/net/records/RankerInfo.h"
#include "engine/values/DateTime.h"

class Realm;
struct Account;
struct SubTableItem_BotData;

/// Anybody whom a player can meet: another player, or a rival of the tables, whom the server plays. No screen and no
/// handler tells them apart. Within a Change of the realm.
struct Person {
    Profile card;
    int32_t stage = 0;                 // of the campaign, the next one to play
    int32_t stars = 0;                 // stages won, and floors of ruins
    int32_t tamer = 0;                 // the outfit that he wears
    const Account* account = nullptr;  // one of these two is null
    const SubTableItem_BotData* rival = nullptr;
};

std::optional<Person> FindPerson(const Realm& realm, int64_t uid);
/// False also for who has left the game, and can be nobody's friend or clan-mate any more.
bool IsThere(const Realm& realm, int64_t uid);
bool HasBlocked(const Account& account, int64_t uid);
/// In their order, without those who don't exist.
std::vector<Person> FindPeople(const Realm& realm, const std::vector<int64_t>& uids);
std::vector<Person> Rivals(const Realm& realm);
/// Without those who have left the game.
std::vector<Person> Everybody(const Realm& realm);
/// The player, and those who are nearest to him in the campaign: rivals, and a few friends. Rivals count as they stood
/// at that time.
std::vector<Person> GroupOf(const Account& player, size_t size, DateTime time);

struct Neighbour {
    int64_t uid = 0, distance = 0;  // how far from what is wanted
    FIELDS(Neighbour, uid, distance);
};
/// All rivals, by how far their stage was from that one at that time.
std::vector<Neighbour> RivalsAround(const Realm& realm, int32_t stage, DateTime time);
/// So many who are nearest. At most two of them are players, since those may never come back.
std::vector<Neighbour> Nearest(const Realm& realm, std::vector<Neighbour> others, size_t count);

NetDataUserBasic BasicsOf(const Person& person);
ProfileDto ShortCardOf(const Person& person);
/// The team that others meet in that world, with the stats of its dragons.
NetDataPVPDeck DeckOf(const Realm& realm, const Person& person, std::string_view worldId);
/// The dragon that he lends, with all its power; none while he has no rare one.
std::optional<NetDataCharacter> HelperOf(const Realm& realm, const Person& person);
/// Makes one that this player borrows as young as his own best, and at most twice as powerful, so that his fights stay
/// his.
void FitTo(const Account& borrower, NetDataCharacter& dragon);
/// Of his team for that world.
int64_t TeamPowerOf(const Realm& realm, const Person& person, std::string_view worldId);

/// One of the five whose team for that world comes nearest in power to the best that he could have, or to so many times
/// that, by the dice of that subject: no friend, nobody whom he has asked to be one, and not whom he has met latest.
/// In the league a rival may be his friend. Players meet each other once friends are open to both. Throws when he is
/// alone.
Person PickOpponent(Account& account, std::string_view subject, std::string_view worldId, double strength = 1,
                    int64_t latest = 0);
