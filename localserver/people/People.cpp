/*
 * Gives players and the rivals of the tables one common form, Person, and derives cards, teams,
 * power and neighbours from it. A Person points either to an account or to a rival's row, and the
 * functions for teams and helpers choose their way by which it is; it must not outlive what it
 * points to. Everybody and Rivals give people without working out their place on the board, which
 * FindPeople adds. PickOpponent joins these parts: it weighs everybody's team, takes the nearest,
 * and only then has the full card of one written.
 */
#include "localserver/people/People.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "engine/values/Numbers.h"
#include "localserver/account/Standing.h"
#include "localserver/dragons/Stats.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Friends.h"
#include "localserver/people/Rivals.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr const char* kCountries[] = {"KR", "US", "JP", "DE", "FR", "BR", "GB",
                                      "ID", "TH", "TW", "ES", "IT", "VN", "EG"};
constexpr int32_t kStagesForAFrame = 60;
constexpr size_t kNearest = 5, kMostPlayersNear = 2, kMostFriendsNear = 10;

/// Of whom the tables put at that stage, or last before it. All of a team have the same stars and skills.
const DragonBattleInfo& DragonAt(const Realm& realm, int32_t stage) {
    const auto rivals = realm.Tables().Get<SubTable_BotData>().Rows();  // in the order of their strength
    // Finds the first row beyond the stage, and the one before it is the answer: with rows at 10,
    // 20 and 30, stage 25 gives that of 20. The stage must not lie before the first row. TeamOf
    // keeps to this, as it asks only for a stage above that of a row.
    const auto next = std::ranges::upper_bound(rivals, stage, {}, &SubTableItem_BotData::campaignStage);
    return std::prev(next)->dragonBattleInfos.front();
}

int32_t FaceOf(const Realm& realm, const SubTableItem_BotData& rival) {
    if (rival.dragonBattleInfos.empty()) return 0;
    const auto* line = realm.Tables().Get<SubTable_EvolutionSet>().Get_Item(rival.dragonBattleInfos.front().id);
    return line && line->UnitCharItem() ? line->UnitCharItem()->rewardProfileIconId : 0;
}

Person PersonOf(const Realm& realm, const SubTableItem_BotData& rival) {
    const Progress progress = ProgressOf(realm, rival);
    // The frame rises every 60 stages up to the fourth after the first: stage 130 gives the
    // second, 240 and beyond the fourth. The country follows from the id, so it stays the same: of
    // the 14, id 15 gets the one at index 1.
    Person person{.card = {.uid = rival.uid,
                           .currProfileId = FaceOf(realm, rival),
                           .currFrameId = Profile::kFirstFrame + std::min(progress.stage / kStagesForAFrame, 4),
                           .country = kCountries[size_t(rival.id) % std::size(kCountries)],
                           .nick = std::string(rival.nickname),
                           .lastAccessTimeMs = realm.Now().UnixMilliseconds()},
                  .stage = progress.stage,
                  .stars = progress.stars,
                  .tamer = rival.equipTamer,
                  .rival = &rival};
    // The same dragon that HelperOf lends, which is the first of the team.
    if (!rival.dragonBattleInfos.empty()) person.card.helperDragonId = rival.dragonBattleInfos.front().id;
    NameClan(realm, rival, person.card);
    return person;
}

int32_t StageIn(const Account& account) { return account.user.gameInfo.clearStagesInfo.ValueOr(WorldId::Campaign); }

int32_t StarsOf(const Account& account) {
    return account.user.gameInfo.starRoadPoint + account.user.gameInfo.ancientRuinPoint;
}

/// Everybody's place on the board of all stages, where the smallest is the first.
std::vector<std::pair<int32_t, int64_t>> PlacesOf(const Realm& realm) {
    std::vector<std::pair<int32_t, int64_t>> places;
    for (const auto& [uid, account] : realm.accounts) {
        // The stars are negated so that the pairs sort with the most stars first; among equals the
        // smaller uid leads. Accounts whose playerid is 0 have no place.
        if (account.user.playerid != 0) places.emplace_back(-StarsOf(account), uid);
    }
    for (const auto& rival : realm.Tables().Get<SubTable_BotData>())
        places.emplace_back(-ProgressOf(realm, rival).stars, rival.uid);
    return places;
}

/// What only he may know is not on it.
Profile PublicCardOf(const Account& account) {
    Profile card = account.profile;
    card.lastAccessTimeMs = account.user.gameInfo.stageRewardTime;  // each command books his income
    card.clanJoinLimitTimeMs = 0;
    card.chatBlockedList.clear();
    // The address of a photo goes out only while that photo is his picture.
    if (card.currProfileId != Profile::kOwnPhoto) card.profileUrl.clear();
    return card;
}

Person PersonOf(const Account& account) {
    return {.card = PublicCardOf(account),
            .stage = StageIn(account),
            .stars = StarsOf(account),
            .tamer = account.user.gameInfo.equipTamer,
            .account = &account};
}

/// It is well: a client heals its own team before it asks for a match, and only who attacks a nest finds the wounds of
/// others.
NetDataCharacter Fighter(const DragonInfo& dragon, const Stat& stat, const DeckSetting& place = {}) {
    return {.characterId = dragon.evoSetId,
            .level = dragon.level,
            .evolutionLevel = dragon.evolution,
            .cx = place.cx,
            .cz = place.cz,
            .awaken = dragon.awaken,
            .skillLV = dragon.skillLv,
            .stats = stat.ToStat(),
            .lastAttackerUid = dragon.lastAttackerUid,
            .treasureLV = dragon.treasureLevel,
            .treasureUpgradeAddProbability = dragon.treasureUpgradeAddProbability};
}

/// In two rows on the plan of a duel, the first in front.
DeckSetting PlaceInDuel(size_t index) {
    constexpr int32_t kColumn = 340, kRow = 332, kFront = 360, kUpper = 148;
    // The index runs down a column of two, then on to the next one behind: 0 stands at 360, 148,
    // and 3 at 20, -184.
    return {.cx = kFront - kColumn * int32_t(index / 2), .cz = kUpper - kRow * int32_t(index % 2)};
}

/// Where his editor can have put him: from anywhere else he would never meet his opponents. And not in a heap, in which
/// nobody could tell one from another.
bool IsPlacedInDuel(const DeckSetting& member, const std::vector<DeckSetting>& team) {
    constexpr int32_t kHalfLength = 562, kHalfWidth = 368, kOneSpot = 35;  // of the plan
    const auto isOnHisSpot = [&](const DeckSetting& other) {
        return std::hypot(double(member.cx) - other.cx, double(member.cz) - other.cz) < kOneSpot;
    };
    // A place of 0, 0 counts as never set. The edges of the plan still belong to it.
    return (member.cx != 0 || member.cz != 0) && std::abs(member.cx) <= kHalfLength &&
           std::abs(member.cz) <= kHalfWidth && std::ranges::count_if(team, isOnHisSpot) <= 2;  // himself and another
}

/// As clients count, in whole numbers.
double PowerOf(const Table& tables, const std::vector<NetDataCharacter>& team) {
    double power = 0;
    for (const NetDataCharacter& dragon : team)
        power += std::trunc(Stat::FromList(dragon.stats, Stat::Zero).Get_PowerAmount(tables));
    return power;
}

/// It gets so many times as strong. Its power grows with the root of its attack and of a root of its health, which
/// change alike.
void ChangePower(const Table& tables, NetDataCharacter& dragon, double times) {
    // If all stats grow by f, the power grows by f to this exponent, so the factor wanted is the
    // inverse power of times. With a rate of 0.5 the exponent is 0.75, and to be 8 times as strong
    // the stats must grow 16 times.
    const double root = (1 + tables.Get_ConfigDouble(ConfigId::CPEHPRate)) / 2;
    const auto factor = float(std::pow(times, 1 / root));
    dragon.stats = Stat::FromList(dragon.stats, Stat::Zero).Merge(factor).ToStat();
}

/// His dragons wear and have learned what a player's have by his stage. The tables tell only what that makes of a team.
std::vector<NetDataCharacter> TeamOf(const Realm& realm, const SubTableItem_BotData& rival) {
    const Table& tables = realm.Tables();
    // How far he has come beyond the stage that his row gives him. From 40 to 45 each of his
    // dragons gains 5 levels.
    const int32_t reached = ProgressOf(realm, rival).stage, climbed = reached - rival.campaignStage;
    std::vector<NetDataCharacter> team;
    for (const DragonBattleInfo& dragon : rival.dragonBattleInfos) {
        // Evolution and skill are taken from whoever the tables put at the stage he has reached;
        // the dragon itself stays his own.
        const DragonBattleInfo& grown = climbed > 0 ? DragonAt(realm, reached) : dragon;
        const DragonInfo fighter{.evoSetId = dragon.id,
                                 .level = dragon.level + climbed,
                                 .evolution = grown.evolutionStep,
                                 .skillLv = grown.skillLV};
        const SubTableItem_Character* self = StageOf(tables, fighter);
        team.push_back(Fighter(fighter, self ? self->Get_Stat(fighter.level) : Stat::Zero, PlaceInDuel(team.size())));
    }
    const auto* stage = tables.Get<SubTable_StageTable>().Get_Stage(WorldId::Campaign, reached - 1);
    const double bare = PowerOf(tables, team);
    // A team is only ever raised, never weakened, and one without power can't be multiplied.
    if (!stage || bare <= 0 || bare >= stage->recommendedPower) return team;
    // As the team's power is a sum, the same factor for each dragon brings the whole to the goal:
    // from 400 to 1000 each becomes 2.5 times as strong.
    for (NetDataCharacter& dragon : team) ChangePower(tables, dragon, stage->recommendedPower / bare);
    return team;
}

/// Of those who can be in one.
std::vector<DeckSetting> FirstDragonsOf(const Account& account, int32_t count) {
    std::vector<DeckSetting> team;
    for (const auto& [id, dragon] : account.dragons) {
        if (dragon.evolution > 0 && std::ssize(team) < count) team.push_back({.id = id});
    }
    return team;
}

/// Who takes all dragons out of his teams is met with his first ones: else he would hold up whoever has to fight him.
std::vector<NetDataCharacter> TeamOf(const Realm& realm, const Person& person, std::string_view worldId) {
    if (person.rival) return TeamOf(realm, *person.rival);
    std::vector<NetDataCharacter> team;
    const Account& account = *person.account;
    const DeckInfo* deck = account.FindDeck(worldId, account.user.gameInfo.modeDeckInfo.ValueOr(worldId));
    // Only a deck made for this world has places that mean anything in it. A team borrowed from
    // another deck is lined up by PlaceInDuel instead.
    const bool isOwn = deck && deck->deckSetting && !deck->deckSetting->empty();
    if (!isOwn) deck = account.DeckInUse();
    const bool hasTeam = deck && deck->deckSetting && !deck->deckSetting->empty();
    const int32_t places = account.PlacesInDeck(worldId);  // a ruin's team, which may be in use, has more
    const std::vector<DeckSetting> members = hasTeam ? *deck->deckSetting : FirstDragonsOf(account, places);
    const DragonStats stats(account);
    for (const DeckSetting& member : members | std::views::take(places)) {
        const DragonInfo* dragon = account.dragons.Find(member.id);
        // A member whose dragon is gone is passed over. The place is counted by those already in
        // the team, so no gap is left in the rows.
        if (dragon)
            team.push_back(Fighter(*dragon, stats.Of(*dragon),
                                   isOwn && IsPlacedInDuel(member, members) ? member : PlaceInDuel(team.size())));
    }
    return team;
}

}  // namespace

std::optional<Person> FindPerson(const Realm& realm, int64_t uid) {
    std::vector<Person> found = FindPeople(realm, {uid});
    return found.empty() ? std::nullopt : std::optional(std::move(found.front()));
}

bool IsThere(const Realm& realm, int64_t uid) {
    // An account decides alone, even when its playerid is 0; the rivals are asked only if there is
    // none.
    if (const Account* account = realm.accounts.Look(uid)) return account->user.playerid != 0;
    return realm.Tables().Get<SubTable_BotData>().Find(&SubTableItem_BotData::uid, uid) != nullptr;
}

std::vector<Person> FindPeople(const Realm& realm, const std::vector<int64_t>& uids) {
    // Gathered once for all uids, as it goes through every account and rival.
    const auto places = PlacesOf(realm);
    std::vector<Person> people;
    for (const int64_t uid : uids) {
        const Account* account = realm.accounts.Look(uid);
        const auto* rival =
            account ? nullptr : realm.Tables().Get<SubTable_BotData>().Find(&SubTableItem_BotData::uid, uid);
        // Unknown uids are left out, so the result may be shorter than what was asked for.
        if (!account && !rival) continue;
        Person& person = people.emplace_back(account ? PersonOf(*account) : PersonOf(realm, *rival));
        // The same order as in PlacesOf, so ties fall alike. With 30 stars, behind one with 50 and
        // one with 30 and a smaller uid, he is third. Whoever has no stars is given no place.
        const auto isBefore = [own = std::pair(-person.stars, uid)](const auto& place) { return place < own; };
        if (person.stars > 0) person.card.ranking = 1 + std::ranges::count_if(places, isBefore);
    }
    return people;
}

bool HasBlocked(const Account& account, int64_t uid) {
    return std::ranges::count(account.profile.chatBlockedList, uid) > 0;
}

std::vector<Person> Rivals(const Realm& realm) {
    std::vector<Person> rivals;
    for (const auto& rival : realm.Tables().Get<SubTable_BotData>()) rivals.push_back(PersonOf(realm, rival));
    return rivals;
}

std::vector<Person> Everybody(const Realm& realm) {
    std::vector<Person> all;
    for (const auto& [uid, account] : realm.accounts) {
        if (account.user.playerid != 0) all.push_back(PersonOf(account));
    }
    std::ranges::move(Rivals(realm), std::back_inserter(all));
    return all;
}

// Cards take long to write, so only the group gets any.
std::vector<Person> GroupOf(const Account& player, size_t size, DateTime time) {
    const Realm& realm = *player.realm;
    std::vector<std::pair<int64_t, int64_t>> others;  // how far from his stage, and who
    const int32_t own = StageIn(player);
    for (const int64_t uid : FriendsOf(player)) {
        // Rivals among the friends are skipped here, because RivalsAround brings all rivals and
        // they would be in the group twice.
        if (const Account* account = realm.accounts.Look(uid))
            others.emplace_back(std::abs(StageIn(*account) - own), uid);
    }
    std::ranges::sort(others);
    // Cut before the rivals join, so that only the ten nearest friends compete with them for the
    // places.
    others.resize(std::min(others.size(), kMostFriendsNear));
    // A Neighbour has the uid first, but the pairs here need the distance first to sort by it.
    for (const auto& [uid, distance] : RivalsAround(realm, own, time)) others.emplace_back(distance, uid);
    std::ranges::sort(others);
    // One place is kept for the player, who goes first, so a size of 8 leaves 7 others. The size
    // must be at least 1, as 0 would wrap round to a huge number.
    others.resize(std::min(others.size(), size - 1));
    std::vector<int64_t> uids{player.user.uid};
    for (const auto& [distance, uid] : others) uids.push_back(uid);
    return FindPeople(realm, uids);
}

std::vector<Neighbour> RivalsAround(const Realm& realm, int32_t stage, DateTime time) {
    std::vector<Neighbour> rivals;
    for (const auto& rival : realm.Tables().Get<SubTable_BotData>())
        rivals.push_back({rival.uid, std::abs(ProgressOf(realm, rival, time).stage - stage)});
    return rivals;
}

std::vector<Neighbour> Nearest(const Realm& realm, std::vector<Neighbour> others, size_t count) {
    // Must come before the players are counted, so that the nearest two of them stay. The uid
    // settles ties, which makes the result the same each time.
    std::ranges::sort(others, {}, [](const Neighbour& other) { return std::pair(other.distance, other.uid); });
    size_t players = 0;
    // Further players go before the list is cut, so rivals move up into their places. With players
    // at distances 1, 2 and 3 and a rival at 4, the third player goes and the rival stays.
    std::erase_if(
        others, [&](const Neighbour& other) { return realm.accounts.Look(other.uid) && ++players > kMostPlayersNear; });
    others.resize(std::min(others.size(), count));
    return others;
}

NetDataUserBasic BasicsOf(const Person& person) {
    return {.uid = person.card.uid,
            .nickname = person.card.nick,
            .profile = person.card,
            .equipTamer = person.tamer,
            .tamerInfos = {{person.tamer, 1}},
            .starLoadPoint = person.stars};
}

ProfileDto ShortCardOf(const Person& person) {
    const Profile& card = person.card;
    ProfileDto dto{card.uid,        card.nick,    card.currProfileId, card.currFrameId,
                   card.profileUrl, card.country, card.clanId};
    if (card.clanInfo) {
        dto.clanName = card.clanInfo->name;
        dto.clanEmblem = card.clanInfo->emblem;
    }
    return dto;
}

NetDataPVPDeck DeckOf(const Realm& realm, const Person& person, std::string_view worldId) {
    return {.userBasic = BasicsOf(person),
            .netDataTeamPreset = {.netDataCharacter_List = TeamOf(realm, person, worldId)},
            .stageIdx = person.stage,
            .battlePowerAmount = TeamPowerOf(realm, person, worldId)};
}

std::optional<NetDataCharacter> HelperOf(const Realm& realm, const Person& person) {
    if (person.account) {
        const DragonInfo* dragon = person.account->dragons.Find(person.card.helperDragonId);
        // Nothing when the dragon on his card isn't among his own.
        return dragon ? std::optional(Fighter(*dragon, DragonStats(*person.account).Of(*dragon))) : std::nullopt;
    }
    const std::vector<NetDataCharacter> team = TeamOf(realm, person, WorldId::Campaign);
    return team.empty() ? std::nullopt : std::optional(team.front());
}

void FitTo(const Account& borrower, NetDataCharacter& dragon) {
    constexpr double kTimesHisBest = 2;
    const Table& tables = borrower.Tables();
    const double power = PowerOf(tables, {dragon});
    NetDataCharacter best;
    double most = 0;
    const DragonStats stats(borrower);
    for (const auto& [id, own] : borrower.dragons) {
        if (own.evolution == 0) continue;
        NetDataCharacter fighter = Fighter(own, stats.Of(own));
        const double allowed = kTimesHisBest * PowerOf(tables, {fighter});
        // One dragon of his that is at least half as strong is enough, and the lent one stays as
        // it is.
        if (allowed >= power) return;
        // Compared with most before the next line raises it; in the other order best would never
        // be filled.
        if (allowed > most) best = std::move(fighter);
        most = std::max(most, allowed);
    }
    // Without a grown dragon there is nothing to measure by, and the lent one stays unchanged.
    if (most == 0) return;
    // If his best has a power of 500, one of 3000 is brought down to 1000.
    ChangePower(tables, dragon, most / power);
    // What is shown of its growth mustn't exceed that of his best dragon either. The stats are
    // already set and don't follow from these numbers any more.
    for (int32_t NetDataCharacter::* const growth : {&NetDataCharacter::level, &NetDataCharacter::evolutionLevel,
                                                     &NetDataCharacter::awaken, &NetDataCharacter::treasureLV})
        dragon.*growth = std::min(dragon.*growth, best.*growth);
}

int64_t TeamPowerOf(const Realm& realm, const Person& person, std::string_view worldId) {
    return Saturate<int64_t>(PowerOf(realm.Tables(), TeamOf(realm, person, worldId)));
}

Person PickOpponent(Account& account, std::string_view subject, std::string_view worldId, double strength,
                    int64_t latest) {
    const Realm& realm = *account.realm;
    // With a best team of 1000 and a strength of 1.2, opponents around 1200 are sought.
    const auto wanted = int64_t(PowerOfBestTeam(account) * strength);
    const bool knowsOthers = account.IsOpenContent(ContentId::Social);
    std::vector<Neighbour> others;
    // A match harms nobody. So in the league only players are spared, or he would befriend all rivals but the far ones.
    const auto isSpared = [&](const Person& person) {
        const eProfileState state = StateOf(account, person.card.uid);
        const bool isKnown = state == eProfileState::Friend || state == eProfileState::Request;
        return state == eProfileState::Mine || (isKnown && (person.account || worldId != WorldId::RankingPVP));
    };
    for (const Person& person : Everybody(realm)) {
        // Players meet each other only when both have opened this content; until then a player
        // gets rivals alone.
        if (person.account && !(knowsOthers && person.account->IsOpenContent(ContentId::Social))) continue;
        // Tested before the power is reckoned, which takes a whole team for each person.
        if (person.card.uid == latest || isSpared(person)) continue;
        const int64_t power = TeamPowerOf(realm, person, worldId);
        if (power > 0) others.push_back({person.card.uid, std::abs(power - wanted)});  // else he has only a hatchling
    }
    // One of the five nearest is drawn, so the closest doesn't come every time, and Nearest lets
    // at most two of them be players. At least one person must be left to draw from.
    return *FindPerson(realm, account.Dice(subject).Pick(Nearest(realm, std::move(others), kNearest)).uid);
}
